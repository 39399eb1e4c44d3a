// Named sprites, packed into textures. Files (.atlas) are JSON:
//
//     { "pictures": ["Atlas/Common"], "scale": 2,
//       "sprites": { "Knob": { "rect": [4, 4, 96, 96], "slice": [12, 12, 12, 16], "page": 0 } } }
//
// `rect` is x, y, width and height in pixels from the texture's upper left corner. `slice` is left,
// top, right and bottom in units; `scale` is pixels per unit. `slice` and `page` are optional.
#pragma once

#include "engine/render/Texture.h"

#include <map>

namespace engine
{
// A part of a texture, for widgets.
struct PicturePart
{
    std::shared_ptr<Texture> texture;
    Rect uv{0, 0, 1, 1};
    glm::vec2 size{0};      // natural size, in units
    glm::vec4 border{0};    // left, bottom, right, top, in units
};

class Atlas : public Asset
{
public:
    static constexpr const char* StandardName = "Atlas/Common";

    const PicturePart* Find(std::string_view sprite) const;
    bool Has(std::string_view sprite) const { return Find(sprite) != nullptr; }
    const std::vector<std::string>& SpriteNames() const { return m_Names; }    // in file order
    void Add(const std::string& name, PicturePart sprite);

    static const AssetKind& Kind();

private:
    std::map<std::string, PicturePart, std::less<>> m_Sprites;
    std::vector<std::string> m_Names;
};
}    // namespace engine
