// What the car asks of its picture: the parts that show it stand above the car. Nothing by default,
// so that cars race without a picture.
#pragma once

#include "engine/math/Math.h"

namespace game
{
class VehicleLooks
{
public:
    virtual ~VehicleLooks() = default;

    virtual void UpdateWheelGraphicsBase() {}    // each frame
    virtual void ShowVehicle() {}
    virtual void HideVehicle() {}
    virtual void HideAvatar() {}
    virtual bool IsBodyVisible() const { return true; }
    virtual void EndDriftMarks() {}    // the next mark begins anew
    virtual void OnCollisionFenceEffect(const glm::vec3& point) {}
    virtual void ResetEffect() {}
    virtual void StartReflectShader() {}
};
}    // namespace game
