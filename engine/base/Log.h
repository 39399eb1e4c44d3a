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

// Prints a line. Thread-safe.
void Log(std::string_view line);

// Reports a problem that the game can continue with: say where, what is wrong and what happens now.
void Warn(std::string_view line);

// Like Warn, but prints each message only once, for callers that run every frame.
void WarnOnce(const std::string& line);

// Reports that a part of the game failed and was abandoned.
void LogError(std::string_view line);

// Call it in a catch block: logs the exception as an error.
void LogCaught(std::string_view context);

// Calls game code. An exception is logged and ends only this call.
template <class Call> void CallGuarded(std::string_view context, Call&& call)
{
    try
    {
        call();
    }
    catch (...)
    {
        LogCaught(context);
    }
}

// Receives each line instead of the console, for tests and tools. Null restores the console.
using LogListener = std::function<void(Severity, std::string_view line)>;
void RedirectLog(LogListener listener);

struct LogLine
{
    Severity severity;
    bool isException;    // logged by LogCaught
    std::string text;
    std::string stackTrace;
};
// Also passes each line to the listener, on the main thread at the start of the next frame. Lines
// that the listener itself logs aren't passed to it. Null removes the listener.
void ObserveLog(std::function<void(const LogLine&)> listener);

// Collects everything that is logged during its lifetime.
class LogCapture
{
public:
    LogCapture();
    ~LogCapture();
    LogCapture(const LogCapture&) = delete;
    LogCapture& operator=(const LogCapture&) = delete;

    const std::string& Text() const;    // all messages so far, one line each
    bool Has(std::string_view part) const { return Text().find(part) != std::string::npos; }
    int Lines() const;

private:
    std::string m_Text;    // other threads may append to it
    mutable std::string m_TextSnapshot;
};
}    // namespace engine
