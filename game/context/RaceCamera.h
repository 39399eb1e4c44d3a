// What cars and the race ask of the camera behind the local car. Does nothing by default;
// YxVehicleCamera derives from this and puts itself into YxGameGlobals::Camera.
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

    virtual void SetTargetVehicle(YxVehicleBase& car) {}    // and begins to follow it
    virtual void SetUpdate(bool follows) {}                 // m_IsUpdate
    virtual void SetVehicleState(eVehicleState state) {}
    virtual void ReleaseVehicleState(eVehicleState state) {}    // END releases all
    virtual void ResetCamera() {}
    virtual void MoveToCamera(const glm::vec3& position) {}
    virtual void RotationToCamera(const glm::vec3& position, const glm::vec3& up) {}
    virtual void SetCameraFarClipPlane(float metres) {}
    virtual void SetGameReadyState(bool ready) {}
    // m_VehicleCamera: tells where things are in the player's view. None without a picture.
    virtual engine::Camera* VehicleCamera() const { return nullptr; }

    // --- between the start film and the ceremony ---
    // Whether its picture is shown. The zero position leaves it where it is.
    virtual void SetCameraOnOff(bool visible, const glm::vec3& position) {}
    virtual void EnableFinishCamera(bool enable) {}
    // The component on the camera's object, disabled until the race needs it; none without a
    // picture.
    virtual engine::Component* Script() { return nullptr; }

    virtual void Vibration(eVehicleState state) {}
    // One swing that dies away: along an offset, along one drawn between two, or to any side. 0
    // seconds leave it its usual time.
    virtual void Shake(float strength, const glm::vec3& offset, float seconds) {}
    virtual void Shake(float strength, const glm::vec3& least, const glm::vec3& most,
                       float seconds = 0)
    {
    }
    virtual void Shake(float strength) {}
    virtual void StopShake() {}
    virtual void ShakeNewTrigger(float power, bool active) {}
    virtual void ActiveShakeBoost3(bool active) {}
    virtual void Start3rdBoostCameraAction() {}
    virtual void LockSideDash(float seconds) {}

    // Effects over the picture.
    virtual void SettingWindEffectForCurrentSpeed(int level) {}    // 0 none, 3 the strongest
    virtual void ShowBoost3Effect(bool shown) {}
    // From this template, for the rest of the race: see YxCameraEffect_SonFuriousSpeed.
    virtual void AddFuriousSpeedEffect(const std::string& path, float accelPerRank) {}
};
}    // namespace game
