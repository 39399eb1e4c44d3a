#include "game/core/logs/Log.h"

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

bool Logger::CanLog(Log::LogLevel level) const
{
    const LogConfigInfo* const info = s_Config ? s_Config->Find(m_Name) : nullptr;
    return info && level >= info->MinLogLevel && !Log::DisableLogging;
}

void Logger::WriteLine(Log::LogLevel level, std::string_view message) const
{
    const std::string line = "[" + m_Name + "] " + std::string(message);
    const LogConfigInfo& info = *s_Config->Find(m_Name);
    if (info.LogScreen && Log::Screen)
        Log::Screen(level, line);
    if (!info.LogConsole)
        return;
    switch (level)
    {
    case Log::LogLevel::Log:
        return engine::Log(line);
    case Log::LogLevel::Warning:
        return engine::Warn(line);
    case Log::LogLevel::Error:
        return engine::LogError(line);
    }
}
}    // namespace game
