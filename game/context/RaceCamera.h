// Camera commands from cars and the race. They do nothing by default; YxVehicleCamera implements
// them and registers itself in YxGameGlobals::Camera.
#pragma once

#include "engine/object/Component.h"
#include "engine/reflect/Enum.h"

namespace engine
{
class Camera;
}

namespace game
{
class YxVehicleBase;

DESCRIBED_ENUM(eVehicleState, NORMAL, CORNER, BOOST, DRIFT, JUMP_ASCEND, JUMP_DESCENT, DRAGON, SPIN,
               COLLISION, SON_CLOUD, LUBU_RUSH, END)

class RaceCamera
{
public:
    virtual ~RaceCamera() = default;

    virtual void SetTargetVehicle(YxVehicleBase& car) {}    // also starts to follow the car
    virtual void SetFollowing(bool follows) {}              // false: the camera stays where it is
    virtual void SetVehicleState(eVehicleState state) {}
    virtual void ReleaseVehicleState(eVehicleState state) {}    // END releases all states
    virtual void ResetCamera() {}
    virtual void MoveToCamera(const glm::vec3& position) {}
    virtual void RotationToCamera(const glm::vec3& position, const glm::vec3& up) {}
    virtual void SetCameraFarClipPlane(float metres) {}
    virtual void SetGameReadyState(bool ready) {}
    // The camera that shows the player's view. Null without rendering.
    virtual engine::Camera* VehicleCamera() const { return nullptr; }

    // --- between the start film and the ceremony ---
    // Shows or hides the camera's image. Also moves the camera, unless `position` is zero.
    virtual void SetCameraOnOff(bool visible, const glm::vec3& position) {}
    virtual void EnableFinishCamera(bool enable) {}
    // The component that moves the player's camera. Disabled until the race needs it. Null without
    // rendering.
    virtual engine::Component* AsComponent() { return nullptr; }

    virtual void Vibration(eVehicleState state) {}
    // Shake the camera once: along `offset`, along a random offset between `min` and `max`, or
    // in any direction. The shake fades out. 0 seconds means the default duration.
    virtual void Shake(float strength, const glm::vec3& offset, float seconds) {}
    virtual void Shake(float strength, const glm::vec3& min, const glm::vec3& max,
                       float seconds = 0)
    {
    }
    virtual void Shake(float strength) {}
    virtual void StopShake() {}
    virtual void ShakeNewTrigger(float power, bool active) {}
    virtual void ActiveShakeBoost3(bool active) {}
    virtual void Start3rdBoostCameraAction() {}
    virtual void LockSideDash(float seconds) {}

    virtual void SettingWindEffectForCurrentSpeed(int level) {}    // 0 is none, 3 the strongest
    virtual void ShowBoost3Effect(bool shown) {}
    // Adds a YxCameraEffect_SonFuriousSpeed from this template for the rest of the race.
    virtual void AddFuriousSpeedEffect(const std::string& path, float accelPerRank) {}
};
}    // namespace game
