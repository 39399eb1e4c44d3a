/*
 * Binds DBG to one sc_Log_Agent and turns formats with values into messages for it. If formatting
 * fails, the agent gets a message about the failure instead, so the call still leaves a trace.
 */
#include "game/spare/logs/DBG.h"

#include "engine/object/SceneObject.h"

namespace game
{
void DBG::Init()
{
    constexpr const char* agentName = "sc_DBG_ManagerAgent";
    // An agent that already exists is reused, so calling Init again doesn't create a second one.
    if (const engine::SceneObject* const found = engine::SceneObject::Find(agentName))
        s_Agent = found->Get<sc_Log_Agent>();
    else
        s_Agent = engine::SceneObject::Create(agentName).Add<sc_Log_Agent>();
}

// Needs s_Agent, which LogIfInitialised has checked.
void DBG::LogFormatted(E_LOGTYPE kind, std::string_view format,
                       std::span<const engine::FormatValue> values)
{
    if (const std::optional<std::string> text = engine::TryFormatWith(format, values))
        return s_Agent->AddMsg(*text, kind);

    const std::string why = engine::Format("it doesn't match {0} values", values.size());
    if (kind == E_LOGTYPE::INFO)
        return s_Agent->AddMsg(engine::Format("Info Format Exception : {0}, {1}", format, why),
                               E_LOGTYPE::ERROR);
    const char* const title = kind == E_LOGTYPE::WARNING ? "WARNING Format Exception"
                              : kind == E_LOGTYPE::ERROR ? "Error Format Exception"
                                                         : "FATAL Format Exception";
    // The rejected format is passed as a value, so its own braces aren't interpreted again.
    s_Agent->AddMsg(engine::Format("{0} in \"{1}\": {2}", title, format, why), E_LOGTYPE::FATAL);
}
}    // namespace game
