#include "game/core/logs/Log.h"

#include "game/core/logs/DeveloperConsole.h"

namespace game
{
DESCRIBE(LogConfigInfo, LogConsole, LogScreen, MinLogLevel)

namespace
{
std::shared_ptr<engine::Configuration<LogConfigInfo>> s_Config;
}

Logger Log::All("All");
Logger Log::Quorin("Quorin");
Logger Log::Network("Network");

void Log::LoadLogConfig()
{
    s_Config = engine::Content::Load<engine::Configuration<LogConfigInfo>>("Configs/LogConfig");
}

const LogConfigInfo* Log::GetLogConfig(std::string_view name)
{
    return s_Config ? s_Config->Find(name) : nullptr;
}

bool Logger::CanLog(Log::LogTarget target, Log::LogLevel level) const
{
    const LogConfigInfo* const info = Log::GetLogConfig(m_Name);
    if (Log::DisableLogging || !info || level < info->MinLogLevel)
        return false;
    if (target == Log::LogTarget::Screen)
    {
        const DeveloperConsole* const console = DeveloperConsole::Get();
        return info->LogScreen && console && console->IsRunning();
    }
    return target == Log::LogTarget::None || info->LogConsole;
}

void Logger::PrintConsole(Log::LogLevel level, std::string_view message) const
{
    if (!CanLog(Log::LogTarget::Console, level))
        return;
    switch (level)
    {
    case Log::LogLevel::Log:
        return engine::Log(Line(message));
    case Log::LogLevel::Warning:
        return engine::Warn(Line(message));
    case Log::LogLevel::Error:
        return engine::LogError(Line(message));
    }
}

void Logger::PrintScreen(Log::LogLevel level, std::string_view message) const
{
    if (CanLog(Log::LogTarget::Screen, level))
        DeveloperConsole::Get()->AddMessage(level, Line(message));
}

std::string Logger::Line(std::string_view message) const
{
    return engine::Format("[{0}] {1}", m_Name, message);
}
}    // namespace game
