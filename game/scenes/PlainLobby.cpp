/*
 * Runs a simple lobby: the player's car turns on a stand behind a menu that starts a race.
 * InitializeDisplayModels sets up the camera and background, then ShowLobbyMenu loads the car and
 * opens PlainLobbyMenuUI. OnPressPlay creates a room and changes to the race scene, and the back
 * button asks before the game exits.
 */
#include "game/scenes/PlainLobby.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/input/Input.h"
#include "game/context/YxPlayerManager.h"
#include "game/data/YxGlobals.h"
#include "game/factory/DisplayModelLoader.h"
#include "game/flow/YxCameraMgr.h"
#include "game/flow/YxSceneMgr.h"
#include "game/player/YxDataManager.h"
#include "game/player/YxInventory.h"
#include "game/session/YxApplicationMgr.h"
#include "game/session/YxInputMgr.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/popups/BasicPopupUI.h"

namespace game
{
DESCRIBE(PlainLobby, m_Camera, m_Stand, m_TurnSpeed)
REQUIRED(PlainLobby, m_Camera, m_Stand)
DESCRIBE(PlainLobbyMenuUI, m_Track, OnPressPlay)

// --- the stand ---

void PlainLobby::InitializeDisplayModels()
{
    YxCameraMgr::Get()->RegisterCamera(YxCameraMgr::CameraType::LobbyModel, m_Camera.Get());
    YxUIMgr::Get()->SetBackground(YxBackground::Lobby);
    YxUIMgr::Get()->LoadUI<BaseUI>("Lobby/Floor", YxUILayer::Background);
}

// By now a car that he took for one room is put back.
void PlainLobby::ShowLobbyMenu()
{
    ShowOwnKart();
    YxUIMgr::Get()->ShowMenu<PlainLobbyMenuUI>();
}

// The car is loaded first because the driver is attached below its "CockpitRoot". Without a car
// there is no driver either.
void PlainLobby::ShowOwnKart()
{
    const YxInventory& inventory = YxInventory::Get();
    const engine::SceneObject* const kart = DisplayModelLoader::LoadDisplayVehicle(
        VehicleParts(inventory.GetEquippedVehicleParts()), m_Stand.Get());
    if (!kart)
        return;
    const auto own = inventory.GetEquippedCharacterItem();
    const engine::SceneObject* const driver = DisplayModelLoader::LoadDisplayCharacter(
        own ? own->ItemDataIndex() : 1, kart->FindBelow("CockpitRoot"));
    if (auto* const clips = driver ? driver->GetInSubtree<engine::ClipPlayer>() : nullptr)
        clips->Play("DrivingNormal");
}

void PlainLobby::Frame(float seconds)
{
    // The speed is in degrees per second, so the turn doesn't depend on the frame rate: 30 over
    // 0.02 seconds gives 0.6 degrees. The new turn is multiplied from the left, which keeps it
    // around the parent's vertical axis even if the stand is tilted.
    m_Stand->SetLocalRotation(
        glm::angleAxis(glm::radians(m_TurnSpeed * seconds), glm::vec3(0, 1, 0)) *
        m_Stand->LocalRotation());
}

// --- the menu ---

// Its music begins when it is seen, also after a race of single play.
void PlainLobbyMenuUI::OnCreate()
{
    Super::OnCreate();
    YxSceneMgr::ChangeSceneCompleteListeners.Add({YxUIMgr::Get(), &YxUIMgr::CheckBgm});
}

void PlainLobbyMenuUI::OnDestroy()
{
    // The listener list is static and outlives this menu, so the same pair that OnCreate added is
    // removed here. The manager can already be gone, hence the check.
    if (YxUIMgr* const screens = YxUIMgr::Get())
        YxSceneMgr::ChangeSceneCompleteListeners.Remove({screens, &YxUIMgr::CheckBgm});
    Super::OnDestroy();
}

void PlainLobbyMenuUI::Frame(float seconds)
{
    Super::Frame(seconds);
    const YxInputMgr* const input = YxInputMgr::Get();
    // Return is ignored while a popup is open, so a key press meant for the popup doesn't start a
    // race behind it.
    if (input && input->IsInputEnabled() && !YxUIMgr::Get()->CurrentPopup() &&
        engine::Input::Get().WentDown(engine::Key::Return))
        OnPressPlay();
}

void PlainLobbyMenuUI::OnPressPlay()
{
    // A second press during the scene change would otherwise create another room.
    if (YxSceneMgr::IsChangingScene())
        return;
    YxRoomData& room = YxGlobals::PlayerM->CreateGameRoom(eGameMode::SPEED);
    if (const YxTrackData* const track = YxDataManager::Get().GetTrackData(m_Track))
        room.SetTrackData(*track);    // for the loading screen's picture
    // The scene name has to be set before the change begins.
    YxSceneMgr::Get()->SetIngameSceneName(m_Track);
    YxSceneMgr::Get()->ChangeScene(SceneType::Ingame, true);
}

bool PlainLobbyMenuUI::HandleBackButton()
{
    BasicPopupUI::PopupInfo info;
    info.mainText = "Msg_GameQuit";
    info.buttonLayout = PopupUI::ButtonLayout::OK_Cancel;
    // Captures nothing, so it doesn't depend on the menu still existing when the player answers. A
    // response other than OK leaves the game running.
    info.buttonResponseCallback = [](PopupUI::ButtonReponse response)
    {
        if (response == PopupUI::ButtonReponse::OK)
            YxApplicationMgr::Get()->Exit();
    };
    YxUIMgr::Get()->ShowPopup<BasicPopupUI>(std::move(info));
    return true;
}
}    // namespace game
