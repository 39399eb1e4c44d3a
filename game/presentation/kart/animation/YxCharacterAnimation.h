// Animates a driver, who follows the steering until an event of the car requests another state. The
// driver then plays that state's clip and returns to driving.
#pragma once

#include "engine/animation/ClipPlayer.h"
#include "game/presentation/kart/animation/DriverClips.h"
#include "game/vehicle/YxVehicleEvent.h"

namespace game
{
class YxCharEffectStart;
class YxVehicleBase;

class YxCharacterAnimation : public engine::Component
{
    COMPONENT(YxCharacterAnimation, engine::Component)

public:
    void Initialize(YxVehicleBase& car);    // call once, when the driver is seated

    StateAnim State() const { return m_eState; }
    float GetAnimationLength(AnimationID id) const;    // seconds; 0 without a clip
    bool IsPlaying(AnimationID id) const;

    // Changes the state if `record` is null or has at least the priority of the current record.
    // Otherwise, does nothing while a clip is playing. If none is playing, changes the state if
    // `force` is set, or restarts the current state if not.
    void SetNextState(StateAnim state, const YxAni* record, bool force = false);
    engine::Routine SetNextStateDelayed(StateAnim state, const YxAni* record, float delay);

    void PlayCheck(AnimationID id);    // does nothing if the current state has a higher priority
    void Play(AnimationID id);         // marks the clip as current, but doesn't start it
    void PlayEnd(AnimationID id);      // plays the clip regardless of priority; no clip follows
    void Quit(AnimationID id);         // ends the clip early if it is looping

    // Makes the driver celebrate on the podium from now on. `id` is AWARD_1ST1, AWARD_2ND1 or
    // AWARD_3RD1. The game itself doesn't use this.
    void AwardAnimation(AnimationID id);

    // --- between devices ---
    AnimationID GetCurrentAnimationID() const { return m_CurrentID; }
    void PlayCheck_NET(AnimationID id);    // plays the clip that another device reported

protected:
    void OnCreate() override;
    void OnEnable() override;

private:
    // --- states ---
    void ChangeState(StateAnim state, const YxAni* record);    // ignores the priorities
    void NextState();
    engine::Routine ONCE_STATE(AnimationID id);
    engine::Routine LOOP_STATE(AnimationID id);
    engine::Routine DRIVING_STATE();
    engine::Routine HAMMER_HIT_STATE();
    void StartClip(const YxAni& record, bool restarts);

    // --- reactions, in DriverReactions.cpp ---
    void OnVehicleNoti(const YxVehicleNotify& notification);
    void ProcessVehicleEvent(const YxVehicleNotify& notification);
    void ProcessVehicleEventCollide(CollisionEvent kind);
    void ReactToBoost(int level, int kind);
    void ReachGoal(int result);
    engine::Routine Goal1st();
    engine::Routine ApproachItem();
    engine::Routine Award(AnimationID first);
    static AnimationID PickVariant(AnimationID id);

    bool m_IgnoreEvent = false;
    engine::Handle<YxCharEffectStart> m_CharEffectStart;
    engine::Handle<YxVehicleBase> m_ScriptVehicle;
    engine::Handle<engine::ClipPlayer> m_Animation;

    StateAnim m_eState = StateAnim::NONE;
    const YxAni* m_AnimationCurrent = nullptr;    // the clip record of the current state
    engine::RoutineHandle m_StateRoutine;
    bool m_QuitLoop = false;
    AnimationID m_CurrentID = AnimationID::NONE;     // the clip started last
    AnimationID m_ReceivedID = AnimationID::NONE;    // received from the device that drives the car
};
}    // namespace game
