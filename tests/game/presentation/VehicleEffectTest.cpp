/*
 * Sends events, boosts and real crashes to a kart and checks which visual effects and crash sounds
 * result. Events pass through the kart to its YxVehicleEffect, whose table switches effects by a
 * key built from words in the object names. The tests read the outcome from that table, from the
 * number of live particles or from whether a named part is active. Effects stay on until another
 * event, a reset or a change of game state ends them, so the order of the events within a test
 * matters. The last test plays clip sequences on an object of its own, without the kart.
 */
#include "engine/particles/ParticleSystem.h"
#include "game/core/motion/Speed.h"
#include "game/presentation/kart/effects/YxNewEffect.h"
#include "tests/game/presentation/KartWithVisuals.h"

using namespace engine;
using namespace game;

namespace
{
// Registers itself as the global race sound for as long as it lives and stores the impact of each
// crash it is told about. Create it before the first crash that should be counted.
struct CrashSoundRecorder : RaceSound
{
    CrashSoundRecorder() { YxGameGlobals::Use(this); }
    // The cast gives the null pointer a type, which tells Use which global to clear. Without this
    // the global would point to a destroyed recorder.
    ~CrashSoundRecorder() override { YxGameGlobals::Use(static_cast<RaceSound*>(nullptr)); }
    void PlaySoundCrash(float impact) override { impacts.push_back(impact); }

    std::vector<float> impacts;
};
}    // namespace

class VehicleEffect : public KartWithVisuals
{
protected:
    bool IsOn(const char* key) const { return m_Effects.Table().IsOn(key); }
    // Counts the whole subtree of the kart, so a single effect left running anywhere on it makes a
    // check for zero fail.
    int ParticleCount() const
    {
        int count = 0;
        for (const ParticleSystem* system : m_Kart.Object().GetAllInSubtree<ParticleSystem>())
            count += system->Count();
        return count;
    }

    // Bound while the fixture is constructed, which works because the base class has already built
    // m_Kart by then.
    YxVehicleEffect& m_Effects = *m_Kart.Get<YxVehicleEffect>();
};

TEST_F(VehicleEffect, EveryEffectKeyEmitsParticles)
{
    // clang-format off
    const char* const keys[] = {
        "ACCELON", "ACCELOFF", "BOOSTON", "BOOSTON_LEVEL1", "BOOSTON_LEVEL2", "BOOSTON_LEVEL3",
        "BOOSTON_LEVEL1_EXCELLENT", "BOOSTON_LEVEL2_EXCELLENT", "BOOSTON_LEVEL3_EXCELLENT",
        "BOOSTON_LEVEL1_AFTERIMAGE", "BOOSTWIND", "DRIFT0", "DRIFT1", "DRIFT2", "DRIFT3",
        "SLIPSTREAMIN", "SLIPSTREAMACTIVE", "GROUNDEFFECT_SAND", "GROUNDEFFECT_LEAF",
        "GROUNDEFFECT_WATER", "GROUNDEFFECT_INHALATION", "GOAL", "TRIGGERKESTO", "EFFECTSKULLBOMB",
        "EFFECTSPIKEMISSILE", "ACTING"};
    // BOOSTON and ACTING appear in both lists because they are tested both as lasting effects and
    // as single shots.
    const char* const shots[] = {
        "BOOSTON", "LANDING", "COLLISIONENTER_LEVEL1", "COLLISIONENTER_LEVEL3",
        "COLLISIONENTER_FENCE", "COLLISIONENTER_CAR", "ACTING"};
    // clang-format on
    for (const bool isShot : {false, true})
        for (const char* key : isShot ? std::span<const char* const>(shots) : keys)
        {
            m_Effects.ProceedEffect(key, true, isShot);
            Drive(0.14f);
            EXPECT_GT(ParticleCount(), 0) << key;
            // No time passes between switching off and counting, so live particles must vanish at
            // once instead of fading out. This also gives the next key a count that starts from
            // zero.
            m_Effects.ProceedEffect(key, false, isShot);
            EXPECT_EQ(ParticleCount(), 0) << key;
        }
}

TEST_F(VehicleEffect, EventsSwitchTheirEffectsOnAndOff)
{
    // The boost rows show how level and kind choose the flame. FLY at level 2 lights BOOSTON but
    // not BOOSTON_LEVEL2, and ZONE at level 5 lights BOOSTON_LEVEL1. INSTANT at level 2 adds
    // BOOSTWIND and BOOSTON_LEVEL2_EXCELLENT, which BOOST_OFF with level 2 leaves burning.
    const int level2 = 2, instant = int(BOOST::INSTANT);
    const struct
    {
        Event event;
        // The expected effects; each case continues from the one before.
        std::vector<const char*> on, off;
        // Arguments of the event: level and kind for BOOST_ON, the level for BOOST_OFF, the new
        // state for STATE_ACTIVATED. Left out they are 0, and BOOST_OFF with 0 puts out
        // BOOSTON_LEVEL1.
        int first = 0, second = 0;
    } cases[] = {
        {Event::ACCEL_ON, {"ACCELON"}, {"ACCELOFF"}},
        {Event::ACCEL_OFF, {"ACCELOFF"}, {"ACCELON"}},
        {Event::DRIFT_ON, {}, {"DRIFT0"}},
        {Event::DRIFT_ON0, {"DRIFT0"}, {}},
        {Event::DRIFT_SLIP_OFF, {"DRIFT0"}, {}},
        {Event::DRIFT_ON2, {"DRIFT2"}, {"DRIFT0"}},
        {Event::DRIFT_SLIP_OFF, {}, {"DRIFT2"}},
        {Event::DRIFT_ON3, {"DRIFT3"}, {}},
        {Event::DRIFT_OFF, {}, {"DRIFT3"}},
        {Event::JUMP, {"BOOSTON"}, {}},
        {Event::COLLIDE, {}, {"BOOSTON"}},
        {Event::SLIP_STREAM_EFFECT_ON, {"SLIPSTREAMIN"}, {}},
        {Event::SLIP_STREAM_ON, {"SLIPSTREAMACTIVE", "BOOSTON"}, {}},
        {Event::SLIP_STREAM_EFFECT_OFF, {"SLIPSTREAMACTIVE"}, {"SLIPSTREAMIN"}},
        {Event::SLIP_STREAM_OFF, {}, {"SLIPSTREAMACTIVE", "BOOSTON"}},
        {Event::BOOST_ON, {"BOOSTON"}, {"BOOSTON_LEVEL2"}, level2, int(BOOST::FLY)},
        {Event::BOOST_ON, {"BOOSTON_LEVEL1"}, {}, 5, int(BOOST::ZONE)},
        {Event::BOOST_ON, {"BOOSTWIND"}, {"BOOSTON_LEVEL2"}, level2, instant},
        {Event::BOOST_OFF, {"BOOSTON_LEVEL1", "BOOSTON_LEVEL2_EXCELLENT"}, {}, level2},
        {Event::BOOST_OFF, {}, {"BOOSTON_LEVEL1"}},
        {Event::BOOST_REMOTE_ON, {"BOOSTON_LEVEL1_AFTERIMAGE"}, {}},
        {Event::BOOST_REMOTE_OFF, {}, {"BOOSTON_LEVEL1_AFTERIMAGE"}},
        {Event::ITEM_SKULL_BOMB, {"EFFECTSKULLBOMB"}, {}},
        {Event::ITEM_SPIKE_MISSILE, {"EFFECTSPIKEMISSILE"}, {}},
        {Event::ITEM_SKULL_BOMB_END, {"EFFECTSPIKEMISSILE"}, {"EFFECTSKULLBOMB"}},
        {Event::ITEM_SPIKE_MISSILE_END, {}, {"EFFECTSPIKEMISSILE"}},
        {Event::START_READY_ACTION, {"BOOSTON_LEVEL1_EXCELLENT"}, {}},
        {Event::START_READY_ACTION_END, {}, {"BOOSTON_LEVEL1_EXCELLENT"}},
        {Event::TRIGGER_KESTO, {"TRIGGERKESTO", "BOOSTON_LEVEL1"}, {}},
        {Event::GOAL, {"GOAL"}, {}},
        {Event::STATE_ACTIVATED, {"GOAL"}, {}, int(GameState::ON_GAME)},
        {Event::STATE_ACTIVATED, {}, {"GOAL", "TRIGGERKESTO"}, int(GameState::RECORD_TIME)},
    };
    // Failure messages give the index of the row. Because the kart is not reset between rows, one
    // wrong row can make later ones fail too, so look at the lowest index first.
    for (const auto& each : cases)
    {
        m_Kart.Notify(each.event, {each.first, each.second});
        for (const char* key : each.on)
            EXPECT_TRUE(IsOn(key)) << &each - cases << " " << key;
        for (const char* key : each.off)
            EXPECT_FALSE(IsOn(key)) << &each - cases << " " << key;
    }
}

TEST_F(VehicleEffect, CollisionsPlayTheirEffectAndScrapesPlayItAtTheContact)
{
    using enum CollisionEvent;
    const std::pair<CollisionEvent, const char*> collisions[] = {
        {C1L_OBJECT, "COLLISIONENTER_LEVEL1_ONESHOT"},
        {C1B_VEHICLE, "COLLISIONENTER_LEVEL3_ONESHOT"},
        {C_DROP1, "LANDING_ONESHOT_DUST"}};
    for (const auto& [kind, shot] : collisions)
    {
        // Clears the shot of the previous collision; otherwise it could still be active and break
        // the check that only the matching one plays.
        m_Effects.ResetEffect();
        m_Kart.Notify(Event::COLLIDE, {kind});
        for (const auto& [other, name] : collisions)
            EXPECT_EQ(Part(name).IsActive(), other == kind) << shot << " " << name;
    }

    const glm::vec3 point(1, 0.5f, 2);
    // A scrape passes its contact point along, and the effect object must be moved there instead
    // of playing at its usual place on the kart.
    m_Kart.Looks().OnCollisionFenceEffect(point);
    EXPECT_TRUE(Part("COLLISIONENTER_FENCE_ONESHOT").IsActive());
    EXPECT_LT(Distance(Part("COLLISIONENTER_FENCE_ONESHOT").Position(), point), 0.01f);
}

TEST_F(VehicleEffect, ExhaustsSmokeDuringTheRaceAndAgainAfterAReset)
{
    const EffectTable& rivalEffects =
        AddKartWithVisuals(DqPlayerType::AI).Get<YxVehicleEffect>()->Table();
    Drive(0.3f);
    // Before the start the exhaust of a rival stays off; starting the race alone must turn it on,
    // as no ACCEL_ON is sent here.
    EXPECT_FALSE(rivalEffects.IsOn("ACCELON"));
    StartRace();
    Drive(0.3f);
    EXPECT_TRUE(rivalEffects.IsOn("ACCELON"));
    m_Kart.Notify(Event::ACCEL_OFF);
    Drive(0.3f);
    EXPECT_FALSE(IsOn("ACCELON"));
    // The exhaust was switched off by an event, and no ACCEL_ON follows. The reset itself must
    // bring the smoke back.
    m_Kart.Looks().ResetEffect();
    Drive(0.3f);
    EXPECT_TRUE(IsOn("ACCELON"));
}

TEST_F(VehicleEffect, KeyConsistsOfTheKnownWordsInAnObjectsName)
{
    SceneObject& car = SceneObject::Create("Car");
    for (const char* name : {"BOOSTON_Big_LEVEL1_Light", "BoostOn_Level2", "Plain",
                             "GOAL_SMOKESHOT", "GOAL_STREAMSHOT", "FLY_ONESHOT"})
        SceneObject::Create(name, &car).Add<YxNewEffect>();
    EffectTable table;
    table.Collect(car);
    // BOOSTON_Big_LEVEL1_Light becomes BOOSTON_LEVEL1, as Big and Light are not known words.
    // BoostOn_Level2 is recognised whatever its case but keeps its spelling, so BOOSTON_LEVEL2 is
    // not found.
    for (const char* key : {"BOOSTON_LEVEL1", "BoostOn_Level2", ""})
        EXPECT_TRUE(table.Has(key)) << key;
    EXPECT_FALSE(table.Has("BOOSTON_LEVEL2"));

    // No object here has the key LANDING, so switching it must change nothing.
    table.Switch("LANDING", true);
    table.PlayOneShot("GOAL");
    // With this entry set to 5, the one-shot for FLY must stay inactive when played. Of all the
    // objects, only GOAL_SMOKESHOT may be active at the end; GOAL_STREAMSHOT shares its key but is
    // not started by PlayOneShot.
    table.m_DicOptionalEffect["FLY_ONESHOT"] = 5;
    table.PlayOneShot("FLY");
    for (const SceneObject* effect : car.Children())
        EXPECT_EQ(effect->IsActive(), effect->Name() == "GOAL_SMOKESHOT") << effect->Name();
}

TEST_F(VehicleEffect, FlamesBurnUntilTheLastBoostEnds)
{
    StartRace();
    Drive(4);
    // The last number of a Booster is its duration: the gauge boost lasts 1 s and the zone boost 2
    // s. The checks fall at 0.5 s with both running, at 1.5 s with only the zone boost left, and
    // at 2.5 s with neither.
    m_Kart.m_Boosts.CoroutineSpeedUp(Booster{10, 10, 1}.Request(BOOST::GAUGE, 2));
    m_Kart.m_Boosts.CoroutineSpeedUp(Booster{10, 10, 2}.Request(BOOST::ZONE, 3));
    Drive(0.5f);
    for (const char* key : {"BOOSTON", "BOOSTON_LEVEL2_EXCELLENT", "BOOSTWIND", "BOOSTON_LEVEL3"})
        EXPECT_TRUE(IsOn(key)) << key;
    Drive(1);
    EXPECT_FALSE(IsOn("BOOSTON_LEVEL2_EXCELLENT") || IsOn("BOOSTWIND"));
    EXPECT_TRUE(IsOn("BOOSTON"));
    Drive(1);
    EXPECT_FALSE(IsOn("BOOSTON") || IsOn("BOOSTON_LEVEL3"));
}

TEST_F(VehicleEffect, EndOfOneBoostKeepsTheFlamesOfAnother)
{
    // In the first two rows both boosts have level 1 and the same flame, so the end of the shorter
    // one must not put it out. The other rows pair a levelled boost with a zone boost of level 0.
    const struct
    {
        BOOST longer, shorter;
        int longerLevel, shorterLevel;
        const char* flame;
    } cases[] = {{BOOST::DRIFT, BOOST::FLY, 1, 1, "BOOSTON_LEVEL1"},
                 {BOOST::FLY, BOOST::DRIFT, 1, 1, "BOOSTON_LEVEL1"},
                 {BOOST::FLY, BOOST::ZONE, 1, 0, "BOOSTON_LEVEL1"},
                 {BOOST::START, BOOST::ZONE, 1, 0, "BOOSTON_LEVEL1"},
                 {BOOST::DRIFT, BOOST::ZONE, 2, 0, "BOOSTON_LEVEL2"},
                 {BOOST::INSTANT, BOOST::ZONE, 1, 0, "BOOSTON_LEVEL1_EXCELLENT"}};
    StartRace();
    for (const auto& each : cases)
    {
        m_Kart.m_Boosts.CoroutineSpeedUp(Booster{10, 10, 1}.Request(each.longer, each.longerLevel));
        m_Kart.m_Boosts.CoroutineSpeedUp(
            Booster{10, 10, 0.3f}.Request(each.shorter, each.shorterLevel));
        // The boosts last 1 s and 0.3 s. At 0.6 s only the longer one still runs, and at 1.2 s
        // both are over, which also leaves the next row a kart without flames.
        Drive(0.6f);
        EXPECT_TRUE(IsOn(each.flame) && IsOn("BOOSTON")) << &each - cases;
        Drive(0.6f);
        EXPECT_FALSE(IsOn(each.flame) || IsOn("BOOSTON")) << &each - cases;
    }
}

TEST_F(VehicleEffect, EffectsWorkAgainAfterAResetAndAfterARush)
{
    m_Kart.Notify(Event::DRIFT_ON0);
    m_Kart.Looks().ResetEffect();
    EXPECT_FALSE(Part("DRIFT0_SMOKE_L").IsActive());
    // The same event comes twice with only a reset between. If the reset hid the smoke but the
    // effect still counted as on, it would not appear again.
    m_Kart.Notify(Event::DRIFT_ON0);
    EXPECT_TRUE(Part("DRIFT0_SMOKE_L").IsActive());

    m_Kart.Looks().TurnOnOffEffects(false);
    m_Kart.Notify(Event::ACCEL_ON);
    Drive(0.2f);
    EXPECT_EQ(ParticleCount(), 0);
    // Ends the drift before effects return, so drift smoke cannot account for the particles
    // counted below.
    m_Kart.Notify(Event::DRIFT_OFF);
    m_Kart.Looks().TurnOnOffEffects(true);
    Drive(0.2f);
    EXPECT_GT(ParticleCount(), 0);

    m_Kart.Notify(Event::STATE_ACTIVATED, {GameState::RECORD_TIME});
    // Checked without letting time pass: entering RECORD_TIME must remove the particles
    // immediately.
    EXPECT_EQ(ParticleCount(), 0);
}

TEST_F(VehicleEffect, GroundParticlesAppearOnlyAtSpeedAndDuringTheRace)
{
    // Sent only once, before the race. The kart must remember its ground, since the sand effect is
    // expected later, at speed, without another event.
    m_Kart.Notify(Event::GROUND_STONE_ON);
    Drive(0.3f);
    EXPECT_FALSE(IsOn("GROUNDEFFECT_SAND"));
    StartRace();
    ReachSpeed(m_Kart, 40);
    Drive(0.15f);
    EXPECT_TRUE(IsOn("GROUNDEFFECT_SAND"));
    m_Kart.Notify(Event::GROUND_OFF);
    m_Kart.Notify(Event::GROUND_WATER_ON);
    Drive(0.15f);
    EXPECT_FALSE(IsOn("GROUNDEFFECT_SAND"));
    EXPECT_TRUE(IsOn("GROUNDEFFECT_WATER"));
    // The kart has not left the water, so it is the change of state that must end the effect.
    m_Master.Enter(GameState::GOAL_IN);
    Drive(0.15f);
    EXPECT_FALSE(IsOn("GROUNDEFFECT_WATER"));
}

TEST_F(VehicleEffect, OnlyThePlayersCrashesAreHeardAndAsLoudAsTheyAreHard)
{
    const CrashSoundRecorder recorder;
    AddKartWithVisuals(DqPlayerType::AI).Notify(Event::COLLIDE, {CollisionEvent::C_DROP1});
    m_Kart.Notify(Event::COLLIDE, {CollisionEvent::C_DROP1});
    // Comparing the whole list also proves that the rival's drop, sent first, was not heard; it
    // would have added a second entry.
    EXPECT_EQ(recorder.impacts, std::vector{0.75f});

    AddFence({0, 0, 60}, {8, 0, 0});
    StartRace();
    // Keeps the highest speed so far, because the kart may already have been slowed by the fence
    // when the condition is next evaluated.
    float speed = 0;
    DriveUntil(
        [&] {
            return speed = std::max(speed, Length(m_Kart.Velocity())), recorder.impacts.size() > 1;
        });
    // Loudness is the speed as a share of the default top speed, capped at 1: a crash at half that
    // speed gives 0.5. Entry 0 is the drop from above, so the fence is entry 1.
    EXPECT_NEAR(recorder.impacts[1],
                std::min(MPSToKPH(speed) / m_Kart.m_Drive->m_MaxSpeedPerHourDefault, 1.0f), 0.05f);
}

TEST_F(VehicleEffect, SequencePlaysItsLastClipWhenStopped)
{
    // Set 0 is a sequence of start, idle and end clips. Set 1 mixes an entry without an animation
    // target with a usable one. Set 2 has a valid clip but no m_ObjEffectTarget.
    SceneObject& object = *Instantiate(Template::FromText(R"({ "name": "Sequence", "components": [
        { "type": "ClipPlayer", "m_Clips": [ "VehicleEffect/Aurora/Aurora" ] },
        { "type": "YxNewEffect", "m_ArrEffectInfo": [
          { "m_ObjEffectTarget": ".", "m_ListEffect": [ { "m_AniSequence": [
            { "m_Animation": ".", "m_AniName": "Aurora-Start" },
            { "m_Animation": ".", "m_AniName": "Aurora-Idle", "m_IsCross": true },
            { "m_Animation": ".", "m_AniName": "Aurora-End" } ] } ] },
          { "m_ObjEffectTarget": ".", "m_ListEffect": [ { "m_AniEach": [
            { "m_AniName": "Lost" }, { "m_Animation": ".", "m_AniName": "Aurora-End" } ] } ] },
          { "m_ListEffect": [ { "m_AniEach": [
            { "m_Animation": ".", "m_AniName": "Aurora-Start" } ] } ] } ] } ],
        "children": [ { "name": "Light" } ] })",
                                                          "Sequence"));
    YxNewEffect& effect = *object.Get<YxNewEffect>();
    const ClipPlayer& clips = *object.Get<ClipPlayer>();

    effect.PlayEffect2();
    EXPECT_FALSE(clips.IsPlaying()) << "a set without a target plays nothing";
    effect.PlayEffect0();
    EXPECT_TRUE(clips.IsPlaying("Aurora-Start"));
    // Even after 5 s the sequence waits in its idle clip; the last clip is held back until the
    // effect is stopped.
    Drive(5);
    EXPECT_TRUE(clips.IsPlaying("Aurora-Idle"));
    effect.StopEffect0();
    // Stopping plays Aurora-End once, about 0.5 s, and then nothing plays.
    EXPECT_NEAR(DriveUntil([&] { return !clips.IsPlaying(); }), 0.5f, 0.05f);
    Drive(0.1f);
    // The entry named Lost has no target and must not keep the next one from playing. Aurora-End
    // lasts about 0.5 s, so finding it still playing after 2 s means it repeats.
    effect.PlayEffect1();
    Drive(2);
    EXPECT_TRUE(clips.IsPlaying("Aurora-End")) << "the clip must loop";
}
