// The camera behind the local player's car. It moves once after each physics step and is drawn
// between two of them. What it does is cut by topic.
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
    // --- for its topics: the car exists while they run ---
    YxVehicleBase& Car() const { return *m_TargetVehicle; }
    const std::vector<eBoostType>& Boosts() const;
    bool HasBoost(eBoostType boost) const;
    bool IsCarried() const;    // by a dragon, a cloud or another rush

    CameraTuning m_Tuning;
    CameraStates m_States{*this};
    CameraChase m_Chase{*this};
    CameraZoom m_Zoom{*this};
    CameraBloom m_Bloom{*this};
    CameraShakes m_Shakes{*this};
    FinishCamera m_Finish{*this};

    // --- RaceCamera ---
    engine::Component* Script() override { return this; }
    void SetTargetVehicle(YxVehicleBase& car) override;
    void SetCameraOnOff(bool visible, const glm::vec3& position) override;
    void SetCameraFarClipPlane(float metres) override;
    void SetUpdate(bool follows) override { m_IsUpdate = follows; }
    void SetGameReadyState(bool ready) override { is_ready_state = ready; }
    void ResetCamera() override;
    void MoveToCamera(const glm::vec3& position) override;
    void RotationToCamera(const glm::vec3& position, const glm::vec3& up) override;
    void EnableFinishCamera(bool enable) override { m_Finish.EnableFinishCamera(enable); }

    void SetVehicleState(eVehicleState state) override { m_States.SetVehicleState(state); }
    void ReleaseVehicleState(eVehicleState state) override { m_States.ReleaseVehicleState(state); }
    void Vibration(eVehicleState state) override { m_States.Vibration(state); }

    void Shake(float strength, const glm::vec3& least, const glm::vec3& most,
               float seconds = 0) override
    {
        m_Shakes.Shake(strength, least, most);
    }
    void StopShake() override { m_Shakes.StopShake(); }
    void ShakeNewTrigger(float power, bool active) override
    {
        m_Shakes.ShakeNewTrigger(power, active);
    }
    void ActiveShakeBoost3(bool active) override { m_Shakes.ActiveShakeBoost3(active); }
    void Start3rdBoostCameraAction() override { m_Zoom.Start3rdBoostCameraAction(); }

    void SettingWindEffectForCurrentSpeed(int level) override;
    void ShowBoost3Effect(bool shown) override;

    void OnVehicleNoti(const YxVehicleNotify& notification);

protected:
    void OnCreate() override;
    void OnDestroy() override;
    void LateFrame(float seconds) override;

private:
    engine::Routine StartUpdate();
    void Follow(float seconds);
    void PutBehindCar();

    engine::Handle<engine::Camera> m_Camera;
    engine::Handle<YxVehicleBase> m_TargetVehicle;
    std::shared_ptr<engine::Template> m_LoadObjCameraEffect;    // what lies over the picture
    engine::Handle<YxCameraEffect> m_YxCameraEffect;
    bool m_IsUpdate = true;
    bool is_ready_state = true;    // before the race the field of view stays as it is
    bool m_HasJumped = false;      // with its car: it isn't to be seen travelling there
};
}    // namespace game
