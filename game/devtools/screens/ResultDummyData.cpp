/*
 * Turns the fields of each sample into the info that its popup takes. Most values are copied as
 * they stand, but race results need real cars, which are created as children of the sample's
 * object. The time attack record takes another way than the popup's info: Initialize puts it into
 * YxDataManager.
 */
#include "game/devtools/screens/ResultDummyData.h"

#include "game/context/YxGameGlobals.h"
#include "game/player/YxDataManager.h"
#include "game/results/profile/YxProfileInfo.h"
#include "game/vehicle/YxVehicleBase.h"

#include <numeric>

namespace game
{
DESCRIBE(GameResultPopupUIDummyData, gamemode, nicknames, ranking, isWinner)
DESCRIBE(GameResultRewardPopupUIDummyData, gamemode, ranking, isWinner, currentRating, newRating,
         characterIndex, gold, rewardChestSlot)
DESCRIBE(GameResultTimeAttackDummyData, laps, recordLaps)
DESCRIBE(ProfilePopupUIDummyData, hasRaced)

// Creates a car for each player. The cars stay inactive, and are destroyed with this object once
// the popup has read them.
GameResultPopupUI::PopupInfo GameResultPopupUIDummyData::GetDummyPopupInfo()
{
    GameResultPopupUI::PopupInfo info;
    info.resultType = gamemode;
    info.isWinner = isWinner;
    info.showRewardPopupAfter = true;
    // Comes before the loop, so that the cars are created under an inactive parent.
    Object().SetActive(false);
    for (const std::string& nickname : nicknames)
    {
        const int rank = int(info.rankedList.size()) + 1;
        YxVehicleBase& car = engine::SceneObject::Create(nickname, &Object()).Add<YxVehicleBase>();
        car.m_NickName = nickname;
        car.m_PlayerSlot = rank - 1;
        car.m_AvatarTopID = rank;
        if (gamemode == eGameMode::ITEMTEAM)
            car.m_Team = rank % 2 == 0 ? DqTeamColor::RED : DqTeamColor::BLUE;
        // With four nicknames, ranks 1 to 3 get 106.37, 108.24 and 110.11, and the fourth gets
        // neither rank nor record. A single nickname counts as the last one too.
        if (rank < std::ssize(nicknames))
        {
            car.m_Progress.SetFinalRank(rank);
            car.m_Progress.SetFinalRecord(104.5f + 1.87f * float(rank));
        }
        // A ranking below 1 or above the number of nicknames matches no car and leaves m_ScriptVL
        // as it was.
        if (rank == ranking)
            YxGameGlobals::m_ScriptVL = car;
        info.rankedList.emplace_back(car);
    }
    // In ITEMTEAM this is BLUE, since odd ranks are blue. The check is needed because front() is
    // undefined for an empty list.
    if (!info.rankedList.empty())
        info.teamOnTop = info.rankedList.front()->m_Team;
    return info;
}

GameResultRewardPopupUI::PopupInfo GameResultRewardPopupUIDummyData::GetDummyPopupInfo()
{
    GameResultRewardPopupUI::PopupInfo info;
    info.gameMode = gamemode == eGameMode::ITEMTEAM ? gamemode : eGameMode::SPEED;
    info.ranking = ranking;
    info.isWinner = isWinner;
    info.currentRating = currentRating;
    info.newRating = newRating;
    info.characterIndex = characterIndex;
    info.gold = gold;
    info.rewardChestSlot = rewardChestSlot;
    return info;
}

void GameResultTimeAttackDummyData::Initialize()
{
    YxNetwork::TrackOneTimes record;
    record.track_on_times = recordLaps;
    // Added up in 64 bits, then narrowed, so the sum has to fit into an int32_t. Without laps it
    // is 0.
    record.play_lap_time = int32_t(std::reduce(recordLaps.begin(), recordLaps.end()));
    YxDataManager::Get().SetTimeAttackTopRankData(std::move(record));
}

GameResultPopupUI_TimeAttack::PopupInfo GameResultTimeAttackDummyData::GetDummyPopupInfo()
{
    GameResultPopupUI_TimeAttack::PopupInfo info;
    info.laptimeList = laps;
    info.resultLapTime = std::reduce(laps.begin(), laps.end());
    return info;
}

ProfilePopupUI::PopupInfo ProfilePopupUIDummyData::GetDummyPopupInfo()
{
    ProfilePopupUI::PopupInfo info = YxProfileInfo::OwnProfile();
    // Changes only the local info; the account's own profile keeps its results.
    if (!hasRaced)
        info.speedModeInfo = info.itemModeInfo = {};
    return info;
}
}    // namespace game
