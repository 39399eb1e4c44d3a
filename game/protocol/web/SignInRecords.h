// Responses of the web server and the publisher's centre server during sign-in.
#pragma once

#include "game/protocol/web/Reply.h"

namespace game::YxNetwork::inline Common
{
// The servers assigned to a player.
struct FrontServerInfo
{
    RECORD(FrontServerInfo)

    int32_t index = 0;
    std::string server_id;
    int32_t max_user = 0;
    int32_t current_user = 0;
    std::string external_binding_ip;    // the game server's address
    int32_t binding_port = 0;
    std::string route_front_server_ip;    // the web server for all later requests
    std::string route_switch_server_ip;
    int32_t status = 0;    // 0: the servers are closed to players
};

struct DataFrontServerInfo
{
    RECORD(DataFrontServerInfo)

    std::optional<FrontServerInfo> info;
};
using RootObjectFrontServerInfo = Reply<DataFrontServerInfo>;

// A game server, as stored by the client.
struct NWorkingServer
{
    RECORD(NWorkingServer)

    std::string binding_ip;
    int32_t binding_port = 0;
    int32_t channel_id = 0;
    int32_t current_user = 0;
    int32_t index = 0;
    int32_t max_user = 0;
    std::string name;
    std::string server_id;
    int32_t room_size = 0;
    int32_t status = 0;
};

// The account that belongs to a publisher token.
struct Data2RootObjectOIDToken
{
    RECORD(Data2RootObjectOIDToken)

    std::string userid;
    std::optional<std::string> nickname;
    std::string partnernick;
};

struct ValueRootObjectOIDToken
{
    RECORD(ValueRootObjectOIDToken)

    int32_t error_no = 0;
    int32_t message = 0;
    std::optional<Data2RootObjectOIDToken> data;
};

struct DataRootObjectOIDToken
{
    RECORD(DataRootObjectOIDToken)

    bool is_success = false;
    std::optional<ValueRootObjectOIDToken> value;
};
using RootObjectOIDToken = Reply<DataRootObjectOIDToken>;

struct DataGuestID
{
    RECORD(DataGuestID)

    std::string guest_id;
};
using RootObjectGuestID = Reply<DataGuestID>;

struct Account
{
    RECORD(Account)

    uint64_t uuid = 0;
    std::string user_id;
    std::optional<std::string> nick_name;
    int32_t platform = 0;       // OSCategory
    int32_t device_type = 0;    // DeviceType
    std::string device_id;
    std::string country;
    std::string client_ip;
    int32_t grade = 0;          // AccountRights
    int32_t player_type = 0;    // AccountType
    int32_t status = 0;         // AccountStatus
    int32_t is_tutorial = 0;    // the last finished tutorial group; 0 for none
    engine::Json list_order;    // completed achievements: "3:7:12"
    engine::Json ad_identifier;
    std::string register_time;
    std::string last_login_time;
};

struct Goods
{
    RECORD(Goods)

    int32_t star = 0;
    int32_t gold = 0;
};

struct SessionData
{
    RECORD(SessionData)

    std::string register_time;
    std::optional<Account> account;
    std::optional<Goods> goods;
};

struct ValueAccount
{
    RECORD(ValueAccount)

    std::string session_id;    // the cookie of all later requests
    int32_t session_status = 0;
    std::string session_register_time;
    int32_t expire_time = 0;
    std::optional<SessionData> sessionData;
};

struct DataAccount
{
    RECORD(DataAccount)

    bool is_success = false;
    std::optional<ValueAccount> value;
};
using RootObjectAccount = Reply<DataAccount>;

// The centre server's replies have a different structure, and aren't encrypted.
template <class Data> struct CentreReply
{
    RECORD_TEMPLATE(CentreReply, data, msg, result)

    std::optional<Data> data;
    std::string msg;
    int32_t result = 0;
};

struct ListWhiteServerList
{
    RECORD(ListWhiteServerList)

    std::string id;
    std::string aid;
    std::string inerip;
    std::string name;
    std::string outip;
    std::string port;
    std::string status;
    engine::Json extra;
};

struct DataWhiteServerList
{
    RECORD(DataWhiteServerList)

    bool isWhite = false;    // the player may sign in
    std::vector<ListWhiteServerList> list;
    std::string whiteType;
};
using RootObjectWhiteServerList = CentreReply<DataWhiteServerList>;

struct DataWhiteNotice
{
    RECORD(DataWhiteNotice)

    std::string content;    // Base64 of plain text or of a RootObjectWhite_Content
};
using RootObjectWhiteNotice = CentreReply<DataWhiteNotice>;

struct RootObjectWhite_Content
{
    RECORD(RootObjectWhite_Content)

    std::string content1;    // the notice's title
    std::string content2;    // the notice's time, as text to display
    std::string content3;    // the notice's body
};
}    // namespace game::YxNetwork::inline Common
