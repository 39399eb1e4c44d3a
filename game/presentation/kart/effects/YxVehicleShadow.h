// Looks after a shadow that a kart's model brings along: it reaches just to the ground, goes with
// the body, and stays behind on the road while a hard blow, a missile or ice throws the body about.
// Race karts have a shadow of their own and don't need it.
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
    // The shadow is the first projector at or below the body's root.
    void VehicleShadowInit(engine::SceneObject& bodyRoot);
    void SetCustomShadow();     // large, with a material of its own
    void SetDefaultShadow();    // small, with the material that it has

    // Its holder starts this after VehicleShadowInit; it ends with the car.
    engine::Routine FollowCar();

private:
    void ShowPictures(engine::Material& material) const;
    void StayBehindIfThrown();
    void HangUnder(const engine::Handle<engine::SceneObject>& root) const;
    engine::Routine RestoreAfterAnimation(float seconds);
    engine::Routine RestoreAfterPattern(int skill);

    engine::Handle<engine::Camera> camera_;    // one that came with the shadow; it is switched off
    std::shared_ptr<engine::Texture> original_shadow_texture;
    std::shared_ptr<engine::Texture> fallOff_texture;

    engine::Handle<engine::SceneObject> body_root;
    engine::Handle<engine::Projector> projector_;
    engine::Handle<YxVehicleBase> m_ShadowVehicle;
};
}    // namespace game
