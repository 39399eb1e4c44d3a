// Keeps recent DBG messages, for a time that depends on their type, and copies them to the console.
// Ignores messages until YxLog::bDisplayLogView is set.
#pragma once

#include "engine/object/Component.h"

namespace game
{
enum class E_LOGTYPE
{
    LOG,
    INFO,
    WARNING,
    ERROR,
    FATAL,
    E_LOGTYPE_MAX
};

struct CL_DEBUG_MESSAGE
{
    std::string strValue;
    E_LOGTYPE eType;
    float fTime;    // seconds until the message is removed
};

class sc_Log_Agent : public engine::Component
{
    COMPONENT(sc_Log_Agent, engine::Component)

public:
    // A message that is already in the list moves to the end, and its time restarts.
    void AddMsg(const std::string& text, E_LOGTYPE kind);
    const CL_DEBUG_MESSAGE* FindMsg(std::string_view text, E_LOGTYPE kind) const;
    const std::vector<CL_DEBUG_MESSAGE>& Messages() const { return MsgList; }    // oldest first

    void SetDisplayTime(E_LOGTYPE kind, float seconds);    // affects only new messages

protected:
    void OnCreate() override;
    void Frame(float seconds) override;

private:
    std::vector<CL_DEBUG_MESSAGE> MsgList;
    std::array<float, size_t(E_LOGTYPE::E_LOGTYPE_MAX)> DisplayTimeList{1, 5, 5, 20, 30};
};
}    // namespace game
