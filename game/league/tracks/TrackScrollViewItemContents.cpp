#include "game/league/tracks/TrackScrollViewItemContents.h"

#include "game/ui/widgets/TrackIcons.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
DESCRIBE(TrackScrollViewItemContents, m_Filled, trackIcon, selectedIcon, trackName, difficultyIcons)
REQUIRED(TrackScrollViewItemContents, m_Filled, trackIcon, trackName)

void TrackScrollViewItemContents::SetInfo(std::optional<YxTrackData> track, bool isSelected)
{
    YxScrollViewItemContentsOf::SetInfo(track);
    m_Filled->SetActive(track.has_value());
    if (!track)
        return;
    trackName->SetForeignText(track->Name());
    SetTrackIcon(trackIcon.Get(), track->TrackIcon());
    SetTrackDifficultyIcons(track->Difficulty(), difficultyIcons);
    if (selectedIcon)
        selectedIcon->Object().SetActive(isSelected);
}
}    // namespace game
