/*
 * Works out which parts a payload has. The constructors derive the format from whether a table was
 * given, while PacketData's functions look it up by id, with separate lists for what the client
 * receives and what it sends. For received commands the lengths decide, and for sent ones the sub
 * id does. ComparePacketDataType checks a format against the list for sending. A new message needs
 * an entry in the list for its direction, or it is treated as having no payload.
 */
#include "game/wire/Packet.h"

#include "engine/base/Log.h"

namespace game::YxNetwork
{
engine::Switch WireLogSwitch("wire", "lines about every message to and from game server and relay",
                             engine::Switch::Other);

namespace
{
using enum EPacket;
using enum PacketType;

Packet Command(EPacket id, int8_t subId, std::optional<Bytes> table)
{
    // This constructor picks a format without a sub id, so the next two lines replace it.
    Packet packet(id, std::move(table));
    // An optional that holds zero bytes still counts as a table and gives Packet_Full.
    packet.packet_type = packet.body ? Packet_Full : Packet_SubID;
    packet.sub_id = subId;
    return packet;
}

// A frame without payload has 14 bytes, and the sub id and the error code add one each, which
// gives 15 and 16. For other lengths dataSize decides: with 9 there is just a sub id, with 30
// there is also a table.
PacketType KindOfCommandBySize(size_t receiveSize, size_t dataSize)
{
    const auto choose = [](PacketType kind, std::string_view remark = "")
    {
        if (WireLogSwitch)
            engine::Log("PKT_GAME_ROOM_COMMAND - " + engine::EnumName(kind).append(remark));
        return kind;
    };
    if (receiveSize == 16)
        return choose(Packet_SubIdError);
    if (receiveSize == 15)
        return choose(Packet_SubID);
    if (receiveSize == 14)
        return choose(Packet_Default);
    return dataSize == 9 ? choose(Packet_SubID, " case2") : choose(Packet_Full);
}

// Returns nullopt for an id that isn't listed, so that callers can tell it from a listed message
// without payload, which is Packet_Default.
std::optional<PacketType> SentPacketType(EPacket id, int8_t subId)
{
    switch (id)
    {
    case PKT_GAME_LOGIN_RQ:
    case PKT_GAME_PING_AK:
    case PKT_GAME_SETUP_UDP_RQ:
    case PKT_GAME_QUICK_JOIN_RQ:
    case PKT_GAME_CREATE_GAME_RQ:
    case PKT_GAME_JOIN_GAME_RQ:
    case PKT_GAME_SERVER_SIDE_CLEANUP_RQ:
    case PKT_GAME_MATCHING_START_RQ:
        return Packet_FlatData;
    case PKT_GAME_LOGOUT_RQ:
    case PKT_GAME_LOBBY_GAMEROOMLIST_NT_AK:
    case PKT_GAME_LOBBY_ROOM_NEXT_VIEW_RQ:
    case PKT_GAME_LEAVE_GAME_RQ:
    case PKT_GAME_CREATE_TIMEATTACK_MODE_RQ:
    case PKT_GAME_LEAVE_TIMEATTACK_MODE_RQ:
    case PKT_GAME_MATCHING_CANCEL_RQ:
        return Packet_Default;
    case PKT_GAME_ROOM_COMMAND:
    {
        using enum ERoomCommand;
        const ERoomCommand command{subId};
        // These commands go without a table. Any other sub id, even one that the enum doesn't
        // have, gives Packet_Full.
        const bool hasNoTable = command == ERoomCommandStartReq ||
                                command == ERoomCommandCompleteLoadingReq ||
                                command == ERoomCommandStartPlayingReq;
        return hasNoTable ? Packet_SubID : Packet_Full;
    }
    case PKT_GAME_TIMEATTACK_MODE_COMMAND:
    {
        using enum ETimeAttackModeCommand;
        const ETimeAttackModeCommand command{subId};
        const bool hasNoTable = command == ETimeAttackModeCommandPlayingNowReq ||
                                command == ETimeAttackModeCommandUpdateLapCountReq;
        return hasNoTable ? Packet_SubID : Packet_Full;
    }
    default:
        return std::nullopt;
    }
}
}    // namespace

Packet::Packet(EPacket id, std::optional<Bytes> table)
    : protocol_id(id), packet_type(table ? Packet_FlatData : Packet_Default), body(std::move(table))
{
}

Packet::Packet(ERoomCommand command, std::optional<Bytes> table)
    : Packet(Command(PKT_GAME_ROOM_COMMAND, int8_t(command), std::move(table)))
{
}

Packet::Packet(ETimeAttackModeCommand command, std::optional<Bytes> table)
    : Packet(Command(PKT_GAME_TIMEATTACK_MODE_COMMAND, int8_t(command), std::move(table)))
{
}

PacketType PacketData::GetPacketDataType(EPacket id, size_t receiveSize, size_t dataSize)
{
    switch (id)
    {
    case PKT_GAME_LOGIN_RQ:
    case PKT_GAME_LOGIN_AK:
    case PKT_GAME_PING_RQ:
    case PKT_GAME_SETUP_UDP_RQ:
    case PKT_GAME_SETUP_UDP_AK:
    case PKT_GAME_LOBBY_GAMEROOMLIST_NT:
    case PKT_GAME_QUICK_JOIN_RQ:
    case PKT_GAME_QUICK_JOIN_AK:
    case PKT_GAME_CREATE_GAME_RQ:
    case PKT_GAME_CREATE_GAME_AK:
    case PKT_GAME_JOIN_GAME_RQ:
    case PKT_GAME_JOIN_GAME_AK:
    case PKT_GAME_JOIN_GAME_NT:
    case PKT_GAME_LEAVE_GAME_NT:
    case PKT_GAME_SERVER_SIDE_CLEANUP_RQ:
    case PKT_GAME_CREATE_TIMEATTACK_MODE_AK:
    case PKT_GAME_LEAVE_TIMEATTACK_MODE_AK:
    case PKT_GAME_MATCHING_START_AK:
    case PKT_GAME_MATCHING_COMPLETE_RQ:
        return Packet_FlatData;
    case PKT_GAME_LOGOUT_RQ:
    case PKT_GAME_LOBBY_GAMEROOMLIST_NT_AK:
    case PKT_GAME_LOBBY_ROOM_NEXT_VIEW_RQ:
    case PKT_GAME_LEAVE_GAME_RQ:
    case PKT_GAME_LEAVE_GAME_AK:
    case PKT_LOGIN_SERVER_OTHER_PLACE_LOGIN:
        return Packet_Default;
    // Both ids cover commands with and without a table, so the id alone can't decide.
    case PKT_GAME_ROOM_COMMAND:
    case PKT_GAME_TIMEATTACK_MODE_COMMAND:
        return KindOfCommandBySize(receiveSize, dataSize);
    default:
        engine::LogError("!! Need Receive Packet Type :" + engine::EnumName(id));
        return Packet_Default;
    }
}

PacketType PacketData::GetSendPacketDataType(EPacket id, int8_t subId)
{
    const std::optional<PacketType> kind = SentPacketType(id, subId);
    if (!kind)
        engine::LogError("!! Need send Packet Type :" + engine::EnumName(id));
    return kind.value_or(Packet_Default);
}

// An unlisted id is logged and compared as Packet_Default, so that type matches it.
bool PacketData::ComparePacketDataType(PacketType type, EPacket id, int8_t subId)
{
    return type == GetSendPacketDataType(id, subId);
}

bool PacketData::HasSendPacketDataType(EPacket id)
{
    // Asks SentPacketType directly, so an unlisted id isn't logged. The sub id doesn't matter
    // here: for both command ids, every value gives a format.
    return SentPacketType(id, 0).has_value();
}
}    // namespace game::YxNetwork
