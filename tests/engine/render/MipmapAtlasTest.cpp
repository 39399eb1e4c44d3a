#include "engine/render/gl/MipmapAtlas.h"

#include <gtest/gtest.h>

using namespace engine;

namespace
{
constexpr uint32_t Red = 0xFF0000FF;
constexpr uint32_t Blue = 0xFFFF0000;

Texture RedLeftBlueRight(const glm::ivec2& size)
{
    std::vector<uint8_t> bytes(size_t(size.x * size.y) * 4);
    auto* const pixels = reinterpret_cast<uint32_t*>(bytes.data());
    for (int i = 0; i < size.x * size.y; ++i)
        pixels[i] = i % size.x < size.x / 2 ? Red : Blue;
    return {size.x, size.y, std::move(bytes)};
}
}    // namespace

TEST(MipmapAtlas, ShowsThePictureInAnySize_AlsoWithoutTheLargestLevel)
{
    for (const glm::ivec2 size : {glm::ivec2(64, 32), glm::ivec2(67, 33)})
        for (const int firstLevel : {0, 1})
            for (const float drawn : {2.0f, 1.0f, 0.4f, 0.05f})
            {
                const Texture texture = RedLeftBlueRight(size);
                const MipmapAtlas atlas(texture, firstLevel);
                const Texture painted = atlas.Paint(texture);

                std::vector<Canvas::Vertex> vertices;
                for (const glm::vec2 uv : {glm::vec2(0, 0), {0, 1}, {1, 1}, {1, 0}})
                    vertices.push_back({.position = uv * glm::vec2(size) * drawn, .uv = uv});
                std::vector<Canvas::Vertex> moved = vertices;
                atlas.MapTextureCoordinates(vertices, std::array<uint32_t, 6>{0, 1, 2, 0, 2, 3},
                                            moved);

                const auto colourAt = [&](const glm::vec2& fraction)
                {
                    const glm::ivec2 pixel = glm::mix(moved[0].uv, moved[2].uv, fraction) *
                                             glm::vec2(painted.Width(), painted.Height());
                    return reinterpret_cast<const uint32_t*>(
                        painted.Pixels().data())[pixel.y * painted.Width() + pixel.x];
                };
                SCOPED_TRACE(testing::Message() << size.x << ", from level " << firstLevel
                                                << ", drawn " << drawn << " times as large");
                for (const float height : {0.01f, 0.5f, 0.99f})
                {
                    EXPECT_EQ(colourAt({0.01f, height}), Red);
                    EXPECT_EQ(colourAt({0.99f, height}), Blue);
                }
            }
}

TEST(MipmapAtlas, OmitsTheLargestLevelIfThePictureIsDrawnAtHalfSize)
{
    EXPECT_EQ(MipmapAtlas::FirstLevelFor(1440, 1440), 0);
    EXPECT_EQ(MipmapAtlas::FirstLevelFor(1440, 1080), 0);
    EXPECT_EQ(MipmapAtlas::FirstLevelFor(1440, 720), 1);
    EXPECT_EQ(MipmapAtlas::FirstLevelFor(0, 720), 0) << "its size on the screen is unknown";
}
