// Triangles and the attributes of their vertices.
#pragma once

#include "engine/content/Asset.h"
#include "engine/math/Shapes.h"
#include "engine/render/DeviceCopy.h"

#include <cstdint>

namespace engine
{
// RGBA, 8 bits each, in sRGB.
using PackedColour = glm::vec<4, uint8_t>;
PackedColour Pack(const Colour& colour);

// All lists except `positions` and `triangles` may be empty: normals then point up, and colours are
// white.
struct MeshData
{
    // The triangles of one material.
    struct Part
    {
        uint32_t first = 0;    // index in `triangles`
        uint32_t count = 0;
    };
    // Up to four bones move a vertex. Their weights add up to 255.
    struct Influence
    {
        glm::vec<4, uint8_t> bones{0};
        glm::vec<4, uint8_t> weights{0};
    };

    std::vector<glm::vec3> positions;
    std::vector<glm::vec3> normals;
    std::vector<glm::vec2> uvs;    // (0, 0) is the texture's lower left corner
    std::vector<PackedColour> colours;
    std::vector<uint32_t> triangles;    // three vertices each, clockwise when seen from the front
    std::vector<Part> parts;            // empty: a single part

    std::vector<Influence> influences;
    std::vector<glm::mat4> toBones;    // for each bone: from mesh space to bone space

    void Clear();
    void AddTriangle(uint32_t a, uint32_t b, uint32_t c)
    {
        triangles.insert(triangles.end(), {a, b, c});
    }
};

class Mesh : public Asset
{
public:
    Mesh() = default;
    explicit Mesh(MeshData data) { SetData(std::move(data)); }

    const MeshData& Data() const { return m_Data; }
    void SetData(MeshData data);

    size_t PartCount() const { return m_Data.parts.size(); }
    const Box& Bounds() const { return m_Bounds; }
    // For each bone, the bounds of the vertices that it moves, in bone space.
    const std::vector<Box>& BoneBounds() const { return m_BoneBounds; }

    // Increases when the data changes.
    uint32_t Version() const { return m_Version; }
    DeviceCopy& GetDeviceCopy() const { return m_DeviceCopy; }

    // Loads the first mesh of a model.
    static const AssetKind& Kind();

    // A cube of 1 m, for tests and missing models.
    static const std::shared_ptr<Mesh>& Cube();

private:
    MeshData m_Data;
    Box m_Bounds;
    std::vector<Box> m_BoneBounds;
    uint32_t m_Version = 0;
    mutable DeviceCopy m_DeviceCopy;
};
}    // namespace engine
