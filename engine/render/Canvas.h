// The 2D triangles that are drawn over a camera's image, in pixels from the lower left corner of
// the camera's target. They are drawn in the order in which they were added. Consecutive triangles
// with the same look and clip share a draw call.
#pragma once

#include "engine/math/Rects.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"

namespace engine
{
class GlyphAtlas;

class Canvas
{
public:
    static constexpr glm::vec3 GreyWeights{0.3f, 0.59f, 0.11f};

    struct Vertex
    {
        glm::vec2 position{0};
        glm::vec2 uv{0};
        PackedColour colour{255};
        // For images: x is the amount of greyscale. For glyphs: x is the atlas value at the glyph's
        // edge, y the distance in pixels over which the atlas value rises from 0 to 1.
        glm::vec2 shading{0};
    };
    struct Look
    {
        std::shared_ptr<const Texture> texture = {};      // for images; null for glyphs
        std::shared_ptr<const GlyphAtlas> glyphs = {};    // for glyphs; null for images
        Blending blending = Blending::Alpha;
        // Tiles the texture instead of clamping it at its edges.
        bool repeats = false;

        bool operator==(const Look&) const = default;
    };
    // Clips everything outside `box`, and fades alpha to 0 towards the sides of `fading`.
    struct Clip
    {
        Rect box;
        Rect fading;
        glm::vec2 softness{0};

        bool operator==(const Clip&) const = default;
    };
    struct Run
    {
        Look look;
        std::optional<Clip> clip;
        uint32_t firstIndex = 0;
        uint32_t indexCount = 0;
        bool hasGrey = false;
        size_t gapCountBefore = 0;
    };
    struct Transform
    {
        glm::vec2 x{1, 0};
        glm::vec2 y{0, 1};
        glm::vec2 origin{0};

        glm::vec2 operator()(const glm::vec2& point) const
        {
            return origin + x * point.x + y * point.y;
        }
        Rect BoundsOf(const Rect& rect) const;
        std::optional<Transform> Inverse() const;    // null if it can't be inverted
        float Scale() const;
    };

    void Clear(const glm::vec2& size);
    // The clip applies to whatever is added from now on.
    void SetClip(const std::optional<Clip>& clip) { m_Clip = clip; }
    bool CanShow(const Rect& pixels) const;

    // Leaves a gap in the drawing order for each 3D model that is drawn between 2D shapes. `queues`
    // lists the models' render queues, lowest first. Before you add the shapes of a queue, call
    // SkipGapsBefore.
    void LeaveGaps(std::vector<int> queues) { m_GapQueues = std::move(queues); }
    bool HasGapBefore(int queue) const;
    void SkipGapsBefore(int queue);

    // Four vertices per quad. `tint` multiplies their colours.
    void AddQuads(const Look& look, std::span<const Vertex> vertices, const Transform& toPixels,
                  const Colour& tint = {}, bool isGrey = false);
    void AddTriangles(const Look& look, std::span<const Vertex> vertices,
                      std::span<const uint32_t> triangles, const Colour& tint = {},
                      bool isGrey = false);
    void AddRect(const Look& look, const Rect& pixels, const Colour& colour = {});

    const std::vector<Vertex>& Vertices() const { return m_Vertices; }
    const std::vector<uint32_t>& Indices() const { return m_Indices; }
    const std::vector<Run>& Runs() const { return m_Runs; }

    static std::array<Vertex, 4> Quad(const Rect& rect, const Rect& uv);

private:
    uint32_t AddVertices(const Look& look, std::span<const Vertex> vertices,
                         const Transform& toPixels, const Colour& tint, bool isGrey);

    glm::vec2 m_Size{0};
    std::optional<Clip> m_Clip;
    std::vector<int> m_GapQueues;
    size_t m_PassedGapCount = 0;
    std::vector<Vertex> m_Vertices;
    std::vector<uint32_t> m_Indices;
    std::vector<Run> m_Runs;
};
}    // namespace engine
