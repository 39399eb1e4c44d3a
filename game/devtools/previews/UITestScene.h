// Opens a single screen with its sample data. The account is empty.
#pragma once

#include "game/devtools/InterfaceTestScene.h"

namespace game
{
class UITestScene : public InterfaceTestScene
{
    COMPONENT(UITestScene, InterfaceTestScene)

public:
    DESCRIBED_NESTED_ENUM(StartUI, None, GameResultRewardPopupUI, UserChestMenuUI,
                          ChestOpenAnimationPopupUI)

    static UITestScene* Get() { return s_Instance.Get(); }

    void ShowUI();

protected:
    void OnCreate() override;
    void OnStart() override { Start(&UITestScene::ShowLater); }

private:
    engine::Routine ShowLater();

    inline static engine::Handle<UITestScene> s_Instance;

    StartUI startUI = StartUI::GameResultRewardPopupUI;
    float startDelay = 1;    // seconds
};
}    // namespace game
