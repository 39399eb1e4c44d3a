// HTTP and HTTPS, worked off on a thread of their own.
//
//     m_Http.Send({.url = "http://127.0.0.1:8000/laps", .body = "{}"},
//                 [](const HttpResponse& response) { Log(response.body); });
//
// A request goes out exactly once, on a connection of its own. There are no redirects, no cookie
// jar and no cache, and no proxy stands between this machine and itself.
#pragma once

#include <atomic>
#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace engine
{
using HttpHeaders = std::vector<std::pair<std::string, std::string>>;

struct HttpRequest
{
    std::string url;
    HttpHeaders
        headers{};         // sent in this order, and none but Host and Content-Length beside them
    std::string body{};    // posted as it is; without one the request is a GET
    std::filesystem::path certificate{};    // that the server must show; empty: the system's trust
    float connectSeconds = 10;
    float seconds = 20;            // for the whole of it
    size_t mostBytes = 8 << 20;    // a longer body is an error
    float stallSeconds = 0;        // it times out when nothing comes for so long; 0: no such limit
};

struct HttpResponse
{
    enum class State
    {
        Finished,    // whatever the status
        Error,
        Aborted,
        ConnectionTimedOut,
        TimedOut
    };

    bool IsSuccess() const
    {
        return state == State::Finished && (status / 100 == 2 || status == 304);
    }
    std::string Header(std::string_view name) const;    // in any case; empty if there is none

    State state = State::Error;
    int status = 0;
    std::string statusText;
    HttpHeaders headers;
    std::string body;
    std::string error;    // what went wrong, if it didn't finish
    std::string path;     // of the request's URL
};

// A request on its way.
struct HttpProgress
{
    std::atomic<int64_t> received = 0;
    std::atomic<int64_t> size = 0;    // of the body; 0 until the server tells it
    std::atomic<bool> wantsAbort = false;
};

class HttpClient
{
public:
    using Completion = std::function<void(const HttpResponse&)>;

    HttpClient();
    ~HttpClient();    // gives up what is under way, and no completion is called any more
    HttpClient(const HttpClient&) = delete;
    HttpClient& operator=(const HttpClient&) = delete;

    // `done` is called once, on the main thread, when a later frame begins.
    std::shared_ptr<HttpProgress> Send(HttpRequest request, Completion done = {});

    size_t Pending() const;    // requests whose completion is still to come

private:
    class Worker;
    std::shared_ptr<Worker> m_Worker;
};
}    // namespace engine
