/*
 * Sets tilt and touch input, lets frames pass and checks how far a slope layer and the title
 * background have shifted. Offsets are measured from the resting position, and the waits have to
 * be long enough for the movement to settle.
 */
#include "game/ui/effects/SlopeLayer.h"

#include "engine/render/Screen.h"
#include "engine/widget/InterfaceCamera.h"
#include "tests/game/ui/InterfaceTest.h"

using namespace engine;
using namespace game;

using SlopeLayerTest = InterfaceTest;

TEST_F(SlopeLayerTest, TiltAndDragEachShiftTheLayerWithinItsRange)
{
    const SceneObject& layer =
        Make<SlopeLayer>(R"({ "type": "SlopeLayer", "position": [5, 0, 0], "speed": 20 })")
            .Object();
    // The wider tolerance is needed only for the first check, which looks at the layer in
    // mid-movement.
    const auto expectAt = [&](double seconds, float x, float y, float within = 0.1f)
    {
        Wait(seconds);
        EXPECT_NEAR(layer.LocalPosition().x, x, within);
        EXPECT_NEAR(layer.LocalPosition().y, y, within);
    };
    // The layer settles at its own 5 plus a shift of 100.
    m_Input.SetTilt({3, 0, -9});
    expectAt(0.1, 70, 0, 8);    // the layer is still moving
    expectAt(1, 105, 0);
    m_Input.BeginTouch(0, {100, 100});
    Frame();
    m_Input.MoveTouch(0, {100, 460});
    expectAt(1, 105, 50);
    // The drag adds to the tilt, so x rises from 105 to 205, and y returns to 0 because the finger
    // is back at its starting height.
    m_Input.MoveTouch(0, {1200, 100});
    expectAt(1, 205, 0);
    m_Input.EndTouch(0);
    m_Input.SetTilt({0, 0, -1});
    expectAt(1, 5, 0);
}

TEST_F(SlopeLayerTest, TheTitleMovesAndNoEdgeOfItsPictureIsSeen)
{
    m_UI.SetBackground(YxBackground::Title);
    Frame();
    const SceneObject& picture = Node("Distance/Picture");
    // The rectangle at rest has to be read before the first input, as the later offsets are
    // measured from it.
    const Rect restingRect = *ScreenRectOf(picture);
    const glm::vec2 middle = glm::vec2(Screen::Width(), Screen::Height()) / 2.0f;
    for (const glm::vec2 direction : {glm::vec2(1, 0), {-1, 0}, {0, 1}, {0, -1}})
    {
        SCOPED_TRACE(std::to_string(direction.x) + ", " + std::to_string(direction.y));
        m_Input.SetTilt({direction, 0});
        m_Input.BeginTouch(0, middle);
        Frame();
        // Tilt and drag point the same way, which makes the two shifts add up and tests the
        // farthest position.
        m_Input.MoveTouch(0, middle + direction * float(Screen::Height()));
        Wait(12);
        const Rect seen = *ScreenRectOf(picture);
        EXPECT_TRUE(seen.x <= 0 && seen.x + seen.width >= float(Screen::Width()));
        EXPECT_TRUE(seen.y <= 0 && seen.y + seen.height >= float(Screen::Height()));
        EXPECT_NEAR(seen.x - restingRect.x, 32 * direction.x, 1);
        EXPECT_NEAR(Node("Near").LocalPosition().x, 64 * direction.x, 1) << "the logo";
        m_Input.EndTouch(0);
    }
}
