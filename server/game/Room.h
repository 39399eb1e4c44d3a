// A room, from its first member to the end of its only race.
#pragma once

#include "server/game/Match.h"
#include "server/game/RaceResult.h"

namespace server
{
class Room
{
public:
    Room(const ServerContext& context, const RoomProperties& properties,
         std::weak_ptr<const Match> match)
        : m_Context(context), m_Properties(properties), m_Match(std::move(match))
    {
    }
    Room(const Room&) = delete;

    const RoomProperties& Properties() const { return m_Properties; }
    const std::vector<Seat>& Seats() const { return m_Seats; }
    const Client* ClientInSlot(size_t slot) const;
    uint8_t SlotOf(const Client& client) const;
    bool IsOver() const;    // everybody has left, and any result is stored
    bool HasSeatFor(const Client& client) const;

    // Gives the player a seat and sends them the room's state: the message that `answer` returns,
    // then a notice for each player who is ready or has left.
    void Enter(Client& client, const Equipment& equipment, Packet (*answer)(const Room&));
    void Leave(Client& client);

    // Returns false if the command is malformed or isn't allowed now.
    bool HandleCommand(Client& client, ERoomCommand command, ByteView table);
    void SendToOthers(const Client& client, const Packet& packet) const;
    void Tick();

private:
    enum class Phase
    {
        Waiting,
        Loading,
        Countdown,
        Racing,
        Result,
        Over
    };

    void Begin(Phase phase);
    bool HasPhaseLasted(float seconds) const
    {
        return m_Context.HasTimePassed(seconds, m_PhaseStartTime);
    }
    bool AllPlayersMatch(std::function<bool(const Seat&)> test) const;
    void SendToAll(const Packet& packet) const;

    // True while the room waits for matched players to join.
    bool AwaitsMembers() const;
    bool ChangeCar(Seat& seat, ByteView table);
    bool ChangeReadyState(Seat& seat, ByteView table);
    bool Kick(const Seat& host, ByteView table);
    bool AreAllReady() const;
    void StartLoadingIfDue();
    void StartLoading();

    bool HasAnybodyLoaded() const;    // ignores players who left
    bool MarkAsLoaded(Seat& seat);
    void StartCountdown();
    void StartRaceIfDue();
    void StartRace();

    bool ForwardItems(const Seat& seat, ByteView table) const;
    bool ForwardItemUse(const Seat& seat, ByteView table) const;
    bool RecordFinish(Seat& seat, ByteView table);
    bool IsPossibleRaceTime(uint64_t lapTime) const;
    void HandleBotFinish();
    void NotifyFinish(uint8_t place, uint64_t lapTime);
    void EndRaceIfDue();
    void EndRace();
    void StoreRace();

    const ServerContext& m_Context;
    RoomProperties m_Properties;
    std::weak_ptr<const Match> m_Match;    // expires with the match; empty if there was none
    std::vector<Seat> m_Seats;
    Phase m_Phase = Phase::Waiting;
    Instant m_PhaseStartTime = m_Context.Now();
    std::optional<Instant> m_AllReadyTime;
    bool m_HasHostFinishedCountdown = false;
    std::optional<Instant> m_FirstFinishTime;
    std::optional<RaceResult> m_UnstoredResult;
    Instant m_LastStoreAttemptTime{};
};

// Tells a player that they were removed from the room. `place` is the seat they had.
void NotifyKicked(const Client& client, uint8_t place);
}    // namespace server
