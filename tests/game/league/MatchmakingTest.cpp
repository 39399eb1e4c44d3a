/*
 * Takes a search for a league match through its stages by sending the server's packets by hand,
 * and checks the requests that the client sends back. SearchUntil() brings a search to a given
 * step and discards the requests made on the way, so a test sees only what follows. Sent() hands
 * over the requests since its last call, which makes the order of the calls matter. The tests
 * cover cancelling, errors, silence of the server and the app going to the background. Those that
 * loop must end each pass without a search, because the next pass starts one.
 */
#include "game/league/matchmaking/LeagueModeMenuUI.h"
#include "game/league/room/GameRoomMenuUI.h"
#include "tests/game/league/LeagueScreens.h"

class Matchmaking : public LeagueScreens
{
protected:
    // SearchUntil() compares these with >=, so they have to stay in the order in which a search
    // passes through them.
    enum class Step
    {
        Requested,
        Queued,
        Matched,
        Creating,
        Seated,
        SeatedWithAnother
    };

    void SetUp() override
    {
        LeagueScreens::SetUp();
        LeagueModeMenuUI::Open(eGameMode::SPEED);
        Wait(0.5);
    }
    // Starts a search for a match of six players, and takes it to this step.
    void SearchUntil(Step step)
    {
        Tap("LeaguePlay");
        if (step >= Step::Queued)
            SendToGame(PKT_GAME_MATCHING_START_AK);
        // For Step::Matched the first argument is false, and the client goes on waiting for a
        // room. From Step::Creating on it is true, and the client requests the room itself.
        if (step >= Step::Matched)
            SendToGame(Matched(step != Step::Matched, 0));
        if (step >= Step::Seated)
            SendToGame(Created(1));
        if (step >= Step::SeatedWithAnother)
            SendToGame(Entered(2));
        // Drops the requests made so far, such as Queue, so that they don't show up in the test's
        // own expectations.
        Sent();
    }
    static bool IsSearching() { return IsShown("MatchmakingProgressPopupUI"); }
};

TEST_F(Matchmaking, TheSearchCountsSecondsAndEndsInTheFullRoom)
{
    Tap("LeaguePlay");
    EXPECT_EQ(Sent(), Texts{Queue});
    // The search can be cancelled only after the server has confirmed that it began.
    EXPECT_FALSE(IsUsable("Cancel"));
    SendToGame(PKT_GAME_MATCHING_START_AK);
    EXPECT_TRUE(IsUsable("Cancel"));
    Wait(61);
    Interface().HandleBackButton();
    // The display starts at "1 s", not at zero. After the half second in Tap() and these 61 s, the
    // search is in its 62nd second. The back button hasn't ended it.
    EXPECT_TRUE(Reads("Progress", "1 min 2 s"));

    SendToGame(Matched(true, 5));
    EXPECT_TRUE(Reads("Progress", "Everybody is here!"));
    EXPECT_FALSE(IsUsable("Cancel") || IsShown("Searching"));
    // The tests use 1 for a room that was created and 2 for a refusal.
    SendToGame(Created(1));
    Settle();
    Wait(0.5);
    EXPECT_TRUE(GameRoomMenuUI::Get() && !IsSearching());
    EXPECT_EQ(PressOk(), Texts{});
}

TEST_F(Matchmaking, CancelWaitsForTheServerAndEntersNoRoomThatIsFoundMeanwhile)
{
    // In the second pass a match arrives between the cancellation and its answer. It must not lead
    // to a Create request, so Cancel remains the only message.
    for (const bool isMatchedMeanwhile : {false, true})
    {
        SearchUntil(Step::Queued);
        Tap("Cancel");
        EXPECT_TRUE(IsLoading() && IsSearching());
        if (isMatchedMeanwhile)
            SendToGame(Matched(true, 0));
        SendToGame(PKT_GAME_MATCHING_CANCEL_AK);
        Wait(0.5);
        EXPECT_FALSE(IsLoading() || IsSearching() || TheRoom().IsValid());
        EXPECT_EQ(Sent(), Texts{Cancel});
    }
}

TEST_F(Matchmaking, AnErrorStartsTheSearchAnew)
{
    SearchUntil(Step::Creating);
    // Lets the counter move on first, so that the "1 s" below proves that it was reset.
    Wait(3);
    SendToGame(Created(2));
    // The client queues again by itself, without another tap.
    EXPECT_EQ(Sent(), Texts{Queue});
    EXPECT_TRUE(Reads("Progress", "1 s"));
    EXPECT_TRUE(IsShown("Searching") && !IsUsable("Cancel"));
}

TEST_F(Matchmaking, ASilentServerEndsTheSearchWithAMessageAtEveryStep)
{
    struct Case
    {
        Step step;
        double seconds;
        const char* requestOnLeaving;
    };
    // Each step has its own limit. In the first case the tap's half second and 9 s make 9.5 s,
    // which is still within 10 s, and 1.5 s more exceed it. Once the client has asked for a room,
    // it must send Leave instead of Cancel.
    for (const Case& each : {Case{Step::Requested, 10, Cancel},
                             {Step::Matched, 40, Cancel},
                             {Step::Creating, 10, Leave}})
    {
        SCOPED_TRACE(int(each.step));
        SearchUntil(each.step);
        Wait(each.seconds - 1);
        EXPECT_TRUE(IsSearching());
        Wait(1.5);
        EXPECT_EQ(PressOk(), Texts{"Msg_CommonError_NoAnswer"});
        EXPECT_FALSE(IsSearching() || IsLoading() || TheRoom().IsValid());
        EXPECT_EQ(Sent(), Texts{each.requestOnLeaving});
    }

    // Here the cancellation itself gets no answer, so the loading screen has to end by the timeout
    // too.
    SearchUntil(Step::Queued);
    Tap("Cancel");
    Wait(10.5);
    EXPECT_EQ(PressOk(), Texts{"Msg_CommonError_NoAnswer"});
    EXPECT_FALSE(IsSearching() || IsLoading());
}

TEST_F(Matchmaking, AnAnswerToAnOldCancelLeavesTheNextSearchAlone)
{
    SearchUntil(Step::Queued);
    Tap("Cancel");
    Wait(10.5);    // until the request times out, and a second one is sent
    PressOk();
    SearchUntil(Step::Requested);
    // These come in the order of the requests: two answers to the old cancellations, then the one
    // to the new search. If the first two counted for the new search, it would end here.
    for (const EPacket late :
         {PKT_GAME_MATCHING_CANCEL_AK, PKT_GAME_MATCHING_CANCEL_AK, PKT_GAME_MATCHING_START_AK})
        SendToGame(late);
    EXPECT_TRUE(IsSearching() && TheRoom().IsValid());
    Tap("Cancel");
    SendToGame(PKT_GAME_MATCHING_CANCEL_AK);
    Wait(0.5);
    EXPECT_FALSE(IsSearching() || TheRoom().IsValid());
}

TEST_F(Matchmaking, RoomIsLeftIfItsComputerDriversFailToLoad)
{
    // The reply is valid HTTP with a matching length, so the failure arises only when the body is
    // read as a list.
    FakeReply(WebPaths::AIPlayerList, "HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\njunk");
    SearchUntil(Step::Queued);
    SendToGame(Matched(true, 5));
    SendToGame(Created(1));
    Settle();
    Wait(0.5);
    EXPECT_EQ(PressOk().size(), 1u);
    // The parentheses keep the macro from taking the comma inside the braces as the end of its
    // argument.
    EXPECT_EQ(Sent(), (Texts{Create, Leave}));
    EXPECT_FALSE(IsSearching());
}

TEST_F(Matchmaking, AppInTheBackgroundLeavesTheQueueAndOffersToRejoin)
{
    struct Case
    {
        Step step;
        Texts onPause, onResume;
    };
    // What the client sends depends on how far it got. In the queue it cancels at once, and in a
    // room it leaves at once. While its room is still being created, Leave goes out only on its
    // return.
    for (const Case& each : {Case{Step::Queued, {Cancel}, {}},
                             {Step::Matched, {}, {}},
                             {Step::Creating, {}, {Leave}},
                             {Step::Seated, {Leave}, {}},
                             {Step::SeatedWithAnother, {Leave}, {}}})
    {
        SCOPED_TRACE(int(each.step));
        SearchUntil(each.step);
        EnterBackground();
        EXPECT_EQ(Sent(), each.onPause);
        // Only this step sent a Cancel, so only this one gets an answer to it.
        if (each.step == Step::Queued)
            SendToGame(PKT_GAME_MATCHING_CANCEL_AK);

        ReturnFromBackground(30);
        EXPECT_EQ(Sent(), each.onResume);
        EXPECT_EQ(IsLoading(), !each.onResume.empty());
        Wait(1.5);
        Tap("BasicPopupUI/Ok");
        EXPECT_EQ(Sent(), Texts{Queue});
        EXPECT_TRUE(Reads("Progress", "1 s"));

        // Ends the new search, so that the next pass starts from the menu.
        SendToGame(PKT_GAME_MATCHING_START_AK);
        Tap("Cancel");
        SendToGame(PKT_GAME_MATCHING_CANCEL_AK);
        Wait(0.5);
        EXPECT_FALSE(IsSearching());
    }
}

TEST_F(Matchmaking, APlayerInTheBackgroundJoinsNoRoomAndStartsNoSearch)
{
    for (const bool isGranted : {true, false})
    {
        SearchUntil(Step::Creating);
        EnterBackground();
        SendToGame(Created(isGranted ? 1 : 2));
        // A room granted in the meantime is left at once. A refusal sends nothing, whereas in the
        // foreground it would have started a new search.
        EXPECT_EQ(Sent(), isGranted ? Texts{Leave} : Texts{});
        ReturnFromBackground(1);
        Tap("BasicPopupUI/Ok");
        EXPECT_EQ(Sent(), Texts{Queue});
        SendToGame(PKT_GAME_MATCHING_START_AK);
        Tap("Cancel");
        SendToGame(PKT_GAME_MATCHING_CANCEL_AK);
        Wait(0.5);
    }
}

TEST_F(Matchmaking, PlayerIsNotRequeuedWhileTheAppIsInTheBackground)
{
    SearchUntil(Step::Matched);
    EnterBackground();
    ReturnFromBackground(1);
    Wait(0.5);
    // Not Tap(), which would wait until the dialog has closed. The pause has to come before that.
    EXPECT_TRUE(Play(R"({ "tap": "BasicPopupUI/Ok" })"));
    EnterBackground();    // while the dialog closes
    Wait(1);
    EXPECT_EQ(Sent(), Texts{});
    ReturnFromBackground(1);
    Wait(0.5);
    Tap("BasicPopupUI/Ok");
    EXPECT_EQ(Sent(), Texts{Queue});
}

TEST_F(Matchmaking, StaleFailureMessageDoesNotQueueThePlayerTwice)
{
    SearchUntil(Step::Queued);
    SendToGame(Matched(true, 0, "first", 3));
    EnterBackground();
    ReturnFromBackground(1);
    Wait(0.5);
    // The failure message is still open beneath this dialog. Accepting both must send a single
    // Queue request.
    Tap("BasicPopupUI/Ok");
    EXPECT_EQ(PressOk(), Texts{"lobby: Msg_MatchmakingFailed_Default"});
    EXPECT_EQ(Sent(), Texts{Queue});
}

TEST_F(Matchmaking, ListenersAreRemovedWhenTheSearchEnds)
{
    SearchUntil(Step::Queued);
    // A listener that remained after the search would still react to errors of a later one.
    EXPECT_EQ(Lobby().OnReceiveMatchmakingErrorListeners.Count(), 1u);
    Tap("Cancel");
    SendToGame(PKT_GAME_MATCHING_CANCEL_AK);
    EXPECT_TRUE(Lobby().OnReceiveMatchmakingErrorListeners.IsEmpty());
}
