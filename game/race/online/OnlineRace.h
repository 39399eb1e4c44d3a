// A race against remote players: handles the game server's notices and keeps the cars in sync.
// OnlineResult handles the result.
#pragma once

#include "engine/routine/Routine.h"
#include "game/protocol/ciphers/Bytes.h"
#include "game/race/RaceTopic.h"

namespace game
{
class OnlineRace : public RaceTopic
{
    GROUP(OnlineRace)

public:
    using RaceTopic::RaceTopic;

    static bool IsHost();
    static bool IsLeaver();    // the player has left the online race or was kicked
    static int LocalSlot();    // -1 if the player isn't in a room

    // --- the start ---
    void OnRoomCompleteLoadingNT(const Bytes& body);
    void OnStartCountDownNT();
    // Starts the countdown if the server hasn't done so after ten seconds. Nothing starts this
    // routine.
    engine::Routine ForceStartCountDownNT();
    void OnRoomHostChange();
    void OnStartPlaying(const Bytes& body);

    // --- the race ---
    void FixedUpdate_State();
    void OnOtherUserGetItemInfoNT(const Bytes& body);
    void OnSkillNT(const Bytes& body);
    void OnChangeUdpPort(const Bytes& body);

    // --- players who leave ---
    void OnLeaveGameNT(const Bytes& body);
    void OnKickNotify(const Bytes& body);
    engine::Routine CorSetKickOthers();
    void ChangeAllRemotePlayerToAI();

    // --- the connection ---
    engine::Routine CoroutinePing();
    void OnNETClientPingTest();
    void OnNETErrorDisconnected();
    void OnNETReconnected();
    void CheckResponsePairEnd() { MarkDisconnected("CoroutineCheckResponsePairEnd"); }
    engine::Routine CoroutineRequestStartFail() { return Fail("CoroutineRequestStartFail"); }
    engine::Routine CoroutineRequestEndFail() { return Fail("CoroutineRequestEndFail"); }
    engine::Routine CoroutineRequestRetryFail() { return Fail("CoroutineRequestRetryFail"); }
    bool IsOnTryReconnect() const { return m_OnTryReconnect; }

    bool m_Disconnected = false;    // the server doesn't respond, so the race ends without it
    float m_TimeRecentPing = 0;     // race clock at the last ping test; nothing reads it

private:
    engine::Routine CorrectClockStart(uint64_t startTime);
    void SendVehicleSync();
    void ReceiveVehicleSync();
    void MarkDisconnected(const char* reason);
    engine::Routine Fail(const char* reason);

    bool m_IsForceStartCountDownNT = false;
    int m_StartNoticount = 0;
    int m_LeaveUserCount = 0;    // players who have left; only the host counts them
    bool m_OnTryReconnect = false;
};
}    // namespace game
