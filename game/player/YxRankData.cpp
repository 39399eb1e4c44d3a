/*
 * Builds the rows of the rankings. A league row takes its class from the rating and its icon from
 * the character's item data, while a time-attack row just stores what it is given.
 */
#include "game/player/YxRankData.h"

#include "game/player/YxDataManager.h"
#include "game/player/YxInventory.h"
#include "game/player/YxUserInfo.h"

namespace game
{
static int32_t EquippedCharacterId()
{
    const InvenItem driver = YxInventory::Get().GetEquippedCharacterItem();
    // -1 stands for no equipped character.
    return driver ? driver->ItemDataIndex() : -1;
}

YxLeagueRankData::YxLeagueRankData(uint64_t uuid, int32_t rank, int32_t rating,
                                   const std::string& nickname, int32_t characterId)
    : m_Uuid(uuid),
      m_Rank(rank),
      m_Nickname(ShownNickname(nickname, uuid)),
      m_Rating(rating),
      m_LeagueClass(YxDataManager::Get().GetLeagueClassFromRating(rating)),
      m_IsUser(uuid == YxUserInfo::Get().Account().AccountUID())
{
    // If no item data is found for the id, the icon stays empty and the row is still usable.
    if (const auto driver = YxDataManager::Get().GetItemData<YxCharacterItemData>(
            eSHARE_INDEX::CHARACTER, characterId))
        m_CharacterIcon = driver->ProfileIcon();
}

// Uses the same path as other players' rows. Because the id passed is the account's own, IsUser
// becomes true.
YxLeagueRankData::YxLeagueRankData(const LeagueInfo& league)
    : YxLeagueRankData(YxUserInfo::Get().Account().AccountUID(), league.rank, league.rating,
                       YxUserInfo::Get().Account().Nickname(), EquippedCharacterId())
{
}

YxTimeAttackRankData::YxTimeAttackRankData(int32_t mapIndex, int32_t ranking, int32_t lapTime,
                                           int32_t uuid, std::string nickname)
    : m_uuid(uuid),
      m_Ranking(ranking),
      m_LapTime(lapTime),
      m_Map_Index(mapIndex),
      m_NickName(std::move(nickname))
{
}
}    // namespace game
