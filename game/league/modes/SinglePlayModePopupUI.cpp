/*
 * Offers two tracks, each in speed and item mode, with one button per combination. A press creates
 * a room for the mode, sets the track and changes to the race scene.
 */
#include "game/league/modes/SinglePlayModePopupUI.h"

#include "engine/widget/control/Button.h"
#include "game/context/YxPlayerManager.h"
#include "game/data/YxGlobals.h"
#include "game/flow/YxSceneMgr.h"

namespace game
{
DESCRIBE(SinglePlayModePopupUI, speedNewYorkButton, itemNewYorkButton, speedEgyptButton,
         itemEgyptButton, closeButton)
REQUIRED(SinglePlayModePopupUI, speedNewYorkButton, itemNewYorkButton, speedEgyptButton,
         itemEgyptButton, closeButton)

static void OnPressButtonPlay(const char* track, eGameMode mode)
{
    YxSceneMgr* const scenes = YxSceneMgr::Get();
    // Both are checked before anything is changed, so a failure leaves no room without a race.
    if (!scenes || !YxGlobals::PlayerM)
        return engine::Warn("Can't start a race without a scene manager and a player manager");
    YxGlobals::PlayerM->CreateGameRoom(mode);
    // The track has to be set before ChangeScene, which isn't told which one to load.
    scenes->SetIngameSceneName(track);
    scenes->ChangeScene(SceneType::Ingame, true);
}

void SinglePlayModePopupUI::OnCreate()
{
    Super::OnCreate();
    // These handlers capture nothing, because starting a race doesn't need the popup.
    speedNewYorkButton->m_OnClick.Set([] { OnPressButtonPlay("J_02", eGameMode::SPEED); });
    itemNewYorkButton->m_OnClick.Set([] { OnPressButtonPlay("J_02", eGameMode::ITEMTEAM); });
    speedEgyptButton->m_OnClick.Set([] { OnPressButtonPlay("J_04", eGameMode::SPEED); });
    itemEgyptButton->m_OnClick.Set([] { OnPressButtonPlay("J_04", eGameMode::ITEMTEAM); });
    closeButton->m_OnClick.Set({this, &SinglePlayModePopupUI::DestroyUI});
}
}    // namespace game
