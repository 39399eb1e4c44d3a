/*
 * Moves the head below a small ear by hand and measures where the spring bones leave the ear's
 * tip. Lean is 0 while the tip is straight above the head and negative while it trails behind a
 * move to the right. Most checks allow the swinging several seconds to die down.
 */
#include "engine/animation/SpringBones.h"

#include "tests/engine/object/WorldFixture.h"

using namespace engine;

namespace
{
// An ear with two bones, pointing up from a head.
class SpringBonesTest : public WorldTest
{
protected:
    float Lean() const { return m_Tip.Position().x - m_Head.Position().x; }

    // Moves the head along x for 0.2 s, and returns how far the tip trailed behind at most.
    float MeasureTrail(int framesASecond)
    {
        // Earlier swinging must die down first, or it would count as trail.
        m_World.RunSeconds(3);
        float most = 0;
        for (int frame = 0; frame < framesASecond / 5; ++frame)
        {
            // The head moves 1 unit a second at any frame rate: 12 steps of 1/60 at 60, 48 of
            // 1/240 at 240.
            m_Head.SetPosition(m_Head.Position() + Right / float(framesASecond));
            m_World.RunFrame(1.0 / framesASecond);
            most = std::max(most, -Lean());
        }
        return most;
    }

    SceneObject& m_Head = *Instantiate(Template::FromText(
        R"({ "name": "Head", "type": "SpringBones", "m_Root": "Ear", "children": [
               { "name": "Ear", "children": [ { "name": "Fold", "position": [0, 0.2, 0], "children": [
                 { "name": "Tip", "position": [0, 0.2, 0] } ] } ] } ] })",
        "test"));
    SceneObject& m_Ear = *m_Head.FindBelow("Ear");
    SceneObject& m_Tip = *m_Head.FindBelow("Tip");
};
}    // namespace

TEST_F(SpringBonesTest, TrailsBehindSwingsOverAndComesToRestAtAnyFrameRate)
{
    const float trail = MeasureTrail(60);
    EXPECT_GT(trail, 0.04f);
    m_World.RunSeconds(0.28);
    EXPECT_GT(Lean(), 0.005f);
    m_World.RunSeconds(3);
    EXPECT_NEAR(Lean(), 0, 0.001f);
    EXPECT_NEAR(Distance(m_Tip.Position(), m_Head.Position()), 0.4f, 0.001f);

    EXPECT_NEAR(MeasureTrail(30), trail, trail / 4);
    EXPECT_NEAR(MeasureTrail(240), trail, trail / 4);
}

TEST_F(SpringBonesTest, FollowsTheAnimatedPoseWithinAMaximumAngle)
{
    Frame();
    const glm::quat bent = AngleAxis(90, Forward);
    for (int frame = 0; frame < 180; ++frame)
    {
        // The spring turns the same bone, so the animated rotation is set again before each frame.
        // The bone may lag by about 35 degrees at most.
        m_Ear.SetLocalRotation(bent);
        Frame();
        ASSERT_LT(AngleBetween(m_Ear.LocalRotation(), bent), 35.1f);
    }
    EXPECT_NEAR(std::abs(Lean()), 0.4f, 0.001f);
}

TEST_F(SpringBonesTest, IgnoresTeleportsAndMovesWhileDisabled)
{
    Frame();
    m_Head.SetPosition({1000, 0, 0});
    Frame();
    EXPECT_NEAR(Lean(), 0, 0.001f);

    MeasureTrail(60);
    // Disabling must restore the pose at once, without a frame.
    m_Head.Get<SpringBones>()->SetEnabled(false);
    EXPECT_NEAR(Lean(), 0, 0.001f);
    m_Head.SetPosition(m_Head.Position() + Right);
    m_Head.Get<SpringBones>()->SetEnabled(true);
    Frame();
    EXPECT_NEAR(Lean(), 0, 0.001f);
}
