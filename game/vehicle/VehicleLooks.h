// What a car needs from its visuals, which are implemented in a higher layer. The defaults do
// nothing, so that cars can race without visuals.
#pragma once

#include "engine/math/Math.h"

namespace engine
{
class SceneObject;
}

namespace game
{
class VehicleLooks
{
public:
    virtual ~VehicleLooks() = default;

    virtual void UpdateWheelGraphicsBase() {}    // called each frame
    virtual bool IsBodyVisible() const { return true; }
    virtual void SetShadowAlpha(float alpha) {}

    // --- hidden and shown ---
    virtual void HideVehicle() {}    // hides everything except the driver
    virtual void HideAvatar() {}
    virtual void ShowVehicle() {}    // also shows the driver; does nothing unless the car is hidden
    virtual void ShowAvatar() {}
    virtual bool IsHidden() const { return false; }

    // --- fading out within the given seconds, and back in after m_fInvisibleDuration ---
    virtual void ApplyHalfTransparency(float seconds) {}
    virtual void ApplyTransparency(float seconds) {}

    // --- the driver, whom patterns take out of the seat and put back; can be null ---
    virtual engine::SceneObject* Avatar() const { return nullptr; }
    virtual engine::SceneObject* AvatarRoot() const { return nullptr; }

    virtual void ApplyTeamColor() {}

    // --- current animations of the body and the driver, as ids sent to other devices ---
    virtual int BodyAnimationId() const { return -1; }
    virtual int DriverAnimationId() const { return 0; }
    virtual void PlayCheck_NET(int body, int driver) {}

    // --- effects ---
    virtual void EndDriftMarks() {}    // the next drift starts new marks
    virtual void OnCollisionFenceEffect(const glm::vec3& point) {}
    virtual void ResetEffect() {}
    virtual void TurnOnOffEffects(bool isOn) {}    // switches exhaust, effects and shadow on or off
    virtual void StartReflectShader() {}
};
}    // namespace game
