#include "game/core/logs/LogManager.h"

#include "engine/object/World.h"

namespace game
{
template <class... Arguments>
void LogManager::Call(std::string_view method, const Arguments&... arguments)
{
    if (nativeObj)
        nativeObj->Call(
            method, std::array<engine::Value, sizeof...(Arguments)>{engine::Value(arguments)...});
}

void LogManager::CheckSDKLogin()
{
    Call("CheckLogin");
}

void LogManager::SetReadyLogin()
{
    Call("SetReadyLogin");
}

void LogManager::SendClientUpdateStart()
{
    if (!m_IsOn)
        return;
    isClientUpdateStart = true;
    clientUpdateStartTime = engine::World::Get().Time().RealTime();
    Call("ClientUpdateStart");
}

void LogManager::SendClientUpdateEnd(bool isSuccess)
{
    if (!m_IsOn || !isClientUpdateStart)
        return;
    isClientUpdateStart = false;
    const double seconds = engine::World::Get().Time().RealTime() - clientUpdateStartTime;
    Call("ClientUpdateEnd", isSuccess, static_cast<int32_t>(seconds));
}

void LogManager::SendEnterGamePage(int32_t loadTime)
{
    if (m_IsOn)
        Call("EnterGamePage", loadTime);
}

void LogManager::OpenAccountInfo()
{
    if (m_IsOn)
        Call("OpenAccountInfo");
}

void LogManager::OpenSubmissionPage(const std::string& nickname)
{
    if (m_IsOn)
        Call("OpenSubmissionPage", nickname);
}

void LogManager::Logout()
{
    if (m_IsOn)
        Call("Logout");
}

void LogManager::SendLog(eLogIndex index)
{
    if (m_IsOn)
        Call("SendCustom", "E_" + engine::EnumName(index));
}

void LogManager::SendLog(eLogIndex index, const std::string& parameter)
{
    if (m_IsOn)
        Call("SendCustom", "E_" + engine::EnumName(index), parameter);
}
}    // namespace game
