/*
 * Clears the default UI layer and opens the screen chosen in startUI, after a delay at the start
 * or at once through ShowUI. The enum value's name serves as both the template name and the
 * screen's class name, so the two must match it.
 */
#include "game/devtools/previews/UITestScene.h"

#include "engine/content/Content.h"
#include "game/devtools/previews/ChestMenuUIDummyData.h"
#include "game/devtools/screens/ResultDummyData.h"
#include "game/ui/YxUIMgr.h"

namespace game
{
DESCRIBE(UITestScene, startUI, startDelay, ShowLater, ShowUI)

void UITestScene::OnCreate()
{
    Super::OnCreate();
    s_Instance = this;
}

engine::Routine UITestScene::ShowLater()
{
    // Cleared before the wait too, so the layer is empty during the delay.
    YxUIMgr::Get()->DestroyUIInLayer(YxUILayer::Default);
    if (startUI == StartUI::None)
        co_return;
    co_await engine::Seconds(startDelay);
    ShowUI();
}

void UITestScene::ShowUI()
{
    YxUIMgr::Get()->DestroyUIInLayer(YxUILayer::Default);
    if (startUI == StartUI::None)
        return;
    const std::string name = engine::EnumName(startUI);
    const auto data = engine::Content::Find<engine::Template>("Editor/DummyUIData/" + name);
    // Without reward data the popup isn't opened at all, whereas the chest menu below opens after
    // a warning.
    if (startUI == StartUI::GameResultRewardPopupUI &&
        !(data && data->Root().Get<GameResultRewardPopupUIDummyData>()))
        return engine::Warn("Editor/DummyUIData/" + name +
                            " has no reward data, so nothing is opened");
    if (startUI == StartUI::UserChestMenuUI && !(data && data->Root().Get<ChestMenuUIDummyData>()))
        engine::Warn("Editor/DummyUIData/" + name + " has no chests, so the shelves stay empty");
    BaseDummyData::Open(name);
}
}    // namespace game
