/*
 * Takes a request through three stages: Answer finds the route, Grant checks the caller and runs
 * the handler, and Respond encodes the text. Work on the store happens inside Grant's transaction,
 * which is committed only once the handler has returned, so a refusal halfway commits nothing.
 * Answer turns exceptions into codes, and failures get the same kind of reply record as successes.
 */
#include "server/web/WebServer.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/protocol/ParseQuietly.h"
#include "game/protocol/web/Encrypt.h"
#include "game/protocol/web/GarageRecords.h"
#include "server/rules/Accounts.h"
#include "server/rules/Refusal.h"
#include "server/rules/Secrets.h"
#include "server/web/Routes.h"

namespace server
{
namespace
{
std::string SessionIdIn(std::string_view cookies)
{
    constexpr std::string_view name = "PHPSESSID=";
    // Browsers and libraries separate cookies with "; ", so each part is trimmed: "a=1;
    // PHPSESSID=x7" gives "x7". The first match wins.
    for (const std::string_view cookie : engine::Split(cookies, ';'))
        if (engine::Trim(cookie).starts_with(name))
            return std::string(engine::Trim(cookie).substr(name.size()));
    return "";
}

// Ok even if the game's rules refuse the request: the client then shows the text for `code`.
HttpStatus StatusOf(ERROR_CODE code)
{
    return code == Refusal::NotSignedIn    ? HttpStatus::Unauthorized
           : code == Refusal::Malformed    ? HttpStatus::BadRequest
           : code == Refusal::ServerFailed ? HttpStatus::InternalServerError
                                           : HttpStatus::Ok;
}

std::string RefusalText(ERROR_CODE code, const std::string& path)
{
    // Uses the same record as a successful reply, with the code in `logic` and a false result.
    return engine::WriteRecord(Reply<Success>{{.logic = int32_t(code)}, path, Success{false}});
}
}    // namespace

HttpResponse WebServer::Answer(const HttpRequest& request)
{
    const Route* const route = FindRoute(request.path);
    if (!route)
        return RejectRequest(HttpStatus::NotFound);
    if (request.method != "POST")
        return RejectRequest(HttpStatus::MethodNotAllowed);

    // This value remains for exceptions other than a Refusal, whose handler only logs.
    ERROR_CODE code = Refusal::ServerFailed;
    try
    {
        return Respond(*route, HttpStatus::Ok, Grant(*route, request));
    }
    catch (const Refusal& refusal)
    {
        code = refusal.code;
        engine::Log(engine::Format("{0} is refused: {1}", route->path, engine::EnumName(code)));
    }
    catch (const std::exception&)
    {
        engine::LogCaught(route->path);
    }
    return Respond(*route, StatusOf(code), RefusalText(code, request.path));
}

HttpResponse WebServer::RejectRequest(HttpStatus status) const
{
    engine::Log(engine::Format("Rejected a request with HTTP status {0}", int(status)));
    // There is no route here to ask about encryption, so the reply is always encrypted, and its
    // path is left empty.
    return {status, Encrypt::Encode(RefusalText(Refusal::Malformed, ""), m_Settings.CipherKey())};
}

std::string WebServer::Grant(const Route& route, const HttpRequest& request)
{
    Require(
        IsSameSecret(request.Header("publisher-private-key"), m_Settings.publisher_private_key) &&
            request.Header("client-game-id") == m_Settings.client_game_id,
        Refusal::NotSignedIn);

    // Opened before the session is looked up, so the lookup and the handler share one transaction.
    Database::Transaction transaction(m_Store.database);
    const std::string sessionId = SessionIdIn(request.Header("cookie"));
    const std::optional<Player> player = Accounts(m_Store).FindBySession(sessionId);
    Require(player || !route.needsSession, Refusal::NotSignedIn);

    // The body of a sign-out is a single space.
    const engine::Json body =
        game::ParseQuietly(engine::Trim(request.body).empty() ? "{}" : request.body);
    // Valid JSON can also be a list or a number, which has no named members to read.
    Require(body.IsObject(), Refusal::Malformed);

    // The caller is 0 without a session, which only routes with `needsSession` off can reach.
    std::string reply =
        route.answer({m_Store, m_Settings, request, Body(body, m_Settings.CipherKey()), sessionId,
                      player ? player->uuid : 0});
    transaction.Commit();
    return reply;
}

HttpResponse WebServer::Respond(const Route& route, HttpStatus status,
                                const std::string& reply) const
{
    if (!route.isEncrypted)
        return {status, reply, "application/json"};
    return {status, Encrypt::Encode(reply, m_Settings.CipherKey())};
}
}    // namespace server
