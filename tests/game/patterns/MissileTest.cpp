/*
 * Follows missiles from firing through the chase to the hit, the stun and the removal of what they
 * leave. The chaser usually fires at the player, whom the constructor places 40 units ahead of it.
 * DriveUntilChase brings a missile into its CONNECTION state and DriveUntilStruck returns how long
 * it took until the car was stopped, so tests can interfere at a known stage or compare times. The
 * warning markers, blink times and sounds come from the fixture, which records them.
 */
#include "engine/particles/ParticleSystem.h"
#include "game/patterns/hammer/YxPatternHammerStun.h"
#include "game/patterns/missile/YxPatternMissile.h"
#include "game/patterns/missile/YxPatternMissileHit.h"
#include "tests/game/patterns/PatternRace.h"

using namespace engine;
using namespace game;

class MissileTest : public PatternRace
{
protected:
    // The base constructor has already started the race and driven for a while, so the distance is
    // set from where the chaser is now.
    MissileTest() { m_Player.Object().SetPosition(m_Chaser.BodyPosition() + Forward * 40.0f); }

    float DriveUntilStruck(const Car& car)
    {
        return DriveUntil([&] { return car.m_Stops->m_OnStopState; }, 6);
    }
    void DriveUntilChase()
    {
        // Find is checked first because there may be no missile yet in the first frames.
        DriveUntil([&] { return Find() && Find()->CurrentState() == State::CONNECTION; }, 2);
        Drive(0.1f);
    }
};

TEST_F(MissileTest, HitsAndStopsItsTargetAndTriggersTheFollowUpCurse)
{
    GiveFollowUpCurse(m_Chaser);
    Use(Missile(), m_Chaser, {At(m_Player)});
    Drive(0.5f);
    // In the user's local space a positive z lies ahead of the car.
    EXPECT_GT(m_Chaser.Object().PointToLocal(Find()->Object().Position()).z, 0)
        << "the user has overtaken the missile";
    DriveUntilChase();
    EXPECT_EQ(m_Markers.size(), 1u);
    EXPECT_TRUE(m_Sounds.contains(SOUND_FX::MISSILE_FLY_WARNING));

    EXPECT_LT(DriveUntilStruck(m_Player), 1.7f)
        << "the missile must hit on contact, before the chase ends";
    EXPECT_TRUE(m_Markers.empty());
    ExpectEverFasterBlinks();
    EXPECT_TRUE(m_Player.Object().FindBelow("Explosion")->Get<ParticleSystem>()->IsAlive());
    EXPECT_EQ(EventCount(Event::ITEM_ANI_RESULT_SUCCESS1), 1);

    Drive(1);
    Pause(5);
    // One second has passed since the hit, so the effects last about 2.5 seconds of race time. The
    // 5 paused seconds must not count.
    EXPECT_NEAR(DriveUntil([&] { return !Find(); }), 1.5f, 0.1f);
    EXPECT_TRUE(m_Sounds.contains(SOUND_FX::MISSILE_EXPLOSION));
    EXPECT_EQ(EventCount(Event::ITEM_ANI_MISSILE_HIT1), 1);
    EXPECT_EQ(EventCount(Event::ITEM_CANCEL), 1);
    // The passive skill given to the chaser must curse the struck car, and do so once.
    EXPECT_EQ(CurseRecorder::s_TargetSlots, std::vector{m_Player.m_PlayerSlot});
    ExpectCleanEnd();
}

TEST_F(MissileTest, HitsEvenADistantTargetWhenTheChaseTimeEnds)
{
    m_Leader.Object().SetPosition({0, 0.1f, 1500});
    Use(Missile(), m_Player, {At(m_Leader)});
    Drive(0.6f);
    const glm::vec3 positionBeforePause = Find()->Object().Position();
    Pause(3);
    EXPECT_EQ(Find()->Object().Position(), positionBeforePause);
    // The missile needs 2.9 seconds of race time in all. Of these, 0.6 passed before the pause, so
    // about 2.3 remain; the 3 paused seconds don't shorten them. At a distance of 1500 it can't
    // hit by contact, so the end of the chase has to decide.
    EXPECT_NEAR(0.6f + DriveUntilStruck(m_Leader), 0.4f + 0.5f + 2, 0.15f);
    EXPECT_TRUE(m_Sounds.contains(SOUND_FX::MISSLE_FIRE));
    EXPECT_FALSE(m_Sounds.contains(SOUND_FX::MISSILE_EXPLOSION))
        << "only the victim hears the explosion";
}

TEST_F(MissileTest, SecondMissileKeepsItsSoundWhenTheFirstHits)
{
    Use(Missile(), m_Chaser, {At(m_Player)});
    Drive(0.15f);
    Use(Missile(), m_Chaser, {At(m_Player)});
    DriveUntilStruck(m_Player);
    // The first missile is gone by now, so Find returns the second, fired 0.15 seconds later.
    // Stopping the first one's sound must not silence it.
    ASSERT_EQ(Find<YxPatternMissile>()->CurrentState(), State::CONNECTION);
    EXPECT_TRUE(m_Sounds.contains(SOUND_FX::MISSILE_ON_FIRE));
    ExpectCleanEnd();
}

TEST_F(MissileTest, CurvesAwayIfFiredWithoutATargetOrAtATeamMate)
{
    // An empty target and a team-mate are treated alike: the missile is launched, but it goes to
    // FAIL and reports one failure per round.
    for (const Target target : {Target{}, At(m_Mate)})
    {
        Use(Missile(), m_Player, {target});
        Drive(1.5f);
        ASSERT_TRUE(Find());
        EXPECT_EQ(Find()->CurrentState(), State::FAIL);
        ExpectCleanEnd();
    }
    EXPECT_EQ(EventCount(Event::ITEM_MISSILE_HITTED), 0);
    EXPECT_EQ(EventCount(Event::ITEM_ANI_RESULT_FAIL1), 2);
}

TEST_F(MissileTest, FiresOneMissilePerTargetUpToTheItemsLimit)
{
    // Use would create and fire the item in one go. Here the item is created by hand, since it has
    // to lose its upgrade before it is executed.
    YxSkillItem& item = *m_Pool.Create(Missile(), &m_Player);
    item.ItemBase()->UnUpgrade();
    item.Execute_RsNet({Packet_SkillUse{7, 1, {At(m_Leader), At(m_Chaser)}}});
    Use(Missile(), m_Mate, {At(m_Leader), At(m_Chaser)});
    Drive(0.5f);
    // Both uses name two targets. The item without its upgrade fires one missile and the normal
    // one fires two.
    EXPECT_EQ(Count<YxPatternMissile>(), 1 + 2);
    ExpectCleanEnd();
}

TEST_F(MissileTest, MissileIsReflectedToItsUserOnlyOnce)
{
    GiveFollowUpCurse(m_Chaser);
    // The player's entry says Reflect, so the missile turns back and strikes the chaser who fired
    // it.
    Use(Missile(), m_Chaser, {At(m_Player, 50, TargetResponse::Reflect)});
    EXPECT_LT(DriveUntilStruck(m_Chaser), 4)
        << "the missile must hit on contact, before the chase ends";
    EXPECT_FALSE(m_Player.m_Stops->m_OnStopState);
    ExpectCleanEnd();
    EXPECT_TRUE(CurseRecorder::s_TargetSlots.empty()) << "users must not curse themselves";

    // The second entry makes the user reflect the missile, too. It isn't reflected twice, so it
    // hits nobody.
    Use(Missile(), m_Chaser,
        {At(m_Player, 50, TargetResponse::Reflect), At(m_Chaser, 50, TargetResponse::Reflect)});
    ExpectCleanEnd();
    // The single hit stems from the first use; the second adds none.
    EXPECT_EQ(EventCount(Event::ITEM_ANI_MISSILE_HIT1), 1);
}

TEST_F(MissileTest, WhoFinishesDuringItsFlightIsNotHit)
{
    Use(Missile(), m_Player, {At(m_Leader)});
    DriveUntilChase();
    // The target finishes while it is being chased, which must turn a sure hit into none.
    m_Leader.m_Progress.SetFinished();
    ExpectCleanEnd();
    EXPECT_EQ(EventCount(Event::ITEM_ANI_RESULT_SUCCESS1), 0);
}

TEST_F(MissileTest, LeavesNothingWhenItIsCancelledOrItsCarsGo)
{
    Use(Missile(), m_Chaser, {At(m_Player)});
    DriveUntilChase();
    // A missile that is stopped in mid-chase must not strike later.
    Find()->OnStop();
    ExpectCleanEnd();
    EXPECT_EQ(EventCount(Event::ITEM_MISSILE_HITTED), 0);

    Use(Missile(), m_Chaser, {At(m_Player)});
    Drive(0.6f);
    // The missile is already on its way when its user disappears, and it must still reach the
    // player. This is the first of the two hits counted at the end.
    m_Chaser.Object().SetActive(false);
    DriveUntilStruck(m_Player);
    ExpectCleanEnd();

    Use(Missile(), m_Mate, {At(m_Leader)});
    DriveUntilStruck(m_Leader);
    Drive(0.5f);
    // Here the struck car disappears while the effects of the hit are still playing on it. This
    // was the second hit.
    m_Leader.Object().SetActive(false);
    ExpectCleanEnd();

    // The chaser and the leader have left, so the mate has to attack the player. It changes teams
    // first because a missile at a team-mate would fail.
    m_Mate.m_Team = DqTeamColor::RED;
    Use(Missile(), m_Mate, {At(m_Player)});
    DriveUntilChase();
    m_Player.Object().SetActive(false);
    ExpectCleanEnd();
    // The last target vanished during the chase, so there is no third hit.
    EXPECT_EQ(EventCount(Event::ITEM_MISSILE_HITTED), 2);
}

TEST_F(MissileTest, CancellingOneHitDoesNotEndOthers)
{
    // Both hits share this info, so stopping one of them must not reach the other through it.
    const SharedPatternInfo patternInfo =
        m_Pool.Create(Missile(), &m_Mate)->ItemBase()->MakePatternInfo();
    const auto hit = [&](Car& car)
    {
        return Handle(
            YxPatternMissileHit::Spawn(patternInfo, LoadPattern("MissileHit"), &car, false, 4));
    };
    const Handle cancelled = hit(m_Player), other = hit(m_Leader);
    Drive(0.5f);
    cancelled->OnStop();
    Drive(0.05f);
    EXPECT_FALSE(cancelled);
    // The other hit lasts 4 seconds, of which 0.5 and 0.05 have passed.
    EXPECT_NEAR(DriveUntil([&] { return !other; }), 3.45f, 0.1f);
}

TEST_F(MissileTest, StunsAppearAfterADelayAndEndInSmoke)
{
    // Plays one stun through its phases: stars hidden, stars shown, then smoke, with the stun gone
    // 2.5 seconds after the smoke begins. The references to stars and smoke belong to the stun, so
    // only its handle is used once it may have ended.
    const auto play = [&](Handle<YxPatternItemBase> stun, float hidden, float shown)
    {
        ASSERT_TRUE(stun);
        const Renderer& stars = *stun->Object().GetInSubtree<MeshRenderer>();
        const ParticleSystem& smoke = *stun->Object().FindBelow("Smoke")->Get<ParticleSystem>();
        Drive(0.02f);
        EXPECT_NEAR(DriveUntil([&] { return stars.IsEnabled(); }), hidden, 0.07f);
        EXPECT_NEAR(DriveUntil([&] { return smoke.Count() > 0; }), shown, 0.07f);
        EXPECT_TRUE(stun->Object().IsBelow(m_Leader.Object()));
        EXPECT_NEAR(DriveUntil([&] { return !stun; }), 2.5f, 0.07f);
    };
    play(YxPatternHammerStun::Spawn(LoadPattern("HammerStun"), &m_Leader), 0.4f, 0.4f);
    // The last two arguments are the hidden and the shown time, and they are expected back
    // unchanged.
    play(YxPatternMissileStun::Spawn(nullptr, LoadPattern("MissileStun"), &m_Leader, 1, 2), 1, 2);
    ExpectCleanEnd();
}
