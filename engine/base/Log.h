// What the program says to whoever runs it.
#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace engine
{
enum class Severity
{
    Normal,
    Warning,
    Error
};

// One line on the console, from any thread.
void Log(std::string_view line);

// Something is not as it should be, and the game goes on: name the place, what is wrong and what
// happens now.
void Warn(std::string_view line);

// The same, but told only once for each text: for callers that ask every frame.
void WarnOnce(const std::string& line);

// Part of the game failed and was given up.
void LogError(std::string_view line);

// In a catch block: the same for what was thrown.
void LogCaught(std::string_view place);

// Calls game code of which an error ends only this call.
template <class Call> void CallGuarded(std::string_view place, Call&& call)
{
    try
    {
        call();
    }
    catch (...)
    {
        LogCaught(place);
    }
}

// Receives each line in place of the console, for tests and for pictures of the log. None restores
// the console.
using LogListener = std::function<void(Severity, std::string_view line)>;
void ListenToLog(LogListener listener);

// Hears each line beside the console: on the main thread, when its next frame begins. What the
// listener logs itself it doesn't hear. None ends it.
struct LogLine
{
    Severity severity;
    bool wasThrown;    // it comes from LogCaught
    std::string text;
    std::string stackTrace;
};
void OverhearLog(std::function<void(const LogLine&)> listener);

// Collects what is logged while it lives.
class LogCapture
{
public:
    LogCapture();
    ~LogCapture();
    LogCapture(const LogCapture&) = delete;
    LogCapture& operator=(const LogCapture&) = delete;

    const std::string& Text() const;    // one line for each message until now
    bool Has(std::string_view part) const { return Text().find(part) != std::string::npos; }
    int Lines() const;

private:
    std::string m_Text;    // other threads add to it
    mutable std::string m_TextUntilNow;
};
}    // namespace engine
