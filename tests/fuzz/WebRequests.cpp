// Passes the input to the local server as HTTP requests: a path and a body on each line. JSON
// strings that start with "~" are encrypted first.
#include "engine/base/Text.h"
#include "game/protocol/web/Encrypt.h"
#include "server/web/CentreServer.h"
#include "server/web/ContentServer.h"
#include "server/web/WebServer.h"
#include "tests/fuzz/Reader.h"
#include "tests/server/Guest.h"

using namespace server;

// Replaces the "~" and the text after it, but keeps the quotes. In {"id":"~7"} the match is at 6
// and the closing quote at 9, so the two characters from 7 on are replaced by the encrypted "7".
// Without a closing quote, the text runs to the end of the body.
static std::string Encrypted(std::string body, const std::string& key)
{
    for (size_t at = body.find("\"~"); at != body.npos; at = body.find("\"~", at + 1))
    {
        const size_t end = std::min(body.find('"', at + 2), body.size());
        const std::string text = body.substr(at + 2, end - at - 2);
        body.replace(at + 1, text.size() + 1, game::YxNetwork::Encrypt::Encode(text, key));
    }
    return body;
}

READER(WebRequests)
{
    // The statics are set up once and shared by all inputs, so accounts and other stored data
    // carry over.
    static const game::ServerSettings settings = game::ServerSettings::Read().value();
    static Store store{NewFolder()};
    static WebServer web{store, settings};
    static const ContentServer content("content/Configs");
    store.database.Run("PRAGMA synchronous = OFF");
    // Restarts the random numbers for each input, so they don't depend on how many inputs ran
    // before.
    store.random.Seed(1);

    const Guest guest(settings, [](const HttpRequest& request) { return web.Answer(request); });
    for (const std::string_view line : engine::Split(bytes, '\n'))
    {
        const std::string path(line.substr(0, line.find(' ')));
        // "/a {}" gives the path "/a" and the body "{}". A line without a space is all path, and
        // the minimum keeps the start of its empty body within the line.
        const std::string body(line.substr(std::min(path.size() + 1, line.size())));
        HttpRequest request = guest.RequestTo(path, Encrypted(body, settings.CipherKey()));
        web.Answer(request);
        request.headers["key"] = settings.centre_key;
        AnswerAsCentre(request, settings);
        request.method = "GET";
        if (ContentServer::IsContentRequest(request))
            content.Answer(request);
    }
}
