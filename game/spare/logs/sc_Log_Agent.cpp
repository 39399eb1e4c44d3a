/*
 * Keeps a list of messages that count down to their removal. AddMsg puts a message at the end with
 * the time for its type, and Frame subtracts the elapsed seconds. The object survives scene
 * changes, and the list with it.
 */
#include "game/spare/logs/sc_Log_Agent.h"

#include "engine/object/World.h"
#include "game/core/logs/YxLog.h"

namespace game
{
DESCRIBE(sc_Log_Agent)

void sc_Log_Agent::OnCreate()
{
    engine::World::Get().KeepAcrossScenes(Object());
}

void sc_Log_Agent::Frame(float seconds)
{
    for (CL_DEBUG_MESSAGE& message : MsgList)
        message.fTime -= seconds;
    std::erase_if(MsgList, [](const CL_DEBUG_MESSAGE& message) { return message.fTime < 0; });
}

void sc_Log_Agent::AddMsg(const std::string& text, E_LOGTYPE kind)
{
    if (!YxLog::bDisplayLogView)
        return;
    // This relies on the order of E_LOGTYPE: LOG and INFO come first, and ERROR and FATAL reach
    // the last branch.
    if (kind <= E_LOGTYPE::INFO)
        engine::Log(text);
    else if (kind == E_LOGTYPE::WARNING)
        engine::Warn(text);
    else
        engine::LogError(text);

    // The copy is made before the erasure, because the text may belong to the message that is
    // erased.
    CL_DEBUG_MESSAGE message{text, kind, DisplayTimeList.at(size_t(kind))};
    if (const CL_DEBUG_MESSAGE* const same = FindMsg(text, kind))
        MsgList.erase(MsgList.begin() + (same - MsgList.data()));
    MsgList.push_back(std::move(message));
}

// The result points into MsgList, so it is valid only until the list changes.
const CL_DEBUG_MESSAGE* sc_Log_Agent::FindMsg(std::string_view text, E_LOGTYPE kind) const
{
    for (const CL_DEBUG_MESSAGE& message : MsgList)
        if (message.eType == kind && message.strValue == text)
            return &message;
    return nullptr;
}

void sc_Log_Agent::SetDisplayTime(E_LOGTYPE kind, float seconds)
{
    if (size_t(kind) < DisplayTimeList.size())
        DisplayTimeList[size_t(kind)] = seconds;
}
}    // namespace game
