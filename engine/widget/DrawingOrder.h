// All that one interface camera shows now, from the back to the front, with what each thing
// inherits. It is read from the tree whenever it is needed, so whatever is moved there, or changes
// its depth, has nobody to tell.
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
        Widget* widget = nullptr;    // either may be none
        TouchArea* area = nullptr;
        int layer = Camera::InterfaceLayer;
        int panelDepth = 0;
        int panel = 0;    // its number: panels of one depth don't mingle
        int depth = 0;
        int clip = -1;
        float alpha = 1;
        bool isGrey = false;
        float drawnScale = 1;    // from its true pixels to those where it is drawn
        glm::vec2 drawnShift{0};
    };

    explicit DrawingOrder(const InterfaceCamera& camera);

    const std::vector<Entry>& Entries() const { return m_Entries; }
    std::optional<Canvas::Clip> ClipOf(const Entry& entry) const;
    // Materials one above or below it are drawn right after or before the widget. None for one that
    // isn't drawn.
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

// From an object's plane, by way of the world's.
Canvas::Transform Through(const Canvas::Transform& fromWorld, const SceneObject& object);
}    // namespace engine
