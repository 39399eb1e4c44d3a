/*
 * Drives the game from its title screen through the web sign-in to the game server connection,
 * against a local web server, and checks which messages appear, which requests were sent and which
 * account results. A typical test starts a server and a game, queues substitute answers for a path
 * with FakeReply, and lets RunTitle run the sign-in. PressOk then returns the messages on the
 * screen and lets the game carry on. StartGame stands for a restart of the program: what was
 * stored earlier and the server's record of requests outlive it, so the request counts add up over
 * a whole test.
 */
#include "engine/base/Device.h"
#include "game/core/YxPrefs.h"
#include "game/core/logs/CrashReport.h"
#include "game/net/login/StandInSdk.h"
#include "game/player/YxShareData.h"
#include "game/protocol/ciphers/Bytes.h"
#include "tests/game/net/WebTest.h"

using SignInTest = WebTest;

namespace
{
// Comparing with a whole list also proves that no second message was shown.
const Texts Retry = {"Msg_CommonError_Retry"};
const std::string Lost;    // the connection is closed without a response
const std::string ServerError = FakePeer::Reply("", "500 Internal Server Error");
}    // namespace

// Signing out and returning to the title keeps the stored guest. Only m_CreateNewID leads to
// another account.
TEST_F(SignInTest, GuestKeepsHisAccountAfterReturningToTheTitle)
{
    SignIn();
    const std::string first = AccountSummary();
    EXPECT_TRUE(m_Inventory.GetEquippedItem(eRESOURCE_INDEX::CAR));
    // The first 19 reports belong to the 19 shared tables and fit equal steps from 0.1 to 0.5: 0.1
    // + 0.4 / 19 is 0.121 after the first, and index 18, the nineteenth, is 0.5.
    ASSERT_EQ(m_Screens->progress.size(), 19u + 1 + 9);
    EXPECT_NEAR(m_Screens->progress.front(), 0.121, 0.001);
    EXPECT_FLOAT_EQ(m_Screens->progress[18], 0.5);
    EXPECT_FLOAT_EQ(m_Screens->progress.back(), 0.9);

    Web().RequestWebLogout();
    RunTitle();
    EXPECT_EQ(m_Screens->gameServerConnectCount, 2);
    EXPECT_EQ(AccountSummary(), first);
    // The title ran twice but a guest was requested once, so the second run reused the stored id.
    EXPECT_EQ(RequestsTo(WebPaths::Guestlogin).size(), 1u);

    m_Login->m_CreateNewID = true;
    RunTitle();
    EXPECT_NE(AccountSummary(), first);
    EXPECT_EQ(m_Screens->popups, Texts());
}

TEST_F(SignInTest, GuestWhosePreferencesAreLostOrDamagedKeepsHisAccount)
{
    SignIn();
    const std::string first = AccountSummary();
    // The new game has to find its id again from what is stored, so this runs after each kind of
    // damage to the preferences.
    const auto expectTheSameAccount = [&]
    {
        StartGame();
        RunTitle();
        EXPECT_EQ(AccountSummary(), first);
    };
    YxPrefs::DeleteAll();
    expectTheSameAccount();
    // A value that is present but unusable is a different case from a missing one.
    YxPrefs::SetString("guestlogin_id_", "cut short");
    expectTheSameAccount();
    // A single guest request over three games proves that the account was recovered and not
    // replaced.
    EXPECT_EQ(RequestsTo(WebPaths::Guestlogin).size(), 1u);
}

TEST_F(SignInTest, GuestIdInAnotherFormatIsKeptUntilTheServerRejectsIt)
{
    StartServer();
    // Written before StartGame, so the new game finds this id as if an earlier run had stored it.
    YxPrefs::SetString("guestlogin_id_", "guest-7");
    StartGame();
    FakeReply(WebPaths::WebLogin, FakePeer::Reply("<html>*</html>"));
    RunTitle();
    EXPECT_EQ(PressOk(), Texts{"Msg_LoginError_OtherRelease"})
        << "an unreadable response isn't a refusal";
    FakeReply(WebPaths::WebLogin, Lost);
    RunTitle();
    EXPECT_EQ(m_Login->m_Credentials.m_userID, "guest-7");
    EXPECT_TRUE(RequestsTo(WebPaths::Guestlogin).empty());

    // A guest whose account is refused gets a new one. If signing in with the new one fails, too,
    // the next start uses the old account again.
    FakeReply(WebPaths::WebLogin, FakePeer::Reply("", "403 Forbidden"));
    // The two answers are used in order: the 403 refuses guest-7, then the connection is lost
    // while the new guest signs in. That explains the single guest request below.
    FakeReply(WebPaths::WebLogin, Lost);
    EXPECT_EQ(PressOk(), Retry);
    EXPECT_EQ(RequestsTo(WebPaths::Guestlogin).size(), 1u);
    StartGame();
    FakeReply(WebPaths::WebLogin, Lost);
    RunTitle();
    EXPECT_EQ(m_Login->m_Credentials.m_userID, "guest-7");

    // No substitute answer is left, so the server itself replies. It doesn't know guest-7, a
    // second new guest is requested and this time the sign-in succeeds. Only now is the old id
    // replaced, as the last restart confirms.
    EXPECT_EQ(PressOk(), Retry);
    EXPECT_EQ(m_Screens->gameServerConnectCount, 1);
    EXPECT_EQ(m_Screens->popups, Texts());
    EXPECT_EQ(RequestsTo(WebPaths::Guestlogin).size(), 2u);
    const std::string account = AccountSummary();
    StartGame();
    RunTitle();
    EXPECT_EQ(AccountSummary(), account);
}

TEST_F(SignInTest, ASessionThatTheServerHasForgottenLeadsToTheTitleAfterOneMessage)
{
    SignIn();
    // From here on the game's requests carry a session id that the server doesn't know.
    Web().Transport().SetSession("forgotten");
    // The purchase is refused, so its listeners mustn't be called at all.
    Web().OnPurchaseListeners.Add([](bool) { ADD_FAILURE(); });
    Web().ReqBuyItem(eSHOP_TYPE::CHARACTER, Offer(eSHOP_TYPE::CHARACTER, 2));
    // Two requests are under way and both are refused, yet the player must see one message and one
    // restart.
    Web().UpdateGoods();
    Settle();
    EXPECT_EQ(PressOk(), Texts{"Msg_Error_Auth_1"});
    EXPECT_EQ(m_Screens->restarts, 1);
}

TEST_F(SignInTest, IncompatibleServerEndsTheGameWithoutARetry)
{
    StartServer();
    // These answers show that the two sides don't fit together, so repeating the request wouldn't
    // help. A value of the wrong type belongs here, whereas a missing one, as in {"data":{}}, only
    // leads to a retry for the same paths.
    const std::pair<const char*, std::string> answers[] = {
        {WebPaths::GetFrontServer, FakePeer::Reply("other keys", "401 Unauthorized")},
        {WebPaths::GetFrontServer, FakePeer::Reply("<html>*</html>")},
        {WebPaths::Guestlogin, FakePeer::Reply("", "404 Not Found")},
        {WebPaths::WebLogin, Encrypted(R"({"data":{"value":[7]}})")},
        {WebPaths::ShareData, Encrypted(R"({"data":{"const_data":"none"}})")}};
    for (const auto& [path, answer] : answers)
    {
        // The parentheses make a std::string first; adding the two character pointers directly
        // wouldn't compile.
        SCOPED_TRACE(path + (" " + answer));
        StartGame();
        // Forces a guest request in every round. With a stored id that step would be skipped and
        // its substitute answer would remain unused.
        m_Login->m_CreateNewID = true;
        FakeReply(path, answer);
        RunTitle();
        EXPECT_EQ(PressOk(), Texts{"Msg_LoginError_OtherRelease"});
        EXPECT_TRUE(m_Screens->hasExited);
    }
}

TEST_F(SignInTest, PublisherTokenSignsInToTheSameAccountIfWhitelisted)
{
    m_Settings.use_sdk = true;
    SignIn();
    const std::string first = AccountSummary();
    const std::string userId = m_Login->m_Credentials.m_userID;
    // With the publisher's token there is no guest step.
    EXPECT_TRUE(RequestsTo(WebPaths::Guestlogin).empty());
    LogManager::Get().Logout();

    m_Settings.white_list = {userId};
    SignIn();
    EXPECT_EQ(AccountSummary(), first);
    // The token, the user id and the key mustn't appear in any log line.
    for (const std::string& secret : {StandInSdk::Token(), userId, m_Settings.centre_key})
        EXPECT_FALSE(m_Log.Has(secret));

    // Away from the title, a sign-in through the publisher leads back there by a restart.
    m_Screens->isAtTitle = false;
    LogManager::Get().CheckSDKLogin();
    Settle();
    EXPECT_EQ(m_Screens->restarts, 1);

    // A player who isn't on the list gets the bulletin, its three texts joined by "|", and the
    // game ends before it connects to a game server.
    m_Settings.white_list = {"somebody else"};
    StartServer();
    StartGame();
    RunTitle();
    EXPECT_EQ(m_Screens->gameServerConnectCount, 0);
    EXPECT_EQ(PressOk(), Texts{m_Settings.bulletin_title + "|" + m_Settings.bulletin_time + "|" +
                               m_Settings.bulletin_text});
    EXPECT_TRUE(m_Screens->hasExited);
}

TEST_F(SignInTest, TokenSurvivesAStartWithAnotherPreferencesKey)
{
    const std::string own = StandInSdk::Token();
    setenv("KARTS_PREFERENCES_KEY", "sixteen letters.", 1);
    const std::string other = StandInSdk::Token();
    EXPECT_NE(other, own);
    // Asking twice under the same key gives the same token, so it was stored and not just made up
    // anew. Each key has a token of its own, and using one leaves the other intact.
    EXPECT_EQ(StandInSdk::Token(), other);
    // The variable belongs to the whole process and would otherwise affect the tests that follow.
    unsetenv("KARTS_PREFERENCES_KEY");
    EXPECT_EQ(StandInSdk::Token(), own);
}

TEST_F(SignInTest, ClosedServerShowsItsBulletinButOnlyWithTheRightCertificate)
{
    m_Settings.is_open = false;
    StartServer();
    StartGame();
    RunTitle();
    EXPECT_FALSE(Web().m_IsSuccessGetFrontInfo);
    EXPECT_TRUE(PressOk().at(0).starts_with(m_Settings.bulletin_title));

    // The second server has a folder, and so a certificate, of its own. Its certificate replaces
    // the one that the game expects from m_Server, and the two no longer match. The bulletin of a
    // server that can't be verified isn't shown; the player is offered a retry instead.
    const auto otherServer = LocalServer::Start(m_Settings, m_Folder / "stranger");
    std::filesystem::copy_file(otherServer->Settings().CentreCertificateFile(),
                               m_Server->Settings().CentreCertificateFile(),
                               std::filesystem::copy_options::overwrite_existing);
    StartGame();
    RunTitle();
    EXPECT_EQ(m_Screens->popups, Retry);
}

TEST_F(SignInTest, FailedSignInStepsOfferARetryAndThenContinue)
{
    // Every round needs a guest request, even though earlier rounds have already stored an
    // account.
    m_Settings.create_new_id = true;
    StartServer();
    for (const char* const path :
         {WebPaths::Guestlogin, WebPaths::WebLogin, WebPaths::ShareData, WebPaths::ResourceData})
        for (const std::string& reply :
             {Lost, ServerError, FakePeer::Reply("", "408 Request Timeout"),
              FakePeer::Reply("", "429 Too Many Requests"), Encrypted(""), Encrypted("{}"),
              Encrypted(R"({"data":{}})")})
        {
            // One side has to be a std::string, because comparing two character pointers would
            // compare addresses.
            if (path == std::string(WebPaths::ShareData) && reply == Encrypted(""))
                continue;    // covered by the next test
            SCOPED_TRACE(path + (" " + reply));
            StartGame();
            const bool isTable = path == std::string(WebPaths::ShareData) ||
                                 path == std::string(WebPaths::ResourceData);
            // The two table paths are requested many times per sign-in, so three of their requests
            // fail. The account steps fail once.
            FakeReply(path, reply, isTable ? 3 : 1);
            RunTitle();
            EXPECT_EQ(m_Screens->gameServerConnectCount, 0);
            // Counted before PressOk, which sends the repeated requests. The difference shows that
            // only what failed is requested again: three tables or one account step.
            const size_t asked = RequestsTo(path).size();
            EXPECT_EQ(PressOk(), Retry);
            EXPECT_EQ(RequestsTo(path).size() - asked, isTable ? 3u : 1u);
            EXPECT_EQ(m_Screens->gameServerConnectCount, 1);
            EXPECT_TRUE(m_Inventory.GetEquippedItem(eRESOURCE_INDEX::CAR));
        }
}

TEST_F(SignInTest, OnlyFourSharedTablesAreRequestedAgainWhenEmpty)
{
    StartServer();
    StartGame();
    // One empty answer for each of the 19 shared tables. Four of them are indispensable and
    // requested again, which makes 23 requests; the other 15 may stay empty, among them the shop
    // list checked below.
    FakeReply(WebPaths::ShareData, Encrypted(""), 19);
    RunTitle();
    EXPECT_EQ(m_Screens->gameServerConnectCount, 0);
    EXPECT_EQ(PressOk(), Retry);
    EXPECT_EQ(RequestsTo(WebPaths::ShareData).size(), 19u + 4);
    EXPECT_EQ(m_Screens->gameServerConnectCount, 1);
    EXPECT_TRUE(m_Inventory.GetEquippedItem(eRESOURCE_INDEX::CAR));
    EXPECT_TRUE(YxShareData::sShopList.empty());
}

TEST_F(SignInTest, UnreachableFrontServerShowsAMessage)
{
    const Texts disconnect = {"Msg_UnstableNetwork"};
    // A lost connection or an answer without data ends the game, while a server error offers a
    // retry and leaves it running.
    for (const auto& [reply, popups] : {std::pair(Lost, disconnect),
                                        {Encrypted(R"({"data":{}})"), disconnect},
                                        {ServerError, Retry}})
    {
        StartGame();
        FakeReply(WebPaths::GetFrontServer, reply);
        RunTitle();
        EXPECT_EQ(PressOk(), popups);
        EXPECT_EQ(m_Screens->hasExited, popups == disconnect);
    }

    StartGame();
    engine::ThisDevice().reachability = engine::Reachability::None;
    // Without a network the message appears at once and no request is started, so there is nothing
    // to settle.
    Web().RequestGetFrontServer(false);
    // The device is shared by all tests, so its normal state is restored before anything is
    // checked.
    engine::ThisDevice() = {};
    EXPECT_EQ(m_Screens->popups, disconnect);
    EXPECT_EQ(Web().Transport().PendingCount(), 0u);
}

TEST_F(SignInTest, ThirdTimeOutAsksThePlayerAndARefusedTokenEndsTheGame)
{
    m_Settings.use_sdk = true;
    StartGame();
    // A short limit keeps the three time-outs below quick.
    Web().Transport().m_TimeoutSeconds = 0.5f;
    // No value means that the request is never answered, unlike Lost, which closes the connection.
    // The refusal queued next is therefore the fourth answer.
    FakeReply(WebPaths::OIDTokenSend, std::nullopt, 3);
    FakeReply(WebPaths::OIDTokenSend, Encrypted(R"({"data":{"is_success":false}})"));
    LogManager::Get().CheckSDKLogin();
    Settle();
    EXPECT_EQ(RequestsTo(WebPaths::OIDTokenSend).size(), 3u);
    // The fourth request gets an answer, which mustn't be lost to the short limit on a slow
    // machine.
    Web().Transport().m_TimeoutSeconds = 60;
    EXPECT_EQ(PressOk(), Retry);
    EXPECT_EQ(PressOk(), Texts{"Msg_CommonError_Token"});
    EXPECT_TRUE(m_Screens->hasExited);
}

TEST_F(SignInTest, ResponsesToRequestsBeforeASignOutAreIgnored)
{
    SignIn();
    const std::string before = AccountSummary();
    Web().OnPurchaseListeners.Add([](bool) { ADD_FAILURE(); });
    Web().ReqBuyItem(eSHOP_TYPE::CHARACTER, Offer(eSHOP_TYPE::CHARACTER, 2));
    // There must be no Settle before this line, or the purchase would be finished before the
    // sign-out. Its late response may neither change the account nor reach the listener nor show a
    // message.
    Web().RequestWebLogout();
    Settle();
    EXPECT_EQ(AccountSummary(), before);
    EXPECT_EQ(m_Screens->popups, Texts());
}

TEST_F(SignInTest, CrashReportIsPosted)
{
    StartGame();
    CrashReport::CrashURL = "http://" + m_Login->m_front_web_server_ip + "/crash";
    CrashReport::Upload("flat tyre", "in Drive");
    // The address is static and would affect later tests. It can be cleared before Settle because
    // Upload needs it only while it is being called.
    CrashReport::CrashURL.clear();
    Settle();
    EXPECT_EQ(FakePeer::BodyOf(RequestsTo("/crash").at(0)),
              "\nException-flat tyre\r\nin Drive \r\n\r\n");
}

TEST(Bulletin, IsAPlainTitleOrThreeTexts)
{
    const engine::LogCapture log;
    const auto read = [](std::string_view text)
    {
        // Read expects Base64, so the texts below are encoded first.
        const auto bulletin = Bulletin::Read(ToBase64(AsBytes(text)));
        return bulletin
                   ? bulletin->titleText + "|" + bulletin->timeText + "|" + bulletin->rawMainText
                   : "nothing";
    };
    EXPECT_EQ(read("점검 중"), "점검 중||");
    // A text may be empty, but all three must be present, as the next case shows.
    EXPECT_EQ(read(R"({"content1":"","content2":"noon","content3":"Oil"})"), "|noon|Oil");
    EXPECT_EQ(read(R"({"content2":"noon"})"), "nothing");
    // A text that starts like an object but can't be parsed isn't taken for a plain title.
    EXPECT_EQ(read("{oil"), "nothing");
    EXPECT_FALSE(Bulletin::Read("*"));
    // One line for each of the three refusals: the missing texts, the broken object and the "*",
    // which isn't Base64.
    EXPECT_EQ(log.Lines(), 3);
}
