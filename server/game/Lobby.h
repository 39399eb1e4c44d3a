// Creates rooms, and lets players enter and leave them. Every request is answered.
#pragma once

#include "server/game/Matchmaker.h"
#include "server/game/Room.h"

#include <list>

namespace server
{
class Lobby
{
public:
    explicit Lobby(const House& house) : m_House(house), m_Matchmaker(house) {}

    void StartMatching(Visitor& visitor, ByteView table);
    void CancelMatching(Visitor& visitor);
    void Create(Visitor& visitor, ByteView table);
    void Join(Visitor& visitor, ByteView table);
    void QuickJoin(Visitor& visitor, ByteView table);

    // Removes the player from the queue, match or room, without notifying them.
    void Remove(Visitor& visitor);

    void Tick();
    size_t RoomCount() const { return m_Rooms.size(); }

private:
    EMatchmakingResult TryEnqueue(Visitor& visitor, ByteView table);
    ECreateGameResult TryCreate(Visitor& visitor, ByteView table);
    EJoinResult TryJoin(Visitor& visitor, ByteView table);
    EQuickJoinResult TryQuickJoin(Visitor& visitor, ByteView table);
    void Admit(Visitor& visitor, Room& room, const Equipment& equipment,
               Packet (*answer)(const Room&));

    RoomCard NewCard(RaceMode mode, uint16_t matchingNumber, uint16_t mapId);
    std::optional<uint16_t> DrawTrack(RaceMode mode, Uuid host) const;
    void EndEmptyRooms();

    const House& m_House;
    Matchmaker m_Matchmaker;
    std::list<Room> m_Rooms;
    RoomCard m_LastCard;
};
}    // namespace server
