/*
 * Applies a road's surface events and physics changes to a car on entry and takes them back on
 * exit. The car stores the ID of the volume it entered last, and that ID decides which exit
 * counts. Every car gets the surface events, but only cars simulated on this device get the
 * physics changes, and only the local player's car also changes the camera and the auto mode.
 * Removal resets a fixed set of values instead of replaying the list, so old changes must be
 * removed before new ones are added.
 */
#include "game/triggers/zones/YxOtherRoadPlane.h"

#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/settings/YxInGameOption.h"
#include "game/triggers/CarContacts.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxOtherRoadPlane::RoadPhysicProperty, PhysicElement, PhysicVarType, PhysicFactor,
         PhysicVar)
DESCRIBE(YxOtherRoadPlane::RoadProperty, ListRoadProperty, ListVariableProperty)
DESCRIBE(YxOtherRoadPlane, m_TrackProperty)

void YxOtherRoadPlane::OnTriggerEnter(engine::Collider& other)
{
    YxVehicleBase* const car = CarOf(other);
    if (!car)
        return;
    // Stores this volume's ID and tests the previous one in a single step; 0 means that the car
    // was in no volume.
    const bool wasInAnotherZone = std::exchange(car->m_Effects.m_RoadInstanceID, InstanceId()) != 0;
    if (wasInAnotherZone)
        AddEventProperty(*car, false);
    AddEventProperty(*car, true);
    if (!car->IsLocalSimulate())
        return;
    // Needed because the new list may not touch the same values: without it, a speed bonus from
    // the old volume would last into one that changes only the grip.
    if (wasInAnotherZone)
        RemovePhysicRoadProperty(*car);
    AddPhysicRoadProperty(*car);
}

void YxOtherRoadPlane::OnTriggerExit(engine::Collider& other)
{
    YxVehicleBase* const car = CarOf(other);
    // If a car enters A, then B, and then leaves A, the stored ID is B's, so this exit is ignored
    // and B's changes stay.
    if (!car || car->m_Effects.m_RoadInstanceID != InstanceId())
        return;
    car->m_Effects.m_RoadInstanceID = 0;
    AddEventProperty(*car, false);
    if (!car->IsLocalSimulate())
        return;
    // Must be read before the removal, which clears the flag.
    const bool wasFillingGauge = car->m_Effects.m_OnGaugeUpTrigger;
    RemovePhysicRoadProperty(*car);
    if (wasFillingGauge && car->IsVehicleLocal())
        YxGameGlobals::Hud().DriftEndAction();
}

void YxOtherRoadPlane::AddEventProperty(YxVehicleBase& car, bool on) const
{
    using Event = YxVehicleEvent::Type;
    constexpr std::pair<eRoadState, Event> GroundEvents[] = {
        {eRoadState::STONE, Event::GROUND_STONE_ON},
        {eRoadState::SAND, Event::GROUND_SAND_ON},
        {eRoadState::GRASS, Event::GROUND_GRASS_ON},
        {eRoadState::INHALATION, Event::GROUND_INHALATION_ON},
        {eRoadState::SHALLOWWATER, Event::GROUND_WATER_ON}};
    // A single event ends whatever surface was on, so the list isn't needed here.
    if (!on)
        return car.Notify(Event::GROUND_OFF);
    // A road may list several surfaces, and each one in the table sends its own event. Values
    // without a table entry, such as NONE, send nothing.
    for (const eRoadState state : m_TrackProperty.ListRoadProperty)
        for (const auto& [ground, event] : GroundEvents)
            if (ground == state)
                car.Notify(event);
}

// Works out the size of the change from the entry's type and then gives it a sign. The unit is
// that of the value the caller changes.
float YxOtherRoadPlane::CalculationPhysicVar(const RoadPhysicProperty& property, float vehicleVar,
                                             bool increase, float formula)
{
    const float sign = increase ? 1.0f : -1.0f;
    switch (property.PhysicVarType)
    {
    // With a factor of 10, a PhysicVar of 0.5 and a stat of 1.2, the size is 10 * |1 - 0.6| = 4.
    // Callers that pass no stat get the bare factor.
    case eRoadPhysicVarState::FORMULA:
        return sign * property.PhysicFactor * std::abs(1 - property.PhysicVar * formula);
    case eRoadPhysicVarState::ABSOLUTE:
        return sign * property.PhysicVar;
    // A PhysicVar of 20 on a top speed of 150 gives 30.
    case eRoadPhysicVarState::PERCENT:
        return sign * property.PhysicVar * 0.01f * vehicleVar;
    default:
        return 0;
    }
}

void YxOtherRoadPlane::AddPhysicRoadProperty(YxVehicleBase& car) const
{
    for (const RoadPhysicProperty& change : m_TrackProperty.ListVariableProperty)
    {
        Change(car, change);
        if (car.IsVehicleLocal())
            ChangeForPlayer(change);
    }
}

// Each case picks the base value for percentages and the place to store the result. Speed and
// acceleration go into the car's tables under one shared key, by which RemovePhysicRoadProperty
// finds them again.
void YxOtherRoadPlane::Change(YxVehicleBase& car, const RoadPhysicProperty& change)
{
    using enum eRoadPhysicState;
    constexpr eAddSpeedID Key = eAddSpeedID::RoadProperty;
    const auto increaseOf = [&](float baseValue)
    { return CalculationPhysicVar(change, baseValue, true); };
    const auto decreaseOf = [&](float baseValue, float stat = 0)
    { return CalculationPhysicVar(change, baseValue, false, stat); };
    const Performance& stats = car.m_Performance;
    // Grip changes start from this constant, not from the current stiffness, so several entries
    // don't add up.
    const float grip = car.m_Grip->m_ConstDefaultStiffness;
    EffectFlags& effects = car.m_Effects;
    switch (change.PhysicElement)
    {
    case ACC_SPEED_UP:
        return car.m_Boosts.AddDicAccel(Key, increaseOf(stats->m_fStatAccelKPH));
    case ACC_SPEED_DOWN:
        return car.m_Boosts.AddDicAccel(Key,
                                        decreaseOf(stats->m_fStatAccelKPH, stats->m_fStatAccel));
    case MAX_SPEED_UP:
        return car.m_Boosts.AddDicMaxSpeed(Key, increaseOf(car.m_Drive->m_MaxSpeedPerHourDefault));
    case MAX_SPEED_DOWN:
        return car.m_Boosts.AddDicMaxSpeed(
            Key, decreaseOf(car.m_Drive->m_MaxSpeedPerHourDefault, stats->m_fStatPower));
    // More slip means less stiffness, so the signs are crossed: SLIP_UP by 20 percent takes a
    // stiffness of 1 to 0.8, and SLIP_DOWN takes it to 1.2.
    case SLIP_UP:
        return car.m_Grip.SetDefaultStiffness(grip + decreaseOf(grip));
    case SLIP_DOWN:
        return car.m_Grip.SetDefaultStiffness(grip + increaseOf(grip));
    case DRIFT_SLIP_UP:
        // The base value is 0, so a PERCENT entry has no effect here; ABSOLUTE and FORMULA entries
        // do.
        return car.m_Grip.SetExtraDriftStiffness(decreaseOf(0));
    case NITRO_RECOVERY_UP:
        // Only the increase sets this flag, which OnTriggerExit uses to decide whether to tell the
        // HUD that the filling has ended.
        effects.m_OnGaugeUpTrigger = true;
        effects.m_DriftGaugeIncreasePerSec =
            increaseOf(car.m_DriftGauge->m_DriftGaugeDefaultIncreasePerSec);
        return;
    case NITRO_RECOVERY_DOWN:
        effects.m_DriftGaugeIncreasePerSec =
            decreaseOf(car.m_DriftGauge->m_DriftGaugeDefaultIncreasePerSec);
        return;
    case DRIVE_GRAVITY:
        // The base is the current down force, which is 0 after a removal. A PERCENT entry
        // therefore has an effect only if an earlier entry in the list has set a force.
        effects.m_fControlDownForce = increaseOf(effects.m_fControlDownForce);
        return;
    default:
        return;
    }
}

// Handles the elements that belong to the player's view and game, not to a car; Change ignores
// these, and this method ignores the rest.
void YxOtherRoadPlane::ChangeForPlayer(const RoadPhysicProperty& change)
{
    RaceCamera& camera = YxGameGlobals::Camera();
    // The base is the player's option, not the camera's present value, so repeated entries don't
    // add up: 50 percent on 400 always gives 600.
    const float sight = YxInGameOption::Get().m_CameraFarValue;
    if (change.PhysicElement == eRoadPhysicState::AUTOMOVE && YxGameGlobals::m_ScriptGM)
        YxGameGlobals::m_ScriptGM->m_UseAutoMode = true;
    else if (change.PhysicElement == eRoadPhysicState::CAMERA_FAR_UP)
        camera.SetCameraFarClipPlane(sight + CalculationPhysicVar(change, sight, true));
    else if (change.PhysicElement == eRoadPhysicState::CAMERA_SHAKE)
        camera.ShakeNewTrigger(CalculationPhysicVar(change, 0, true), true);
}

// Resets every value that Change can set, whether or not this road changed it, so it needs no list
// and can clean up after a different volume.
void YxOtherRoadPlane::RemovePhysicRoadProperty(YxVehicleBase& car)
{
    car.m_Boosts.RemoveDicAccel(eAddSpeedID::RoadProperty);
    car.m_Boosts.RemoveDicMaxSpeed(eAddSpeedID::RoadProperty);
    car.m_Grip.SetDefaultStiffness(-1);
    car.m_Grip.SetExtraDriftStiffness(0);
    car.m_Effects.m_DriftGaugeIncreasePerSec = 0;
    car.m_Effects.m_fControlDownForce = 0;
    car.m_Effects.m_OnGaugeUpTrigger = false;
    // The camera and the auto mode belong to the player, so another car that leaves a volume must
    // not reset them.
    if (!car.IsVehicleLocal())
        return;
    if (YxGameGlobals::m_ScriptGM)
        YxGameGlobals::m_ScriptGM->m_UseAutoMode = false;
    YxGameGlobals::Camera().ShakeNewTrigger(0, false);
    YxGameGlobals::Camera().SetCameraFarClipPlane(YxInGameOption::Get().m_CameraFarValue);
}
}    // namespace game
