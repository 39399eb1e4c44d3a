// The banner that shows the operators' notices one after another, in all menus and in races. Long
// texts scroll. While a popup or one of the tutorial's panels is open, notices wait, and an
// interrupted notice is shown again afterwards. A scene change discards the current notice.
#pragma once

#include "engine/tween/Sequence.h"
#include "engine/widget/Panel.h"
#include "game/ui/screens/BaseUI.h"
#include "game/ui/widgets/UILocalizedLabel.h"

#include <deque>

namespace game
{
class NoticeMessageUI : public BaseUI
{
    COMPONENT(NoticeMessageUI, BaseUI)

public:
    DESCRIBED_NESTED_ENUM(Alignment, Left, Center, Right)

    // Loads the banner on first use; it then outlives scene changes.
    static NoticeMessageUI* Get();
    static void Hide();    // hides the banner until the current scene change is complete

    void AddMsg(const std::string& msg);    // ignored while the banner is off
    bool CanShowMsg() const;                // true if the banner is on, unobstructed and idle

    bool OutlivesScenes() const override { return true; }

protected:
    void OnCreate() override;
    void OnEnable() override;
    void Frame(float seconds) override;
    void OnDisable() override;
    void OnDestroy() override;

private:
    static constexpr float Padding = 10;

    static bool IsUnobstructed();
    engine::Routine WaitMessage();
    void RefreshMsg();
    void ShowMsg();
    void PlaceLabel(Alignment alignment);
    void ShowMsgComplete();
    void OnChangeSceneComplete();

    inline static engine::Handle<NoticeMessageUI> s_Instance;

    engine::Handle<engine::SceneObject> _noticeObj;    // the whole banner
    engine::Handle<engine::SceneObject> _lobbyParent;
    engine::Handle<engine::SceneObject> _inGameParent;
    engine::Handle<engine::SceneObject> _imgBack;    // the strip: active while a text is shown
    engine::Handle<engine::Panel> _rect;             // the strip's clipping panel
    engine::Handle<UILocalizedLabel> _label;
    float moveWaitTime = 3;    // seconds before a long text scrolls
    float moveSpeed = 60;      // units per second
    float showTime = 5;
    float fadeOutTime = 2;
    Alignment shortTextAlignment = Alignment::Left;

    std::deque<std::string> _msgQueue;
    engine::Sequence _sequence;
};
}    // namespace game
