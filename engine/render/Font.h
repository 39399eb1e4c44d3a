// Letters of a font file, drawn in any size.
#pragma once

#include "engine/render/DrawList.h"

namespace engine
{
class Font : public Asset
{
public:
    ~Font() override;

    // Width and height of the text in pixels; lines are parted by line feeds.
    glm::vec2 Measure(std::string_view text, float size) const;

    // Adds the letters to a batch of Material(). `position` is the upper left corner; `right` and
    // `up` are the directions of one pixel.
    void Write(Batch& batch, std::string_view text, float size, const glm::vec3& position,
               const Colour& colour, const glm::vec3& right = {1, 0, 0},
               const glm::vec3& up = {0, 1, 0}) const;
    const std::shared_ptr<engine::Material>& Material() const;

    static const AssetKind& Kind();
    static const Font* Standard();    // content/fonts; none, told once, if it is missing

private:
    struct Face;
    explicit Font(std::unique_ptr<Face> face);

    std::unique_ptr<Face> m_Face;
};

// Plain text on the picture until the next one, for those who work on the game.
class ScreenText
{
public:
    // In pixels from the upper left corner.
    static void Show(const glm::vec2& position, std::string text, const Colour& colour = {},
                     float size = 16);
    // One line below the others, at the upper left.
    static void Line(std::string text, const Colour& colour = {});

    struct Entry
    {
        glm::vec2 position;
        std::string text;
        Colour colour;
        float size;
    };
    static std::vector<Entry> Take();    // what was shown since the last picture
};
}    // namespace engine
