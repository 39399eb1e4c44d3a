// A game in a room that receives messages as if from the game server. Each message consists of its
// type (one byte), its sub id (one byte), the length of its table (two bytes) and the table.
#pragma once

#include "game/context/YxPlayerManager.h"
#include "game/core/logs/LogManager.h"
#include "game/data/YxGlobals.h"
#include "game/net/hub/YxNetworkInterface.h"
#include "game/net/login/StandInSdk.h"
#include "game/wire/ByteStream.h"
#include "tests/game/net/WebTest.h"

struct GameInRoom
{
    GameInRoom()
    {
        LogManager::Get().SetSdk(std::make_unique<StandInSdk>());
        const auto rooms = std::make_shared<RoomScreens>();
        rooms->screens = std::make_shared<Screens>();
        login = YxLogin::Create(ServerSettings::Read().value(), rooms->screens, rooms);
        YxGlobals::PlayerM->CreateGameRoom(eGameMode::ITEMTEAM);
    }

    // Delivers one message per frame.
    void ReceiveMessages(std::string_view bytes)
    {
        try
        {
            for (ByteReader messages(AsBytes(bytes)); !messages.Rest().empty(); RunFrame())
            {
                Packet message(EPacket(messages.Read<uint8_t>()));
                message.sub_id = messages.Read<int8_t>();
                const ByteView table = messages.Take(messages.Read<uint16_t>());
                if (!table.empty())
                    message.body.emplace(table.begin(), table.end());
                YxGlobals::net_interface->ProcessTCP(message);
            }
        }
        catch (const MalformedData&)
        {
        }
    }

    void RunFrame() { world.RunFrame(1.0 / 60); }

    engine::World world;
    engine::Handle<YxLogin> login;
};
