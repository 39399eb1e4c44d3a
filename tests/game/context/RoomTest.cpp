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
    int timesFull = 0;
    room.OnGameRoomFullListener.Add([&] { ++timesFull; });

    for (int slot = -1; slot <= YxRoomData::s_MaxPlayerCount; ++slot)
    {
        YxRoomPlayer player;
        player.m_Slot = slot;
        player.m_PlayerType = slot == 2   ? DqPlayerType::LOCAL
                              : slot == 5 ? DqPlayerType::AI
                                          : DqPlayerType::REMOTE;
        room.AddRoomPlayer(player);
    }
    room.AddRoomPlayer(*room.GetRoomPlayerBySlot(3));
    EXPECT_EQ(room.PlayerCount(), 6);
    EXPECT_EQ(timesFull, 1);
    EXPECT_EQ(room.LocalPlayer()->m_Slot, 2);
    EXPECT_EQ(room.ReadyCount(), 1) << "computer drivers are ready";

    room.RemovePlayerFromSlot(4);
    room.RemovePlayerFromSlot(4);
    room.RefreshBotPlayerCount();
    EXPECT_EQ(room.PlayerCount(), 6);
    EXPECT_EQ(room.BotPlayerCount(), 2);
    EXPECT_EQ(room.ReadyCount(), 2);

    YxGlobals::PlayerM->RemoveGameRoom();
    EXPECT_FALSE(YxGlobals::PlayerM->IsGameRoomActive());
    EXPECT_FALSE(room.GetRoomPlayerBySlot(2));
}
