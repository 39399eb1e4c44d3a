/*
 * Touches the showroom's turntable with a simulated finger and checks what is hit, how far the
 * table turns and when it goes on turning by itself. Press, Slide and Release each change the
 * touch and then run one frame, in which the game reacts to it. A menu opened by the test decides
 * whether a tap or a camera movement has an effect, and counts the taps. Other tests start the
 * table's momentum directly, without a finger.
 */
#include "engine/render/Camera.h"
#include "engine/widget/touch/TouchRouter.h"
#include "game/showroom/YxDragRotator.h"
#include "game/showroom/YxDragTarget.h"
#include "tests/game/showroom/ShowroomFixture.h"

using namespace engine;
using namespace game;
using enum ManagedUI::ViewID;

namespace
{
class Turntable : public ShowroomTest
{
protected:
    // Finds the screen pixel of a point at the given height over an object's origin, so the tests
    // don't depend on where the camera stands.
    static glm::vec2 PixelOf(const SceneObject& object, float above)
    {
        return Showroom().modelCamera->WorldToScreen(object.Position() + Up * above);
    }
    // Brings the angle into the signed range around 0, so that a turn to 330 degrees reads as -30.
    float Yaw() const { return DeltaAngle(0, Node("Turntable").LocalEuler().y); }
    static bool IsCoasting() { return Showroom().dragTarget->IsRotating(); }

    void Press()
    {
        m_FingerPosition = PixelOf(Node("Deck"), 0);
        m_Input.BeginTouch(0, m_FingerPosition);
        m_World.RunFrame(1.0 / 60);
    }
    void Slide(float pixels)
    {
        m_FingerPosition.x += pixels;
        m_Input.MoveTouch(0, m_FingerPosition);
        m_World.RunFrame(1.0 / 60);
    }
    void Release()
    {
        m_Input.EndTouch(0);
        m_World.RunFrame(1.0 / 60);
    }

    // Slide moves the finger from here, and Press sets it anew.
    glm::vec2 m_FingerPosition{0};
};
}    // namespace

TEST_F(Turntable, CarDriverAndStandCanBeTouchedAndNothingBesideThem)
{
    const glm::vec2 car = PixelOf(Car().Object(), 0.3f);
    EXPECT_EQ(TouchRouter::HitAt(car), &Car().Object());
    EXPECT_EQ(TouchRouter::HitAt(PixelOf(Driver().Object(), 0.6f)), &Driver().Object());
    EXPECT_EQ(TouchRouter::HitAt({640, 130}), &Node("Deck/Stand"));
    EXPECT_FALSE(TouchRouter::HitAt(PixelOf(Car().Object(), 1.3f)));

    Node("Turntable").SetLocalEuler({0, 40, 0});
    Car().Get<YxDragRotator>()->ResetRotator();
    EXPECT_EQ(Yaw(), 0);
    EXPECT_NE(TouchRouter::HitAt(car), &Car().Object());
}

TEST_F(Turntable, FollowsADragAndCoastsOnlyAfterAFastOne)
{
    const ModelMenu& garage = Open(MyRoomUI);
    Press();
    Slide(200);
    // Half a degree per pixel would make 100 degrees of these 200 pixels, but one step is limited
    // to 30. The 8 pixels that follow add their full 4 degrees, which makes 34.
    EXPECT_NEAR(Yaw(), -30, 0.01f) << "a single step must not turn the model further";
    Slide(8);
    Release();
    EXPECT_NEAR(Yaw(), -34, 0.01f);
    EXPECT_FALSE(IsCoasting());

    Press();
    Slide(-12);
    Slide(-12);
    // Taken before the release, because the frame in Release may already turn the table further.
    const float yawAtRelease = Yaw();
    Release();
    EXPECT_TRUE(IsCoasting());
    m_World.RunSeconds(1.1);
    EXPECT_FALSE(IsCoasting());
    // The last step of 12 pixels turned the table by 6 degrees in one frame, or 360 degrees per
    // second. While slowing down it covers a third of that, about 120 degrees.
    EXPECT_NEAR(Yaw() - yawAtRelease, 6 * 60 / 3.0f, 5);
    EXPECT_EQ(garage.taps, 0);
}

TEST_F(Turntable, ATapSwitchesTheViewUnlessItStopsTheTable)
{
    for (const auto& [view, taps] : {std::pair(MyRoomUI, 1), {ShopUI, 1}, {LobbyUI, 0}})
    {
        const ModelMenu& menu = Open(view);
        // The table is already turning when the first tap comes, so that tap just stops it. The
        // second one finds it at rest and switches the view, which makes one counted tap out of
        // two.
        Showroom().dragTarget->StartDragEndMomentum(10);
        for (int tap = 0; tap < 2; ++tap)
        {
            Press();
            Release();
            EXPECT_FALSE(IsCoasting());
        }
        EXPECT_EQ(menu.taps, taps);
    }
}

TEST_F(Turntable, EveryDriversScarfLagsBehindATurnAndComesToRest)
{
    for (int index = 1; index <= 8; ++index)
    {
        SCOPED_TRACE(index);
        Showroom().OnChangeDisplayCharacter(index);
        Showroom().OnUpdateDisplayModels(YxDisplayModelInfo::MyRoom);
        // The clips are stopped so that they don't move the scarf themselves, and two seconds let
        // it settle before its resting direction is taken.
        Driver().PauseAnimation(DisplayAnimationType::Character_Stand);
        Driver().StopAnimation();
        m_World.RunSeconds(2);
        const SceneObject& scarf = *Driver().DisplayModel()->FindBelow("Scarf1");
        // The direction is relative to the scarf's parent, so the turn of the table doesn't count,
        // only the swing of the scarf itself.
        const auto direction = [&]
        { return scarf.LocalRotation() * Normalise(scarf.Child(0).LocalPosition()); };
        const glm::vec3 restDirection = direction();

        Showroom().dragTarget->StartDragEndMomentum(10);
        m_World.RunSeconds(0.1);
        EXPECT_GT(Distance(direction(), restDirection), 0.1f);
        // The table has come to rest well within these three seconds, and the scarf has time to
        // swing back.
        m_World.RunSeconds(3);
        EXPECT_LT(Distance(direction(), restDirection), 0.02f);
    }
}

TEST_F(Turntable, RefusesADragWhileADriverGreets)
{
    Showroom().OnChangeDisplayCharacter(2);
    Press();
    // These 40 pixels would turn the table by 20 degrees if the driver weren't greeting.
    Slide(40);
    Release();
    EXPECT_EQ(Yaw(), 0);
    EXPECT_FALSE(IsCoasting());
}

TEST_F(Turntable, TheCameraOrbitsOnlyDuringADragInTheShopsCloseView)
{
    const SceneObject& camera = Showroom().modelCamera->Object();
    ModelMenu& shop = Open(ShopUI);
    Press();
    // The rotator is taken from whatever lies under the finger, while the finger is still down.
    YxDragRotator& rotator = *TouchRouter::HitAt(m_FingerPosition)->Get<YxDragRotator>();
    Slide(40);
    rotator.RotateCamera(-40);
    // The menu has had no tap and so isn't zoomed: the camera keeps its pitch.
    EXPECT_NEAR(camera.LocalEuler().x, 7.43f, 0.01f);

    shop.ToggleModelView();
    const float distance = Length(camera.LocalPosition());
    rotator.RotateCamera(-40);
    // Again half a degree per pixel, with the sign reversed: 7.43 plus 20 is 27.43.
    EXPECT_NEAR(camera.LocalEuler().x, 27.43f, 0.01f);
    // Going forward by the old distance must lead to the origin, so the camera has kept both its
    // distance and its aim.
    EXPECT_LT(Length(camera.LocalPosition() + camera.ForwardDirection() * distance), 0.001f);
    // A full turn is taken off first, so 400 becomes 40. A negative angle ends at the lower limit
    // and doesn't wrap around to 350.
    EXPECT_EQ(rotator.ClampAngle(400), 40);
    EXPECT_EQ(rotator.ClampAngle(-10), 0);
}
