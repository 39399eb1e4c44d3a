/*
 * Sends JSON bodies to two servers and hands each reply to its handler as a YxNetResponse.
 * Initialize must come first, since both request methods read the login's settings. They differ in
 * address, headers and reply encryption, then meet in Send, which adds the timeout and the key.
 * The session is just a cookie among the web server's headers, so the centre server doesn't
 * receive it.
 */
#include "game/net/web/YxNetRequest.h"

#include "game/core/logs/YxLog.h"
#include "game/net/login/YxLogin.h"

namespace game::YxNetwork
{
namespace
{
constexpr char CookieHeader[] = "COOKIE";
}

// The headers are copied here, so later changes to these login values don't reach them. Calling
// this again also drops the session cookie.
void YxNetRequest::Initialize(const YxLogin& login)
{
    m_Login = &login;
    YxLog::Nor(login.m_liveMode ? "web_LiveMode" : "web_DevMode");
    m_header = {{"Client-Game-Id", login.Settings().client_game_id},
                {"Client-Version-Type", login.ClientVersionType()},
                {"Content-Type", "application/json"},
                {"Publisher-Private-Key", login.m_publisher_private_key}};
    // The body is JSON despite this content type.
    m_headerWhiteList = {{"key", login.Settings().centre_key},
                         {"content-type", "application/x-www-form-urlencoded"}};
}

void YxNetRequest::Request(std::string jsonData, std::string_view urlSegment, Handler handler,
                           ReplyOptions options)
{
    // The address is read from the login for each request, so it may change between requests.
    Send({.url = "http://" + m_Login->m_front_web_server_ip + std::string(urlSegment),
          .headers = m_header,
          .body = std::move(jsonData)},
         std::move(handler), options);
}

void YxNetRequest::RequestYxServer(std::string jsonData, std::string_view urlSegment,
                                   Handler handler)
{
    const ServerSettings& settings = m_Login->Settings();
    Send({.url = "https://" + settings.centre_server + std::string(urlSegment),
          .headers = m_headerWhiteList,
          .body = std::move(jsonData),
          .certificate =
              settings.centre_certificate.empty() ? "" : settings.CentreCertificateFile()},
         std::move(handler), {.isEncrypted = false});
}

// Bypasses Send, so neither the check for an empty body nor m_TimeoutSeconds applies.
void YxNetRequest::PostAndForget(std::string url, std::string body)
{
    m_Http.Send({.url = std::move(url), .body = std::move(body)});
}

void YxNetRequest::Send(engine::HttpRequest request, Handler handler, ReplyOptions options)
{
    if (request.body.empty())
        return YxLog::War("jsonData NULL");
    request.seconds = m_TimeoutSeconds;
    // The key is taken when the request is sent, not when the reply arrives.
    m_Http.Send(std::move(request),
                [handler = std::move(handler), options,
                 key = m_Login->Settings().CipherKey()](const engine::HttpResponse& response)
                { handler(YxNetResponse(response, options, key)); });
}

void YxNetRequest::SetSession(const std::string& sessionId)
{
    // Removes the old cookie first, so that there is at most one.
    ClearHttpHeader();
    m_header.emplace_back(CookieHeader, "PHPSESSID=" + sessionId);
}

void YxNetRequest::ClearHttpHeader()
{
    std::erase_if(m_header, [](const auto& header) { return header.first == CookieHeader; });
}

bool YxNetRequest::HasSession() const
{
    return std::ranges::count(m_header, CookieHeader, &engine::HttpHeaders::value_type::first) > 0;
}
}    // namespace game::YxNetwork
