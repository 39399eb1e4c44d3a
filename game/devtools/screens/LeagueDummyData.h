// Sample rankings, rooms and class changes for the league screens.
#pragma once

#include "game/context/GameMode.h"
#include "game/devtools/screens/BaseDummyData.h"
#include "game/league/room/GameRoomInventoryPopupUI.h"
#include "game/results/classes/LeaguePromotionPopupUI.h"

namespace game
{
// The speed league is open now; the item league opens later.
class GameModeSelectPopupUIDummyData : public BaseDummyData
{
    COMPONENT(GameModeSelectPopupUIDummyData, BaseDummyData)

public:
    void Initialize() override;
};

class LeagueModeMenuUIDummyData : public BaseDummyData
{
    COMPONENT(LeagueModeMenuUIDummyData, BaseDummyData)

public:
    void Initialize() override;

protected:
    void SetUpMenu(MenuUI& menu) override;

private:
    eGameMode gameMode = eGameMode::SPEED;
    bool dropsTracks = false;    // clears the list of tracks, even for screens opened later
};

// The speed league has a ranking that includes the player; the item league's is empty.
class LeagueRankingDummyData : public BaseDummyData
{
    COMPONENT(LeagueRankingDummyData, BaseDummyData)

public:
    void Initialize() override;

protected:
    void SetUpMenu(MenuUI& menu) override;

private:
    int players = 0;
    std::vector<std::string> nicknames;    // for the best players; the others have none
};

// Makes the popup show a promotion and a demotion in turn.
class LeaguePromotionPopupUIDummyData : public BasePopupDummyData<LeaguePromotionPopupUI::PopupInfo>
{
    COMPONENT(LeaguePromotionPopupUIDummyData, BasePopupDummyData)

public:
    LeaguePromotionPopupUI::PopupInfo GetDummyPopupInfo() override;

private:
    LeagueClass lowerClass = LeagueClass::Bronze;
    LeagueClass higherClass = LeagueClass::Silver;
};

// A sample room for both room menus and for the popup that changes cars.
class RoomDummyData : public BasePopupDummyData<GameRoomInventoryPopupUI::PopupInfo>
{
    COMPONENT(RoomDummyData, BasePopupDummyData)

public:
    void Initialize() override;
    GameRoomInventoryPopupUI::PopupInfo GetDummyPopupInfo() override;

private:
    eGameMode gameMode = eGameMode::SPEED;
    std::vector<std::string> nicknames;    // by slot
    int ownSlot = 0;
};
}    // namespace game
