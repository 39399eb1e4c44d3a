/*
 * Fills the part of a row that the track lists share, and hides it when there is no track.
 */
#include "game/league/tracks/TrackRow.h"

#include "game/ui/widgets/TrackIcons.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
DESCRIBE(TrackRow, m_Filled, trackName, trackIcon, difficultyIcons)
REQUIRED(TrackRow, m_Filled, trackName, trackIcon)

void TrackRow::SetInfo(std::optional<YxTrackData> track)
{
    YxScrollViewItemContentsOf::SetInfo(track);
    m_Filled->SetActive(track.has_value());
    // Derived rows have to make this check themselves.
    if (!track)
        return;
    trackName->SetUntrustedText(track->Name());
    SetTrackIcon(trackIcon.Get(), track->TrackIcon());
    SetTrackDifficultyIcons(track->Difficulty(), difficultyIcons);
}
}    // namespace game
