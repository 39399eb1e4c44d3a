#include "game/scenes/WebScreens.h"

#include "game/data/YxGlobals.h"
#include "game/flow/YxSceneMgr.h"
#include "game/league/room/GameRoomMenuUI.h"
#include "game/net/login/YxLogin.h"
#include "game/screens/Spinner.h"
#include "game/screens/popups/YxWhiteListPopupUI.h"
#include "game/session/YxApplicationMgr.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/popups/BasicPopupUI.h"

namespace game
{
namespace
{
BasicPopupUI::DefaultButtonResponseCallback AtOk(std::function<void()> onOk)
{
    return [onOk = std::move(onOk)](PopupUI::ButtonReponse response)
    {
        if (onOk && response == PopupUI::ButtonReponse::OK)
            onOk();
    };
}

PopupUI* ShowSystemMessage(const std::string& textKey, std::function<void()> onOk)
{
    BasicPopupUI::PopupInfo info;
    info.mainText = textKey;
    info.handleBackButton = false;
    info.buttonResponseCallback = AtOk(std::move(onOk));
    return YxUIMgr::Get()->ShowSystemPopup<BasicPopupUI>(std::move(info));
}
}    // namespace

// --- popups ---

void WebScreens::ShowMessage(const std::string& textKey, std::function<void()> onOk)
{
    ShowSystemMessage(textKey, std::move(onOk));
}

void WebScreens::ShowError(const std::string& textKey)
{
    if (!m_Errors[textKey])
        m_Errors[textKey] = ShowSystemMessage(textKey, {});
}

void WebScreens::ShowBulletin(const Bulletin& bulletin, std::function<void()> onOk)
{
    YxWhiteListPopupUI::WhiteListPopupInfo info;
    info.titleText = bulletin.titleText;
    info.timeText = bulletin.timeText;
    info.rawMainText = bulletin.rawMainText;
    info.buttonResponseCallback = AtOk(std::move(onOk));
    YxUIMgr::Get()->ShowSystemPopup<YxWhiteListPopupUI>(std::move(info));
}

// --- the loading screen ---

void WebScreens::ShowSpinner()
{
    game::ShowSpinner();
}

void WebScreens::HideLoadingUI()
{
    HideSpinner();
}

void WebScreens::UpdateLoadingProgress(float share)
{
    if (const YxUIMgr* const screens = YxUIMgr::Get(); screens && screens->LoadingUI())
        screens->LoadingUI()->UpdateLoadingProgress(share);
}

// --- the application ---

bool WebScreens::IsAtTitle() const
{
    return UINeighbours::scenes.CurSceneType == SceneType::Title;
}

void WebScreens::StartConnectServer()
{
    YxGlobals::login->StartConnectServer();
}

void WebScreens::Restart()
{
    YxApplicationMgr::Get()->Restart();
}

void WebScreens::Exit()
{
    YxApplicationMgr::Get()->Exit();
}

void WebScreens::ExitAfterWait()
{
    YxApplicationMgr::Get()->ExitAfterWait();
}

bool RoomScenes::AlreadyStarted() const
{
    return GameRoomMenuUI::Get() && GameRoomMenuUI::Get()->AlreadyStarted;
}

void RoomScenes::ChangeToIngameScene(const std::string& sceneName)
{
    YxSceneMgr::Get()->SetIngameSceneName(sceneName);
    YxSceneMgr::Get()->ChangeScene(SceneType::Ingame, true);
}
}    // namespace game
