// Posts to the web server and to the publisher's centre server, each with its own headers.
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

    void Initialize(const YxLogin& login);    // which must outlive this

    // The handler is called once, in a later frame; never for an empty body, which isn't sent.
    void Request(std::string jsonData, std::string_view urlSegment, Handler handler,
                 ReplyForm form = {});
    void RequestYxServer(std::string jsonData, std::string_view urlSegment, Handler handler);
    // Without any header, and nobody waits for the reply.
    void PostAndForget(std::string url, std::string body);

    void SetSession(const std::string& sessionId);
    void ClearHttpHeader();    // takes the session away
    bool HasSession() const;

    size_t Pending() const { return m_Http.Pending(); }

    float m_Seconds = 15;    // then a request has timed out

private:
    void Send(engine::HttpRequest request, Handler handler, ReplyForm form);

    const YxLogin* m_Login = nullptr;
    engine::HttpHeaders m_header;
    engine::HttpHeaders m_headerWhiteList;
    engine::HttpClient m_Http;
};
}    // namespace game::YxNetwork
