/*
 * Checks how item boxes are taken, hidden and shown again, and how rank and distance influence the
 * items that come out. Boxes are created relative to a car, so a test decides by the distance
 * whether the car drives into one, stands in it or stays clear. The tests on chances set rank or
 * distance directly on the cars, and one of them compares counts over many rolls.
 */
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "game/assets/ResourceLoader.h"
#include "game/items/boxes/YxRandomCubeBox.h"
#include "game/items/boxes/YxTriggerItemBox.h"
#include "tests/game/items/RaceWithItems.h"

using namespace engine;
using namespace game;

namespace
{
class ItemBox : public RaceWithItems
{
protected:
    SceneObject& CreateBoxAhead(int slot, float metres)
    {
        const SceneObject& car = Car(slot).Object();
        SceneObject& box = *ResourceLoader::Instantiate("Tracks/ItemBox");
        box.SetPose(car.Position() + car.Rotation() * Forward * metres, car.Rotation());
        return box;
    }
    // Only the child "Look" is hidden when a box is taken, so its state is read and not that of
    // the box.
    static bool IsShown(const SceneObject& box) { return box.FindBelow("Look")->IsActive(); }

    void DeactivateRivals()
    {
        // Otherwise a rival could take a box before the player reaches it.
        for (int slot = 1; slot < 6; ++slot)
            Car(slot).Object().SetActive(false);
    }
};
}    // namespace

TEST_F(ItemBox, OnlyOneOfTwoOverlappingBoxesIsTakenAndItReappears)
{
    DeactivateRivals();
    Pool().m_ForcedItemCode = Missile;
    const SceneObject& one = CreateBoxAhead(0, 4);
    const SceneObject& other = CreateBoxAhead(0, 4);
    m_World.RunSeconds(0.8);
    ASSERT_TRUE(Car(0).m_Slots.GetRaceItemNum(0));
    EXPECT_EQ(Car(0).m_Slots.GetRaceItemNum(0)->m_BaseSkillID, Missile);
    EXPECT_FALSE(Car(0).m_Slots.GetRaceItemNum(1));
    // Exactly one of the two must be hidden; both hidden would mean that the car took both.
    EXPECT_NE(IsShown(one), IsShown(other));

    m_World.RunSeconds(0.8);
    EXPECT_TRUE(IsShown(one) && IsShown(other));
}

TEST_F(ItemBox, StaysAwayWhileACarStandsInIt)
{
    DeactivateRivals();
    // The stop lasts 4 s. The box is checked 3 s after it began, while the car still stands there,
    // and again at 7 s, when the car has driven off.
    Car(0).m_Stops.CoroutineStop(4);
    m_World.RunSeconds(1);
    const SceneObject& box = CreateBoxAhead(0, 0);
    m_World.RunSeconds(2);
    EXPECT_FALSE(IsShown(box));
    m_World.RunSeconds(4);
    EXPECT_TRUE(IsShown(box));
}

TEST_F(ItemBox, IsNotSeenFromInside)
{
    const SceneObject& crate = *CreateBoxAhead(0, 30).FindBelow("Crate");
    SceneObject& eye = SceneObject::Create("Eye");
    eye.Add<Camera>();
    const auto lookFrom = [&](float metres)
    {
        eye.SetPosition(crate.Position() + Up * metres);
        // The appearance is read only after a frame has run with the camera at its new place.
        m_World.RunFrame(1.0 / 60);
        return crate.GetInSubtree<Renderer>()->SharedMaterial()->Appearance();
    };
    // From 1 m the crate is fully transparent, from 9 m it is drawn as an ordinary opaque object.
    EXPECT_EQ(lookFrom(1).colour.a, 0);
    EXPECT_EQ(lookFrom(9).blending, Blending::Opaque);
}

TEST_F(ItemBox, LeaderGetsDefenceAndThoseFarBehindGetSpeed)
{
    const auto rolls = [this](int rank, float behind)
    {
        std::map<int, int> counts;
        // Picks a car other than the leader: slot 2 if slot 1 leads, otherwise slot 1.
        YxVehicleBase& car = Car(m_Master->GetCurrentRankList()[0]->m_PlayerSlot == 1 ? 2 : 1);
        car.m_Team = DqTeamColor::NONE;    // not the leader's team
        // Rank and distance are set by hand and hold for the 200 rolls, because no frame runs in
        // between.
        car.m_Progress.SetRankCurrent(rank);
        car.m_Progress.SetDistanceFromTop(behind);
        for (int roll = 0; roll < 200; ++roll)
        {
            m_Master->DetermineItemAI(car);
            ++counts[car.m_Slots.GetRaceItemNum(0)->m_BaseSkillID];
            // Empties the slots, so that the next roll is again found in slot 0.
            car.m_Slots.RacingItemClear();
        }
        return counts;
    };
    // Takes a copy, because the index operator of a map inserts a 0 for an item that was never
    // rolled.
    const auto strongest = [](std::map<int, int> counts)
    { return counts[15] + counts[20] + counts[22]; };    // super nitro, dragon and cloud ride
    std::map<int, int> leader = rolls(1, 0);
    EXPECT_GT(leader[Guard] + leader[Banana], 70);
    EXPECT_EQ(leader[Missile] + strongest(leader), 0);
    // The rank is the same in both calls, so the difference must come from the distance. The
    // margin of 20 keeps chance from deciding the result.
    EXPECT_GT(strongest(rolls(6, 300)), strongest(rolls(6, 20)) + 20);

    // Nobody in the leader's team ever counts as far behind. In a race without teams, this applies
    // to all cars.
    m_Master->SetGameMode(eGameMode::ITEM);
    m_Master->GetCurrentRankList()[0]->m_Team = DqTeamColor::NONE;
    EXPECT_NEAR(strongest(rolls(6, 300)), strongest(rolls(6, 20)), 20);
}

TEST_F(ItemBox, TrackWithoutItemBoxesLogsOneWarning)
{
    const LogCapture log;
    m_Master->m_Items.CreateSkillBox("Nowhere");
    EXPECT_TRUE(log.Has("Track_SkillBox/Nowhere") && log.Lines() == 1) << log.Text();
}

TEST_F(ItemBox, CubeBoxChancesDependOnRankAndDistance)
{
    using enum RANDOMBOX_PROBABILITY_TYPE;
    YxRandomCubeBox cube;
    cube.Initiaize();
    EXPECT_EQ(cube.GetRankList(6)->size(), 6);
    // There are lists for the six ranks of a race; beyond them the answer is null, just as for a
    // combination without chances below.
    EXPECT_EQ(cube.GetRankList(7), nullptr);
    EXPECT_EQ(cube.GetItemChance(cube.m_dicChanceAI, 5, NORMAL), nullptr);
    const auto& chances = *cube.GetItemChance(cube.m_dicChancePlayer, 4, ATTACK);
    EXPECT_TRUE(std::ranges::all_of(chances, [](int code) { return code >= 5 && code <= 9; }));

    YxVehicleBase& leader = *m_Master->GetVehicleFromCurrentRank(1);
    YxVehicleBase& second = *m_Master->GetVehicleFromCurrentRank(2);
    // The type grows bolder with the distance from the top: NORMAL for the leader, FOLLOW at 80
    // and ATTACK at 200.
    EXPECT_EQ(cube.GetProbabilityType(leader), NORMAL);
    second.m_Progress.SetDistanceFromTop(80);
    EXPECT_EQ(cube.GetProbabilityType(second), FOLLOW);
    second.m_Progress.SetDistanceFromTop(200);
    EXPECT_EQ(cube.GetProbabilityType(second), ATTACK);

    // A second argument of 0 must stay 0 and not be raised by the distance.
    EXPECT_EQ(cube.CheckItemDistance(1, 0, leader), 0);
    EXPECT_GT(cube.CheckItemDistance(1, 1, leader), 0);
    EXPECT_EQ(cube.CheckItemDistance(1, 1, leader), cube.CheckItemDistance(2, 1, second));
}
