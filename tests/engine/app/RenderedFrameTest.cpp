/*
 * Draws small scenes into an off-screen window and checks the colours of single points or the
 * number of grey values. The fixture creates the window, device, graphics and main camera before
 * each test, and RunFrame(0) draws without letting time pass. The Quality tests need no window, as
 * they only ask for computed settings.
 */
#include "tests/engine/app/RenderedFrameFixture.h"

#include "engine/base/Device.h"
#include "engine/base/DeviceDetails.h"
#include "engine/base/Switch.h"
#include "engine/render/Bloom.h"
#include "engine/render/Quality.h"

using namespace engine;

TEST_F(RenderedFrameTest, FrameIsNotMirroredAndNearObjectsHideFarOnes)
{
    AddCube({2, 0, 6}, {1, 0, 0, 1});
    AddCube({0, 1.5f, 6}, {0, 1, 0, 1});
    // White is added before blue but stands behind it. Mirroring would put red at x = 0.34 or
    // green at y = 0.28.
    AddCube({0, 0, 9}, {1, 1, 1, 1});
    AddCube({0, 0, 6}, {0, 0, 1, 1});
    m_World.RunFrame(0);
    EXPECT_EQ(At(0.5f, 0.5f), (Colour{0, 0, 1, 1}));
    EXPECT_EQ(At(0.66f, 0.5f), (Colour{1, 0, 0, 1}));
    EXPECT_EQ(At(0.5f, 0.72f), (Colour{0, 1, 0, 1}));
    EXPECT_EQ(At(0.1f, 0.1f), (Colour{0, 0, 0, 1}));
}

TEST_F(RenderedFrameTest, ACameraDrawsIntoATexture_AndAMaterialShowsIt)
{
    const auto texture = std::make_shared<RenderTexture>(32, 32);
    auto& other = SceneObject::Create("Other").Add<Camera>();
    other.Object().SetPosition({0, 0, 100});
    other.SetBackdrop(Backdrop::Colour, {0, 1, 0, 1});
    other.SetTarget(texture);
    // Depth -1 draws this camera before the main one, so the texture is filled within the same
    // frame. White times green gives green.
    other.SetDepth(-1);
    AddCube({0, 0, 6}, {1, 1, 1, 1}).OwnMaterial()->SetTexture("_MainTex", texture);
    m_World.RunFrame(0);
    EXPECT_EQ(At(0.5f, 0.5f), (Colour{0, 1, 0, 1}));
}

TEST_F(RenderedFrameTest, AntiAliasingFollowsTheQualityImmediately)
{
    // Tilted edges cut through pixels, so with samples some get a grey value; upright ones might
    // not.
    AddCube({0, 1, 4}, {1, 1, 1, 1}).Object().SetRotation(FromEuler({0, 0, 20}));
    const auto countGreyPixels = [&](int samples)
    {
        Quality::Now().antiAliasing = samples;
        m_World.RunFrame(0);
        EXPECT_EQ(At(0.5f, 0.72f), (Colour{1, 1, 1, 1}));
        EXPECT_EQ(At(0.5f, 0.28f), (Colour{0, 0, 0, 1}));
        return CountGreyValues();
    };
    EXPECT_EQ(countGreyPixels(0), 0);
    EXPECT_GT(countGreyPixels(4), 50);
    EXPECT_GT(countGreyPixels(4), 50);
    EXPECT_EQ(countGreyPixels(0), 0);
}

TEST_F(RenderedFrameTest, IsTheSameAfterTheGraphicsContextWasLost)
{
    const auto texture = std::make_shared<Texture>(2, 2, std::vector<uint8_t>(16, 200));
    AddCube({0, 0, 4}, {0, 1, 1, 1}).OwnMaterial()->SetTexture("_MainTex", texture);
    m_World.RunFrame(0);
    const std::vector<uint8_t> before = m_Device->ReadPixels();
    // RGBA bytes of 200, times cyan, give green 200 / 255 = 0.78, so a blank picture fails before
    // the context is lost.
    EXPECT_GT(At(0.5f, 0.5f).g, 0.5f);

    m_Window.reset();
    m_Window = Window::Open({"", Width, Height, true});
    // The graphics system keeps a reference to its device.
    std::destroy_at(m_Device.get());
    std::construct_at(m_Device.get());
    // The texture, mesh and material objects are older than this context, so their graphics data
    // must be created again.
    m_World.RunFrame(0);
    EXPECT_EQ(m_Device->ReadPixels(), before);
}

struct MultisampledWindowTest : RenderedFrameTest
{
    // SetUp opens the window after the constructor has run, so it sees the 4 samples.
    MultisampledWindowTest() { m_WindowSamples = 4; }
};

TEST_F(MultisampledWindowTest, ReadPixelsReturnsAntialiasedEdges)
{
    AddCube({0, 1, 4}, {1, 1, 1, 1}).Object().SetRotation(FromEuler({0, 0, 20}));
    m_World.RunFrame(0);
    EXPECT_GT(CountGreyValues(), 50);
}

TEST_F(RenderedFrameTest, BloomWorksWithAntialiasingLowResolutionAndRenderTextures)
{
    AddCube({0, 1, 4}, {1, 0.6f, 0, 1});
    Camera& camera = *Camera::Main();
    Bloom& bloom = camera.Object().Add<Bloom>();
    const auto glowBesideCube = [&](float threshold, int samples)
    {
        bloom.settings = {true, 2.5f, threshold};
        Quality::Now().antiAliasing = samples;
        m_World.RunFrame(0);
        EXPECT_EQ(At(0.5f, 0.1f), (Colour{0, 0, 0, 1}))
            << "the picture is upside down, or everything glows";
        return At(0.58f, 0.72f).r;
    };
    // No part of the cube is brighter than 1, so a threshold of 1 gives no glow, while 0.3 does.
    // The later pictures may differ by a third of that glow.
    EXPECT_EQ(glowBesideCube(1, 0), 0);
    const float glow = glowBesideCube(0.3f, 0);
    EXPECT_GT(glow, 0.02f);
    EXPECT_NEAR(glowBesideCube(0.3f, 4), glow, glow / 3);

    // This gives 90 * 2 / 3 = 60 lines.
    Quality::Now().resolution = [] { return Height * 2 / 3; };
    Switch::Find("inner-picture")->Set(true);
    EXPECT_NEAR(glowBesideCube(0.3f, 0), glow, glow / 3);
    EXPECT_NEAR(glowBesideCube(0.3f, 4), glow, glow / 3);
    Switch::Find("inner-picture")->Set(false);
    Quality::Now().resolution = nullptr;

    camera.SetTarget(std::make_shared<RenderTexture>(Width, Height));
    const auto screen = std::make_shared<Material>("Unlit");
    screen->SetTexture("_MainTex", camera.Target());
    auto& second = SceneObject::Create("Second").Add<Camera>();
    // The second camera draws after the first and has no layers, so its picture is just the first
    // one's texture, as a pane over the whole frame.
    second.SetDepth(1);
    second.SetLayers(0);
    second.BeforeDrawing.Add(
        [&](DrawList& list) {
            list.AddPane(screen, DrawList::Pane::Near, {0, 0, 1, 1});
        });
    EXPECT_NEAR(glowBesideCube(0.3f, 0), glow, glow / 3);
}

TEST_F(RenderedFrameTest, QueuesOrderModelsAndCanvasContent)
{
    // Two apart, so that one queue is free between the rectangles. With queue Behind - 1 the model
    // is under both, with Behind + 1 it hides red but not blue, with Before + 1 it hides both.
    constexpr int Behind = Material::CanvasQueue + 1, Before = Behind + 2;
    MeshRenderer& model = AddCube({0, 0, 4}, {0, 1, 0, 1});
    Camera::Main()->SetPainter(
        [](Canvas& canvas, const View&)
        {
            canvas.SkipGapsBefore(Behind);
            canvas.AddRect({Texture::White()}, {0, 0, Width, Height}, {1, 0, 0, 1});
            canvas.SkipGapsBefore(Before);
            canvas.AddRect({Texture::White()}, {0, 0, Width / 2, Height}, {0, 0, 1, 1});
        });
    const Colour red{1, 0, 0, 1}, green{0, 1, 0, 1}, blue{0, 0, 1, 1};
    for (const auto& [queue, left, right] :
         {std::tuple(Behind - 1, blue, red), {Behind + 1, blue, green}, {Before + 1, green, green}})
    {
        model.OwnMaterial()->SetQueue(queue);
        m_World.RunFrame(0);
        EXPECT_EQ(At(0.47f, 0.5f), left) << queue;
        EXPECT_EQ(At(0.53f, 0.5f), right) << queue;
    }
}

TEST_F(RenderedFrameTest, ReportsTheGraphicsDevice)
{
    // No frame has run, so the setup alone must have filled in the details.
    EXPECT_EQ(ThisDevice().graphicsName, m_Device->Name());
    EXPECT_TRUE(ThisDevice().graphicsVersion.starts_with("OpenGL ES 3"));
    EXPECT_GE(ThisDevice().graphicsLevel, 35);
    EXPECT_GT(ThisGraphics().largestTexture, 2048) << "this is only the guaranteed minimum";
}

TEST(Quality, VerticalSyncDependsOnTheDisplayRate)
{
    // Waiting suits a display that is at least about as fast as the frame rate: 59 Hz passes for
    // 60, while 50 Hz would slow the game. Pacing needs nearly equal rates, as a 144 Hz display
    // alone would let 60 frames a second run too fast.
    for (const auto& [frameRate, display, waits, isPaced] : {std::tuple(60, 59, true, true),
                                                             {60, 60, true, true},
                                                             {60, 75, true, false},
                                                             {60, 144, true, false},
                                                             {30, 60, true, false},
                                                             {60, 50, false, false}})
    {
        const Quality quality{.frameRate = frameRate};
        EXPECT_EQ(quality.WaitsForDisplay(display), waits) << frameRate << " on " << display;
        EXPECT_EQ(quality.IsPacedByDisplay(display), isPaced) << frameRate << " on " << display;
    }
    EXPECT_FALSE(Quality{.verticalSync = false}.WaitsForDisplay(60));
}

TEST(Quality, LevelSuitsTheGraphicsDevice)
{
    constexpr int Software = 3, Phone = 4, Card = 6;
    for (const auto& [device, level] :
         {std::pair("llvmpipe (LLVM 15.0.6, 256 bits)", Software),
          {"ANGLE (Microsoft, Microsoft Basic Render Driver Direct3D11)", Software},
          {"Mali-G78", Phone},
          {"Immortalis-G720", Phone},
          {"Samsung Xclipse 940", Phone},
          {"V3D 4.2", Phone},
          {"NVIDIA GeForce RTX 4070/PCIe/SSE2", Card},
          {"AMD Radeon RX 6600 (radeonsi, navi23)", Card},
          {"Mesa Intel(R) UHD Graphics 620 (KBL GT2)", Card}})
    {
        EXPECT_EQ(Quality::For(device).level, level) << device;
        // Of these levels only Card turns antialiasing on.
        EXPECT_EQ(Quality::For(device).antiAliasing > 0, level == Card) << device;
    }
}

TEST(Quality, LowLevelsReduceAnisotropy)
{
    // The last two columns are the results for a device limit of 8 and of 1. Level 4 gives 2 of 8,
    // level 6 all 8; with a limit of 1 the level makes no difference.
    for (const auto& [level, card, other] : {std::tuple(2, 1, 1), {4, 2, 1}, {6, 8, 1}})
    {
        EXPECT_EQ((Quality{.level = level, .maxAnisotropy = 8}.Anisotropy()), card) << level;
        EXPECT_EQ((Quality{.level = level, .maxAnisotropy = 1}.Anisotropy()), other) << level;
    }
}
