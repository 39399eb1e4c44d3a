#include "engine/base/Text.h"
#include "engine/content/Content.h"
#include "engine/object/Template.h"
#include "game/data/YxCSVDataPool.h"
#include "game/triggers/TutorialTrigger.h"
#include "game/tutorial/TutorialManager.h"
#include "game/tutorial/dialogs/ScenarioDialogManager.h"
#include "tests/game/script/ScriptFixture.h"

#include <set>

using namespace game;
using engine::Content;
using engine::Template;

namespace
{
// Returns whether the screen's layout has the widget at a path such as "Default/LobbyMenuUI/Play".
// Accepts any path below Cards, because a list's cards only exist at run time.
bool IsInItsLayout(const std::string& path)
{
    const std::vector<std::string_view> names = engine::Split(path, '/');
    const std::string screen(names.at(1));
    const auto layout =
        Content::Load<Template>(screen.starts_with('@') ? screen : "UI_Prefabs/" + screen);
    const engine::SceneObject* node = layout ? &layout->Root() : nullptr;
    for (size_t i = 2; node && i < names.size() && node->Name() != "Cards"; ++i)
        node = node->FindBelow(names[i]);
    return node != nullptr;
}

std::set<int32_t> TutorialGateIds()
{
    std::set<int32_t> gates;
    for (const char* const track : {"Scenes/J_05", "Scenes/J_02"})
        for (const auto* const gate :
             Content::Load<Template>(track)->Root().GetAllInSubtree<TutorialTrigger>(
                 engine::Search::WithInactive))
            gates.insert(gate->TutorialTID());
    return gates;
}
}    // namespace

using TutorialTables = ScriptedTest;

TEST_F(TutorialTables, OnlyReferToExistingContent)
{
    YxCSVTutorilaInfo steps;
    YxCSVScenarioDialogBox dialogs;
    steps.LoadLocal();
    dialogs.LoadLocal();
    std::set<int32_t> gates = TutorialGateIds();
    std::set<int32_t> tids, kinds;
    std::set<std::string> functions;
    std::set<eDialogType> boxes;

    int group = 1;
    for (const TutorialRow& row : steps.data())
    {
        SCOPED_TRACE(row.TID);
        EXPECT_TRUE(tids.insert(row.TID).second);
        EXPECT_TRUE(row.GroupID == group || row.GroupID == ++group);
        kinds.insert(row.PlayType);
        auto kind = eTutorialType(row.PlayType);
        if (kind == eTutorialType::Trigger)
        {
            EXPECT_EQ(gates.erase(row.TID), 1u);
            kind = eTutorialType(row.Value);
        }
        for (const std::string& path : IsNone(row.TargetPath) ? Names() : Names(row.TargetPath))
            EXPECT_TRUE(IsInItsLayout(path)) << path;
        for (const std::string& name :
             IsNone(row.HelpPrefabName) ? Names() : Names(row.HelpPrefabName))
            EXPECT_TRUE(Content::Find<Template>(TutorialHelp::TemplatePath(name))) << name;
        if (!IsNone(row.FunctionName) || kind == eTutorialType::CallFunction)
        {
            EXPECT_TRUE(TutorialManager::IsFunction(*functions.insert(row.FunctionName).first));
        }
        EXPECT_EQ(kind == eTutorialType::Touch, row.TouchType != 0);
        EXPECT_EQ(kind == eTutorialType::Explanation,
                  dialogs.GetData(row.DescriptionTID) != nullptr);
        for (const DialogLine* const line : dialogs.GetGroup(row.DescriptionTID))
        {
            boxes.insert(line->Type);
            EXPECT_TRUE(YxLocalization::Get().GetText(line->TextKey)) << line->TextKey;
            EXPECT_FALSE(row.IsPause && line->Type == eDialogType::TextType);
        }
    }
    EXPECT_TRUE(gates.empty());
    EXPECT_EQ(kinds.size(), 7u);
    EXPECT_EQ(functions.size(), 13u);
    EXPECT_EQ(boxes.size(), 5u);
}
