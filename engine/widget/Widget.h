// A rectangle of the UI, one per object. This base class shows nothing: use it to group, to anchor
// to, to fade everything below it, and to size a touch area.
//
// Related classes: Anchored places it, WidgetShape has its triangles, DrawingOrder knows its panel
// and inherited values, TouchArea makes it touchable.
#pragma once

#include "engine/base/Callback.h"
#include "engine/widget/Anchored.h"
#include "engine/widget/WidgetShape.h"

namespace engine
{
class Panel;

class Widget : public Anchored
{
    COMPONENT(Widget, Anchored)

public:
    // --- size, in whole units; 0 in a template: images and texts use their natural size ---
    int Width() const { return int(Size().x); }
    int Height() const { return int(Size().y); }
    glm::vec2 Size() const;
    void SetSize(const glm::vec2& size);    // truncated to whole units
    void SetWidth(int width) { SetSize({width, Height()}); }
    void SetHeight(int height) { SetSize({Width(), height}); }
    // Rounds the position and resets the scale. Texts, and images that aren't sliced or tiled, also
    // take their natural size.
    virtual void MakePixelPerfect();

    // The point that the object's position refers to. Changing it doesn't move the widget.
    Pivot GetPivot() const { return m_Pivot; }
    void SetPivot(Pivot pivot);
    Rect LocalRect() const override;

    // --- look ---
    const Colour& GetColour() const { return m_Colour; }
    void SetColour(const Colour& colour) { m_Colour = colour; }
    float Alpha() const override { return m_Colour.a; }
    void SetAlpha(float alpha) override { m_Colour.a = alpha; }
    bool IsGrey() const { return m_IsGrey; }    // also greys everything below it
    void SetGrey(bool isGrey) { m_IsGrey = isGrey; }
    // Scales the drawing of this widget and everything below it, around its middle. Doesn't affect
    // layout or touches.
    float DrawnScale() const { return m_DrawnScale; }
    void SetDrawnScale(float scale) { m_DrawnScale = scale; }
    // The part of the widget that its image fills: left, bottom, right, top, each 0 to 1.
    const glm::vec4& DrawRegion() const { return m_DrawRegion; }
    void SetDrawRegion(const glm::vec4& region) { Change(m_DrawRegion, region); }

    // Within a panel, widgets with a higher depth draw later. Equal depths use the order of the
    // tree.
    int Depth() const { return m_Depth; }
    void SetDepth(int depth) { m_Depth = depth; }
    Panel* GetPanel() const;

    // --- triangles ---
    const WidgetShape& Shape();    // only rebuilt after a change
    void MarkChanged() { m_IsShapeStale = true; }
    CallbackList<Widget&, WidgetShape&> OnShapeFilled;

    virtual bool IsText() const { return false; }
    virtual Rect DrawnBounds() { return Shape().Bounds(); }
    virtual void Draw(Canvas& canvas, const WidgetPlacing& placing);

protected:
    virtual void Fill(WidgetShape& shape) {}
    // Called before the size or shape is read, to apply changes that the widget isn't notified of.
    virtual void Refresh() {}

    // Sets a field that affects the shape.
    template <class T> bool Change(T& field, const T& value)
    {
        if (field == value)
            return false;
        field = value;
        MarkChanged();
        return true;
    }

    void PlaceAt(const Rect& rectInParent) override;
    Rect RectInParent() const override;

    glm::vec2 m_Size{0};

private:
    Pivot m_Pivot = Pivot::Centre;
    Colour m_Colour;
    int m_Depth = 0;
    bool m_IsGrey = false;
    float m_DrawnScale = 1;
    glm::vec4 m_DrawRegion{0, 0, 1, 1};
    WidgetShape m_Shape;
    bool m_IsShapeStale = true;
};
}    // namespace engine
