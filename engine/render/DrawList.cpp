/*
 * Sorts what one camera draws into three lists: solid, transparent and between widgets. Mesh parts
 * enter a list as soon as they are added, while generated triangles, including those of AddPane,
 * collect in batches by material and order. Sort turns the batches into items and then orders the
 * lists, so call it once, after everything was added and before the lists are read. Materials must
 * not be null, since their appearance decides the list.
 */
#include "engine/render/DrawList.h"

namespace engine
{
void Batch::AddQuad(const glm::vec3& centre, const glm::vec3& right, const glm::vec3& up,
                    const Colour& colour, const Rect& uv)
{
    const auto first = uint32_t(vertices.size());
    const PackedColour packedColour = Pack(colour);
    const float u = uv.x + uv.width;
    const float v = uv.y + uv.height;
    vertices.push_back({centre - right - up, {uv.x, uv.y}, packedColour});
    vertices.push_back({centre - right + up, {uv.x, v}, packedColour});
    vertices.push_back({centre + right + up, {u, v}, packedColour});
    vertices.push_back({centre + right - up, {u, uv.y}, packedColour});
    AddTriangle(first, first + 1, first + 2);
    AddTriangle(first, first + 2, first + 3);
}

void DrawList::Add(const Mesh& mesh, uint32_t part, std::shared_ptr<const Material> material,
                   const glm::mat4& toWorld, std::span<const glm::mat4> bones)
{
    const Box& bounds = mesh.Bounds();
    const float depth = m_View.DepthOf(glm::vec3(toWorld * glm::vec4(bounds.Centre(), 1)));
    const bool isSolid = material->Appearance().blending == Blending::Opaque;
    // Large opaque objects, such as the ground, are drawn later, when much of their area is hidden.
    const float radius = isSolid ? Length(bounds.Size()) * 0.5f : 0;
    Item item;
    item.mesh = &mesh;
    item.part = part;
    item.material = std::move(material);
    item.toWorld = toWorld;
    // Must be read before the bones are inserted below. Items refer to bones by index, because
    // m_Bones can move in memory as it grows.
    item.firstBone = uint32_t(m_Bones.size());
    item.boneCount = uint32_t(bones.size());
    // A flat ground of 100 by 100 at depth 20 has a radius of about 71, so its distance is 91 and
    // it is drawn after a small crate at 30.
    item.distance = depth + radius;
    m_Bones.insert(m_Bones.end(), bones.begin(), bones.end());
    AddItem(std::move(item));
}

void DrawList::AddItem(Item item)
{
    const MaterialAppearance& appearance = item.material->Appearance();
    item.queue = appearance.queue;
    // Checked first, so even opaque materials in these queues are drawn between widgets. An opaque
    // material from TransparentQueue on joins the transparent list.
    if (appearance.queue >= Material::CanvasQueue)
        m_ItemsBetweenWidgets.push_back(std::move(item));
    else if (appearance.blending == Blending::Opaque &&
             appearance.queue < Material::TransparentQueue)
        m_SolidItems.push_back(std::move(item));
    else
        m_TransparentItems.push_back(std::move(item));
}

void DrawList::AddPane(const std::shared_ptr<const Material>& material, Pane pane, const Rect& area,
                       const Colour& colour)
{
    constexpr int OverlayOrder = 1000;
    const glm::mat4& projection = m_View.Projection();
    const bool isPerspective = projection[2][3] != 0;
    const float side = pane == Pane::Near ? -1 : 1;
    // Solves the projection for the depth at which the projected z is -1 or 1. The pane then goes
    // just inside that plane: a near plane at 0.3 gives 0.304, a far plane at 1500 gives 1350.
    const float plane = isPerspective ? projection[3][2] / (side - projection[2][2])
                                      : (side - projection[3][2]) / projection[2][2];
    const float depth = pane == Pane::Near ? plane * 1.01f + 0.001f : plane * 0.9f;
    const float depthFactor = isPerspective ? depth : 1;
    const glm::vec3 right = m_View.RightDirection() * (depthFactor / projection[0][0]);
    const glm::vec3 up = m_View.UpDirection() * (depthFactor / projection[1][1]);
    // Converts fractions to the range -1 to 1: x = 0.5 with a width of 0.5 has its centre at 0.5.
    const glm::vec2 centre(area.x * 2 + area.width - 1, area.y * 2 + area.height - 1);
    const glm::vec3 middle = m_View.Eye() + m_View.ForwardDirection() * depth;
    BatchFor(material, pane == Pane::Near ? 0 : depth, pane == Pane::Near ? OverlayOrder : 0)
        .AddQuad(middle + right * centre.x + up * centre.y, right * area.width, up * area.height,
                 colour);
}

Batch& DrawList::BatchFor(const std::shared_ptr<const Material>& material, float distance,
                          int order)
{
    for (const std::unique_ptr<OpenBatch>& open : m_Batches)
        if (open->material == material && open->order == order)
        {
            // A batch is sorted as a whole, by its farthest triangles: distances of 5 and 12 give
            // 12.
            open->distance = std::max(open->distance, distance);
            return open->batch;
        }
    m_Batches.push_back(std::make_unique<OpenBatch>(OpenBatch{material, order, distance, {}}));
    return m_Batches.back()->batch;
}

void DrawList::Sort()
{
    // The batches' distances are final only now. Until this loop has run, the lists and IsEmpty
    // don't include the batches.
    for (const std::unique_ptr<OpenBatch>& open : m_Batches)
    {
        Item item;
        item.batch = &open->batch;
        item.material = open->material;
        item.order = open->order;
        item.distance = open->distance;
        AddItem(std::move(item));
    }
    std::ranges::sort(m_SolidItems, {},
                      [](const Item& item) { return std::pair(item.queue, item.distance); });
    const auto sortKey = [](const Item& item)
    { return std::tuple(item.queue, item.order, -item.distance); };
    // A stable sort keeps items with equal keys in the order in which they were added, so their
    // blending order doesn't change at random.
    std::ranges::stable_sort(m_TransparentItems, {}, sortKey);
    std::ranges::stable_sort(m_ItemsBetweenWidgets, {}, sortKey);
}
}    // namespace engine
