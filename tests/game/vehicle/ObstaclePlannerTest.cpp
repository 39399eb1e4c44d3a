/*
 * Checks the path that an AI kart's planner finds around barrels, fences and other cars. Each test
 * places obstacles, lets the scene run briefly and calls Plan(), which rebuilds the obstacle list
 * and the path. Points come back in the kart's own space, so x is metres to its right and z metres
 * ahead. Plan() adds the end point itself, so a path of one point means that nothing had to be
 * avoided.
 */
#include "tests/game/vehicle/KartTest.h"

using namespace engine;
using namespace game;
using PathDir = YxTrackObject::PathDir;

namespace
{
// Far from the world's origin, so that positions and offsets differ.
constexpr glm::vec3 KartPosition{500, 0.1f, 300};

class ObstaclePlannerTest : public KartTest
{
protected:
    ObstaclePlannerTest() { AddFlatGround(); }

    // Adds a barrel with sides of one metre, at this offset from the kart.
    YxTrackObject& AddBarrel(const glm::vec3& offset)
    {
        SceneObject& barrel = SceneObject::Create("Barrel");
        barrel.SetPosition(KartPosition + offset);
        barrel.Add<BoxCollider>();
        YxTrackObject& object = barrel.Add<YxTrackObject>();
        return object;
    }

    // The points of the path to 80 m ahead, as offsets from the kart.
    std::vector<glm::vec3> Plan()
    {
        // Some tests plan repeatedly, so what an earlier plan left behind must go first. Merging
        // comes before sorting, so that the order is that of the merged obstacles.
        m_Planner.ClearObstacles();
        m_Planner.ClearLists();
        m_Planner.UpdateObstacleList();
        m_Planner.MergeObstaclesBoundary();
        m_Planner.DistanceSortObstacles();
        m_Planner.AddPathPoint(m_Kart.Object().PointToWorld({0, 0, 80}));
        EXPECT_TRUE(m_Planner.GenerateDrivePath());
        std::vector<glm::vec3> offsets;
        for (const ObstaclePlanner::Path& point : m_Planner.GetPath())
            offsets.push_back(m_Kart.Object().PointToLocal(point.m_Point));
        return offsets;
    }

    HbTrackObjectPool& m_Pool = SceneObject::Create("Pool").Add<HbTrackObjectPool>();
    YxVehicleRemoteController& m_Kart = AddKart(KartPosition, 0, DqPlayerType::AI);
    // Refers into m_Kart, so it must be declared after it.
    ObstaclePlanner& m_Planner = m_Kart.m_Planner;
};
}    // namespace

TEST_F(ObstaclePlannerTest, PassesTrackObjectsOnTheirPresetOrTheShorterSide)
{
    // The path keeps 2.5 m from the barrel's centre: x is -1 + 2.5 = 1.5 on the right or -1 - 2.5
    // = -3.5 on the left, and z is 30 - 2.5 and 30 + 2.5. The barrel at x = 9 adds no points.
    YxTrackObject& barrel = AddBarrel({-1, 0, 30});
    AddBarrel({9, 0, 50});
    Drive(0.1f);
    for (const auto& [side, x] : {std::pair(PathDir::None, 1.5f), {PathDir::Left, -3.5f}})
    {
        barrel.m_Dir = side;
        const std::vector<glm::vec3> path = Plan();
        ASSERT_EQ(path.size(), 3u);
        EXPECT_LT(glm::distance(path[0], {x, 0, 27.5f}), 0.2f);
        EXPECT_LT(glm::distance(path[1], {x, 0, 32.5f}), 0.2f);
    }
}

TEST_F(ObstaclePlannerTest, OnlyOverlappingObstaclesAreMerged)
{
    // With 2.5 m of clearance, the barrels at x = -4, -1 and 2 overlap and become one obstacle,
    // passed at 2 + 2.5 = 4.5. The two far ones stay separate, which makes three. The nearest is
    // then the one at (-20, 10), about 22.4 m away.
    for (const float x : {-3.f, 0.f, 3.f})
        AddBarrel({x - 1, 0, 30});
    AddBarrel({20, 0, 60}).m_bStaticArea = true;
    AddBarrel({-20, 0, 10}).m_bStaticArea = true;
    Drive(0.1f);
    const std::vector<glm::vec3> path = Plan();
    ASSERT_EQ(m_Kart.m_Planner.GetObstacleList().size(), 3u);
    EXPECT_LT(m_Kart.m_Planner.GetObstacleList().front().m_Distance, 25);
    EXPECT_NEAR(path.front().x, 4.5f, 0.2f);
}

TEST_F(ObstaclePlannerTest, StaysBesideALongObstacleUntilItsFarEnd)
{
    YxTrackObject& wall = AddBarrel({2, 0, 5});
    // The wall now reaches from z = -10 to z = 20, so the first point lies 2 m beyond its far end.
    wall.Get<BoxCollider>()->size = {1, 1, 30};
    wall.m_bCheckUntilFar = true;
    Drive(0.1f);
    EXPECT_LT(glm::distance(Plan().front(), {-0.5f, 0, 22}), 0.2f);
}

TEST_F(ObstaclePlannerTest, PassesASlowerCarBetweenItAndAFence)
{
    AddFence(KartPosition + glm::vec3(-10, 0, 0), {0, 0, 200});
    AddFence(KartPosition + glm::vec3(2, 0, 0), {0, 0, -200});
    YxVehicleBase& other = AddKart(KartPosition + glm::vec3(0, 0, 8), 0, DqPlayerType::AI);
    StartRace();
    Drive(0.3f);
    const auto planWith = [&](float x, float speed, float yaw = 0)
    {
        other.Object().SetPose(m_Kart.Object().PointToWorld({x, 0, 8}), AngleAxis(yaw, Up));
        // The velocity ignores the yaw, so in the last case below just the other car's heading
        // differs.
        other.SetVelocity(Forward * speed);
        m_Kart.SetVelocity(Forward * 35.0f);
        return Plan();
    };
    // The target is the middle of the gap between the car and a fence: (-10 + 1) / 2 = -4.5 here,
    // (-10 - 1) / 2 = -5.5 next, and (-3 + 2) / 2 = -0.5 for the right gap.
    EXPECT_NEAR(planWith(1, 20).front().x, -4.5f, 0.2f);    // on the side with more room
    EXPECT_NEAR(planWith(-1, 20).front().x, -5.5f, 0.2f);
    // The right gap is narrower, but driving to its middle also leads away from the near fence.
    EXPECT_NEAR(planWith(-3, 20).front().x, -0.5f, 0.2f);
    EXPECT_EQ(planWith(0, 40).size(), 1u) << "the other kart is faster";
    EXPECT_EQ(planWith(0, 20, 35).size(), 1u) << "the other kart drives in another direction";
}

TEST_F(ObstaclePlannerTest, BrakesBrieflyRightBehindASlowerCar)
{
    YxVehicleBase& other = AddKart(KartPosition + glm::vec3(20, 0, 0), 0, DqPlayerType::AI);
    StartRace();
    Drive(3.5f);
    other.Object().SetPosition(m_Kart.Object().PointToWorld({0, 0, 2.8f}));
    other.SetVelocity(m_Kart.Velocity() * 0.9f);
    // Updating the list is enough to brake; no path has to be planned.
    m_Planner.UpdateObstacleList();
    EXPECT_EQ(m_Kart.m_Drive->m_CurrentThrottle, -1);
    Drive(0.1f);
    EXPECT_EQ(m_Kart.m_Drive->m_CurrentThrottle, 1);
}
