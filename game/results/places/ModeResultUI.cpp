/*
 * Builds the result lists with one row for each car. The individual panel keeps the order of the
 * list it is given, while the team panel splits the list into the team on top and the rest, and
 * sorts each part by final record. Both create their rows through AddRow and lay out their grids
 * afterwards, since a layout can only arrange rows that exist. The handles in the list must not be
 * null, as they are dereferenced without a check.
 */
#include "game/results/places/ModeResultUI.h"

#include "engine/widget/layout/Grid.h"
#include "game/context/YxPlayerManager.h"
#include "game/results/ProfileIcon.h"
#include "game/results/places/ResultPlayerInfoUI.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/widgets/UILocalizedLabel.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(ModeResultUI, m_RowTemplate)
REQUIRED(ModeResultUI, m_RowTemplate)
DESCRIBE(SpeedModeResultUI, grid, listParent)
REQUIRED(SpeedModeResultUI, grid, listParent)
DESCRIBE(ItemModeResultUI, winnerGrid, loserGrid, winnerParent, loserParent, winnerLabel,
         loserLabel, m_Cup)
REQUIRED(ItemModeResultUI, winnerGrid, loserGrid, winnerParent, loserParent, winnerLabel,
         loserLabel, m_Cup)

static int RatingOfSlot(int slot)
{
    // Shown for every car if there is no active room to ask for ratings.
    constexpr int RatingWithoutRoom = 100;
    const YxRoomData* const room = YxPlayerManager::ActiveRoom();
    return room ? room->GetRatingInfo(slot) : RatingWithoutRoom;
}

void ModeResultUI::AddRow(engine::SceneObject& parent, const YxVehicleBase& car, eGameMode mode,
                          int rank, bool isWinner) const
{
    // If the row can't be loaded, this car is left out and the list goes on with the next one.
    if (auto* const row = YxUIMgr::Get()->LoadUI<ResultPlayerInfoUI>(m_RowTemplate, &parent))
        row->SetInfo({.gameMode = mode,
                      .team = car.m_Team,
                      .rank = rank,
                      .name = car.m_NickName,
                      .record = car.m_Progress->m_FinalRecord,
                      .isSelf = car.IsVehicleLocal(),
                      .isWinner = isWinner,
                      .rating = RatingOfSlot(car.m_PlayerSlot),
                      .characterIcon = ProfileIconName(car.m_AvatarTopID)});
}

// --- individual results ---

void SpeedModeResultUI::Initialize(const RankedCars& cars)
{
    LoadPlayers(cars);
    grid->LayOut();
}

void SpeedModeResultUI::LoadPlayers(const RankedCars& cars)
{
    int position = 0;
    for (const engine::Handle<YxVehicleBase>& car : cars)
    {
        ++position;
        const int rank = car->m_Progress->m_FinalRank;
        // The largest int marks a car without a final rank. Such a car shows its position in the
        // list instead: as the third entry, it gets 3. The position counts all cars, ranked or
        // not, so it fits only if the list is already in order of rank.
        const bool hasRank = rank != std::numeric_limits<int>::max();
        AddRow(*listParent, *car, eGameMode::SPEED, hasRank ? rank : position);
    }
}

// --- team results ---

void ItemModeResultUI::Initialize(const RankedCars& cars, DqTeamColor teamOnTop, bool hasWon)
{
    // Any value other than BLUE labels the upper list as the red team.
    const bool isBlueOnTop = teamOnTop == DqTeamColor::BLUE;
    winnerLabel->SetText(isBlueOnTop ? "Text_BlueTeam" : "Text_RedTeam");
    loserLabel->SetText(isBlueOnTop ? "Text_RedTeam" : "Text_BlueTeam");
    m_Cup->SetActive(hasWon);

    RankedCars winnerList, loserList;
    // Cars are appended in list order, which the stable sort in LoadTeam relies on to break ties.
    for (const engine::Handle<YxVehicleBase>& car : cars)
        (car->m_Team == teamOnTop ? winnerList : loserList).push_back(car);
    // Only the upper list can be marked as winner. If hasWon is false, neither list is, and the
    // cup stays hidden too.
    LoadTeam(std::move(winnerList), *winnerParent, hasWon);
    LoadTeam(std::move(loserList), *loserParent, false);
    winnerGrid->LayOut();
    loserGrid->LayOut();
}

void ItemModeResultUI::LoadTeam(RankedCars team, engine::SceneObject& parent, bool hasWon)
{
    // Sorts from the lowest record to the highest, and cars with equal records keep their order:
    // 95, 90, 90 becomes 90, 90, 95, with the two 90s in the order of the list. The team is taken
    // by value, so sorting it doesn't touch the caller's list.
    std::ranges::stable_sort(team, {},
                             [](const auto& car) { return car->m_Progress->m_FinalRecord; });
    for (const engine::Handle<YxVehicleBase>& car : team)
        AddRow(parent, *car, eGameMode::ITEMTEAM, car->m_Progress->m_FinalRank, hasWon);
}
}    // namespace game
