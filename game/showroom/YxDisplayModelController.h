// The showroom behind the menus: driver, car, stand and their cameras. Screens access it as
// YxGlobals::DisplayModelController, which is null outside the lobby. They never move its objects
// directly, but request a placement or a preset.
//
// YxDisplayModelController.cpp has the functions for each menu, YxDisplayModelControllerMoves.cpp
// those that move objects.
#pragma once

#include "engine/tween/Sequence.h"
#include "game/player/YxInvenItem.h"
#include "game/showroom/CameraTransformConfig.h"
#include "game/showroom/YxCharacterDisplayModel.h"
#include "game/showroom/YxVehicleDisplayModel.h"

namespace engine
{
class Camera;
}

namespace game
{
class YxDragRotator;
class YxDragTarget;

class YxDisplayModelController : public engine::Component
{
    COMPONENT(YxDisplayModelController, engine::Component)

public:
    using eKey = CameraTransformConfig::eKey;

    engine::Handle<engine::Camera> modelCamera;
    // Off until a popup requests it from YxCameraMgr.
    engine::Handle<engine::Camera> popupModelCamera;
    engine::Handle<YxDragTarget> dragTarget;

    void Initialize();    // loads the player's equipped car and driver
    YxCharacterDisplayModel* Character() const { return characterModel.Get(); }
    YxVehicleDisplayModel* Vehicle() const { return vehicleModel.Get(); }
    const TransformConfigInfo* GetTransformInfo(eKey key) const;    // can be null

    // --- for every menu ---
    void OnUpdateDisplayModels(const YxDisplayModelInfo& info);
    // Makes a standing driver sit down, and a seated one stand up.
    void OnDisplayCharacterSit(const YxDisplayModelInfo& info);
    void DisableModleController();    // hides models and stand
    void ResetModels();               // returns to the equipped models

    // --- the garage ---
    void OnDisplayMyRoomCharacterSit();
    void OnChangeDisplayCharacter(int index);
    void OnChangeDisplayVehicle(const InvenItem& car);
    void OnChangeDisplayVehicleCarSet(const YxCarSetItemData& set);
    void StartMyroomTutorialView();

    // --- the shop ---
    void StartInitCharacter();
    void StartChangeCharacter(int index);
    void StartCharacterSelectCamera(int charIndex);
    void PlayCharacterAnimation(DisplayAnimationType type);
    void StartInitVehicle();
    void StartChangeVehicle(const YxCarSetItemData& set);
    void StartModelClickCamera(const std::string& key);    // `key` is the name of a preset

    // --- popups ---
    void UpdateModelProfilePopup(int index, int bodyIndex);    // -1 keeps the current driver or car
    void UpdatePopupCamera(eKey key);

    // --- single moves: to the current placement, to a preset, or to the given pose ---
    // Starts a new m_TweenSequence. Objects that are still moving stop where they are.
    void InitTweenSequence();

    // Moves that aren't immediate join m_TweenSequence, and set its ease and delay.
    void UpdateCharacterModel(bool immediate);
    void UpdateVehicleModel(bool immediate);
    void UpdateStandModel(bool immediate);
    void UpdateModelCamera(bool immediate);

    void UpdateCharacterModel(eKey key, bool isShow, bool immediate);
    void UpdateVehicleModel(eKey key, bool isShow, bool immediate);
    void UpdateStandModel(eKey key, float scale, bool immediate);
    void UpdateModelCamera(eKey key, bool immediate);

    void UpdateModel(YxDisplayModel& holder, const TransformConfigInfo& to, bool isShow,
                     bool immediate);
    // Scale 0 hides the stand.
    void UpdateStandModel(const TransformConfigInfo& to, float scale, bool immediate);
    void UpdateModelCamera(const TransformConfigInfo& to, bool immediate);

protected:
    void OnCreate() override;
    void OnDestroy() override;
    // Adapts the field of view when the window is resized.
    void LateFrame(float) override { SetFieldOfView(m_FieldOfView); }

private:
    void ChangeVehicle(const VehicleParts& parts, void (YxDisplayModelController::*present)());
    void PresentGarageVehicle();
    void CallWithEmptyCockpit(const std::function<void()>& changeCar);
    void BeginCameraMove();
    void EnableSpringBones(bool enable);

    void Move(engine::SceneObject& object, const TransformConfigInfo& to, bool immediate);
    void SetFieldOfView(float degrees);

    engine::Handle<engine::SceneObject> root;    // the turntable
    engine::Handle<YxCharacterDisplayModel> characterModel;
    engine::Handle<YxVehicleDisplayModel> vehicleModel;
    engine::Handle<engine::SceneObject> standModel;

    CameraTransformConfig _transformConfig;
    YxDisplayModelInfo m_DisplayInfo;
    engine::Sequence m_TweenSequence;
    // The model camera's field of view in a window of 16:9 or wider, in degrees.
    float m_FieldOfView = 30;
};
}    // namespace game
