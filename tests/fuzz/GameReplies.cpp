// What the game server tells a game in the menus. Each message is a byte for itself, one for its
// sub id, two for the length of the table, and the table.
#include "game/context/YxPlayerManager.h"
#include "game/core/logs/LogManager.h"
#include "game/data/YxGlobals.h"
#include "game/net/hub/YxNetworkInterface.h"
#include "game/net/login/StandInSdk.h"
#include "game/wire/ByteStream.h"
#include "tests/fuzz/Reader.h"
#include "tests/game/net/WebTest.h"

static void Tell(ByteReader messages)
{
    while (!messages.Rest().empty())
    {
        Packet message(EPacket(messages.Read<uint8_t>()));
        message.sub_id = messages.Read<int8_t>();
        const ByteView table = messages.Take(messages.Read<uint16_t>());
        if (!table.empty())
            message.body.emplace(table.begin(), table.end());
        YxGlobals::net_interface->ProcessTCP(message);
    }
}

READER(GameReplies)
{
    engine::World world;
    LogManager::Get().SetSdk(std::make_unique<StandInSdk>());
    const auto rooms = std::make_shared<RoomScreens>();
    rooms->screens = std::make_shared<Screens>();
    YxLogin::Create(ServerSettings::Read().value(), rooms->screens, rooms);
    YxGlobals::PlayerM->CreateGameRoom(eGameMode::ITEMTEAM);
    try
    {
        Tell(ByteReader(AsBytes(bytes)));
    }
    catch (const BadBytes&)
    {
    }
    for (int i = 0; i < 3; ++i)
        world.RunFrame(1.0 / 60);
}
