// The game server as the race sees it. By default there is none and the race is an offline one; the
// network puts itself into YxGameGlobals::Network.
#pragma once

#include "game/context/Packet_SkillUse.h"

namespace game
{
class RaceNetwork
{
public:
    virtual ~RaceNetwork() = default;

    virtual bool IsInOnlineRace() const { return false; }
    virtual void SendTCP_GetItem(int slot, int16_t firstItem, int16_t secondItem) {}
    virtual void SendTCP_UseItem(int skillCode, int slot, const SkillUsePackets& packets) {}
};
}    // namespace game
