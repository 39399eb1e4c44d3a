// Connects races with the hub and the lobby: implements RaceNetwork, and forwards the other
// players' car states, departures and host changes to the race. Add it to the login's object, so
// that both have the same lifetime.
#pragma once

#include "engine/object/Component.h"
#include "game/context/RaceNetwork.h"
#include "game/protocol/ciphers/Bytes.h"

namespace game
{
class RaceLink : public engine::Component, public RaceNetwork
{
    COMPONENT(RaceLink, engine::Component)

public:
    bool IsInOnlineRace() const override;
    float LastPing() const override;
    float DelayOf(uint64_t serverTime) const override;

    void SendPacket_ReqCompleteLoading() override;
    void SendPacket_ReqStartPlaying() override;
    void SendUDP_Game_SyncPlayer(const SyncPacket& car, const YxRoomPlayer& to) override;
    void SendTCP_GetItem(int slot, int16_t firstItem, int16_t secondItem) override;
    void SendTCP_UseItem(int skillCode, int slot, const SkillUsePackets& packets) override;
    void SendPacket_ReqKickOtherUserAtRoom(const std::vector<uint8_t>& serverSlots) override;
    void SendPacket_ReqGameResult(const GameResult& result) override;
    void SendPacket_ReqLeaveRoom() override;

    void SendPacket_ReqTimeAttackCommandPlayingNow() override;
    void SendPacket_ReqTimeAttackCommandUpdateLapCount() override;
    void SendPacket_ReqTimeAttackCommandFinish(TimeAttackEndReason end, uint64_t milliseconds,
                                               const std::vector<uint32_t>& laps) override;
    void RequestLeaveTimeAttackMode() override;

protected:
    void OnCreate() override;
    void OnDestroy() override;

private:
    void OnRelayedState(const Bytes& body);
    void OnPlayerLeft(int slot);
    void OnHostChanged();
};
}    // namespace game
