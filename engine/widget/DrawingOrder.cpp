/*
 * Flattens the tree below a camera's root into a list sorted from back to front, then draws it or
 * finds what was touched. Collect walks the tree once, in the constructor, and hands alpha,
 * greyness, clipping and drawn scale down by value in an Entry, so siblings don't affect each
 * other. Paint reads the list forwards and TouchedAt backwards, so what is drawn last is touched
 * first. Clips and shifts are in pixels as of construction, so a change to the tree or screen
 * needs a new DrawingOrder.
 */
#include "engine/widget/DrawingOrder.h"

#include "engine/widget/InterfaceRoot.h"
#include "engine/widget/Panel.h"
#include "engine/widget/touch/TouchArea.h"

namespace engine
{
namespace
{
constexpr float MinAlpha = 0.002f;

// The panel number keeps panels of equal depth from mixing their widgets. Entries with equal keys
// also share a clip, as only a panel sets one.
auto KeyOf(const DrawingOrder::Entry& entry)
{
    return std::tuple(entry.panelDepth, entry.panel, entry.depth);
}

// In the tree, images and texts alternate, and each change from one to the other would cost a draw
// call. So within one depth, texts are held back until an image covers one of them.
class DeferredTexts
{
public:
    explicit DeferredTexts(Canvas& canvas) : m_Canvas(canvas) {}

    void Add(Widget& widget, const WidgetPlacing& placing, const Rect& pixels)
    {
        m_Texts.push_back({&widget, placing, pixels});
    }
    bool HasTextUnder(const Rect& pixels) const
    {
        return std::ranges::any_of(m_Texts,
                                   [&](const Text& text) { return Overlap(text.pixels, pixels); });
    }
    void Draw()
    {
        for (const Text& text : m_Texts)
            text.widget->Draw(m_Canvas, text.placing);
        m_Texts.clear();
    }

private:
    struct Text
    {
        Widget* widget;
        WidgetPlacing placing;
        Rect pixels;
    };

    Canvas& m_Canvas;
    std::vector<Text> m_Texts;
};
}    // namespace

Canvas::Transform ObjectTransform(const Canvas::Transform& fromWorld, const SceneObject& object)
{
    // Columns 0 and 1 are the object's axes and convert as directions, without the origin. Column
    // 3 is its position and needs the full transform.
    const glm::mat4& world = object.WorldMatrix();
    return {fromWorld.x * world[0].x + fromWorld.y * world[0].y,
            fromWorld.x * world[1].x + fromWorld.y * world[1].y, fromWorld(glm::vec2(world[3]))};
}

DrawingOrder::DrawingOrder(const InterfaceCamera& camera)
    : m_Camera(camera), m_WorldToPixels(camera.WorldToPixels())
{
    if (const InterfaceRoot* root = camera.Root())
        Collect(root->Object(), {});
    std::ranges::stable_sort(m_Entries, {}, &KeyOf);
}

// `entry` contains the inherited values.
void DrawingOrder::Collect(const SceneObject& object, Entry entry)
{
    entry.object = &object;
    if (object.Layer() == Camera::BackgroundLayer)
        entry.layer = Camera::BackgroundLayer;
    // Descendants inherit the background layer, so the other camera can skip the whole branch. The
    // background camera can't skip interface objects, as a background one may follow further down.
    if (entry.layer == Camera::BackgroundLayer && m_Camera.Layer() != entry.layer)
        return;
    if (const Panel* panel = object.Get<Panel>())
        Inherit(*panel, entry);
    Widget* const widget = object.Get<Widget>();
    if (widget)
        Inherit(*widget, entry);
    if (entry.alpha < MinAlpha)
        return;

    TouchArea* const area = object.Get<TouchArea>();
    // A disabled widget isn't drawn, but its alpha, greyness and drawn scale have already been
    // passed on.
    entry.widget = widget && widget->IsEnabled() ? widget : nullptr;
    entry.area = area && area->IsEnabled() ? area : nullptr;
    // Without a widget, a touch area sorts to the back of its panel, so the others there are tried
    // first.
    entry.depth = widget ? widget->Depth() : std::numeric_limits<int>::min();
    if ((entry.widget || entry.area) && entry.layer == m_Camera.Layer())
        m_Entries.push_back(entry);
    for (size_t i = 0; i < object.ChildCount(); ++i)
        if (const SceneObject& child = object.Child(i); child.IsActive())
            Collect(child, entry);
}

void DrawingOrder::Inherit(const Panel& panel, Entry& entry)
{
    entry.panelDepth = panel.Depth();
    entry.panel = ++m_PanelCount;
    // Alpha 0 makes Collect drop a disabled panel with everything below it.
    entry.alpha *= panel.IsEnabled() ? panel.Alpha() : 0;
    if (panel.GetClipping() == Clipping::None)
        return;
    const Canvas::Transform toPixels = ObjectTransform(m_WorldToPixels, panel.Object());
    const Rect window = toPixels.BoundsOf(panel.LocalRect());
    Canvas::Clip clip{window, window, panel.ClipSoftness() * toPixels.Scale()};
    if (const std::optional<Canvas::Clip> outer = ClipOf(entry))
    {
        // A hard inner window keeps the outer fade, a soft one uses its own. Either way, the box
        // shrinks to what both windows show.
        if (clip.softness == glm::vec2(0))
            clip = *outer;
        clip.box = Intersection(window, outer->box);
    }
    entry.clip = int(m_Clips.size());
    m_Clips.push_back(clip);
}

void DrawingOrder::Inherit(const Widget& widget, Entry& entry) const
{
    entry.alpha *= Clamp(widget.Alpha(), 0.0f, 1.0f);
    entry.isGrey |= widget.IsGrey();
    if (widget.DrawnScale() == 1)
        return;
    const glm::vec2 middle =
        ObjectTransform(m_WorldToPixels, widget.Object())(CentreOf(widget.LocalRect()));
    // Applied inside the scaling inherited so far, so this needs drawnScale before it is updated.
    // With a scale of 1.5 around 100 pixels, the shift is -50: 100 stays at 100, and 120 goes to
    // 130.
    entry.drawnShift += entry.drawnScale * middle * (1 - widget.DrawnScale());
    entry.drawnScale *= widget.DrawnScale();
}

std::optional<Canvas::Clip> DrawingOrder::ClipOf(const Entry& entry) const
{
    return entry.clip < 0 ? std::nullopt : std::optional(m_Clips[size_t(entry.clip)]);
}

// --- drawing ---

int DrawingOrder::QueueOf(const Entry& entry) const
{
    // Steps of 2 leave a free queue between neighbours: entries 0 and 1 get +1 and +3. The index
    // comes from the address, so `entry` must be an element of m_Entries, not a copy.
    return Material::CanvasQueue + 1 + 2 * int(&entry - m_Entries.data());
}

std::optional<int> DrawingOrder::QueueOf(const Widget& widget) const
{
    const auto entry = std::ranges::find(m_Entries, &widget, &Entry::widget);
    return entry == m_Entries.end() ? std::nullopt : std::optional(QueueOf(*entry));
}

WidgetPlacing DrawingOrder::PlacingOf(const Entry& entry, const View& view) const
{
    const Canvas::Transform transform = ObjectTransform(m_WorldToPixels, *entry.object);
    const float scale = entry.drawnScale;
    Colour colour = entry.widget->GetColour();
    // Replaces instead of multiplying, as the inherited product already includes the widget's own
    // alpha.
    colour.a = entry.alpha;
    return {&view,
            {transform.x * scale, transform.y * scale, transform.origin * scale + entry.drawnShift},
            colour,
            entry.isGrey};
}

void DrawingOrder::Paint(Canvas& canvas, const View& view) const
{
    DeferredTexts texts(canvas);
    const Entry* before = nullptr;
    for (const Entry& entry : m_Entries)
    {
        if (!entry.widget)
            continue;
        if (!before || KeyOf(*before) != KeyOf(entry) || canvas.HasGapBefore(QueueOf(entry)))
        {
            // The held texts belong to the previous group and need its clip, so they go first.
            texts.Draw();
            canvas.SkipGapsBefore(QueueOf(entry));
            canvas.SetClip(ClipOf(entry));
        }
        before = &entry;

        Widget& widget = *entry.widget;
        const WidgetPlacing placing = PlacingOf(entry, view);
        const Rect pixels = placing.toPixels.BoundsOf(widget.DrawnBounds());
        if (pixels.width <= 0 || !canvas.CanShow(pixels))
            continue;
        if (widget.IsText())
        {
            texts.Add(widget, placing, pixels);
            continue;
        }
        // Image A, text a, image B, text b are drawn as A, B, a, b if B doesn't overlap a. If it
        // does, a has to be drawn before B to stay behind it.
        if (texts.HasTextUnder(pixels))
            texts.Draw();
        widget.Draw(canvas, placing);
    }
    texts.Draw();
}

// --- touching ---

SceneObject* DrawingOrder::TouchedAt(const glm::vec2& pixel) const
{
    const Entry* nearlyHit = nullptr;    // hit only within its enlarged area
    for (auto entry = m_Entries.rbegin(); entry != m_Entries.rend(); ++entry)
    {
        if (!entry->area || (entry->clip >= 0 && !Contains(ClipOf(*entry)->box, pixel)))
            continue;
        const auto toLocal = ObjectTransform(m_WorldToPixels, *entry->object).Inverse();
        if (!toLocal)
            continue;
        const glm::vec2 point = (*toLocal)(pixel);
        const Rect rect = entry->area->LocalRect();
        const Rect grown =
            RectAround(CentreOf(rect), glm::max(SizeOf(rect), entry->area->MinSize()));
        if (Contains(rect, point))
        {
            const bool isSmall = SizeOf(grown) != SizeOf(rect);
            // An enlarged area in front wins over a direct hit behind it, so a small button on a
            // large area is easy to hit. The exception is a direct hit on another small area of
            // the same panel: between close buttons, the one really under the finger wins.
            const bool yields = nearlyHit && !(isSmall && nearlyHit->panel == entry->panel);
            return &(yields ? nearlyHit->area : entry->area)->Object();
        }
        if (!nearlyHit && Contains(grown, point))
            nearlyHit = &*entry;
    }
    return nearlyHit ? &nearlyHit->area->Object() : nullptr;
}
}    // namespace engine
