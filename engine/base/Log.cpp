/*
 * Writes each line under one mutex, either to the console or to the listener that replaces it. If
 * an observer is set, the line is also queued for the main thread, where NotifyObserver passes it
 * on. The logging functions all end in WriteLine, and LogCapture installs a listener that collects
 * the text.
 */
#include "engine/base/Log.h"

#include "engine/base/Device.h"
#include "engine/base/MainThread.h"

#include <cstdio>
#include <mutex>
#include <unordered_set>

namespace engine
{
namespace
{
std::mutex s_Mutex;
LogListener s_Listener;

std::function<void(const LogLine&)> s_Observer;    // changed only on the main thread
thread_local bool s_IsNotifying = false;

// CallGuarded logs the listener's exceptions while s_IsNotifying is still set, so they aren't
// passed back to it in an endless loop.
void NotifyObserver(const LogLine& line)
{
    const auto listener = s_Observer;    // a copy, as the listener may remove itself
    if (!listener)
        return;
    s_IsNotifying = true;
    CallGuarded("the log's listener", [&] { listener(line); });
    s_IsNotifying = false;
}

// The listener runs while s_Mutex is held, so it must not log or call RedirectLog. The stack trace
// is taken here because the queued call runs later, from another stack.
void WriteLine(Severity severity, std::string_view line, bool isException = false)
{
    const std::lock_guard lock(s_Mutex);
    if (s_Observer && !s_IsNotifying)
        RunOnMainThread(std::bind(NotifyObserver,
                                  LogLine{severity, isException, std::string(line), StackTrace()}));
    if (s_Listener)
    {
        s_Listener(severity, line);
        return;
    }
    std::FILE* stream = severity == Severity::Normal ? stdout : stderr;
    const char* prefix = severity == Severity::Error     ? "error: "
                         : severity == Severity::Warning ? "warning: "
                                                         : "";
    std::fprintf(stream, "%s%.*s\n", prefix, static_cast<int>(line.size()), line.data());
    std::fflush(stream);
}
}    // namespace

void Log(std::string_view line)
{
    WriteLine(Severity::Normal, line);
}

void Warn(std::string_view line)
{
    WriteLine(Severity::Warning, line);
}

void LogError(std::string_view line)
{
    WriteLine(Severity::Error, line);
}

void LogCaught(std::string_view context)
{
    std::string line(context);
    try
    {
        throw;
    }
    catch (const std::exception& error)
    {
        line.append(": ") += error.what();
    }
    catch (...)
    {
        line += " failed";
    }
    WriteLine(Severity::Error, line, true);
}

void WarnOnce(const std::string& line)
{
    static std::mutex mutex;
    // Keeps each distinct message until the program ends. A text with changing numbers counts as
    // new each time.
    static std::unordered_set<std::string> loggedLines;
    {
        const std::lock_guard lock(mutex);
        if (!loggedLines.insert(line).second)
            return;
    }
    Warn(line);
}

void RedirectLog(LogListener listener)
{
    const std::lock_guard lock(s_Mutex);
    s_Listener = std::move(listener);
}

void ObserveLog(std::function<void(const LogLine&)> listener)
{
    const std::lock_guard lock(s_Mutex);
    s_Observer = std::move(listener);
}

LogCapture::LogCapture()
{
    RedirectLog([this](Severity, std::string_view line) { m_Text.append(line) += '\n'; });
}

LogCapture::~LogCapture()
{
    RedirectLog(nullptr);
}

const std::string& LogCapture::Text() const
{
    const std::lock_guard lock(s_Mutex);
    // Other threads' appends don't touch the returned copy, but the next call of Text, Has or
    // Lines overwrites it.
    return m_TextSnapshot = m_Text;
}

int LogCapture::Lines() const
{
    return static_cast<int>(std::ranges::count(Text(), '\n'));
}
}    // namespace engine
