// Developer messages that are kept for a while. They are ignored before Init, and while
// YxLog::bDisplayLogView is false.
//
//     DBG::Warning("{0} karts, but {1} places", karts, places);
//
// If a format doesn't match its values, Info logs an ERROR message about this, and the other
// functions log a FATAL one.
#pragma once

#include "engine/base/Format.h"
#include "game/spare/logs/sc_Log_Agent.h"

namespace game
{
class DBG
{
public:
    static void Init();    // finds or creates the sc_Log_Agent
    static sc_Log_Agent* Agent() { return s_Agent.Get(); }

    template <class... Values> static void Info(std::string_view format, const Values&... values)
    {
        LogIfInitialised(E_LOGTYPE::INFO, format, values...);
    }
    template <class... Values> static void Warning(std::string_view format, const Values&... values)
    {
        LogIfInitialised(E_LOGTYPE::WARNING, format, values...);
    }
    template <class... Values> static void Error(std::string_view format, const Values&... values)
    {
        LogIfInitialised(E_LOGTYPE::ERROR, format, values...);
    }
    template <class... Values> static void Fatal(std::string_view format, const Values&... values)
    {
        LogIfInitialised(E_LOGTYPE::FATAL, format, values...);
    }

private:
    template <class... Values>
    static void LogIfInitialised(E_LOGTYPE kind, std::string_view format, const Values&... values)
    {
        if (s_Agent)
            LogFormatted(kind, format,
                         std::array<engine::FormatValue, sizeof...(Values)>{values...});
    }
    static void LogFormatted(E_LOGTYPE kind, std::string_view format,
                             std::span<const engine::FormatValue> values);

    inline static engine::Handle<sc_Log_Agent> s_Agent;
};
}    // namespace game
