// The life cycle of a pattern: creation, changes of state, and end. The methods that its routines
// use are in YxPatternItemSteps.cpp.
#include "game/patterns/YxPatternItemBase.h"

#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "game/context/RaceLayers.h"
#include "game/context/YxGameGlobals.h"
#include "game/patterns/Steps.h"
#include "game/settings/YxInGameOption.h"
#include "game/track/YxWayPointManager.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxPatternItemBase, m_StoredInfo, m_eState, m_Upgrade, m_ArrayOptionalEffect,
         m_ArrayUnActiveObject, m_Animator, m_Animation, StateAni)

static void RemoveFromTrackObjectPool(YxTrackObject& obstacle)
{
    // The world is searched only if there is no waypoint manager. A manager without a pool means
    // that nothing is removed.
    HbTrackObjectPool* const pool = YxGameGlobals::m_ScriptWPM
                                        ? YxGameGlobals::m_ScriptWPM->m_TrackObjPool.Get()
                                        : engine::World::Get().FindComponent<HbTrackObjectPool>();
    if (pool)
        pool->RemoveTrackObject(obstacle);
}

// --- creation ---

engine::Component* YxPatternItemBase::Create(const engine::ClassInfo& kind, const Prefab& prefab,
                                             const glm::vec3& position, const glm::quat& rotation)
{
    // Checked on the template, before anything is instantiated, so a failure leaves no stray
    // object in the race. The component must be on the template's root, because children are not
    // searched.
    if (!prefab || !prefab->Root().Get(kind))
    {
        engine::WarnOnce((prefab ? prefab->Root().Name() + ": the template has no "
                                 : "an item has no template for its ") +
                         std::string(kind.Name()) + ", the race goes on without it");
        return nullptr;
    }
    engine::SceneObject* const object = Instantiate(prefab, position, rotation);
    YxInGameOption::Get().SetParticleSystem(*object);
    return object->Get(kind);
}

engine::Component* YxPatternItemBase::CreateAt(const engine::ClassInfo& kind, const Prefab& prefab,
                                               const YxVehicleBase* car)
{
    return car ? Create(kind, prefab, car->BodyPosition(), car->Object().Rotation()) : nullptr;
}

YxVehicleBase* YxPatternItemBase::UserOf(const PatternInfo& info)
{
    // The earlier pattern takes precedence over the item, because its user may have been changed
    // by SetFromVehicle. If that user has left the race, the result is null, and the item's user
    // is not tried.
    if (info.m_PatternItemBase)
        return info.m_PatternItemBase->FromVehicle();
    return info.m_YxItemBase ? info.m_YxItemBase->FromVehicle() : nullptr;
}

void YxPatternItemBase::OnCreate()
{
    // A copy of the authored values, so that Info() works even before SetInfo is called, and
    // changes to it don't affect m_StoredInfo.
    m_PatternInfo = std::make_shared<PatternInfo>(m_StoredInfo);
    if (!m_Animation)
        m_Animation = Get<engine::ClipPlayer>();
    if (!m_Animator)
        m_Animator = Object().GetInSubtree<engine::StatePlayer>();
}

void YxPatternItemBase::SetInfo(YxItemBase& item, YxVehicleBase* user, YxVehicleBase* target,
                                InfoCallback onDisappear)
{
    PatternInfo info = *item.MakePatternInfo();
    // These two times stay those of this pattern's template, while the rest of the record comes
    // from the item.
    info.m_ActiveTimes = m_StoredInfo.m_ActiveTimes;
    info.m_DispearTime = m_StoredInfo.m_DispearTime;
    CallActionDisapear = std::move(onDisappear);
    SetInfo(std::move(info), user, target);
}

void YxPatternItemBase::SetInfo(PatternInfo info, YxVehicleBase* user, YxVehicleBase* target)
{
    // Each pattern gets a record of its own, so a pattern spawned from another one's record
    // doesn't change that one. Pointing the record to this pattern lets UserOf find the current
    // user for further patterns.
    m_PatternInfo = std::make_shared<PatternInfo>(std::move(info));
    Info().m_PatternItemBase = this;
    SetFromVehicle(user);
    SetTargetVehicle(target);
    // SetFromVehicle doesn't touch this handle, so it still refers to the first user when the user
    // changes later.
    m_OrgFromVehicle = user;
    TargetNotice();
}

SharedPatternInfo YxPatternItemBase::InfoOf(const ItemPattern* pattern)
{
    // The cast gives null both for a null pointer and for an ItemPattern of another kind.
    const auto* const known = dynamic_cast<const YxPatternItemBase*>(pattern);
    return known ? known->m_PatternInfo : nullptr;
}

void YxPatternItemBase::SetCallbacks(const InfoCallback& onSpawned, ActivateCallback onActivate)
{
    // Called at once, whereas onActivate is kept until the pattern enters ACTIVATE.
    onSpawned(m_PatternInfo);
    CallActionActivate = std::move(onActivate);
}

// Tells the target that an item is being used on it. A computer driver that is attacked then uses a
// guard, if it has one.
void YxPatternItemBase::TargetNotice()
{
    YxVehicleBase* const target = TargetVehicle();
    // The flag is set last, after the other conditions hold. A call without a target or skill
    // therefore doesn't use up the one notice.
    if (target && target != FromVehicle() && Skill() && !std::exchange(m_IsNotice, true))
        target->m_Slots.Notice_ItemUsing(*Skill());
}

void YxPatternItemBase::OnStart()
{
    if (Get<engine::Collider>())
        m_Rigidbody = YxGameGlobals::CreateRigAndLay(m_LayerTrackObject, Object(), false);
    // The pattern may have been stopped before its first frame. It must then neither play its
    // sound nor enter a first state.
    if (CurrentState() == State::DISAPEAR)
        return;
    if (IsLocal(FromVehicle()) || IsLocal(TargetVehicle()))
        PlayOwnSound(Object());
    Begin();
}

// --- the pattern's cars ---

YxVehicleBase* YxPatternItemBase::FromVehicle() const
{
    return InRace(m_FromVehicle);
}

YxVehicleBase* YxPatternItemBase::TargetVehicle() const
{
    return InRace(m_TargetVehicle);
}

YxVehicleBase* YxPatternItemBase::OrgFromVehicle() const
{
    return InRace(m_OrgFromVehicle);
}

void YxPatternItemBase::SetFromVehicle(YxVehicleBase* car)
{
    // Clearing the user keeps the last slot number and team.
    m_FromVehicle = car;
    if (!car)
        return;
    m_FromVehicleSlotNumber = car->m_PlayerSlot;
    m_FromTeam = car->m_Team;
}

void YxPatternItemBase::SetTargetVehicle(YxVehicleBase* car)
{
    m_TargetVehicle = car;
    if (car)
        m_TargetVehicleSlotNumber = car->m_PlayerSlot;
}

void YxPatternItemBase::AddListVehilce(YxVehicleBase* car)
{
    // Each car is listed once, or UnActivate would end the effect on it twice.
    if (car && std::ranges::count(m_ListVehiclePatttern, engine::Handle(car)) == 0)
        m_ListVehiclePatttern.push_back(car);
}

void YxPatternItemBase::OnlyListVehilce(YxVehicleBase* car)
{
    m_ListVehiclePatttern.clear();
    AddListVehilce(car);
}

// --- states ---

void YxPatternItemBase::Enter(State state)
{
    SetNextState(state);
    NextState();
}

void YxPatternItemBase::OnStop()
{
    // A repeated stop must not start the last state's routine again.
    if (m_eState != State::DISAPEAR)
        Enter(State::DISAPEAR);
}

void YxPatternItemBase::NextState()
{
    using Self = YxPatternItemBase;
    // Calls through these pointers are virtual, so they reach the overrides in derived classes.
    static constexpr std::pair<State, engine::Routine (Self::*)()> Routines[] = {
        {State::THROW, &Self::THROW_STATE},
        {State::THROW_END, &Self::THROW_END_STATE},
        {State::CONNECTION, &Self::CONNECTION_STATE},
        {State::WAIT, &Self::WAIT_STATE},
        {State::FAIL, &Self::FAIL_STATE},
        {State::ACTIVATE_BEFORE, &Self::ACTIVATE_BEFORE_STATE},
        {State::ACTIVATE, &Self::ACTIVATE_STATE},
        {State::DISAPEAR_BEFORE, &Self::DISAPEAR_BEFORE_STATE},
        {State::DISAPEAR, &Self::DISAPEAR_STATE}};
    constexpr std::string_view StateRoutineName = "State";

    // Kept in a local variable, because the callbacks in NotifyItem may change m_eState.
    const State entered = m_eState;
    if (entered == State::NONE || Object().IsMarkedForDestruction())
        return;
    // All state routines share one name, so this ends the previous state's routine whichever it
    // was.
    Stop(StateRoutineName);
    // Must be set before NotifyItem. If the item's callback stops the pattern during ACTIVATE, a
    // nested call sets DISAPEAR here and starts its routine. The loop below then finds that the
    // current state is no longer ACTIVATE and starts nothing.
    m_eStateBefore = entered;
    NotifyItem(entered);
    for (const auto& [state, routine] : Routines)
        // The callback may have cancelled the pattern.
        if (state == entered && CurrentState() == entered)
            Run((this->*routine)(), StateRoutineName);
}

void YxPatternItemBase::NotifyItem(State entered)
{
    if (entered == State::ACTIVATE && CallActionActivate)
    {
        // Set before the callback, so that the effect is also ended if the callback itself stops
        // the pattern. The callback gets the car list before ACTIVATE_STATE starts, so cars must
        // be added before entering ACTIVATE to be included.
        m_IsCallActionActivate = true;
        std::exchange(CallActionActivate, {})(m_PatternInfo, m_ListVehiclePatttern);
    }
    if (entered != State::DISAPEAR)
        return;
    // The effect on the cars ends before the item learns that the pattern is gone.
    UnActivate();
    if (CallActionDisapear && !std::exchange(Info().m_IsDISAPEAR, true))
        std::exchange(CallActionDisapear, {})(m_PatternInfo);
}

void YxPatternItemBase::UnActivate()
{
    // The flag makes repeated calls harmless: NotifyItem and CleanUp both call this, but the cars
    // are told once. Without an activate callback, it was never set, and nothing happens.
    if (!std::exchange(m_IsCallActionActivate, false))
        return;
    for (const auto& car : m_ListVehiclePatttern)
        if (car && Info().m_YxItemBase)
            Info().m_YxItemBase->Call_UnActivate(m_PatternInfo, car.Get());
}

// --- the end ---

engine::Routine YxPatternItemBase::DISAPEAR_STATE()
{
    Leave();
    co_return;
}

void YxPatternItemBase::Leave()
{
    // StopAllRoutines also ends routines that run beside the state's own. A routine that calls
    // Leave itself continues until its next wait, so it should return right away.
    CleanUp();
    StopAllRoutines();
    Detach(Object());
    Object().Destroy();
}

// Routines of an inactive object don't continue, so clean up here when the car that the pattern is
// attached to leaves the race.
void YxPatternItemBase::OnDisable()
{
    // While the object is still active in the tree, the pattern keeps everything that it holds.
    if (Object().IsActiveInTree())
        return;
    CleanUp();
    Object().Destroy();
}

void YxPatternItemBase::CleanUp()
{
    // CleanUp may run more than once for a pattern, from Leave or OnDisable and again from
    // OnDestroy, so each step must tolerate being repeated.
    UnActivate();
    Unregister();
    StopListening();
    RemoveWarning();
    ShowCar();
    m_Sounds.clear();
    // The list is emptied before the first callback runs, so a second CleanUp can't undo anything
    // twice. The callbacks run in the order in which OnEnd received them.
    for (const auto& undo : std::exchange(m_EndCallbacks, {}))
        undo();
    if (YxTrackObject* const obstacle = Get<YxTrackObject>())
        RemoveFromTrackObjectPool(*obstacle);
}
}    // namespace game
