/*
 * Shows a car's effects on vehicle events, and finds them by the names of their objects.
 * InitEffects turns each name into a key and gathers the effects that share it in m_Effects; until
 * it has run, events find nothing to play. ProceedEffect switches lasting effects and remembers
 * their state, while PlayOnce fires bursts without one. OnVehicleNoti maps events to these two,
 * and for the local car boosts and landings also act on the camera. Hits between cars come from
 * physics through OnContactBegin instead.
 */
#include "game/presentation/kart/YxVehicleEffect.h"

#include "engine/physics/Contact.h"
#include "game/context/RaceLayers.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/YxEventManager.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxVehicleEffect, m_CameraShakeStrengthOnCollideDrop)

const std::unordered_set<std::string_view> YxVehicleEffect::m_OriListOfEffects{
    "ACTING_Ch_Active_Reflection",
    "STARTUP_ACCELON_ONESHOT_FLAME",
    "STARTUP_ACCELON_FLAME",
    "ACCELON_SMOKESHOT_EXHAUST",
    "OVERSMOKESPD_EXHAUST",
    "LESSSMOKESPD_EXHAUST",
    "COLLISIONENTER_FENCE",
    "COLLISIONENTER_CAR",
    "BOOSTON_LEVEL1_FLAME",
    "BOOSTON_LEVEL2_FLAME",
    "BOOSTON_LEVEL3_FLAME",
    "BOOSTON_LEVEL1_Light",
    "BOOSTON_LEVEL2_Light",
    "BOOSTON_LEVEL3_Light",
    "BOOSTON_LEVEL1_EXCELLENT",
    "BOOSTON_LEVEL1_EXCELLENT_SUB",
    "BOOSTON_LEVEL2_EXCELLENT",
    "BOOSTON_LEVEL2_EXCELLENT_SUB",
    "BOOSTON_LEVEL3_EXCELLENT",
    "BOOSTON_LEVEL3_EXCELLENT_SUB",
    "BOOSTON_LEVEL3_EXCELLENT_SUB1",
    "BOOSTON_LEVEL1_AFTERIMAGE",
    "BOOSTON_LEVEL2_AFTERIMAGE",
    "BOOSTON_LEVEL3_AFTERIMAGE",
    "BOOSTON_TIREFLAME3",
    "BOOSTON_ONESHOT",
    "DRIFTON_TIREFLAME_L",
    "DRIFTON_TIREFLAME_R",
    "DRIFTON_TIREFLAMEINSIDE_L",
    "DRIFTON_TIREFLAMEINSIDE_R",
    "DRIFTON_TIREFLAMESUB_L",
    "DRIFTON_TIREFLAMESUB_R",
    "DRIFTON_TIRE_L",
    "DRIFTON_TIRE_R",
    "DRIFT0_FLAME",
    "DRIFT0_CHARGING",
    "DRIFT1_FLAME",
    "DRIFT1_CHARGING",
    "DRIFT2_FLAME",
    "DRIFT2_CHARGING",
    "DRIFT3_FLAME",
    "DRIFT3_CHARGING",
    "MISSILELAUNCH_ONESHOT",
    "SLIPSTREAMIN_LEFT",
    "SLIPSTREAMIN_RIGHT",
    "SLIPSTREAMIN_MIDDLE",
    "SLIPSTREAMACTIVE_STREAMSHOT_LEFT",
    "SLIPSTREAMACTIVE_STREAMSHOT_MIDDLE",
    "SLIPSTREAMACTIVE_STREAMSHOT_RIGHT",
    "SLIPSTREAMACTIVE_STREAMSHOT_ROUND",
    "WATERSTREAM",
    "GROUNDEFFECT_LEAF",
    "GROUNDEFFECT_WATER",
    "GROUNDEFFECT_SAND",
    "EFFECTSKULLBOMB",
    "EFFECTSPIKEMISSILE"};

namespace
{
// The words that count in the names of effect objects.
const std::unordered_set<std::string_view> CONDITIONS{"ACTING",
                                                      "STARTUP",
                                                      "OVERSMOKESPD",
                                                      "LESSSMOKESPD",
                                                      "COLLISIONENTER",
                                                      "FENCE",
                                                      "CAR",
                                                      "ACCELON",
                                                      "ACCELOFF",
                                                      "STONE",
                                                      "WOOD",
                                                      "SAND",
                                                      "SOIL",
                                                      "LEAF",
                                                      "WATER",
                                                      "INHALATION",
                                                      "LANDING",
                                                      "BOOSTON",
                                                      "DRIFTON",
                                                      "DRIFT0",
                                                      "DRIFT1",
                                                      "DRIFT2",
                                                      "DRIFT3",
                                                      "MISSILELAUNCH",
                                                      "GOAL",
                                                      "FLYDANCE",
                                                      "SLIPSTREAMIN",
                                                      "WATERSTREAM",
                                                      "SLIPSTREAMACTIVE",
                                                      "SIDEDASHLEFT",
                                                      "SIDEDASHRIGHT",
                                                      "FLY",
                                                      "WINDEFFECT",
                                                      "BOOSTWIND",
                                                      "AFTERIMAGE",
                                                      "EXCELLENT",
                                                      "LEVEL1",
                                                      "LEVEL2",
                                                      "LEVEL3",
                                                      "SMOKESHOT",
                                                      "STREAMSHOT",
                                                      "ONESHOT",
                                                      "TRIGGERKESTO",
                                                      "GROUNDEFFECT",
                                                      "EFFECTSKULLBOMB",
                                                      "EFFECTSPIKEMISSILE"};

// Drops the words that CONDITIONS lacks and keeps the order of the rest, so that objects with
// different names can share a key. BOOSTON_LEVEL1_FLAME and BOOSTON_LEVEL1_Light both give
// BOOSTON_LEVEL1, while BOOSTON_LEVEL1_EXCELLENT_SUB gives BOOSTON_LEVEL1_EXCELLENT. Upper and
// lower case matter, and a name without a known word gives an empty key.
std::string KeyOf(std::string_view name)
{
    std::string key;
    while (!name.empty())
    {
        const std::string_view word = name.substr(0, name.find('_'));
        // Skips the word and its underscore. The last word has no underscore, so the minimum keeps
        // the count within the view: for GOAL it removes 4, not 5.
        name.remove_prefix(std::min(word.size() + 1, name.size()));
        if (CONDITIONS.contains(word))
            key.append(key.empty() ? "" : "_").append(word);
    }
    return key;
}

// Levels outside 1 to 3 go to the nearest one: 0 gives BOOSTON_LEVEL1 and 7 gives BOOSTON_LEVEL3.
std::string LevelKey(int level)
{
    return "BOOSTON_LEVEL" + std::to_string(engine::Clamp(level, 1, 3));
}
}    // namespace

void YxVehicleEffect::OnCreate()
{
    m_ScriptTarget = Get<YxVehicleBase>();
    YxEventManager::Init().AddListenerVehicle(Object(), *this, &YxVehicleEffect::OnVehicleNoti);
}

// --- the table ---

void YxVehicleEffect::InitEffects()
{
    // The remembered states go with the old table, which fits because each effect found is stopped
    // below. Effects attached later need another call.
    m_Effects.clear();
    for (YxNewEffect* effect : Object().GetAllInSubtree<YxNewEffect>())
    {
        effect->StopEffect0();
        m_Effects[KeyOf(effect->Object().Name())].all.push_back(effect);
    }
}

// The pointer leads into m_Effects and must not be kept past the next InitEffects.
YxVehicleEffect::Effects* YxVehicleEffect::Find(std::string_view key)
{
    const auto found = m_Effects.find(key);
    return found == m_Effects.end() ? nullptr : &found->second;
}

void YxVehicleEffect::ProceedEffect(std::string_view key, bool state)
{
    Effects* const effects = Find(key);
    // A repeated event changes nothing; without this check it would restart the bursts of a
    // running effect.
    if (!effects || effects->isOn == state)
        return;
    effects->isOn = state;
    for (const auto& effect : effects->all)
        if (effect)
            state ? effect->PlayEffect0() : effect->StopEffect0();
}

// Tries the three kinds in this order and plays only the first that exists: for BOOSTON,
// BOOSTON_ONESHOT comes before BOOSTON_SMOKESHOT. It leaves isOn alone, so a burst can be fired
// again without being switched off.
void YxVehicleEffect::PlayOnce(std::string_view key)
{
    for (const char* const kind : {"_ONESHOT", "_SMOKESHOT", "_STREAMSHOT"})
        if (const Effects* const effects = Find(std::string(key) + kind))
        {
            for (const auto& effect : effects->all)
                if (effect)
                    effect->PlayEffect0();
            return;
        }
}

void YxVehicleEffect::ResetEffect()
{
    // Doesn't use ProceedEffect, which would skip the bursts from PlayOnce because they aren't
    // marked as on. With isOn cleared, the next event can play the lasting effects again.
    for (auto& [key, effects] : m_Effects)
    {
        effects.isOn = false;
        for (const auto& effect : effects.all)
            if (effect)
                effect->StopEffect0();
    }
}

// --- events ---

void YxVehicleEffect::OnVehicleNoti(const YxVehicleNotify& notification)
{
    // Only events of this car count, and those that come while the component is disabled are
    // dropped, not made up for later.
    if (notification.m_VehicleObject != &Object() || !IsEnabled())
        return;
    const YxVehicleEvent& event = notification.m_Event;
    switch (notification.m_Type)
    {
    case YxVehicleEvent::Type::BOOST_START:
    case YxVehicleEvent::Type::BOOST_ON:
        BeginBoost(event);
        break;
    case YxVehicleEvent::Type::BOOST_OFF:
        EndBoost(event);
        break;
    case YxVehicleEvent::Type::BOOST_EXCELLENT_OFF:
        EndExcellentBoost();
        break;
    case YxVehicleEvent::Type::DRIFT_SPEED_UP:
        PlayOnce("BOOSTON");
        break;
    case YxVehicleEvent::Type::DRIFT_ON0:
    case YxVehicleEvent::Type::DRIFT_ON1:
    case YxVehicleEvent::Type::DRIFT_ON2:
    case YxVehicleEvent::Type::DRIFT_ON3:
        // DRIFT_ON0 to DRIFT_ON3 must stay consecutive in the enum: DRIFT_ON2 minus DRIFT_ON0
        // gives level 2.
        ShowDriftLevel(int(notification.m_Type) - int(YxVehicleEvent::Type::DRIFT_ON0));
        break;
    case YxVehicleEvent::Type::DRIFT_OFF:
        ShowDriftLevel(-1);
        break;
    case YxVehicleEvent::Type::COLLIDE:
        ProcessVehicleEventCollide(static_cast<CollisionEvent>(event.GetIntValue(0)));
        break;
    case YxVehicleEvent::Type::GOAL:
        ProceedEffect("GOAL", true);
        break;
    default:
        break;
    }
}

// Leaves at most one level on. Going from 1 to 2 stops DRIFT1 and starts DRIFT2, and -1 matches
// none, so it stops all four.
void YxVehicleEffect::ShowDriftLevel(int level)
{
    for (int each = 0; each <= 3; ++each)
        ProceedEffect("DRIFT" + std::to_string(each), each == level);
}

// Value 0 of the event is the level and value 1 the kind of boost. BOOST_START and BOOST_ON both
// lead here; if they name the same boost, the second finds its effect on and leaves it running.
void YxVehicleEffect::BeginBoost(const YxVehicleEvent& event)
{
    if (Car().IsVehicleLocal())
        YxGameGlobals::Camera().SetVehicleState(eVehicleState::BOOST);
    const std::string key = LevelKey(event.GetIntValue(0));
    switch (static_cast<BOOST>(event.GetIntValue(1)))
    {
    // These kinds have effects of their own, which EndExcellentBoost stops and EndBoost doesn't
    // touch.
    case BOOST::INSTANT:
    case BOOST::GAUGE:
        ProceedEffect(key + "_EXCELLENT", true);
        break;
    case BOOST::ZONE:
    case BOOST::START:
    case BOOST::DRIFT:
        ProceedEffect(key, true);
        break;
    default:
        break;
    }
}

void YxVehicleEffect::EndBoost(const YxVehicleEvent& event)
{
    const int level = event.GetIntValue(0);
    // A level outside 1 to 3 ends the effects of all three levels. Passed straight to LevelKey, a
    // 0 would be clamped and end only level 1.
    const bool isOne = level >= 1 && level <= 3;
    for (int each = 1; each <= 3; ++each)
        if (!isOne || each == level)
            ProceedEffect(LevelKey(each), false);
    LeaveBoostView();
}

void YxVehicleEffect::EndExcellentBoost()
{
    for (int each = 1; each <= 3; ++each)
        ProceedEffect(LevelKey(each) + "_EXCELLENT", false);
    LeaveBoostView();
}

void YxVehicleEffect::LeaveBoostView() const
{
    // Boosts can overlap, so the camera leaves the boost view only when the list is empty. The
    // last boost must therefore be off the list before its end is announced.
    if (Car().IsVehicleLocal() && Car().m_Boosts.m_boost_type_list.empty())
        YxGameGlobals::Camera().ReleaseVehicleState(eVehicleState::BOOST);
}

// --- collisions ---

void YxVehicleEffect::ProcessVehicleEventCollide(CollisionEvent kind)
{
    switch (kind)
    {
    case CollisionEvent::C_DROP1:
        Land();
        break;
    case CollisionEvent::C1R_FENCE:
    case CollisionEvent::C1L_FENCE:
    case CollisionEvent::C1B_FENCE:
    case CollisionEvent::C1R_OBJECT:
    case CollisionEvent::C1L_OBJECT:
    case CollisionEvent::C1B_OBJECT:
        PlayOnce("COLLISIONENTER_LEVEL1");
        break;
    case CollisionEvent::NONE:
    case CollisionEvent::CL_RESET:
    case CollisionEvent::CR_RESET:
    case CollisionEvent::END:
        break;
    default:
        // Kinds not named above land here, and so would a new value of the enum.
        PlayOnce("COLLISIONENTER_LEVEL3");
        break;
    }
}

void YxVehicleEffect::Land()
{
    PlayOnce("LANDING");
    // Without this check, the landing of any other car would shake the local player's view.
    if (Car().IsVehicleLocal())
        YxGameGlobals::Camera().Shake(m_CameraShakeStrengthOnCollideDrop, {-0.1f, 0.5f, -0.1f},
                                      {0.1f, 1, 0.1f});
}

void YxVehicleEffect::FenceHitEffect(const glm::vec3& point)
{
    HitEffect("COLLISIONENTER_FENCE", point);
}
void YxVehicleEffect::CarHitEffect(const glm::vec3& point)
{
    HitEffect("COLLISIONENTER_CAR", point);
}

// Particles come into being at the end of the frame, so the effect may be moved after its start.
void YxVehicleEffect::HitEffect(const char* key, const glm::vec3& point)
{
    PlayOnce(key);
    // PlayOnce tries _ONESHOT first, so these are the effects it has just started. All of them go
    // to the same point; a _SMOKESHOT or _STREAMSHOT played for lack of them isn't moved.
    if (const Effects* const effects = Find(std::string(key) + "_ONESHOT"))
        for (const auto& effect : effects->all)
            if (effect)
                effect->Object().SetPosition(point);
}

void YxVehicleEffect::OnContactBegin(const engine::Contact& contact)
{
    // The test for points comes first because front() needs at least one. Only the first point is
    // used, so a contact with several points still gives one hit.
    if (!contact.points.empty() && contact.layer == m_LayerVehicle && Car().IsVehicleLocal())
        CarHitEffect(contact.points.front().position);
}
}    // namespace game
