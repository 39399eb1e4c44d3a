// A picture and its smaller levels, side by side in a picture that has none. The software device
// chooses a level for every pixel, which is a fifth of all that a menu costs it; for flat triangles
// one choice each is enough.
#pragma once

#include "engine/render/Canvas.h"

namespace engine
{
class LevelSheet
{
public:
    // Of a picture that is drawn for a screen of that height: 0 is the picture itself, 1 is half
    // its size, which is all that a lower screen shows.
    static int FirstLevelFor(int height, int screenHeight);
    LevelSheet(const Texture& picture, int firstLevel);

    int FirstLevel() const { return m_First; }

    Texture Paint(const Texture& picture) const;
    // Writes the corners of these triangles to `moved`, each showing the level that suits its size.
    void MoveOnto(std::span<const Canvas::Corner> corners, std::span<const uint32_t> triangles,
                  std::span<Canvas::Corner> moved) const;

private:
    static constexpr int Levels = 5;

    glm::ivec2 SizeOf(int level) const { return (m_PictureSize + (1 << level) - 1) >> level; }
    int LevelFor(std::span<const Canvas::Corner> corners, std::span<const uint32_t> triangle) const;

    void AddFrame(uint32_t* pixels, const glm::ivec2& size) const;

    glm::ivec2 m_PictureSize;
    int m_First;
    glm::ivec2 m_Size;
    std::array<glm::ivec2, Levels> m_Corners;    // each level has a frame of one pixel around it
};
}    // namespace engine
