/*
 * Checks that the label fonts change with the language and that they contain a glyph for each
 * character the game's text tables use. The first test lets the loader follow the current
 * language, while the second loads the fonts of each language directly. Both need the real content
 * files.
 */
#include "game/ui/fonts/FontLoader.h"

#include "engine/base/Text.h"
#include "engine/content/Content.h"
#include "engine/storage/Files.h"

#include <gtest/gtest.h>

using namespace engine;
using namespace game;

namespace
{
// The tests call this again after each language change and don't hold on to an earlier font.
std::shared_ptr<LabelFont> LoadDynamicFont(const std::string& suffix = "")
{
    return Content::Load<LabelFont>("Atlas/Font/DynamicFont" + suffix);
}
}    // namespace

TEST(FontLoader, BothFontsFollowTheLanguage)
{
    // The capture starts before the loader does, so messages from its first loading count too.
    const LogCapture log;
    FontLoader::FollowLanguage();
    for (const auto& [locale, regular, bold] : {std::tuple(YxLocale::KR, "KR", "KR"),
                                                {YxLocale::CN, "CN", "CN-Bold"},
                                                {YxLocale::EN, "EN", "EN"}})
    {
        YxLocalization::Get().SetLocale(locale);
        const std::string path = "Atlas/Font/Font-";
        EXPECT_EQ(LoadDynamicFont()->Face(), Content::Load<Font>(path + regular));
        EXPECT_EQ(LoadDynamicFont("-Bold")->Face(), Content::Load<Font>(path + bold));
        // Korean letters must share one face in each language, or a single word could mix two
        // designs.
        EXPECT_EQ(LoadDynamicFont()->FaceFor(U'가'), LoadDynamicFont()->FaceFor(U'나'));
    }
    EXPECT_EQ(log.Text(), "");
}

// Labels may also have to show text that isn't in the player's language, such as nicknames and the
// names of languages.
TEST(FontLoader, EveryTextComesInThreeLanguagesAndCanBeShownInEach)
{
    FontLoader loader;
    for (const std::string table : {"c_StaticText_Strings", "c_GlobalText"})
    {
        const std::string file = ReadFile("content/CSV/" + table + ".txt").value();
        for (const std::string_view row : Split(Trim(file), '\n'))
        {
            const std::vector<std::string_view> cells = Split(row, '\t');
            // A row holds a key and one text for each of the three languages; an empty cell would
            // be a missing translation.
            EXPECT_TRUE(cells.size() == 4 && std::ranges::count(cells, "") == 0) << row;
        }
        // Each language's fonts must cover the whole table, including the texts of the other two.
        // Control characters such as tabs and line breaks are skipped, and glyph number 0 means
        // that the face lacks the character.
        for (const YxLocale locale : {YxLocale::CN, YxLocale::KR, YxLocale::EN})
        {
            loader.LoadFont(locale);
            // Adds the dot that hides passwords, and letters of nicknames.
            for (const char32_t character : ToCharacters(file + "•éüñ"))
                ASSERT_TRUE(character < U' ' ||
                            LoadDynamicFont()->FaceFor(character)->Find(character).number)
                    << FromCharacters({&character, 1}) << " in " << EnumName(locale);
        }
    }
}
