/*
 * Turns a server map record into the track description used by the game. The constructor copies
 * the record, converts its mode and derives the image names from the scene. Names and descriptions
 * stay untranslated until they are asked for. LoadLocal builds the same objects from a content
 * file.
 */
#include "game/data/YxTrackData.h"

#include "engine/object/Configuration.h"
#include "game/data/YxLocalization.h"
#include "game/protocol/web/SharedTableRecords.h"

namespace game
{
using YxNetwork::S_MAP;

namespace
{
// The server numbers modes differently. Any mode not listed here is treated as a speed race.
eGameMode GameModeOf(int32_t mode)
{
    constexpr int32_t speed = 2, itemTeam = 3, timeAttack = 6;
    // For example, the server's 5 becomes 6 and its 2 becomes 3, while 1 becomes 2.
    return static_cast<eGameMode>(mode == 2 ? itemTeam : mode == 5 ? timeAttack : speed);
}

std::string TranslateIfKey(const std::string& keyOrText)
{
    const std::string* const text = YxLocalization::Get().GetText(keyOrText);
    return text ? *text : keyOrText;
}
}    // namespace

// For a scene "Desert" the images are "Desert_Bg", "Desert_Bg_Loading" and "Desert_Mm". The
// loading image is built from m_TrackIconName, which must therefore stay declared before it.
YxTrackData::YxTrackData(const S_MAP& map)
    : m_Index(map.index),
      m_Name(map.name),
      m_Description(map.comment),
      m_LeagueClass(static_cast<game::LeagueClass>(map.fle_index)),
      m_GameMode(GameModeOf(map.mode)),
      m_LapCount(map.lap_count),
      m_SceneName(map.scene),
      m_Mode(map.mode),
      m_Difficulty(map.difficulty_levels),
      m_TrackIconName(map.scene + "_Bg"),
      m_TrackLoadingImageName(m_TrackIconName + "_Loading"),
      m_TrackMinimapIconName(map.scene + "_Mm"),
      m_TrackBgmName(map.sound)
{
}

std::string YxTrackData::Name() const
{
    // Looked up on each call, so the name follows a change of language.
    return TranslateIfKey(m_Name);
}

std::string YxTrackData::Description() const
{
    return TranslateIfKey(m_Description);
}

std::vector<YxTrackData> YxTrackData::LoadLocal()
{
    std::vector<YxTrackData> tracks;
    // If the file can't be loaded, the list stays empty. Maps whose is_use isn't 1 are left out.
    if (const auto maps = engine::Content::Load<engine::Configuration<S_MAP>>("Configs/Maps"))
        for (const auto& [scene, map] : maps->Records())
            if (map.is_use == 1)
                tracks.emplace_back(map);
    return tracks;
}
}    // namespace game
