// ./play --scene Widgets: shows the widgets and styles, and what the UI framework can do.
#pragma once

#include "engine/widget/control/PickList.h"
#include "engine/widget/control/Toggle.h"
#include "game/devtools/InterfaceTestScene.h"
#include "game/ui/screens/MenuUI.h"
#include "game/ui/widgets/UILabelNumberAnimator.h"

namespace game
{
class WidgetsScene : public InterfaceTestScene
{
    COMPONENT(WidgetsScene, InterfaceTestScene)

protected:
    void OnStart() override;
};

class WidgetsMenuUI : public MenuUI
{
    COMPONENT(WidgetsMenuUI, MenuUI)

public:
    bool HandleBackButton() override;    // asks whether to quit the game

protected:
    void OnCreate() override;

private:
    void ShowChosenPage();
    void OnLanguagePicked();
    void OnLanguageChange();
    void OnSkillPressed(engine::SceneObject& button, bool isPressed);
    void ChangeGold(int by);

    void OnPressBack() { HandleBackButton(); }
    void OnPressEarn() { ChangeGold(+1500); }
    void OnPressBuy() { ChangeGold(-20); }
    void OnPressPopups();
    void OnPressToast();
    void OnPressNotice();
    engine::Routine OnPressFade();
    void OnPressRanking();

    std::vector<engine::Handle<engine::Toggle>> m_Tabs;
    std::vector<engine::Handle<engine::SceneObject>> m_Pages;    // one for each tab
    engine::Handle<UILabelNumberAnimator> m_Gold;
    engine::Handle<engine::SceneObject> m_ToolTipButton;
    engine::Handle<engine::PickList> m_Language;
    int m_Amount = 12480;
};
}    // namespace game
