/*
 * Collects screen names from the content folders and makes a button for each in a grid on the
 * scenario layer. The grid is built once and then only hidden or shown: a click hides it before
 * the screen opens, and F1 removes the screens before it returns.
 */
#include "game/devtools/ScreensScene.h"

#include "engine/content/Content.h"
#include "engine/input/Input.h"
#include "engine/widget/control/Button.h"
#include "game/data/YxGlobals.h"
#include "game/devtools/screens/BaseDummyData.h"
#include "game/lobby/TaskBarUI.h"
#include "game/showroom/YxDisplayModelController.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/widgets/UILocalizedLabel.h"

#include <set>

namespace game
{
DESCRIBE(ScreensScene)

// Finds the screens by file names: a layout is named after its class, and sample data after a
// screen, with an optional suffix such as "-Empty".
static std::set<std::string> FindScreenNames()
{
    // Sorts the names and merges duplicates, so a screen with both a layout and sample data of the
    // same name gets one button.
    std::set<std::string> names;
    // A layout counts only if a class of its name exists and derives from ManagedUI, which leaves
    // out mere widgets.
    for (const auto& file :
         std::filesystem::recursive_directory_iterator(engine::Content::Folder() / "UI_Prefabs"))
        if (const engine::ClassInfo* const kind =
                engine::ClassInfo::Find(file.path().stem().string());
            kind && kind->IsKindOf(ManagedUI::StaticClass()))
            names.emplace(kind->Name());
    // There is no class check here, because a name with a suffix matches no class.
    for (const auto& file :
         std::filesystem::directory_iterator(engine::Content::Folder() / "Editor/DummyUIData"))
        names.insert(file.path().stem().string());
    return names;
}

void ScreensScene::OnStart()
{
    YxCSVDataPool::Init().LoadAllData();
    TaskBarUI::Get();
    YxGlobals::DisplayModelController->Initialize();
    YxGlobals::DisplayModelController->OnUpdateDisplayModels(YxDisplayModelInfo::Lobby);
    YxUIMgr::Get()->SetBackground(YxBackground::Lobby);
    m_Buttons = InstantiateLayout("UI_Prefabs/Widgets/ScreenList",
                                  *YxUIMgr::Get()->GetLayerRootObject(YxUILayer::Scenario));
    for (const std::string& name : FindScreenNames())
        AddButton(name, *m_Buttons->FindBelow("Grid"));
}

void ScreensScene::AddButton(const std::string& screenName, engine::SceneObject& grid)
{
    engine::SceneObject& button = *InstantiateLayout("UI_Prefabs/Widgets/ScreenButton", grid);
    button.SetName("Open" + screenName);
    button.FindBelow("Caption")->Get<UILocalizedLabel>()->SetRawText(screenName);
    // Copies the name into the handler, since the reference is no longer valid when the click
    // comes.
    button.Get<engine::Button>()->m_OnClick.Add(
        [this, screenName]
        {
            m_Buttons->SetActive(false);
            BaseDummyData::Open(screenName);
        });
}

void ScreensScene::Frame(float)
{
    if (!engine::Input::Get().WasPressed(engine::Key::F1))
        return;
    YxUIMgr& screens = *YxUIMgr::Get();
    // Each round asks for the top screen again, so the screen has to be destroyed at once. If its
    // removal were delayed, the same screen would come back and the loop wouldn't end.
    for (const YxUILayer layer : {YxUILayer::System, YxUILayer::Default})
        while (ManagedUI* const screen = screens.GetTopUI<ManagedUI>(layer))
            screen->Object().DestroyNow();
    TaskBarUI::Get()->CloseUI();
    m_Buttons->SetActive(true);
}
}    // namespace game
