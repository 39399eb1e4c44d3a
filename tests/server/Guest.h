// A simulated player for testing the server. Writes requests and reads responses without the record
// types that the game and the server share, so that tests find mistakes in those, too.
#pragma once

#include "engine/base/Format.h"
#include "game/protocol/ServerSettings.h"
#include "server/net/Http.h"
#include "server/rules/Leagues.h"

namespace server
{
std::filesystem::path NewFolder();

// A connection to a port of this machine.
class TcpConnection
{
public:
    explicit TcpConnection(uint16_t port);
    ~TcpConnection();
    TcpConnection(const TcpConnection&) = delete;

    bool IsConnected() const { return m_IsConnected; }
    void Send(std::string_view bytes);
    void EndSending();
    std::string Read(size_t size);             // shorter if no more data arrives
    std::optional<std::string> ReadToEnd();    // null if the server keeps the connection open

private:
    int m_Socket;
    bool m_IsConnected;
};

std::string AsBytes(const HttpRequest& request);
HttpHandler SocketHandler(uint16_t port);    // returns status 0 if no complete response arrives

struct Answer
{
    int status = 0;
    ERROR_CODE code = ERROR_CODE::None;
    engine::Json data;
    std::string text;    // the whole response, decrypted

    bool IsGranted() const { return status == 200 && code == ERROR_CODE::None; }
};

class Guest
{
public:
    using Kind = eRESOURCE_INDEX;

    // Creates a new account.
    Guest(game::ServerSettings settings, HttpHandler server);

    HttpRequest RequestTo(const std::string& path, const std::string& body) const;
    Answer Send(const HttpRequest& request) const;
    Answer Post(const std::string& path, const std::string& body = "{}") const
    {
        return Send(RequestTo(path, body));
    }
    // A request body with these members, whose values are encrypted.
    std::string
    Encrypted(std::initializer_list<std::pair<const char*, engine::FormatValue>> members) const;

    Answer SignIn(const std::string& nickName);
    Answer Buy(const S_SHOP& offer) const;
    Answer Equip(int64_t set, Kind slot, int64_t item) const;
    Answer Upgrade(int64_t first, int64_t second, int64_t third) const;
    Answer Open(int64_t chest, int64_t cost) const;
    Answer UseCoupon(const std::string& serial) const;
    // Reports `rank` as the result of a race against five computer drivers of equal strength.
    Answer Report(uint64_t race, int rank) const;

    int64_t Gold() const;
    engine::Json Table(Kind kind) const;
    std::vector<int64_t> Column(Kind kind, const char* member = "index") const;
    std::string Everything() const;    // everything that the server reports about the account

    game::ServerSettings settings;
    std::string userId;
    std::string sessionId;
    Uuid uuid = 0;

private:
    HttpHandler m_Server;
};

// The first offer of this type that a new account doesn't own.
const S_SHOP& FirstOffer(const Tables& tables, eSHOP_TYPE type);
}    // namespace server
