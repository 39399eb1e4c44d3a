// Describes a race track: its name, league class, game mode, images and music.
#pragma once

#include "engine/reflect/Describe.h"

#include <cstdint>
#include <string>
#include <vector>

namespace game
{
enum class eGameMode : int32_t;
namespace YxNetwork::inline Common
{
struct S_MAP;
}

enum class LeagueClass : int32_t
{
    None,
    Bronze,
    Silver,
    Gold,
    Platinum,
    Diamond,
    Master,
    Challenger,
    Champion,
    GrandChampion
};
DESCRIBE_ENUM(LeagueClass, None, Bronze, Silver, Gold, Platinum, Diamond, Master, Challenger,
              Champion, GrandChampion)
// Each class's text key and emblem.
ENUM_DESCRIPTIONS(LeagueClass, {Bronze, "Text_Bronze", "Icon_League_Bronze"},
                  {Silver, "Text_Silver", "Icon_League_Silver"},
                  {Gold, "Text_GoldClass", "Icon_League_Gold"},
                  {Platinum, "Text_Platinum", "Icon_League_Platinum"},
                  {Diamond, "Text_Diamond", "Icon_League_Diamond"},
                  {Master, "Text_Master", "Icon_League_Master"},
                  {Challenger, "Text_Challenger", "Icon_League_Challenger"},
                  {Champion, "Text_Champion", "Icon_League_Champion"},
                  {GrandChampion, "Text_GrandChampion", "Icon_League_GrandChampion"})

class YxTrackData
{
public:
    explicit YxTrackData(const YxNetwork::S_MAP& map);

    int32_t Index() const { return m_Index; }
    // Translated if the server's text is a known key, otherwise as the server sent it.
    std::string Name() const;
    std::string Description() const;
    game::LeagueClass LeagueClass() const { return m_LeagueClass; }
    eGameMode GameMode() const { return m_GameMode; }
    int32_t LapCount() const { return m_LapCount; }
    const std::string& SceneName() const { return m_SceneName; }
    int32_t Mode() const { return m_Mode; }    // the server's number for the game mode
    int32_t Difficulty() const { return m_Difficulty; }

    const std::string& TrackIcon() const { return m_TrackIconName; }
    const std::string& TrackLoadingImage() const { return m_TrackLoadingImageName; }
    const std::string& TrackMinimpap() const { return m_TrackMinimapIconName; }
    const std::string& TrackBgmName() const { return m_TrackBgmName; }

    // The tracks in the content file "Configs/Maps", for racing without a server.
    static std::vector<YxTrackData> LoadLocal();

private:
    int32_t m_Index;
    std::string m_Name;
    std::string m_Description;
    game::LeagueClass m_LeagueClass;
    eGameMode m_GameMode;
    int32_t m_LapCount;
    std::string m_SceneName;
    int32_t m_Mode;
    int32_t m_Difficulty;
    std::string m_TrackIconName;
    std::string m_TrackLoadingImageName;
    std::string m_TrackMinimapIconName;
    std::string m_TrackBgmName;
};
}    // namespace game
