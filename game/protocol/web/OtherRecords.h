// The remaining records of the web protocol. The game neither requests nor sends them.
#pragma once

#include "game/protocol/web/SignInRecords.h"
#include "game/protocol/web/UserTableRecords.h"

namespace game::YxNetwork::inline Common
{
// --- tables ---
struct S_Achievement
{
    RECORD(S_Achievement)

    std::string index;
    std::string name;
    std::string comment;
    // All fields of this record are text, so this flag, the counters and the rewards need
    // converting before they can be compared or added as numbers.
    std::string is_use;
    std::string icon;
    std::string counter;
    std::string clear_score;
    std::string get_score;
    std::string get_exp;
    std::string limit_level;
    std::string initial_state;
    std::string message_push;
    std::string reward_star;
    std::string reward_gold;
};
using RootObjectAchievement = OtherTableReply<S_Achievement>;

struct S_REASON
{
    RECORD(S_REASON)

    std::string index;
    std::string code;
    // Raw JSON, so reading accepts null, text or a number alike, and code that uses the value has
    // to check its kind first.
    engine::Json is_use;
    std::string comment;
};
using RootObjectREASON = OtherTableReply<S_REASON>;

// AuthClose is a second name for this struct, and both replies go through OtherTableReply, so
// RootObjectAuthBlcok and RootObjectAuthClose are one and the same type. A field added here shows
// up in both. Only one of the two may be listed in DESCRIBE_REPLIES, because C++ forbids
// instantiating the same ClassOfReply explicitly twice.
struct AuthBlcok
{
    RECORD(AuthBlcok)

    std::string index;
    std::string uuid;
    engine::Json cr_index;
    engine::Json update_time;
    std::string off_time;
};
using RootObjectAuthBlcok = OtherTableReply<AuthBlcok>;

using AuthClose = AuthBlcok;
using RootObjectAuthClose = OtherTableReply<AuthClose>;

struct R_PET
{
    RECORD(R_PET)

    int64_t index = 0;
    int64_t uuid = 0;
    int16_t cpe_index = 0;
    std::string serial;
    // An unsigned byte holds 0 to 255, so a sum of several pieces has to be stored in a wider
    // type.
    uint8_t piece = 0;
    std::string register_time;
};
using RootObjectR_PET = OtherTableReply<R_PET>;

struct COUPON_INFO
{
    RECORD(COUPON_INFO)

    std::string index;
    std::string name;
    engine::Json is_use;
    engine::Json description;
    std::string day_expired;
    std::string image_url;
    std::string type;
    std::string limit;
    std::string reward_star;
    std::string reward_gold;
};
using RootObjectCOUPON_INFO = OtherTableReply<COUPON_INFO>;

struct COUPON_LOGS
{
    RECORD(COUPON_LOGS)

    std::string index;
    std::string cpu_indexx;
    engine::Json personal_id;
    engine::Json personal_ip;
    std::string personal_country;
    std::string register_time;
};
using RootObjectCOUPON_LOGS = OtherTableReply<COUPON_LOGS>;

struct COUPON_PUBLISH
{
    RECORD(COUPON_PUBLISH)

    std::string index;
    std::string cin_index;
    engine::Json publisher_id;
    engine::Json publisher_ip;
    std::string publisher_country;
    // The personal_id and personal_ip fields are text here but raw JSON in COUPON_LOGS, so code
    // written for one record does not fit the other unchanged.
    std::string personal_id;
    std::string personal_ip;
    std::string personal_country;
    std::string register_time;
    std::string period;
    std::string serial_no;
    std::string status;
    std::string use_count;
    std::string is_use;
    std::string use_time;
};
using RootObjectCOUPON_PUBLISH = OtherTableReply<COUPON_PUBLISH>;

struct RANKING_DAILY_REALTIME
{
    RECORD(RANKING_DAILY_REALTIME)

    std::string index;
    std::string uuid;
    engine::Json country;
    engine::Json rank;
    std::string rating;
    std::string register_time;
    std::string update_time;
    std::string user_id;
};
using RootObjectRANKING_DAILY_REALTIME = OtherTableReply<RANKING_DAILY_REALTIME>;

// --- another player's profile ---
struct AccountStats_UserProfile
{
    RECORD(AccountStats_UserProfile)

    int32_t level = 0;
    int32_t exp = 0;
    int32_t item_mode_trophy = 0;
    int32_t speed_mode_trophy = 0;
};

// Resource_UserProfile holds this record twice, as profile_speed and profile_item. A total over
// both has to be added up by the reader: play counts of 10 and 5 make 15.
struct ProfileInfo_UserProfile
{
    RECORD(ProfileInfo_UserProfile)

    int32_t play_count = 0;
    int32_t win_count = 0;
    int32_t loss_count = 0;
    int32_t retired_count = 0;
};

struct Inventory_UserProfile
{
    RECORD(Inventory_UserProfile)

    uint64_t uuid = 0;
    int32_t cca_index = 0;
    int32_t csp_index = 0;
    int32_t ctr_index = 0;
    int32_t cch_index = 0;
};

// Each part is optional, so a part that was not sent stays distinct from one full of zeros.
// Without goods the balance is unknown, whereas goods with gold 0 means that there is none. Check
// each part before using it.
struct Resource_UserProfile
{
    RECORD(Resource_UserProfile)

    std::optional<Goods> goods;
    std::optional<AccountStats_UserProfile> account_stats;
    std::optional<ProfileInfo_UserProfile> profile_speed;
    std::optional<ProfileInfo_UserProfile> profile_item;
    std::optional<Inventory_UserProfile> inventory;
};
using RootObject_UserProfile = ResourceReply<Resource_UserProfile>;

// --- a game server's messages, written as JSON ---
template <class Data> struct Message
{
    // Unlike Reply, a message has neither code nor url, just the data. Each Data makes a separate
    // type, which must be instantiated through DESCRIBE_REPLIES before it can be read or written.
    RECORD_TEMPLATE(Message, data)

    std::optional<Data> data;
};

struct SessionLogin
{
    RECORD(SessionLogin)

    int32_t expire_time = 0;
    std::string session_register_time;
    int32_t session_status = 0;
    std::string sessiond_id;
};

struct Parameter
{
    RECORD(Parameter)

    std::string Agent_Private_Key;
    std::string Clilent_Game_Id;
    int32_t Clilent_Version_Type = 0;
    std::optional<Account> account;
    std::string ip;
    int32_t login_kind = 0;
    int32_t login_result = 0;
    std::optional<SessionLogin> session;
    std::string version;
};

struct LoginElement
{
    RECORD(LoginElement)

    int32_t lobby_uid = 0;
    std::optional<Parameter> parameter;
    int32_t result = 0;
};

// The way from a RootObjectLogin to its account passes through data, login, parameter and account.
// All four are optional, so each has to be checked before the next is touched.
struct DataLogin
{
    RECORD(DataLogin)

    std::optional<LoginElement> login;
};
using RootObjectLogin = Message<DataLogin>;

// Much of this resembles Parameter, but the keys are spelled differently, such as client_game_id
// against Clilent_Game_Id, and client_version_type has 64 bits instead of 32. The two structs
// therefore cannot stand in for each other.
struct LoginParameter
{
    RECORD(LoginParameter)

    int32_t login_kind = 0;
    int32_t grade = 0;
    std::string client_ip;
    std::string sessiond_id;
    std::string publish_private_key;
    std::string client_game_id;
    int64_t client_version_type = 0;
};

struct RequestLoginParameter
{
    RECORD(RequestLoginParameter)

    std::optional<LoginParameter> login;
};
using RootLoginParameter = Message<RequestLoginParameter>;

struct DataVersion
{
    RECORD(DataVersion)

    std::string lobby_name;
    int32_t lobby_ver = 0;
    std::string gamemaster_name;
    int32_t gamemaster_ver = 0;
};

// This root is not wrapped in Message, so version sits at the top level of the JSON text, with no
// data around it.
struct RootObjectVersion
{
    RECORD(RootObjectVersion)

    std::optional<DataVersion> version;
};

struct ValueNotice
{
    RECORD(ValueNotice)

    std::string message;
    std::string target_user_id;
    int32_t ievent = 0;
};

struct Data_Notice
{
    RECORD(Data_Notice)

    std::optional<ValueNotice> notice;
};
using RootObject_Notice = Message<Data_Notice>;

// Despite its name this is a single room; the list is the vector in DataRoomList.
struct RoomList
{
    RECORD(RoomList)

    int32_t credit_type = 0;
    int32_t current_user = 0;
    int32_t game_type = 0;
    bool is_exit_in_game_room = false;
    int32_t ping_value = 0;
    int32_t room_no = 0;
    int32_t slot_no = 0;
    int32_t state = 0;
    int32_t sync_number = 0;
};

// The vector is not optional, so a message without room_list and one with an empty list look the
// same once read.
struct DataRoomList
{
    RECORD(DataRoomList)

    std::vector<RoomList> room_list;
};
using RootRoomData = Message<DataRoomList>;

struct RoomInfo
{
    RECORD(RoomInfo)

    int32_t current_user = 0;
    int32_t max_user = 0;
    int32_t no = 0;
    int32_t ping_value = 0;
    int32_t size_of_playing = 0;
    int32_t slot_open_flag = 0;
    int32_t slot_using_flag = 0;
    int32_t state = 0;
    int32_t sync_number = 0;
};

struct RoomData
{
    RECORD(RoomData)

    std::string identifying_number;
    std::optional<RoomInfo> info;
    int32_t lobby_current_user = 0;
    int32_t lobby_max_room = 0;
    int32_t lobby_max_user = 0;
    bool room_used = false;
    int32_t table_index = 0;
    std::string user_id;
};

struct ObjectResult
{
    RECORD(ObjectResult)

    int32_t result = 0;
    std::optional<RoomData> room;
};

// Like RootObjectVersion, this has no data level. The room's numbers lie behind three optionals,
// send_enter_game, room and info, so a result can come without a room, and a room without its
// info.
struct RootObjectEnterResult
{
    RECORD(RootObjectEnterResult)

    std::optional<ObjectResult> send_enter_game;
};

struct KickNotify
{
    RECORD(KickNotify)

    int32_t index_at_room = 0;
    int32_t reason = 0;
};

struct Data_KickNotify
{
    RECORD(Data_KickNotify)

    std::optional<KickNotify> notify_kick_user;
};
using RootObject_KickNotify = Message<Data_KickNotify>;

// KickNotify names the player just by index_at_room, while this record can carry the account as
// well. The account is optional, so index_at_room is the field to fall back on.
struct NotifyUserLeave
{
    RECORD(NotifyUserLeave)

    std::optional<Account> account;
    int32_t index_at_room = 0;
};

struct DataLeaveUserNT
{
    RECORD(DataLeaveUserNT)

    std::optional<NotifyUserLeave> notify_user_leave;
};
using RootObjectLeaveUserNT = Message<DataLeaveUserNT>;

struct AddedUser
{
    RECORD(AddedUser)

    std::string client_ip;
    std::string country;
    int32_t device_type = 0;
    int32_t grade = 0;
    std::string login_time;
    int32_t machine_status = 0;
    int32_t platform = 0;
    int32_t play_type = 0;
    std::string register_time;
    int32_t room_no = 0;
    int32_t status = 0;
    std::string user_id;
    // Narrower than the unsigned 64-bit uuid in Inventory_UserProfile: a value above 2147483647
    // fits there but not here, so check the range before copying one into the other.
    int32_t uuid = 0;
};

// --- events ---
struct DailyTrackDetailInfoTrack
{
    RECORD(DailyTrackDetailInfoTrack)

    int32_t nTrackID = 0;
    std::string strTrackName;
    int32_t nTrackLap = 0;
};

// A short event: which races count, and what the player has to do in them.
struct LwGuerrillaEvent
{
    // The struct has no data of its own and serves as the scope of these two enums. Type says
    // which races count, Action what must be done in them.
    DESCRIBED_NESTED_ENUM(Type, NONE, LEAGUE, WITH_FRIEND, PVP_ALL)
    DESCRIBED_NESTED_ENUM(Action, NONE, PLAY, FIRST_CLASS, CONTINUOUS_FIRST_CLASS, FRIEND_PLAY)
};
}    // namespace game::YxNetwork::inline Common
