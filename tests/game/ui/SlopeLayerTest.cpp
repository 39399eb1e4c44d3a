#include "game/ui/effects/SlopeLayer.h"

#include "tests/game/ui/InterfaceTest.h"

using namespace engine;
using namespace game;

using SlopeLayerTest = InterfaceTest;

TEST_F(SlopeLayerTest, TiltAndDragEachShiftItByItsRangeAtMost)
{
    const SceneObject& layer =
        Make<SlopeLayer>(R"({ "type": "SlopeLayer", "position": [5, 0, 0], "speed": 20 })")
            .Object();
    const auto expectAt = [&](double seconds, float x, float y, float within = 0.1f)
    {
        Wait(seconds);
        EXPECT_NEAR(layer.LocalPosition().x, x, within);
        EXPECT_NEAR(layer.LocalPosition().y, y, within);
    };
    m_Input.SetTilt({3, 0, -9});
    expectAt(0.1, 70, 0, 8);    // on its way
    expectAt(1, 105, 0);
    m_Input.BeginTouch(0, {100, 100});
    Frame();
    m_Input.MoveTouch(0, {100, 460});
    expectAt(1, 105, 50);
    m_Input.MoveTouch(0, {1200, 100});
    expectAt(1, 205, 0);
    m_Input.EndTouch(0);
    m_Input.SetTilt({0, 0, -1});
    expectAt(1, 5, 0);
}
