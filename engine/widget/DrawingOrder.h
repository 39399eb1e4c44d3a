// Everything that a UI camera currently shows, back to front, with inherited values. It is computed
// from the tree on demand, so objects can be moved or change depth without notifying anyone.
#pragma once

#include "engine/widget/InterfaceCamera.h"
#include "engine/widget/Widget.h"

namespace engine
{
class TouchArea;

class DrawingOrder
{
public:
    struct Entry
    {
        const SceneObject* object = nullptr;
        Widget* widget = nullptr;    // either may be null
        TouchArea* area = nullptr;
        int layer = Camera::InterfaceLayer;
        int panelDepth = 0;
        int panel = 0;    // its number: panels of the same depth are kept separate
        int depth = 0;
        int clip = -1;
        float alpha = 1;
        bool isGrey = false;
        float drawnScale = 1;    // converts from its layout position to where it is drawn
        glm::vec2 drawnShift{0};
    };

    explicit DrawingOrder(const InterfaceCamera& camera);

    const std::vector<Entry>& Entries() const { return m_Entries; }
    std::optional<Canvas::Clip> ClipOf(const Entry& entry) const;
    // Materials with a queue one higher or lower are drawn directly after or before the widget.
    // Null if the widget isn't drawn.
    std::optional<int> QueueOf(const Widget& widget) const;

    void Paint(Canvas& canvas, const View& view) const;
    SceneObject* TouchedAt(const glm::vec2& pixel) const;

private:
    void Collect(const SceneObject& object, Entry entry);
    void Enter(const Panel& panel, Entry& entry);
    void Enter(const Widget& widget, Entry& entry) const;
    int QueueOf(const Entry& entry) const;
    WidgetPlacing PlacingOf(const Entry& entry, const View& view) const;

    const InterfaceCamera& m_Camera;
    Canvas::Transform m_WorldToPixels;
    std::vector<Entry> m_Entries;
    std::vector<Canvas::Clip> m_Clips;
    int m_Panels = 0;
};

// From an object's plane, via world space.
Canvas::Transform Through(const Canvas::Transform& fromWorld, const SceneObject& object);
}    // namespace engine
