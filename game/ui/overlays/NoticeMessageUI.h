// The banner that shows the server's notices one after another, in all menus and in races. A text
// that is too long for its strip scrolls. They wait behind popups and the tutorial; one that these
// interrupt comes again, one that a change of scenes interrupts doesn't.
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

    static NoticeMessageUI* Get();    // loads it if need be, placed for the present scene
    static void Hide();               // until the running scene change is complete

    void AddMsg(const std::string& msg);    // dropped while the banner is switched off
    bool CanShowMsg() const;                // it is switched on, has room, and shows nothing

    bool OutlivesScenes() const override { return true; }

protected:
    void OnCreate() override;
    void OnEnable() override;
    void Frame(float seconds) override;
    void OnDisable() override;
    void OnDestroy() override;

private:
    static constexpr float Padding = 10;

    static bool HasRoom();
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
    engine::Handle<engine::Panel> _rect;             // its window
    engine::Handle<UILocalizedLabel> _label;
    float moveWaitTime = 3;    // seconds before a long text scrolls
    float moveSpeed = 60;      // units a second
    float showTime = 5;
    float fadeOutTime = 2;
    Alignment shortTextAlignment = Alignment::Left;

    std::deque<std::string> _msgQueue;
    engine::Sequence _sequence;
};
}    // namespace game
