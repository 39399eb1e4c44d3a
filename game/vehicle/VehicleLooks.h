// What the car asks of its picture: the parts that show it stand above the car. Nothing by default,
// so that cars race without a picture.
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

    virtual void UpdateWheelGraphicsBase() {}    // each frame
    virtual bool IsBodyVisible() const { return true; }
    virtual void SetShadowAlpha(float alpha) {}

    // --- hidden and shown ---
    virtual void HideVehicle() {}    // all but the driver
    virtual void HideAvatar() {}
    virtual void ShowVehicle() {}    // the driver, too; nothing unless the car is hidden
    virtual void ShowAvatar() {}
    virtual bool IsHidden() const { return false; }    // m_OnHideState

    // --- fading, over so many seconds ---
    virtual void ApplyHalfTransparency(float seconds) {}
    virtual void ApplyTransparency(float seconds) {}

    // --- the driver: patterns take him out of his seat and put him back; either may be none ---
    virtual engine::SceneObject* Avatar() const { return nullptr; }        // m_ObjectAvatar
    virtual engine::SceneObject* AvatarRoot() const { return nullptr; }    // m_ObjectAvatarRoot

    virtual void ApplyTeamColor() {}

    // --- the clips of body and driver, as they travel to other devices ---
    virtual int BodyAnimationId() const { return -1; }
    virtual int DriverAnimationId() const { return 0; }
    virtual void PlayCheck_NET(int body, int driver) {}

    // --- effects ---
    virtual void EndDriftMarks() {}    // the next mark begins anew
    virtual void OnCollisionFenceEffect(const glm::vec3& point) {}
    virtual void ResetEffect() {}
    virtual void TurnOnOffEffects(bool isOn) {}    // exhaust, sparks and shadow together
    virtual void StartReflectShader() {}
};
}    // namespace game
