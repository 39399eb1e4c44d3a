// The showroom behind the menus: driver, car, stand and the cameras that film them. Screens reach
// it as YxGlobals::DisplayModelController, which is none outside the lobby. They never move any of
// it themselves: they ask for a placement or a preset.
//
// What each menu asks for stands in YxDisplayModelController.cpp, how things are moved in
// YxDisplayModelControllerMoves.cpp.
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
    engine::Handle<engine::Camera> popupModelCamera;    // off until a popup asks YxCameraMgr for it
    engine::Handle<YxDragTarget> dragTarget;

    void Initialize();    // loads what the player drives with
    YxCharacterDisplayModel* Character() const { return characterModel.Get(); }
    YxVehicleDisplayModel* Vehicle() const { return vehicleModel.Get(); }
    const TransformConfigInfo* GetTransformInfo(eKey key) const;    // may be none

    // --- for every menu ---
    void OnUpdateDisplayModels(const YxDisplayModelInfo& info);
    void OnDisplayCharacterSit(const YxDisplayModelInfo& info);    // or he stands up
    void DisableModleController();                                 // hides models and stand
    void ResetModels();                                            // to what is equipped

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
    void StartModelClickCamera(const std::string& key);    // the name of a preset

    // --- popups ---
    void UpdateModelProfilePopup(int index, int bodyIndex);    // -1 keeps the model
    void UpdatePopupCamera(eKey key);

    // --- the single moves: as the placement says, as a preset says, or as given. What isn't
    // immediate joins the one sequence, which takes on its ease and delay ---
    void InitTweenSequence();    // what still moves stays where it is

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
    void UpdateStandModel(const TransformConfigInfo& to, float scale, bool immediate);    // 0 hides
    void UpdateModelCamera(const TransformConfigInfo& to, bool immediate);

protected:
    void OnCreate() override;
    void OnDestroy() override;
    void LateFrame(float) override { SetFieldOfView(m_FieldOfView); }    // the window may change

private:
    void ChangeVehicle(const VehicleParts& parts, void (YxDisplayModelController::*present)());
    void PresentGarageVehicle();
    void WithEmptyCockpit(const std::function<void()>& changeCar);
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
    float m_FieldOfView = 30;    // of the model camera in a window of 16:9 or wider
};
}    // namespace game
