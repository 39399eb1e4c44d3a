/*
 * Runs components that animate, fade or turn objects and light, and compares their state with
 * values worked out by hand. Objects are built from template text, the world is advanced by Frame
 * or RunSeconds, and the result is read from the shared material, the light or the object's
 * direction. Nothing is compared as a picture. Times add up within a test, so each expectation
 * depends on the frames run before it.
 */
#include "tests/game/render/SceneFixture.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/render/Renderer.h"
#include "game/render/lights/HbMainLightControl.h"
#include "game/render/surfaces/HbUVAnim.h"
#include "game/render/surfaces/HbUVani.h"
#include "game/render/surfaces/YxWater.h"

using namespace engine;
using namespace game;

class SurfacesTest : public SceneFixture
{
protected:
    // The text is pasted into a JSON array, so it may hold several components separated by commas,
    // as the culling test does.
    static SceneObject& Sign(const std::string& component)
    {
        return Make(R"({ "template": "Showroom/Sign", "components": [)" + component + "] }");
    }
    static const MaterialAppearance& AppearanceOf(const SceneObject& object)
    {
        return object.Get<Renderer>()->SharedMaterial()->Appearance();
    }
};

TEST_F(SurfacesTest, SpriteSheetPlaysItsCellsFromTheTop)
{
    // The digits are the cells seen at intervals of 0.1 seconds. "once" and "clampforever" both
    // stay on the last cell and differ only in whether the renderer remains enabled. "pingpong"
    // shows cell 4 twice as it turns round.
    for (const auto& [type, cells] : {std::pair<std::string, std::string>("once", "0123444444"),
                                      {"clampforever", "0123444444"},
                                      {"loop", "0123401234"},
                                      {"pingpong", "0123443210"}})
    {
        SceneObject& sign =
            Sign(R"({ "type": "HbUVani", "m_TotalCells": 5, "m_eType": ")" + type + "\" }");
        sign.Get<HbUVani>()->Play();
        // Half a cell's time moves the samples to the middle of each cell, away from the moments
        // when cells change.
        m_World.RunSeconds(0.05);
        std::string shown;
        for (; shown.size() < cells.size(); m_World.RunSeconds(0.1))
        {
            // The sheet is a grid of 4 by 4, so multiplying by 4 turns offsets into whole columns
            // and rows. Vertical offsets count from the bottom, hence the 3 minus the row. Cell 4
            // has the offset (0, 0.5), which becomes 0 and 2, and 0 + 4 * (3 - 2) = 4.
            const glm::vec4 scaleAndOffset = AppearanceOf(sign).textureScaleAndOffset * 4.0f;
            shown += std::to_string(int(scaleAndOffset.z) + 4 * (3 - int(scaleAndOffset.w)));
        }
        EXPECT_EQ(shown, cells) << type;
        EXPECT_EQ(sign.Get<Renderer>()->IsEnabled(), type != "once");
    }
    // Playing must not write to the loaded material, which other objects could share.
    EXPECT_EQ(Content::Load<Material>("Showroom/Numbers")->GetVector("_MainTex_ST"),
              glm::vec4(1, 1, 0, 0));
}

TEST_F(SurfacesTest, ASheetWithoutCellsIsLoggedOnce)
{
    // Two different components are each given an empty sheet. A second of frames must still
    // produce only one log line for each of them.
    Sign(R"({ "type": "HbUVani", "m_TotalCells": 0, "m_eType": "loop", "m_AutoStart": true })");
    Sign(R"({ "type": "UVani", "colCount": 0 })").SetName("Other");
    m_World.RunSeconds(1);
    EXPECT_EQ(m_Log.Lines(), 2) << m_Log.Text();
    EXPECT_TRUE(m_Log.Has("Sign: its sprite sheet has no cells"));
}

TEST_F(SurfacesTest, AScrollStepsOnceAFrame_AndOnlyItsVerticalOffsetReturnsToItsStart)
{
    // A frame lasts over 16 times the LoopTime, yet moves the texture by one step of 1 / 2. From
    // 0, the vertical offset goes back to its start of 1, while the horizontal one continues at
    // 0.5.
    SceneObject& sign = Sign(R"({ "type": "HbUVAnim", "X_Offset_Start": 1, "Y_Offset_Start": 1,
                                  "XRatio": 2, "YRatio": 2, "LoopTime": 0.001 })");
    Frame();
    for (const glm::vec2 offset : {glm::vec2(0.5f, 0.5f), {0, 0}, {0.5f, 1}, {0, 0.5f}})
    {
        Frame();
        EXPECT_EQ(AppearanceOf(sign).textureScaleAndOffset, glm::vec4(1, 1, offset));
    }
}

TEST_F(SurfacesTest, ATickerScrollsByItsTimer_AndWaterFollowsTheChosenQuality)
{
    SceneObject& ticker = *Make(R"({ "template": "Tracks/Ticker" })").FindBelow("Band");
    SceneObject& water = Sign(R"({ "type": "YxWater" })");
    m_World.RunSeconds(1);
    EXPECT_NEAR(AppearanceOf(ticker).textureScaleAndOffset.z, 0.22f, 0.01f);
    EXPECT_EQ(AppearanceOf(water).detail, 300);
    // SetQuality is static and reaches water that already exists by the next frame. The unknown
    // quality 7 gets the lowest detail, 100, but is still returned unchanged by GetQuality.
    for (const auto& [quality, level] : {std::pair(1, 200), {0, 100}, {7, 100}})
    {
        YxWater::SetQuality(YxWater::Quality(quality));
        Frame();
        EXPECT_EQ(AppearanceOf(water).detail, level);
        EXPECT_EQ(int(YxWater::GetQuality()), quality);
    }
}

TEST_F(SurfacesTest, TheSunDarkensForItsTime_AndASecondCallBeginsAnew)
{
    SceneObject& sun = Make(
        R"({ "type": "Light", "m_Intensity": 1.2, "components": [ { "type": "HbMainLightControl" } ] })");
    // Advances the world before reading, so successive calls add up: the second reading below is
    // 1.5 seconds after the first DarkenLight.
    const auto after = [&](float seconds)
    {
        m_World.RunSeconds(seconds);
        return sun.Get<Light>()->Intensity();
    };
    Frame();
    sun.Get<HbMainLightControl>()->DarkenLight(2, 0.25f);
    EXPECT_NEAR(after(0.5f), 0.7f, 0.05f);
    EXPECT_FLOAT_EQ(after(1), 0.3f);
    // The first darkening would end 0.5 seconds from here, so 0.3 after another 1.9 seconds shows
    // that the time began anew. The factor still applies to the original intensity: 1.2 * 0.25 =
    // 0.3, not 0.3 * 0.25. In the end the full 1.2 must return.
    sun.Get<HbMainLightControl>()->DarkenLight(2, 0.25f);
    EXPECT_FLOAT_EQ(after(1.9f), 0.3f);
    EXPECT_FLOAT_EQ(after(1.2f), 1.2f);
}

TEST_F(SurfacesTest, OffScreenObjectsAreNotAnimated)
{
    NullDevice device;
    Graphics graphics(m_World, device);
    SceneObject& eye = Make(R"({ "type": "Camera", "position": [3, 4, -10] })");
    SceneObject& turning = Sign(R"({ "type": "BillBoardLookAt" })");
    SceneObject& upright = Sign(R"({ "type": "AxisBillboard", "rotationAxis": "AxisY" })");
    SceneObject& pad =
        Sign(R"({ "type": "ClipPlayer", "m_Clips": ["Showroom/Moves"], "m_Default": "Slots" },
                               { "type": "YxCullingCheck", "m_eAni": "ANIMATION", "m_Animation": "." })");
    YxGameGlobals::m_ScriptGM->SetCurrentMainCamera(eye.Get<Camera>());
    // The camera is moved but never turned. The signs at the origin are in front of it from z =
    // -10 and -6, and behind it from z = 9.
    for (const auto& [eyePosition, isSeen] :
         {std::pair(glm::vec3(3, 4, -10), true), {{0, 0, 9}, false}, {{-2, 1, -6}, true}})
    {
        eye.SetPosition(eyePosition);
        m_World.RunSeconds(0.1);
        EXPECT_EQ(pad.Get<ClipPlayer>()->IsPlaying(), isSeen);
        // This sign turns about the vertical axis only, so the direction to the eye is flattened
        // before the comparison. The other billboard is compared with the full direction.
        EXPECT_EQ(AngleBetween(upright.ForwardDirection(), ProjectOnPlane(eyePosition, Up)) < 1,
                  isSeen);
        // Another step aside makes the old direction wrong, so a match needs a turn within this
        // single frame.
        eye.SetPosition(eyePosition + Right);
        Frame();
        EXPECT_EQ(AngleBetween(turning.ForwardDirection(), eyePosition + Right) < 1, isSeen);
    }
}

TEST_F(SurfacesTest, ObjectsNearTheCameraAreInvisibleFromTheirFirstFrame)
{
    SceneObject& eye = SceneObject::Create("Eye").Add<Camera>().Object();
    SceneObject& banana = Make(R"({ "model": "Items/Models/Banana", "components": [
                                      { "type": "FadesNearCamera", "m_GoneAt": 2, "m_WholeAt": 4 } ] })");
    const auto alpha = [&]
    { return banana.GetInSubtree<Renderer>()->SharedMaterial()->GetColour().a; };
    EXPECT_EQ(alpha(), 0) << "the first LateFrame may come after the object has been drawn";
    // Alpha rises evenly between the two distances: at 3 metres it is (3 - 2) / (4 - 2) = 0.5.
    // Outside them it stays at 0 or 1.
    for (const auto& [metres, expected] : {std::pair(1.0f, 0.0f), {3, 0.5f}, {5, 1}})
    {
        eye.SetPosition(Up * metres);
        Frame();
        EXPECT_FLOAT_EQ(alpha(), expected) << metres;
    }
}
