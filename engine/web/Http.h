// HTTP and HTTPS requests, processed on a separate thread.
//
//     m_Http.Send({.url = "http://127.0.0.1:8000/laps", .body = "{}"},
//                 [](const HttpResponse& response) { Log(response.body); });
//
// Each request is sent at most once, on its own connection. Redirects aren't followed, there are no
// cookies and no cache, and requests to loopback addresses bypass any proxy.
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
    HttpHeaders headers{};    // sent in this order; only Host and Content-Length are added
    std::string body{};       // sent by POST; if empty, the request is a GET
    // The certificate to trust for this server. If empty, uses the system's.
    std::filesystem::path certificate{};
    float connectSeconds = 10;
    float seconds = 20;           // total time limit
    size_t maxBytes = 8 << 20;    // a longer response body is an error
    float stallSeconds = 0;       // time limit without any data; 0: none
};

struct HttpResponse
{
    enum class State
    {
        Finished,    // with any status
        Error,
        Aborted,
        ConnectionTimedOut,
        TimedOut
    };

    bool IsSuccess() const
    {
        return state == State::Finished && (status / 100 == 2 || status == 304);
    }
    std::string Header(std::string_view name) const;    // ignores case; empty if there is none

    State state = State::Error;
    int status = 0;
    std::string statusText;
    HttpHeaders headers;
    std::string body;
    std::string error;    // the reason, if the request didn't finish
    std::string path;     // of the request's URL
};

// The progress of a request. Setting `wantsAbort` ends the request as Aborted.
struct HttpProgress
{
    std::atomic<int64_t> received = 0;
    std::atomic<int64_t> size = 0;    // of the body; 0 until the server reports it
    std::atomic<bool> wantsAbort = false;
};

class HttpClient
{
public:
    using Completion = std::function<void(const HttpResponse&)>;

    HttpClient();
    ~HttpClient();    // cancels pending requests without calling their completions
    HttpClient(const HttpClient&) = delete;
    HttpClient& operator=(const HttpClient&) = delete;

    // Calls `callback` once, on the main thread, at the start of a later frame.
    std::shared_ptr<HttpProgress> Send(HttpRequest request, Completion callback = {});

    size_t PendingCount() const;    // requests whose completion hasn't been called yet

private:
    class Worker;
    std::shared_ptr<Worker> m_Worker;
};
}    // namespace engine
