// Named loggers, each configured by its entry in "Configs/LogConfig":
//
//     Log::All.Print("{0} packages loaded", count);    // [All] 3 packages loaded
//
// They are silent until the configuration is loaded.
#pragma once

#include "engine/base/Format.h"
#include "engine/object/Configuration.h"

namespace game
{
class Logger;
struct LogConfigInfo;

class Log
{
public:
    enum class LogLevel
    {
        Log,
        Warning,
        Error
    };

    enum class LogTarget
    {
        None,    // makes CanLog check only the level
        Console,
        Screen    // the DeveloperConsole, while it is on
    };

    static Logger All;
    static Logger Quorin;
    static Logger Network;

    static void LoadLogConfig();
    static const LogConfigInfo* GetLogConfig(std::string_view name);    // null if there is no entry

    // Set by the application manager; turns all loggers off.
    inline static bool DisableLogging = false;
};
DESCRIBE_ENUM(Log::LogLevel, Log, Warning, Error)

struct LogConfigInfo
{
    RECORD(LogConfigInfo)

    bool LogConsole = true;
    bool LogScreen = false;
    Log::LogLevel MinLogLevel = Log::LogLevel::Log;
};

class Logger
{
public:
    explicit Logger(std::string name) : m_Name(std::move(name)) {}

    // Without values, the text is printed as it is, including braces.
    template <class... Values> void Print(std::string_view format, const Values&... values) const
    {
        Write(Log::LogLevel::Log, format, values...);
    }
    template <class... Values>
    void PrintWarning(std::string_view format, const Values&... values) const
    {
        Write(Log::LogLevel::Warning, format, values...);
    }
    template <class... Values>
    void PrintError(std::string_view format, const Values&... values) const
    {
        Write(Log::LogLevel::Error, format, values...);
    }

    bool CanLog(Log::LogTarget target, Log::LogLevel level) const;

    // Print to one target only, if it accepts this level.
    void PrintConsole(Log::LogLevel level, std::string_view message) const;
    void PrintScreen(Log::LogLevel level, std::string_view message) const;

private:
    template <class... Values>
    void Write(Log::LogLevel level, std::string_view format, const Values&... values) const
    {
        if (!CanLog(Log::LogTarget::None, level))
            return;
        const std::string message =
            sizeof...(Values) == 0 ? std::string(format) : engine::Format(format, values...);
        PrintConsole(level, message);
        PrintScreen(level, message);
    }
    std::string Line(std::string_view message) const;

    std::string m_Name;
};
}    // namespace game
