// What the title shows while it waits for the player, and for the publisher's SDK to know him:
//
//     auto* panel = YxUIMgr::Get()->LoadUI<YxLoginGroup>(YxLoginGroup::Layout, YxUILayer::System);
//     co_await panel->StartWaitSdkLogin();
#pragma once

#include "engine/widget/control/Button.h"
#include "game/screens/login/YxLoginPopup.h"

namespace game
{
class YxLoginGroup : public BaseUI
{
    COMPONENT(YxLoginGroup, BaseUI)

public:
    static constexpr char Layout[] = "UI_Prefabs/Popup/LoginGroup";

    // Asks for a touch, and ends when the web server has taken the SDK's token; without an SDK at
    // the touch.
    engine::Routine StartWaitSdkLogin();

    // Ends when the form's texts are in YxLogin. Show the button that opens the form yourself.
    engine::Routine StartLoginProcess();
    engine::Handle<engine::Button> _btnLogin;

protected:
    void OnCreate() override;

private:
    void OnTouchScreen();
    void OpenForm();
    void TakeForm(const std::string& userId, const std::string& password);

    engine::Handle<YxLoginPopup> _loginPopup;
    engine::Handle<engine::SceneObject> _touchScreen;
};
}    // namespace game
