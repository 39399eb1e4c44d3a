/*
 * Holds constant tables that say how a kart and its driver look during events, boosts and
 * collisions, and the LookOf overloads that search them. A row can name a driver animation, a body
 * clip and effects; whatever it leaves out takes the default of its type. Each search runs from
 * the top and returns the first match as a pointer into the table, which stays valid for the whole
 * program, or null if no row matches. The tables are built at compile time, which lets the
 * static_asserts check them.
 */
#include "game/presentation/kart/EventLooks.h"

#include "game/vehicle/items/Attacks.h"

namespace game
{
using namespace body_clips;

namespace
{
// The lambda is called on the spot, so the short enum names stay local to the table. Rows come in
// two forms: positional ones give event, driver, body and effects in that order, while designated
// ones name their parts and can skip some. Designated parts must keep the same order, or the row
// doesn't compile.
constexpr auto EventRows = []
{
    using enum YxVehicleEvent::Type;
    using enum StateAnim;
    using Id = AnimationID;
    // Off marks an effect to be switched off; a name without a flag takes the default.
    constexpr bool Off = false, Forced = true;
    constexpr DriverLook BackToDriving{DRIVING, Id::DRIVING_NORMAL};
    // Same state and animation as BackToDriving, but forced. It ends the turtle and electric shock
    // animations, whereas BOOST_OFF, FLY_OFF and ITEM_CANCEL use the unforced look.
    constexpr DriverLook ForcedBackToDriving{DRIVING, Id::DRIVING_NORMAL, Forced};
    // The order of effects within a row has a meaning. BOOST_REMOTE_ON and VEHICLE_WAITING_EFFECT
    // name one effect twice, first Off and then on, and this order must be kept. DRIFT_OFF lists
    // all four drift effects, but DRIFT_SLIP_OFF leaves DRIFT0 out. Rows with nothing but an event
    // are deliberate entries too: LookOf returns such a row, with its defaults, where an event
    // without a row gives null.
    return std::to_array<EventLook>({
        // --- driving ---
        {.event = ACCEL_ON, .effects = {{"ACCELOFF", Off}, {"ACCELON"}}},
        {.event = ACCEL_OFF, .effects = {{"ACCELON", Off}, {"ACCELOFF"}}},
        {.event = BOOST_START, .body = &m_AnimBoost1L, .effects = {{"BOOSTON"}}},
        {.event = BOOST_ON, .effects = {{"BOOSTON"}}},
        {.event = BOOST_OFF, .driver = BackToDriving},
        {.event = BOOST_REMOTE_ON,
         .effects = {{"BOOSTON_LEVEL1_AFTERIMAGE", Off}, {"BOOSTON_LEVEL1_AFTERIMAGE"}}},
        {.event = BOOST_REMOTE_OFF,
         .effects = {{"BOOSTON_LEVEL1_AFTERIMAGE", Off},
                     {"BOOSTON_LEVEL2_AFTERIMAGE", Off},
                     {"BOOSTON_LEVEL3_AFTERIMAGE", Off}}},
        {.event = DRIFT_ON0, .body = &m_AnimDriftNormal},
        {.event = DRIFT_ON1, .body = &m_AnimDriftNormal},
        {.event = DRIFT_ON2, .body = &m_AnimDriftNormal},
        {.event = DRIFT_ON3, .body = &m_AnimDriftNormal},
        {.event = DRIFT_OFF,
         .effects = {{"DRIFT0", Off}, {"DRIFT1", Off}, {"DRIFT2", Off}, {"DRIFT3", Off}}},
        {.event = DRIFT_SLIP_OFF, .effects = {{"DRIFT1", Off}, {"DRIFT2", Off}, {"DRIFT3", Off}}},
        {.event = JUMP,
         .driver = {{ONCE, Id::GLIDING1}},
         .body = &m_AnimJumpZone,
         .effects = {{"BOOSTON"}}},
        {.event = FLY_OFF, .driver = BackToDriving},
        {.event = SLIP_STREAM_ON,
         .body = &m_AnimBoostZone,
         .effects = {{"SLIPSTREAMACTIVE"}, {"BOOSTON"}}},
        {.event = SLIP_STREAM_OFF, .effects = {{"SLIPSTREAMACTIVE", Off}, {"BOOSTON", Off}}},
        {.event = SLIP_STREAM_EFFECT_ON, .effects = {{"SLIPSTREAMIN"}}},
        {.event = SLIP_STREAM_EFFECT_OFF, .effects = {{"SLIPSTREAMIN", Off}}},
        {.event = COLLIDE, .effects = {{"BOOSTON", Off}}},
        {.event = TRIGGER_KESTO, .effects = {{"BOOSTON_LEVEL1"}, {"TRIGGERKESTO"}}},

        // --- before and after the race ---
        {.event = VEHICLE_WAITING_EFFECT,
         .driver = BackToDriving,
         .body = &m_AnimStartAccel,
         .effects = {{"ACCELON", Off}, {"ACCELON"}}},
        {.event = CHARACTER_RANDOM_IDLE_ANI, .body = &m_AnimDrivingNormal},
        {.event = START_READY_ACTION,
         .driver = {{ONCE, Id::READY_TO_START, Forced}},
         .effects = {{"BOOSTON_LEVEL1_EXCELLENT"}}},
        {.event = START_READY_ACTION_END, .effects = {{"BOOSTON_LEVEL1_EXCELLENT", Off}}},
        {.event = GOAL, .effects = {{"GOAL"}}},

        // --- using items ---
        {ITEM_ANI_THROW_FORWARD1, {{ONCE, Id::ITEM_THROW_F1}}},
        {ITEM_ANI_THROW_BACKWARD1, {{ONCE, Id::ITEM_THROW_B1}}},
        {ITEM_ANI_RESULT_SUCCESS1, {{ONCE, Id::ITEM_SUCCESS1}}},
        {ITEM_ANI_RESULT_GUARD_SUCCESS, {{ONCE, Id::ITEM_SUCCESS1}}},
        {.event = ITEM_NITRO_START, .body = &m_AnimBoost1L},
        {.event = ITEM_NITRO_START_UPGRADE, .body = &m_AnimBoost2L},
        {ITEM_PIG_SHIELD, {{ONCE, Id::ITEM_PIG_SHIELD, Forced}}},
        {.event = ITEM_SKULL_BOMB,
         .driver = {{ONCE, Id::ITEM_SKULL_BOMB}},
         .effects = {{"EFFECTSKULLBOMB"}}},
        {.event = ITEM_SKULL_BOMB_END, .effects = {{"EFFECTSKULLBOMB", Off}}},
        {.event = ITEM_SPIKE_MISSILE,
         .driver = {{ONCE, Id::ITEM_SPIKE_MISSILE}},
         .effects = {{"EFFECTSPIKEMISSILE"}}},
        {.event = ITEM_SPIKE_MISSILE_END, .effects = {{"EFFECTSPIKEMISSILE", Off}}},
        {ITEM_SON_CLOUD_START, {{ONCE, Id::ITEM_SON_CLOUD_START}}},
        {ITEM_SON_CLOUD_IDLE, {{LOOP, Id::ITEM_SON_CLOUD_IDLE, Forced}}},
        {ITEM_SON_CLOUD_END, {{ONCE, Id::ITEM_SON_CLOUD_END}}},
        {ITEM_LUBU_RUSH_START, {{ONCE, Id::ITEM_LUBU_RUSH_START}}},
        {ITEM_LUBU_RUSH_IDLE, {{LOOP, Id::ITEM_LUBU_RUSH_IDLE, Forced}}},
        {ITEM_LUBU_RUSH_END, {{ONCE, Id::ITEM_LUBU_RUSH_END}}},
        {ANI_FORCE_DRIVE, ForcedBackToDriving},

        // --- being struck ---
        {ITEM_ANI_HAMMER_HIT1, {{HAMMER_HIT, Id::ITEM_HAMMER_HIT1}}},
        {ITEM_ANI_MISSILE_HIT1, {{MISSILE_HIT, Id::ITEM_MISSILE_HIT}}, &m_AnimMissileHit1},
        {ITEM_ANI_MISSILE_HIT2, {{MISSILE_HIT, Id::ITEM_MISSILE_HIT}}, &m_AnimMissileHit2},
        {ITEM_ANI_DRIVE_TURTLE, {{LOOP, Id::ITEM_TURTLE_DRIVING}}},
        {ITEM_ANI_DRIVE_TURTLE_END, ForcedBackToDriving},
        {ITEM_ANI_ICE_FREEZE, {{LOOP, Id::ITEM_ICE_FREEZE}}},
        {ITEM_ANI_BANANA_HIT1, {{ONCE, Id::COLLIDE_FENCE_4}}, &m_AnimBananaCollide1},
        {ITEM_ANI_BANANA_HIT2, {{ONCE, Id::COLLIDE_FENCE_4}}, &m_AnimBananaCollide1},
        {ITEM_ANI_THUNDER_ELECTRIC_SHOCK1, {{ONCE, Id::ITEM_ELECTRIC_SHOCK}}, &m_AnimElectricShock},
        {ITEM_ANI_THUNDER_ELECTRIC_SHOCK2, {{ONCE, Id::ITEM_ELECTRIC_SHOCK}}, &m_AnimElectricShock},
        {ITEM_ANI_THUNDER_ELECTRIC_SHOCK1_END, ForcedBackToDriving, &m_AnimElectricShockRestore},
        {ITEM_ANI_THUNDER_ELECTRIC_SHOCK2_END, ForcedBackToDriving, &m_AnimElectricShockRestore},
        {.event = ITEM_DRAGON_RUSH_PUSH_ANIMATION_L, .body = &m_AnimSideDashL},
        {.event = ITEM_DRAGON_RUSH_PUSH_ANIMATION_R, .body = &m_AnimSideDashR},
        {ITEM_HAMMER_UPGRADE_CANCEL, BackToDriving},
        {ITEM_CANCEL, BackToDriving},

        // --- attacks: most are followed by an event from above, which shows them ---
        {ITEM_MONEYBOMB_HITTED, {{MISSILE_HIT, Id::ITEM_MONEYBOMB_HITTED}}, &m_AnimMissileHit1},
        {ITEM_MISSILE_HITTED},
        {ITEM_MISSILE_UPGRADE_HITTED},
        {ITEM_HAMMER_HITTED},
        {ITEM_HAMMER_UPGRADE_HITTED},
        {ITEM_TURTLE_HITTED},
        {ITEM_TURTLE_UPGRADE_HITTED},
        {ITEM_TURTLE_UPGRADE_RADIUS},
        {ITEM_UFO_HITTED},
        {ITEM_UFO_GOLD_HITTED},
        {ITEM_BANANA_COLLIDE},
        {ITEM_BANANA_UPGRADE_COLLIDE},
        {ITEM_ICE_FIELD_COLLIDE},
        {ITEM_ICE_BALL_COLLIDE},
        {ITEM_THUNDER_HITTED},
        {ITEM_THUNDER_UPGRADE_HITTED},
        {ITEM_MAGENTICFIELD_HITTED},
        {ITEM_MAGENTICFIELD_UPGRADE_HITTED},
        {ITEM_BIND_TARGET_HITTED},
        {ITEM_SLIPSTREAM_SPIN_HITTED},
        {ITEM_SKULL_BOMB_HIT},
        {ITEM_MAGNETIC_HIT},
    });
}();

static_assert(std::ranges::all_of(Attacks,
                                  [](const AttackRow& attack) {
                                      // With no row, LookOf would return null for the attack; with
                                      // two, the second would never be found. An attack added to
                                      // Attacks therefore needs a row above before the program
                                      // compiles. Events that aren't attacks aren't counted here:
                                      // if one is listed twice, its first row wins.
                                      return std::ranges::count(EventRows, attack.event,
                                                                &EventLook::event) == 1;
                                  }),
              "each attack needs exactly one row in EventRows");

// A boost whose level isn't listed uses the last row of its kind.
constexpr auto BoostRows = []
{
    using enum BOOST;
    using Id = AnimationID;
    // A negative level matches every level in LookOf. Such a row must stay below the others of its
    // kind: if the ZONE row with Other stood first, it would also be chosen for levels 2 and 3.
    constexpr int Other = -1;
    // The ZONE and DRIFT rows spell out Plain because another clip follows it, and a positional
    // row can't skip a value.
    constexpr bool Excellent = true, Plain = false;
    // For DRIFT, level 2 finds its own row with BOOST_INSTANT_2L, while level 1 has none and falls
    // through to Other with BOOST_1L. START with level 4 finds a row that holds only defaults, so
    // the result isn't null. For INSTANT and GAUGE, the Other rows have no animation and no clip
    // but are still marked Excellent.
    return std::to_array<BoostLook>({
        {ZONE, 2, Id::BOOST_INSTANT_2L, &m_AnimBoostInstant2L, 2, Plain, &m_AnimBoost1L},
        {ZONE, 3, Id::BOOST_INSTANT_3L, &m_AnimBoostInstant3L, 3, Plain, &m_AnimBoost1L},
        {ZONE, Other, Id::BOOST_1L, &m_AnimBoost1L},
        {DRIFT, 2, Id::BOOST_INSTANT_2L, &m_AnimBoostInstant2L, 2, Plain, &m_AnimBoost1L},
        {DRIFT, 3, Id::BOOST_INSTANT_3L, &m_AnimBoostInstant3L, 3, Plain, &m_AnimBoost1L},
        {DRIFT, Other, Id::BOOST_1L, &m_AnimBoost1L},
        {START, 0, Id::BOOST_INSTANT_1L, &m_AnimBoostInstant1L},
        {START, 1, Id::BOOST_INSTANT_1L, &m_AnimBoostInstant1L},
        {START, 2, Id::BOOST_INSTANT_2L, &m_AnimBoostInstant2L, 2},
        {START, 3, Id::BOOST_INSTANT_3L, &m_AnimBoostInstant3L, 3},
        {START, Other},
        {INSTANT, 0, Id::BOOST_INSTANT_1L, &m_AnimBoostInstant1L, 1, Excellent},
        {INSTANT, 1, Id::BOOST_INSTANT_1L, &m_AnimBoostInstant1L, 1, Excellent},
        {INSTANT, 2, Id::BOOST_INSTANT_2L, &m_AnimBoostInstant2L, 2, Excellent},
        {INSTANT, 3, Id::BOOST_INSTANT_3L, &m_AnimBoostInstant3L, 3, Excellent},
        {INSTANT, Other, Id::NONE, nullptr, 1, Excellent},
        {GAUGE, 1, Id::BOOST_1L, &m_AnimBoost1L, 1, Excellent},
        {GAUGE, 2, Id::BOOST_2L, &m_AnimBoost2L, 2, Excellent},
        {GAUGE, 3, Id::BOOST_3L, &m_AnimBoost3L, 3, Excellent},
        {GAUGE, Other, Id::NONE, nullptr, 1, Excellent},
    });
}();

constexpr auto CollisionRows = []
{
    using enum CollisionEvent;
    using Id = AnimationID;
    constexpr const char* Light = "COLLISIONENTER_LEVEL1";
    // Used for the C3 and C4 fence rows and also for the vehicle rows, although those are C1. The
    // C1 rows for fences and objects use Light.
    constexpr const char* Hard = "COLLISIONENTER_LEVEL3";
    // Some rows are partly empty on purpose: C1B_FENCE, C3R2_FENCE and C3L2_FENCE have an effect
    // but neither animation nor clip, and NONE, CL_RESET and CR_RESET have only their kind.
    return std::to_array<CollisionLook>({
        {NONE},
        {C1R_FENCE, Id::COLLIDE_FENCE_1R, &m_AnimFenceCollide1R, Light},
        {C1L_FENCE, Id::COLLIDE_FENCE_1L, &m_AnimFenceCollide1L, Light},
        {C1B_FENCE, Id::NONE, nullptr, Light},
        {C3R1_FENCE, Id::COLLIDE_FENCE_3R1, &m_AnimFenceCollide3R2, Hard},
        {C3L1_FENCE, Id::COLLIDE_FENCE_3L1, &m_AnimFenceCollide3L2, Hard},
        {C3R2_FENCE, Id::NONE, nullptr, Hard},
        {C3L2_FENCE, Id::NONE, nullptr, Hard},
        {C4_FENCE, Id::COLLIDE_FENCE_4, &m_AnimFenceCollide4, Hard},
        {C_DROP1, Id::COLLIDE_DROP1, &m_AnimCollideDrop1, "LANDING"},
        {C1R_OBJECT, Id::COLLIDE_OBJECT_1R, &m_AnimObjectCollide1R, Light},
        {C1L_OBJECT, Id::COLLIDE_OBJECT_1L, &m_AnimObjectCollide1L, Light},
        {C1B_OBJECT, Id::COLLIDE_OBJECT_1B, &m_AnimObjectCollide1B, Light},
        {CL_RESET},
        {CR_RESET},
        {C1R_VEHICLE, Id::COLLIDE_VEHICLE_1R, &m_AnimVehicleCollide1R, Hard},
        {C1L_VEHICLE, Id::COLLIDE_VEHICLE_1L, &m_AnimVehicleCollide1L, Hard},
        {C1B_VEHICLE, Id::COLLIDE_VEHICLE_1B, &m_AnimVehicleCollide1B, Hard},
    });
}();

// A kind added before END raises the expected count, so the build stops until it has a row. This
// compares numbers, not kinds: a row listed twice would make up for a missing one, so check the
// kinds when editing.
static_assert(CollisionRows.size() == size_t(CollisionEvent::END), "each kind needs a row");
}    // namespace

const EventLook* LookOf(YxVehicleEvent::Type event)
{
    // The projection compares only the event of each row. Callers must expect null, since not
    // every event needs a look.
    const auto found = std::ranges::find(EventRows, event, &EventLook::event);
    return found == EventRows.end() ? nullptr : &*found;
}

const BoostLook* LookOf(BOOST kind, int level)
{
    // The first row that fits wins, so the order of BoostRows decides between an exact level and
    // Other. For GAUGE and level 3, the rows for 1 and 2 are passed over and the third matches;
    // for level 0 or 7, the search goes on to the Other row. The result is null only if the kind
    // has no fitting row at all.
    const auto found = std::ranges::find_if(
        BoostRows, [&](const BoostLook& look)
        { return look.kind == kind && (look.level == level || look.level < 0); });
    return found == BoostRows.end() ? nullptr : &*found;
}

const CollisionLook* LookOf(CollisionEvent kind)
{
    // Searches by kind rather than using it as an index, so the rows may stand in any order. A
    // value without a row, such as END, gives null.
    const auto found = std::ranges::find(CollisionRows, kind, &CollisionLook::kind);
    return found == CollisionRows.end() ? nullptr : &*found;
}
}    // namespace game
