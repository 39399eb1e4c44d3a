/*
 * Tests how a room keeps its players by slot and what the player manager answers with and without
 * a room. Players are added, removed and updated by slot number, so both tests also pass numbers
 * that have no player. A computer driver takes over an emptied slot, which is why the player count
 * doesn't fall.
 */
#include "game/context/YxPlayerManager.h"
#include "game/data/YxGlobals.h"

#include "engine/object/World.h"

#include <gtest/gtest.h>

using namespace game;

TEST(Room, KeepsCountOfItsPlayers)
{
    engine::World world;
    engine::SceneObject::Create("Players").Add<YxPlayerManager>();
    YxRoomData& room = YxGlobals::PlayerM->CreateGameRoom(eGameMode::ITEMTEAM);
    int roomFullCount = 0;
    room.OnGameRoomFullListener.Add([&] { ++roomFullCount; });

    // Tries one slot below the first and one past the last; those two players must be turned away.
    for (int slot = -1; slot <= YxRoomData::s_MaxPlayerCount; ++slot)
    {
        YxRoomPlayer player;
        player.m_Slot = slot;
        player.m_PlayerType = slot == 2   ? DqPlayerType::LOCAL
                              : slot == 5 ? DqPlayerType::AI
                                          : DqPlayerType::REMOTE;
        room.AddRoomPlayer(player);
    }
    // Adding a player to a slot already taken neither raises the count nor reports a full room
    // again.
    room.AddRoomPlayer(*room.GetRoomPlayerBySlot(3));
    EXPECT_EQ(room.PlayerCount(), 6);
    EXPECT_EQ(roomFullCount, 1);
    EXPECT_EQ(room.LocalPlayer()->m_Slot, 2);
    EXPECT_EQ(room.ReadyCount(), 1) << "computer drivers are ready";

    room.RemovePlayerFromSlot(4);
    room.RemovePlayerFromSlot(4);
    // Slot 4 now counts as a bot beside slot 5, and bots are ready, hence 2 for both counts. The
    // second removal changed nothing.
    room.RefreshBotPlayerCount();
    EXPECT_EQ(YxPlayerManager::ActiveRoom(), &room);
    EXPECT_EQ(room.PlayerCount(), 6);
    EXPECT_EQ(room.BotPlayerCount(), 2);
    EXPECT_EQ(room.ReadyCount(), 2);

    YxGlobals::PlayerM->RemoveGameRoom();
    EXPECT_FALSE(YxPlayerManager::ActiveRoom());
    EXPECT_FALSE(room.GetRoomPlayerBySlot(2));
}

TEST(Room, KeepsTheServersDataAboutItsPlayers)
{
    engine::World world;
    auto& players = engine::SceneObject::Create("Players").Add<YxPlayerManager>();
    EXPECT_EQ(players.GetRoomPlayerCount(), -1);
    EXPECT_FALSE(players.GetRoomPlayerLocal());
    // No room exists yet, so this must have no effect.
    players.SetHostBySlot(2);

    YxRoomData& room = players.CreateGameRoom(eGameMode::SPEED);
    const YxRoomPlayer::ServerData data{.m_ServerSlot = 3, .m_UID = 42, .m_UdpIP = "127.0.0.1"};
    room.AddRoomPlayer(YxRoomPlayer::Create(2, "", {}, 1, DqPlayerType::REMOTE, false,
                                            DqTeamColor::NONE, -1, data, -1));
    room.AddRoomPlayer(
        YxRoomPlayer::Create(0, DqPlayerType::LOCAL, {}, 1, "", 0, DqTeamColor::NONE));
    players.SetHostBySlot(2);
    // Slots -1 and 6 are out of range, 1 is empty, and 0 holds the local player, who has no server
    // data to take a port.
    for (const int slot : {-1, 0, 1, 2, 6})
    {
        room.ChangePlayerUDPPortFromSlot(slot, 7000);
        room.SetRatingInfo(slot, 1500);
    }

    const YxRoomPlayer& guest = *room.GetRoomPlayerByServerSlot(3);
    // The nickname was left empty, so one is made from the UID 42.
    EXPECT_EQ(guest.ToString(), "Slot: 2 IsHost: True Nickname: Player_42");
    EXPECT_EQ(guest.UdpPort(), 7000);
    EXPECT_EQ(players.GetRoomPlayerLocal()->m_Nickname, "Player_");
    EXPECT_EQ(players.GetRoomPlayerLocal()->UdpPort(), YxRoomPlayer::Unknown);
    EXPECT_FALSE(room.GetRoomPlayerByServerSlot(0));
    EXPECT_EQ(room.GetRatingInfo(2), 1500);

    room.RemovePlayerFromSlot(2);
    // The reference still leads to the slot's player, whose network data is cleared while the
    // server slot stays.
    EXPECT_EQ(guest.Uuid(), 0u);
    EXPECT_EQ(guest.UdpIP(), "");
    EXPECT_EQ(guest.ServerSlot(), 3);

    room.SetMatchRoomNumber(9);
    room.SetCurrentStatus(YxRoomData::Status::LoadingGame);
    EXPECT_EQ(room.ToString(),
              "CurrentStatus: LoadingGame\nMatchRoom #: 9\nPlayerCount: 2\nBotCount: 0");
    EXPECT_EQ(players.CreateGameRoom(eGameMode::ITEM).GetRatingInfo(2), 0);
}
