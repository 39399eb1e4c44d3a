/*
 * Holds a mesh together with what is derived from it, takes meshes out of model files and builds a
 * cube. Data enters through SetData, also from the constructor, so bounds, bone bounds and version
 * stay in step with it.
 */
#include "engine/render/Mesh.h"

#include "engine/object/Template.h"
#include "engine/render/Renderer.h"

namespace engine
{
PackedColour Pack(const Colour& colour)
{
    // Adding 0.5 makes the cut to whole numbers round: 0.5 becomes 127.5, then 128. Clamping comes
    // first because larger values wouldn't fit in 8 bits.
    return PackedColour(glm::clamp(glm::vec4(colour), 0.0f, 1.0f) * 255.0f + 0.5f);
}

void MeshData::Clear()
{
    for (auto* list : {&positions, &normals})
        list->clear();
    uvs.clear();
    colours.clear();
    triangles.clear();
    parts.clear();
    influences.clear();
    toBones.clear();
}

void Mesh::SetData(MeshData data)
{
    m_Data = std::move(data);
    // Ensures at least one part, covering all triangles, so PartCount is never 0 after this.
    if (m_Data.parts.empty())
        m_Data.parts.push_back({0, uint32_t(m_Data.triangles.size())});
    m_Bounds = Box();
    for (const glm::vec3& position : m_Data.positions)
        m_Bounds.Grow(position);

    m_BoneBounds.assign(m_Data.toBones.size(), Box());
    for (size_t i = 0; i < m_Data.influences.size(); ++i)
        for (int each = 0; each < 4; ++each)
        {
            const size_t bone = m_Data.influences[i].bones[each];
            // Unused slots have weight 0 but still name a bone, by default bone 0, whose box they
            // must not enlarge.
            if (m_Data.influences[i].weights[each] > 0)
                m_BoneBounds.at(bone).Grow(
                    glm::vec3(m_Data.toBones[bone] * glm::vec4(m_Data.positions[i], 1)));
        }
    ++m_Version;
}

const AssetKind& Mesh::Kind()
{
    static const AssetKind kind{
        "mesh",
        {".glb"},
        [](const std::string& path) -> std::shared_ptr<Asset>
        {
            const auto model = std::static_pointer_cast<Template>(Template::Kind().read(path));
            // Inactive objects are searched too. A failed read or a model without a MeshRenderer
            // gives null.
            const auto* renderer =
                model ? model->Root().GetInSubtree<MeshRenderer>(Search::WithInactive) : nullptr;
            return renderer ? renderer->GetMesh() : nullptr;
        }};
    return kind;
}

const std::shared_ptr<Mesh>& Mesh::Cube()
{
    static const auto cube = []
    {
        MeshData data;
        for (int axis = 0; axis < 3; ++axis)
            for (const float side : {-1.0f, 1.0f})
            {
                glm::vec3 normal(0), up(0);
                normal[axis] = side;
                up[(axis + 1) % 3] = 1;
                const glm::vec3 across = glm::cross(up, normal);
                // Each side gets four vertices of its own, because corners shared between sides
                // would need several normals: 24 vertices and 36 indices in all.
                const auto first = uint32_t(data.positions.size());
                for (const glm::vec2 corner :
                     {glm::vec2(-1, -1), glm::vec2(-1, 1), glm::vec2(1, 1), glm::vec2(1, -1)})
                {
                    // Halving puts the corners at 0.5 from the centre on each axis. For axis 0 and
                    // side 1, the first corner is (0.5, -0.5, 0.5).
                    data.positions.push_back((normal + across * corner.x + up * corner.y) * 0.5f);
                    data.normals.push_back(normal);
                    data.uvs.push_back(corner * 0.5f + 0.5f);
                }
                data.AddTriangle(first, first + 2, first + 1);
                data.AddTriangle(first, first + 3, first + 2);
            }
        return std::make_shared<Mesh>(std::move(data));
    }();
    return cube;
}
}    // namespace engine
