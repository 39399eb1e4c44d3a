// Signing in and out, with servers that freeze or stop meanwhile.
#include "tests/game/scenes/SilentPort.h"
#include "tests/game/scenes/SilentServer.h"

using namespace engine;
using namespace game;

namespace
{
bool IsAtGameServer()
{
    return YxGlobals::net_interface->IsConnected(YxNetworkInterface::CONNECTION_TYPE::Game_Server);
}

// RunUntil checks hasArrived before every frame after the tap, and the server fails as soon as it
// returns true.
struct Moment : Case
{
    std::function<bool()> hasArrived;    // becomes true after the tap on the title screen
    bool isAtGameServer = false;         // connected to the game server; losing it ends the game
};
// Account fails right after the tap. Tables waits until at least three downloads are pending, so
// the failure interrupts several at once.
const Moment Moments[] = {
    {"Account", [] { return true; }},
    {"Tables", [] { return YxGlobals::login->m_LoadData->Transport().PendingCount() > 2; }},
    {"GameServer", IsAtGameServer, true},
    {"Relay", [] { return YxGlobals::is_logined; }, true}};

class SigningIn : public SilentServer,
                  public testing::WithParamInterface<std::tuple<Moment, Failure>>
{
};
class SigningOut : public SilentServer, public testing::WithParamInterface<Failure>
{
};
}    // namespace

TEST_P(SigningIn, FailureShowsAMessageAndTheNextAttemptSucceeds)
{
    const auto& [moment, failure] = GetParam();
    Application().Restart();
    AwaitAndTap("TouchScreen");
    RunUntil(moment.hasArrived);
    Fail(failure);
    // From here on, a lost connection ends the game, so there is no next attempt to check.
    if (moment.isAtGameServer)
        return ExpectGracefulFailure(failure, ConnectionLost);

    EXPECT_NO_THROW(RunUntil(IsMessageShown)) << "open:" << WhatIsOpen();
    EXPECT_FALSE(IsShown("Spinner"));
    if (failure == Failure::Frozen)
        Thaw();
    else
        ASSERT_TRUE(Server().Restart());
    // Thaw sets this itself, but after a restart of the server it has to be set here.
    m_IsServerAwake = true;
    EXPECT_TRUE(ReturnsToLobby());
}
INSTANTIATE_TEST_SUITE_P(SilentServer, SigningIn, WithEachFailure(Moments),
                         NameOf<SigningIn::ParamType>);

TEST_P(SigningOut, DoubleTapSignsOutOnceAndTheErrorStaysOnTheTitleScreen)
{
    ASSERT_TRUE(
        Steps(Taps({"TaskBarUI/Options"}) + R"({ "shown": "IngameOptionPopupUI/Logout" })"));
    int restartCount = 0;
    // Counting the restarts shows whether the second tap signed out again.
    Application().AppRestartListeners.Add([&] { ++restartCount; });
    const glm::vec2 button = *PixelOf("IngameOptionPopupUI/Logout");
    Fail(GetParam());
    Tap(button);
    Tap(button);
    RunUntil([&] { return restartCount > 0; });
    AwaitScene(SceneType::Title);
    AwaitMessage(ConnectionLost);
    // A second restart, or a title screen that clears the message, would show up within these
    // twelve seconds.
    m_World.RunSeconds(12);
    EXPECT_EQ(restartCount, 1);
    EXPECT_TRUE(IsShown("", ConnectionLost));
    ExpectEndOfGame();
}

TEST_P(SigningOut, TitleScreenReportsAnUnreachableServer)
{
    // An open port that never answers stands for the frozen server, and a closed one for the
    // stopped server. The optional allows closing it before the test ends.
    std::optional<SilentPort> silence(std::in_place);
    Application().Restart();
    // The address is read while the port still exists, because the next step may destroy it.
    YxGlobals::login->m_front_web_server_ip = silence->Address();
    if (GetParam() == Failure::Stopped)
        silence.reset();    // also closes the port
    Web().Transport().m_TimeoutSeconds = 0.5f;
    AwaitMessage(ConnectionLost);
    ExpectEndOfGame();
}
INSTANTIATE_TEST_SUITE_P(SilentServer, SigningOut, EitherFailure,
                         testing::PrintToStringParamName());
