// The league menu's panel with the tracks of the player's class.
#pragma once

#include "game/context/GameMode.h"
#include "game/data/YxTrackData.h"
#include "game/ui/screens/BaseUI.h"

namespace engine
{
class Sprite;
}

namespace game
{
class TrackScrollView;
class UILocalizedLabel;

class UserLeagueTrackInfoUI : public BaseUI
{
    COMPONENT(UserLeagueTrackInfoUI, BaseUI)

public:
    using BaseUI::Initialize;
    void Initialize(eGameMode mode);

private:
    void SetTrackInfo(eGameMode mode);
    void OnRefreshTrackInfo(const YxTrackData& track);

    engine::Handle<UILocalizedLabel> trackDescLabel;
    engine::Handle<engine::Sprite> trackMinimap;
    std::vector<engine::Handle<engine::Sprite>> difficultyIcons;
    engine::Handle<TrackScrollView> trackList;    // can be null

    LeagueClass m_LeagueClass = LeagueClass::None;
};
}    // namespace game
