// A player as the server meets him. He writes his requests by hand and reads replies as plain JSON,
// so that a mistake in the shared records shows.
#pragma once

#include "engine/base/Format.h"
#include "game/protocol/ServerSettings.h"
#include "server/net/Http.h"
#include "server/rules/Leagues.h"

namespace server
{
// A new, empty one.
std::filesystem::path NewFolder();

// A connection to a port of this machine.
class Wire
{
public:
    explicit Wire(uint16_t port);
    ~Wire();
    Wire(const Wire&) = delete;

    bool IsConnected() const { return m_IsConnected; }
    void Send(std::string_view bytes);
    void EndSending();
    std::string Read(size_t size);             // less only at the end
    std::optional<std::string> ReadToEnd();    // none if the server doesn't close it

private:
    int m_Socket;
    bool m_IsConnected;
};

std::string AsBytes(const HttpRequest& request);
HttpHandler OverSocket(uint16_t port);    // status 0 where no whole response comes

struct Answer
{
    int status = 0;
    ERROR_CODE code = ERROR_CODE::None;
    engine::Json data;
    std::string text;    // all of it, deciphered

    bool IsGranted() const { return status == 200 && code == ERROR_CODE::None; }
};

class Guest
{
public:
    using Kind = eRESOURCE_INDEX;

    // With a new account.
    Guest(game::ServerSettings settings, HttpHandler server);

    HttpRequest RequestTo(const std::string& path, const std::string& body) const;
    Answer Send(const HttpRequest& request) const;
    Answer Post(const std::string& path, const std::string& body = "{}") const
    {
        return Send(RequestTo(path, body));
    }
    // A body of ciphered members.
    std::string
    Ciphered(std::initializer_list<std::pair<const char*, engine::FormatValue>> members) const;

    Answer SignIn(const std::string& nickName);
    Answer Buy(const S_SHOP& offer) const;
    Answer Equip(int64_t set, Kind slot, int64_t item) const;
    Answer Upgrade(int64_t first, int64_t second, int64_t third) const;
    Answer Open(int64_t chest, int64_t cost) const;
    Answer UseCoupon(const std::string& serial) const;
    // He had that rank among five computer drivers of his own strength.
    Answer Report(uint64_t race, int rank) const;

    int64_t Gold() const;
    engine::Json Table(Kind kind) const;
    std::vector<int64_t> Column(Kind kind, const char* member = "index") const;
    std::string Everything() const;    // that the server tells of his account

    game::ServerSettings settings;
    std::string userId;
    std::string sessionId;
    Uuid uuid = 0;

private:
    HttpHandler m_Server;
};

// The cheapest that a new account hasn't got.
const S_SHOP& FirstOffer(const Tables& tables, eSHOP_TYPE type);
}    // namespace server
