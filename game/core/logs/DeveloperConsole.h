// The console on the screen, as those below game/devtools know it.
#pragma once

#include "engine/object/Component.h"
#include "game/core/logs/Log.h"

namespace game
{
class DeveloperConsole : public engine::Component
{
    COMPONENT(DeveloperConsole, engine::Component)

public:
    static DeveloperConsole* Get() { return s_Instance.Get(); }    // mostly none

    virtual void AddMessage(std::string_view message) = 0;
    virtual void AddMessage(Log::LogLevel level, std::string_view message) = 0;

protected:
    void OnCreate() override { s_Instance = this; }

private:
    inline static engine::Handle<DeveloperConsole> s_Instance;
};

// On the console, if there is one. From the main thread.
template <class... Values> void LogOnScreen(std::string_view pattern, const Values&... values)
{
    if (DeveloperConsole* const console = DeveloperConsole::Get())
        console->AddMessage(engine::Format(pattern, values...));
}
}    // namespace game
