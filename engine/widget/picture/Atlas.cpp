/*
 * Reads atlas files and finds their sprites by name. ReadAtlas loads the pictures first, since
 * each sprite refers to one by its index and needs its size to turn pixels into fractions of the
 * texture. A sprite that can't be read is skipped with a warning, and the others stay usable.
 */
#include "engine/widget/picture/Atlas.h"

#include "engine/base/Log.h"
#include "engine/content/ContentSource.h"
#include "engine/reflect/FieldType.h"
#include "engine/render/files/CompressedTexture.h"
#include "engine/widget/InterfaceRoot.h"

namespace engine
{
namespace
{
using Pages = std::vector<std::shared_ptr<Texture>>;

std::optional<PicturePart> ReadSprite(const Json& json, const Pages& pages, float scale)
{
    // A negative number becomes a huge one here, so the range check rejects it too.
    const auto page = size_t(json["page"].WholeNumber());
    Rect pixels;
    glm::vec4 slice(0);
    if (page >= pages.size() || !ReadNumbers(json["rect"], &pixels.x, 4) ||
        (json.Has("slice") && !ReadNumbers(json["slice"], &slice.x, 4)))
        return std::nullopt;
    const glm::vec2 textureSize(pages[page]->Width(), pages[page]->Height());
    // The file measures y from the top, uv from the bottom: a rect with y 4 and height 96 in a
    // texture 256 high starts at 1 - 100 / 256 = 0.61.
    return PicturePart{pages[page],
                       {pixels.x / textureSize.x, 1 - (pixels.y + pixels.height) / textureSize.y,
                        pixels.width / textureSize.x, pixels.height / textureSize.y},
                       glm::vec2(pixels.width, pixels.height) / scale,
                       {slice[0], slice[3], slice[2], slice[1]}};
}

std::shared_ptr<Asset> ReadAtlas(const std::string& path)
{
    const std::optional<Json> json = Json::Parse(ReadContentFile(path).value_or(""), path);
    if (!json)
        return nullptr;
    const auto fileScale = float((*json)["scale"].Number());
    const float scale = fileScale > 0 ? std::min(fileScale, 100.0f) : 1;
    Pages pages;
    const Json pictures = (*json)["pictures"];
    for (size_t i = 0; i < pictures.Size(); ++i)
    {
        const auto texture = Content::Load<Texture>(pictures.At(i).Text());
        if (CompressedTexture* const large = texture ? CompressedTexture::Of(*texture) : nullptr)
            large->SetScreenHeight(int(InterfaceRoot::StandardSize.y * scale));
        // A placeholder keeps the indices of the later pages right.
        pages.push_back(texture ? texture : Texture::Missing());
    }
    const auto atlas = std::make_shared<Atlas>();
    for (const auto& [name, sprite] : (*json)["sprites"].Members())
    {
        if (std::optional<PicturePart> part = ReadSprite(sprite, pages, scale))
            atlas->Add(name, std::move(*part));
        else
            Warn(path + ": " + name + " can't be read, it is skipped");
    }
    return atlas;
}
}    // namespace

const PicturePart* Atlas::Find(std::string_view sprite) const
{
    const auto found = m_Sprites.find(sprite);
    return found == m_Sprites.end() ? nullptr : &found->second;
}

void Atlas::Add(const std::string& name, PicturePart sprite)
{
    // A repeated name replaces the sprite but keeps its first place in the list of names.
    if (m_Sprites.insert_or_assign(name, std::move(sprite)).second)
        m_Names.push_back(name);
}

const AssetKind& Atlas::Kind()
{
    static const AssetKind kind{"atlas", {".atlas"}, &ReadAtlas};
    return kind;
}
}    // namespace engine
