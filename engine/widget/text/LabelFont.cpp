/*
 * Finds a face for each character and counts changes, so that users of a shared font can tell when
 * their results are out of date. Setting a face or the fallbacks raises the version, while a
 * lookup loads fallbacks as it reaches them and leaves the version alone. Reading a file goes
 * through the same setters.
 */
#include "engine/widget/text/LabelFont.h"

#include "engine/content/Content.h"
#include "engine/content/ContentSource.h"
#include "engine/reflect/Json.h"

namespace engine
{
void LabelFont::SetFace(std::shared_ptr<Font> face)
{
    // Must come before the move, which empties the parameter. Setting the same face again keeps
    // the version.
    m_Version += face != m_Face;
    m_Face = std::move(face);
}

void LabelFont::SetFallbacks(std::vector<std::string> names)
{
    m_Fallbacks.clear();
    for (std::string& name : names)
        m_Fallbacks.push_back({std::move(name), {}});
    ++m_Version;
}

const Font* LabelFont::FaceFor(char32_t character) const
{
    if (m_Face && m_Face->Find(character).number)
        return m_Face.get();
    for (Fallback& fallback : m_Fallbacks)
    {
        // An empty optional means not tried yet. A failed load is stored as a null pointer, so it
        // isn't repeated for each character.
        if (!fallback.face)
            fallback.face = Content::Load<Font>(fallback.name);
        if (*fallback.face && (*fallback.face)->Find(character).number)
            return fallback.face->get();
    }
    return m_Face.get();
}

static std::shared_ptr<Asset> ReadLabelFont(const std::string& path)
{
    const std::optional<Json> json = Json::Parse(ReadContentFile(path).value_or(""), path);
    if (!json)
        return nullptr;
    const auto font = std::make_shared<LabelFont>();
    font->SetFace(Content::Load<Font>((*json)["face"].Text()));
    std::vector<std::string> names;
    const Json fallbacks = (*json)["fallbacks"];
    for (size_t i = 0; i < fallbacks.Size(); ++i)
        names.push_back(fallbacks.At(i).Text());
    font->SetFallbacks(std::move(names));
    return font;
}

const AssetKind& LabelFont::Kind()
{
    static const AssetKind kind{"label font", {".font"}, &ReadLabelFont};
    return kind;
}

std::shared_ptr<LabelFont> LabelFont::Standard()
{
    std::shared_ptr<LabelFont> font = Content::Load<LabelFont>(StandardName);
    if (font)
        return font;
    font = std::make_shared<LabelFont>();
    font->SetFace(Content::Find<Font>(Font::StandardName));
    return font;
}
}    // namespace engine
