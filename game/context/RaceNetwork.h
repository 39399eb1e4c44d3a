// The game server as the race sees it. By default there is none and the race is an offline one; the
// network puts itself into YxGameGlobals::Network. What the server has to say comes over the event
// bus.
#pragma once

#include "game/context/Packet_SkillUse.h"

namespace game
{
struct SyncPacket;
struct YxRoomPlayer;

// Why a run against the clock has ended.
enum class TimeAttackEnd : uint8_t
{
    GoalIn,
    Retire,
    Exit
};

struct GameResult
{
    static constexpr uint32_t Retired = 4294967295;

    uint32_t milliseconds = Retired;
    bool isBot = false;    // a computer driver has come home before all people
    int slot = 0;          // of the player who reports
    float metres = 0;      // that he has driven

    bool operator==(const GameResult&) const = default;
};

class RaceNetwork
{
public:
    virtual ~RaceNetwork() = default;

    virtual bool IsInOnlineRace() const { return false; }
    virtual float LastPing() const { return 0; }    // seconds, as the server has measured them
    // Seconds by which a message that the server wrote at this time of its clock comes later now
    // than the quickest ping.
    virtual float DelayOf(uint64_t serverTime) const { return 0; }

    // --- a race of a room, in its order ---
    virtual void SendPacket_ReqCompleteLoading() {}
    virtual void SendPacket_ReqStartPlaying() {}
    virtual void SendUDP_Game_SyncPlayer(const SyncPacket& car, const YxRoomPlayer& to) {}
    virtual void SendTCP_GetItem(int slot, int16_t firstItem, int16_t secondItem) {}
    virtual void SendTCP_UseItem(int skillCode, int slot, const SkillUsePackets& packets) {}
    virtual void SendPacket_ReqKickOtherUserAtRoom(const std::vector<uint8_t>& serverSlots) {}
    virtual void SendPacket_ReqGameResult(const GameResult& result) {}
    virtual void SendPacket_ReqLeaveRoom() {}

    // --- a run against the clock ---
    virtual void SendPacket_ReqTimeAttackCommandPlayingNow() {}
    virtual void SendPacket_ReqTimeAttackCommandUpdateLapCount() {}
    virtual void SendPacket_ReqTimeAttackCommandFinish(TimeAttackEnd end, uint64_t milliseconds) {}
    virtual void RequestLeaveTimeAttackMode() {}
};
}    // namespace game
