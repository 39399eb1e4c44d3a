// Controls a shadow projector attached to a kart's body. It moves with the body, but stays on the
// road when a hard crash, a missile or ice lifts the body. Karts in a race have a different shadow
// and don't need this.
#pragma once

#include "engine/render/Camera.h"
#include "engine/render/Projector.h"

namespace game
{
class YxVehicleBase;

class YxVehicleShadow : public engine::Component
{
    COMPONENT(YxVehicleShadow, engine::Component)

public:
    // Uses the first projector in the subtree of `bodyRoot` as the shadow.
    void VehicleShadowInit(engine::SceneObject& bodyRoot);
    void SetCustomShadow();     // shows a large shadow with a new material
    void SetDefaultShadow();    // shows a small shadow with the current material

    // Start this after VehicleShadowInit. It ends when the car is destroyed.
    engine::Routine FollowCar();

private:
    void SetTextures(engine::Material& material) const;
    void StayOnRoadIfThrown();
    void SetParentTransform(const engine::Handle<engine::SceneObject>& root) const;
    engine::Routine RestoreAfterAnimation(float seconds);
    engine::Routine RestoreAfterPattern(int skill);

    engine::Handle<engine::Camera> camera_;    // from the template; SetCustomShadow disables it
    std::shared_ptr<engine::Texture> original_shadow_texture;
    std::shared_ptr<engine::Texture> fallOff_texture;

    engine::Handle<engine::SceneObject> body_root;
    engine::Handle<engine::Projector> projector_;
    engine::Handle<YxVehicleBase> m_ShadowVehicle;
};
}    // namespace game
