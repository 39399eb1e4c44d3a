/*
 * Plays touches, keys and typed text on the login panel and checks when its two routines, the wait
 * for a touch and the login form, come to an end. Replacements for the publisher's SDK and the
 * popups record the calls they receive instead of acting on them. The panel and the test share the
 * login object, through which a test switches the SDK on, reports its success and reads the
 * entered credentials.
 */
#include "engine/base/Device.h"
#include "game/core/logs/LogManager.h"
#include "game/net/login/YxLogin.h"
#include "game/net/web/YxNetworkLoadData.h"
#include "game/screens/login/YxLoginGroup.h"
#include "tests/game/ui/InterfaceTest.h"

using namespace game;

class LoginPanel : public InterfaceTest
{
protected:
    struct Popups : WebCallbacks
    {
        // The callback is dropped and the keys are joined without a separator, so a second message
        // would show up in an exact comparison.
        void ShowMessage(const std::string& textKey, std::function<void()>) override
        {
            shown += textKey;
        }
        std::string shown;
    };
    struct Sdk : PublisherSdk
    {
        void Call(std::string_view method, std::span<const engine::Value>) override
        {
            calls += std::string(method) + " ";
        }
        // Static because the log manager takes ownership of the Sdk object, while the tests still
        // need the record. It therefore outlives a test and is cleared in the constructor.
        inline static std::string calls;
    };

    LoginPanel()
    {
        Sdk::calls.clear();
        LogManager::Get().SetSdk(std::make_unique<Sdk>());
    }
    auto Touch() { return Play(R"([ { "tap": "TouchScreen" }, { "wait": 0.25 } ])"); }

    // Members are initialized in this order: the popups are passed to the login, and the login
    // exists before the panel is loaded.
    std::shared_ptr<Popups> m_Popups = std::make_shared<Popups>();
    YxLogin& m_Login = YxLogin::Create(ServerSettings::Read().value(), m_Popups);
    YxLoginGroup& m_Panel = *m_UI.LoadUI<YxLoginGroup>(YxLoginGroup::Layout, YxUILayer::System);
};

TEST_F(LoginPanel, WithoutAnSdkOneTouchEndsTheWait)
{
    EXPECT_TRUE(Play(R"([ { "gone": "TouchScreen" }, { "gone": "OpenForm" }, { "gone": "Id" } ])"));
    const engine::RoutineHandle wait = m_Panel.Start(&YxLoginGroup::StartWaitSdkLogin);
    Wait(1);
    EXPECT_TRUE(wait.IsRunning());
    ASSERT_TRUE(Touch());
    EXPECT_TRUE(wait.HasEnded());
    EXPECT_EQ(Sdk::calls, "SetReadyLogin ");
}

TEST_F(LoginPanel, EnterKeyActsAsATouch)
{
    const engine::RoutineHandle wait = m_Panel.Start(&YxLoginGroup::StartWaitSdkLogin);
    ASSERT_TRUE(Play(R"([ { "key": "Return" }, { "wait": 0.25 } ])"));
    EXPECT_TRUE(wait.HasEnded());
}

TEST_F(LoginPanel, WithAnSdkEachTouchChecksTheLoginUnlessOffline)
{
    m_Login.UseYxSdk = true;
    const engine::RoutineHandle wait = m_Panel.Start(&YxLoginGroup::StartWaitSdkLogin);
    ASSERT_TRUE(Touch() && Touch());
    // The third touch happens offline, so it adds a message and no further CheckLogin. The
    // device's state is global and is set back for the steps that follow.
    engine::ThisDevice().reachability = engine::Reachability::None;
    EXPECT_TRUE(Touch());
    engine::ThisDevice().reachability = engine::Reachability::LocalNetwork;
    EXPECT_EQ(Sdk::calls, "SetReadyLogin CheckLogin CheckLogin ");
    EXPECT_EQ(m_Popups->shown, "Msg_UnstableNetwork");
    EXPECT_TRUE(wait.IsRunning());

    // Success alone ends the wait, without another touch.
    m_Login.m_LoadData->m_IsSuccessConnectSDK = true;
    Wait(0.25);
    EXPECT_TRUE(wait.HasEnded());
}

TEST_F(LoginPanel, TheFormWantsBothFields)
{
    m_Panel._btnLogin->Object().SetActive(true);
    const engine::RoutineHandle wait = m_Panel.Start(&YxLoginGroup::StartLoginProcess);
    // With the password still empty, the button must leave the routine running.
    ASSERT_TRUE(Play(R"([ { "tap": "OpenForm" }, { "gone": "OpenForm" },
        { "tap": "Id" }, { "type": "fox" }, { "tap": "btn_login" }, { "wait": 0.1 } ])"));
    EXPECT_TRUE(wait.IsRunning());
    ASSERT_TRUE(Play(R"([ { "tap": "Password" }, { "type": "tail" }, { "tap": "btn_login" },
        { "gone": "Id" } ])"));
    EXPECT_TRUE(wait.HasEnded());
    EXPECT_EQ(m_Login.m_Credentials.m_userID + ":" + m_Login.m_Credentials.m_Password, "fox:tail");
}
