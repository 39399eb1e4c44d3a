/*
 * Shows the details of whichever track the list reports, for the player's league class in a game
 * mode. OnRefreshTrackInfo is the list's callback and fills the description, minimap and
 * difficulty.
 */
#include "game/league/tracks/UserLeagueTrackInfoUI.h"

#include "game/league/tracks/TrackScrollView.h"
#include "game/player/YxUserInfo.h"
#include "game/ui/widgets/TrackIcons.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
DESCRIBE(UserLeagueTrackInfoUI, trackDescLabel, trackMinimap, difficultyIcons, trackList)
REQUIRED(UserLeagueTrackInfoUI, trackDescLabel, trackMinimap)

void UserLeagueTrackInfoUI::Initialize(eGameMode mode)
{
    Initialize();
    // SetTrackInfo passes this on to the list, so it is read first.
    m_LeagueClass = YxUserInfo::Get().League().GetUserLeagueClass(mode);
    SetTrackInfo(mode);
    ShowUI();
}

void UserLeagueTrackInfoUI::SetTrackInfo(eGameMode mode)
{
    SetTrackDifficultyIcons(0, difficultyIcons);    // in case there is no track
    if (!trackList)
        return;
    trackList->Initialize(mode, m_LeagueClass, {this, &UserLeagueTrackInfoUI::OnRefreshTrackInfo});
    // A list that was scrolled earlier goes back to the first track.
    trackList->scrollView->MoveToItemPos(0);
    trackList->ScrollToTrack(0);
}

void UserLeagueTrackInfoUI::OnRefreshTrackInfo(const YxTrackData& track)
{
    trackDescLabel->SetUntrustedText(track.Description());
    SetMinimapIcon(trackMinimap.Get(), track.TrackMinimpap());
    SetTrackDifficultyIcons(track.Difficulty(), difficultyIcons);
}
}    // namespace game
