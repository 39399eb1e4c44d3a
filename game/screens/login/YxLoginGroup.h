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

    // Asks for a tap, and ends once the web server has accepted the SDK's token. Without an SDK, it
    // ends at the tap.
    engine::Routine StartWaitSdkLogin();

    // Ends once the form's texts are stored in YxLogin. The caller must show the button that opens
    // the form.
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
