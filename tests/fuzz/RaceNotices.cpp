// Passes the input to a game in an item race, as messages from the game server.
#include "engine/object/Template.h"
#include "game/net/race/RaceLink.h"
#include "game/race/IngameScene.h"
#include "tests/fuzz/GameInRoom.h"
#include "tests/fuzz/Reader.h"

static void TakeSeats(YxRoomData& room)
{
    for (int slot = 0; slot < YxRoomData::s_MaxPlayerCount; ++slot)
        room.AddRoomPlayer(YxRoomPlayer::Create(
            slot, "", {1, 1, 1, 0, 0}, 1, slot == 0 ? DqPlayerType::LOCAL : DqPlayerType::REMOTE,
            false, slot % 2 == 0 ? DqTeamColor::RED : DqTeamColor::BLUE, -1,
            YxRoomPlayer::ServerData{.m_ServerSlot = slot + 1, .m_UID = 100u + slot}, -1));
}

READER(RaceNotices)
{
    GameInRoom game;
    game.login->Object().Add<RaceLink>();
    TakeSeats(*YxGlobals::PlayerM->GameRoomData());
    YxGlobals::is_Ingame = YxGlobals::is_logined = true;
    StartOfflineRace(game.world, {.track = "Short", .showsStartFilm = false, .seed = 1});
    for (int frame = 0; frame < 3; ++frame)
        game.RunFrame();
    // Keeps the templates loaded for all later races.
    static const auto kept = engine::Content::AllLoaded(engine::Template::Kind());

    game.ReceiveMessages(bytes);
    game.world.RunSeconds(1);
    YxGlobals::is_Ingame = YxGlobals::is_logined = false;
}
