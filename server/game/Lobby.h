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
    explicit Lobby(const ServerContext& context) : m_Context(context), m_Matchmaker(context) {}

    void StartMatching(Client& client, ByteView table);
    void CancelMatching(Client& client);
    void Create(Client& client, ByteView table);
    void Join(Client& client, ByteView table);
    void QuickJoin(Client& client, ByteView table);

    // Removes the player from the queue, match or room, without notifying them.
    void Remove(Client& client);

    void Tick();
    size_t RoomCount() const { return m_Rooms.size(); }

private:
    EMatchmakingResult TryEnqueue(Client& client, ByteView table);
    ECreateGameResult TryCreate(Client& client, ByteView table);
    EJoinResult TryJoin(Client& client, ByteView table);
    EQuickJoinResult TryQuickJoin(Client& client, ByteView table);
    void Admit(Client& client, Room& room, const Equipment& equipment,
               Packet (*answer)(const Room&));

    RoomProperties NewRoomProperties(RaceMode mode, uint16_t matchingNumber, uint16_t mapId);
    std::optional<uint16_t> PickRandomTrack(RaceMode mode, Uuid host) const;
    void EndEmptyRooms();

    const ServerContext& m_Context;
    Matchmaker m_Matchmaker;
    std::list<Room> m_Rooms;
    RoomProperties m_LastRoomProperties;
};
}    // namespace server
