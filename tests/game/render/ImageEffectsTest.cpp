/*
 * Renders a cube through a camera that carries one image effect, then checks single pixels of the
 * picture. A test adds its cube first and calls ReplaceCameraWith, which builds the camera from
 * template text and runs a frame with it. At then reads colours at positions given as fractions of
 * the frame. Expected values are mostly bounds, because a glow or smear has no exact colour, while
 * untouched pixels are compared exactly.
 */
#include "tests/engine/app/RenderedFrameFixture.h"

#include "engine/object/Template.h"
#include "engine/render/Screen.h"
#include "game/render/image/HbRadialBlur.h"
#include "game/render/image/MobileBloom.h"

using namespace engine;
using namespace game;

class ImageEffectsTest : public RenderedFrameTest
{
protected:
    ImageEffectsTest() { Screen::SetSize(Width, Height); }
    ~ImageEffectsTest() override { Screen::SetSize(m_SizeBefore.x, m_SizeBefore.y); }

    // Replaces the camera with one that has this effect.
    template <class Effect> Effect& ReplaceCameraWith(const std::string& effect)
    {
        Camera::Main()->Object().DestroyNow();
        SceneObject& eye = *Instantiate(
            Template::FromText(R"({ "type": "Camera", "components": [)" + effect + "] }", "test"));
        eye.Get<Camera>()->SetBackdrop(Backdrop::Colour, {0, 0, 0, 1});
        // A frame of zero length lets the world take in the new camera without moving its clock.
        m_World.RunFrame(0);
        return *eye.Get<Effect>();
    }

    // Initialised before the constructor's body calls SetSize, so it holds the earlier size, which
    // the destructor restores.
    const glm::ivec2 m_SizeBefore{Screen::Width(), Screen::Height()};
    const Colour Black{0, 0, 0, 1};
};

TEST_F(ImageEffectsTest, BothBloomsSpreadWhatIsAboveTheirThreshold)
{
    AddCube({0, 1, 4}, {0.8f, 0.4f, 0, 1});
    for (const std::string type : {"MobileBloom2", "MobileBloomNew"})
    {
        SCOPED_TRACE(type);
        ReplaceCameraWith<MobileBloomBase>(R"({ "intensity": 1, "threshhold": 0.5, "type": ")" +
                                           type + "\" }");
        // Red at 0.8 is above the threshold of 0.5 and spreads beside the cube. Green at 0.4 is
        // below it and must not.
        const Colour beside = At(0.58f, 0.72f);
        EXPECT_GT(beside.r, 0.1f);
        EXPECT_EQ(beside.g, 0);
        EXPECT_NEAR(At(0.5f, 0.72f).g, 0.4f, 0.01f) << "the picture stays below the glow";
        // This is the mirror image of the point at 0.72, so a glow drawn upside down would show
        // here.
        EXPECT_EQ(At(0.5f, 0.28f), Black);
    }
}

TEST_F(ImageEffectsTest, ABloomThatCannotRunSwitchesItselfOff)
{
    const LogCapture log;
    AddCube({0, 0, 4}, {1, 0, 0, 1});
    EXPECT_FALSE(ReplaceCameraWith<MobileBloom2>(
                     R"({ "type": "MobileBloom2", "bloomMaterial": "Showroom/Numbers" })")
                     .IsEnabled());
    EXPECT_EQ(At(0.5f, 0.5f), (Colour{1, 0, 0, 1}));
    EXPECT_EQ(log.Lines(), 1) << log.Text();
}

TEST_F(ImageEffectsTest, TheRadialBlurSmearsAndTintsOnlyOutsideItsMiddle)
{
    // The cube covers 0.15 to 0.85 of the frame's width.
    AddCube({0, 0, 4}, {1, 1, 1, 1}).Object().SetLocalScale({5, 1, 1});
    auto& blur = ReplaceCameraWith<HbRadialBlur>(
        R"({ "type": "HbRadialBlur", "m_Shader": "RenderEffect/RadialBlur", "m_BlurStrength": 20,
             "m_BlurWidth": 6, "m_ClipRadius": 0.2, "m_ArrayColor": ["#FF0000"] })");
    // This point is 0.02 beyond the cube's edge, so its white can only come from the smear. It
    // lies 0.37 from the middle, outside the clip radius of 0.2, whereas 0.6 is only 0.1 away and
    // stays pure white.
    EXPECT_GT(At(0.87f, 0.5f).g, 0.3f);
    for (const int tint : {0, 1, -1})    // only colour 0 exists, so the others change nothing
        blur.SetColor(tint);
    blur.DecreaseBlurStrength(20);
    m_World.RunFrame(0);
    EXPECT_GT(At(0.87f, 0.5f).r, 0.3f);
    EXPECT_EQ(At(0.87f, 0.5f).g, 0);
    EXPECT_EQ(At(0.6f, 0.5f), (Colour{1, 1, 1, 1}));

    // Without a shader the effect leaves the background beside the cube black.
    ReplaceCameraWith<HbRadialBlur>(R"({ "type": "HbRadialBlur" })");
    EXPECT_EQ(At(0.87f, 0.5f), Black);
}
