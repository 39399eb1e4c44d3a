/*
 * Fills a list with the tracks of one game mode and marks each as open or locked for the selected
 * league class. Initialize stores both choices and loads the list. OnUpdateScrollViewItem then
 * compares the class with the one that unlocks the track, and the row shows its border or its
 * cover.
 */
#include "game/league/tracks/DetailTrackScrollView.h"

#include "game/player/YxDataManager.h"
#include "game/results/classes/LeagueEmblem.h"
#include "game/ui/widgets/TrackIcons.h"

namespace game
{
DESCRIBE(DetailTrackScrollViewItemContents, minimapIcon, leagueClassIcon, coverIcon, borderIcon)
REQUIRED(DetailTrackScrollViewItemContents, minimapIcon, leagueClassIcon, coverIcon, borderIcon)
DESCRIBE(DetailTrackScrollView, m_EmptyLabel)
REQUIRED(DetailTrackScrollView, m_EmptyLabel)

static LeagueClass UnlockLeagueOf(const YxTrackData& track)
{
    return YxDataManager::Get().GetUnlockedLeague(track.GameMode(), track.Name());
}

// --- a row ---

void DetailTrackScrollViewItemContents::SetInfo(std::optional<YxTrackData> track)
{
    TrackRow::SetInfo(track);
    if (!track)
        return;
    SetMinimapIcon(minimapIcon.Get(), track->TrackMinimpap());
    leagueClassIcon->SetSpriteName(EmblemName(UnlockLeagueOf(*track)));
}

void DetailTrackScrollViewItemContents::SetInfo(std::optional<YxTrackData> track, bool isAvailable)
{
    SetInfo(std::move(track));
    coverIcon->Object().SetActive(!isAvailable);
    borderIcon->Object().SetActive(isAvailable);
}

// --- the list ---

void DetailTrackScrollView::Initialize(eGameMode mode, LeagueClass leagueClass)
{
    // Both are set before SetScrollView, because loading and filling the rows depends on them.
    m_GameMode = mode;
    SetUserLeague(leagueClass);
    SetScrollView(true);
    m_EmptyLabel->SetActive(m_ScrollListData.empty());
}

std::vector<YxTrackData> DetailTrackScrollView::GetScrollListData()
{
    return YxDataManager::Get().GetAllTrackList(m_GameMode);
}

void DetailTrackScrollView::OnUpdateScrollViewItem(YxScrollViewItem& item, int index)
{
    auto* const row = item.Target()->Get<DetailTrackScrollViewItemContents>();
    // Cells past the end of the list, such as index 10 of 10 tracks, are left to the base class.
    if (!row || index >= std::ssize(m_ScrollListData))
        return YxScrollViewController::OnUpdateScrollViewItem(item, index);
    const YxTrackData& track = m_ScrollListData[index];
    // An equal class is enough.
    row->SetInfo(track, m_SelectedLeague >= UnlockLeagueOf(track));
}
}    // namespace game
