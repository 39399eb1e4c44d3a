// A race car, whoever drives it. Its state is cut by topic (see VehicleTopic.h). Everybody may read
// the topics, `car.m_Drift.m_OnDriftState`; to change the car, call one of the operations here.
// Most hand on to the topic that does the work, and are explained there.
#pragma once

#include "game/context/GameMode.h"
#include "game/context/HbControlSensitivity.h"
#include "game/track/TracedCar.h"
#include "game/vehicle/EffectFlags.h"
#include "game/vehicle/VehicleLooks.h"
#include "game/vehicle/VehicleTopics.h"
#include "game/vehicle/tuning/YxVehicleEquipItem.h"
#include "game/vehicle/tuning/skillVariables.h"

namespace game
{
class DriverSkills;
class PartsSkills;
struct tagCharacter;

// The voice of a driver.
DESCRIBED_ENUM(DqSoundClass, BOY, GIRL, CAT)

class YxVehicleBase : public TracedCar
{
    COMPONENT(YxVehicleBase, TracedCar)

protected:
    friend class VehicleTopic;
    VehicleTopics m_Topics{*this};

public:
    // --- who it is; the race master fills this in between creation and start ---
    DqPlayerType m_PlayerType = DqPlayerType::LOCAL;
    bool m_IsLocalSimulate = false;
    bool m_IsRemoteSync = false;    // its state comes from another device
    bool m_IsUserPlayer = false;
    bool m_IsLocalUserPlayer = false;
    bool m_IsBike = false;
    int m_PlayerSlot = -1;
    std::string m_NickName = "DefaultName";
    DqTeamColor m_Team = DqTeamColor::NONE;
    int m_AvatarTopID = std::numeric_limits<int>::max();    // the driver's id
    DqSoundClass m_ClassSound = DqSoundClass::BOY;
    std::vector<int> m_ArrayParts;    // ids: body, spoiler, wheels, 0, paint
    // The rows of its body and its driver; tables live as long as the program.
    const tagCarPartsInfo* m_CarPartsInfo = nullptr;
    const tagCharacter* m_CharacterInfo = nullptr;
    YxVehicleEquipItem m_EquipItem;
    HbControlSensitivity m_ControlSensitivity;    // the steering itself doesn't ask it
    engine::Handle<DriverSkills> m_CharSkill;
    engine::Handle<PartsSkills> m_PartsSkill;    // the skills of its parts, if they have any

    void SetIsUserPlayer();
    bool IsVehicleLocal() const;    // the player's own, also while a rush drives it
    bool IsPlayerTypeLocal() const { return m_PlayerType == DqPlayerType::LOCAL; }
    bool IsPlayerTypeRemote() const { return m_PlayerType == DqPlayerType::REMOTE; }
    bool IsPlayerTypeAI() const { return IsComputers() && !m_IsRemoteSync; }    // driven here
    bool IsPlayerTypeLocalAndRemote() const { return IsPlayerTypeLocal() || IsPlayerTypeRemote(); }
    bool IsPlayerTypeLocalAndAI() const { return IsPlayerTypeLocal() || IsComputers(); }
    bool IsPlayerTypeRemoteAI() const { return IsPlayerTypeRemote() || IsComputers(); }
    bool IsLocalSimulate() const { return m_IsLocalSimulate; }
    bool IsMulti_Remote() const;    // only shown here, in an online race

    // --- what items, skills and triggers write ---
    EffectFlags m_Effects;
    skillVariables m_SkillVariables;

    bool IsGuardPattern() const { return m_Effects.IsGuardPattern(); }
    bool IsGuardItem() const { return m_Effects.IsGuardPattern(); }
    bool IsGuardUpgradItem() const { return m_Effects.IsGuardUpgradItem(); }
    bool IsInvincibilityPattern() const { return m_Effects.m_OnItemInvincibility; }

    // --- its state, to be read ---
    const Chassis& m_Chassis = m_Topics.m_Chassis;
    const Performance& m_Performance = m_Topics.m_Performance;
    const Motion& m_Motion = m_Topics.m_Motion;
    const Ground& m_Ground = m_Topics.m_Ground;
    const Road& m_Road = m_Topics.m_Road;
    const Drive& m_Drive = m_Topics.m_Drive;
    const Grip& m_Grip = m_Topics.m_Grip;
    const SlipForce& m_SlipForce = m_Topics.m_SlipForce;
    const BodyLean& m_BodyLean = m_Topics.m_BodyLean;
    const AutoDrive& m_AutoDrive = m_Topics.m_AutoDrive;
    const Drift& m_Drift = m_Topics.m_Drift;
    const DriftSwing& m_DriftSwing = m_Topics.m_DriftSwing;
    const DriftGauge& m_DriftGauge = m_Topics.m_DriftGauge;
    const Boosts& m_Boosts = m_Topics.m_Boosts;
    const GaugeBooster& m_GaugeBooster = m_Topics.m_GaugeBooster;
    const MomentBooster& m_MomentBooster = m_Topics.m_MomentBooster;
    const SlipStreamState& m_SlipStream = m_Topics.m_SlipStream;
    const SlowDowns& m_SlowDowns = m_Topics.m_SlowDowns;
    const Stops& m_Stops = m_Topics.m_Stops;
    const Progress& m_Progress = m_Topics.m_Progress;
    const WrongWay& m_WrongWay = m_Topics.m_WrongWay;
    const Collisions& m_Collisions = m_Topics.m_Collisions;
    const PassThrough& m_PassThrough = m_Topics.m_PassThrough;
    const Respawn& m_Respawn = m_Topics.m_Respawn;
    const DrivingStatistics& m_Statistics = m_Topics.m_Statistics;
    const ItemSlots& m_Slots = m_Topics.m_Slots;
    const ItemAim& m_Aim = m_Topics.m_Aim;
    const ActiveSkill& m_ActiveSkill = m_Topics.m_ActiveSkill;
    const PatternRegister& m_Patterns = m_Topics.m_Patterns;
    const ItemHits& m_Hits = m_Topics.m_Hits;

    glm::vec3 BodyPosition() const { return Object().Position(); }
    float GetMaxSpeedKPHDefault() const { return m_Drive.m_MaxSpeedPerHourDefault; }
    float GetMaxSpeedMPSDefault() const { return m_Drive.m_MaxSpeedMPSDefault; }
    float CurrentMaxSpeedPerSecond() const { return m_Drive.m_CurrentMaxSpeedPerSecond; }
    const engine::RaycastHit& GroundHitData() const { return m_Ground.m_GroundHitData; }
    bool OnDriftState() const { return m_Drift.m_OnDriftState; }
    int DriftGaugeLevel() const { return m_DriftGauge.m_DriftGaugeLevel; }
    float DriftGaugeDefaultIncreasePerSec() const
    {
        return m_DriftGauge.m_DriftGaugeDefaultIncreasePerSec;
    }
    float OnMomentDriftActionTime() const { return m_MomentBooster.m_OnMomentDriftActionTime; }
    bool CheckBooster(BOOST kind) const { return m_Boosts.CheckBooster(kind); }
    bool CheckFly() const { return m_Progress.CheckFly(); }
    bool IsGoal() const { return m_Progress.m_IsGoal; }
    bool IsStopped() const { return m_Stops.m_OnStopState; }
    bool IsPhysicsDisabled() const { return m_Stops.m_OnPhysicsDisable; }
    bool CheckDriftOut() const { return m_Drift.CheckDriftOut(); }
    bool IsContainRoadProperty(eRoadProperty kind) const
    {
        return m_Road.IsContainRoadProperty(kind);
    }
    Chassis::Wheels GetForwardWheel() const { return m_Chassis.GetForwardWheel(); }
    Chassis::Wheels GetRearWheel() const { return m_Chassis.GetRearWheel(); }
    CollideDirection FindCollideDirection(const YxVehicleBase& other) const
    {
        return m_Collisions.FindCollideDirection(other);
    }

    // The player's options, and where he is.
    bool IsSteerHelpWanted() const;
    bool IsMomentBoosterManual() const;
    bool IsInTutorial() const;

    // Starts one of its routines, in place of a run that is going on.
    template <class Topic, class... Parameters, class... Arguments>
    void Restart(engine::Routine (Topic::*routine)(Parameters...), Arguments&&... arguments)
    {
        Stop(routine);
        Start(routine, std::forward<Arguments>(arguments)...);
    }

    // --- those who watch ---
    // Whoever shows the car puts itself in; none puts the do-nothing form back.
    VehicleLooks& Looks() const { return *m_Looks; }
    void Use(VehicleLooks* looks) { m_Looks = looks ? looks : &s_NoLooks; }
    void Notify(YxVehicleEvent::Type type, std::initializer_list<engine::Value> values = {});
    void OnVehicleNoti(const YxVehicleNotify& notification);
    void ProcessVehicleEvent(const YxVehicleNotify& notification);    // the car's own reactions
    void TellOfWarp() const;    // players elsewhere, once it stands at the exit

    // --- the moves of the race ---
    void SetStart();
    void RaceOnState(bool isStart);
    void RaceEndState();
    void SetPause(bool paused);
    void CancelAllDriveEffect();
    void CancelAllDriveReset();
    void EnablePhysics(bool enable) { m_Topics.m_Stops.EnablePhysics(enable); }
    void EnableInputAll(bool enable) { m_Topics.m_Drive.EnableInputAll(enable); }
    void EnableSteer(bool enable) { m_Topics.m_Drive.EnableSteer(enable); }
    void EnableThrottle(bool enable) { m_Topics.m_Drive.EnableThrottle(enable); }
    void SetDriving(bool isOn) { m_Topics.m_Drive.SetDriving(isOn); }
    void SetAccel(bool isOn) { m_Topics.m_Drive.SetAccel(isOn); }
    void ActiveSideBreak(bool active) { m_Topics.m_Chassis.ActiveSideBreak(active); }
    void SetOptionSlipStream(bool isOn) { m_Topics.m_SlipStream.SetOption(isOn); }
    void SetTouchStateFalse() { m_Topics.m_Drive.SetTouchStateFalse(); }

    // --- its standing, as the race master finds it ---
    void SetCurrentLap(int completed) { m_Topics.m_Progress.SetCurrentLap(completed); }
    void SetRankCurrent(int rank) { m_Topics.m_Progress.SetRankCurrent(rank); }
    void SetRankOnRace(int rank) { m_Topics.m_Progress.SetRankOnRace(rank); }
    void SetFinalRank(int rank) { m_Topics.m_Progress.SetFinalRank(rank); }
    void SetFinalRecord(float seconds) { m_Topics.m_Progress.SetFinalRecord(seconds); }
    void SetDistanceFromTop(float metres) { m_Topics.m_Progress.SetDistanceFromTop(metres); }
    void SetDistanceFromLocalVehicle(float metres)
    {
        m_Topics.m_Progress.SetDistanceFromLocalVehicle(metres);
    }
    void SetGoal() { m_Topics.m_Progress.SetGoal(); }

    // --- movement ---
    void SetVelocity(const glm::vec3& velocity);    // m/s, at once
    void Push(const glm::vec3& acceleration);       // m/s² over this physics step
    void Turn(float degrees, const glm::vec3& axis);
    void Halt();    // no speed, no spin, no buttons held
    void Steer(float steer) { m_Topics.m_Drive.Steer(steer); }
    void SetJumpState(bool active) { m_Topics.m_Progress.SetJumpState(active); }
    void ArriveAtJumpHeight() { m_Topics.m_Progress.ArriveAtJumpHeight(); }
    void SetOnJumpTarget(bool isCarried) { m_Topics.m_Progress.SetOnJumpTarget(isCarried); }
    // Takes on a trigger's routine that carries it through the air, so that a reset can end it.
    void Fly(engine::Routine flight) { Run(std::move(flight), "Flight"); }
    void EndFlight() { Stop("Flight"); }
    void StandUpright() { m_Topics.m_Ground.StandUpright(); }
    void SetParaglidingState(eParagliding state) { m_Topics.m_Ground.SetParaglidingState(state); }
    void CancelAutoDrive() { m_Topics.m_AutoDrive.CancelAutoDrive(); }
    void SetStiffnessSideway(float stiffness) { m_Topics.m_Grip.SetStiffnessSideway(stiffness); }
    void SetDefaultStiffness(float stiffness) { m_Topics.m_Grip.SetDefaultStiffness(stiffness); }
    void SetAddDriftDeltaStiffness(float stiffness)
    {
        m_Topics.m_Grip.SetAddDriftDeltaStiffness(stiffness);
    }
    void OnTriggerBumpyAreaEffect(bool bumpy) { m_Topics.m_Road.OnTriggerBumpyAreaEffect(bumpy); }
    void StayOnBumpyArea() { m_Topics.m_Road.StayOnBumpyArea(); }
    void OnSlowDownAreaEffect(int level) { m_Topics.m_Road.OnSlowDownAreaEffect(level); }
    void ResetRoadAreaInfo() { m_Topics.m_Road.ResetRoadAreaInfo(); }
    void ResetRoadDriveInfo() { m_Topics.m_Road.ResetRoadDriveInfo(); }
    void ResetRigidBodyInfo() { m_Topics.m_Chassis.ResetRigidBodyInfo(); }
    void StartImpulseRotation(const RotateWithInpulse& spin)
    {
        m_Topics.m_Motion.StartImpulseRotation(spin);
    }
    void SetStiffnessSidewayREMOTE() { SetStiffnessSideway(0); }
    void CoroutineAutoDrive(const AutoDriveParameter& request)
    {
        Start(&AutoDrive::CommandAutoDrive, request);
    }
    void CoroutineOnWarp() { Restart(&Progress::CoroutineOnWarp); }
    void CommandSideDash(bool toRight) { Start(&SlowDowns::CommandSideDash, toRight); }
    void CheckSideDashInput(SIDEDASHKEY key) { Restart(&SlowDowns::CheckSideDashInput, key); }

    // --- speed-ups ---
    void CoroutineSpeedUp(const SpeedUpParameter& request)
    {
        m_Topics.m_Boosts.CoroutineSpeedUp(request);
    }
    void ActiveGreenBooster() { m_Topics.m_Boosts.ActiveGreenBooster(); }
    void SpeedUp(float metresPerSecond) { m_Topics.m_Boosts.SpeedUp(metresPerSecond); }
    void CancelSpeedUp() { m_Topics.m_Boosts.CancelSpeedUp(); }
    void CancelSpeedUpDash() { m_Topics.m_Boosts.CancelSpeedUpDash(); }
    void CancelSpeedUpZone() { m_Topics.m_Boosts.CancelSpeedUpZone(); }
    void CancelSpeedUpFlyDash() { m_Topics.m_Boosts.CancelSpeedUpFlyDash(); }
    void AllCancelSpeedUp() { m_Topics.m_Boosts.AllCancelSpeedUp(); }
    void AddDicMaxSpeed(eAddSpeedID id, float gain) { m_Topics.m_Boosts.AddDicMaxSpeed(id, gain); }
    void AddDicAccel(eAddSpeedID id, float gain) { m_Topics.m_Boosts.AddDicAccel(id, gain); }
    void AddDicMaxSpeedMPS(eAddSpeedID id, float gain)
    {
        m_Topics.m_Boosts.AddDicMaxSpeedMPS(id, gain);
    }
    void AddDicAccelMPS(eAddSpeedID id, float gain) { m_Topics.m_Boosts.AddDicAccelMPS(id, gain); }
    void RemoveDicMaxSpeed(eAddSpeedID id) { m_Topics.m_Boosts.RemoveDicMaxSpeed(id); }
    void RemoveDicAccel(eAddSpeedID id) { m_Topics.m_Boosts.RemoveDicAccel(id); }
    void FireGaugeBooster() { m_Topics.m_GaugeBooster.FireGaugeBooster(); }
    void StartBoosterOnSpeedMode() { m_Topics.m_GaugeBooster.StartBoosterOnSpeedMode(); }
    void StartBoosterOnItemMode() { m_Topics.m_GaugeBooster.StartBoosterOnItemMode(); }
    void StartBoosterZoneTimer() { m_Topics.m_GaugeBooster.LockBoosterZone(); }
    void StartSpeedUp(const SpeedUpParameter& request) { m_Topics.m_Boosts.StartSpeedUp(request); }
    void CommandSpeedUpLastSpurt(const SpeedUpParameter& request)
    {
        Start(&Boosts::CommandSpeedUpLastSpurt, request);
    }

    // --- slow-downs and stops ---
    void StartSlowDown(const SlowDownParameter& request, bool bBeforeCancel)
    {
        m_Topics.m_SlowDowns.StartSlowDown(request, bBeforeCancel);
    }
    void StartSlowDownZone(const SlowDownParameter& request, bool bBeforeCancel)
    {
        m_Topics.m_SlowDowns.StartSlowDownZone(request, bBeforeCancel);
    }
    void CancelSlowDown() { m_Topics.m_SlowDowns.CancelSlowDown(); }
    void CancelSlowDownZone() { m_Topics.m_SlowDowns.CancelSlowDownZone(); }
    void SlowInstant(float share) { m_Topics.m_SlowDowns.SlowInstant(share); }
    void ItemSlowEffectClear(float seconds) { m_Topics.m_SlowDowns.ItemSlowEffectClear(seconds); }
    void CoroutineStop(float seconds) { m_Topics.m_Stops.CoroutineStop(seconds); }
    void CancelStop() { m_Topics.m_Stops.CancelStop(); }
    void SideDashHitSlowDown() { m_Topics.m_SlowDowns.SideDashHitSlowDown(); }
    void CoroutineSlowDownZone(const SlowDownParameter& request)
    {
        StartSlowDownZone(request, false);
    }

    // --- drift and gauge ---
    void DriftStart() { m_Topics.m_Drift.DriftStart(); }
    void ResetDrift() { m_Topics.m_Drift.ResetDrift(); }
    void SetOnDriftState(bool isOn) { m_Topics.m_Drift.SetOnDriftState(isOn); }
    void Stop_CoroutineDriftOutDelay() { m_Topics.m_MomentBooster.Stop_CoroutineDriftOutDelay(); }
    void Stop_CoroutineDriftOutDelayFly()
    {
        m_Topics.m_MomentBooster.Stop_CoroutineDriftOutDelayFly();
    }
    void Stop_AllDriftOutDelay() { m_Topics.m_MomentBooster.Stop_AllDriftOutDelay(); }
    void SetDriftGaugeLevel(int level) { m_Topics.m_DriftGauge.SetLevel(level); }
    void PlusDriftGauge(float share) { m_Topics.m_DriftGauge.PlusDriftGauge(share); }
    void CalcDriftGaugeLevel(bool isUse, bool isItemUse)
    {
        m_Topics.m_DriftGauge.CalcDriftGaugeLevel(isUse, isItemUse);
    }
    void CoroutineHoldGauge(float seconds) { Restart(&DriftGauge::CoroutineHoldGauge, seconds); }

    // --- collisions ---
    void AddForceWithStiffness(const glm::vec3& force)
    {
        m_Topics.m_Collisions.AddForceWithStiffness(force);
    }
    void CollisionObjectProcess(YxVehicleEvent::Type kind, int value)
    {
        m_Topics.m_Collisions.CollisionObjectProcess(kind, value);
    }
    void StartIgnoreCollision(YxVehicleBase& car, float seconds)
    {
        m_Topics.m_PassThrough.StartIgnoreCollision(car, seconds);
    }
    void StopIgnoreCollision(YxVehicleBase& car)
    {
        m_Topics.m_PassThrough.StopIgnoreCollision(car);
    }
    void IgnoreCollisionToOthers(YxVehicleBase& car, bool ignore)
    {
        m_Topics.m_PassThrough.IgnoreCollisionToOthers(car, ignore);
    }
    void IgnoreColliderRefresh() { m_Topics.m_PassThrough.IgnoreColliderRefresh(); }
    void TestDragonFenceOFF() { m_Topics.m_PassThrough.TestDragonFenceOFF(); }
    void TestDragonFenceOFF_Clear() { m_Topics.m_PassThrough.TestDragonFenceOFF_Clear(); }

    // --- reset ---
    void ForceReset() { m_Topics.m_Respawn.ForceReset(); }
    void StartTimeBombReset(float delay) { Restart(&Respawn::TimeBombReset, delay); }
    void ResetVehicle() { m_Topics.m_Respawn.ResetVehicle(); }
    void CancelResetFlicker() { m_Topics.m_Respawn.CancelResetFlicker(); }
    void StartRemoteReset() { m_Topics.m_Respawn.StartRemoteReset(); }
    void EndRemoteReset() { m_Topics.m_Respawn.EndRemoteReset(); }
    void PlayVehicleHideShow() { m_Topics.m_Respawn.PlayVehicleHideShow(); }

    // --- the items that it holds ---
    HeldItem* GetCurrentRaceItem() const { return m_Slots.GetCurrentRaceItem(); }
    HeldItem* GetRaceItemNum(int slot) const { return m_Slots.GetRaceItemNum(slot); }
    bool CheckRaceItemNull() const { return m_Slots.CheckRaceItemNull(); }
    bool IsItemPressDue() const { return m_Slots.IsItemPressDue(); }
    void NoteItemPress() { m_Topics.m_Slots.NoteItemPress(); }
    void CollisionItemBox() { m_Topics.m_Slots.CollisionItemBox(); }
    void AddRacingItem(int code) { m_Topics.m_Slots.AddRacingItem(code); }
    void AddRaceingItemDelayed(int code) { AddRacingItem(code); }
    void AddRaceingItemForce(int code) { m_Topics.m_Slots.AddRaceingItemForce(code); }
    void RacingItemForceAdd(int slot, int code) { m_Topics.m_Slots.RacingItemForceAdd(slot, code); }
    bool UseItem(int slot, bool forced) { return m_Topics.m_Slots.UseItem(slot, forced); }
    void Notice_ItemUsing(const TagSkill& skill) { m_Topics.m_Slots.Notice_ItemUsing(skill); }
    void TestUseItem(int code) { m_Topics.m_Slots.TestUseItem(code); }
    void UseGuardNitro() { m_Topics.m_Slots.UseGuardNitro(); }
    void RacingItemClearNum(int slot) { m_Topics.m_Slots.RacingItemClearNum(slot); }
    void RacingItemClear() { m_Topics.m_Slots.RacingItemClear(); }
    void ClearRacingItem() { m_Topics.m_Slots.ClearRacingItem(); }
    void RacingItemOverlapProcess() { m_Topics.m_Slots.RacingItemOverlapProcess(); }
    void UpdateIncreaseGaugeForItemUpgrade()
    {
        m_Topics.m_Slots.UpdateIncreaseGaugeForItemUpgrade();
    }
    bool IsSameTeamForRank1st() const;

    // --- aiming, and the skill of its parts ---
    HeldItem* GetUseCrossHairsItem() const { return m_Aim.m_targetingItem.Get(); }
    void SetTargetingItem(HeldItem* item) { m_Topics.m_Aim.SetTargetingItem(item); }
    void TargetingItemReset() { m_Topics.m_Aim.TargetingItemReset(); }
    void SetItemTargetCount(int count) { m_Topics.m_Aim.SetItemTargetCount(count); }
    void InitActiveSkill(int code) { m_Topics.m_ActiveSkill.InitActiveSkill(code); }
    void ResetActiveSkill() { m_Topics.m_ActiveSkill.ResetActiveSkill(); }
    bool ExecuteActiveSkill(bool isPressed, bool byPassive)
    {
        return m_Topics.m_ActiveSkill.ExecuteActiveSkill(isPressed, byPassive);
    }

    // --- the effects that act on it ---
    bool HasItemEffects() const { return m_Patterns.HasItemEffects(); }
    bool IsNowAffectedPattern() const { return m_Patterns.IsNowAffectedPattern(); }
    bool EnableStop(int code) const { return m_Patterns.EnableStop(code); }
    void AddPattern(ItemPattern& pattern) { m_Topics.m_Patterns.AddPattern(pattern); }
    void RemovePattern(const ItemPattern& pattern) { m_Topics.m_Patterns.RemovePattern(pattern); }
    void StopNowAffectedPattern(const ItemPattern& successor)
    {
        m_Topics.m_Patterns.StopNowAffectedPattern(successor);
    }
    void StopNowAffectedPatternALL() { m_Topics.m_Patterns.StopNowAffectedPatternALL(); }
    void CancelItem(bool clear) { m_Topics.m_Patterns.CancelItem(clear); }
    void CancelAllItem() { CancelItem(true); }
    void StopNowAffectedPatternGuard() { PatternRegister::Stop(m_Effects.m_ItemAffectedGuard); }
    void StopNowAffectedPatternGodShield()
    {
        PatternRegister::Stop(m_Effects.m_ItemAffectedGodShield);
    }
    void StopNowAffectedPatternTeamShield()
    {
        PatternRegister::Stop(m_Effects.m_ItemAffectedTeamShield);
    }
    void StopNowAffectedPatternRemover() { PatternRegister::Stop(m_Effects.m_ItemAffectedRemover); }
    void StopNowAffectedPatternReflect() { PatternRegister::Stop(m_Effects.m_ItemAffectedReflect); }
    void StopNowAffectedPatternPaint() { PatternRegister::Stop(m_Effects.m_ListItemAffectedPaint); }
    void AddOnlySkillCoroutine(TagSkill::eEffects effect, const engine::RoutineHandle& routine)
    {
        m_Topics.m_Patterns.AddOnlySkillCoroutine(effect, routine);
    }
    void StopSkillCoroutine(TagSkill::eEffects effect)
    {
        m_Topics.m_Patterns.StopSkillCoroutine(effect);
    }
    void RemoveSkillCoroutine(TagSkill::eEffects effect)
    {
        m_Topics.m_Patterns.RemoveSkillCoroutine(effect);
    }
    engine::RoutineHandle SkillCoroutineOf(TagSkill::eEffects effect) const
    {
        return m_Patterns.SkillCoroutineOf(effect);
    }
    void AddBallon(ItemPattern& balloon) { m_Topics.m_Patterns.AddBallon(balloon); }
    void RemoveBallon(const ItemPattern& balloon) { m_Topics.m_Patterns.RemoveBallon(balloon); }
    void LastAddBallonSeed(std::span<const float> outcomes)
    {
        m_Topics.m_Patterns.LastAddBallonSeed(outcomes);
    }
    void BallonLocRenewal() { m_Topics.m_Patterns.BallonLocRenewal(); }
    bool IsGuardBallonItem(float destroyDelay)
    {
        return m_Topics.m_Patterns.IsGuardBallonItem(destroyDelay);
    }

    // --- hits; most of them come as events ---
    void SendNotiDefenceSuccess() { m_Topics.m_Hits.SendNotiDefenceSuccess(); }
    bool CheckSnowFightPassive() { return m_Topics.m_Hits.CheckSnowFightPassive(); }
    void ShakeAsHit(bool isUpgraded, float seconds = 0) const
    {
        m_Hits.ShakeAsHit(isUpgraded, seconds);
    }
    void SetVehicleFlatten(float seconds) { Restart(&Flatten::CoroutineHammerEffect, seconds); }
    void SetVehicleFlatten(const FlattenParam& rock, float seconds)
    {
        Restart(&Flatten::CoroutineRockEffect, rock, seconds);
    }
    void StopVehicleFlatten() { m_Topics.m_Flatten.StopVehicleFlatten(); }

    // --- stats ---
    void ApplyMaxSpeed(float kilometresPerHour)
    {
        m_Topics.m_Drive.ApplyMaxSpeed(kilometresPerHour);
    }
    void RefreshValuesAffectedBySpeedStat(float stat)
    {
        m_Topics.m_Performance.RefreshValuesAffectedBySpeedStat(stat);
    }
    void RefreshValuesAffectedByAccelStat(float stat)
    {
        m_Topics.m_Performance.RefreshValuesAffectedByAccelStat(stat);
    }
    void RefreshValuesAffectedByPowerStat(float stat)
    {
        m_Topics.m_Performance.RefreshValuesAffectedByPowerStat(stat);
    }
    void SetEachSkillValues(const skillValues& values)
    {
        m_Topics.m_Performance.SetEachSkillValues(values);
    }
    void InitMastery() { m_Topics.m_Performance.InitMastery(); }

    // --- pieces of the set-up and of the steps, for drivers, the showroom and tools ---
    virtual void SetupStructure() { m_Topics.m_Chassis.SetupStructure(); }
    void SetUpWheelStruct() { m_Topics.m_Chassis.SetUpWheelStruct(); }
    void SetupWheels() { m_Topics.m_Chassis.SetupWheels(); }
    void RefreshWheelData() { m_Topics.m_Chassis.RefreshWheelData(); }
    void ChangeWheelSuspension(float share) { m_Topics.m_Chassis.ChangeWheelSuspension(share); }
    virtual void UpdateBase() { UpdateWheelGraphicsBase(); }
    virtual void UpdateWheelGraphicsBase() { Looks().UpdateWheelGraphicsBase(); }
    virtual void FixedUpdateBase();    // after FixedUpdateCommon: speed, ground, road
    void FixedUpdateDeltaTimeBase(float seconds)
    {
        m_Topics.m_Motion.FixedUpdateDeltaTimeBase(seconds);
    }
    void FixedUpdateCommon() { m_Topics.m_Motion.FixedUpdateCommon(); }
    virtual void FixedUpdateWheelGroundedBase()
    {
        m_Topics.m_Ground.FixedUpdateWheelGroundedBase();
    }
    void FixedUpdateThrottleBase() { m_Topics.m_Drive.FixedUpdateThrottleBase(); }
    void FixedUpdateSteeringBase() { m_Topics.m_Drive.FixedUpdateSteeringBase(); }
    void FixedUpdateDriftBase_M() { m_Topics.m_Drift.FixedUpdateDriftBase_M(); }
    void FixedInpulseTransformBase() { m_Topics.m_Motion.FixedInpulseTransformBase(); }
    void FixedUpdateOptinalPhysics() { m_Topics.m_SlipForce.FixedUpdateSideForce(); }
    virtual void FixedUpdateSteerHelpBase() { m_Topics.m_Drive.FixedUpdateSteerHelpBase(); }

    // --- TracedCar ---
    glm::vec3 Velocity() const override;
    std::optional<OBB> GetOBB() const override;
    DqPlayerType GetPlayerType() const override { return m_PlayerType; }
    bool IsInDragonRush() const override { return m_Effects.m_OnItemEffectDragonRush; }

protected:
    void SetUp();    // what every car needs at its start: wheels, stats, weight, a track

    void OnCreate() override;
    void OnStart() override;
    void Frame(float seconds) override;    // of a car without a driver
    void OnDestroy() override;
    void OnContactBegin(const engine::Contact& contact) override;
    void OnContactStay(const engine::Contact& contact) override;
    void OnContactEnd(const engine::Contact& contact) override;

private:
    bool IsComputers() const { return m_PlayerType == DqPlayerType::AI; }

    static inline VehicleLooks s_NoLooks;
    VehicleLooks* m_Looks = &s_NoLooks;
};
}    // namespace game
