// The camera behind the local player's car. It moves once after each physics step, and drawing
// interpolates between steps.
#pragma once

#include "engine/render/Camera.h"
#include "game/presentation/camera/CameraBloom.h"
#include "game/presentation/camera/CameraChase.h"
#include "game/presentation/camera/CameraShakes.h"
#include "game/presentation/camera/CameraStates.h"
#include "game/presentation/camera/CameraTuning.h"
#include "game/presentation/camera/CameraZoom.h"
#include "game/presentation/camera/FinishCamera.h"
#include "game/presentation/camera/YxCameraEffect.h"
#include "game/vehicle/Boost.h"

namespace engine
{
class Template;
}

namespace game
{
struct YxVehicleNotify;

class YxVehicleCamera : public engine::Component, public RaceCamera
{
    COMPONENT(YxVehicleCamera, engine::Component)

public:
    // --- for the CameraTopics below: the car exists while they run ---
    YxVehicleBase& Car() const { return *m_TargetVehicle; }
    // The car's camera target, or the car itself if it has none.
    const engine::SceneObject& TargetObject() const;
    const std::vector<eBoostType>& Boosts() const;
    bool HasBoost(eBoostType boost) const;
    bool IsCarried() const;    // true while a rush carries the car

    CameraTuning m_Tuning;
    CameraStates m_States{*this};
    CameraChase m_Chase{*this};
    CameraZoom m_Zoom{*this};
    CameraBloom m_Bloom{*this};
    CameraShakes m_Shakes{*this};
    FinishCamera m_Finish{*this};

    // --- RaceCamera ---
    engine::Component* AsComponent() override { return this; }
    void SetTargetVehicle(YxVehicleBase& car) override;
    engine::Camera* VehicleCamera() const override;
    void SetCameraOnOff(bool visible, const glm::vec3& position) override;
    void SetCameraFarClipPlane(float metres) override;
    void SetFollowing(bool follows) override { m_IsUpdate = follows; }
    void SetGameReadyState(bool ready) override { is_ready_state = ready; }
    void ResetCamera() override;
    void MoveToCamera(const glm::vec3& position) override;
    void RotationToCamera(const glm::vec3& position, const glm::vec3& up) override;
    void EnableFinishCamera(bool enable) override { m_Finish.EnableFinishCamera(enable); }

    void SetVehicleState(eVehicleState state) override { m_States.SetVehicleState(state); }
    void ReleaseVehicleState(eVehicleState state) override { m_States.ReleaseVehicleState(state); }
    void Vibration(eVehicleState state) override { m_States.Vibration(state); }

    void Shake(float strength, const glm::vec3& offset, float seconds) override
    {
        m_Shakes.Shake(strength, offset, seconds);
    }
    void Shake(float strength, const glm::vec3& min, const glm::vec3& max,
               float seconds = 0) override
    {
        Shake(strength, RandomShift(min, max), seconds);
    }
    void Shake(float strength) override { Shake(strength, {-1, -0.25f, -1}, {1, 0.25f, 1}); }
    void StopShake() override { m_Shakes.StopShake(); }
    void ShakeNewTrigger(float power, bool active) override
    {
        m_Shakes.ShakeNewTrigger(power, active);
    }
    void ActiveShakeBoost3(bool active) override { m_Shakes.ActiveShakeBoost3(active); }
    void Start3rdBoostCameraAction() override { m_Zoom.Start3rdBoostCameraAction(); }
    void LockSideDash(float seconds) override;

    void SettingWindEffectForCurrentSpeed(int level) override;
    void ShowBoost3Effect(bool shown) override;
    void AddFuriousSpeedEffect(const std::string& path, float accelPerRank) override;

    // --- not part of RaceCamera ---
    void HoldCameraFOV(float degrees);
    // Looks at the car from 5 m above `position`.
    void SetCameraPosWhenRaceOver(const glm::vec3& position);
    // Subscribed to the event CarPositionRequested.
    void KeepCarAt(const glm::vec2& screenPosition) { m_Finish.KeepCarAt(screenPosition); }
    void UnlockSideDash();
    bool IsSideDashLocked() const { return m_LockSideDash; }
    glm::vec3 WorldToScreenPoint(const glm::vec3& point) const;    // in pixels

    // GetRatepercent returns where a value lies in a range: 0 at `min`, 1 at `max` and above,
    // negative below `min`. GettRateValue is its inverse.
    static float GetRatepercent(float min, float max, float value)
    {
        return (std::min(max, value) - min) / (max - min);
    }
    static float GettRateValue(float min, float max, float percent)
    {
        return (max - min) * percent + min;
    }

    void OnVehicleNoti(const YxVehicleNotify& notification);

protected:
    void OnCreate() override;
    void OnDestroy() override;
    void LateFrame(float seconds) override;

private:
    void _Start_();
    engine::Routine StartUpdate();
    void Follow(float seconds);
    CameraPose Pose() const { return {Object().Position(), Object().Rotation()}; }
    void MoveTo(const CameraPose& targetPose, float seconds);
    void PutBehindCar();
    void ApplyFieldOfView();
    engine::Routine KeepSideDashLocked(float seconds);
    void ProcessVehicleEvent(const YxVehicleNotify& notification);

    engine::Handle<engine::Camera> m_Camera;
    // A second camera with the same field of view; may be null.
    engine::Handle<engine::Camera> m_VehicleCamera;
    engine::Handle<YxVehicleBase> m_TargetVehicle;
    std::shared_ptr<engine::Template> m_LoadObjCameraEffect;    // the effects over the view
    engine::Handle<YxCameraEffect> m_YxCameraEffect;
    glm::vec3 m_CurrentUp = engine::Up;
    bool m_LockSideDash = false;
    bool m_IsUpdate = true;
    // If content sets this, the camera doesn't follow the car, despite the name. It still zooms.
    bool m_bFollow = false;
    // If content sets this, the camera neither chases the car nor zooms.
    bool m_bRaceAlmostOver = false;
    // True before the race, when the field of view doesn't change.
    bool is_ready_state = true;
    bool m_IsAwayFromCar = false;    // the camera has been moved and must return to its car
    bool m_IsCircling = false;       // after the finish, the camera circles the car
    // How much is left of the blend between chasing and circling, from 1 to 0.
    float m_RemainingBlendFraction = 0;
};
}    // namespace game
