/*
 * Keeps the index of the current track and reports that track to the owner's callback.
 * ScrollToTrack sets the index and starts the movement, while OnChildCentered handles a track that
 * comes to the centre. Both call NotifyCentredTrack, which also updates the buttons.
 */
#include "game/league/tracks/TrackScrollView.h"

#include "engine/widget/control/Button.h"
#include "game/player/YxDataManager.h"

namespace game
{
DESCRIBE(TrackScrollView, prevButton, nextButton, m_EmptyLabel)
REQUIRED(TrackScrollView, prevButton, nextButton, m_EmptyLabel)

void TrackScrollView::OnCreate()
{
    Super::OnCreate();
    prevButton->m_OnClick.Set({this, &TrackScrollView::OnPressButton_Previous});
    nextButton->m_OnClick.Set({this, &TrackScrollView::OnPressButton_Next});
}

void TrackScrollView::Initialize(eGameMode mode, LeagueClass leagueClass,
                                 engine::Callback<const YxTrackData&> onTrackSelected)
{
    // The rows are loaded by mode and class, so these are set before SetScrollView.
    m_GameMode = mode;
    m_SelectedLeague = leagueClass;
    m_TrackSelectedListener = std::move(onTrackSelected);
    m_CenteredObjectIndex = 0;
    SetScrollView(true);
    scrollView->SetEnabled(m_ScrollListData.size() > 1);    // a single track can't be dragged
    m_EmptyLabel->SetActive(m_ScrollListData.empty());
    // Reports the first track at once, without waiting for a movement.
    NotifyCentredTrack();
}

std::vector<YxTrackData> TrackScrollView::GetScrollListData()
{
    return YxDataManager::Get().GetTrackListByLeague(m_GameMode, m_SelectedLeague);
}

void TrackScrollView::ScrollToTrack(int index)
{
    constexpr float SpringStrength = 8;
    if (index < 0 || index >= std::ssize(m_ScrollListData))
        return;
    m_CenteredObjectIndex = index;
    scrollView->ScrollToItemPos(index, SpringStrength);
    NotifyCentredTrack();
}

void TrackScrollView::OnChildCentered(engine::SceneObject& centeredObject)
{
    Super::OnChildCentered(centeredObject);
    NotifyCentredTrack();
    Refresh();
}

void TrackScrollView::NotifyCentredTrack()
{
    const int count = int(m_ScrollListData.size());
    prevButton->SetUsable(m_CenteredObjectIndex > 0);
    // Of 5 tracks, index 4 turns off the next button, as 4 + 1 isn't less than 5.
    nextButton->SetUsable(m_CenteredObjectIndex + 1 < count);
    // An empty list has index 0 and count 0, so the callback isn't called.
    if (m_CenteredObjectIndex >= 0 && m_CenteredObjectIndex < count)
        m_TrackSelectedListener(m_ScrollListData[m_CenteredObjectIndex]);
}
}    // namespace game
