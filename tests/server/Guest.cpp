/*
 * Plays the part of a game that talks to the web server, either through a handler called directly
 * or over a real TCP connection. A Guest gets an id and signs in when it is constructed; the
 * session id from that answer then goes into the cookie of later requests. RequestTo adds the
 * headers, Encrypted prepares bodies whose values the server expects encrypted, and Send decodes
 * the reply into an Answer. The methods for buying, equipping and opening only fill in a path and
 * a body, so the tests judge the server by its answers alone.
 */
#include "tests/server/Guest.h"

#include "game/protocol/ParseQuietly.h"
#include "game/protocol/web/Encrypt.h"
#include "server/rules/Secrets.h"

#include <gtest/gtest.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

namespace server
{
using engine::Format;

std::filesystem::path NewFolder()
{
    // The random part of the name keeps tests that run at the same time out of each other's
    // folders.
    const auto folder = std::filesystem::path(testing::TempDir()) / NewSecret().substr(0, 8);
    std::filesystem::create_directories(folder);
    return folder;
}

TcpConnection::TcpConnection(uint16_t port)
    : m_Socket(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0))
{
    // Without a limit, a server that never answers would block the test for good. ReadToEnd
    // reports this timeout as nullopt.
    const timeval timeout{120, 0};
    setsockopt(m_Socket, SOL_SOCKET, SO_RCVTIMEO, &timeout, sizeof timeout);
    const sockaddr_in address{AF_INET, htons(port), {htonl(INADDR_LOOPBACK)}};
    // A failure to connect is only recorded, so a test can also check that a connection is turned
    // away.
    m_IsConnected =
        connect(m_Socket, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0;
}

TcpConnection::~TcpConnection()
{
    close(m_Socket);
}

void TcpConnection::Send(std::string_view bytes)
{
    // Without MSG_NOSIGNAL, writing after the server has closed the connection would end the whole
    // test process with SIGPIPE.
    send(m_Socket, bytes.data(), bytes.size(), MSG_NOSIGNAL);
}

void TcpConnection::EndSending()
{
    // Closes only the sending half: the server sees the end of the request, and its answer can
    // still be read.
    shutdown(m_Socket, SHUT_WR);
}

std::string TcpConnection::Read(size_t size)
{
    std::string text(size, ' ');
    // Waits for all the requested bytes. The text is shorter if the connection ends or the time
    // runs out first, and empty on an error.
    text.resize(size_t(std::max<ssize_t>(recv(m_Socket, text.data(), size, MSG_WAITALL), 0)));
    return text;
}

std::optional<std::string> TcpConnection::ReadToEnd()
{
    std::string text;
    char part[4096];
    ssize_t size = 0;
    while ((size = read(m_Socket, part, sizeof part)) > 0)
        text.append(part, size_t(size));
    // Nothing comes between the failed read and this check, so errno is still that of the read. A
    // connection that ends or breaks gives the text received so far; only a timeout gives nullopt.
    return size < 0 && errno == EAGAIN ? std::nullopt : std::optional(text);
}

std::string AsBytes(const HttpRequest& request)
{
    std::string bytes = Format("{0} {1} HTTP/1.1\r\n", request.method, request.path);
    for (const auto& [name, value] : request.headers)
        bytes += Format("{0}: {1}\r\n", name, value);
    // The length is added here, so the request's own headers must not contain it.
    return bytes + Format("Content-Length: {0}\r\n\r\n", request.body.size()) + request.body;
}

HttpHandler SocketHandler(uint16_t port)
{
    return [port](const HttpRequest& request) -> HttpResponse
    {
        TcpConnection wire(port);
        wire.Send(AsBytes(request));
        wire.EndSending();
        const std::string text = wire.ReadToEnd().value_or("");
        const size_t headerEnd = text.find("\r\n\r\n");
        // The announced length must equal what follows the blank line, whose two line ends are the
        // 4 bytes subtracted. A missing or cut-off answer becomes status 0, which no real answer
        // has.
        if (headerEnd == text.npos ||
            text.find(Format("Content-Length: {0}\r\n", text.size() - headerEnd - 4)) == text.npos)
            return {HttpStatus(0)};
        // The status starts after the 9 characters of the protocol version and the space, and stoi
        // stops at the next space.
        return {HttpStatus(std::stoi(text.substr(9))), text.substr(headerEnd + 4)};
    };
}

Guest::Guest(game::ServerSettings settings, HttpHandler server)
    : settings(std::move(settings)), m_Server(std::move(server))
{
    // The id has to come first, because SignIn sends it. Both requests go out while the session id
    // is still empty.
    userId = Post("/api/auth/guestID").data["guest_id"].Text();
    EXPECT_TRUE(SignIn(userId).IsGranted());
}

HttpRequest Guest::RequestTo(const std::string& path, const std::string& body) const
{
    return {"POST",
            path,
            {{"client-game-id", settings.client_game_id},
             {"publisher-private-key", settings.publisher_private_key},
             {"cookie", "PHPSESSID=" + sessionId}},
            body};
}

Answer Guest::Send(const HttpRequest& request) const
{
    const HttpResponse response = m_Server(request);
    // One path answers in plain text, the others encrypted. A body that can't be decoded becomes
    // an empty text instead of stopping the test.
    const std::string text =
        request.path == "/api/league/is_open"
            ? response.body
            : Encrypt::Decode(response.body, settings.CipherKey()).value_or("");
    const engine::Json reply = game::ParseQuietly(text);
    return {int(response.status), ERROR_CODE(reply["code"]["logic"].WholeNumber()), reply["data"],
            text};
}

std::string
Guest::Encrypted(std::initializer_list<std::pair<const char*, engine::FormatValue>> members) const
{
    std::string body;
    // Only the values are encrypted; the names stay readable, and numbers are sent as strings too.
    for (const auto& [name, value] : members)
        body += Format(R"({0}"{1}":"{2}")", body.empty() ? "{" : ",", name,
                       Encrypt::Encode(*value.AsText(""), settings.CipherKey()));
    return body + "}";
}

Answer Guest::SignIn(const std::string& nickName)
{
    std::string body = Encrypted({{"user_id", userId}, {"password", settings.password}});
    // Inserted right after the opening brace, because the name is sent unencrypted. It isn't
    // escaped, so it must already be valid inside a JSON string.
    body.insert(1, R"("nick_name":")" + nickName + "\",");
    const Answer answer = Post("/api/auth/signin", body);
    // A later sign-in replaces the session, and all further requests use the new one.
    sessionId = answer.data["value"]["session_id"].Text();
    uuid = Uuid(answer.data["value"]["sessionData"]["account"]["uuid"].WholeNumber());
    return answer;
}

Answer Guest::Buy(const S_SHOP& offer) const
{
    const bool isCar = offer.product_type == int32_t(eSHOP_TYPE::CAR_SET);
    return Post(isCar ? "/api/shop/car_set" : "/api/shop/character",
                Encrypted({{"shop_index", offer.index}}));
}

Answer Guest::Equip(int64_t set, Kind slot, int64_t item) const
{
    return Post("/api/inventory/set", Encrypted({{"inventory_index", set},
                                                 {"e_resource_index", int(slot)},
                                                 {"target_index", item}}));
}

Answer Guest::Upgrade(int64_t first, int64_t second, int64_t third) const
{
    return Post(
        "/api/chip/upgrade",
        Encrypted({{"rchi_index_1", first}, {"rchi_index_2", second}, {"rchi_index_3", third}}));
}

Answer Guest::Open(int64_t chest, int64_t cost) const
{
    return Post("/api/chest/open",
                Format(R"({{"open_cost":"{0}","chest_index":"{1}"}})", cost, chest));
}

Answer Guest::UseCoupon(const std::string& serial) const
{
    return Post("/api/coupon/useC",
                Format(R"({{"personal_id":"{0}","personal_ip":"127.0.0.1","serial_no":"{1}"}})",
                       userId, serial));
}

Answer Guest::Report(uint64_t race, int rank) const
{
    // Asked for first, because the five other cars are reported with the guest's own current
    // rating.
    const int64_t rating = Post("/api/rating/my").data["rating"]["speed_rating"].WholeNumber();
    std::string cars;
    // Ranks count from 0, so rank must be 0 to 5 for the guest to appear at all. Its car claims a
    // rating of 99,999 instead of the real one, and the indexes run opposite to the ranks: rank 0
    // has index 5.
    for (int i = 0; i < 6; ++i)
        cars += Format(
            R"({0}{{"index":{1},"is_retire":false,"rank":{2},"team_rank":0,"uuid":{3},"rating":{4}}})",
            i ? "," : "", 5 - i, i, i == rank ? uuid : 0, i == rank ? 99'999 : rating);
    return Post(
        "/api/rating/set",
        Format(
            R"({{"identifying_number":{0},"is_team_play":false,"is_use_item":false,"rating_result":[{1}]}})",
            race, cars));
}

int64_t Guest::Gold() const
{
    return Post("/api/auth/goods").data["value"]["gold"].WholeNumber();
}

engine::Json Guest::Table(Kind kind) const
{
    return Post("/api/resource/data", Encrypted({{"key", int(kind)}})).data["resource"];
}

std::vector<int64_t> Guest::Column(Kind kind, const char* member) const
{
    // Fetched once, so all values come from the same state, in the order the server lists them.
    const engine::Json rows = Table(kind);
    std::vector<int64_t> column;
    for (size_t i = 0; i < rows.Size(); ++i)
        column.push_back(rows.At(i)[member].WholeNumber());
    return column;
}

std::string Guest::Everything() const
{
    // Joins the answers as raw text, so comparing two results reveals a change in any of these
    // tables.
    std::string text = Post("/api/auth/goods").text + Post("/api/rating/my").text;
    for (const int table : {2, 3, 4, 5, 6, 7, 12, 14, 15, 16})
        text += Table(Kind(table)).Write();
    return text;
}

const S_SHOP& FirstOffer(const Tables& tables, eSHOP_TYPE type)
{
    // The tables must contain such an offer, since the result isn't checked. The reference points
    // into tables.shop and lasts only as long as that list stays unchanged.
    return *std::ranges::find_if(
        tables.shop, [&](const S_SHOP& offer)
        { return offer.product_type == int32_t(type) && offer.buy_index != 1; });
}
}    // namespace server
