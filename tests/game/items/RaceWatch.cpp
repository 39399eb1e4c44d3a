/*
 * Stands in for the sound and camera of a race, counts the events of its cars, and searches for
 * traces of items. The constructor registers the watch globally and stores the ids of the objects
 * that exist at that moment, so it must run when the cars are there but before items add objects.
 * Leftovers then looks through the scene, the cars in the race, the camera states and the sounds,
 * in this order, and returns the first trace it meets. The destructor clears both global
 * registrations, so two watches can't overlap.
 */
#include "tests/game/items/RaceWatch.h"

#include "engine/physics/Physics.h"
#include "game/context/RaceLayers.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/YxEventManager.h"
#include "game/patterns/Steps.h"
#include "game/patterns/YxPatternItemBase.h"
#include "game/vehicle/YxVehicleRemoteController.h"

using namespace engine;
using namespace game;

// Sits on the race master's object and receives the events of all cars. Counts are kept by the
// car's object id and the event type, and EventCount must build its key in the same way.
class CarEventRecorder : public Component
{
    COMPONENT(CarEventRecorder, Component)

public:
    void CountEvent(const YxVehicleNotify& notice)
    {
        ++m_EventCounts[{notice.m_VehicleObject.Id(), notice.m_Type}];
    }

    std::map<std::pair<int32_t, YxVehicleEvent::Type>, int> m_EventCounts;
};
DESCRIBE(CarEventRecorder)

namespace
{
// Returns the places where effects get attached: the scene's roots and the direct children of each
// car. Objects deeper in the hierarchy aren't included, so a new one there goes unnoticed.
std::vector<SceneObject*> EffectParents(const YxGameMaster& master)
{
    std::vector<SceneObject*> objects = World::Get().ActiveScene().Roots();
    for (const YxVehicleBase* car : master.Cars())
        for (SceneObject* child : car->Object().Children())
            objects.push_back(child);
    return objects;
}

// Lists the flags one by one, so a new effect flag is noticed only after it has been added here.
bool HasFlag(const EffectFlags& flags)
{
    return flags.IsGuardPattern() || flags.m_OnItemEffectGuardRateON || flags.is_item_hit ||
           flags.m_OnItemEffectRemoverUser || flags.m_OnItemEffectRemoverGod ||
           flags.m_OnItemEffectMagnetRush || flags.m_OnItemEffectPaint ||
           flags.m_OnItemEffectSeal || flags.m_bIsInvisible || flags.m_OnWarp ||
           flags.m_OnSkillEffectDaegyoBoost;
}

// A car without a driver counts as seated. Otherwise the driver must hang below its usual root,
// less than 0.01 from its origin, and must not be on the hidden layer.
bool IsDriverSeated(const VehicleLooks& looks)
{
    const SceneObject* const driver = looks.Avatar();
    return !driver || (driver->Parent() == looks.AvatarRoot() &&
                       Length(driver->LocalPosition()) < 0.01f && driver->Layer() != m_LayerHide);
}

// Besides the car's own pass-through state, this asks the physics about every fence collider,
// because an ignored pair of colliders shows up nowhere on the car.
bool IgnoresAnything(const YxVehicleBase& car)
{
    return car.m_PassThrough.IsActive() ||
           std::ranges::any_of(World::Get().FindComponents<Collider>(),
                               [&](const Collider* fence)
                               {
                                   return fence->Object().Layer() == m_LayerFence &&
                                          Physics::Get().IsIgnored(*fence,
                                                                   *car.m_Chassis->m_ColliderBody);
                               });
}
}    // namespace

RaceWatch::RaceWatch(YxGameMaster& master)
    : m_Master(master), m_EventRecorder(master.Object().Add<CarEventRecorder>())
{
    // The casts choose the overload of Use, since the watch is both a sound and a camera.
    YxGameGlobals::Use(static_cast<RaceSound*>(this));
    YxGameGlobals::Use(static_cast<RaceCamera*>(this));
    for (const YxVehicleBase* car : master.Cars())
        YxEventManager::Init().AddListenerVehicle(car->Object(), *m_EventRecorder,
                                                  &CarEventRecorder::CountEvent);
    // These ids are the baseline for LeftoversInScene: during the race, any object that appears
    // later in the same places counts as a leftover.
    for (const SceneObject* object : EffectParents(master))
        m_FirstObjects.insert(object->InstanceId());
}

RaceWatch::~RaceWatch()
{
    // A plain nullptr wouldn't say which of the two registrations to clear.
    YxGameGlobals::Use(static_cast<RaceSound*>(nullptr));
    YxGameGlobals::Use(static_cast<RaceCamera*>(nullptr));
}

int RaceWatch::EventCount(const YxVehicleBase& car, YxVehicleEvent::Type event) const
{
    // An event that never happened gets an entry with the count 0, so callers can ask for any
    // event.
    return m_EventRecorder->m_EventCounts[{car.Object().InstanceId(), event}];
}

void RaceWatch::ReleaseVehicleState(eVehicleState state)
{
    // END releases all states at once. The erase below then finds nothing, which does no harm.
    if (state == eVehicleState::END)
        m_CameraStates.clear();
    m_CameraStates.erase(state);
}

std::string RaceWatch::Leftovers() const
{
    if (const std::string object = LeftoversInScene(); !object.empty())
        return "the object " + object;
    // Cars that are out of the race are skipped, whatever state they are in.
    for (const auto& car : m_Master->Vehicles())
        if (const std::string left = InRace(car) ? LeftoversOn(*car) : ""; !left.empty())
            return "slot " + std::to_string(car->m_PlayerSlot) + ": " + left;

    // Only states set by items are listed. BOOST isn't among them, so a boost that is still
    // running is no leftover.
    for (const eVehicleState state : {eVehicleState::DRAGON, eVehicleState::SON_CLOUD,
                                      eVehicleState::LUBU_RUSH, eVehicleState::SPIN})
        if (HasCameraState(state))
            return "the camera state " + EnumName(state);
    using enum SOUND_FX;
    // For m_Sounds, only these lasting sounds count. Any entry in m_Loops is a leftover, whichever
    // sound it is.
    for (const SOUND_FX lasting : {GUARD_ING, GODGUARD_ING, PIGSHIELD_LOOP, MAGNETICFIEID,
                                   DRAGON_FLY, MISSILE_FLY_WARNING, MISSILE_ON_FIRE})
        if (IsPlaying(lasting))
            return "the sound " + EnumName(lasting);
    if (!m_Loops.empty())
        return "the loop " + EnumName(*m_Loops.begin());
    const YxVehicleBase* const player = YxGameGlobals::GetVehicleLOCAL();
    // The engine may stay silent once the player has reached the goal.
    return m_IsEngineSilent && player && !player->m_Progress->m_IsGoal ? "a silent engine" : "";
}

std::string RaceWatch::LeftoversInScene() const
{
    if (const auto* const pattern = World::Get().FindComponent<YxPatternItemBase>())
        return pattern->Object().Name();
    // Skill items are exempt. For other items, the result also tells whether the item had been
    // used, which helps to find out why it stayed.
    for (const YxItemBase* item : World::Get().FindComponents<YxItemBase>())
        if (!item->m_IsSkill)
            return item->Object().Name() + (item->IsUse ? ", used" : ", unused");
    // After the finish, the scene also gets new objects that don't come from items.
    if (!m_Master->IsGameState(GameState::ON_GAME))
        return "";
    for (const SceneObject* object : EffectParents(*m_Master))
        if (!m_FirstObjects.contains(object->InstanceId()))
            return object->Name();
    return "";
}

// Boost pads and resets leave some of the traces that items leave, so call this repeatedly until it
// returns an empty string.
std::string RaceWatch::LeftoversOn(const YxVehicleBase& car) const
{
    // The local car must accept input exactly while it is racing. After its finish, input that is
    // still enabled is reported too.
    const bool isRacing = !car.m_Progress->m_IsGoal && m_Master->IsGameState(GameState::ON_GAME);
    const SceneObject* const body = car.m_Chassis->m_MainRoot.Get();
    if (HasFlag(car.m_Effects))
        return "a flag";
    if (car.m_Patterns.HasItemEffects())
        return "a pattern or an effect";
    if (car.Looks().IsHidden())
        return "the kart is hidden";
    if (!IsDriverSeated(car.Looks()))
        return "the driver isn't in his seat";
    if (body && body->LocalScale().y != 1)
        return "the kart is flattened";
    // A drift moves the body by itself, so the position is compared only outside drifts, with a
    // tolerance of 0.02.
    if (body && !car.m_Drift->m_OnDriftState &&
        Distance(body->LocalPosition(), car.m_Chassis->m_LocalPosMainRoot) > 0.02f)
        return "the kart has sunk into the road or floats above it";
    if (car.IsVehicleLocal() && car.m_Drive->m_EnableInputAll != isRacing)
        return isRacing ? "input is disabled" : "input is enabled";
    // The remaining checks hold only for a car that is still racing. After the finish, for
    // example, the computer may drive the player's kart.
    if (!isRacing)
        return "";
    if (car.IsVehicleLocal() && !car.IsPlayerTypeLocal())
        return "the computer drives the kart";
    if (car.m_Stops->m_OnStopState || car.m_SlowDowns->m_OnSlowDownState)
        return "the kart is stopped or slowed";
    return IgnoresAnything(car) ? "an ignored collision" : "";
}
