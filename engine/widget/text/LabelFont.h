// A font that labels share: changing its face changes all of them. Characters missing from the face
// are taken from the first fallback that has them. Files (.font) are JSON:
//
//     { "face": "Atlas/Font/Font-EN", "fallbacks": ["Atlas/Font/Font-KR", "Atlas/Font/Font-CN"] }
#pragma once

#include "engine/render/Font.h"

namespace engine
{
class LabelFont : public Asset
{
public:
    static constexpr const char* StandardName = "Atlas/Font/DynamicFont";

    const std::shared_ptr<Font>& Face() const { return m_Face; }
    void SetFace(std::shared_ptr<Font> face);
    void SetFallbacks(std::vector<std::string> names);    // loaded on first use
    uint32_t Version() const { return m_Version; }        // changes with the face and the fallbacks

    // The first face that has the character, or the main face if none has it. Null if there is no
    // main face either.
    const Font* FaceFor(char32_t character) const;

    static const AssetKind& Kind();
    // The font named StandardName. If it is missing, creates a font with Font::StandardName as its
    // face.
    static std::shared_ptr<LabelFont> Standard();

private:
    struct Fallback
    {
        std::string name;
        std::optional<std::shared_ptr<Font>> face;
    };

    std::shared_ptr<Font> m_Face;
    mutable std::vector<Fallback> m_Fallbacks;
    uint32_t m_Version = 1;
};
}    // namespace engine
