// A pattern is what an item puts into the race: a missile, a banana, a bubble. It goes from state
// to state, with a routine for each, and tells its item when it begins to act and when it ends. A
// class names its first state and overrides the routines that it uses:
//
//     void YxPatternSeal::Begin() { Enter(State::ACTIVATE); }
//
//     engine::Routine YxPatternSeal::ACTIVATE_STATE()
//     {
//         Register();
//         co_await RaceSeconds(Info().m_ActiveDuration);
//         Enter(State::DISAPEAR);
//     }
//
// What it takes through the steps of this class is given back however it ends: by its own routine,
// with the car that it rides on, or with the race. The families/ have what many patterns share.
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

    // --- spawners. Each gives none without a car to place the pattern at, and, after a line in the
    // log, without a template that has a T. A callback is called once at most ---

    // The first pattern of a use, at the user.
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
    // One more of the same use, at the user.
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
    // One more at the target. Its user is that of the pattern whose record is given, and may have
    // left the race.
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

    // Both tell the target what is coming.
    void SetInfo(YxItemBase& item, YxVehicleBase* user, YxVehicleBase* target,
                 InfoCallback onDisappear);
    void SetInfo(PatternInfo info, YxVehicleBase* user, YxVehicleBase* target);
    PatternInfo& Info() const { return *m_PatternInfo; }
    static SharedPatternInfo InfoOf(const ItemPattern* pattern);    // none for none

    // --- its cars; none for one that has left the race ---
    YxVehicleBase* FromVehicle() const override;
    YxVehicleBase* TargetVehicle() const override;
    YxVehicleBase* OrgFromVehicle() const;    // the user, also after a reflection
    void SetFromVehicle(YxVehicleBase* car);
    void SetTargetVehicle(YxVehicleBase* car);
    int FromVehicleSlotNumber() const { return m_FromVehicleSlotNumber; }    // these outlast them
    int TargetVehicleSlotNumber() const { return m_TargetVehicleSlotNumber; }

    // --- states ---
    State CurrentState() const { return m_eStateBefore; }
    void SetNextState(State state) { m_eState = state; }
    // Ends the running routine at its next wait, calls the item back, and starts the new routine.
    void NextState();
    void Enter(State state);    // both
    void OnStop() override;

    // --- what the struck car asks and answers ---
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

    // In its first frame, unless it was cancelled before. An AudioSource on its object is played
    // then, if the player is its user or its target.
    virtual void Begin() { NextState(); }

    virtual engine::Routine THROW_STATE() { co_return; }    // a carrier flies
    virtual engine::Routine THROW_END_STATE() { co_return; }
    virtual engine::Routine CONNECTION_STATE() { co_return; }    // it homes on its target
    virtual engine::Routine WAIT_STATE() { co_return; }          // it lies until somebody comes
    virtual engine::Routine FAIL_STATE() { co_return; }          // it has missed
    virtual engine::Routine ACTIVATE_BEFORE_STATE() { co_return; }
    virtual engine::Routine ACTIVATE_STATE() { co_return; }    // it acts on the cars of its list
    virtual engine::Routine DISAPEAR_BEFORE_STATE() { co_return; }
    virtual engine::Routine DISAPEAR_STATE();

    void Leave();    // the end: gives everything back, and is destroyed with the frame

    // --- the cars that its item's effect goes to ---
    void AddListVehilce(YxVehicleBase* car);
    void OnlyListVehilce(YxVehicleBase* car);
    int ListVehilceCount() const { return static_cast<int>(m_ListVehiclePatttern.size()); }
    void UnActivate();    // ends the effect on them

    // --- attacking ---
    // Whether a car is hit that drives into a trap, or that a rush passes, is for the device to say
    // that drives the car; the others see it in the car's state (ClaimHit). Whom the use has named
    // is struck on all devices.
    static bool DecidesHitOn(const YxVehicleBase* car);    // if it is this one; no car: false
    // Tells the target of a hit by this pattern. Afterwards the two flags hold its answer.
    void Attack(YxVehicleEvent::Type hit, std::initializer_list<float> values = {});
    bool WasWardedOff() const { return m_IsShield_Defence_Block || m_IsReflect; }
    void TurnOnUser();    // after a reflection: target and user change places
    void ReportSuccess(DqItemType type) const;
    void StampTarget() const;    // it has been hit just now
    // A driver with the skill for it curses whom he has hit.
    void FollowUp(YxVehicleBase* attacker) const;
    YxVehicleBase* ItemsUser() const;
    bool IsMateOfUser(const YxVehicleBase& car) const;    // also when the user has left

    // --- riding. The object may be the pattern's own or a part of it ---
    void AttachTargetVehicle(engine::SceneObject& object) const;
    void AttachFromVehicle(engine::SceneObject& object) const;
    // To a node of the user's body; without `reparents` it only goes to its parent's origin.
    void SelectAttachFromVehicle(engine::SceneObject& object, std::string_view node,
                                 bool reparents) const;

    // --- what is given back at the end. Each may be given back earlier ---
    void Register();    // on the target, which can then cancel it
    void Unregister();
    void Listen(const YxVehicleBase& car);    // OnNotiDefence hears what happens to it
    void StopListening();
    virtual void OnNotiDefence(const YxVehicleNotify& notification) {}
    void AddWarning();    // a marker with the row's icon, for the player if he is the target
    void ShowWarning(const glm::vec3& direction, float blinkSeconds) const;
    void RemoveWarning();
    // For the player alone, if this is his car. With 0 seconds it lasts to its end.
    void PlayLasting(const YxVehicleBase* car, SOUND_FX sound, float seconds = 0);
    void KeepPlaying(const YxVehicleBase* car, SOUND_FX sound);    // again whenever it has ended
    void StopLasting(SOUND_FX sound);    // unless another pattern keeps it, too
    // Hide it before anything of the pattern is hung onto it.
    void HideCar(const YxVehicleBase& car, bool withDriver);
    void ShowCar();    // unless another pattern hides it, too
    void AtEnd(std::function<void()> undo) { m_AtEnd.push_back(std::move(undo)); }    // flags

    // --- its template. What that lacks gets a line in the log, and takes no time ---
    float PlayClip(std::string_view clip, float fadeSeconds = 0,
                   engine::FadeOut others = engine::FadeOut::AllLayers);    // gives its length
    float PlayState(std::string_view state);                                // likewise
    engine::Routine NextAni(float delay, std::string state);
    engine::Routine StateAni();    // "Start", then "Loop"
    void ShowEffect(std::span<const engine::Handle<engine::SceneObject>> effects, size_t index,
                    bool shown) const;
    void Lacks(std::string_view what) const;
    // For what it can't do without: `if (!Needs(m_Effect, "m_Effect")) return Leave();`
    template <class Part> bool Needs(const Part& part, std::string_view what) const
    {
        if (!part)
            Lacks(what);
        return bool(part);
    }
    bool NeedsClip(std::string_view clip) const;

    // --- authored ---
    PatternInfo m_StoredInfo;        // its times and radius; a use replaces those that its row has
    State m_eState = State::NONE;    // the requested one
    bool m_Upgrade = false;
    std::vector<engine::Handle<engine::SceneObject>> m_ArrayOptionalEffect;
    std::vector<engine::Handle<engine::SceneObject>> m_ArrayUnActiveObject;
    engine::Handle<engine::StatePlayer> m_Animator;    // else the first on or below its object
    engine::Handle<engine::ClipPlayer> m_Animation;    // else that of its object

    SharedPatternInfo m_PatternInfo;    // never none
    CarList m_ListVehiclePatttern;
    engine::Handle<engine::RigidBody> m_Rigidbody;    // if its object has a collider
    bool m_IsReflect = false;
    bool m_IsShield_Defence_Block = false;
    bool isSuccess_Activate = true;    // until the pattern finds its attack defended

private:
    static Component* Create(const engine::ClassInfo& kind, const Prefab& prefab,
                             const glm::vec3& position, const glm::quat& rotation);
    static Component* CreateAt(const engine::ClassInfo& kind, const Prefab& prefab,
                               const YxVehicleBase* car);
    static YxVehicleBase* UserOf(const PatternInfo& info);
    void SetCallbacks(const InfoCallback& onSpawned, ActivateCallback onActivate);
    void TargetNotice();
    void CallItemBack(State entered);
    void CleanUp();

    engine::Handle<YxVehicleBase> m_FromVehicle;
    engine::Handle<YxVehicleBase> m_OrgFromVehicle;
    engine::Handle<YxVehicleBase> m_TargetVehicle;
    int m_FromVehicleSlotNumber = 0;
    int m_TargetVehicleSlotNumber = 0;
    DqTeamColor m_FromTeam = DqTeamColor::NONE;

    State m_eStateBefore = State::NONE;    // whose routine runs
    InfoCallback CallActionDisapear;
    ActivateCallback CallActionActivate;
    bool m_IsCallActionActivate = false;    // the item's effect is on
    bool m_IsNotice = false;                // the target has been told

    engine::Handle<YxVehicleBase> m_RegisteredOn;
    engine::Handle<const engine::SceneObject> m_ListensTo;
    int m_WarningUI = 0;    // none
    std::map<SOUND_FX, engine::Hold> m_Sounds;
    engine::Handle<const YxVehicleBase> m_HiddenCar;
    Hiding m_Hiding = Hiding::Nothing;
    std::vector<std::function<void()>> m_AtEnd;
};
}    // namespace game
