// A pattern is what an item puts into the race: a missile, a banana, a bubble. It moves through
// states, each with its own routine, and notifies its item when it begins to act and when it ends.
// Derived classes choose the first state and override the routines that they use:
//
//     void MyPattern::Begin() { Enter(State::ACTIVATE); }
//
//     engine::Routine MyPattern::ACTIVATE_STATE()
//     {
//         Register();
//         co_await RaceSeconds(Info().m_ActiveDuration);
//         Enter(State::DISAPEAR);
//     }
//
// Anything that a pattern acquires through this class's methods is released automatically, however
// the pattern ends: by its own routine, with the car that it is attached to, or with the race. Base
// classes for similar patterns are in families/.
#pragma once

#include "engine/animation/ClipPlayer.h"
#include "engine/animation/StatePlayer.h"
#include "engine/base/Hold.h"
#include "game/context/SoundFx.h"
#include "game/items/DqItemType.h"
#include "game/items/YxItemBase.h"
#include "game/vehicle/YxVehicleEvent.h"

namespace engine
{
class RigidBody;
}

namespace game
{
class YxPatternItemBase : public ItemPattern
{
    COMPONENT(YxPatternItemBase, ItemPattern)

public:
    DESCRIBED_NESTED_ENUM(State, NONE, THROW, THROW_END, CONNECTION, WAIT, FAIL, ACTIVATE_BEFORE,
                          ACTIVATE, DISAPEAR_BEFORE, DISAPEAR)

    using Prefab = YxItemBase::Prefab;
    using InfoCallback = engine::Callback<const SharedPatternInfo&>;
    using ActivateCallback = engine::Callback<const SharedPatternInfo&, const CarList&>;

    // --- spawners ---

    // All Spawn functions return null if the car at which the pattern would appear is null. If the
    // template has no T, they log a warning and return null. Each callback is called at most once.

    // Spawns the first pattern of an item use, at the user.
    template <class T>
    static T* Spawn(const Prefab& prefab, YxVehicleBase* user, YxVehicleBase* target,
                    YxItemBase& item, InfoCallback onDisappear)
    {
        T* const pattern = CreateAt<T>(prefab, user);
        if (pattern)
            pattern->SetInfo(item, user, target, std::move(onDisappear));
        return pattern;
    }
    template <class T>
    static T* Spawn_CallBack(const Prefab& prefab, YxVehicleBase* user, YxVehicleBase* target,
                             YxItemBase& item, InfoCallback onSpawned, ActivateCallback onActivate)
    {
        T* const pattern = Spawn<T>(prefab, user, target, item, {});
        if (pattern)
            pattern->SetCallbacks(onSpawned, std::move(onActivate));
        return pattern;
    }
    // Spawns another pattern for the item use that `info` describes. It appears at the user's car.
    template <class T>
    static T* Spawn(const SharedPatternInfo& info, const Prefab& prefab, YxVehicleBase* user,
                    YxVehicleBase* target, InfoCallback onSpawned, ActivateCallback onActivate)
    {
        T* const pattern = CreateAt<T>(prefab, user);
        if (!pattern)
            return nullptr;
        pattern->SetInfo(*info, user, target);
        pattern->SetCallbacks(onSpawned, std::move(onActivate));
        return pattern;
    }
    // Spawns another pattern for the item use that `info` describes. It appears at the target's
    // car. The pattern's user is taken from `info`, and is null if that car has left the race.
    template <class T>
    static T* Spawn(const SharedPatternInfo& info, const Prefab& prefab, YxVehicleBase* target,
                    ActivateCallback onActivate = {})
    {
        T* const pattern = CreateAt<T>(prefab, target);
        if (!pattern)
            return nullptr;
        pattern->SetInfo(*info, UserOf(*info), target);
        pattern->SetCallbacks({}, std::move(onActivate));
        return pattern;
    }

    // SetInfo also notifies the target that the item is being used on it.
    void SetInfo(YxItemBase& item, YxVehicleBase* user, YxVehicleBase* target,
                 InfoCallback onDisappear);
    void SetInfo(PatternInfo info, YxVehicleBase* user, YxVehicleBase* target);
    PatternInfo& Info() const { return *m_PatternInfo; }
    static SharedPatternInfo InfoOf(const ItemPattern* pattern);    // null for a null pattern

    // --- the pattern's cars; null once they have left the race ---
    YxVehicleBase* FromVehicle() const override;
    YxVehicleBase* TargetVehicle() const override;
    YxVehicleBase* OrgFromVehicle() const;    // the original user, even after a reflection
    void SetFromVehicle(YxVehicleBase* car);
    void SetTargetVehicle(YxVehicleBase* car);
    // The slot numbers stay valid after the cars have left.
    int FromVehicleSlotNumber() const { return m_FromVehicleSlotNumber; }
    int TargetVehicleSlotNumber() const { return m_TargetVehicleSlotNumber; }

    // --- states ---
    State CurrentState() const { return m_eStateBefore; }
    void SetNextState(State state) { m_eState = state; }
    // Stops the current state's routine and starts that of the requested state. If the new state is
    // ACTIVATE or DISAPEAR, the item is notified first. A routine that calls this continues until
    // its next wait.
    void NextState();
    void Enter(State state);    // calls SetNextState and NextState
    void OnStop() override;

    // --- for the car that is hit ---
    const TagSkill* Skill() const override;
    const Packet_SkillUse* PacketSkillUse() const override;
    void SetIsItemDeffence(Packet_SkillUse::eRecievePass answer) override;
    void SetIsItemDeffence(bool isBlocked);

    Hiding Hides(const YxVehicleBase& car) const override;

    static void SendSuccessItemMessage(DqItemType type);

protected:
    template <class T>
    static T* Create(const Prefab& prefab, const glm::vec3& position, const glm::quat& rotation)
    {
        return static_cast<T*>(Create(T::StaticClass(), prefab, position, rotation));
    }
    template <class T> static T* CreateAt(const Prefab& prefab, const YxVehicleBase* car)
    {
        return static_cast<T*>(CreateAt(T::StaticClass(), prefab, car));
    }

    void OnCreate() override;
    void OnStart() final;
    void OnDisable() final;
    void OnDestroy() final { CleanUp(); }

    // Called in the first frame, unless the pattern was cancelled before. If the local player is
    // the user or the target, the object's AudioSource is already playing.
    virtual void Begin() { NextState(); }

    virtual engine::Routine THROW_STATE() { co_return; }    // the item leaves its user
    virtual engine::Routine THROW_END_STATE() { co_return; }
    virtual engine::Routine CONNECTION_STATE() { co_return; }    // the item homes in on its target
    virtual engine::Routine WAIT_STATE() { co_return; }          // the item waits for a car
    virtual engine::Routine FAIL_STATE() { co_return; }          // the item missed or was blocked
    virtual engine::Routine ACTIVATE_BEFORE_STATE() { co_return; }
    virtual engine::Routine ACTIVATE_STATE() { co_return; }    // the item takes effect
    virtual engine::Routine DISAPEAR_BEFORE_STATE() { co_return; }
    virtual engine::Routine DISAPEAR_STATE();

    void Leave();    // releases everything and destroys the pattern

    // --- the cars that get the item's effect ---
    void AddListVehilce(YxVehicleBase* car);
    void OnlyListVehilce(YxVehicleBase* car);
    int ListVehilceCount() const { return static_cast<int>(m_ListVehiclePatttern.size()); }
    void UnActivate();    // ends the item's effect on the cars in m_ListVehiclePatttern

    // --- attacking ---
    // The device that drives a car decides whether a trap or a passing rush hits it. Other devices
    // learn of the hit from the car's state (ClaimHit). Targets chosen when the item was used are
    // hit on every device.
    static bool DecidesHitOn(const YxVehicleBase* car);    // true if this device drives the car
    // Notifies the target of a hit by this pattern. The target's answer is then in m_IsReflect and
    // m_IsShield_Defence_Block.
    void Attack(YxVehicleEvent::Type hit, std::initializer_list<float> values = {});
    bool WasWardedOff() const { return m_IsShield_Defence_Block || m_IsReflect; }
    void SwapUserAndTarget();    // call this after a reflection
    void ReportSuccess(DqItemType type) const;
    void RecordHitTime() const;    // sets the target's m_ItemLastTimeAffected to now
    // Puts a curse on the target if the attacker's driver has the follow-up skill, unless the
    // attack was warded off.
    void UseFollowUpSkill(YxVehicleBase* attacker) const;
    YxVehicleBase* ItemUser() const;
    bool IsMateOfUser(const YxVehicleBase& car) const;    // works even after the user has left

    // --- attaching to cars: the pattern's own object or a part of it ---
    void AttachTargetVehicle(engine::SceneObject& object) const;
    void AttachFromVehicle(engine::SceneObject& object) const;
    // Moves the object to its parent's origin and then, if `reparents` is set, attaches it to the
    // named node of the user's body. Does nothing if there is no such node.
    void SelectAttachFromVehicle(engine::SceneObject& object, std::string_view node,
                                 bool reparents) const;

    // --- resources that are released when the pattern ends, if not before ---
    void Register();    // lets the target cancel the pattern
    void Unregister();
    void Listen(const YxVehicleBase& car);    // calls OnNotiDefence with the car's notifications
    void StopListening();
    virtual void OnNotiDefence(const YxVehicleNotify& notification) {}
    // Adds a HUD marker with the skill's icon, shown only if the player is the target.
    void AddWarning();
    void ShowWarning(const glm::vec3& direction, float blinkSeconds) const;
    void RemoveWarning();
    // If `car` is the local player's, plays the sound for `seconds` (0: no limit), but not beyond
    // the end of the pattern.
    void PlayPatternSound(const YxVehicleBase* car, SOUND_FX sound, float seconds = 0);
    // Starts the sound if `car` is the local player's, unless the sound is already playing or the
    // race is paused.
    void KeepPlaying(const YxVehicleBase* car, SOUND_FX sound);
    void StopPatternSound(SOUND_FX sound);    // the sound continues if another pattern plays it
    // Call this before attaching any part of the pattern to the car, or that part is hidden, too.
    void HideCar(const YxVehicleBase& car, bool withDriver);
    void ShowCar();    // the car stays hidden if another pattern still hides it
    // Calls `undo` when the pattern ends, e.g. to reset flags.
    void OnEnd(std::function<void()> undo) { m_EndCallbacks.push_back(std::move(undo)); }

    // --- the pattern's template. Missing parts are logged and last 0 seconds ---
    // Returns the clip's length in seconds.
    float PlayClip(std::string_view clip, float fadeSeconds = 0,
                   engine::FadeOut others = engine::FadeOut::AllLayers);
    // Returns the state's length in seconds.
    float PlayState(std::string_view state);
    engine::Routine NextAni(float delay, std::string state);
    engine::Routine StateAni();    // plays "Start", then "Loop"
    void ShowEffect(std::span<const engine::Handle<engine::SceneObject>> effects, size_t index,
                    bool shown) const;
    void WarnMissing(std::string_view what) const;
    // For required parts: `if (!Needs(m_Effect, "m_Effect")) return Leave();`
    template <class Part> bool Needs(const Part& part, std::string_view what) const
    {
        if (!part)
            WarnMissing(what);
        return bool(part);
    }
    bool NeedsClip(std::string_view clip) const;

    // --- authored ---
    // Times and radius from the template. If SetInfo gets an item, the duration and the radius come
    // from the item's table row instead. If it gets another pattern's record, all values come from
    // there.
    PatternInfo m_StoredInfo;
    State m_eState = State::NONE;    // the requested state
    bool m_Upgrade = false;
    std::vector<engine::Handle<engine::SceneObject>> m_ArrayOptionalEffect;
    std::vector<engine::Handle<engine::SceneObject>> m_ArrayUnActiveObject;
    // Defaults to the first StatePlayer in this object's subtree.
    engine::Handle<engine::StatePlayer> m_Animator;
    engine::Handle<engine::ClipPlayer> m_Animation;    // defaults to the ClipPlayer on this object

    SharedPatternInfo m_PatternInfo;    // never null
    CarList m_ListVehiclePatttern;
    engine::Handle<engine::RigidBody> m_Rigidbody;    // null if the object has no collider
    bool m_IsReflect = false;
    bool m_IsShield_Defence_Block = false;
    bool isSuccess_Activate = true;    // false once the attack was warded off

private:
    static Component* Create(const engine::ClassInfo& kind, const Prefab& prefab,
                             const glm::vec3& position, const glm::quat& rotation);
    static Component* CreateAt(const engine::ClassInfo& kind, const Prefab& prefab,
                               const YxVehicleBase* car);
    static YxVehicleBase* UserOf(const PatternInfo& info);
    void SetCallbacks(const InfoCallback& onSpawned, ActivateCallback onActivate);
    void TargetNotice();
    void NotifyItem(State entered);
    void CleanUp();

    engine::Handle<YxVehicleBase> m_FromVehicle;
    engine::Handle<YxVehicleBase> m_OrgFromVehicle;
    engine::Handle<YxVehicleBase> m_TargetVehicle;
    int m_FromVehicleSlotNumber = 0;
    int m_TargetVehicleSlotNumber = 0;
    DqTeamColor m_FromTeam = DqTeamColor::NONE;

    State m_eStateBefore = State::NONE;    // the state whose routine is running
    InfoCallback CallActionDisapear;
    ActivateCallback CallActionActivate;
    bool m_IsCallActionActivate = false;    // the item's effect is active
    bool m_IsNotice = false;                // TargetNotice has notified the target

    engine::Handle<YxVehicleBase> m_RegisteredOn;
    engine::Handle<const engine::SceneObject> m_SubscribedCar;
    int m_WarningUI = 0;    // number of the HUD marker; 0 for none
    std::map<SOUND_FX, engine::Hold> m_Sounds;
    engine::Handle<const YxVehicleBase> m_HiddenCar;
    Hiding m_Hiding = Hiding::Nothing;
    std::vector<std::function<void()>> m_EndCallbacks;
};
}    // namespace game
