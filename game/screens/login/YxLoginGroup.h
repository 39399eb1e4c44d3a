// The title screen's sign-in panel. It waits for the player and the publisher's SDK:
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

    // Asks for a tap, and returns once the web server has accepted the SDK's token. Without an SDK,
    // returns after the tap.
    engine::Routine StartWaitSdkLogin();

    // Waits until the player has submitted the form, and stores the entered texts in YxLogin. The
    // caller must show _btnLogin, which opens the form.
    engine::Routine StartLoginProcess();
    engine::Handle<engine::Button> _btnLogin;

protected:
    void OnCreate() override;

private:
    void OnTouchScreen();
    void OpenForm();
    void StoreCredentials(const std::string& userId, const std::string& password);

    engine::Handle<YxLoginPopup> _loginPopup;
    engine::Handle<engine::SceneObject> _touchScreen;
};
}    // namespace game
