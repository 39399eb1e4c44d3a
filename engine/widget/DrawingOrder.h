// The widgets and touch areas that a UI camera currently shows, back to front. The order is
// computed from the tree on demand, so objects can be moved or change depth without notifying
// anyone.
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
        Widget* widget = nullptr;    // null if there is only a touch area
        TouchArea* area = nullptr;
        int layer = Camera::InterfaceLayer;
        int panelDepth = 0;
        int panel = 0;    // a number that separates panels of the same depth
        int depth = 0;
        int clip = -1;
        float alpha = 1;
        bool isGrey = false;
        float drawnScale = 1;    // drawn position = layout position * drawnScale + drawnShift
        glm::vec2 drawnShift{0};
    };

    explicit DrawingOrder(const InterfaceCamera& camera);

    const std::vector<Entry>& Entries() const { return m_Entries; }
    std::optional<Canvas::Clip> ClipOf(const Entry& entry) const;
    // The widget's render queue. Materials with the next or previous queue are drawn directly in
    // front of or behind the widget. Null if the widget isn't drawn.
    std::optional<int> QueueOf(const Widget& widget) const;

    void Paint(Canvas& canvas, const View& view) const;
    SceneObject* TouchedAt(const glm::vec2& pixel) const;

private:
    void Collect(const SceneObject& object, Entry entry);
    void Inherit(const Panel& panel, Entry& entry);
    void Inherit(const Widget& widget, Entry& entry) const;
    int QueueOf(const Entry& entry) const;
    WidgetPlacing PlacingOf(const Entry& entry, const View& view) const;

    const InterfaceCamera& m_Camera;
    Canvas::Transform m_WorldToPixels;
    std::vector<Entry> m_Entries;
    std::vector<Canvas::Clip> m_Clips;
    int m_PanelCount = 0;
};

// The transform from the object's xy plane to the space that `fromWorld` converts to.
Canvas::Transform ObjectTransform(const Canvas::Transform& fromWorld, const SceneObject& object);
}    // namespace engine
