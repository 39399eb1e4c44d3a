/*
 * Leads the player through sign-in by switching widgets on and off and by sharing state with
 * YxGlobals::login: taps set or request the SDK connection that StartWaitSdkLogin polls for, and
 * the form's texts end up in its credentials.
 */
#include "game/screens/login/YxLoginGroup.h"

#include "game/core/logs/LogManager.h"
#include "game/data/YxGlobals.h"
#include "game/net/login/YxLogin.h"
#include "game/net/web/YxNetworkLoadData.h"

namespace game
{
DESCRIBE(YxLoginGroup, _btnLogin, _loginPopup, _touchScreen, OnTouchScreen, OpenForm,
         StartWaitSdkLogin, StartLoginProcess)
REQUIRED(YxLoginGroup, _btnLogin, _loginPopup, _touchScreen)

void YxLoginGroup::OnCreate()
{
    Super::OnCreate();
    _btnLogin->Object().SetActive(false);
    _loginPopup->SetActive(false);
    _touchScreen->SetActive(false);
}

engine::Routine YxLoginGroup::StartWaitSdkLogin()
{
    _touchScreen->SetActive(true);
    LogManager::Get().SetReadyLogin();
    // There is no timeout. The flag comes either from OnTouchScreen or, with an SDK, from the
    // login that OnTouchScreen starts.
    while (!YxGlobals::login->m_LoadData->m_IsSuccessConnectSDK)
        co_await engine::Seconds(0.2f);
}

void YxLoginGroup::OnTouchScreen()
{
    YxNetwork::YxNetworkLoadData& web = *YxGlobals::login->m_LoadData;
    // Without an SDK, the tap itself counts as the connection and ends the wait at its next check.
    if (!YxGlobals::login->UseYxSdk)
        web.m_IsSuccessConnectSDK = true;
    else if (web.CheckNetworkReachability())
        LogManager::Get().CheckSDKLogin();
    else
        web.ShowDisconnectPopup();
}

void YxLoginGroup::OpenForm()
{
    _btnLogin->Object().SetActive(false);
    _loginPopup->SetActive(true);
}

engine::Routine YxLoginGroup::StartLoginProcess()
{
    // The popup calls this before its routine returns, so the texts are stored when
    // StartLoginProcess ends.
    const YxLoginPopup::Result storeCredentials(this, &YxLoginGroup::StoreCredentials);
    co_await _loginPopup->StartLoginInput(storeCredentials);
}

void YxLoginGroup::StoreCredentials(const std::string& userId, const std::string& password)
{
    YxGlobals::login->m_Credentials.m_userID = userId;
    YxGlobals::login->m_Credentials.m_Password = password;
    _loginPopup->CloseUI();
}
}    // namespace game
