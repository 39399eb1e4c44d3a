/*
 * Checks whom a banana peel hits, where it lands, and when the peel and its stun end. Drop uses
 * the item and so gives the peel a user and a team, while Place creates a lying peel that belongs
 * to nobody. PutOn then brings a car to it, and the handle turning false shows that the peel is
 * gone.
 */
#include "engine/render/Renderer.h"
#include "game/patterns/banana/YxPatternBanana.h"
#include "game/track/HbTrackObjectPool.h"
#include "tests/game/patterns/PatternRace.h"

using namespace engine;
using namespace game;

class BananaTest : public PatternRace
{
protected:
    Handle<BananaPeel> Drop(Car& user)
    {
        Use(Banana(), user);
        // A second is enough for the peel to land; the handle is null if it vanished on the way
        // down.
        Drive(1);
        return Find<BananaPeel>();
    }
    Handle<BananaPeel> Place(const char* pattern)
    {
        SceneObject& object = *Instantiate(LoadPattern(pattern), {-50, 0, 0}, NoRotation);
        Drive(0.1f);
        return object.Get<BananaPeel>();
    }
};

TEST_F(BananaTest, WaitsForAnOpponentAndSlowsHim)
{
    GiveFollowUpCurse(m_Player);
    const Handle<BananaPeel> banana = Drop(m_Player);
    m_Leader.m_IsLocalSimulate = false;
    // The user, its team mate and an opponent simulated elsewhere must all leave the peel lying.
    for (Car* spared : {&m_Player, &m_Mate, &m_Leader})
    {
        PutOn(*spared, *banana);
        Drive(1);
        ASSERT_TRUE(banana) << spared->m_PlayerSlot;
    }
    m_Leader.m_IsLocalSimulate = true;
    m_Leader.m_Progress.SetFinished();
    PutOn(m_Leader, *banana);
    ASSERT_TRUE(banana) << "cars that have finished are spared";

    PutOn(m_Chaser, *banana);
    EXPECT_FALSE(banana);
    EXPECT_EQ(EventCount(Event::ITEM_ANI_BANANA_HIT1), 1);
    EXPECT_EQ(EventCount(Event::ITEM_ANI_RESULT_SUCCESS1), 1);
    EXPECT_NEAR(DriveUntil([&] { return !Find<YxPatternBananaStun>(); }), 2, 0.1f);
    EXPECT_LT(m_Chaser.m_Drive->m_CurrentSpeedPerHour, 45);
    EXPECT_EQ(CurseRecorder::s_TargetSlots, std::vector{m_Chaser.m_PlayerSlot});
    ExpectCleanEnd();
}

TEST_F(BananaTest, KnowsItsTeamAfterItsUserHasLeft)
{
    const Handle<BananaPeel> banana = Drop(m_Leader);
    // The chaser is the leader's team mate. The peel must still spare him without an active user
    // to ask.
    m_Leader.Object().SetActive(false);
    PutOn(m_Chaser, *banana);
    Drive(1);
    ASSERT_TRUE(banana);
    PutOn(m_Player, *banana);
    EXPECT_FALSE(banana);
    ExpectCleanEnd();
}

TEST_F(BananaTest, LiesOnTheRoadBelowAJumpAndVanishesOverAGap)
{
    m_Player.Object().SetPosition(m_Player.BodyPosition() + Up * 8.0f);
    const Handle<BananaPeel> banana = Drop(m_Player);
    EXPECT_NEAR(banana->Object().Position().y, 0, 0.01f);
    banana->OnStop();
    ExpectCleanEnd();

    Use(Banana(), m_Player);
    // Moving the user over the gap after the drop must not remove the peel, whereas one dropped
    // from there must vanish.
    DriveUntil([&] { return Find<BananaPeel>(); }, 1);
    m_Player.Object().SetPosition({3000, 50, 0});    // in mid-air
    Drive(1);
    ASSERT_TRUE(Find<BananaPeel>());
    Find()->OnStop();

    m_Leader.Object().SetPosition({3000, 50, 0});
    EXPECT_FALSE(Drop(m_Leader));
    ExpectCleanEnd();
}

TEST_F(BananaTest, VanishesIfItsUserLeavesBeforeItLands)
{
    Use(Banana(), m_Leader);
    ASSERT_TRUE(DriveUntil([&] { return Find<BananaPeel>(); }, 1));
    // After only a moment the peel is still falling. One that has lain for a second survives this,
    // as KnowsItsTeamAfterItsUserHasLeft shows.
    m_Leader.Object().SetActive(false);
    Drive(0.5f);
    EXPECT_FALSE(Find<BananaPeel>());
    ExpectCleanEnd();
}

TEST_F(BananaTest, GuardBlocksABananaAndBothAreUsedUp)
{
    const Handle<BananaPeel> banana = Drop(m_Leader);
    Use(Guard(), m_Player, {At(m_Player)});
    Drive(0.5f);
    PutOn(m_Player, *banana);
    EXPECT_FALSE(banana);
    EXPECT_EQ(EventCount(Event::ITEM_HIT_DEFENSE_EFFECT), 1);
    // Counts can't be negative, so a sum of 0 means that neither event was raised.
    EXPECT_EQ(EventCount(Event::ITEM_ANI_RESULT_SUCCESS1) + EventCount(Event::SLOWDOWN_ON), 0);
    EXPECT_FALSE(m_Player.m_Effects.IsGuardPattern());
    ExpectCleanEnd();
}

TEST_F(BananaTest, EndingStunLeavesItsSuccessorRegistered)
{
    PutOn(m_Player, *Drop(m_Leader));
    const Handle<YxPatternItemBase> first = Find<YxPatternBananaStun>();
    const SharedPatternInfo info = YxPatternItemBase::InfoOf(first.Get());
    m_Player.m_Patterns.CancelItem(true);    // the first stun stays for one more frame
    const Handle<YxPatternItemBase> second =
        YxPatternItemBase::Spawn<YxPatternBananaStun>(info, LoadPattern("BananaStun"), &m_Player);
    Drive(0.1f);
    EXPECT_FALSE(first);
    // This only reaches the second stun if it is still registered, so the first one must not have
    // cleared the entry when it ended.
    m_Player.m_Patterns.StopNowAffectedPatternALL();
    Drive(0.1f);
    EXPECT_FALSE(second);
}

TEST_F(BananaTest, PlacedBananaStunsAnyoneAndExpiresAfterAMinute)
{
    PutOn(m_Player, *Place("BananaLying"));
    EXPECT_NEAR(DriveUntil([&] { return !Find(); }), 3, 0.1f);
    EXPECT_EQ(EventCount(Event::ITEM_ANI_BANANA_HIT1), 1);

    const Handle<BananaPeel> banana = Place("BananaLying");
    Pause(10);
    // The paused ten seconds must not count towards the minute, or only about 50 would be left.
    EXPECT_NEAR(DriveUntil([&] { return !banana; }, 70), 60, 0.2f);
}

TEST_F(BananaTest, UpgradedBananaIsInvisibleAndIgnoresGuardedCars)
{
    HbTrackObjectPool& obstacles = SceneObject::Create("Pool").Add<HbTrackObjectPool>();
    // The peel starts sqrt(3 * 3 + 60 * 60), about 60, from the chaser and thus within the radius
    // of 100 queried below.
    const Handle<BananaPeel> banana = YxPatternBananaUpgrade::SpawnFall(
        LoadPattern("BananaUpgrade"), &m_Leader, m_Chaser.BodyPosition() + glm::vec3(3, 0, 60), Up);
    const auto isWatched = [&]
    {
        std::vector<YxTrackObject*> ahead;
        obstacles.GetTrackObjectInRadius(m_Chaser, 100, ahead);
        return !ahead.empty();
    };
    Drive(0.6f);
    EXPECT_TRUE(isWatched());
    EXPECT_FALSE(banana->Object().GetInSubtree<MeshRenderer>()->IsEnabled());

    // Unlike the plain banana, this one passes a guarded car and stays for the next.
    const Hold guard = m_Player.m_Effects.m_OnItemEffectGuard.Take();
    PutOn(m_Player, *banana);
    ASSERT_TRUE(banana);
    PutOn(m_Mate, *banana);
    EXPECT_EQ(EventCount(Event::ITEM_BANANA_UPGRADE_COLLIDE), 1);
    EXPECT_FALSE(banana);
    EXPECT_FALSE(isWatched());
}
