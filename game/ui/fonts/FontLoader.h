// Sets the faces of the two fonts that all labels share, to match the language.
#pragma once

#include "engine/widget/text/LabelFont.h"
#include "game/data/YxLocalization.h"

namespace game
{
DESCRIBED_ENUM(FontStyle, Normal, Bold, Italic, BoldAndItalic)

class FontLoader
{
public:
    // Keeps the fonts matched to the current language. A second call does nothing.
    static void FollowLanguage();

    // Korean and English each use a single face for both regular and bold text. All other locales
    // use the Chinese faces.
    void LoadFont(YxLocale locale);

    static std::shared_ptr<engine::Font> LoadFontResource(YxLocale locale, FontStyle style);
    static std::string GetFontPath(YxLocale locale, FontStyle style);
    static std::string GetFontSuffix(FontStyle style);

private:
    void LoadFontReference();

    std::shared_ptr<engine::LabelFont> m_FontReference;
    std::shared_ptr<engine::LabelFont> m_BoldFontReference;
    // Loaded on first use and kept.
    std::shared_ptr<engine::Font> m_Font_CN, m_Font_CN_Bold, m_Font_KR, m_Font_EN;
};
}    // namespace game
