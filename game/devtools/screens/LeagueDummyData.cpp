/*
 * Fills the shared data, user and player managers with samples for the league and room screens.
 * Initialize writes them before a screen opens; GetDummyPopupInfo or SetUpMenu then passes on what
 * the screen needs directly. Nothing here restores the previous values, so later screens see the
 * samples too.
 */
#include "game/devtools/screens/LeagueDummyData.h"

#include "game/context/YxPlayerManager.h"
#include "game/data/YxGlobals.h"
#include "game/data/YxLocalization.h"
#include "game/league/matchmaking/LeagueModeMenuUI.h"
#include "game/league/ranking/LeagueRankingBoard.h"
#include "game/league/ranking/LeagueRankingMenuUI.h"
#include "game/player/YxDataManager.h"
#include "game/player/YxUserInfo.h"
#include "game/settings/YxServerTime.h"

namespace game
{
DESCRIBE(GameModeSelectPopupUIDummyData)
DESCRIBE(LeagueModeMenuUIDummyData, gameMode, dropsTracks)
DESCRIBE(LeagueRankingDummyData, players, nicknames)
DESCRIBE(LeaguePromotionPopupUIDummyData, lowerClass, higherClass)
DESCRIBE(RoomDummyData, gameMode, nicknames, ownSlot)

// Returns an item type of the category. Consecutive numbers cycle through all existing types.
static int32_t NthItemType(eSHARE_INDEX category, int number)
{
    // Types are counted from 1 up to the first missing one, so a gap hides the types after it.
    // With four types, number 5 gives 1 + 5 % 4 = 2. The count starts at 1, which keeps the
    // remainder from dividing by 0.
    int32_t kinds = 1;
    while (YxDataManager::Get().GetItemData(category, kinds + 1))
        ++kinds;
    return 1 + number % kinds;
}

void GameModeSelectPopupUIDummyData::Initialize()
{
    // The hours are chosen so that type 1 is open and type 0 closed whenever this runs. At 20:00,
    // type 1 has 10:00 to 23:00 and type 0 has 08:00 to 12:00. At 09:00, type 1 has 22:00 to
    // 17:00, which spans midnight, and type 0 has 18:00 to 22:00.
    const bool isEvening =
        YxServerTime::Get().IsBetweenTime(std::chrono::hours(16), std::chrono::hours(23));
    YxDataManager::Get().SetGameModeOpenTimeData({{.type = 1,
                                                   .is_open = true,
                                                   .open_time = isEvening ? "10:00" : "22:00",
                                                   .close_time = isEvening ? "23:00" : "17:00"},
                                                  {.type = 0,
                                                   .is_open = true,
                                                   .open_time = isEvening ? "08:00" : "18:00",
                                                   .close_time = isEvening ? "12:00" : "22:00"}});
}

void LeagueModeMenuUIDummyData::Initialize()
{
    if (dropsTracks)
        YxDataManager::Get().ClearTrackData();
}

void LeagueModeMenuUIDummyData::SetUpMenu(MenuUI& menu)
{
    dynamic_cast<LeagueModeMenuUI&>(menu).Initialize(gameMode);
}

void LeagueRankingDummyData::Initialize()
{
    constexpr int32_t RatingPerRank = 9;
    constexpr int32_t FirstUuid = 1000;
    // Read before the ranking data is replaced below, because the sample rows are built around it.
    const YxLeagueRankData own = LeagueRankingBoard::OwnRow(eGameMode::SPEED);
    std::vector<YxNetwork::NetUserRankingInfo> rows(players);
    for (int rowIndex = 0; rowIndex < players; ++rowIndex)
    {
        YxNetwork::NetUserRankingInfo& row = rows[rowIndex];
        row.rank = rowIndex + 1;
        // Ratings fall by 9 per rank and meet the player's own rating at their own rank. If that
        // is rank 5 with 1000, rank 1 gets 1036 and rank 7 gets 982.
        row.rating = own.Rating() + (own.Rank() - row.rank) * RatingPerRank;
        row.uuid = row.rank == own.Rank() ? own.Uuid() : FirstUuid + rowIndex;
        row.cch_index = NthItemType(eSHARE_INDEX::CHARACTER, rowIndex);
        // The player's own name takes the place of the nickname at that position. Rows beyond the
        // end of nicknames keep the default name.
        if (row.rank == own.Rank())
            row.nick_name = own.Nickname();
        else if (rowIndex < std::ssize(nicknames))
            row.nick_name = nicknames[rowIndex];
    }
    YxDataManager::Get().SetLeagueRankingData(eGameMode::SPEED, rows);
    YxUserInfo::Get().League().GetUserLeagueInfo(eGameMode::ITEMTEAM).rank = 0;
}

void LeagueRankingDummyData::SetUpMenu(MenuUI& menu)
{
    dynamic_cast<LeagueRankingMenuUI&>(menu).Initialize(
        eGameMode::SPEED, LeagueRankingBoard::OwnRow(eGameMode::SPEED),
        LeagueRankingBoard::OwnRow(eGameMode::ITEMTEAM));
}

LeaguePromotionPopupUI::PopupInfo LeaguePromotionPopupUIDummyData::GetDummyPopupInfo()
{
    LeaguePromotionPopupUI::PopupInfo info;
    LeagueClass& own =
        YxUserInfo::Get().League().GetUserLeagueInfo(eGameMode::ITEMTEAM).leagueClass;
    // prevLeagueClass has to be set first, because the next line changes own, which refers to the
    // account's league class. Each opening thus swaps the direction: lower to higher, then higher
    // to lower. Any class other than higherClass counts as the lower one.
    info.prevLeagueClass = own == higherClass ? higherClass : lowerClass;
    info.newLeagueClass = own = own == higherClass ? lowerClass : higherClass;
    return info;
}

void RoomDummyData::Initialize()
{
    // Adding the component has to set YxGlobals::PlayerM, since the next statement already uses
    // it.
    if (!YxGlobals::PlayerM)
        engine::SceneObject::Create("PlayerManager").Add<YxPlayerManager>();
    YxRoomData& room = YxGlobals::PlayerM->CreateGameRoom(gameMode);
    if (const std::vector<YxTrackData>& tracks = YxDataManager::Get().Tracks(); !tracks.empty())
        room.SetTrackData(tracks.front());

    for (int slot = 0; slot < std::ssize(nicknames); ++slot)
    {
        // The local player gets the first car and driver.
        const int number = std::abs(slot - ownSlot) + (slot < ownSlot ? 3 : 0);
        // With ownSlot 2, slots 0 to 5 get the numbers 5, 4, 0, 1, 2, 3. If there are at least six
        // types, they become types 6, 5, 1, 2, 3, 4.
        const int32_t car = NthItemType(eSHARE_INDEX::CAR, number);
        YxRoomPlayer player{.m_Slot = slot,
                            .m_IsHost = slot == 0,
                            .m_Nickname = nicknames[slot],
                            .m_PlayerType =
                                slot == ownSlot ? DqPlayerType::LOCAL : DqPlayerType::REMOTE,
                            .m_ArrayVehicleParts = {car, car, car, 1},
                            .m_CharacterTopID = NthItemType(eSHARE_INDEX::CHARACTER, number),
                            .m_IsReadyInRoom = slot % 3 == 0 && slot != ownSlot};
        // Even slots are red and odd ones blue; in other modes the team keeps its default.
        if (gameMode == eGameMode::ITEMTEAM)
            player.m_Team = slot % 2 == 0 ? DqTeamColor::RED : DqTeamColor::BLUE;
        room.AddRoomPlayer(std::move(player));
    }
}

// Relies on Initialize having created the room, which BaseDummyData::Open ensures by calling it
// first. A local player was added only if ownSlot is an index into nicknames.
GameRoomInventoryPopupUI::PopupInfo RoomDummyData::GetDummyPopupInfo()
{
    GameRoomInventoryPopupUI::PopupInfo info;
    info.localPlayer = YxGlobals::PlayerM->GetRoomPlayerLocal();
    info.remainingTimeText = YxLocalization::Get().GetFormattedText("FText_Seconds", 8);
    return info;
}
}    // namespace game
