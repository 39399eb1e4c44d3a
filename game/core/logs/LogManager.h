// Passes calls to the publisher's SDK, or to a stand-in if the platform has none. The SDK answers
// by calling methods of YxNetworkLoadData.
#pragma once

#include "engine/reflect/Value.h"
#include "game/core/YxSingleton.h"
#include "game/core/logs/eLogIndex.h"

#include <memory>
#include <span>

namespace game
{
// The platform's SDK, with methods called by name.
class PublisherSdk
{
public:
    virtual ~PublisherSdk() = default;
    virtual void Call(std::string_view method, std::span<const engine::Value> arguments) = 0;
};

class LogManager : public YxSingleton<LogManager>
{
public:
    void SetSdk(std::unique_ptr<PublisherSdk> sdk) { nativeObj = std::move(sdk); }

    // Set by the login component. While the switch is off, only CheckSDKLogin and SetReadyLogin
    // call the SDK.
    void SetSdkSwitch(bool on) { m_IsOn = on; }
    bool CanOpenPages() const { return nativeObj && m_IsOn; }

    void CheckSDKLogin();
    void SetReadyLogin();

    void SendClientUpdateStart();
    void SendClientUpdateEnd(bool isSuccess);
    void SendEnterGamePage(int32_t loadTime);
    void OpenAccountInfo();
    void OpenSubmissionPage(const std::string& nickname);
    void Logout();

    void SendLog(eLogIndex index);
    void SendLog(eLogIndex index, const std::string& parameter);

private:
    template <class... Arguments> void Call(std::string_view method, const Arguments&... arguments);

    std::unique_ptr<PublisherSdk> nativeObj;
    bool m_IsOn = false;
    bool isClientUpdateStart = false;
    double clientUpdateStartTime = 0;
};
}    // namespace game
