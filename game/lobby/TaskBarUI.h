// The bar above the lobby's menus: back button, title or profile, track, money and options.
// "TaskbarConfig" defines what the bar shows for each menu. While the bar exists,
// UIServices::taskBar points to it.
#pragma once

#include "game/core/TaskbarConfig.h"
#include "game/ui/UIServices.h"
#include "game/ui/screens/TweenableUI.h"

namespace game
{
class UILabelNumberAnimator;
class UILocalizedLabel;
class YxProfileInfo;

class TaskBarUI : public TweenableUI, public TaskBar
{
    COMPONENT(TaskBarUI, TweenableUI)

public:
    // Loads the task bar if there is none. It stays hidden until a menu opens. Null if it can't be
    // loaded.
    static TaskBarUI* Get();

    void Initialize() override;
    bool HandleBackButton() override { return false; }
    bool RaisesLayerDepth() const override { return false; }

    void Show(MenuUI& menu) override;    // ignores menus without an entry in TaskbarConfig
    void ShowBackButton(bool show) override;
    void ShowProfile(bool show);
    void ShowTitle(bool show, const std::string& key);
    void SetTitleText(const std::string& key) override;
    void ShowTrackInfo(bool show);    // shows the name of the active room's track, if there is one
    void ShowCurrency(bool show);
    void RefreshCurrency();
    void OnEquipItemChange() override;
    void EnableTaskbarEffects(bool enable) override;

    engine::Widget* LeftAnchor() const { return m_LeftAnchor.Get(); }
    engine::Widget* RightAnchor() const override { return m_RightAnchor.Get(); }

    void CheckContent(engine::FieldReader& file) const override;

protected:
    void OnCreate() override;
    void OnDestroy() override;
    void OnShowComplete() override;
    void ResetUI() override;

private:
    static void LoadTaskbar();
    void OnGoldChanged(int32_t previous);
    void OnDiamondChanged(int32_t previous);
    void Count(UILabelNumberAnimator* animator, int32_t from, int32_t to);
    void OnPressButton_Back();
    void OnPressButton_Option();

    inline static engine::Handle<TaskBarUI> s_Instance;

    engine::Handle<engine::Widget> m_LeftAnchor, m_RightAnchor;
    engine::Handle<YxProfileInfo> m_ProfileButton;
    engine::Handle<engine::SceneObject> m_BackButton, m_TitleObject, m_TrackGroup, m_CurrencyGroup;
    engine::Handle<UILocalizedLabel> m_TitleText, m_TrackLabel, m_GoldText, m_StarText;
    engine::Handle<UILabelNumberAnimator> m_GoldTextAnimator, m_StarTextAnimator;    // can be null
    std::vector<engine::Handle<engine::SceneObject>> taskbarEffects;

    std::shared_ptr<TaskbarConfig> m_TaskbarConfig;
};
}    // namespace game
