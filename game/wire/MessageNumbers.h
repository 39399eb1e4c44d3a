// The message ids shared by clients and servers.
#pragma once

#include "engine/reflect/Enum.h"

namespace game::YxNetwork
{
// TCP messages: _RQ is a request, _AK an answer, _NT a notice.
enum class EPacket : uint16_t
{
    // The value of a PacketHeader's protocol_id before anything is read into it. The numbers in
    // this enum are sent as they are, in 2 bytes, so changing one breaks communication with peers
    // that use the old number.
    PKT_PROTOCOL_DEFAULT = 0,
    // Ids 1 to 30 start with PKT_GAME_, but so do 45 to 49 and 59 to 63. A single range check
    // can't recognise that group.
    PKT_GAME_LOGIN_RQ = 1,
    PKT_GAME_LOGIN_AK = 2,
    PKT_GAME_LOGOUT_RQ = 3,
    PKT_GAME_EXCEED_MAX_SESSION_NT = 4,
    PKT_GAME_PING_RQ = 5,
    PKT_GAME_PING_AK = 6,
    PKT_GAME_SETUP_UDP_RQ = 7,
    PKT_GAME_SETUP_UDP_AK = 8,
    PKT_GAME_LOBBY_GAMEROOMLIST_NT = 9,
    PKT_GAME_LOBBY_GAMEROOMLIST_NT_AK = 10,
    PKT_GAME_LOBBY_ROOM_PREV_VIEW_RQ = 11,
    PKT_GAME_LOBBY_ROOM_NEXT_VIEW_RQ = 12,
    PKT_GAME_QUICK_JOIN_RQ = 13,
    PKT_GAME_QUICK_JOIN_AK = 14,
    PKT_GAME_CREATE_GAME_RQ = 15,
    PKT_GAME_CREATE_GAME_AK = 16,
    PKT_GAME_JOIN_GAME_RQ = 17,
    PKT_GAME_JOIN_GAME_AK = 18,
    PKT_GAME_JOIN_GAME_NT = 19,
    PKT_GAME_LEAVE_GAME_RQ = 20,
    PKT_GAME_LEAVE_GAME_AK = 21,
    PKT_GAME_LEAVE_GAME_NT = 22,
    PKT_GAME_ROOM_CHAT_RQ = 23,
    PKT_GAME_ROOM_CHAT_NT = 24,
    // One id for many messages: the first payload byte is an ERoomCommand that tells them apart.
    // On the wire the id is 19 00, before the XOR.
    PKT_GAME_ROOM_COMMAND = 25,
    PKT_GAME_LOBBY_CHAT_RQ = 26,
    PKT_GAME_LOBBY_CHAT_NT = 27,
    PKT_GAME_KICK_ME_AT_ROOM_RQ = 28,
    PKT_GAME_SERVER_SIDE_CLEANUP_RQ = 29,
    PKT_GAME_LAST_ERROR_NT = 30,
    // Ids 31 to 44 are the PKT_LOGIN_SERVER_ messages. They share the number space and the frame
    // format with the others.
    PKT_LOGIN_SERVER_LOGIN_RQ = 31,
    PKT_LOGIN_SERVER_LOGIN_AK = 32,
    PKT_LOGIN_SERVER_SHUTDOWN_RQ = 33,
    PKT_LOGIN_SERVER_USER_CLEANUP_RQ = 34,
    PKT_LOGIN_SERVER_USER_CLEANUP_NT = 35,
    PKT_LOGIN_SERVER_PING_RQ = 36,
    PKT_LOGIN_SERVER_PING_AK = 37,
    PKT_LOGIN_SERVER_CHANGE_SERVER_RQ = 38,
    PKT_LOGIN_SERVER_ADMIN_KICK_USER = 39,
    PKT_LOGIN_SERVER_OTHER_PLACE_LOGIN = 40,
    PKT_LOGIN_SERVER_ADMIN = 41,
    PKT_LOGIN_SERVER_DELIVER_RQ = 42,
    PKT_LOGIN_SERVER_DELIVER_AK = 43,
    PKT_LOGIN_SERVER_CHANGE_NICKNAME_RQ = 44,
    PKT_GAME_CREATE_TIMEATTACK_MODE_RQ = 45,
    PKT_GAME_CREATE_TIMEATTACK_MODE_AK = 46,
    PKT_GAME_LEAVE_TIMEATTACK_MODE_RQ = 47,
    PKT_GAME_LEAVE_TIMEATTACK_MODE_AK = 48,
    // Works like PKT_GAME_ROOM_COMMAND, but its sub ids come from ETimeAttackModeCommand.
    PKT_GAME_TIMEATTACK_MODE_COMMAND = 49,
    // Ids 50 to 58 are the PKT_MATCH_SERVER_ messages, with their own login, ping and cleanup ids.
    // A ping request is thus 5, 36 or 55, depending on the group.
    PKT_MATCH_SERVER_LOGIN_RQ = 50,
    PKT_MATCH_SERVER_LOGIN_AK = 51,
    PKT_MATCH_SERVER_SHUTDOWN_RQ = 52,
    PKT_MATCH_SERVER_USER_CLEANUP_RQ = 53,
    PKT_MATCH_SERVER_USER_CLEANUP_NT = 54,
    PKT_MATCH_SERVER_PING_RQ = 55,
    PKT_MATCH_SERVER_PING_AK = 56,
    PKT_MATCH_SERVER_COMMAND = 57,
    PKT_MATCH_SERVER_COMMAND_FAILED = 58,
    PKT_GAME_MATCHING_START_RQ = 59,
    PKT_GAME_MATCHING_START_AK = 60,
    PKT_GAME_MATCHING_COMPLETE_RQ = 61,
    PKT_GAME_MATCHING_CANCEL_RQ = 62,
    PKT_GAME_MATCHING_CANCEL_AK = 63,
    // One more than the highest message id, so it has to move when a message is added at the end.
    PKT_PROTOCOL_END = 64
};
// Lists the names a second time, in the order of their values. An id added to the enum isn't added
// here by itself.
DESCRIBE_ENUM(EPacket, PKT_PROTOCOL_DEFAULT, PKT_GAME_LOGIN_RQ, PKT_GAME_LOGIN_AK,
              PKT_GAME_LOGOUT_RQ, PKT_GAME_EXCEED_MAX_SESSION_NT, PKT_GAME_PING_RQ,
              PKT_GAME_PING_AK, PKT_GAME_SETUP_UDP_RQ, PKT_GAME_SETUP_UDP_AK,
              PKT_GAME_LOBBY_GAMEROOMLIST_NT, PKT_GAME_LOBBY_GAMEROOMLIST_NT_AK,
              PKT_GAME_LOBBY_ROOM_PREV_VIEW_RQ, PKT_GAME_LOBBY_ROOM_NEXT_VIEW_RQ,
              PKT_GAME_QUICK_JOIN_RQ, PKT_GAME_QUICK_JOIN_AK, PKT_GAME_CREATE_GAME_RQ,
              PKT_GAME_CREATE_GAME_AK, PKT_GAME_JOIN_GAME_RQ, PKT_GAME_JOIN_GAME_AK,
              PKT_GAME_JOIN_GAME_NT, PKT_GAME_LEAVE_GAME_RQ, PKT_GAME_LEAVE_GAME_AK,
              PKT_GAME_LEAVE_GAME_NT, PKT_GAME_ROOM_CHAT_RQ, PKT_GAME_ROOM_CHAT_NT,
              PKT_GAME_ROOM_COMMAND, PKT_GAME_LOBBY_CHAT_RQ, PKT_GAME_LOBBY_CHAT_NT,
              PKT_GAME_KICK_ME_AT_ROOM_RQ, PKT_GAME_SERVER_SIDE_CLEANUP_RQ, PKT_GAME_LAST_ERROR_NT,
              PKT_LOGIN_SERVER_LOGIN_RQ, PKT_LOGIN_SERVER_LOGIN_AK, PKT_LOGIN_SERVER_SHUTDOWN_RQ,
              PKT_LOGIN_SERVER_USER_CLEANUP_RQ, PKT_LOGIN_SERVER_USER_CLEANUP_NT,
              PKT_LOGIN_SERVER_PING_RQ, PKT_LOGIN_SERVER_PING_AK, PKT_LOGIN_SERVER_CHANGE_SERVER_RQ,
              PKT_LOGIN_SERVER_ADMIN_KICK_USER, PKT_LOGIN_SERVER_OTHER_PLACE_LOGIN,
              PKT_LOGIN_SERVER_ADMIN, PKT_LOGIN_SERVER_DELIVER_RQ, PKT_LOGIN_SERVER_DELIVER_AK,
              PKT_LOGIN_SERVER_CHANGE_NICKNAME_RQ, PKT_GAME_CREATE_TIMEATTACK_MODE_RQ,
              PKT_GAME_CREATE_TIMEATTACK_MODE_AK, PKT_GAME_LEAVE_TIMEATTACK_MODE_RQ,
              PKT_GAME_LEAVE_TIMEATTACK_MODE_AK, PKT_GAME_TIMEATTACK_MODE_COMMAND,
              PKT_MATCH_SERVER_LOGIN_RQ, PKT_MATCH_SERVER_LOGIN_AK, PKT_MATCH_SERVER_SHUTDOWN_RQ,
              PKT_MATCH_SERVER_USER_CLEANUP_RQ, PKT_MATCH_SERVER_USER_CLEANUP_NT,
              PKT_MATCH_SERVER_PING_RQ, PKT_MATCH_SERVER_PING_AK, PKT_MATCH_SERVER_COMMAND,
              PKT_MATCH_SERVER_COMMAND_FAILED, PKT_GAME_MATCHING_START_RQ,
              PKT_GAME_MATCHING_START_AK, PKT_GAME_MATCHING_COMPLETE_RQ,
              PKT_GAME_MATCHING_CANCEL_RQ, PKT_GAME_MATCHING_CANCEL_AK, PKT_PROTOCOL_END)

// The sub id of a PKT_GAME_ROOM_COMMAND.
enum class ERoomCommand : int8_t
{
    // Sub ids take a single signed byte, so 127 is the highest possible value. Frame.cpp builds
    // this enum from a packet's sub id with braces, which reject a narrowing conversion; a wider
    // sub id would need changes there too.
    ERoomCommandDefault = 0,
    // A command that consists of nothing but its sub id has a payload of 1 byte, so its data_size
    // is 3 from a client and 9 from a server.
    ERoomCommandChangedCarReq = 1,
    ERoomCommandChangedCarNotify = 2,
    ERoomCommandUserReadyReq = 3,
    ERoomCommandUserReadyNotify = 4,
    ERoomCommandChangeHostNotify = 5,
    ERoomCommandKickOtherReq = 6,
    ERoomCommandKickNotify = 7,
    ERoomCommandStartReq = 8,
    ERoomCommandStartNotify = 9,
    ERoomCommandCompleteLoadingReq = 10,
    ERoomCommandCompleteLoadingNotify = 11,
    ERoomCommandStartCountDownNotify = 12,
    ERoomCommandStartPlayingReq = 13,
    ERoomCommandStartPlayingNotify = 14,
    ERoomCommandGoalInNotify = 15,
    ERoomCommandGameResultReq = 16,
    ERoomCommandGameShowingResultNotify = 17,
    ERoomCommandGameFinishNotify = 18,
    // Frame.cpp also uses this enum to name the error code that follows the sub id in a
    // Packet_SubIdError, so the log shows both bytes as room commands.
    ERoomCommandCommandFailed = 19,
    ERoomCommandRelayUdpPacketReq = 20,
    ERoomCommandRelayUdpPacketNotify = 21,
    ERoomCommandSkillReq = 22,
    ERoomCommandSkillNotify = 23,
    ERoomCommandSkillItemGetReq = 24,
    ERoomCommandSkillItemGetNotify = 25,
    ERoomCommandGameLeagueInfoNotify = 26
};
// Frame.cpp gets the names for its log lines and warnings through engine::EnumName, so new
// commands belong in this list too.
DESCRIBE_ENUM(ERoomCommand, ERoomCommandDefault, ERoomCommandChangedCarReq,
              ERoomCommandChangedCarNotify, ERoomCommandUserReadyReq, ERoomCommandUserReadyNotify,
              ERoomCommandChangeHostNotify, ERoomCommandKickOtherReq, ERoomCommandKickNotify,
              ERoomCommandStartReq, ERoomCommandStartNotify, ERoomCommandCompleteLoadingReq,
              ERoomCommandCompleteLoadingNotify, ERoomCommandStartCountDownNotify,
              ERoomCommandStartPlayingReq, ERoomCommandStartPlayingNotify, ERoomCommandGoalInNotify,
              ERoomCommandGameResultReq, ERoomCommandGameShowingResultNotify,
              ERoomCommandGameFinishNotify, ERoomCommandCommandFailed,
              ERoomCommandRelayUdpPacketReq, ERoomCommandRelayUdpPacketNotify, ERoomCommandSkillReq,
              ERoomCommandSkillNotify, ERoomCommandSkillItemGetReq, ERoomCommandSkillItemGetNotify,
              ERoomCommandGameLeagueInfoNotify)

// The sub id of a PKT_GAME_TIMEATTACK_MODE_COMMAND.
enum class ETimeAttackModeCommand : int8_t
{
    // These numbers overlap with ERoomCommand: sub id 1 is a start request here but a car change
    // there. A sub id means nothing without the message id it came with.
    ETimeAttackModeCommandDefault = 0,
    ETimeAttackModeCommandStartReq = 1,
    ETimeAttackModeCommandStartAck = 2,
    ETimeAttackModeCommandPlayingNowReq = 3,
    ETimeAttackModeCommandUpdateLapCountReq = 4,
    ETimeAttackModeCommandUpdateLapCountAck = 5,
    ETimeAttackModeCommandFinishReq = 6,
    ETimeAttackModeCommandFinishAck = 7
};
// Separate from the enum above, so both need the same additions.
DESCRIBE_ENUM(ETimeAttackModeCommand, ETimeAttackModeCommandDefault, ETimeAttackModeCommandStartReq,
              ETimeAttackModeCommandStartAck, ETimeAttackModeCommandPlayingNowReq,
              ETimeAttackModeCommandUpdateLapCountReq, ETimeAttackModeCommandUpdateLapCountAck,
              ETimeAttackModeCommandFinishReq, ETimeAttackModeCommandFinishAck)

// UDP messages, to and from the relay.
enum class EUDPPacket : uint16_t
{
    // Also the value of a default Datagram's protocol_id. Its body must be exactly 8 bytes, so
    // Write returns null for a default Datagram, whose body is empty. Either side may send it.
    UdpPacketHeader = 0,
    // UDP ids are numbered independently of EPacket, where 1 is a login request. This one is valid
    // only from a client and its answer only from a server; neither has a body.
    PKTUDP_PING_RQ = 1,
    PKTUDP_PING_AK = 2,
    // Requests with a table are valid only from a client. The table follows a length of 8 bytes,
    // so even an empty one makes a datagram of 16 bytes.
    PKTUDP_CONNECT_RQ = 3,
    PKTUDP_CONNECT_AK = 4,
    PKTUDP_SERVER_RELAY_RQ = 5,
    // The server's counterpart to PKTUDP_SERVER_RELAY_RQ, with the same body format. Writing it as
    // a client gives null.
    PKTUDP_SERVER_RELAY_NT = 6,
    // One more than the highest UDP id. BodyKindOf has no case for it, so Datagram::Write returns
    // null. A new message needs a case there as well as a number here.
    PKTUDP_SYSTEM_MAX = 7
};
DESCRIBE_ENUM(EUDPPacket, UdpPacketHeader, PKTUDP_PING_RQ, PKTUDP_PING_AK, PKTUDP_CONNECT_RQ,
              PKTUDP_CONNECT_AK, PKTUDP_SERVER_RELAY_RQ, PKTUDP_SERVER_RELAY_NT, PKTUDP_SYSTEM_MAX)
}    // namespace game::YxNetwork
