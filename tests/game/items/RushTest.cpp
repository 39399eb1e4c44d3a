/*
 * Sends cars through dragon, cloud and charge rushes, magnets and team boosts, and checks that
 * they stay on the road, last as long as they should and leave nothing behind. RushTest has the
 * helpers that start a rush and measure speed and distance from the middle of the road. RushTrack
 * generates a track of its own, which Build must write before Restart can load it. The tests place
 * the cars, start an effect, let the race run, and read the result from the cars and from m_Watch,
 * whose event counts add up within a race.
 */
#include "engine/particles/ParticleSystem.h"
#include "game/data/YxCSVDataPool.h"
#include "game/items/SkillCodes.h"
#include "game/patterns/magnetrush/YxPatternMagnetRush.h"
#include "game/patterns/rush/YxPatternLubuRush.h"
#include "tests/TemporaryContent.h"
#include "tests/game/items/StagedRace.h"
#include "tools/track/SceneFile.h"

using namespace engine;
using namespace game;

namespace
{
class RushTest : public StagedRace
{
protected:
    // Starts the item without a target and waits until its effects are visible, so that callers
    // can check them at once.
    void StartRush(int code, Car& user)
    {
        FireAtSelf(code, user);
        Run(0.1f);
    }
    // Lets the player use a rush item. `LubuRush` needs a target ahead, so the rival's distance is
    // set to infinity.
    void Rush(int code)
    {
        Rival().m_Progress.SetCurrentDistance(Infinity);
        Fire(code, Player(), {code == LubuRush ? &Rival() : &Player()});
    }
    // Expects the player to complete a lap in consecutive rushes, without a reset.
    void ExpectLap(int code)
    {
        // Without the other cars, nobody can hit or block the player on the way.
        RemoveFromRace({1, 2, 3});
        RunUntil(
            [&]
            {
                // Starts the next rush as soon as the last one is over. Firing during a rush would
                // overlap two of them.
                if (!Player().IsInRush())
                    Rush(code);
                // A stop ends the wait early with the lap still at 0, so the check below fails and
                // reports how far the car came. The 90 seconds limit a car that gets stuck without
                // stopping.
                return Player().m_Stops->m_OnStopState || Player().m_Progress->m_CurrentLap > 0;
            },
            90);
        EXPECT_EQ(Player().m_Progress->m_CurrentLap, 1)
            << "with " << code << " at " << DistanceDriven(Player());
    }
    static float Speed(const Car& car) { return car.m_Drive->m_CurrentSpeedPerHour; }
    // Compares the car with the point of the track's middle line at the same driven distance, so
    // it also grows if the car's position and its counted progress drift apart.
    float MetresOffMiddle(const Car& car) const
    {
        return Distance(YxGameGlobals::m_ScriptTrackM->PointInLap(DistanceDriven(car)).position,
                        car.BodyPosition());
    }
};

// A separate track, with bends to both sides and a jump.
class RushTrack : public RushTest
{
protected:
    // `members` is pasted into the plan's JSON after the list of jumps, so it must begin with a
    // comma if it isn't empty.
    void Build(const std::string& members = "")
    {
        std::vector<std::string> faults;
        const track::TrackPlan plan = track::ReadPlan(R"({ "width": 24, "points": [
            { "at": [0, 0, 0] }, { "at": [200, 0, 0], "radius": 47 },
            { "at": [200, 0, 94], "radius": 47 }, { "at": [90, 0, 94], "radius": 70 },
            { "at": [40, 0, 144], "radius": 70 }, { "at": [-5, 3, 144] }, { "at": [-45, 0.5, 144] },
            { "at": [-150, 0, 144], "radius": 70 }, { "at": [-150, 0, 0], "radius": 70 } ],
            "jumps": [ { "at": 80, "length": 14, "height": 1.1 } ])" +
                                                          members + "}",
                                                      faults);
        const track::RoadLine line(plan, faults);
        // Both the plan's reader and the road line add to the same list, so this one check covers
        // them both.
        ASSERT_EQ(faults, std::vector<std::string>());
        // Borrows the start film of the track named "Short", but not that track's models.
        track::TrackScene scene = track::BuildScene(plan, line, "Short");
        std::erase_if(scene.models,
                      [](const auto& each) { return each.second.starts_with("Tracks/Short"); });
        // The file name must match the track name set below, for the scene as well as for the
        // skill boxes. The latter file is an empty object, so it defines no boxes.
        m_Content.Write("Scenes/Rush.json", track::WriteScene(scene, true));
        m_Content.Write("Prefab/Ingame/Track_SkillBox/Rush.json", "{}");
        m_Settings.track = "Rush";
    }

private:
    TemporaryContent m_Content;
};
}    // namespace

TEST_F(RushTrack, CarriesThePlayerRoundEveryBendAndCountsTheLapOnce)
{
    Build();
    for (const int code : {Dragon, Cloud, LubuRush})
    {
        SCOPED_TRACE(code);
        Restart();
        RemoveFromRace({1, 2, 3});
        float fastest = 0;
        float widest = 0;
        int rushes = 0;
        // Drives 50 m beyond one lap, so that the car surely crosses the line and a lap counted
        // twice would show. The limit of 40 rushes ends the loop if the car makes no progress.
        for (; rushes < 40 && DistanceDriven(Player()) < m_Master->m_LapDistance + 50; ++rushes)
        {
            Rush(code);
            Run(0.05f);
            ASSERT_TRUE(Player().IsInRush() && Player().Looks().IsHidden());
            // Samples speed and position throughout the rush, because the extremes lie somewhere
            // in its middle and not at its end.
            ASSERT_TRUE(RunUntil(
                [&]
                {
                    fastest = std::max(fastest, Speed(Player()));
                    widest = std::max(widest, MetresOffMiddle(Player()));
                    return !Player().IsInRush();
                }));
            // The player must get the controls back after every single rush, not only after the
            // last.
            ASSERT_TRUE(Player().IsPlayerTypeLocal() && Player().m_Drive->m_EnableInputAll);
        }
        Run(0.3f);
        // The edge of the road is 12 m from its middle, so this limit keeps the car at least 2 m
        // inside.
        EXPECT_LT(widest, 10) << "the bends are 24 m wide";
        // Each rush causes this event once. A reset would cause it too and make the count exceed
        // the number of rushes.
        EXPECT_EQ(m_Watch->EventCount(Player(), Event::ANI_FORCE_DRIVE), rushes)
            << "the kart was reset";
        EXPECT_GT(fastest, Player().m_Drive->m_MaxSpeedPerHourDefault + 20);
        EXPECT_EQ(Player().m_Progress->m_CurrentLap, 1);
        ExpectEffectsToEnd();
    }
}

TEST_F(RushTrack, CrossesJumpsAndGapsWithoutAReset)
{
    // Cuts a gap of 15 m into the road, in addition to the jump that the track already has.
    Build(R"(, "stretches": [ { "from": 475, "to": 490, "gap": true } ])");
    Restart();
    ExpectLap(Dragon);
}

TEST_F(RushTest, RushesCompleteALapWithoutAResetOnRealTracks)
{
    for (const char* track : {"J_01", "J_04"})
        for (const int code : {Dragon, Cloud, LubuRush})
        {
            SCOPED_TRACE(track);
            m_Settings.track = track;
            // Each item needs a new race, because ExpectLap expects the lap count to start from 0.
            Restart();
            ExpectLap(code);
        }
}

TEST_F(RushTest, ComputerDriversKeepControlAndNormalSpeedInARush)
{
    Put(Rival(), 100);
    StartRush(Dragon, Rival());
    EXPECT_TRUE(Rival().m_Effects.IsGuardPattern() && Rival().m_PassThrough.IsActive());
    // The camera and the sounds belong to the player, so a rush of another car must not touch
    // them.
    EXPECT_FALSE(m_Watch->HasCameraState(eVehicleState::DRAGON) ||
                 m_Watch->IsPlaying(SOUND_FX::DRAGON_FLY));
    Run(1);
    // Here a rush may add less than 10 to the usual top speed, while the player's rushes must
    // exceed it by more than 20.
    EXPECT_LT(Speed(Rival()), Rival().m_Drive->m_MaxSpeedPerHourDefault + 10);
    ExpectEffectsToEnd();
    EXPECT_TRUE(Rival().IsPlayerTypeAI());
}

TEST_F(RushTest, PauseMutesARushAndStopsItsTimer)
{
    StartRush(Dragon, Player());
    EXPECT_TRUE(m_Watch->HasCameraState(eVehicleState::DRAGON) &&
                m_Watch->IsPlaying(SOUND_FX::DRAGON_FLY));
    m_Master->m_Pause.OnForcedPause(true);
    Run(5);
    EXPECT_FALSE(m_Watch->IsPlaying(SOUND_FX::DRAGON_FLY));
    m_Master->m_Pause.OnForcedPause(false);
    // Without the pause, the rush has now run for 0.1 + 2.7 = 2.8 s and must still be active. If
    // the timer had counted the 5 s of the pause, it would be long over. After another 0.4 s, at
    // 3.2 s, it must have ended.
    Run(2.7f);
    EXPECT_TRUE(Player().IsInRush() && m_Watch->IsPlaying(SOUND_FX::DRAGON_FLY));
    EXPECT_TRUE(m_Watch->IsEngineSilent());
    Run(0.4f);
    EXPECT_FALSE(Player().IsInRush());
}

TEST_F(RushTest, ResetEndsTheRushAndKeepsTheEngineSilent)
{
    StartRush(Dragon, Player());
    Player().m_Respawn.ForceReset();
    // At this moment the rush is already over but the reset isn't, so the silence must pass from
    // one to the other without a gap. The engine has to be back 0.35 s after the reset began.
    Run(0.15f);
    EXPECT_FALSE(Player().IsInRush());
    EXPECT_TRUE(m_Watch->IsEngineSilent());
    Run(0.2f);
    EXPECT_FALSE(m_Watch->IsEngineSilent());
    ExpectEffectsToEnd();
}

TEST_F(RushTest, ChargeThrowsOpponentsAndSparesMates)
{
    Put(Player(), 100);
    // The teammate stands between the player and the rival, so the charge meets both. The car in
    // slot 3 is 40 m behind the player and serves as the target that can't be charged at.
    Put(Teammate(), 106, 2);
    Put(Rival(), 110, -2);
    Put(Slot(3), 60);
    Run(0.3f);
    Fire(LubuRush, Player(), {&Slot(3)});
    Run(0.1f);
    EXPECT_FALSE(Find()) << "the aimed car is behind";

    Fire(LubuRush, Player(), {&Rival()});
    ASSERT_TRUE(RunUntil([&] { return Rival().m_SlowDowns->m_OnSlowDownState; }, 3));
    // A victim that was guarded would not have been thrown, so the guard must not reach it.
    EXPECT_FALSE(Rival().m_Effects.IsGuardPattern());
    ExpectEffectsToEnd();
    EXPECT_EQ(m_Watch->EventCount(Rival(), Event::ITEM_ANI_MISSILE_HIT2), 1);
    EXPECT_EQ(m_Watch->EventCount(Teammate(), Event::ITEM_ANI_MISSILE_HIT2), 0);
    // The three phases of the charge must each be announced exactly once. The attempt at the car
    // behind must not have added to them.
    for (const Event event :
         {Event::ITEM_LUBU_RUSH_START, Event::ITEM_LUBU_RUSH_IDLE, Event::ITEM_LUBU_RUSH_END})
        EXPECT_EQ(m_Watch->EventCount(Player(), event), 1);
}

TEST_F(RushTest, ChargeContinuesWhenItsVictimCancelsTheHit)
{
    for (const int escape : {Dragon, Cloud})
    {
        SCOPED_TRACE(escape);
        Put(Player(), 100);
        Put(Rival(), 110, -2);
        Run(0.3f);
        Fire(LubuRush, Player(), {&Rival()});
        Run(0.1f);
        const float start = m_World.Time().GameTime();
        // Waits until the charge has really caught the rival, because only then is there a hit to
        // cancel.
        ASSERT_TRUE(RunUntil([&] { return Find<YxPatternLubuRush_Hit>(); }, 3));
        FireAtSelf(escape, Rival());
        Run(0.1f);
        EXPECT_FALSE(Find<YxPatternLubuRush_Hit>());
        ASSERT_TRUE(RunUntil([&] { return !Player().IsInRush(); }, 5));
        // The clock was read 0.1 s after firing, so this means a charge of about 3 s in total:
        // losing its victim neither shortens nor extends it.
        EXPECT_NEAR(m_World.Time().GameTime() - start, 2.9f, 0.1f);
        ExpectEffectsToEnd();
    }
}

TEST_F(RushTest, ChargeContinuesAfterTheDriverIsRestored)
{
    // Puts the target so far ahead that the charge can't reach it during this test.
    Put(Rival(), 400);
    Run(0.3f);
    Fire(LubuRush, Player(), {&Rival()});
    Run(0.5f);
    const SceneObject& driver = *Player().Looks().Avatar();
    // Makes sure that the charge has moved the driver. Otherwise the check after the cancellation
    // would prove nothing.
    EXPECT_GT(Length(driver.LocalPosition()), 0.3f);
    // This puts the driver back into the seat but must leave the rush itself running.
    Find<YxPatternLubuRush>()->CanelLubuRush();
    Run(0.1f);
    EXPECT_LT(Length(driver.LocalPosition()), 0.01f);
    EXPECT_TRUE(Player().IsInRush());
    ExpectEffectsToEnd();
}

TEST_F(RushTest, PreloadedItemEffectsAffectNoCar)
{
    const LogCapture log;
    for (const int code : {Dragon, Cloud, LubuRush, Warp})
    {
        YxSkillItem& skill = *YxItemPool::Current()->Create(code, &Player());
        // Creates the effects without executing the item, as for loading them ahead of time. They
        // exist in the scene until Discard removes them, but must not start a rush.
        skill.ItemBase()->CreateAllItemEffect();
        EXPECT_TRUE(Find()) << code;
        Run(1.2f);
        skill.Discard();
        Run(0.1f);
        EXPECT_FALSE(Find() || Player().IsInRush()) << code;
    }
    ExpectEffectsToEnd();
    EXPECT_EQ(log.Text(), "");
}

TEST_F(RushTest, MissingSkillValuesHaveDefaultsExceptTheChargeSpeed)
{
    static std::deque<TagSkill> rows;    // must outlive the race, like the rows of the skill table
    const LogCapture log;
    // The number is how many of the skill's values are kept: none for Dragon, one for Cloud and
    // two for LubuRush.
    for (const auto& [code, pattern, values] :
         {std::tuple(Dragon, "DragonRide", 0), std::tuple(Cloud, "SonCloudRide", 1),
          std::tuple(LubuRush, "LubuCharge", 2)})
    {
        SCOPED_TRACE(pattern);
        // Checks that the items before this one logged nothing. As LubuRush comes last, the single
        // line expected at the end must be its own.
        EXPECT_EQ(log.Text(), "");
        Put(Player(), 20);
        // Shortens a copy, so the shared skill table stays intact for other tests. A deque is used
        // because adding a row doesn't move the earlier ones, to which items may still refer.
        TagSkill& row = rows.emplace_back(*YxCSVDataPool::Init().IfSkill.GetSkillTag(code));
        row.EffectInfos[0].IValue.resize(values);
        YxItemBase& item = *YxItemPool::Current()->Create(row, &Player())->ItemBase();
        YxPatternItemBase::Spawn<YxPatternItemBase>(
            Content::Load<Template>(std::string("Items/Patterns/") + pattern), &Player(), &Player(),
            item, {});
        item.ClearWhenDone();
        Run(1);
        // Without its speed, the charge must not begin, while the two other rushes run on their
        // defaults.
        EXPECT_EQ(Player().IsInRush(), code != LubuRush);
        EXPECT_GT(Speed(Player()), 100);
        ExpectEffectsToEnd();
    }
    EXPECT_EQ(log.Lines(), 1) << log.Text();
}

TEST_F(RushTest, IncompleteTemplatesAreLoggedOnceAndLeaveNoEffects)
{
    const LogCapture log;
    for (const std::string kind :
         {"YxPatternDragonRush", "YxPatternSonCloud", "YxPatternLubuRush", "YxPatternMagnetRush",
          "YxPatternWarpGateIn", "HbPatternWarpGateOut"})
    {
        SCOPED_TRACE(kind);
        // Remembers where the log ends, so that only the lines of the current template are
        // examined.
        const size_t before = log.Text().size();
        // The item only serves as the owner of the pattern, so the same one will do for all kinds.
        YxItemBase& item = *YxItemPool::Current()->Create(LubuRush, &Player())->ItemBase();
        // The template has the pattern component and nothing that it needs. Its name goes into the
        // log, for example "BareYxPatternSonCloud: the template has no", which shows which
        // template is meant.
        const auto bare = Template::FromText(R"({"name": "Bare)" + kind +
                                                 R"(", "components": [{"type": ")" + kind + "\"}]}",
                                             "test");
        YxPatternItemBase::Spawn<YxPatternItemBase>(bare, &Player(), &Player(), item, {});
        item.ClearWhenDone();
        Run(0.1f);
        EXPECT_EQ(m_Watch->Leftovers(), "");
        const std::string lines = log.Text().substr(before);
        EXPECT_NE(lines.find("Bare" + kind + ": the template has no"), std::string::npos);
        EXPECT_EQ(std::ranges::count(lines, '\n'), 1) << lines;
    }
}

TEST_F(RushTest, DaqiaoBoosterSpeedsTheTeamUpWithASoundOfItsOwn)
{
    // The teammate uses the skill, so the player's boost shows that it reaches the whole team.
    YxItemPool::Current()->Create(Daqiao, &Teammate())->Execute();
    Run(0.2f);
    EXPECT_TRUE(Player().m_Boosts.CheckBooster(BOOST::GAUGE) &&
                Teammate().m_Boosts.CheckBooster(BOOST::GAUGE));
    EXPECT_FALSE(Rival().m_Boosts.CheckBooster(BOOST::GAUGE));
    EXPECT_TRUE(m_Watch->IsPlaying(SOUND_FX::DAEGYO_BOOSTER_USE));
    Run(2.5f);
    // By now, 2.7 s after the start, the flag must be cleared. The petals are checked a second
    // later and must still be there, so they outlast the boost.
    EXPECT_FALSE(Player().m_Effects.m_OnSkillEffectDaegyoBoost);
    Run(1);
    EXPECT_GT(Player().Object().FindBelow("Petals")->Get<ParticleSystem>()->Count(), 0)
        << "its petals linger";
    ExpectEffectsToEnd();
}

TEST_F(RushTest, FuriousSpeedPlaysItsOwnSoundAndLaterBoostsTheUsualOne)
{
    YxItemPool::Current()->Create(SkillCode::FuriousSpeed, &Player())->Execute();
    Run(0.2f);
    EXPECT_TRUE(m_Watch->IsPlaying(SOUND_FX::SOGYO_INCRESE_UP));
    EXPECT_FALSE(m_Watch->IsPlaying(SOUND_FX::BOOSTER));
    // Leaves time for the first boost to end, so that the sound heard next comes from the nitro
    // alone.
    Run(5);
    FireAtSelf(Nitro, Player());
    Run(0.2f);
    EXPECT_TRUE(m_Watch->IsPlaying(SOUND_FX::BOOSTER));
}

TEST_F(RushTest, MagnetDragsThePlayerToACarAheadAndShovesItAside)
{
    // Spawns the magnet directly with the rival as its target, so the result depends only on
    // `lead`, the distance to the rival. A negative lead puts him behind the player.
    const auto throwMagnet = [&](float lead)
    {
        Put(Player(), 30);
        Put(Rival(), 30 + lead);
        YxItemBase& item = *YxItemPool::Current()->Create(MagnetRush, &Player())->ItemBase();
        const Handle magnet = YxPatternItemBase::Spawn<YxPatternMagnetRush>(
            Content::Load<Template>("Items/Patterns/MagnetRushThrow"), &Player(), &Rival(), item,
            {});
        item.ClearWhenDone();
        Run(1);
        return magnet;
    };
    // The rival may be shoved to either side, so both events are added up.
    const auto shoveCount = [&]
    {
        return m_Watch->EventCount(Rival(), Event::ITEM_DRAGON_RUSH_PUSH_ANIMATION_L) +
               m_Watch->EventCount(Rival(), Event::ITEM_DRAGON_RUSH_PUSH_ANIMATION_R);
    };
    RemoveFromRace({2, 3});
    // One rival is 20 m behind and the other only 6 m ahead. In neither case may the magnet still
    // be pulling after a second.
    for (const float lead : {-20.0f, 6.0f})
    {
        throwMagnet(lead);
        EXPECT_FALSE(Player().m_Effects.m_OnItemEffectMagnetRush) << lead;
        ExpectEffectsToEnd();
    }

    throwMagnet(20);
    EXPECT_TRUE(Player().m_Effects.m_OnItemEffectMagnetRush);
    EXPECT_TRUE(RunUntil([&] { return shoveCount() == 1; }, 3));
    Run(0.1f);
    EXPECT_FALSE(Player().m_Effects.m_OnItemEffectMagnetRush);
    ExpectEffectsToEnd();

    throwMagnet(40);
    // Takes the target out of the race after the magnet has been thrown. The effects must end even
    // though the player never reaches it.
    RemoveFromRace({1});
    ExpectEffectsToEnd();
}

TEST_F(RushTest, MagnetRushItemReportsAMissOnlyWithoutATarget)
{
    YxItemPool::Current()->Create(MagnetRush, &Player())->Execute();
    Run(1.5f);
    EXPECT_EQ(m_Watch->EventCount(Player(), Event::ITEM_ANI_RESULT_FAIL1), 1);
    YxSkillItem& aimed = *YxItemPool::Current()->Create(MagnetRush, &Player());
    aimed.AddTarget(Rival());
    aimed.Execute();
    ExpectEffectsToEnd();
    // The count includes the miss from before, so it stays at 1 if the aimed magnet reports none.
    EXPECT_EQ(m_Watch->EventCount(Player(), Event::ITEM_ANI_RESULT_FAIL1), 1);
}
