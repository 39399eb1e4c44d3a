/*
 * Answers a small JSON protocol with a single path, where the body's `cmd` selects the reply.
 * AnswerAsCentre checks the path, the method and the key before it parses the body, then wraps the
 * data with Grant. Failed checks end in Refuse, which logs the code's name and sends it. The
 * answers are built from the request and the settings alone, without the store.
 */
#include "server/web/CentreServer.h"

#include "engine/base/Log.h"
#include "game/protocol/ParseQuietly.h"
#include "game/protocol/ciphers/Bytes.h"
#include "game/protocol/web/SignInRecords.h"
#include "game/protocol/web/WebPaths.h"
#include "server/rules/Refusal.h"
#include "server/rules/Secrets.h"

namespace server
{
namespace
{
using namespace game::YxNetwork;

template <class Data> HttpResponse Grant(Data data)
{
    return {HttpStatus::Ok, engine::WriteRecord(CentreReply<Data>{std::move(data), "ok"}),
            "application/json"};
}

HttpResponse Refuse(HttpStatus status, ERROR_CODE code)
{
    const std::string name(engine::EnumName(code));
    engine::Log("A request to the centre server is refused: " + name);
    // The code is sent twice, as its name and as its number, and the first member stays empty.
    return {status, engine::WriteRecord(RootObjectWhiteNotice{std::nullopt, name, int32_t(code)}),
            "application/json"};
}

DataWhiteServerList WhiteList(const std::vector<std::string>& list, const std::string& userId)
{
    // `whiteType` depends only on whether a list is configured, while `isWhite` is the result for
    // this user.
    return {.isWhite = IsOnWhiteList(userId, list),
            .whiteType = list.empty() ? "everybody" : "list"};
}

DataWhiteNotice Bulletin(const game::ServerSettings& settings)
{
    const RootObjectWhite_Content bulletin{settings.bulletin_title, settings.bulletin_time,
                                           settings.bulletin_text};
    // The bulletin is serialized twice: its own JSON text becomes Base64, which is then one text
    // member of the outer JSON reply.
    return {game::ToBase64(game::AsBytes(engine::WriteRecord(bulletin)))};
}
}    // namespace

HttpResponse AnswerAsCentre(const HttpRequest& request, const game::ServerSettings& settings)
{
    if (request.path != WebPaths::WhiteListInfo)
        return RejectCentreRequest(HttpStatus::NotFound);
    if (request.method != "POST")
        return RejectCentreRequest(HttpStatus::MethodNotAllowed);
    if (!IsSameSecret(request.Header("key"), settings.centre_key))
        return Refuse(HttpStatus::Unauthorized, Refusal::NotSignedIn);

    const engine::Json body = game::ParseQuietly(request.body);
    const std::string command = body["cmd"].Text();
    if (command == "getServerList")
        return Grant(WhiteList(settings.white_list, body["uid"].Text()));
    if (command == "getBulletin")
        return Grant(Bulletin(settings));
    return RejectCentreRequest(HttpStatus::BadRequest);
}

HttpResponse RejectCentreRequest(HttpStatus status)
{
    return Refuse(status, Refusal::Malformed);
}
}    // namespace server
