/*
 * Sends real requests through HttpClient to a FakePeer on loopback and checks the bytes that
 * arrive, the outcome reported and the callbacks. Replies come in on other threads, but callbacks
 * run when the test calls RunCallsForMainThread. Finish pumps those calls until no request is
 * pending, and Ask wraps a whole exchange in a client of its own. Always builds a peer that gives
 * one fixed reply, or silence if the reply is null.
 */
#include "engine/web/Http.h"

#include "engine/base/MainThread.h"
#include "tests/engine/web/FakePeer.h"

#include <gtest/gtest.h>

using namespace engine;
using State = HttpResponse::State;

namespace
{
// Nothing is pumped after the count reaches zero, so callers rely on a request staying pending
// until its callback has run.
void Finish(const HttpClient& client)
{
    while (client.PendingCount() > 0)
    {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        RunCallsForMainThread();
    }
}

HttpResponse Ask(HttpRequest request)
{
    HttpClient client;
    HttpResponse result;
    // The callback may write to a local because Finish returns before the local goes out of scope.
    client.Send(std::move(request), [&](const HttpResponse& response) { result = response; });
    Finish(client);
    return result;
}

FakePeer::Answer Always(std::optional<std::string> reply)
{
    // The reply is captured by value, since the returned function outlives the parameter.
    return [reply](const std::string&) { return reply; };
}
}    // namespace

TEST(Http, SendsOnlyTheGivenHeadersAndIgnoresProxiesOnLoopback)
{
    // A client that obeyed this variable would go to port 1 instead of the peer. It applies to the
    // whole process, so it is removed right after the exchange.
    setenv("http_proxy", "http://127.0.0.1:1", 1);
    const FakePeer peer(Always(FakePeer::Reply("gone", "404 Not Found")));
    const std::string body(2000, 'x');
    const HttpResponse response =
        Ask({"http://" + peer.Address() + "/laps?best", {{"Z", "1"}, {"a", "2"}}, body});
    unsetenv("http_proxy");

    // The comparison is exact: an added header or a changed order fails it. The body makes the
    // request a POST.
    EXPECT_EQ(peer.Requests(),
              std::vector{"POST /laps?best HTTP/1.1\r\nHost: " + peer.Address() +
                          "\r\nZ: 1\r\na: 2\r\nContent-Length: 2000\r\n\r\n" + body});
    EXPECT_EQ(response.state, State::Finished);
    EXPECT_FALSE(response.IsSuccess());
    EXPECT_EQ(response.status, 404);
    EXPECT_EQ(response.statusText, "Not Found");
    EXPECT_EQ(response.body, "gone");
    EXPECT_EQ(response.path, "/laps");
    EXPECT_EQ(response.Header("content-length"), "4");
}

TEST(Http, EachOutcomeHasItsStateAndNoRequestIsRepeated)
{
    // In order: a 304 counts as success, a redirect is reported and not followed, then the peer
    // hangs up without replying, sends 3 of 9 promised bytes, sends 101 bytes against a limit of
    // 100, or stays silent.
    const struct
    {
        std::optional<std::string> reply;
        State state;
        bool isSuccess = false;
    } cases[] = {
        {FakePeer::Reply("", "304 Not Modified"), State::Finished, true},
        {"HTTP/1.1 302 Found\r\nLocation: /there\r\nContent-Length: 0\r\n\r\n", State::Finished},
        {"", State::Error},
        {"HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\ncut", State::Error},
        {FakePeer::Reply(std::string(101, 'x')), State::Error},
        {std::nullopt, State::TimedOut}};
    for (const auto& each : cases)
    {
        SCOPED_TRACE(each.reply.value_or("silence"));
        const FakePeer peer(Always(each.reply));
        // Silence has to run into the time limit, so that case gets 1 s; the others get plenty of
        // time.
        const HttpResponse response = Ask({.url = "http://" + peer.Address(),
                                           .body = "{}",
                                           .seconds = each.reply ? 60.0f : 1.0f,
                                           .maxBytes = 100});
        EXPECT_EQ(response.state, each.state);
        EXPECT_EQ(response.IsSuccess(), each.isSuccess);
        EXPECT_EQ(response.body, "");
        // A second request would mean a retry or a followed redirect.
        EXPECT_LE(peer.Requests().size(), 1u);
    }
}

TEST(Http, RefusesOtherProtocolsAndHeadersOfTwoLines)
{
    const FakePeer peer(Always(FakePeer::Reply("")));
    EXPECT_EQ(Ask({"file://" + std::filesystem::absolute("areas.txt").string()}).state,
              State::Error);
    // If this value were sent as it is, the line break would turn it into two headers. The peer
    // has to see no request at all.
    EXPECT_EQ(Ask({"http://" + peer.Address(), {{"COOKIE", "a\r\nAdmin: yes"}}}).state,
              State::Error);
    EXPECT_TRUE(peer.Requests().empty());
}

TEST(Http, RequestsRunConcurrentlyAndEachCallsBackOnce)
{
    const FakePeer peer(
        [](const std::string& request)
        {
            return request.starts_with("GET /slow") ? std::nullopt
                                                    : std::optional(FakePeer::Reply("seven"));
        });
    HttpClient client;
    std::vector<State> ends;
    const auto note = [&](const HttpResponse& response) { ends.push_back(response.state); };
    // These 19 requests get no reply, so the quick one, sent last, can finish only if it need not
    // wait for them. Its callback then aborts them, which lets Finish return.
    std::vector<std::shared_ptr<HttpProgress>> slow;
    for (int i = 0; i < 19; ++i)
        slow.push_back(client.Send({"http://" + peer.Address() + "/slow"}, note));
    const auto quick = client.Send({"http://" + peer.Address()},
                                   [&](const HttpResponse&)
                                   {
                                       EXPECT_TRUE(ends.empty());
                                       for (const auto& progress : slow)
                                           progress->wantsAbort = true;
                                   });
    EXPECT_EQ(client.PendingCount(), 20u);
    Finish(client);
    EXPECT_EQ(ends, std::vector(19, State::Aborted));
    EXPECT_EQ(quick->received, 5);
    EXPECT_EQ(quick->size, 5);
}

TEST(Http, CallbacksAreDroppedWhenTheClientIsDestroyed)
{
    const FakePeer peer(Always(FakePeer::Reply("seven")));
    {
        HttpClient client;
        const auto progress =
            client.Send({"http://" + peer.Address()}, [](const HttpResponse&) { ADD_FAILURE(); });
        // Waits until part of the reply is in, without pumping calls, so that the client is
        // destroyed before its callback can run.
        while (progress->received == 0)
            std::this_thread::yield();
    }
    RunCallsForMainThread();
}
