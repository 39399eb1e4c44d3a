// Made-up rankings, rooms and changes of class for the screens of the leagues.
#pragma once

#include "game/context/GameMode.h"
#include "game/devtools/screens/BaseDummyData.h"
#include "game/league/room/GameRoomInventoryPopupUI.h"
#include "game/results/classes/LeaguePromotionPopupUI.h"

namespace game
{
// The speed league is open now, and the item league opens later.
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
    bool dropsTracks = false;    // also for the screens that are opened after it
};

// The speed league has a ranking with the player in it; nobody has raced in the other.
class LeagueRankingDummyData : public BaseDummyData
{
    COMPONENT(LeagueRankingDummyData, BaseDummyData)

public:
    void Initialize() override;

protected:
    void SetUpMenu(MenuUI& menu) override;

private:
    int players = 0;
    std::vector<std::string> nicknames;    // of the best; the others have none
};

// The player goes up, and at the next opening back down.
class LeaguePromotionPopupUIDummyData : public BasePopupDummyData<LeaguePromotionPopupUI::PopupInfo>
{
    COMPONENT(LeaguePromotionPopupUIDummyData, BasePopupDummyData)

public:
    LeaguePromotionPopupUI::PopupInfo GetDummyPopupInfo() override;

private:
    LeagueClass lowerClass = LeagueClass::Bronze;
    LeagueClass higherClass = LeagueClass::Silver;
};

// For both room menus, and the popup in which cars are changed.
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
