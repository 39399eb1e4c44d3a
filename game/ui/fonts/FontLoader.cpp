/*
 * Points two shared label fonts at the face for the current locale, and does so again on each
 * language change. FollowLanguage creates the one loader and subscribes it; LoadFont then finds
 * the shared fonts, picks a face and sets it. Faces stay cached in the loader, so going back to an
 * earlier language doesn't load them again.
 */
#include "game/ui/fonts/FontLoader.h"

#include "engine/content/Content.h"

namespace game
{
namespace
{
const std::string Font_BasePath = "Atlas/Font/";
constexpr const char* FontReference_Path = "DynamicFont";
constexpr const char* Font_KR_Path = "Font-KR";
constexpr const char* Font_EN_Path = "Font-EN";
constexpr const char* Font_CN_Path = "Font-CN";
}    // namespace

void FontLoader::FollowLanguage()
{
    // Static because the listener added below uses the loader after this call has returned. Having
    // a value also marks that the subscription exists.
    static std::optional<FontLoader> loader;
    if (loader)
        return;
    loader.emplace();
    const auto load = [] { loader->LoadFont(YxLocalization::Get().Locale()); };
    YxLocalization::Get().OnLanguageChange.Add(load);
    load();
}

void FontLoader::LoadFont(YxLocale locale)
{
    LoadFontReference();
    if (!m_FontReference)
        return engine::LogError("Failed to load font reference");

    // Takes the cache member by reference and fills it on first use. A member that is still null
    // is loaded again at the next call.
    const auto loadOnce = [locale](std::shared_ptr<engine::Font>& face, FontStyle style)
    { return face ? face : face = LoadFontResource(locale, style); };
    const bool isChinese = locale != YxLocale::KR && locale != YxLocale::EN;
    const auto regular = loadOnce(isChinese                ? m_Font_CN
                                  : locale == YxLocale::KR ? m_Font_KR
                                                           : m_Font_EN,
                                  FontStyle::Normal);
    m_FontReference->SetFace(regular);
    if (m_BoldFontReference)
        m_BoldFontReference->SetFace(isChinese ? loadOnce(m_Font_CN_Bold, FontStyle::Bold)
                                               : regular);
}

void FontLoader::LoadFontReference()
{
    if (m_FontReference)
        return;
    const std::string path = Font_BasePath + FontReference_Path;
    m_FontReference = engine::Content::Find<engine::LabelFont>(path);
    m_BoldFontReference =
        engine::Content::Find<engine::LabelFont>(path + GetFontSuffix(FontStyle::Bold));
}

std::shared_ptr<engine::Font> FontLoader::LoadFontResource(YxLocale locale, FontStyle style)
{
    return engine::Content::Load<engine::Font>(GetFontPath(locale, style));
}

std::string FontLoader::GetFontPath(YxLocale locale, FontStyle style)
{
    const char* const name = locale == YxLocale::EN   ? Font_EN_Path
                             : locale == YxLocale::KR ? Font_KR_Path
                                                      : Font_CN_Path;
    // CN with Bold gives "Atlas/Font/Font-CN-Bold"; EN with Normal gives "Atlas/Font/Font-EN".
    return Font_BasePath + name + GetFontSuffix(style);
}

std::string FontLoader::GetFontSuffix(FontStyle style)
{
    return style == FontStyle::Normal ? "" : "-" + engine::EnumName(style);
}
}    // namespace game
