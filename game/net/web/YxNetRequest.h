// Sends POST requests to the web server and the publisher's centre server, each with its own
// headers.
#pragma once

#include "game/net/web/YxNetResponse.h"

namespace game
{
class YxLogin;
}

namespace game::YxNetwork
{
class YxNetRequest
{
public:
    using Handler = std::function<void(const YxNetResponse&)>;

    void Initialize(const YxLogin& login);    // `login` must outlive this object

    // The handler is called once, in a later frame. A request with an empty body isn't sent, and
    // its handler is never called.
    void Request(std::string jsonData, std::string_view urlSegment, Handler handler,
                 ReplyOptions options = {});
    void RequestYxServer(std::string jsonData, std::string_view urlSegment, Handler handler);
    // Sends no headers and ignores the reply.
    void PostAndForget(std::string url, std::string body);

    void SetSession(const std::string& sessionId);
    void ClearHttpHeader();    // removes the session cookie
    bool HasSession() const;

    size_t PendingCount() const { return m_Http.PendingCount(); }

    float m_TimeoutSeconds = 15;

private:
    void Send(engine::HttpRequest request, Handler handler, ReplyOptions options);

    const YxLogin* m_Login = nullptr;
    engine::HttpHeaders m_header;
    engine::HttpHeaders m_headerWhiteList;
    engine::HttpClient m_Http;
};
}    // namespace game::YxNetwork
