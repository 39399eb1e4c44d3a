// The font that labels share: exchanging its face changes them all at once. A character that the
// face lacks comes from the first fallback that has it. Files (.font) are JSON:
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
    void SetFallbacks(std::vector<std::string> names);    // loaded when first needed
    uint32_t Version() const { return m_Version; }        // changes with both

    // None if it has no face at all.
    const Font* FaceFor(char32_t character) const;

    static const AssetKind& Kind();
    // That of StandardName; if there is none, one with the developers' font.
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
