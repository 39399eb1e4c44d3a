// A rectangle of the interface, one to an object. This plain one shows nothing: it groups, is
// anchored to, fades what is below it, and gives a touch area its size.
//
// Its other topics stand apart: Anchored places it, WidgetShape holds its triangles, DrawingOrder
// knows its panel and what it inherits, TouchArea lets it be touched.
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
    // --- size, in whole units. Where a template gives 0, pictures and texts take their own. ---
    int Width() const { return int(Size().x); }
    int Height() const { return int(Size().y); }
    glm::vec2 Size() const;
    void SetSize(const glm::vec2& size);    // cut toward zero
    void SetWidth(int width) { SetSize({width, Height()}); }
    void SetHeight(int height) { SetSize({Width(), height}); }
    virtual void MakePixelPerfect();    // a whole position, no scale, and its picture's own size

    // The point that the object's position denotes. Changing it keeps the widget in its place.
    Pivot GetPivot() const { return m_Pivot; }
    void SetPivot(Pivot pivot);
    Rect LocalRect() const override;

    // --- look ---
    const Colour& GetColour() const { return m_Colour; }
    void SetColour(const Colour& colour) { m_Colour = colour; }
    float Alpha() const override { return m_Colour.a; }
    void SetAlpha(float alpha) override { m_Colour.a = alpha; }
    bool IsGrey() const { return m_IsGrey; }    // and all that is below it
    void SetGrey(bool isGrey) { m_IsGrey = isGrey; }
    // Scales the picture of all at and below it about its middle; places and touches don't notice.
    float DrawnScale() const { return m_DrawnScale; }
    void SetDrawnScale(float scale) { m_DrawnScale = scale; }
    // The part that is drawn: left, bottom, right, top, each 0 to 1.
    const glm::vec4& DrawRegion() const { return m_DrawRegion; }
    void SetDrawRegion(const glm::vec4& region) { Change(m_DrawRegion, region); }

    // Within its panel, higher ones draw later. At one depth the order of the tree holds.
    int Depth() const { return m_Depth; }
    void SetDepth(int depth) { m_Depth = depth; }
    Panel* GetPanel() const;

    // --- triangles ---
    const WidgetShape& Shape();    // filled anew only after a change
    void MarkChanged() { m_IsShapeStale = true; }
    CallbackList<Widget&, WidgetShape&> OnFilled;

    virtual bool IsText() const { return false; }
    virtual Rect DrawnBounds() { return Shape().Bounds(); }
    virtual void Draw(Canvas& canvas, const WidgetPlacing& placing);

protected:
    virtual void Fill(WidgetShape& shape) {}
    // Asked before the size or the shape is read: for what changes without a call to the widget.
    virtual void Refresh() {}

    // Writes a value on which the shape depends.
    template <class T> bool Change(T& field, const T& value)
    {
        if (field == value)
            return false;
        field = value;
        MarkChanged();
        return true;
    }

    void PlaceAt(const Rect& inParent) override;
    Rect PlaceInParent() const override;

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
