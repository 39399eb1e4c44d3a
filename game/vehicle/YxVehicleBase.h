// A race car, whoever drives it. Its state is divided by topic (see VehicleTopic.h). Anyone can
// read a topic's state, as in `car.m_Drift->m_OnDriftState`, but only the topic changes it, as in
// `car.m_Drift.ResetDrift()`. Functions that concern several topics belong to the car itself.
#pragma once

#include "game/context/GameMode.h"
#include "game/context/HbControlSensitivity.h"
#include "game/track/TracedCar.h"
#include "game/vehicle/Chassis.h"
#include "game/vehicle/EffectFlags.h"
#include "game/vehicle/VehicleLooks.h"
#include "game/vehicle/course/Collisions.h"
#include "game/vehicle/course/DrivingStatistics.h"
#include "game/vehicle/course/PassThrough.h"
#include "game/vehicle/course/Progress.h"
#include "game/vehicle/course/Respawn.h"
#include "game/vehicle/course/WrongWay.h"
#include "game/vehicle/drift/Drift.h"
#include "game/vehicle/drift/DriftGauge.h"
#include "game/vehicle/drift/DriftSwing.h"
#include "game/vehicle/driving/AutoDrive.h"
#include "game/vehicle/driving/BodyLean.h"
#include "game/vehicle/driving/Drive.h"
#include "game/vehicle/driving/Grip.h"
#include "game/vehicle/driving/Ground.h"
#include "game/vehicle/driving/Motion.h"
#include "game/vehicle/driving/Road.h"
#include "game/vehicle/driving/SlipForce.h"
#include "game/vehicle/items/ActiveSkill.h"
#include "game/vehicle/items/Flatten.h"
#include "game/vehicle/items/ItemAim.h"
#include "game/vehicle/items/ItemHits.h"
#include "game/vehicle/items/ItemSlots.h"
#include "game/vehicle/items/PatternRegister.h"
#include "game/vehicle/speed/Boosts.h"
#include "game/vehicle/speed/GaugeBooster.h"
#include "game/vehicle/speed/MomentBooster.h"
#include "game/vehicle/speed/SlipStreaming.h"
#include "game/vehicle/speed/SlowDowns.h"
#include "game/vehicle/speed/Stops.h"
#include "game/vehicle/tuning/Performance.h"
#include "game/vehicle/tuning/YxVehicleEquipItem.h"
#include "game/vehicle/tuning/skillVariables.h"

namespace game
{
class DriverSkills;
class PartsSkills;
struct tagCharacter;

// A driver's voice.
DESCRIBED_ENUM(DriverVoice, BOY, GIRL, CAT)

class YxVehicleBase : public TracedCar
{
    COMPONENT(YxVehicleBase, TracedCar)

public:
    // --- identity, set by the race master between creation and start ---
    DqPlayerType m_PlayerType = DqPlayerType::LOCAL;
    bool m_IsLocalSimulate = false;
    bool m_IsRemoteSync = false;    // the car's state comes from another device
    bool m_IsUserPlayer = false;
    bool m_IsLocalUserPlayer = false;
    bool m_IsBike = false;
    int m_PlayerSlot = -1;
    std::string m_NickName = "DefaultName";
    DqTeamColor m_Team = DqTeamColor::NONE;
    int m_AvatarTopID = std::numeric_limits<int>::max();    // the driver's id
    DriverVoice m_ClassSound = DriverVoice::BOY;
    std::vector<int> m_ArrayParts;    // ids: body, spoiler, wheels, 0, paint
    // The table rows of the car's body and driver. They stay valid, because tables are only
    // reloaded on the title screen.
    const tagCarPartsInfo* m_CarPartsInfo = nullptr;
    const tagCharacter* m_CharacterInfo = nullptr;
    YxVehicleEquipItem m_EquipItem;
    HbControlSensitivity m_ControlSensitivity;    // unused
    engine::Handle<DriverSkills> m_CharSkill;
    engine::Handle<PartsSkills> m_PartsSkill;    // null on remote players' cars

    void SetIsUserPlayer();
    bool IsVehicleLocal() const;    // the player's own car, even while the computer drives it
    bool IsPlayerTypeLocal() const { return m_PlayerType == DqPlayerType::LOCAL; }
    bool IsPlayerTypeRemote() const { return m_PlayerType == DqPlayerType::REMOTE; }
    // True if the computer drives the car and no other device simulates it.
    bool IsPlayerTypeAI() const { return HasTypeAI() && !m_IsRemoteSync; }
    bool IsPlayerTypeLocalAndRemote() const { return IsPlayerTypeLocal() || IsPlayerTypeRemote(); }
    bool IsPlayerTypeLocalAndAI() const { return IsPlayerTypeLocal() || HasTypeAI(); }
    bool IsPlayerTypeRemoteAI() const { return IsPlayerTypeRemote() || HasTypeAI(); }
    bool IsLocalSimulate() const { return m_IsLocalSimulate; }
    bool IsMulti_Remote() const;    // another player's car, in an online race

    // --- written by items, skills and triggers ---
    EffectFlags m_Effects;
    skillVariables m_SkillVariables;

    // --- topics ---
    Chassis m_Chassis{*this};
    Performance m_Performance{*this};
    Motion m_Motion{*this};
    Ground m_Ground{*this};
    Road m_Road{*this};
    Drive m_Drive{*this};
    Grip m_Grip{*this};
    SlipForce m_SlipForce{*this};
    BodyLean m_BodyLean{*this};
    AutoDrive m_AutoDrive{*this};
    Drift m_Drift{*this};
    DriftSwing m_DriftSwing{*this};
    DriftGauge m_DriftGauge{*this};
    Boosts m_Boosts{*this};
    GaugeBooster m_GaugeBooster{*this};
    MomentBooster m_MomentBooster{*this};
    SlipStreaming m_SlipStream{*this};
    SlowDowns m_SlowDowns{*this};
    Stops m_Stops{*this};
    Progress m_Progress{*this};
    WrongWay m_WrongWay{*this};
    Collisions m_Collisions{*this};
    PassThrough m_PassThrough{*this};
    Respawn m_Respawn{*this};
    DrivingStatistics m_Statistics{*this};
    ItemSlots m_Slots{*this};
    ItemAim m_Aim{*this};
    ActiveSkill m_ActiveSkill{*this};
    PatternRegister m_Patterns{*this};
    ItemHits m_Hits{*this};
    Flatten m_Flattening{*this};

    bool IsSteerHelpWanted() const;
    bool IsMomentBoosterManual() const;
    bool IsInTutorial() const;

    // Starts one of the car's routines, after stopping it if it is already running.
    template <class Topic, class... Parameters, class... Arguments>
    void Restart(engine::Routine (Topic::*routine)(Parameters...), Arguments&&... arguments)
    {
        Stop(routine);
        Start(routine, std::forward<Arguments>(arguments)...);
    }

    // --- visuals and events ---
    VehicleLooks& Looks() const { return *m_Looks; }
    // Called by the visuals to register themselves. Null restores the default, which does nothing.
    void SetLooks(VehicleLooks* looks) { m_Looks = looks ? looks : &s_NoLooks; }
    void Notify(YxVehicleEvent::Type type, std::initializer_list<engine::Value> values = {});
    void OnVehicleNoti(const YxVehicleNotify& notification);
    void ProcessVehicleEvent(const YxVehicleNotify& notification);    // the car's own reactions
    void SendWarp() const;    // sends CarWarped in an online race; nothing listens to it

    // --- phases of the race ---
    void SetStart();
    void RaceOnState(bool isStart);
    void RaceEndState();
    void SetPause(bool paused);
    void CancelAllDriveEffect();
    void CancelAllDriveReset();

    // --- movement ---
    glm::vec3 BodyPosition() const { return Object().Position(); }
    void SetVelocity(const glm::vec3& velocity);    // m/s, takes effect at once
    // Accelerates the car by `acceleration`, in m/s², for this physics step. Tyre grip cancels
    // sideways pushes unless the car slides. For sideways pushes, use
    // m_Collisions.AddForceWithStiffness.
    void Push(const glm::vec3& acceleration);
    void Rotate(float degrees, const glm::vec3& axis);
    void Halt();    // stops the car and its spin, and releases the steering buttons
    // Moves the car to another place on the track, together with the camera if this is the player's
    // car. Ends flights and automatic driving, but leaves speed and drift to the caller.
    void Teleport(const glm::vec3& position, const glm::quat& rotation);
    // Runs a trigger's routine that carries the car through the air. EndFlight stops the routine.
    void Fly(engine::Routine flight) { Run(std::move(flight), "Flight"); }
    void EndFlight();    // also ends gliding

    bool IsSameTeamForRank1st() const;

    // --- overridden by other kinds of cars ---
    virtual void SetupStructure() { m_Chassis.SetupStructure(); }
    virtual void UpdateBase() { UpdateWheelGraphicsBase(); }
    virtual void UpdateWheelGraphicsBase() { Looks().UpdateWheelGraphicsBase(); }
    // Updates speed, ground and road; call it after Motion::FixedUpdateCommon.
    virtual void FixedUpdateBase();
    virtual void FixedUpdateWheelGroundedBase() { m_Ground.FixedUpdateWheelGroundedBase(); }
    virtual void FixedUpdateSteerHelpBase() { m_Drive.FixedUpdateSteerHelpBase(); }

    // --- TracedCar ---
    glm::vec3 Velocity() const override;
    std::optional<OBB> GetOBB() const override;
    DqPlayerType GetPlayerType() const override { return m_PlayerType; }
    bool IsInRush() const override { return m_Effects.m_OnItemEffectDragonRush; }

protected:
    void SetUp();    // sets up what every car needs: wheels, stats, body, track

    void OnCreate() override;
    void OnStart() override;
    void Frame(float seconds) override;
    void OnDestroy() override;
    void OnContactBegin(const engine::Contact& contact) override;
    void OnContactStay(const engine::Contact& contact) override;
    void OnContactEnd(const engine::Contact& contact) override;

private:
    bool HasTypeAI() const { return m_PlayerType == DqPlayerType::AI; }

    static inline VehicleLooks s_NoLooks;
    VehicleLooks* m_Looks = &s_NoLooks;
};
}    // namespace game
