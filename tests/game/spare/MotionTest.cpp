/*
 * Checks the arithmetic of interpolation, vector and launch helpers, and a push that moves an
 * object frame by frame until it reports that it is over. Expected values follow from the formulas
 * or from working out the motion again.
 */
#include "game/spare/motion/CMath.h"
#include "game/spare/motion/MoveWithInpulse.h"
#include "game/spare/motion/Vectors.h"
#include "tests/engine/object/WorldFixture.h"

using namespace game;

TEST(CMath, LerpExtrapolatesButFitClamps)
{
    EXPECT_EQ(CMath::LinLerp(0.0f, 10.0f, 1.5f), 15);
    // Whole-number results are rounded: 10 - 5.5 = 4.5 gives 5.
    EXPECT_EQ(CMath::LinLerp(10, 0, 0.55f), 5);
    EXPECT_NEAR(CMath::CosLerp(0.0f, 100.0f, 0.25f), 14.6447f, 0.001f);
    // The curve 3t^2 - 2t^3 is 0.15625 at 0.25, and 64 times that is 10. FadeLerp's 6t^5 - 15t^4 +
    // 10t^3 gives 0.1035, which times 512 is 53.
    EXPECT_EQ(CMath::TriLerp(0.0f, 64.0f, 0.25f), 10);
    EXPECT_EQ(CMath::FadeLerp(0, 512, 0.25f), 53);
    EXPECT_EQ(CMath::Cfit(50.0f, 0.0f, 100.0f, 20.0f, 100.0f), 60);
    EXPECT_EQ(CMath::Cfit(150, 0, 100, 20, 100), 100);
    EXPECT_EQ(CMath::Step(-1, 2, 4), 0);
}

TEST(Vectors, ComputeDistancesAndRemoveNormalComponents)
{
    const glm::vec3 start(1, 0, 0);
    const glm::vec3 point(-2, 4, 0);
    EXPECT_FLOAT_EQ(DistanceAlongVector(point, start, {9, 0, 0}), -3);
    EXPECT_FLOAT_EQ(DistanceToVector(point, start, {9, 0, 0}), 4);
    // The vector has no length here, so the plain distance remains: the root of 9 + 16.
    EXPECT_FLOAT_EQ(DistanceToVector(point, start, start), 5);
    EXPECT_EQ(RemoveNormalComponent({1, -1, 0}, engine::Up), glm::vec3(1, -1, 0));
    EXPECT_EQ(RemoveNormalComponent({1, 1, 0}, {0, 2, 0}, 0.5f), glm::vec3(1, 0.5f, 0));
}

TEST(Vectors, ParabolicLaunchVelocityReachesItsTarget)
{
    constexpr float gravity = 9.81f;
    const glm::vec3 start(1, 0.1f, 2);
    for (const auto& [endHeight, height] :
         {std::pair(0.1f, 5.0f), {-4.0f, -1.0f}, {7.3f, 2.0f}, {3.0f, 6.0f}})
    {
        const glm::vec3 end(21, endHeight, -8);
        const glm::vec3 launch = CalculateVelocityParabolicMotion(start, end, height, gravity);
        const float seconds = (end.x - start.x) / launch.x;
        const glm::vec3 reached =
            start + launch * seconds - engine::Up * (gravity * seconds * seconds / 2);
        EXPECT_LT(engine::Distance(reached, end), 0.001f) << endHeight;
        // The peak above the start is the given height, raised to the target if that is higher,
        // and to 0 if both are below the start.
        EXPECT_NEAR(launch.y * launch.y / (2 * gravity),
                    std::max({height, endHeight - start.y, 0.0f}), 0.001f);
    }
}

TEST(MoveWithInpulse, SlowsDownAndCoversItsDistance)
{
    engine::World world;
    engine::SceneObject& object = engine::SceneObject::Create("kart");
    MoveWithInpulse push({0, 0, 3}, 10, 5);
    std::vector<float> positions;
    for (bool isOver = false; !isOver && positions.size() < 100;)
    {
        world.RunFrame(1.0 / 60);
        isOver = push.Update(object);
        positions.push_back(object.Position().z);
    }
    // Braking evenly from speed 10, the push needs 2 * 5 / 10 = 1 s, about 60 frames. After 30
    // frames it has gone 5 - 1.25 = 3.75. The direction's length of 3 has no effect.
    EXPECT_NEAR(double(positions.size()), 61, 1);
    EXPECT_NEAR(positions.at(29), 3.75f, 0.01f);
    EXPECT_NEAR(positions.back(), 5, 0.01f);
    EXPECT_TRUE(MoveWithInpulse({0, 0, 1}, 10, 0).Update(object));
}
