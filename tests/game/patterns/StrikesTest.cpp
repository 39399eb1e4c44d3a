/*
 * Throws strikes at the karts and checks when they hit, whom they hit and what stops them. The
 * chaser is the usual attacker and the player the usual victim, 30 m ahead of it. Local uses go
 * through Use, while ExecuteByNetwork passes on values as if they had been received, and some
 * patterns are spawned directly. Hits show up as events, as a loss of speed, or in the slot lists
 * that the HUD overrides fill. Event totals grow over a whole test, so loops compare them with a
 * count taken before the attack.
 */
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/widget/InterfaceRoot.h"
#include "game/patterns/aim/HbPatternLockedOn.h"
#include "game/patterns/aim/YxPatternCrossHairs.h"
#include "game/patterns/balloon/YxPatternBallon.h"
#include "game/patterns/binder/YxPatternBinder.h"
#include "game/patterns/hammer/YxPatternHammer.h"
#include "game/patterns/rock/YxPatternRockHit.h"
#include "game/patterns/shields/YxPatternGodShield.h"
#include "game/patterns/slipstream/HbPatternSlipstreamSpin.h"
#include "game/patterns/spike/YxPatternSpikeMissile.h"
#include "game/patterns/turtle/YxPatternTurtleThrow.h"
#include "game/triggers/HbTriggerRock.h"
#include "tests/game/patterns/StrikeRace.h"
#include "tests/game/vehicle/MutableState.h"

using namespace engine;
using namespace game;

class StrikesTest : public StrikeRace
{
protected:
    // Names no target, so the item picks one itself. m_Upgraded has to be set before Use.
    void ThrowHammer(bool isUpgraded)
    {
        YxItemBase& item = ItemOf(Attack("Hammer"), m_Chaser);
        item.m_Upgraded = isUpgraded;
        item.Use();
    }
    // Spawns the binder directly, so the use packet is given to the item first: it carries the
    // target's answer, which decides whether the binder is reflected.
    void ThrowBinder(TargetResponse answer = TargetResponse::None)
    {
        YxItemBase& item = ItemOf(Attack("BindTarget"), m_Chaser);
        item.SetPacketSkillUse({0, uint8_t(m_Chaser.m_PlayerSlot), {At(m_Player, 50, answer)}});
        YxPatternItemBase::Spawn_CallBack<YxPatternBinder>(LoadPattern("Binder"), &m_Chaser,
                                                           &m_Player, item, {},
                                                           {&item, &YxItemBase::Activate_Local});
        item.ClearWhenDone();
    }
    // The outcomes are used up in order, one per attack: 1 blocks and 0 lets the attack through.
    // With {0, 1} the first hammer hits and the second is stopped.
    void TieBalloon(std::vector<float> outcomes)
    {
        YxPatternBallon::Spawn(LoadPattern("BallonFloating"), &m_Player, 8, 0, outcomes);
    }

    void SetAttackState(const Car& car, const TagSkill&) override
    {
        m_Victims.push_back(car.m_PlayerSlot);
    }
    void SetItemHitIcon(int slot, const TagSkill&) override { m_HitTeammates.push_back(slot); }

    std::vector<int> m_Victims;         // slots hit by the player
    std::vector<int> m_HitTeammates;    // slots hit in the player's own team
};

TEST_F(StrikesTest, BinderAndTurtleFadeIntoTheirFlight)
{
    // The model must start small and grow: below 0.2 of its size after 0.05 s, and above 0.4 after
    // 0.35 s. The pattern therefore has to be passed in right after its launch.
    const auto expectToGrow = [&](const SceneObject& model)
    {
        Drive(0.05f);
        EXPECT_LT(model.LocalScale().x, 0.2f);
        Drive(0.3f);
        EXPECT_GT(model.LocalScale().x, 0.4f);
    };
    ThrowBinder();
    expectToGrow(*Find<YxPatternBinder>()->Object().FindBelow("Rope"));
    Use(Attack("Turtle"), m_Chaser, {At(m_Player)});
    DriveUntil([&] { return Count<YxPatternTurtleThrow>() > 0; });
    expectToGrow(*Find<YxPatternTurtleThrow>()->Object().FindBelow("Saucer"));
    ExpectCleanEnd();
}

TEST_F(StrikesTest, EachDefenceStopsOnlyTheRightAttacks)
{
    using Act = std::pair<std::string, std::function<void()>>;
    // The attacks and defences below capture these two by reference. A defence can thus change the
    // answer that the following attack sends, or keep a flag set until the pass ends.
    TargetResponse answer = TargetResponse::None;
    Hold protection;
    const Act attacks[] = {
        {"hammer", [&] { ThrowHammer(false); }},
        {"upgraded hammer", [&] { ThrowHammer(true); }},
        {"turtle", [&] { Use(Attack("Turtle"), m_Chaser, {At(m_Player, 50, answer)}); }},
        {"spikes", [&] { Use(Attack("SpikeMissile"), m_Chaser, {At(m_Player)}); }},
        {"binder", [&] { ThrowBinder(answer); }},
        {"spin", [&] {
             HbPatternSlipstreamSpin::Spawn(LoadPattern("SlipstreamWhirl"), &m_Chaser, &m_Player);
         }}};
    const Act defences[] = {
        {"none", [] {}},
        {"guard", [&] { Use(Row(5, "Guard", Effect::shield, 5), m_Player, {At(m_Player)}); }},
        {"god shield", [&] { Use(Defence("GodShield"), m_Player); }},
        {"rush", [&] { protection = m_Player.m_Effects.m_OnItemEffectDragonRush.Take(); }},
        {"invisible", [&] { protection = m_Player.m_Effects.m_bIsInvisible.Take(); }},
        {"balloon", [&] { TieBalloon({1}); }},
        {"mirror", [&] { answer = TargetResponse::Reflect; }}};
    // Balloons stop just the two hammers, and a mirror just the turtle and the binder. The other
    // defences stop everything but spikes, and against those only the rush helps.
    const auto getsThrough = [](const std::string& attack, const std::string& defence)
    {
        if (defence == "balloon")
            return !attack.ends_with("hammer");
        if (defence == "mirror")
            return attack != "turtle" && attack != "binder";
        return defence == "none" || (attack == "spikes" && defence != "rush");
    };

    for (const auto& [attack, attacking] : attacks)
        for (const auto& [defence, defending] : defences)
        {
            SCOPED_TRACE(attack + " against " + defence);
            // Keeps the karts on the plain.
            for (const auto& car : m_Master.Vehicles())
                car->Object().SetPosition(car->BodyPosition() * glm::vec3(1, 1, 0) +
                                          glm::vec3(0, 0, 30 * -car->m_PlayerSlot));
            const int successes = EventCount(Event::ITEM_ANI_RESULT_SUCCESS1);
            defending();
            // Gives the defence time to start, and lets the speed be read before the attack.
            Drive(0.1f);
            const float speed = SpeedOf(m_Player);
            attacking();
            // The kart counts as hit if it loses more than 10 from its earlier speed. The lowest
            // value within 4.5 s is taken, because it may have recovered by the end.
            const bool isSlowed = LowestSpeedWithin(4.5f, m_Player) < speed - 10;
            EXPECT_EQ(isSlowed, getsThrough(attack, defence));
            // A spike missile also hits an invisible car, but doesn't count that as a success.
            const bool isReported = isSlowed && defence != "invisible";
            EXPECT_EQ(EventCount(Event::ITEM_ANI_RESULT_SUCCESS1) - successes, isReported);
            // Undoes the defence before the next pass, or the protection would also work against
            // the following attack. The rotation is reset too, so that the kart drives straight
            // ahead again.
            protection = {};
            answer = TargetResponse::None;
            m_Player.Object().SetRotation(NoRotation);
            Drive(1);
            ExpectCleanEnd();
        }
}

TEST_F(StrikesTest, ResetKartStaysPassThroughWhenItsSpikeHitEnds)
{
    Use(Attack("SpikeMissile"), m_Chaser, {At(m_Player)});
    DriveUntil([&] { return EventCount(Event::ITEM_ANI_MISSILE_HIT2) > 0; });
    Drive(1);
    m_Player.m_Respawn.ForceReset();
    Drive(0.3f);
    // The end of the spike hit falls into this wait and must not switch off the pass-through that
    // the reset has started. That one lasts about 2.25 s in total, 0.3 s of which have passed.
    EXPECT_NEAR(DriveUntil([&] { return !m_Player.m_PassThrough.IsActive(); }), 1.95f, 0.1f);
}

TEST_F(StrikesTest, HammerFallsOnTheNextOpponentAheadOnTime)
{
    // The player joins the chaser's team and the leader leaves it. The hammer must now skip the
    // player, although it is the nearest kart ahead.
    m_Player.m_Team = DqTeamColor::RED;
    m_Leader.m_Team = DqTeamColor::BLUE;
    ThrowHammer(false);
    Drive(1.5f);
    Pause(3);
    EXPECT_EQ(Find()->TargetVehicle(), &m_Leader);
    // The 3 s pause doesn't count. The strike comes 2.15 s after the throw, so about 0.65 s are
    // left to drive.
    EXPECT_NEAR(1.5f + DriveUntil([&] { return EventCount(Event::ITEM_HAMMER_HITTED) > 0; }),
                0.6f + 0.4f + 1.15f, 0.15f);
    EXPECT_TRUE(std::ranges::any_of(Find<YxPatternHammer>()->Object().GetAllInSubtree<Renderer>(),
                                    &Renderer::IsRunning))
        << "the hammer is invisible";
    Drive(0.5f);
    EXPECT_LT(m_Leader.m_Chassis->m_MainRoot->LocalScale().y, 0.7f);
    ExpectCleanEnd();
    // Compared exactly: the flattened kart must get its full height back, not just come close to
    // it.
    EXPECT_EQ(m_Leader.m_Chassis->m_MainRoot->LocalScale().y, 1);
}

TEST_F(StrikesTest, HammerGrowsOutOfItsUsersKart)
{
    ThrowHammer(false);
    DriveUntil([&] { return Find() != nullptr; });
    Drive(0.1f);
    // The arm is checked at 0.1 s and again at 0.4 s, so a hammer that appears at full size fails
    // here.
    EXPECT_LT(Find()->Object().FindBelow("Arm")->LocalScale().x, 0.25f);
    Drive(0.3f);
    EXPECT_GT(Find()->Object().FindBelow("Arm")->LocalScale().x, 0.5f);
    ExpectCleanEnd();
}

TEST_F(StrikesTest, HudMarksThePlayersVictimsAndHitTeamMembers)
{
    ItemOf(Attack("Hammer"), m_Player).Use();
    ThrowHammer(false);
    ExpectCleanEnd();
    // The chaser's hit on the player must not appear here, as this list holds just the player's
    // own victims. It goes into the other list, since the player belongs to its own team.
    EXPECT_EQ(m_Victims, std::vector{m_Leader.m_PlayerSlot});
    EXPECT_EQ(m_HitTeammates, std::vector{m_Player.m_PlayerSlot});
}

TEST_F(StrikesTest, FastHammerFliesInHalfTheTimeAndStrikesAtTheEndOfItsSwing)
{
    ItemOf(Attack("Hammer"), m_Chaser)
        .ExecuteByNetwork(&m_Chaser, &m_Player, std::array{0.0f, 1.0f});
    // The flight takes 0.3 s where the normal hammer needs 0.6 s, which brings the strike to 1.7 s
    // after the throw.
    EXPECT_NEAR(DriveUntil([&] { return EventCount(Event::ITEM_HAMMER_HITTED) > 0; }),
                0.3f + 0.4f + 1, 0.15f);
    ExpectCleanEnd();
}

TEST_F(StrikesTest, BlockedHammerThrowsSparksAboveTheKart)
{
    Hold guard = m_Player.m_Effects.m_OnItemEffectGuard.Take();
    ThrowHammer(false);
    const SceneObject* sparks = nullptr;
    // Finding the sparks isn't enough: their parent must be the kart itself, or the local height
    // checked below would be relative to another object.
    const auto areSetOff = [&]
    {
        sparks = m_Player.Object().FindBelow("Blocked");
        return sparks && sparks->Parent() == &m_Player.Object();
    };
    DriveUntil(areSetOff);
    // Runs the search again, and keeps a wait that ended without sparks from leading to a null
    // pointer below.
    ASSERT_TRUE(areSetOff());
    EXPECT_NEAR(sparks->LocalPosition().y, 1.8f, 0.01f);
    guard = {};
    ExpectCleanEnd();
}

TEST_F(StrikesTest, HammerFailsWithoutATargetOrItsReceivedValues)
{
    // The leader has nobody ahead, so no hammer appears. The next attempt has a target but brings
    // one value where two are needed.
    Use(Attack("Hammer"), m_Leader);
    EXPECT_FALSE(Find());
    ItemOf(Attack("Hammer"), m_Chaser).ExecuteByNetwork(&m_Chaser, &m_Player, std::array{1.0f});
    EXPECT_FALSE(Find());
    ItemOf(Attack("Hammer"), m_Mate).ExecuteByNetwork(&m_Mate, &m_Leader, std::array{0.0f, 1.0f});
    Drive(0.2f);
    // These two hammers lose their targets on the way: one kart is switched off, the other
    // finishes the race.
    m_Leader.Object().SetActive(false);
    ThrowHammer(true);
    m_Player.m_Progress.SetFinished();
    ExpectCleanEnd();
    // Four attempts were made; three of them report a failure, and none may report a success.
    EXPECT_EQ(EventCount(Event::ITEM_ANI_RESULT_FAIL1), 3);
    EXPECT_EQ(EventCount(Event::ITEM_ANI_RESULT_SUCCESS1), 0);
}

TEST_F(StrikesTest, OldestBalloonDecidesWhetherToBlockAndTheOthersMoveUp)
{
    TieBalloon({0, 1});
    TieBalloon({1});
    TieBalloon({1});
    Drive(0.1f);
    // A reference to the kart's live list, so it shrinks when a balloon bursts. The oldest balloon
    // is at index 0.
    const auto& balloons = m_Player.m_Patterns->m_ListItemAffectedBallon;
    EXPECT_NEAR(balloons[1]->Object().LocalPosition().y, 0.6f, 0.001f);
    // The oldest balloon lets the first hammer through, so three remain and one success is
    // counted. Its second outcome blocks the next hammer and costs the balloon, which leaves two.
    for (const size_t left : {3u, 2u})
    {
        ThrowHammer(false);
        Drive(2.5f);
        ASSERT_EQ(balloons.size(), left);
    }
    EXPECT_EQ(EventCount(Event::ITEM_ANI_RESULT_SUCCESS1), 1);
    EXPECT_TRUE(m_Sounds.contains(SOUND_FX::BALLON_BOOM));
    // The second balloon has moved up to index 0 and must have taken over the place that belongs
    // to it.
    EXPECT_NEAR(balloons[0]->Object().LocalPosition().x, -0.2f, 0.001f);
    ExpectCleanEnd();
}

// The hammer's user sends the random number, so that all devices see the same result.
TEST_F(StrikesTest, BalloonBlocksAHammerIfTheRollIsBelowItsChance)
{
    for (const int roll : {0, 100, 49, 50, 20, 80})
    {
        // The empty list leaves the decision to the roll. With a chance of 0.5, a roll of 49
        // blocks and bursts the balloon, while 50 is no longer below the limit and leaves it tied.
        YxPatternBallon::Spawn(LoadPattern("BallonFloating"), &m_Player, 4, 0.5f, {});
        Use(Attack("Hammer"), m_Chaser, {At(m_Player, roll)});
        Drive(2.5f);
        EXPECT_EQ(m_Player.m_Patterns->m_ListItemAffectedBallon.empty(), roll < 50) << roll;
        ExpectCleanEnd();
    }
}

TEST_F(StrikesTest, ReceivedOutcomesUpdateTheNewestBalloonOrCreateARemoteOne)
{
    const auto receive = [&](Car& car) {
        ItemOf(Defence("Ballon"), car).ExecuteByNetwork(&car, nullptr, std::array{0.0f, 1.0f});
    };
    TieBalloon({1});
    Drive(0.1f);
    receive(m_Player);
    // The mate has no balloon yet and is now driven by another device, so the received outcomes
    // must create one. The player's balloon is updated instead, which makes two in total.
    m_Mate.m_IsLocalSimulate = false;
    receive(m_Mate);
    Drive(0.1f);
    EXPECT_EQ(Count<YxPatternBallon>(), 2);
    for (Car* const car : {&m_Player, &m_Mate})
        for (const bool blocks : {false, true})
            EXPECT_EQ(car->m_Patterns.IsGuardBallonItem(0, 0), blocks);
    ExpectCleanEnd();
}

TEST_F(StrikesTest, SpinItemNeedsASlipstreamOrANamedTarget)
{
    // The chaser has no slipstream target yet, and the second call names a target but brings no
    // values. Neither may spin anyone.
    Use(Attack("SlipstreamSpin"), m_Chaser);
    ItemOf(Attack("SlipstreamSpin"), m_Chaser).ExecuteByNetwork(&m_Chaser, &m_Player, {});
    Drive(0.1f);
    EXPECT_EQ(EventCount(Event::ITEM_SLIPSTREAM_SPIN_HITTED), 0);

    ItemOf(Attack("SlipstreamSpin"), m_Chaser)
        .ExecuteByNetwork(&m_Chaser, &m_Player, std::array{0.0f});
    // Now the item used locally has a slipstream to follow, to the leader. The player has been
    // named as a target by the call before it, this time with a value.
    MutableState(m_Chaser.m_SlipStream).m_SlipStreamTarget = m_Leader;
    Use(Attack("SlipstreamSpin"), m_Chaser);
    Drive(0.1f);
    for (const Car* const spun : {&m_Player, &m_Leader})
    {
        EXPECT_EQ(spun->m_Effects.m_SlipStreamSpinTarget.Get(), &m_Chaser);
        EXPECT_TRUE(spun->m_SlowDowns->m_OnSlowDownState);
    }
    ExpectCleanEnd();
}

TEST_F(StrikesTest, SpikeMissileHoversThenDropsAndTriggersTheCurse)
{
    GiveFollowUpCurse(m_Chaser);
    // Two targets are given, but one missile is expected, and it goes for the first. The player's
    // Reflect answer must not turn it away.
    Use(Attack("SpikeMissile"), m_Chaser, {At(m_Player, 50, TargetResponse::Reflect), At(m_Mate)});
    Drive(0.5f);
    ASSERT_EQ(Count<YxPatternSpikeMissile>(), 1);
    const glm::vec3 above = Find()->Object().Position();
    Drive(0.8f);
    // While it hovers, the missile must not move at all, so the positions are compared exactly.
    // The hit follows about 1.9 s after the use.
    EXPECT_EQ(Find()->Object().Position(), above);
    EXPECT_EQ(m_Markers.size(), 1u);
    EXPECT_NEAR(DriveUntil([&] { return Find<YxPatternSpikeMissile_Hit>(); }), 0.6f, 0.12f);
    ExpectEverFasterBlinks();
    ExpectCleanEnd();
    EXPECT_EQ(EventCount(Event::ITEM_ANI_MISSILE_HIT2), 1);
    EXPECT_EQ(CurseRecorder::s_TargetSlots, std::vector{m_Player.m_PlayerSlot});

    Use(Attack("SpikeMissile"), m_Player, {At(m_Mate)});
    Use(Attack("SpikeMissile"), m_Player, {At(m_Leader)});
    // At 1.6 s both missiles are still before their hit. One target then disappears, yet each
    // missile that started must send its end event.
    Drive(1.6f);
    m_Leader.Object().SetActive(false);
    ExpectCleanEnd();
    EXPECT_EQ(EventCount(Event::ITEM_SPIKE_MISSILE_END), EventCount(Event::ITEM_SPIKE_MISSILE));
}

TEST_F(StrikesTest, BinderHoldsForItsTimeAndFadesOrIsCancelled)
{
    ThrowBinder();
    DriveUntil([&] { return Find()->CurrentState() == State::ACTIVATE; });
    // The 5 s count from the moment the binder takes hold, not from the throw.
    EXPECT_NEAR(DriveUntil([&] { return Find()->CurrentState() == State::DISAPEAR; }), 5, 0.1f);
    Drive(0.2f);
    // The fade is about half done after 0.2 s.
    EXPECT_NEAR(Find()->Object().GetInSubtree<MeshRenderer>()->SharedMaterial()->GetColour().a,
                0.5f, 0.15f);
    ExpectCleanEnd();

    ThrowBinder();
    Drive(2);
    m_Player.m_Patterns.StopNowAffectedPatternALL();
    Drive(0.05f);
    // A cancelled binder skips the fade and is gone almost at once.
    EXPECT_FALSE(Find());
    ExpectCleanEnd();
}

TEST_F(StrikesTest, RockStopsTheCarAndCancelsItsActiveItems)
{
    Use(Guard(), m_Player, {At(m_Player)});
    Drive(0.1f);
    HbTriggerRock::SpawnHit(LoadPattern("RockHit"), &m_Player,
                            SceneObject::Create("Rock").Add<HbTriggerRock>());
    Drive(0.5f);
    // The 20 s guard neither keeps the rock off nor survives it.
    EXPECT_FALSE(m_Player.m_Effects.m_OnItemEffectGuard);
    EXPECT_TRUE(m_Player.m_Effects.m_OnTriggerRock);
    EXPECT_LT(m_Player.m_Chassis->m_MainRoot->LocalScale().y, 0.7f);
    // With the 0.5 s already driven, the kart stands still for about 3 s.
    EXPECT_NEAR(DriveUntil([&] { return !m_Player.m_Stops->m_OnStopState; }), 2.5f, 0.1f);
    ExpectCleanEnd();
}

TEST_F(StrikesTest, TemplateWithoutItsClipEndsAtOnce)
{
    // Must exist before the throw, so that the message about the clip is caught.
    const LogCapture log;
    // This template has the hammer component but no clips to play. Without a clip the pattern
    // could wait forever for its end, so it has to give up and clear itself away.
    const auto bare = Template::FromText(
        R"({"name": "Bare", "components": [{"type": "YxPatternHammer"}]})", "test");
    YxItemBase& item = ItemOf(Attack("Hammer"), m_Chaser);
    YxPatternHammer::Throw(bare, item, m_Chaser, m_Player, 0);
    item.ClearAll();
    ExpectCleanEnd();
    EXPECT_EQ(EventCount(Event::ITEM_HAMMER_HITTED), 0);
    EXPECT_TRUE(log.Has("clip HammerFlyF1")) << log.Text();
}

TEST_F(StrikesTest, LockOnMarkerPlaysItsSoundBeforeItAppears)
{
    // The handle turns empty when the marker is destroyed, which the last wait relies on.
    const Handle<HbPatternLockedOn> marker =
        HbPatternLockedOn::Spawn(LoadPattern("LockedOn"), &m_Leader, 1);
    Drive(0.1f);
    EXPECT_TRUE(m_Sounds.contains(SOUND_FX::MISSLE_WARNNING));
    const Renderer& sight = *marker->Object().GetInSubtree<MeshRenderer>();
    // The sound already plays at 0.1 s, while the sight appears about 0.4 s after the spawn. The 1
    // s passed to Spawn counts from that appearance.
    EXPECT_NEAR(DriveUntil([&] { return sight.IsEnabled(); }), 0.3f, 0.07f);
    EXPECT_NEAR(DriveUntil([&] { return !marker; }), 1, 0.07f);
    EXPECT_FALSE(m_Sounds.contains(SOUND_FX::MISSLE_WARNNING));
}

TEST_F(StrikesTest, ReticleLocksOntoItsTargetAndReturnsToIdle)
{
    using Aim = YxPatternCrossHairs::State;
    // Registers itself as the race camera for the length of this test. The camera member is
    // created before the constructor body runs, so it exists by the time others can ask for it.
    struct View : RaceCamera
    {
        View() { YxGameGlobals::Use(this); }
        ~View() override { YxGameGlobals::Use(static_cast<RaceCamera*>(nullptr)); }
        engine::Camera* VehicleCamera() const override { return &camera; }
        engine::Camera& camera = SceneObject::Create("Camera").Add<engine::Camera>();
    } view;
    Attach(view.camera.Object(), &m_Player);
    view.camera.Object().SetLocalPosition({0, 2, -5});
    auto& reticle = SceneObject::Create("Reticle").Add<YxPatternCrossHairs>();
    // Measures the gap on the screen as a fraction of its size: the reticle's position is divided
    // by the screen size to match viewport coordinates, and the depth is dropped.
    const auto gapTo = [&](const glm::vec3& point)
    {
        return glm::distance(glm::vec2(view.camera.WorldToViewport(point)),
                             glm::vec2(reticle.Object().LocalPosition()) /
                                 InterfaceRoot::ScreenSizeFor(reticle.Object()));
    };

    reticle.SetNextState(Aim::IDLE);
    reticle.m_TargetObject = m_Leader.Object();
    Drive(0.5f);
    EXPECT_EQ(reticle.GetState(), Aim::LOCK_ON);
    EXPECT_LT(gapTo(m_Leader.BodyPosition()), 0.01f);

    m_Leader.Object().Destroy();
    Drive(0.5f);
    EXPECT_EQ(reticle.GetState(), Aim::IDLE);
    // Without a target the reticle returns to a point 25 m ahead of the player's kart.
    EXPECT_LT(gapTo(m_Player.BodyPosition() + m_Player.Object().ForwardDirection() * 25.0f), 0.01f);
}

TEST_F(StrikesTest, BindingShotFailsWithoutATargetAndOnAPlayerJustHit)
{
    // Compares the count before and after, so earlier failures don't matter. The 2 s drive also
    // lets time pass between the shots.
    const auto fails = [&](Car* target)
    {
        const int before = EventCount(Event::ITEM_ANI_RESULT_FAIL1);
        YxItemBase& item = ItemOf(Attack("BindTarget"), m_Chaser);
        if (target)
            item.AddTarget(*target);
        item.Use();
        Drive(2);
        return EventCount(Event::ITEM_ANI_RESULT_FAIL1) > before;
    };
    // Marks the player as hit right now. The first shot comes too early and fails; the second
    // follows 2 s later, when the player can be bound again.
    m_Player.m_Effects.m_ItemLastTimeAffected = float(m_World.Time().GameTime());
    EXPECT_TRUE(fails(&m_Player));
    EXPECT_FALSE(fails(&m_Player));
    EXPECT_TRUE(fails(nullptr));
    ItemOf(Attack("BindTarget"), m_Chaser).ExecuteByNetwork(&m_Chaser, &m_Player, {});
    ExpectCleanEnd();
}
