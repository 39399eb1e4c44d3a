#include "game/session/YxInputMgr.h"

#include "engine/input/Input.h"
#include "engine/widget/InterfaceCamera.h"
#include "game/context/TutorialLink.h"
#include "game/flow/YxSceneMgr.h"
#include "game/session/YxApplicationMgr.h"
#include "game/ui/YxUIMgr.h"

namespace game
{
DESCRIBE(YxInputMgr)

namespace
{
bool IsApplicationExiting()
{
    return YxApplicationMgr::Get() && YxApplicationMgr::Get()->IsExiting();
}

bool IsSystemPopupOpen()
{
    return YxUIMgr::Get() && YxUIMgr::Get()->GetOpenedUI<PopupUI>(YxUILayer::System);
}

// A system popup covers everything else, and accepts input whatever happens below it: a scene
// change may be waiting for the player's answer, and the transition of a menu may never end.
bool AcceptsInput()
{
    YxUIMgr* const screens = YxUIMgr::Get();
    if (IsSystemPopupOpen())
    {
        const PopupUI& message = *screens->FrontPopup();
        return !message.IsShowing() && !message.IsClosing();
    }
    return !YxSceneMgr::IsChangingScene() && (!screens || screens->UpdateInput());
}
}    // namespace

void YxInputMgr::Frame(float)
{
    UpdateInput();
    HandleBackButtonEvent();
    // Update again, because the next frame's touches are handled before this method is called. They
    // mustn't reach a screen that the back key has just closed.
    UpdateInput();
}

void YxInputMgr::UpdateInput()
{
    m_IsInputEnabled = AcceptsInput() && (m_IsInputEnabled || !IsApplicationExiting());
    for (engine::InterfaceCamera* const camera : engine::InterfaceCamera::FrontToBack())
        camera->SetTakesInput(m_IsInputEnabled);
}

void YxInputMgr::HandleBackButtonEvent() const
{
    if (!m_IsInputEnabled || IsApplicationExiting() || YxSceneMgr::IsChangingScene() ||
        !engine::Input::Get().WasReleased(engine::Key::Escape))
        return;
    if (TutorialLink::Get().BlocksBackKey() && !IsSystemPopupOpen())
        return;
    if (YxUIMgr::Get() && YxUIMgr::Get()->HandleBackButton())
        return;
    if (YxSceneMgr* const scenes = YxSceneMgr::Get())
        scenes->HandleBackButton();
}
}    // namespace game
