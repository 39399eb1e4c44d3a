/*
 * Turns the events and state of one car into effects, sounds and camera changes. Vehicle events
 * pass through OnVehicleNoti to ProcessVehicleEvent, which first applies the switches listed for
 * the event type and then the handling that needs a value or memory. Effects on the ground take a
 * detour: events only record the ground in m_DicGroundTypes, and the routine started in OnStart
 * compares it with the speed ten times a second. Physics contacts arrive separately through
 * OnContactBegin. Car() dereferences its handle without a check, so the entry points test
 * m_ScriptTarget first.
 */
#include "game/presentation/kart/effects/YxVehicleEffect.h"

#include "engine/input/Input.h"
#include "engine/physics/Contact.h"
#include "game/context/RaceLayers.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/YxEventManager.h"
#include "game/core/motion/Speed.h"
#include "game/presentation/kart/EventLooks.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxVehicleEffect, m_GroundEffectVelocityPerHour, m_CameraShakeStrengthOnCollideDrop,
         m_Table)

namespace
{
std::string LevelKey(int level)
{
    return "BOOSTON_LEVEL" + std::to_string(level);
}

// Gives NONE when there is no race master, so callers can compare states without a null check.
GameState CurrentRaceState()
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    return master ? master->GetGameState() : GameState::NONE;
}
}    // namespace

void YxVehicleEffect::OnCreate()
{
    m_ScriptTarget = Get<YxVehicleBase>();
    assert(m_ScriptTarget && "add the car before its effects");
    YxEventManager::Init().AddListenerVehicle(Object(), *this, &YxVehicleEffect::OnVehicleNoti);
}

void YxVehicleEffect::OnStart()
{
    Run(UpdateEffectsInRace());
}

// The accelerator keys rev the engine before the start and after the finish.
void YxVehicleEffect::Frame(float seconds)
{
    // Both conditions must hold: this machine simulates the car, and the car is the player's own.
    // Otherwise one key press would also rev rivals.
    if (!m_ScriptTarget || !Car().IsLocalSimulate() || !Car().IsVehicleLocal())
        return;
    const GameState state = CurrentRaceState();
    const engine::Input& input = engine::Input::Get();
    if ((state == GameState::WAITING || state == GameState::START_COUNT ||
         state == GameState::GOAL_IN) &&
        (input.WasPressed(engine::Key::Up) || input.WasPressed(engine::Key::W)))
        YxGameGlobals::Sound().PlayAccel();
}

void YxVehicleEffect::ProceedEffect(std::string_view key, bool state, bool isOneShot)
{
    isOneShot ? m_Table.PlayOneShot(key, state) : m_Table.Switch(key, state);
}

void YxVehicleEffect::ResetEffect()
{
    m_Table.SwitchOff([](const std::string&) { return true; });
}

// --- events ---

void YxVehicleEffect::OnVehicleNoti(const YxVehicleNotify& notification)
{
    // The sender is compared with this car, so an event about another car changes nothing here.
    // The handle is tested because the handlers below call Car().
    if (notification.m_VehicleObject == &Object() && IsEnabled() && m_ScriptTarget)
        ProcessVehicleEvent(notification);
}

void YxVehicleEffect::ProcessVehicleEvent(const YxVehicleNotify& notification)
{
    using enum YxVehicleEvent::Type;
    // Not every type has a look, and an entry of a look may have no key. Both cases are skipped,
    // and the switch below still runs.
    if (const EventLook* const look = LookOf(notification.m_Type))
        for (const EffectSwitch& each : look->effects)
            if (each.key)
                m_Table.Switch(each.key, each.isOn);

    // The meaning of this number depends on the type: a boost level, a CollisionEvent or a
    // GameState. It must not be used before the type is known.
    const int value = notification.m_Event.GetIntValue(0);
    switch (notification.m_Type)
    {
    case BOOST_START:
    case BOOST_ON:
        return BeginBoost(value, notification.m_Event.GetIntValue(1));
    case BOOST_OFF:
        return EndBoost(value);
    case BOOST_EXCELLENT_OFF:
        return EndExcellentBoost();
    case DRIFT_SPEED_UP:
        return m_Table.PlayOneShot("BOOSTON");
    case DRIFT_ON0:
    case DRIFT_ON1:
    case DRIFT_ON2:
    case DRIFT_ON3:
        // The old level goes off before the new one goes on, so one drift level shows at a time.
        // DRIFT_ON2 after DRIFT_ON1 switches "DRIFT1" off and "DRIFT2" on. The subtraction needs
        // the four DRIFT_ON values to stay consecutive in the enum.
        m_Table.Switch("DRIFT" + std::to_string(m_DriftType), false);
        m_DriftType = int(notification.m_Type) - int(DRIFT_ON0);
        return m_Table.Switch("DRIFT" + std::to_string(m_DriftType), true);
    case COLLIDE:
        return ProcessVehicleEventCollide(static_cast<CollisionEvent>(value));
    case GROUND_STONE_ON:
    case GROUND_SAND_ON:
        return ProcessGroundEffect("GROUNDEFFECT_SAND", true);
    case GROUND_GRASS_ON:
        return ProcessGroundEffect("GROUNDEFFECT_LEAF", true);
    case GROUND_WATER_ON:
        return ProcessGroundEffect("GROUNDEFFECT_WATER", true);
    case GROUND_INHALATION_ON:
        return ProcessGroundEffect("GROUNDEFFECT_INHALATION", true);
    case GROUND_OFF:
        return ProcessGroundEffect("", false);
    case STATE_ACTIVATED:
        return EnterRaceState(value);
    case ITEM_HIT_DEFENSE_EFFECT:    // check for a guard, as turtles send this to any car
        if (Car().m_Effects.IsGuardPattern() || Car().m_Effects.m_OnDefenseSuccessState)
            m_Table.PlayOneShot("ACTING");
        return;
    default:
        return;
    }
}

// One comparison serves two opposite filters. At ON_GAME the keys containing STARTUP go off; at
// RECORD_TIME all the others go off and the STARTUP ones are left alone. Other states change
// nothing.
void YxVehicleEffect::EnterRaceState(int state)
{
    const bool begins = state == int(GameState::ON_GAME);
    if (begins || state == int(GameState::RECORD_TIME))
        m_Table.SwitchOff([begins](const std::string& key)
                          { return (key.find("STARTUP") != std::string::npos) == begins; });
}

// --- boosts ---

void YxVehicleEffect::BeginBoost(int level, int kind)
{
    // The camera reacts before the look is searched, so a boost without a look still moves it.
    // EndBoostEffectsIfNoneActive releases this state.
    if (Car().IsVehicleLocal())
        YxGameGlobals::Camera().SetVehicleState(eVehicleState::BOOST);
    const BoostLook* const look = LookOf(static_cast<BOOST>(kind), level);
    if (!look)
        return;
    // The look chooses the flame level, which may differ from the level in the event. An excellent
    // look with flame level 2 switches on "BOOSTON_LEVEL2_EXCELLENT" and "BOOSTWIND".
    m_Table.Switch(LevelKey(look->flameLevel) + (look->isExcellent ? "_EXCELLENT" : ""), true);
    if (!look->isExcellent)
        return;
    IsExcellent = true;
    if (look->flameLevel == 2)
        m_Table.Switch("BOOSTWIND", true);
}

// A level from 1 to 3 ends only its own flame; any other value, such as 0, ends all three.
// Excellent flames have other keys and wait for EndExcellentBoost.
void YxVehicleEffect::EndBoost(int level)
{
    const bool isBoostLevel = level >= 1 && level <= 3;
    for (int each = 1; each <= 3; ++each)
        if (!isBoostLevel || each == level)
            m_Table.Switch(LevelKey(each), false);
    EndBoostEffectsIfNoneActive();
}

void YxVehicleEffect::EndExcellentBoost()
{
    // The flag doesn't tell which level was lit, so all three go off. Exchanging it makes a second
    // event skip this block.
    if (std::exchange(IsExcellent, false))
    {
        for (int each = 1; each <= 3; ++each)
            m_Table.Switch(LevelKey(each) + "_EXCELLENT", false);
        m_Table.Switch("BOOSTWIND", false);
    }
    EndBoostEffectsIfNoneActive();
}

void YxVehicleEffect::EndBoostEffectsIfNoneActive()
{
    // Boosts can overlap, so the shared effect and the camera state stay until the car's list is
    // empty. The ending boost must therefore have left the list before its event arrives here.
    if (!Car().m_Boosts->m_boost_type_list.empty())
        return;
    m_Table.Switch("BOOSTON", false);
    if (Car().IsVehicleLocal())
        YxGameGlobals::Camera().ReleaseVehicleState(eVehicleState::BOOST);
}

// --- collisions ---

void YxVehicleEffect::ProcessVehicleEventCollide(CollisionEvent kind)
{
    if (const CollisionLook* const look = LookOf(kind); look && look->shot)
        m_Table.PlayOneShot(look->shot);
    if (kind == CollisionEvent::C_DROP1)
        Land();
}

void YxVehicleEffect::Land()
{
    constexpr float SoftLandingSpeed = 7.5f, HardLandingSpeed = 25;    // m/s
    if (!Car().IsVehicleLocal())
        return;
    // Only the vertical speed counts. Landing at 16.25 m/s is halfway between the limits, so
    // hardness is 0.5 and the sound gets 0.875.
    const float hardness =
        engine::InverseLerp(SoftLandingSpeed, HardLandingSpeed, std::abs(Car().Velocity().y));
    // The sound needs a race master, but the camera shake below doesn't.
    if (YxGameGlobals::m_ScriptGM)
        YxGameGlobals::Sound().PlaySoundCrash(engine::Lerp(0.75f, 1.0f, hardness));
    YxGameGlobals::Camera().Shake(m_CameraShakeStrengthOnCollideDrop, {-0.1f, 0.5f, -0.1f},
                                  {0.1f, 1, 0.1f});
}

// Particles are emitted at the end of the frame, so the effect can still be moved after it started.
void YxVehicleEffect::FenceHitEffect(const glm::vec3& point)
{
    m_Table.PlayOneShot("COLLISIONENTER_FENCE");
    m_Table.MoveTo("COLLISIONENTER_FENCE_ONESHOT", point);
}

void YxVehicleEffect::CarHitEffect(const glm::vec3& point)
{
    m_Table.PlayOneShot("COLLISIONENTER_CAR");
    m_Table.MoveTo("COLLISIONENTER_CAR_ONESHOT", point);
}

void YxVehicleEffect::OnContactBegin(const engine::Contact& contact)
{
    // The test for empty points must come before front(), which is undefined on an empty
    // container.
    if (!IsEnabled() || !m_ScriptTarget || !Car().IsVehicleLocal() || contact.points.empty())
        return;
    const engine::ContactPoint& first = contact.points.front();
    if (contact.layer == m_LayerVehicle)
        CarHitEffect(first.position);
    // Contact with the road is normal driving, so it makes no crash sound. The hit effect above
    // comes first because it doesn't need a race master.
    if (!YxGameGlobals::m_ScriptGM || (MaskOf(contact.layer) & RoadMask))
        return;
    // Only the speed along the contact normal counts, so scraping along a wall is quieter than
    // driving into it. With a default top speed of 200 km/h, an impact at 100 gives 0.5, while one
    // at 20 gives 0.1 and is raised to 0.35.
    const float impactSpeed = MPSToKPH(std::abs(glm::dot(contact.relativeVelocity, first.normal)));
    const float impact =
        engine::Clamp(impactSpeed / Car().m_Drive->m_MaxSpeedPerHourDefault, 0.35f, 1.0f);
    if (contact.layer == m_LayerTrackObject)
        YxGameGlobals::Sound().PlaySoundCrashObject(impact);
    else
        YxGameGlobals::Sound().PlaySoundCrash(impact);
}

// --- during the whole race ---

void YxVehicleEffect::ProcessGroundEffect(const char* key, bool state)
{
    // Grounds add up until an event with `state` false clears them together. That event keeps the
    // entries and only sets them to false, because UpdateGroundEffects needs the keys to switch
    // the effects off.
    if (state)
        m_DicGroundTypes[key] = true;
    else
        for (auto& [known, isOnThisGround] : m_DicGroundTypes)
            isOnThisGround = false;
}

void YxVehicleEffect::UpdateGroundEffects(bool isFastEnough)
{
    // Comparing with the table first means that an effect is switched only when its state changes,
    // not at each poll.
    for (const auto& [key, isOnThisGround] : m_DicGroundTypes)
        if (const bool isShown = isOnThisGround && isFastEnough; m_Table.IsOn(key) != isShown)
            m_Table.Switch(key, isShown);
}

// Switches the exhaust on, because cars accelerate automatically. ACCEL_ON isn't enough: only the
// player's car gets it, and only once, not again after a reset.
void YxVehicleEffect::SwitchExhaustOn()
{
    // ACCELOFF counts as a choice already made, so the exhaust is left alone while that effect is
    // on.
    if (m_Table.Has("ACCELON") && !m_Table.IsOn("ACCELON") && !m_Table.IsOn("ACCELOFF"))
        m_Table.Switch("ACCELON", true);
}

// Polls rather than reacting to events, because the speed can cross the limit without one. A
// change can therefore show up to about 0.1 seconds late. The loop condition depends on the order
// of the GameState values.
engine::Routine YxVehicleEffect::UpdateEffectsInRace()
{
    while (m_ScriptTarget && CurrentRaceState() <= GameState::ON_GAME)
    {
        if (CurrentRaceState() == GameState::ON_GAME)
        {
            UpdateGroundEffects(Car().m_Drive->m_CurrentSpeedPerHour >=
                                m_GroundEffectVelocityPerHour);
            SwitchExhaustOn();
        }
        co_await engine::Seconds(0.1f);
    }
    // Must come before clear(), since the map holds the keys of the effects to switch off. Later
    // ground events still fill the map, but nothing shows them once this routine has ended.
    UpdateGroundEffects(false);
    m_DicGroundTypes.clear();
}
}    // namespace game
