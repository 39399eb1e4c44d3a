/*
 * Checks how widgets become draw calls and what ends up in the rendered frame. DrawingTest
 * inspects the painted canvas without a graphics device: how widgets are batched, when shapes are
 * rebuilt and which part of a sprite is filled. PixelTest opens an off-screen window, builds the
 * device and Graphics on top of it and reads colours back, for clipping, blending, texture scaling
 * and letter edges. ColourAt sees the last frame rendered, so a change to the scene needs a frame
 * before it is measured.
 */
#include "engine/app/Window.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/render/Graphics.h"
#include "engine/render/gl/GlDevice.h"
#include "engine/widget/Panel.h"
#include "engine/widget/picture/Sprite.h"
#include "engine/widget/picture/TextureWidget.h"
#include "engine/widget/text/Label.h"
#include "tests/engine/widget/InterfaceTest.h"

using namespace engine;

class DrawingTest : public InterfaceTest
{
protected:
    // One letter per draw call: P for pictures, T for text.
    std::string Calls() const
    {
        std::string calls;
        const Canvas canvas = PaintedCanvas();
        for (const Canvas::Run& run : canvas.Runs())
            calls += run.look.glyphs ? 'T' : 'P';
        return calls;
    }
};

TEST_F(DrawingTest, WidgetsShareDrawCallsUnlessThatChangesTheFrame)
{
    Show(R"({ "name": "A", "type": "Sprite", "m_Sprite": "Icon_Gold" },
            { "name": "Price", "type": "Label", "m_Text": "100" },
            { "name": "B", "type": "Sprite", "m_Sprite": "Icon_Star", "position": [200, 0] },
            { "name": "Stars", "type": "Label", "m_Text": "5", "position": [200, 0] })");
    // The icons don't cover each other's texts, so both share one call and both texts another.
    EXPECT_EQ(Calls(), "PT");
    // B now overlaps the price, which comes before it, so its picture can no longer join A's call.
    Node("B").SetLocalPosition({10, 0, 0});
    EXPECT_EQ(Calls(), "PTPT");
    // Below everything else, the price is drawn first, and the two pictures can share a call
    // again.
    The<Widget>("Price").SetDepth(-1);
    EXPECT_EQ(Calls(), "TPT");
    The<Widget>("Price").SetEnabled(false);
    // The screen ends at 640, so a text at 900 needs no call.
    Node("Stars").SetLocalPosition({900, 0, 0});
    EXPECT_EQ(Calls(), "P");
}

TEST_F(DrawingTest, WidgetIsOnlyRebuiltWhenItsShapeChanges)
{
    Show(R"({ "name": "Plate", "type": "Sprite", "m_Sprite": "Panel_Paper", "m_Anchors": "Fill",
              "children": [ { "name": "Text", "type": "Label", "m_Text": "Go", "m_Anchors": "Top" } ] })");
    int fills = 0;
    // Painting once fills the shapes for the first time, before the listeners start to count.
    PaintedCanvas();
    for (Widget* widget : m_Root.GetAllInSubtree<Widget>())
        widget->OnShapeFilled.Add([&](Widget&, WidgetShape&) { ++fills; });
    Node("Screen").SetLocalScale(glm::vec3(0.8f));
    The<Widget>("Plate").SetAlpha(0.5f);
    The<Label>("Text").SetText("Go");
    Frames(2);
    // The last vertex belongs to the label, so the plate's alpha has to reach its child: 0.5 * 255
    // = 127.5, rounded to 128.
    EXPECT_EQ(PaintedCanvas().Vertices().back().colour.w, 128);
    EXPECT_EQ(fills, 0);
    The<Label>("Text").SetText("Stop");
    PaintedCanvas();
    EXPECT_EQ(fills, 1);
}

TEST_F(DrawingTest, SpritesAreDrawnUpToTheirFillAmount)
{
    Show(
        R"({ "name": "Gauge", "type": "Sprite", "m_Sprite": "Icon_Gold", "m_Type": "Filled", "m_Size": [100, 100] })");
    Sprite& gauge = The<Sprite>("Gauge");
    gauge.SetFillAmount(0.25f);
    // Returns left, bottom, right and top. The gauge reaches from -50 to 50, so a quarter is 25
    // units wide: the left strip, or the top one if vertical and inverted. A radial quarter is the
    // upper right square, or the upper left if inverted.
    const auto drawn = [&](FillDirection direction, bool isInverted)
    {
        gauge.SetFillDirection(direction, isInverted);
        const Rect bounds = gauge.DrawnBounds();
        return glm::ivec4(glm::round(glm::vec4(PointOf(bounds, {0, 0}), PointOf(bounds, {1, 1}))));
    };
    EXPECT_EQ(drawn(FillDirection::Horizontal, false), glm::ivec4(-50, -50, -25, 50));
    EXPECT_EQ(drawn(FillDirection::Vertical, true), glm::ivec4(-50, 25, 50, 50));
    EXPECT_EQ(drawn(FillDirection::Radial, false), glm::ivec4(0, 0, 50, 50));
    EXPECT_EQ(drawn(FillDirection::Radial, true), glm::ivec4(-50, 0, 0, 50));
}

TEST_F(DrawingTest, MissingSpritesAreLoggedOnce_AndTheRestIsDrawn)
{
    Show(R"({ "name": "A", "type": "Sprite", "m_Sprite": "NoSuchSprite" },
            { "name": "B", "type": "Sprite", "m_Atlas": "Atlas/NoSuchAtlas", "m_Sprite": "Icon_Gold" },
            { "name": "C", "type": "Label", "m_Font": "NoSuchFont", "m_Text": "Go" },
            { "name": "D", "type": "Button", "m_OnClick": "NoSuchMethod" })");
    The<Sprite>("A").SetSpriteName("NorThisOne");
    Frames(2);
    EXPECT_EQ(Calls(), "PT");
    // Four faulty nodes give four lines, although A names two missing sprites in turn.
    EXPECT_EQ(m_Log.Lines(), 4) << m_Log.Text();
}

TEST_F(DrawingTest, ParticlesAreDrawnBetweenWidgetsAndHiddenFromCameras)
{
    Show(R"({ "name": "Front", "type": "Label", "m_Text": "Win", "m_Depth": 2 },
            { "name": "Back", "type": "Label", "m_Text": "Win" },
            { "name": "Effect", "type": "ParticleWidget", "m_Depth": 1,
              "children": [ { "name": "Sparks", "type": "ParticleSystem", "m_Rate": 30 } ] })");
    The<ParticleSystem>("Sparks").Play();
    Frames(30);
    // The depths 0, 1 and 2 put the particles between the two texts. The hidden layer keeps
    // cameras from drawing them a second time.
    EXPECT_EQ(Calls(), "TPT");
    EXPECT_EQ(Node("Sparks").Layer(), Camera::HiddenLayer);
}

// Renders off screen; skipped on machines that can't.
class PixelTest : public InterfaceTest
{
protected:
    // Skipping works from here but not from a constructor: GTEST_SKIP returns from the function,
    // and the test body is then not run.
    void SetUp() override
    {
        m_Window = Window::Open({"", 640, 360, true});
        if (!m_Window)
            GTEST_SKIP() << m_Log.Text();
        // The device needs the window's graphics context, so the window is opened first. The
        // members are declared in the same order, so the window is also destroyed last.
        m_Device = std::make_unique<GlDevice>();
        m_Graphics = std::make_unique<Graphics>(m_World, *m_Device);
        Show(R"({ "name": "Back", "type": "InterfaceCamera", "m_IsBackground": true })");
    }

    glm::ivec4 ColourAt(const glm::vec2& position) const
    {
        const glm::ivec2 pixel = Pixel(position);
        const std::vector<uint8_t> pixels = m_Device->ReadPixels();
        // Pixels are stored row by row with four bytes each. The position has to be on the screen.
        const uint8_t* const at = &pixels[size_t(pixel.y * Screen::Width() + pixel.x) * 4];
        return {at[0], at[1], at[2], at[3]};
    }

    std::unique_ptr<Window> m_Window;
    std::unique_ptr<GlDevice> m_Device;
    std::unique_ptr<Graphics> m_Graphics;
};

TEST_F(PixelTest, ModelsAreDrawnBetweenUiCamerasAndPanelsClipSoftly)
{
    // Without a backdrop of its own, this camera leaves the sky behind the model visible.
    SceneObject::Create("Eye").Add<Camera>().SetBackdrop(Backdrop::Nothing);
    auto& model = SceneObject::Create("Model").Add<MeshRenderer>();
    model.Object().SetPosition({0, 0, 1.5f});
    model.SetMesh(Mesh::Cube());
    model.SetMaterial(std::make_shared<Material>("Unlit"));
    Show(
        R"({ "name": "Sky", "layer": 6, "type": "TextureWidget", "m_IsPlain": true, "m_Colour": [0, 0, 1], "m_Anchors": "Fill" },
        { "name": "List", "type": "Panel", "m_Clipping": "Soft", "m_ClipSize": [200, 200], "m_ClipSoftness": [0, 50], "children": [
          { "name": "Red", "type": "TextureWidget", "m_IsPlain": true, "m_Colour": [1, 0, 0], "m_Size": [900, 900] } ] })");
    EXPECT_EQ(ColourAt({500, 0}), glm::ivec4(0, 0, 255, 255));
    // The panel is 200 wide and its softness is 0 sideways, so it ends sharply at 100: the white
    // model shows at 104, the red picture at 96.
    EXPECT_EQ(ColourAt({104, 0}), glm::ivec4(255));
    EXPECT_EQ(ColourAt({96, 0}), glm::ivec4(255, 0, 0, 255));
    // Softness 50 fades the picture between 50 and 100 from the centre. At 75, half red over white
    // leaves a green of about 128.
    EXPECT_NEAR(ColourAt({0, 75}).y, 128, 8);

    The<Widget>("Red").SetGrey(true);
    Frames(1);
    // Pure red turns into a grey of about 0.3 * 255 = 76.5.
    EXPECT_NEAR(ColourAt({0, 0}).x, 77, 1);
    EXPECT_NEAR(ColourAt({0, 0}).z, 77, 1);
    EXPECT_EQ(m_Log.Text(), "");
}

TEST_F(PixelTest, FadingModelsShowWhatIsBehindThemButNothingOfTheirInside)
{
    SceneObject::Create("Eye").Add<Camera>().SetBackdrop(Backdrop::Colour, {1, 1, 1, 1});
    struct Part
    {
        const char* name;
        const char* shader;
        float distance;
        Colour colour;
        glm::ivec3 shownColour;    // of all parts so far
    };
    // Parts are added one by one, each with the colour expected from then on. Red at 0.4 over
    // white leaves 0.6 * 255 = 153 in green and blue; a cube whose back faces showed too would
    // leave about 92. The near part gives blue over white with no trace of the red one, and smoke
    // behind it changes nothing. Green at 0.2 does blend with it: 0.8 * 153 = 122 in red. Zero
    // alpha has no effect.
    const Part parts[] = {
        {"far part", "Unlit/Fade", 6, {1, 0, 0, 0.4f}, {255, 153, 153}},
        {"near part", "Unlit/Fade", 4, {0, 0, 1, 0.4f}, {153, 153, 255}},
        {"smoke between them", "Unlit/Transparent", 5, {0, 0, 0, 1}, {153, 153, 255}},
        {"another object", "Unlit/Fade", 2.9f, {0, 1, 0, 0.2f}, {122, 173, 204}},
        {"an invisible object", "Unlit/Fade", 1.8f, {0, 0, 0, 0}, {122, 173, 204}}};
    for (const Part& part : parts)
    {
        auto& cube = SceneObject::Create(part.name).Add<MeshRenderer>();
        cube.Object().SetPosition({0, 0, part.distance});
        cube.SetMesh(Mesh::Cube());
        const auto material = std::make_shared<Material>(part.shader);
        material->SetColour(part.colour);
        material->SetTwoSided(true);
        cube.SetMaterial(material);
        Frames(1);
        const glm::ivec3 difference = glm::ivec3(ColourAt({0, 0})) - part.shownColour;
        EXPECT_LE(glm::length(glm::vec3(difference)), 3) << part.name;
    }
}

TEST_F(PixelTest, ShrunkPicturesAreSmooth_AndKeepTheirEdges)
{
    // Stripes one pixel wide: red on the left, blue on the right.
    std::vector<uint8_t> pixels;
    for (int i = 0; i < 250 * 125; ++i)
    {
        // The width of 250 is even, so odd columns are lit in each row and the stripes run
        // vertically.
        const uint8_t stripe = i % 2 ? 255 : 0;
        const bool isLeft = i % 250 < 125;
        pixels.insert(pixels.end(), {uint8_t(isLeft * stripe), 0, uint8_t(!isLeft * stripe), 255});
    }
    Show(R"({ "name": "Stripes", "type": "TextureWidget", "m_Size": [92, 48] })");
    The<TextureWidget>("Stripes").SetTexture(std::make_shared<Texture>(250, 125, pixels));
    Frames(1);
    // The picture spans -46 to 46 by -24 to 24, so the first samples lie at its very edge. Lit and
    // dark stripes average 255 / 2 = 127.5, and blue on the red side would mean that the opposite
    // edge bled in.
    for (const float x : {-45.0f, -33.0f, -21.0f})
    {
        EXPECT_NEAR(ColourAt({x, 23}).x, 128, 4);
        EXPECT_EQ(ColourAt({x, 23}).z, 0);
        EXPECT_NEAR(ColourAt({-x, -23}).z, 128, 4);
    }
}

TEST_F(PixelTest, EdgesOfLettersAreSharpAtAnyScale)
{
    Show(
        R"({ "name": "Text", "type": "Label", "m_Text": "I", "m_FontSize": 40, "m_Outline": 0.1, "m_OutlineColour": [1, 0, 0] })");
    for (const float scale : {3.0f, 15.0f})
    {
        Node("Text").SetLocalScale(glm::vec3(scale));
        Frames(1);
        int white = 0, red = 0, blurred = 0;
        // A pixel is 2 units wide, so each step samples one pixel, going right from the middle of
        // the letter across one side of its outline.
        for (float x = 1; x < 200; x += 2)
        {
            const glm::ivec4 colour = ColourAt({x, 0});
            if (colour.x > 5)
                ++(colour.y > 250 ? white : colour.x > 250 && colour.y < 5 ? red : blurred);
        }
        EXPECT_GT(white, 0);
        // The outline is 0.1 * 40 = 4 units wide, or 2 pixels, before scaling: 6 pixels at scale 3
        // and 30 at scale 15.
        EXPECT_NEAR(red, 2 * scale, 1.5f);
        // One mixed pixel is allowed at each of the two borders, white to red and red to
        // background.
        EXPECT_LE(blurred, 2);
    }
}
