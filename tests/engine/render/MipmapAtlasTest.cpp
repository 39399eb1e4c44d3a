/*
 * Checks that an atlas of mipmaps shows the right part of a picture at several sizes, with and
 * without the largest level. `Paint` collects the atlas's pieces in an ordinary image, and
 * `MapTextureCoordinates` moves a rectangle's texture coordinates into the atlas. Reading the
 * image at the moved coordinates then shows which colour would be drawn.
 */
#include "engine/render/gl/MipmapAtlas.h"

#include <gtest/gtest.h>

using namespace engine;

namespace
{
constexpr uint32_t Red = 0xFF0000FF;
constexpr uint32_t Blue = 0xFFFF0000;

// An odd width gives the right side one column more: of 67 columns, 33 are red and 34 blue.
std::vector<uint32_t> RedLeftBlueRight(const glm::ivec2& size)
{
    std::vector<uint32_t> pixels(size_t(size.x * size.y));
    for (int i = 0; i < size.x * size.y; ++i)
        pixels[size_t(i)] = i % size.x < size.x / 2 ? Red : Blue;
    return pixels;
}

std::vector<uint32_t> Paint(const MipmapAtlas& atlas, std::vector<uint32_t> texture)
{
    std::vector<uint32_t> painted(size_t(atlas.Size().x * atlas.Size().y));
    atlas.Paint(texture,
                [&](const MipmapAtlas::Piece& piece)
                {
                    // Copies row by row, since rows of the source are `rowLength` pixels apart,
                    // which may be more than the piece is wide. `at` throws if a row would start
                    // outside the atlas.
                    for (int y = 0; y < piece.size.y; ++y)
                        std::copy_n(piece.pixels + y * piece.rowLength, piece.size.x,
                                    &painted.at(size_t((piece.corner.y + y) * atlas.Size().x +
                                                       piece.corner.x)));
                });
    return painted;
}
}    // namespace

TEST(MipmapAtlas, ShowsThePictureInAnySize_AlsoWithoutTheLargestLevel)
{
    // The second size is odd and can't be halved evenly.
    for (const glm::ivec2 size : {glm::ivec2(64, 32), glm::ivec2(67, 33)})
        for (const int firstLevel : {0, 1})
            for (const float drawn : {2.0f, 1.0f, 0.4f, 0.05f})
            {
                const MipmapAtlas atlas(size, firstLevel);
                const std::vector<uint32_t> painted = Paint(atlas, RedLeftBlueRight(size));

                // The lowest row is the border of the first mipmap.
                const int firstWidth = firstLevel == 0 ? size.x : (size.x + 1) / 2;
                EXPECT_EQ(painted.at(0), Red);
                // The border adds a pixel on either side, so the last one of the row is at the
                // width + 1: 65 for 64 pixels, or 35 when level 1 of 67 pixels comes first.
                EXPECT_EQ(painted.at(size_t(firstWidth + 1)), Blue);

                std::vector<Canvas::Vertex> vertices;
                // Positions grow with `drawn` while the coordinates stay the same, so the ratio
                // between them tells how strongly the picture is reduced.
                for (const glm::vec2 uv : {glm::vec2(0, 0), {0, 1}, {1, 1}, {1, 0}})
                    vertices.push_back({.position = uv * glm::vec2(size) * drawn, .uv = uv});
                std::vector<Canvas::Vertex> moved = vertices;
                atlas.MapTextureCoordinates(vertices, std::array<uint32_t, 6>{0, 1, 2, 0, 2, 3},
                                            moved);

                const auto colourAt = [&](const glm::vec2& fraction)
                {
                    // Corners 0 and 2 are opposite each other, so mixing them reaches any point of
                    // the rectangle. The conversion to integers cuts off the fraction and gives
                    // the pixel that contains the point.
                    const glm::ivec2 pixel =
                        glm::mix(moved[0].uv, moved[2].uv, fraction) * glm::vec2(atlas.Size());
                    return painted[size_t(pixel.y * atlas.Size().x + pixel.x)];
                };
                SCOPED_TRACE(testing::Message() << size.x << ", from level " << firstLevel
                                                << ", drawn " << drawn << " times as large");
                for (const float height : {0.01f, 0.5f, 0.99f})
                {
                    // Samples 1% from the edges would show the wrong colour if the coordinates
                    // reached into a neighbouring level.
                    EXPECT_EQ(colourAt({0.01f, height}), Red);
                    EXPECT_EQ(colourAt({0.99f, height}), Blue);
                }
            }
}

TEST(MipmapAtlas, OmitsTheLargestLevelIfThePictureIsDrawnAtHalfSize)
{
    EXPECT_EQ(MipmapAtlas::FirstLevelFor(1440, 1440), 0);
    // 1080 / 1440 = 0.75 still needs the largest level, while 720 / 1440 = 0.5 can start with the
    // next one.
    EXPECT_EQ(MipmapAtlas::FirstLevelFor(1440, 1080), 0);
    EXPECT_EQ(MipmapAtlas::FirstLevelFor(1440, 720), 1);
    EXPECT_EQ(MipmapAtlas::FirstLevelFor(0, 720), 0) << "its size on the screen is unknown";
}
