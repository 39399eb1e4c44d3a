/*
 * Turns requests from the networking into popups, scene changes and calls to the application.
 * Popup texts and callbacks are packed into an info struct and handed to YxUIMgr, and
 * ButtonCallback translates the player's response into the caller's function. During a scene
 * change, questions, and messages at the title, wait in a routine that runs on the login object.
 */
#include "game/scenes/WebScreens.h"

#include "game/data/YxGlobals.h"
#include "game/flow/YxSceneMgr.h"
#include "game/league/room/GameRoomMenuUI.h"
#include "game/net/login/YxLogin.h"
#include "game/screens/popups/YxWhiteListPopupUI.h"
#include "game/session/YxApplicationMgr.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/popups/BasicPopupUI.h"

namespace game
{
namespace
{
// Either function may be empty. With onOk alone, a response other than OK selects the empty
// onCancel, and nothing is called.
BasicPopupUI::DefaultButtonResponseCallback ButtonCallback(std::function<void()> onOk,
                                                           std::function<void()> onCancel = {})
{
    return [onOk = std::move(onOk), onCancel = std::move(onCancel)](PopupUI::ButtonReponse response)
    {
        if (const auto& callback = response == PopupUI::ButtonReponse::OK ? onOk : onCancel)
            callback();
    };
}

PopupUI* ShowSystemMessage(const std::string& textKey, std::function<void()> onOk)
{
    BasicPopupUI::PopupInfo info;
    info.mainText = textKey;
    info.handleBackButton = false;
    info.buttonResponseCallback = ButtonCallback(std::move(onOk));
    return YxUIMgr::Get()->ShowSystemPopup<BasicPopupUI>(std::move(info));
}

// Shows a popup after the scene change, because a popup shown earlier would be closed before the
// player could read it.
engine::Routine ShowAfterSceneChange(std::function<void()> show)
{
    while (YxSceneMgr::IsChangingScene())
        co_await engine::NextFrame();
    show();
}
}    // namespace

// --- popups ---

void WebScreens::ShowMessage(const std::string& textKey, std::function<void()> onOk)
{
    // Only messages at the title are put off; elsewhere they appear at once, even during a scene
    // change. The lambda copies the text and the callback, because the reference passed in may be
    // gone when the routine resumes.
    if (IsAtTitle() && YxSceneMgr::IsChangingScene())    // for example after a failed sign-out
        YxGlobals::login->Run(ShowAfterSceneChange([=] { ShowSystemMessage(textKey, onOk); }));
    else
        ShowSystemMessage(textKey, std::move(onOk));
}

void WebScreens::ShowQuestion(const std::string& textKey, std::function<void()> onOk,
                              std::function<void()> onCancel)
{
    if (YxSceneMgr::IsChangingScene())
    {
        // Calls this method again after the change, when the check above lets it through. The
        // lambda holds a plain pointer to this object, which must outlive the wait.
        YxGlobals::login->Run(
            ShowAfterSceneChange([=, this] { ShowQuestion(textKey, onOk, onCancel); }));
        return;
    }
    BasicPopupUI::PopupInfo info;
    info.mainText = textKey;
    info.buttonLayout = PopupUI::ButtonLayout::OK_Cancel;
    info.buttonResponseCallback = ButtonCallback(std::move(onOk), std::move(onCancel));
    YxUIMgr::Get()->ShowSystemPopup<BasicPopupUI>(std::move(info));
}

void WebScreens::ShowError(const std::string& textKey)
{
    // A new key gets an empty handle from operator[], so its popup is shown. While that handle is
    // set, the same error isn't shown twice, but another text gets its own popup.
    if (!m_ErrorPopups[textKey])
        m_ErrorPopups[textKey] = ShowSystemMessage(textKey, {});
}

void WebScreens::ShowBulletin(const Bulletin& bulletin, std::function<void()> onOk)
{
    YxWhiteListPopupUI::WhiteListPopupInfo info;
    info.titleText = bulletin.titleText;
    info.timeText = bulletin.timeText;
    info.rawMainText = bulletin.rawMainText;
    info.buttonResponseCallback = ButtonCallback(std::move(onOk));
    YxUIMgr::Get()->ShowSystemPopup<YxWhiteListPopupUI>(std::move(info));
}

void WebScreens::UpdateLoadingProgress(float fraction)
{
    if (YxUIMgr* const screens = YxUIMgr::Get())
        screens->UpdateLoadingProgress(fraction);
}

// --- the application ---

bool WebScreens::IsAtTitle() const
{
    return UIServices::scenes.CurSceneType == SceneType::Title;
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

bool RoomScenes::LeaveIfStartMissed() const
{
    // Without a room menu there is nothing to leave, so the answer is false.
    return GameRoomMenuUI::Get() && GameRoomMenuUI::Get()->LeaveIfStartMissed();
}

void RoomScenes::ChangeToIngameScene(const std::string& sceneName)
{
    // ChangeScene is told only the type of scene, so the name has to be set first.
    YxSceneMgr::Get()->SetIngameSceneName(sceneName);
    YxSceneMgr::Get()->ChangeScene(SceneType::Ingame, true);
}
}    // namespace game
