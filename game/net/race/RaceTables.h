// Builds the tables that a race sends, and reads a car's state back from one.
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
Bytes HeldItemsTable(int slot, int16_t firstItem, int16_t secondItem);
// Only the first of `packets` is sent. If it has no targets, the table lists all other players in
// the room.
Bytes ItemUseTable(int skillCode, const SkillUsePackets& packets, const YxRoomData& room);
Bytes KickTable(const std::vector<uint8_t>& serverSlots);
Bytes GameResultTable(const GameResult& result);
Bytes TimeAttackFinishTable(TimeAttackEndReason end, uint64_t milliseconds,
                            const std::vector<uint32_t>& laps);

// Builds a car's state for the relay. `fromIp` and `fromPort` are this device's UDP address.
Bytes CarStateTable(const SyncPacket& car, const std::string& fromIp, int32_t fromPort,
                    const YxRoomPlayer& to);
// Reads a car's state from the relay. Null if it is unreadable or a value is impossible for a car.
std::optional<SyncPacket> ReadCarState(ByteView body);
}    // namespace game::YxNetwork
