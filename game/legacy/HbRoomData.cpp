/*
 * Answers questions about a room from its track list and the item database, and keeps time attack
 * results. The track queries read the public fields on each call, so they follow a change of
 * m_TrackID or m_TrackInfoArray at once. The record setters and getters pass values through,
 * except that rank names and times may arrive in separate calls and are handed out only as a pair.
 */
#include "game/legacy/HbRoomData.h"

#include "game/legacy/UserItem.h"

namespace game
{
eGameMode HbRoomData::GetGameModeOfCurrentTrack(int32_t iTrackID, PLAY_MODE ePlayMode)
{
    using enum eGameMode;
    const bool isSpeedMode = ItemValue(iTrackID, KEY_ITEMDB::i_GameMode) == int32_t(SPEED);
    switch (ePlayMode)
    {
    // Only this case writes m_bIsSpeed. The flag is static, so all rooms share it, and the other
    // play modes leave the last friend result in place.
    case PLAY_MODE::FRIEND:
        m_bIsSpeed = isSpeedMode;
        return isSpeedMode ? SPEED : ITEM;
    case PLAY_MODE::LEAGUE:
        return isSpeedMode ? LEAGUE_SPEED : LEAGUE_ITEM;
    case PLAY_MODE::DAILY:
        return isSpeedMode ? DAILYTRACK_SPEED : DAILYTRACK_ITEM;
    case PLAY_MODE::EVENT:
        return EVENT_GOODS_TRACK;
    default:
        return ITEM;
    }
}

int HbRoomData::GetTrackMaxLapCount() const
{
    if (m_TrackInfoArray)
        for (const auto& track : *m_TrackInfoArray)
            if (track && track->TrackID == m_TrackID)
                return track->MaxLapCount;
    return 0;
}

std::vector<int32_t> HbRoomData::GetTrackIDList() const
{
    std::vector<int32_t> trackIds;
    if (m_TrackInfoArray)
        for (const auto& track : *m_TrackInfoArray)
            if (track && ItemValue(track->TrackID, KEY_ITEMDB::i_Random) != 1)
                trackIds.push_back(track->TrackID);
    return trackIds;
}

void HbRoomData::SetMyTimeAttackRecordTime(float currentTime, float bestTime)
{
    m_fMyCurrentTimeAttackRecordTime = currentTime;
    m_fMyBestTimeAttackRecordTime = bestTime;
}

void HbRoomData::GetMyTimeAttackRecordTime(float& currentTime, float& bestTime) const
{
    currentTime = m_fMyCurrentTimeAttackRecordTime;
    bestTime = m_fMyBestTimeAttackRecordTime;
}

void HbRoomData::SetTimeAttackRecordRankList(std::optional<std::vector<std::string>> names,
                                             std::optional<std::vector<float>> times)
{
    if (names)
        m_ArrayTimeAttackRankName = std::move(names);
    if (times)
        m_ArrayTimeAttackRankTime = std::move(times);
}

bool HbRoomData::GetTimeAttackRecordRankList(std::vector<std::string>& names,
                                             std::vector<float>& times) const
{
    // Names alone or times alone count as no result: both outputs then get placeholders, so real
    // names don't appear beside zero times.
    const bool hasBoth = m_ArrayTimeAttackRankName && m_ArrayTimeAttackRankTime;
    names = hasBoth ? *m_ArrayTimeAttackRankName : std::vector<std::string>(3);
    times = hasBoth ? *m_ArrayTimeAttackRankTime : std::vector<float>(3);
    return hasBoth;
}
}    // namespace game
