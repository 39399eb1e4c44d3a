// The race's connection to the game server. By default, the race is offline and these functions do
// nothing. The network registers its implementation in YxGameGlobals::Network. Most messages from
// the server arrive through the event bus.
#pragma once

#include "game/context/Packet_SkillUse.h"

namespace game
{
struct SyncPacket;
struct YxRoomPlayer;

enum class TimeAttackEndReason : uint8_t
{
    GoalIn,
    Retire,
    Exit
};

struct GameResult
{
    static constexpr uint32_t Retired = 4294967295;

    uint32_t milliseconds = Retired;
    bool isBot = false;
    int slot = 0;        // the player's slot; 0 for a computer driver
    float metres = 0;    // driven by the player's car

    bool operator==(const GameResult&) const = default;
};

class RaceNetwork
{
public:
    virtual ~RaceNetwork() = default;

    virtual bool IsInOnlineRace() const { return false; }
    virtual float LastPing() const { return 0; }    // in seconds, as measured by the server
    // How long a message written at `serverTime` was delayed compared with the fastest recent ping,
    // in seconds.
    virtual float DelayOf(uint64_t serverTime) const { return 0; }

    // --- a race in a room, in the order of the calls ---
    virtual void SendPacket_ReqCompleteLoading() {}
    virtual void SendPacket_ReqStartPlaying() {}
    virtual void SendUDP_Game_SyncPlayer(const SyncPacket& car, const YxRoomPlayer& to) {}
    virtual void SendTCP_GetItem(int slot, int16_t firstItem, int16_t secondItem) {}
    virtual void SendTCP_UseItem(int skillCode, int slot, const SkillUsePackets& packets) {}
    virtual void SendPacket_ReqKickOtherUserAtRoom(const std::vector<uint8_t>& serverSlots) {}
    virtual void SendPacket_ReqGameResult(const GameResult& result) {}
    virtual void SendPacket_ReqLeaveRoom() {}

    // --- time attack ---
    virtual void SendPacket_ReqTimeAttackCommandPlayingNow() {}
    virtual void SendPacket_ReqTimeAttackCommandUpdateLapCount() {}
    // `laps` are in milliseconds, too, and add up to `milliseconds`.
    virtual void SendPacket_ReqTimeAttackCommandFinish(TimeAttackEndReason end,
                                                       uint64_t milliseconds,
                                                       const std::vector<uint32_t>& laps)
    {
    }
    virtual void RequestLeaveTimeAttackMode() {}
};
}    // namespace game
