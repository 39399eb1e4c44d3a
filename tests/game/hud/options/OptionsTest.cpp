/*
 * Checks that the race options act on the pad, the car and the picture, that they are saved, and
 * that the popup offers the right buttons in each situation. Tests start a race through the pad
 * fixture, operate the popup with scripted steps and then compare the stored options with what the
 * car and pad do. Stored values and some managers are shared beyond a single race, so tests that
 * reload options close the stored values first, and tests that register themselves or a fake
 * service undo it at the end.
 */
#include "engine/render/Quality.h"
#include "game/core/logs/LogManager.h"
#include "game/hud/options/IngameOptionPopupUI.h"
#include "game/hud/options/YxIngameUIOption.h"
#include "game/hud/pad/YxIngameUIGauge.h"
#include "game/settings/YxInGameOption.h"
#include "game/ui/YxUIMgr.h"
#include "tests/game/hud/pad/PadFixture.h"

#include <fstream>

using namespace engine;
using namespace game;

using OptionsTest = PadTest;

TEST_F(OptionsTest, EachChoiceActsAtOnce_AndIsStillSetAfterARestart)
{
    // Used twice: right after the taps and again after the reload, so both states are held to the
    // same expectations.
    const auto expectChoices = [&]
    {
        EXPECT_TRUE(IsShown("SteerDriftLeft") && !IsShown("Drift"));
        EXPECT_GT(PixelOf("SteerLeft").x, 640);
        EXPECT_TRUE(IsShown("Automatic"));
        EXPECT_FALSE(Car().IsMomentBoosterManual());
        EXPECT_TRUE(Car().IsSteerHelpWanted());
        EXPECT_EQ(YxInGameOption::Get().Quality(), GraphicsQuality::Medium);
        // Soft was tapped after Sharp and has to win: 450 of 720 rows is a factor of 0.625.
        EXPECT_EQ(Quality::Now().resolution(), 450) << "of 720 rows";
    };
    Race();
    ASSERT_TRUE(Play(R"([ { "tap": "Option" }, { "tap": "KeyPad2" }, { "tap": "LeftHand" },
        { "tap": "Auto" }, { "tap": "Easy" }, { "tap": "Low" }, { "tap": "Medium" }, { "tap": "Sharp" },
        { "tap": "Soft" }, { "shown": "Lobby" }, { "shown": "Exit" }, { "gone": "Logout" },
        { "tap": "Continue" }, { "gone": "IngameOptionPopupUI" } ])"));
    expectChoices();

    // Closes the values held in memory first, so that LoadOptions has to read what was saved. The
    // screen settings are applied again separately before the new race.
    StoredValues::CloseAll();
    Options().LoadOptions();
    YxInGameOption::Get().ReSetScreen();
    Race();
    expectChoices();
}

TEST_F(OptionsTest, ThePopupOpensOnlyInTheRace_BlocksTheKeys_AndClosesOnTheBackKey)
{
    Begin();
    m_World.RunSeconds(1);
    // One second after the beginning the popup must not open. With a timeout of 0 the step checks
    // at once and doesn't wait for a popup to disappear.
    ASSERT_TRUE(
        Play(R"([ { "tap": "Option" }, { "gone": "IngameOptionPopupUI", "timeout": 0 } ])"));
    m_World.RunSeconds(3);
    // The second pass shows that the popup can be opened again after the back key closed it.
    for (int time = 0; time < 2; ++time)
    {
        ASSERT_TRUE(Play(R"([ { "key": "O" }, { "shown": "Continue" }, { "wait": 0.4 } ])"));
        SetKey(Key::Left, true);
        EXPECT_EQ(Steer(), 0);
        SetKey(Key::Left, false);
        EXPECT_TRUE(YxUIMgr::Get()->HandleBackButton());
        ASSERT_TRUE(Play(R"([ { "gone": "IngameOptionPopupUI" } ])"));
        // Nothing is left to close, so the back key must now be reported as unhandled.
        EXPECT_FALSE(YxUIMgr::Get()->HandleBackButton());
    }
}

TEST_F(OptionsTest, SavedValuesThatThePopupDoesntOfferAreResetToDefaults)
{
    // Stores values that the popup has no button for, before the race reads them.
    Options().KeypadOption.Save(KeyPad(7));
    Options().ControlTypeOption.Save(ControlType::China);
    Options().SlipStreamOption.Save(SlipStream::On);
    // Capturing starts before the race, and the empty text expected at the end means that the
    // reset happens silently.
    const LogCapture log;
    Race(eGameMode::ITEMTEAM);
    EXPECT_EQ(KeyPad(Options().KeypadOption), KeyPad::Type1);
    EXPECT_EQ(ControlType(Options().ControlTypeOption), ControlType::Default);
    EXPECT_FALSE(Car().m_SlipStream->m_OnOptionSlipSteam);
    Hold("SteerLeft");
    EXPECT_EQ(Steer(), -1);
    EXPECT_EQ(log.Text(), "");
}

TEST_F(OptionsTest, ADamagedOptionsFileIsLoggedAtMostOnce)
{
    // The values must be closed before the file is overwritten. The temporary stream is destroyed
    // at the end of its statement, so the broken text is on disk before LoadOptions reads it.
    StoredValues::CloseAll();
    std::ofstream(PersistentFolder() / s_OptionSaveFile) << "{ \"KeyPadType\": [[[";
    const LogCapture log;
    Options().LoadOptions();
    Race();
    Hold("SteerLeft");
    EXPECT_EQ(Steer(), -1);
    // Loading and the race that follows share this limit, so using the options later must not
    // report the damage again.
    EXPECT_LE(std::ranges::count(log.Text(), '\n'), 1);
}

// The test object itself plays the race network: it claims to be in an online race and counts the
// requests to leave a time attack.
class OnlineOptionsTest : public OptionsTest, public RaceNetwork
{
protected:
    // Unregisters this object before it is destroyed, since the globals would otherwise keep
    // pointing to it. The cast tells Use which kind of service is being cleared.
    ~OnlineOptionsTest() override { YxGameGlobals::Use(static_cast<RaceNetwork*>(nullptr)); }

    bool IsInOnlineRace() const override { return true; }
    void RequestLeaveTimeAttackMode() override { ++m_LeaveRequestCount; }

    // Starts a race, registers this network and sets the tutorial flag before showing the popup,
    // so that it opens with both in place. Returns the names of the active buttons in a fixed
    // order, each followed by a space, as in "Continue Exit ". Each name listed must exist in the
    // layout even if its button is hidden.
    std::string ButtonsOfPopup(eGameMode mode, bool isTutorial = false)
    {
        Begin(mode);
        YxGameGlobals::Use(this);
        YxGameGlobals::m_ScriptGM->m_IsTutorial = isTutorial;
        const SceneObject& popup =
            YxUIMgr::Get()
                ->ShowPopup<IngameOptionPopupUI>(IngameOptionPopupUI::PopupInfo())
                ->Object();
        std::string shown;
        for (const std::string button : {"Continue", "Lobby", "Exit", "Close", "Account", "Logout"})
            if (popup.FindBelow(button)->IsActive())
                shown += button + " ";
        return shown;
    }

    int m_LeaveRequestCount = 0;
};

TEST_F(OnlineOptionsTest, InAMultiplayerRaceThePopupOffersOnlyContinue)
{
    EXPECT_EQ(ButtonsOfPopup(eGameMode::SPEED), "Continue ");
}

TEST_F(OnlineOptionsTest, ATimeAttackCanBeLeft)
{
    EXPECT_EQ(ButtonsOfPopup(eGameMode::TIMEATTACK), "Continue Lobby Exit ");
    EXPECT_TRUE(Play(R"([ { "tap": "Lobby" } ])"));
    // The button has to go through the network once instead of leaving the race by itself.
    EXPECT_EQ(m_LeaveRequestCount, 1);
}

TEST_F(OnlineOptionsTest, InTheTutorialThePopupDoesntLeadToTheLobby)
{
    EXPECT_EQ(ButtonsOfPopup(eGameMode::SPEED, true), "Continue Exit ");
}

TEST_F(OptionsTest, InTheLobbyThePopupSavesOptions_AndOpensTheAccountPages)
{
    // Static because the member function of a local struct can't use the ordinary local variables
    // of the function around it.
    static std::vector<std::string> s_Calls;
    struct Sdk : PublisherSdk
    {
        void Call(std::string_view method, std::span<const Value>) override
        {
            s_Calls.emplace_back(method);
        }
    };
    Race();
    LogManager::Get().SetSdk(std::make_unique<Sdk>());
    LogManager::Get().SetSdkSwitch(true);
    IngameOptionPopupUI::PopupInfo info;
    info.isLobby = true;
    // A handle rather than a reference, because the check below needs to see that the popup was
    // destroyed.
    const Handle<PopupUI> popup = YxUIMgr::Get()->ShowPopup<IngameOptionPopupUI>(info);
    EXPECT_TRUE(Play(R"([ { "gone": "Continue" }, { "gone": "Exit" }, { "tap": "KeyPad3" },
        { "tap": "Account" }, { "tap": "Support" }, { "tap": "Logout" },
        { "shown": "BasicToastPopupUI", "textKey": "Msg_Logout" }, { "gone": "BasicToastPopupUI" },
        { "tap": "Close" }, { "wait": 0.3 } ])"));
    EXPECT_FALSE(popup);
    EXPECT_EQ(KeyPad(Options().KeypadOption), KeyPad::Type3);
    EXPECT_TRUE(IsShown("Drift"));
    // Compares the number of calls and empties the list in one step. The list is static, so
    // leftovers would be counted if the test ran again in the same process.
    EXPECT_EQ(std::exchange(s_Calls, {}).size(), 4u);
    // The log manager outlives this test, so the switch and the fake service are both taken back.
    LogManager::Get().SetSdkSwitch(false);
    LogManager::Get().SetSdk(nullptr);
}

TEST_F(OptionsTest, TheOldOptionsPanelControlsThePadThroughEvents)
{
    Options().SlipStreamOption.Save(SlipStream::On);
    Race();
    // Puts the panel's layout under the pad by hand. Its buttons and setters are then expected to
    // change the pad and the stored options.
    YxIngameUIOption& panel =
        *InstantiateLayout("UI_Prefabs/Options/YxIngameUIOption", Pad().Object())
             ->Get<YxIngameUIOption>();
    panel.Init();
    EXPECT_TRUE(Car().m_SlipStream->m_OnOptionSlipSteam);
    EXPECT_TRUE(IsShown("Automatic")) << "the control type 0 is the booster type 0";
    EXPECT_EQ(Part("YxIngameUIOption/Exit").LocalPosition().x, 275);
    ASSERT_TRUE(Play(R"([ { "tap": "YxIngameUIOption/KeyPad3", "text": "Key pad 3" },
                          { "shown": "DriftLeft" } ])"));
    panel.SetKeyPadType(KeyPad(3));
    EXPECT_EQ(KeyPad(Options().KeypadOption), KeyPad::Type3);
    panel.SetBoosterActive(false);
    EXPECT_FALSE(IsShown("Automatic"));
}

TEST_F(OptionsTest, LeavingTheAppPausesASinglePlayerRaceUntilContinue)
{
    for (const eGameMode mode : {eGameMode::SPEED, eGameMode::ITEMTEAM, eGameMode::STANDALONE})
    {
        Race(mode);
        m_World.NotifyApplicationPause(true);
        m_World.NotifyApplicationPause(false, 60);
        ASSERT_TRUE(Play(R"([ { "shown": "Continue" } ])")) << EnumName(mode);
        // A copy, so it keeps the place where the car stood. It must be exactly the same after a
        // second of pause, and more than 10 units away a second after Continue.
        const glm::vec3 position = Car().BodyPosition();
        m_World.RunSeconds(1);
        EXPECT_EQ(Car().BodyPosition(), position);
        ASSERT_TRUE(Play(R"([ { "tap": "Continue" }, { "gone": "IngameOptionPopupUI" } ])"));
        m_World.RunSeconds(1);
        EXPECT_GT(glm::distance(Car().BodyPosition(), position), 10);
    }
}

TEST_F(OptionsTest, LeavingTheAppBeforeTheStartPausesASinglePlayerRace)
{
    // The notice arrives when there is no race to pause yet, so it has to be remembered until the
    // race begins. After eight seconds the car must still be almost at rest.
    m_World.NotifyApplicationPause(true);    // before the track has loaded
    Begin(eGameMode::TIMEATTACK);
    m_World.RunSeconds(8);
    EXPECT_LT(Car().m_Drive->m_CurrentSpeedPerHour, 5);
    m_World.NotifyApplicationPause(false, 8);
    ASSERT_TRUE(Play(R"([ { "tap": "Continue" }, { "gone": "IngameOptionPopupUI" } ])"));
    m_World.RunSeconds(2);
    EXPECT_GT(Car().m_Drive->m_CurrentSpeedPerHour, 30);
}
