/*
 * Turns requests from the menus into model changes, placements, camera moves and clips. A typical
 * request loads a model if needed, stops the drag momentum, places the objects and finally starts
 * a clip. Placements come either from m_DisplayInfo, which OnUpdateDisplayModels stores, or from
 * the presets in _transformConfig. Moves that take time share m_TweenSequence, so a function that
 * begins a new camera move replaces the sequence first. A car is swapped only while its cockpit is
 * empty.
 */
#include "game/showroom/YxDisplayModelController.h"

#include "engine/animation/SpringBones.h"
#include "game/core/YxEventManager.h"
#include "game/data/YxGlobals.h"
#include "game/flow/YxCameraMgr.h"
#include "game/player/YxInventory.h"
#include "game/showroom/ShowroomEvents.h"
#include "game/showroom/ShowroomMenu.h"
#include "game/showroom/YxDragTarget.h"

namespace game
{
DESCRIBE(YxDisplayModelController, modelCamera, popupModelCamera, root, dragTarget, characterModel,
         vehicleModel, standModel)
REQUIRED(YxDisplayModelController, popupModelCamera, root, dragTarget, characterModel, vehicleModel,
         standModel)

static constexpr float CharacterStandScale = 0.5f;
static constexpr float VehicleStandScale = 0.7f;

// Choosing the model that is already on display replays its show clip only while the shop is on
// top.
static bool IsShopOpen()
{
    return ShowroomMenu::FindIfOnTop(ManagedUI::ViewID::ShopUI) != nullptr;
}

void YxDisplayModelController::OnCreate()
{
    YxGlobals::DisplayModelController = this;
    if (!modelCamera)
        modelCamera = Object().GetInSubtree<engine::Camera>();
    // LateFrame applies m_FieldOfView every frame, so it must take over the camera's own value
    // before the first one.
    m_FieldOfView = modelCamera->FieldOfView();
    if (YxCameraMgr* const cameras = YxCameraMgr::Get())
    {
        cameras->RegisterCamera(YxCameraMgr::CameraType::LobbyModel, modelCamera.Get());
        cameras->RegisterCamera(YxCameraMgr::CameraType::LobbyModelForPopup,
                                popupModelCamera.Get());
        cameras->DisableCamera(YxCameraMgr::CameraType::LobbyModelForPopup);
    }
    _transformConfig = CameraTransformConfig::Load();
    SeatToggleRequested.Subscribe(*this, &YxDisplayModelController::OnDisplayCharacterSit);
}

// YxGlobals and the camera manager need no reset, because their handles to destroyed objects become
// null automatically.
void YxDisplayModelController::OnDestroy()
{
    // The camera's zoom tween calls back into this object, so it must not outlive it.
    m_TweenSequence.Kill();
    YxEventManager::Init().RemoveEventListener(*this);
}

// Players who own nothing, which includes all offline players, get the first car and driver.
void YxDisplayModelController::Initialize()
{
    // Each holder first tries to load its own model. The fallback runs only if none is loaded
    // afterwards.
    vehicleModel->Initialize();
    if (!vehicleModel->IsModelLoaded())
        vehicleModel->LoadModel(VehicleParts(YxInventory::Get().GetEquippedVehicleParts()));
    characterModel->Initialize();
    if (!characterModel->IsModelLoaded())
        characterModel->LoadModel(1);
}

const TransformConfigInfo* YxDisplayModelController::GetTransformInfo(eKey key) const
{
    return _transformConfig.GetTransInfo(key);
}

// --- for every menu ---

void YxDisplayModelController::OnUpdateDisplayModels(const YxDisplayModelInfo& info)
{
    // Stored even if no driver is loaded yet, because the later moves to the current placement
    // read it.
    m_DisplayInfo = info;
    if (!characterModel->IsModelLoaded())
        return;
    // The models jump to their new places. With the spring bones off meanwhile, the jump doesn't
    // set them swinging.
    EnableSpringBones(false);
    // Comes before the placement, because it stops running tweens and can change the models that
    // are placed and animated below.
    if (info.ResetsModels)
        ResetModels();
    dragTarget->StopDragEndMomentum();
    UpdateCharacterModel(true);
    UpdateVehicleModel(true);
    UpdateStandModel(true);
    UpdateModelCamera(true);
    characterModel->PlayDefaultAnimation(false);
    vehicleModel->PlayDefaultAnimation(false);
    EnableSpringBones(true);
}

void YxDisplayModelController::EnableSpringBones(bool enable)
{
    // Looked up on each call, because the driver's model can be replaced at any time. Without a
    // driver, nothing happens.
    if (const engine::SceneObject* const driver = characterModel->DisplayModel())
        for (engine::SpringBones* const chain : driver->GetAllInSubtree<engine::SpringBones>())
            chain->SetEnabled(enable);
}

void YxDisplayModelController::OnDisplayCharacterSit(const YxDisplayModelInfo& info)
{
    // ChangeStatus toggles the seat, so the result depends on the driver's state before the call.
    // Callers who need a certain state must set the opposite one first.
    characterModel->ChangeStatus(vehicleModel->CockPit());
    OnUpdateDisplayModels(info);
}

void YxDisplayModelController::DisableModleController()
{
    // The models are only moved out of view and stay loaded, so the next placement that shows them
    // brings them back.
    characterModel->HideModel();
    vehicleModel->HideModel();
    standModel->SetActive(false);
}

void YxDisplayModelController::ResetModels()
{
    // Leaves an empty sequence behind. Move creates a new one when it is next needed.
    std::exchange(m_TweenSequence, {}).Kill();
    characterModel->ResetModel();
    vehicleModel->ResetModel();
}

void YxDisplayModelController::ChangeVehicle(const VehicleParts& parts,
                                             void (YxDisplayModelController::*present)())
{
    // Only the body decides whether this is a new car: a set with the same body and other parts
    // isn't loaded here. `present` runs only after a load.
    if (parts.Body != vehicleModel->DisplayBodyIndex())
    {
        CallWithEmptyCockpit([&] { vehicleModel->LoadModel(parts); });
        (this->*present)();
    }
    else if (IsShopOpen())
        vehicleModel->PlayShowAnimation(false);
}

void YxDisplayModelController::CallWithEmptyCockpit(const std::function<void()>& changeCar)
{
    // Saved first, because ChangeStatus changes what IsSitting returns. The driver gets out of the
    // old car and into the new one, so CockPit() must be called again after changeCar.
    const bool wasSitting = characterModel->IsSitting();
    if (wasSitting)
        characterModel->ChangeStatus(vehicleModel->CockPit());
    changeCar();
    if (wasSitting)
        characterModel->ChangeStatus(vehicleModel->CockPit());
}

void YxDisplayModelController::BeginCameraMove()
{
    // Stops an earlier move, which would otherwise go on changing the camera after an immediate
    // jump.
    InitTweenSequence();
    dragTarget->StopDragEndMomentum();
}

// --- the garage ---

void YxDisplayModelController::OnDisplayMyRoomCharacterSit()
{
    // The toggle comes first, because the placement is chosen by its result: a driver who was
    // standing now sits and gets MyRoomSit.
    characterModel->ChangeStatus(vehicleModel->CockPit());
    OnUpdateDisplayModels(characterModel->IsSitting() ? YxDisplayModelInfo::MyRoomSit
                                                      : YxDisplayModelInfo::MyRoom);
    // The car rocks when the driver gets in or out.
    vehicleModel->PlayAnimation(DisplayAnimationType::Vehicle_Greeting, true);
}

void YxDisplayModelController::OnChangeDisplayCharacter(int index)
{
    // When LoadModel returns false, the placement stays as it is.
    if (!characterModel->LoadModel(index))
    {
        if (IsShopOpen())
            characterModel->PlayShowAnimation(false);
        return;
    }
    dragTarget->StopDragEndMomentum();
    // A seated driver keeps the place in the car and plays no show clip.
    if (characterModel->IsSitting())
        return characterModel->PlayDefaultAnimation(false);
    UpdateCharacterModel(true);
    UpdateStandModel(true);
    characterModel->PlayShowAnimation(false);
}

void YxDisplayModelController::OnChangeDisplayVehicle(const InvenItem& car)
{
    // An empty item, or one without equipment data, leaves the current car on display.
    if (const Equipments* const set = car ? YxInventory::Get().GetEquipments(car) : nullptr)
        ChangeVehicle(VehicleParts(set->GetVehicleEquipmentDataIndicies()),
                      &YxDisplayModelController::PresentGarageVehicle);
}

void YxDisplayModelController::OnChangeDisplayVehicleCarSet(const YxCarSetItemData& set)
{
    ChangeVehicle(set.Parts(), &YxDisplayModelController::PresentGarageVehicle);
}

void YxDisplayModelController::PresentGarageVehicle()
{
    dragTarget->StopDragEndMomentum();
    UpdateVehicleModel(true);
    UpdateStandModel(true);
    // Clears the current name. Otherwise PlayShowAnimation would do nothing while the show clip is
    // current.
    vehicleModel->StopAnimation();
    vehicleModel->PlayShowAnimation(false);
}

void YxDisplayModelController::StartMyroomTutorialView()
{
    BeginCameraMove();
    // The camera jumps to the tutorial view and then glides from there to the normal garage view.
    // In the other order, the jump would disturb the glide.
    UpdateModelCamera(eKey::Myroom_TutorialView_Camera, true);
    UpdateModelCamera(eKey::Myroom_Camera, false);
}

// --- the shop ---

void YxDisplayModelController::StartInitCharacter()
{
    dragTarget->StopDragEndMomentum();
    UpdateCharacterModel(eKey::Shop_Character, true, true);
    UpdateStandModel(eKey::Shop_CharacterReset, CharacterStandScale, true);
    if (characterModel->IsSitting())
        characterModel->PlayDefaultAnimation(false);
    else
        characterModel->PlayShowAnimation(false);
}

void YxDisplayModelController::StartChangeCharacter(int index)
{
    // The result doesn't matter here: unlike in the garage, the driver is placed and animated
    // again even if no new model was loaded.
    characterModel->LoadModel(index);
    StartInitCharacter();
}

void YxDisplayModelController::StartCharacterSelectCamera(int charIndex)
{
    // Index 2 gives the name "ShopZoom_SelectCharacter2". If ParseKey doesn't know the name, the
    // view for character 3 is used.
    const auto cameraKey =
        CameraTransformConfig::ParseKey("ShopZoom_SelectCharacter" + std::to_string(charIndex));
    BeginCameraMove();
    UpdateCharacterModel(eKey::Shop_Character, true, true);
    UpdateModelCamera(eKey::Shop_CharacterCamera, true);
    UpdateModelCamera(cameraKey.value_or(eKey::ShopZoom_SelectCharacter3), false);
}

void YxDisplayModelController::PlayCharacterAnimation(DisplayAnimationType type)
{
    characterModel->PlayAnimation(type, false);
}

void YxDisplayModelController::StartInitVehicle()
{
    // Needed although all moves below are immediate, because a zoom from an earlier click may
    // still be running.
    BeginCameraMove();
    UpdateVehicleModel(eKey::Shop_Vehicle, true, true);
    UpdateStandModel(eKey::Shop_VehicleReset, VehicleStandScale, true);
    UpdateModelCamera(eKey::Shop_VehicleCamera, true);
    vehicleModel->StopAnimation();
    vehicleModel->PlayShowAnimation(false);
}

void YxDisplayModelController::StartChangeVehicle(const YxCarSetItemData& set)
{
    // If the car is already on display, StartInitVehicle isn't called, so the camera keeps its
    // current view.
    ChangeVehicle(set.Parts(), &YxDisplayModelController::StartInitVehicle);
}

void YxDisplayModelController::StartModelClickCamera(const std::string& key)
{
    BeginCameraMove();
    UpdateModelCamera(CameraTransformConfig::ParseKey(key).value_or(eKey::ShopZoom_InCharacter3),
                      false);
}

// --- popups ---

void YxDisplayModelController::UpdateModelProfilePopup(int index, int bodyIndex)
{
    standModel->SetLocalScale(glm::vec3(VehicleStandScale));
    // Undoes any turn of the turntable, so the popup shows the models from the same side each
    // time.
    root->SetLocalRotation(engine::NoRotation);
    if (index != -1)
        characterModel->LoadModel(index);
    if (bodyIndex != -1)
        CallWithEmptyCockpit([&] { vehicleModel->LoadModel(bodyIndex); });
    UpdateCharacterModel(eKey::ProfilePopup_Character, true, true);
    UpdateVehicleModel(eKey::ProfilePopup_Vehicle, true, true);
    UpdatePopupCamera(eKey::ProfilePopup_Camera);
}

void YxDisplayModelController::UpdatePopupCamera(eKey key)
{
    if (const TransformConfigInfo* const preset = GetTransformInfo(key))
    {
        // Immediate, so the popup camera never joins m_TweenSequence and can't interrupt the moves
        // of the model camera.
        Move(popupModelCamera->Object(), *preset, true);
        // Set directly on the camera: SetFieldOfView would change the model camera instead.
        popupModelCamera->SetFieldOfView(preset->_fov);
    }
}
}    // namespace game
