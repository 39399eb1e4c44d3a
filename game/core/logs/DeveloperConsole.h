// Lets code that can't include game/devtools print to the on-screen console.
#pragma once

#include "engine/object/Component.h"
#include "game/core/logs/Log.h"

namespace game
{
class DeveloperConsole : public engine::Component
{
    COMPONENT(DeveloperConsole, engine::Component)

public:
    static DeveloperConsole* Get() { return s_Instance.Get(); }    // null unless switched on

    virtual void AddMessage(std::string_view message) = 0;
    virtual void AddMessage(Log::LogLevel level, std::string_view message) = 0;

protected:
    void OnCreate() override { s_Instance = this; }

private:
    inline static engine::Handle<DeveloperConsole> s_Instance;
};

// Prints to the console if there is one. Main thread only.
template <class... Values> void LogOnScreen(std::string_view pattern, const Values&... values)
{
    if (DeveloperConsole* const console = DeveloperConsole::Get())
        console->AddMessage(engine::Format(pattern, values...));
}
}    // namespace game
