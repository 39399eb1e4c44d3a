// The real web client of a signed-in player, with a server that answers every request with an
// error. Responses arrive while frames run, at the latest in AwaitRequestedPaths. Until then, a
// test can notify the client's listeners itself.
#pragma once

#include "engine/object/World.h"
#include "game/data/YxGlobals.h"
#include "game/net/login/YxLogin.h"
#include "game/screens/ServerWait.h"
#include "tests/engine/web/FakePeer.h"

class BrokenWeb
{
public:
    BrokenWeb()
    {
        game::ServerSettings settings = game::ServerSettings::Read().value();
        settings.front_web_server = m_Peer.Address();
        game::YxLogin::Create(settings, std::make_shared<game::WebCallbacks>());
        game::YxGlobals::is_logined = true;
    }
    ~BrokenWeb() { game::YxGlobals::is_logined = false; }

    static game::Web& Client() { return *game::ServerWait::WebClient(); }

    // Waits until all requests have been answered. Returns the paths requested since the last call,
    // sorted.
    std::vector<std::string> AwaitRequestedPaths()
    {
        while (Client().Transport().PendingCount() > 0)
        {
            engine::World::Get().RunFrame(1.0 / 60);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        std::vector<std::string> paths;
        for (const auto requests = m_Peer.Requests(); m_SeenRequestCount < requests.size();
             ++m_SeenRequestCount)
        {
            const std::string& request = requests[m_SeenRequestCount];
            const size_t begin = request.find(' ') + 1;
            paths.push_back(request.substr(begin, request.find(' ', begin) - begin));
        }
        std::ranges::sort(paths);
        return paths;
    }

private:
    FakePeer m_Peer{[](const std::string&)
                    { return "HTTP/1.1 500 Broken\r\nContent-Length: 0\r\n\r\n"; }};
    size_t m_SeenRequestCount = 0;
};
