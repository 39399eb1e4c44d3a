// Triangles with all that belongs to their corners.
#pragma once

#include "engine/content/Asset.h"
#include "engine/math/Shapes.h"
#include "engine/render/DeviceCopy.h"

#include <cstdint>

namespace engine
{
// Four bytes, red first, as pictures hold colours.
using PackedColour = glm::vec<4, uint8_t>;
PackedColour Pack(const Colour& colour);

// Lists other than `positions` and `triangles` may be empty: normals then look up, colours are
// white.
struct MeshData
{
    // What is drawn with one material.
    struct Part
    {
        uint32_t first = 0;    // in `triangles`
        uint32_t count = 0;
    };
    // Up to four bones move a corner; the weights add up to 255.
    struct Influence
    {
        glm::vec<4, uint8_t> bones{0};
        glm::vec<4, uint8_t> weights{0};
    };

    std::vector<glm::vec3> positions;
    std::vector<glm::vec3> normals;
    std::vector<glm::vec2> uvs;    // (0, 0) is the picture's lower left corner
    std::vector<PackedColour> colours;
    std::vector<uint32_t> triangles;    // three corners each, clockwise seen from the front
    std::vector<Part> parts;            // empty: all is one part

    std::vector<Influence> influences;
    std::vector<glm::mat4> toBones;    // for each bone: from the mesh's space to the bone's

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
    // For each bone the box of what it moves, in the bone's space.
    const std::vector<Box>& BoneBounds() const { return m_BoneBounds; }

    // Changes with the data.
    uint32_t Version() const { return m_Version; }
    DeviceCopy& OnDevice() const { return m_OnDevice; }

    // The first mesh of a model.
    static const AssetKind& Kind();

    // One metre each way, for tests, markers and in place of missing models.
    static const std::shared_ptr<Mesh>& Cube();

private:
    MeshData m_Data;
    Box m_Bounds;
    std::vector<Box> m_BoneBounds;
    uint32_t m_Version = 0;
    mutable DeviceCopy m_OnDevice;
};
}    // namespace engine
