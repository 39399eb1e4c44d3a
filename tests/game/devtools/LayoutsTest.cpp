/*
 * Checks the JSON layouts in the content folder as data, mostly without showing them. Helper
 * functions pick out the files that are templates and collect the toggles of a layout; the tests
 * then walk through the folder, so a new layout is covered without being listed here. The last
 * test instead builds small faulty layouts from text and checks the message that each one causes.
 */
#include "engine/base/Log.h"
#include "engine/object/Template.h"
#include "engine/storage/Files.h"
#include "engine/widget/Anchored.h"
#include "engine/widget/control/Toggle.h"
#include "game/data/YxLocalization.h"

#include <gtest/gtest.h>

#include <set>

using namespace engine;

namespace
{
class LayoutsTest : public testing::Test
{
protected:
    // Labels look up their texts by key while a layout loads, so the texts have to be there first.
    // Otherwise correct keys could be reported as missing.
    LayoutsTest() { game::YxLocalization::Get().Initialize(); }

    World m_World;
};

// False for settings tables, but true for invalid JSON, so that it gets reported.
bool IsTemplateFile(const std::filesystem::path& file)
{
    const std::optional<Json> json = Json::Parse(ReadFile(file).value_or(""), file.string());
    return !json || json->Has("children") || json->Has("components") || json->Has("template") ||
           json->Has("type") || json->Has("style");
}

// Reads the toggles from the template's own tree, without creating a screen. Inactive ones are
// included, since a hidden tab can hold toggles whose group number clashes.
std::vector<Toggle*> TogglesOf(const std::string& layout)
{
    return Content::Load<Template>("UI_Prefabs/" + layout)
        ->Root()
        .GetAllInSubtree<Toggle>(Search::WithInactive);
}
}    // namespace

TEST_F(LayoutsTest, EveryLayoutLoadsWithoutLogMessages)
{
    int layouts = 0;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(Content::Folder()))
    {
        // Starts before IsTemplateFile() parses the file, so that complaints about broken JSON are
        // caught. A new capture for each file keeps the messages of one from failing the next.
        const LogCapture log;
        if (entry.path().extension() != ".json" || !IsTemplateFile(entry.path()))
            continue;
        const std::string name = entry.path().lexically_relative(Content::Folder()).string();
        const std::shared_ptr<Template> tree =
            Template::FromText(ReadFile(entry.path()).value_or(""), name);
        // Outside UI_Prefabs, a template without any Anchored is not a layout and is passed over.
        // One that failed to load has no tree and is not passed over, so its messages are still
        // checked.
        if (tree && !name.starts_with("UI_Prefabs/") &&
            !tree->Root().GetInSubtree<Anchored>(Search::WithInactive))
            continue;
        ++layouts;
        EXPECT_EQ(log.Text(), "");
    }
    // Without this, a wrong or empty content folder would let the test pass with nothing checked.
    EXPECT_GT(layouts, 10);
}

// Switching on a toggle switches off all others in its group, even on other screens.
TEST_F(LayoutsTest, OptionsPopupSharesNoToggleGroupsWithOtherScreens)
{
    const auto groupsOf = [](const std::string& screen)
    {
        std::set<int> groups;
        for (const Toggle* toggle : TogglesOf(screen))
            groups.insert(toggle->Group());
        return groups;
    };
    const std::string options = "IngameOptionPopupUI";
    const std::set<int> own = groupsOf(options);
    // Makes sure that the popup's toggles were found; with an empty set the loop below could not
    // fail.
    EXPECT_GT(own.size(), 5u);
    for (const auto& entry : std::filesystem::directory_iterator(Content::Folder() / "UI_Prefabs"))
    {
        const std::string screen = entry.path().stem().string();
        if (entry.path().extension() != ".json" || screen == options)
            continue;
        for (const int group : groupsOf(screen))
            EXPECT_FALSE(own.contains(group)) << screen << " has group " << group;
    }
}

// Toggles with the same group number share one selection, so a copied row of toggles needs a new
// number.
TEST_F(LayoutsTest, AGroupOfTogglesStandsBelowOneParent)
{
    for (const auto& entry : std::filesystem::directory_iterator(Content::Folder() / "UI_Prefabs"))
    {
        if (entry.path().extension() != ".json")
            continue;
        // Remembers the first parent seen for each group. The map is new for each file, so only
        // toggles within one layout are compared.
        std::map<int, const SceneObject*> parents;
        for (const Toggle* toggle : TogglesOf(entry.path().stem().string()))
        {
            // Group 0 is exempt: its toggles may stand below different parents.
            if (toggle->Group() == 0)
                continue;
            const SceneObject* const parent = toggle->Object().Parent();
            // emplace() leaves an existing entry alone and returns it. If group 7 was first seen
            // below A and now turns up below B, the result is still A, which differs from B and
            // fails.
            EXPECT_EQ(parents.emplace(toggle->Group(), parent).first->second, parent)
                << entry.path().stem() << ": " << toggle->Object().Name() << " has the group "
                << toggle->Group() << " of another row";
        }
    }
}

TEST_F(LayoutsTest, EachMistakeIsLoggedOnceAndTheRestOfTheLayoutLoads)
{
    // `node` is spliced into the object named Wrong; `line` is a part of the message that it must
    // cause.
    const struct
    {
        const char* node;
        const char* line;
    } cases[] = {
        {R"("style": "Primary", "m_Sprite": "Button_Pink")",
         "Sprite: there is no sprite Button_Pink"},
        {R"("style": "Primary", "Caption": { "m_LocalizedKey": "Text_Okay" })",
         "Caption: UILocalizedLabel: there is no text Text_Okay"},
        {R"("style": "Plain", "m_Colour": "Pink")", "m_Colour: invalid value \"Pink\""},
        {R"("style": "Plain", "m_FontSise": 20)", "there is no member m_FontSise"},
        {R"("style": "Primery")", "there is no style Primery"},
        {R"("type": "BasicPopupUI", "style": "Popup", "okButton": "Ok")", "there is no Ok"},
        {R"("type": "ScreenFader")", "ScreenFader: m_FadeImage is missing"},
        {R"("type": "MenuUI", "children": [{ "style": "Primary" }])", "MenuUI: lets taps through"},
        {R"("type": "MenuUI", "m_LetsTapsThrough": true, "showTweens": ["Rays"],
            "children": [{ "name": "Rays", "style": "Turning" }])",
         "the animation of Rays has no end"},
        {R"("type": "MenuUI", "style": "Screen", "children": [
            { "name": "Ok", "style": "Primary", "m_OnClick": "DestroyIU" },
            { "style": "Primary", "m_OnClick": "DestroyUI" }])",
         "Ok: nothing at or above it lists DestroyIU"},
        {R"("style": "List", "View": { "LineCount": 0 })", "View: YxUIScrollView: LineCount is 0"},
        {R"("style": "List", "View": { "cellHeight": 0 })", "cellHeight is 0"},
    };
    for (const auto& each : cases)
    {
        const LogCapture log;
        const auto layout = Template::FromText(
            std::string(R"({ "name": "Screen", "children": [{ "name": "Wrong", )") + each.node +
                R"( }, { "name": "Right", "style": "Primary" }] })",
            "x.json");
        // The message has to lead to the faulty node: file, then root, then child. The sibling
        // Right comes after the faulty node, so finding its caption shows that loading went on.
        EXPECT_TRUE(log.Has("x.json: Screen: Wrong: ") && log.Has(each.line)) << log.Text();
        EXPECT_TRUE(Instantiate(layout)->FindPath("Right/Caption"));
        // Gives mistakes that are only noticed while running, and messages that repeat each frame,
        // time to appear before the lines are counted.
        m_World.RunSeconds(0.5);
        EXPECT_EQ(log.Lines(), 1) << log.Text();
    }
}
