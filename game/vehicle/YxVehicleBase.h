// A race car, whoever drives it. Its state is cut by topic (see VehicleTopic.h); here stand who it
// is, the steps that its drivers run, and the moves that the race makes with it.
#pragma once

#include "game/context/GameMode.h"
#include "game/track/TracedCar.h"
#include "game/vehicle/AutoDrive.h"
#include "game/vehicle/Boosts.h"
#include "game/vehicle/Chassis.h"
#include "game/vehicle/Collisions.h"
#include "game/vehicle/Drift.h"
#include "game/vehicle/DriftGauge.h"
#include "game/vehicle/DriftSwing.h"
#include "game/vehicle/Drive.h"
#include "game/vehicle/GaugeBooster.h"
#include "game/vehicle/Grip.h"
#include "game/vehicle/Ground.h"
#include "game/vehicle/HeldItems.h"
#include "game/vehicle/MomentBooster.h"
#include "game/vehicle/Motion.h"
#include "game/vehicle/Performance.h"
#include "game/vehicle/Progress.h"
#include "game/vehicle/Respawn.h"
#include "game/vehicle/Road.h"
#include "game/vehicle/SlipForce.h"
#include "game/vehicle/SlipStreamState.h"
#include "game/vehicle/SlowDowns.h"
#include "game/vehicle/VehicleLooks.h"

namespace game
{
struct tagCarPartsInfo;

class YxVehicleBase : public TracedCar
{
    COMPONENT(YxVehicleBase, TracedCar)

public:
    // --- who it is; the race master fills this in between creation and start ---
    bool IsVehicleLocal() const;    // the player's own, also while a rush drives it
    bool IsPlayerTypeLocal() const { return m_PlayerType == DqPlayerType::LOCAL; }
    bool IsPlayerTypeRemote() const { return m_PlayerType == DqPlayerType::REMOTE; }
    bool IsPlayerTypeAI() const { return m_PlayerType == DqPlayerType::AI && !m_IsRemoteSync; }
    bool IsLocalSimulate() const { return m_IsLocalSimulate; }
    bool IsMulti_Remote() const;    // only shown here, in an online race
    bool IsGoal() const { return m_Progress.m_IsGoal; }
    void SetIsUserPlayer();

    DqPlayerType m_PlayerType = DqPlayerType::LOCAL;
    bool m_IsLocalSimulate = false;
    bool m_IsRemoteSync = false;    // its state comes from another device
    bool m_IsUserPlayer = false;
    bool m_IsLocalUserPlayer = false;
    bool m_IsBike = false;
    int m_PlayerSlot = -1;
    std::string m_NickName = "DefaultName";
    DqTeamColor m_Team = DqTeamColor::NONE;
    std::vector<int> m_ArrayParts;    // ids: body, spoiler, wheels, 0, paint
    // The row of its body; tables live as long as the program.
    const tagCarPartsInfo* m_CarPartsInfo = nullptr;

    // --- topics ---
    Chassis m_Chassis{*this};
    Motion m_Motion{*this};
    Ground m_Ground{*this};
    Road m_Road{*this};
    Drive m_Drive{*this};
    Grip m_Grip{*this};
    SlipForce m_SlipForce{*this};
    Performance m_Performance{*this};
    Drift m_Drift{*this};
    DriftSwing m_DriftSwing{*this};
    DriftGauge m_DriftGauge{*this};
    MomentBooster m_MomentBooster{*this};
    GaugeBooster m_GaugeBooster{*this};
    Boosts m_Boosts{*this};
    SlowDowns m_SlowDowns{*this};
    SlipStreamState m_SlipStream{*this};
    AutoDrive m_AutoDrive{*this};
    Progress m_Progress{*this};
    Collisions m_Collisions{*this};
    Respawn m_Respawn{*this};
    HeldItems m_HeldItems{*this};

    // Whoever shows the car puts itself in; none puts the do-nothing form back.
    VehicleLooks& Looks() const { return *m_Looks; }
    void Use(VehicleLooks* looks);

    // --- the moves of the race ---
    void EnablePhysics(bool enable);    // off: the car stands still, without input
    void EnableInputAll(bool enable) { m_Drive.m_EnableInputAll = enable; }
    void EnableSteer(bool enable) { m_Drive.m_DisableSteerInput = !enable; }
    void EnableThrottle(bool enable) { m_Drive.m_DisableThrottleInput = !enable; }
    void SetStart();
    void RaceOnState(bool isStart);
    void RaceEndState();
    void SetPause(bool paused);
    void CancelAllDriveEffect();
    void CancelAllDriveReset();
    void Halt();    // no speed, no spin, no buttons held
    bool IsPhysicsDisabled() const { return m_OnPhysicsDisable; }

    // Tells whoever watches this car.
    void Notify(YxVehicleEvent::Type type, std::initializer_list<engine::Value> values = {});
    void OnVehicleNoti(const YxVehicleNotify& notification);

    // --- movement ---
    void SetVelocity(const glm::vec3& velocity);    // m/s, at once
    void Push(const glm::vec3& acceleration);       // m/s² over this physics step
    glm::vec3 BodyPosition() const { return Object().Position(); }

    // The player's options.
    bool IsSteerHelpWanted() const;
    bool IsMomentBoosterManual() const;

    // --- TracedCar ---
    glm::vec3 Velocity() const override;
    std::optional<OBB> GetOBB() const override;
    void SetPassedStartLine() override;
    DqPlayerType GetPlayerType() const override { return m_PlayerType; }
    bool IsInDragonRush() const override { return m_HeldItems.m_OnItemEffectDragonRush; }

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnDestroy() override;
    void OnContactBegin(const engine::Contact& contact) override;
    void OnContactStay(const engine::Contact& contact) override;
    void OnContactEnd(const engine::Contact& contact) override;

    // The part of each physics step that all drivers share.
    void FixedUpdateBase();

    virtual void ReleaseButtons() {}

private:
    void DropToGround();

    VehicleLooks* m_Looks;
    bool m_OnPhysicsDisable = false;
};
}    // namespace game
