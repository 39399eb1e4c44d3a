// Development switches: named, off by default, and switchable while the game runs.
#pragma once

#include <atomic>
#include <string>
#include <string_view>
#include <vector>

namespace engine
{
// Define each switch next to the code that uses it:
//     static Switch s_ShowWheels("wheels", "rays of all wheels");
class Switch
{
public:
    enum Kind
    {
        DebugDrawing,
        Other    // anything else, such as extra logging
    };
    Switch(std::string name, std::string description, Kind kind = DebugDrawing);
    ~Switch();
    Switch(const Switch&) = delete;
    Switch& operator=(const Switch&) = delete;

    operator bool() const { return m_On; }
    void Set(bool on) { m_On = on; }
    const std::string& Name() const { return m_Name; }
    const std::string& Description() const { return m_Description; }
    bool IsDebugDrawing() const { return m_Kind == DebugDrawing; }

    static Switch* Find(std::string_view name);
    static const std::vector<Switch*>& All();

private:
    std::string m_Name;
    std::string m_Description;
    Kind m_Kind;
    std::atomic<bool> m_On = false;    // read by any thread
};
}    // namespace engine
