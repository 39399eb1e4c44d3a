/*
 * Runs the drawing phase of each frame. DrawFrame presents the deferred frame, warms up new
 * assets, draws each camera and then the overlay, and flushes the device. A camera's renderers,
 * hooks and debug shapes fill a DrawList, which is sorted and handed to the device in a Pass;
 * image effects then work on the result. Cameras with a painter, the overlay and the warm-up steps
 * share m_Canvas, so each clears it before use and submits it before the next one starts.
 */
#include "engine/render/Graphics.h"

#include "engine/physics/Physics.h"
#include "engine/render/DebugDraw.h"
#include "engine/render/Font.h"
#include "engine/render/Quality.h"
#include "engine/render/Screen.h"

namespace engine
{
static int64_t s_DrawnFrameCount = 0;
static int s_InstanceCount = 0;
static constexpr Rect FirstPixel{0, 0, 1, 1};
static constexpr Colour Invisible{0, 0, 0, 0};

int64_t Graphics::DrawnFrameCount()
{
    return s_DrawnFrameCount;
}

Graphics::Graphics(World& world, GraphicsDevice& device, std::function<void()> present)
    : m_Device(device), m_Present(std::move(present))
{
    ++s_InstanceCount;
    world.AddPhaseCallback(Phase::Draw, [this] { DrawFrame(); });
}

Graphics::~Graphics()
{
    --s_InstanceCount;
}

bool Graphics::Exists()
{
    return s_InstanceCount > 0;
}

void Graphics::DrawFrame()
{
    // The shapes of a skipped frame are dropped, or they would pile up until drawing is turned on
    // again.
    if (!m_IsDrawing)
        return DebugDraw::Shared().Clear();
    // Shows the previous frame if presenting is deferred. Otherwise that frame was already
    // presented below, and this does nothing.
    PresentFrame();
    ++s_DrawnFrameCount;
    const size_t scenes = World::Get().Scenes().size();
    // Frees memory when there are fewer scenes than in the previous frame, for example after going
    // from 3 to 2.
    if (std::exchange(m_PreviousSceneCount, scenes) > scenes)
        m_Device.FreeFrameMemory();
    // Has to come before the cameras, as the main camera reads the collected shapes.
    Physics::Get().DrawDebug(DebugDraw::Shared());
    if (m_WarmUp.HasNewAssets())
        WarmUpAssets();
    WarmUpTextures(false);
    for (Camera* camera : Camera::AllInDrawingOrder())
        DrawCamera(*camera);
    // Has to follow the cameras, as debug labels become ScreenText while the main camera is drawn.
    DrawOverlay();
    m_Device.Flush();
    m_HasUnshownFrame = true;
    if (!m_DefersPresent)
        PresentFrame();
    DebugDraw::Shared().Clear();
    Renderer::NotifyVisibility();
}

void Graphics::PresentFrame()
{
    // Resetting the flag ensures that no frame is presented twice.
    if (std::exchange(m_HasUnshownFrame, false) && m_Present)
        m_Present();
}

// Draws a line as a strip that is equally wide on the screen at any distance.
static void AddStroke(DrawList& list, const std::shared_ptr<const Material>& material,
                      const DebugDraw::Stroke& stroke)
{
    constexpr float HalfWidth = 0.002f;    // half the width in metres, per metre of distance
    const View& view = list.GetView();
    const glm::vec3 middle = (stroke.from + stroke.to) * 0.5f;
    const glm::vec3 along = (stroke.to - stroke.from) * 0.5f;
    // Perpendicular to both the line and the direction of view, so the strip faces the camera.
    const glm::vec3 side = Normalise(glm::cross(along, middle - view.Eye()));
    // The width grows with the depth to cancel out perspective: at 10 metres, the strip is 4 cm
    // wide. The minimum keeps lines near or behind the eye from getting a zero or negative width.
    const float depth = std::max(view.DepthOf(middle), 0.5f);
    list.BatchFor(material, depth, 900)
        .AddQuad(middle, side * depth * HalfWidth, along, stroke.colour);
}

void Graphics::AddDebugShapes(const Camera& camera, DrawList& list)
{
    static const auto material = []
    {
        const auto made = std::make_shared<Material>("Unlit/Transparent");
        made->SetTwoSided(true);
        return made;
    }();
    for (const DebugDraw::Stroke& stroke : DebugDraw::Shared().Strokes())
        AddStroke(list, material, stroke);
    for (const DebugDraw::Label& label : DebugDraw::Shared().Labels())
    {
        const glm::vec3 screenPosition = camera.WorldToScreen(label.position);
        // WorldToScreen counts y from the bottom and ScreenText from the top: at a height of 1080,
        // y = 1000 becomes 80.
        if (screenPosition.z > 0)
            ScreenText::Show({screenPosition.x, float(Screen::Height()) - screenPosition.y},
                             label.text, label.colour);
    }
}

void Graphics::DrawCamera(Camera& camera)
{
    std::vector<ImageEffect*> effects = ImageEffect::EffectsOf(camera);
    // Effects without a visible result get neither of the two callbacks here. WarmUpEffects runs
    // them instead, so that they don't stall when they start to matter.
    std::erase_if(effects, [](const ImageEffect* effect) { return !effect->ChangesImage(); });
    for (ImageEffect* effect : effects)
        CallGuarded("image effect", [&] { effect->OnPreRender(); });

    DrawList list(camera.DrawnView());
    Renderer::DrawAll(list);
    // Whatever this adds has to be in the list before it is sorted.
    camera.BeforeDrawing(list);
    // With several cameras, each label would otherwise be shown once per camera.
    if (&camera == Camera::Main())
        AddDebugShapes(camera, list);
    list.Sort();

    // The pass only refers to the list, so the list has to outlive it.
    GraphicsDevice::Pass pass(list, camera);
    pass.backdrop = camera.GetBackdrop();
    pass.background = camera.BackgroundColour();
    pass.ambience = Sky::Now();
    pass.seconds = float(World::Get().Time().GameTime());
    pass.sunDirection = FromEuler({50, 40, 0}) * Forward;    // for scenes without a sun
    pass.sunlight = ToLinear({1, 0.97f, 0.9f, 1});
    if (const Light* sun = Light::Main())
    {
        pass.sunDirection = sun->Object().ForwardDirection();
        pass.sunlight = ToLinear(sun->GetColour()) * sun->Intensity();
    }
    if (camera.GetPainter())
    {
        std::vector<int> queues;
        // The canvas has to know the queues of models that belong between widgets before the
        // painter adds the widgets.
        for (const DrawList::Item& model : list.ItemsBetweenWidgets())
            queues.push_back(model.queue);
        m_Canvas.Clear({Screen::Width(), Screen::Height()});
        m_Canvas.LeaveGaps(std::move(queues));
        camera.GetPainter()(m_Canvas, list.GetView());
        pass.canvas = &m_Canvas;
        // A camera that shows nothing but its canvas needs no depth, as later widgets simply cover
        // earlier ones.
        pass.hasDepth = pass.backdrop != Backdrop::Nothing || !list.IsEmpty();
        // The UI camera is so far away that haze would cover the UI.
        pass.ambience.m_HazeMost = 0;
    }
    m_Device.Draw(pass);

    // Effects run after the pass, in the order of the list, so each one sees the result of those
    // before it.
    CameraImage image(m_Device, camera);
    for (ImageEffect* effect : effects)
        CallGuarded("image effect", [&] { effect->OnRenderImage(image); });
}

// Draws ScreenText and s_Overlay on top of all cameras.
void Graphics::DrawOverlay()
{
    const std::vector<ScreenText::Entry> texts = ScreenText::Take();
    // The font is requested only if there is something to draw. Without it, s_Overlay isn't called
    // either.
    const Font* const font = texts.empty() && !s_Overlay ? nullptr : Font::Standard();
    if (!font)
        return;
    const glm::vec2 screen(Screen::Width(), Screen::Height());
    m_Canvas.Clear(screen);
    for (const ScreenText::Entry& text : texts)
    {
        // Text positions count y from the top, but the canvas counts it from the bottom.
        const glm::vec2 screenPosition(text.position.x, screen.y - text.position.y);
        const Colour shade{0, 0, 0, text.colour.a * 0.6f};
        // The shadow is drawn first, one pixel to the right and down. Its opacity follows that of
        // the text, so both fade together.
        font->Write(m_Canvas, text.text, text.size, screenPosition + glm::vec2(1, -1), shade);
        font->Write(m_Canvas, text.text, text.size, screenPosition, text.colour);
    }
    if (s_Overlay)
        s_Overlay(m_Canvas);
    DrawCanvasAlone();
}

void Graphics::DrawCanvasAlone()
{
    // A default pass has an empty list, no backdrop and no depth, and covers the whole screen, so
    // the canvas is drawn over what is already there.
    GraphicsDevice::Pass pass;
    pass.canvas = &m_Canvas;
    m_Device.Draw(pass);
}

// Compiles the common canvas shaders, by drawing one transparent pixel with each.
void Graphics::WarmUpCanvas()
{
    // A texture whose sides aren't powers of two, like those of UI atlases. The software device
    // compiles another shader variant for such textures.
    const auto texture = std::make_shared<Texture>(3, 3, std::vector<uint8_t>(3 * 3 * 4));
    m_Canvas.Clear({1, 1});
    m_Canvas.AddRect({Texture::White()}, FirstPixel, Invisible);
    // Covers hard and soft clipping, each with coloured, grey and glyph quads. The white rectangle
    // above is the case without a clip.
    for (const float softness : {0.0f, 1.0f})
    {
        m_Canvas.SetClip(Canvas::Clip{FirstPixel, FirstPixel, glm::vec2(softness)});
        for (const bool isGrey : {false, true})
        {
            m_Canvas.AddQuads({texture}, Canvas::Quad(FirstPixel, FirstPixel), {}, Invisible,
                              isGrey);
            // Newest creates an atlas if there is none, so this works before the first glyph is
            // painted.
            m_Canvas.AddRect({.glyphs = GlyphAtlas::Newest()}, FirstPixel, Invisible);
        }
    }
    DrawCanvasAlone();
}

// Runs the image effects that change nothing at the moment, to compile their shaders. Whatever is
// drawn next covers the result.
void Graphics::WarmUpEffects()
{
    for (const Camera* camera : World::Get().FindComponents<Camera>())
        for (ImageEffect* effect : ImageEffect::EffectsOf(*camera))
            if (CameraImage image(m_Device, *camera); !effect->ChangesImage())
                CallGuarded("image effect", [&] { effect->OnRenderImage(image); });
}

// Draws UI textures before they are needed, as the software device takes a long time to prepare
// each one.
void Graphics::WarmUpTextures(bool all)
{
    const std::vector<std::shared_ptr<Texture>> textures = m_WarmUp.TakeTextures(all);
    if (textures.empty())
        return;
    m_Canvas.Clear({1, 1});
    for (const std::shared_ptr<Texture>& texture : textures)
        m_Canvas.AddRect({texture}, FirstPixel, Invisible);
    DrawCanvasAlone();
}

void Graphics::WarmUp()
{
    WarmUpTextures(true);
    WarmUpAssets();
}

void Graphics::WarmUpAssets()
{
    DrawList list = m_WarmUp.TakeNewAssets();
    // Most frames end here, so the effects and canvas shaders are only warmed up along with new
    // assets.
    if (list.IsEmpty())
        return;
    m_Device.Prepare(list);
    WarmUpEffects();
    WarmUpCanvas();    // even if the UI is still disabled
    // Ends the warm-up as a frame of its own, before any camera draws.
    m_Device.Flush();
}
}    // namespace engine
