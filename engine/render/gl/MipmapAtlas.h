// A texture and its mipmaps side by side in one texture without mipmaps. In 2D, one mipmap per
// triangle is enough. The software device would select one per pixel, which takes a fifth of a
// menu's rendering time.
#pragma once

#include "engine/render/Canvas.h"

namespace engine
{
class MipmapAtlas
{
public:
    // The largest mipmap needed for a texture that was designed for screens of `height` pixels: 0
    // is the full size, and 1 half of it, which is enough for much smaller screens.
    static int FirstLevelFor(int height, int screenHeight);
    MipmapAtlas(const glm::ivec2& textureSize, int firstLevel);

    int FirstLevel() const { return m_First; }
    const glm::ivec2& Size() const { return m_Size; }

    // A rectangle to copy to the atlas. Its rows are `rowLength` pixels apart in memory.
    struct Piece
    {
        glm::ivec2 corner, size;
        const uint32_t* pixels;
        int rowLength;
    };
    // Passes the atlas to `copy` piece by piece. Overwrites `pixels`, the texture, with its
    // mipmaps, so each piece is only valid during the call.
    void Paint(std::span<uint32_t> pixels, const std::function<void(const Piece&)>& copy) const;
    // Writes texture coordinates to `moved` for the vertices of these triangles, in the mipmap that
    // fits their size.
    void MapTextureCoordinates(std::span<const Canvas::Vertex> vertices,
                               std::span<const uint32_t> triangles,
                               std::span<Canvas::Vertex> moved) const;

private:
    static constexpr int Levels = 5;

    glm::ivec2 SizeOf(int level) const { return (m_TextureSize + (1 << level) - 1) >> level; }
    int LevelFor(std::span<const Canvas::Vertex> vertices,
                 std::span<const uint32_t> triangle) const;

    void PaintLevel(int level, const uint32_t* pixels,
                    const std::function<void(const Piece&)>& copy) const;

    glm::ivec2 m_TextureSize;
    int m_First;
    glm::ivec2 m_Size;
    // The lower left corner of each mipmap, inside its border of one pixel.
    std::array<glm::ivec2, Levels> m_Corners;
};
}    // namespace engine
