// The showroom's driver, standing or seated in the car.
#pragma once

#include "game/showroom/YxDisplayModel.h"

namespace game
{
class YxCharacterDisplayModel : public YxDisplayModel
{
    COMPONENT(YxCharacterDisplayModel, YxDisplayModel)

public:
    void Initialize();

    // Returns false if no new driver was loaded. A new driver who isn't seated is hidden until
    // SetTransformInfo is called.
    bool LoadModel(int index);
    bool LoadEquippedModel();
    int LoadedIndex() const { return m_LoadedIndex; }
    void ResetModel() override;    // returns to the equipped driver, in a standing pose
    void DestroyLoadedModel() override;
    void DestoryAllParticle();    // destroys the effects created by the driver's clips

    // A seated driver is a child of the car: make the driver stand up before the car is destroyed.
    bool IsSitting() const { return m_IsSitting; }
    // Makes a seated driver stand up, or a standing driver sit down in `cockpit`. If `cockpit` is
    // null, the driver stands in either case.
    void ChangeStatus(engine::SceneObject* cockpit);
    void StandCharacter() { SetSitting(false); }
    void SitCharacter() { SetSitting(true); }    // without a cockpit, the driver keeps standing

    std::string GetAnimationName(DisplayAnimationType type) const override;
    void PlayDefaultAnimation(bool doBlend) override;

protected:
    void PlayIdleAnimation() override;

private:
    void SetSitting(bool sits);
    engine::SceneObject* Seat() const { return m_IsSitting ? m_VehicleCockpit.Get() : &Object(); }
    void CalculateModelBounds();

    std::vector<DisplayAnimationType> idleAnimationList{DisplayAnimationType::Character_Idle1,
                                                        DisplayAnimationType::Character_Idle2};
    size_t m_CurrentIdleAnimIndex = 0;
    int m_LoadedIndex = -1;
    engine::Handle<engine::SceneObject> m_VehicleCockpit;
    bool m_IsSitting = false;
};
}    // namespace game
