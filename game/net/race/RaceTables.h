// What a race has to say, as the tables of the schema; and a car's state, read back from one.
#pragma once

#include "game/context/RaceNetwork.h"
#include "game/context/SyncPacket.h"
#include "game/protocol/ciphers/Bytes.h"

#include <string>

namespace game
{
class YxRoomData;
}

namespace game::YxNetwork
{
Bytes GetItemTable(int slot, int16_t firstItem, int16_t secondItem);
// Only the first packet travels. A use without targets names the room's other players instead.
Bytes UseItemTable(int skillCode, const SkillUsePackets& packets, const YxRoomData& room);
Bytes KickTable(const std::vector<uint8_t>& serverSlots);
Bytes GameResultTable(const GameResult& result);
Bytes TimeAttackFinishTable(TimeAttackEnd end, uint64_t milliseconds);

// For the relay, from this device's address as the relay has told it.
Bytes CarStateTable(const SyncPacket& car, const std::string& fromIp, int32_t fromPort,
                    const YxRoomPlayer& to);
// From the relay. None for anything that no car could be or do.
std::optional<SyncPacket> ReadCarState(ByteView body);
}    // namespace game::YxNetwork
