#include "engine/render/DrawList.h"

namespace engine
{
void Batch::AddQuad(const glm::vec3& centre, const glm::vec3& right, const glm::vec3& up,
                    const Colour& colour, const Rect& uv)
{
    const auto first = uint32_t(corners.size());
    const PackedColour packed = Pack(colour);
    const float u = uv.x + uv.width;
    const float v = uv.y + uv.height;
    corners.push_back({centre - right - up, {uv.x, uv.y}, packed});
    corners.push_back({centre - right + up, {uv.x, v}, packed});
    corners.push_back({centre + right + up, {u, v}, packed});
    corners.push_back({centre + right - up, {u, uv.y}, packed});
    AddTriangle(first, first + 1, first + 2);
    AddTriangle(first, first + 2, first + 3);
}

void DrawList::Add(const Mesh& mesh, uint32_t part, std::shared_ptr<const Material> material,
                   const glm::mat4& toWorld, std::span<const glm::mat4> bones)
{
    const Box& bounds = mesh.Bounds();
    const float depth = m_View.DepthOf(glm::vec3(toWorld * glm::vec4(bounds.Centre(), 1)));
    const bool isSolid = material->Look().blending == Blending::Opaque;
    // What reaches far comes last among the solid things: the ground is mostly covered by then.
    const float reach = isSolid ? Length(bounds.Size()) * 0.5f : 0;
    Item item;
    item.mesh = &mesh;
    item.part = part;
    item.material = std::move(material);
    item.toWorld = toWorld;
    item.firstBone = uint32_t(m_Bones.size());
    item.boneCount = uint32_t(bones.size());
    item.distance = depth + reach;
    m_Bones.insert(m_Bones.end(), bones.begin(), bones.end());
    (isSolid ? m_Solid : m_Transparent).push_back(std::move(item));
}

Batch& DrawList::BatchFor(const std::shared_ptr<const Material>& material, float distance,
                          int order)
{
    for (const std::unique_ptr<OpenBatch>& open : m_Batches)
        if (open->material == material && open->order == order)
        {
            open->distance = std::max(open->distance, distance);
            return open->batch;
        }
    m_Batches.push_back(std::make_unique<OpenBatch>(OpenBatch{material, order, distance, {}}));
    return m_Batches.back()->batch;
}

void DrawList::Sort()
{
    for (const std::unique_ptr<OpenBatch>& open : m_Batches)
    {
        Item item;
        item.batch = &open->batch;
        item.material = open->material;
        item.order = open->order;
        item.distance = open->distance;
        const bool isSolid = open->material->Look().blending == Blending::Opaque;
        (isSolid ? m_Solid : m_Transparent).push_back(std::move(item));
    }
    std::ranges::sort(m_Solid, {}, &Item::distance);
    std::ranges::stable_sort(
        m_Transparent, [](const Item& a, const Item& b)
        { return a.order != b.order ? a.order < b.order : a.distance > b.distance; });
}
}    // namespace engine
