// A room, from its first member to the end of its only race.
#pragma once

#include "server/game/Match.h"
#include "server/game/RaceResult.h"

namespace server
{
class Room
{
public:
    Room(const House& house, const RoomCard& card, std::weak_ptr<const Match> match)
        : m_House(house), m_Card(card), m_Match(std::move(match))
    {
    }
    Room(const Room&) = delete;

    const RoomCard& Card() const { return m_Card; }
    const std::vector<Seat>& Seats() const { return m_Seats; }
    const Visitor* VisitorInSlot(size_t slot) const;
    uint8_t SlotOf(const Visitor& visitor) const;
    bool IsOver() const;    // everybody has left, and any result is stored
    bool HasSeatFor(const Visitor& visitor) const;

    // Gives the player a seat, then sends them the message that `answer` returns, and who has left
    // or is ready.
    void Enter(Visitor& visitor, const Equipment& equipment, Packet (*answer)(const Room&));
    void Leave(Visitor& visitor);

    // Handles a command. Returns false if it isn't valid now.
    bool Obey(Visitor& visitor, ERoomCommand command, ByteView table);
    void TellOthers(const Visitor& visitor, const Packet& packet) const;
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
    bool HasLasted(float seconds) const { return m_House.HasPassed(seconds, m_PhaseBegan); }
    bool IsTrueOfAllPresent(std::function<bool(const Seat&)> test) const;
    void TellAll(const Packet& packet) const;

    bool MayMembersCome() const;    // if so, ready players wait for them
    bool ChangeCar(Seat& seat, ByteView table);
    bool ChangeReady(Seat& seat, ByteView table);
    bool Kick(const Seat& host, ByteView table);
    bool AreAllReady() const;
    void WatchReady();
    void StartLoading();

    bool HasAnybodyLoaded() const;    // ignores players who left
    bool NoteLoaded(Seat& seat);
    void StartCountdown();
    void WatchCountdown();
    void StartRace();

    bool PassOnItems(const Seat& seat, ByteView table) const;
    bool PassOnItemUse(const Seat& seat, ByteView table) const;
    bool NoteGoal(Seat& seat, ByteView table);
    bool IsPossible(uint64_t lapTime) const;
    void NoteComputersGoal();
    void TellGoal(uint8_t place, uint64_t lapTime);
    void WatchGoals();
    void EndRace();
    void StoreRace();

    const House& m_House;
    RoomCard m_Card;
    std::weak_ptr<const Match> m_Match;    // expires with the match; empty if there was none
    std::vector<Seat> m_Seats;
    Phase m_Phase = Phase::Waiting;
    Instant m_PhaseBegan = m_House.Now();
    std::optional<Instant> m_AllReady;
    bool m_HasHostCounted = false;    // the host's game has finished the countdown
    std::optional<Instant> m_FirstGoal;
    std::optional<RaceResult> m_Unstored;
    Instant m_LastTry{};    // last attempt to store the race
};

// Tells players that they were removed from their place in the room.
void ShowOut(const Visitor& visitor, uint8_t place);
}    // namespace server
