/*
 * Takes over the drawing of the renderers in its subtree. It puts them on a hidden layer, so that
 * cameras don't draw them a second time. Draw then collects their batches, projects them to the
 * screen and adds them to the canvas as triangles.
 */
#include "engine/widget/picture/ParticleWidget.h"

#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/render/Screen.h"

namespace engine
{
DESCRIBE(ParticleWidget)

void ParticleWidget::OnCreate()
{
    Widget::OnCreate();
    HideFromCameras();
}

void ParticleWidget::LateFrame(float seconds)
{
    HideFromCameras();    // every frame, because effects may be added at any time
}

void ParticleWidget::HideFromCameras()
{
    for (const Renderer* renderer : Object().GetAllInSubtree<Renderer>())
        renderer->Object().SetLayer(Camera::HiddenLayer);
}

void ParticleWidget::Draw(Canvas& canvas, const WidgetPlacing& placing)
{
    DrawList list(*placing.view);
    for (const Renderer* renderer : Object().GetAllInSubtree<Renderer>())
        if (renderer->IsRunning())
            renderer->Draw(list);
    list.Sort();

    const glm::vec2 half = glm::vec2(Screen::Width(), Screen::Height()) / 2.0f;
    std::vector<Canvas::Vertex> vertices;
    // Solid items go first, so that transparent ones are blended over them.
    for (const auto* items : {&list.SolidItems(), &list.TransparentItems()})
        for (const DrawList::Item& item : *items)
        {
            if (!item.batch)
                continue;
            vertices.clear();
            for (const Batch::Vertex& vertex : item.batch->vertices)
            {
                // Clip coordinates run from -1 to 1: on a screen 1920 wide, 0.5 becomes 1.5 * 960
                // = 1440. There is no division by w, so the view has to be orthographic.
                const glm::vec2 clip = placing.view->WorldToClip() * glm::vec4(vertex.position, 1);
                vertices.push_back({(clip + 1.0f) * half, vertex.uv, vertex.colour});
            }
            const MaterialAppearance& appearance = item.material->Appearance();
            // The widget's colour multiplies the material's, so effects fade with the widget.
            const glm::vec4 tint = glm::vec4(appearance.colour) * glm::vec4(placing.colour);
            canvas.AddTriangles({{item.material, appearance.texture}, {}, appearance.blending},
                                vertices, item.batch->triangles, {tint.x, tint.y, tint.z, tint.w},
                                placing.isGrey);
        }
}
}    // namespace engine
