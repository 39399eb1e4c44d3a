/*
 * Lets the base class build its quad, then rebuilds the first part as a fan of quads around the
 * centre, interpolating position and uv alike so that the picture isn't distorted.
 */
#include "game/hud/minimap/RoundTexture.h"

namespace game
{
DESCRIBE(RoundTexture)

// Replaces the quad of the whole texture with quads that form a circle.
void RoundTexture::Fill(engine::WidgetShape& shape)
{
    constexpr int Sides = 32;
    Super::Fill(shape);
    if (shape.parts.empty())
        return;
    std::vector<engine::Canvas::Vertex>& vertices = shape.parts.front().vertices;
    // Opposite corners, copied because the vector is cleared before they are used.
    const engine::Canvas::Vertex low = vertices.at(0), high = vertices.at(2);
    const auto add = [&](float radius, int side)
    {
        const float angle = glm::radians(360.0f * float(side) / Sides);
        const glm::vec2 fraction = 0.5f + radius * glm::vec2(std::sin(angle), std::cos(angle));
        engine::Canvas::Vertex& vertex = vertices.emplace_back(low);
        vertex.position = glm::mix(low.position, high.position, fraction);
        vertex.uv = glm::mix(low.uv, high.uv, fraction);
    };
    vertices.clear();
    // Each quad is the centre plus three rim points and so covers two sides: 16 quads for 32
    // sides.
    for (int side = 0; side < Sides; side += 2)
    {
        add(0, 0);
        for (int step = 0; step <= 2; ++step)
            add(0.5f, side + step);
    }
}
}    // namespace game
