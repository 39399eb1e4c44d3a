/*
 * Keeps the chosen track in the player's room and marks its row. The list picks the first track
 * when the room has none, and a press on a row stores another. The press then sends two events:
 * one makes the list refresh its rows, the other makes the menu ask for the ranking. A row finds
 * out whether it is selected by comparing its track with the room's.
 */
#include "game/league/timeattack/TimeAttackTrackScrollView.h"

#include "engine/widget/control/Button.h"
#include "game/context/YxPlayerManager.h"
#include "game/core/YxEventManager.h"
#include "game/core/logs/YxLog.h"
#include "game/league/timeattack/TimeAttackEvents.h"
#include "game/player/YxDataManager.h"

namespace game
{
DESCRIBE(TimeAttackTrackScrollViewItemContents, button, selectedImage)
REQUIRED(TimeAttackTrackScrollViewItemContents, button)
DESCRIBE(TimeAttackTrackScrollView, m_EmptyLabel)
REQUIRED(TimeAttackTrackScrollView, m_EmptyLabel)

const YxTrackData* ChosenTimeAttackTrack()
{
    // Points into the room's own data, so don't keep it after the room or its track changes.
    const YxRoomData* const room = YxPlayerManager::ActiveRoom();
    return room && room->TrackData() ? &*room->TrackData() : nullptr;
}

// --- one track ---

void TimeAttackTrackScrollViewItemContents::OnCreate()
{
    button->m_OnClick.Set({this, &TimeAttackTrackScrollViewItemContents::OnPressButton_Select});
}

bool TimeAttackTrackScrollViewItemContents::IsTrackChosen() const
{
    const YxTrackData* const chosen = ChosenTimeAttackTrack();
    return Info() && chosen && chosen->Index() == Info()->Index();
}

void TimeAttackTrackScrollViewItemContents::SetInfo(std::optional<YxTrackData> track)
{
    Super::SetInfo(std::move(track));
    if (selectedImage)
        selectedImage->SetActive(IsTrackChosen());
}

void TimeAttackTrackScrollViewItemContents::OnPressButton_Select()
{
    // A chosen track also means that ActiveRoom isn't null below.
    if (!Info() || !ChosenTimeAttackTrack() || IsTrackChosen())
        return;
    // A copy, because the refresh below can give this cell new data while the track is still
    // needed.
    const YxTrackData track = *Info();
    YxLog::Nor("OnPressButton_Select SetTrackData ", track.Index());
    YxPlayerManager::ActiveRoom()->SetTrackData(track);
    // Sent after the room has the new track, because the listeners read it from there.
    TrackListChanged.Send();
    RankListChanged.Send();
    YxLog::Nor("Selected Track: ", track.Name());
    YxLog::Nor("Selected Track Index: ", track.Index());
    YxLog::Nor("Selected Track: ", track.TrackIcon());
}

// --- the list ---

std::vector<YxTrackData> TimeAttackTrackScrollView::GetScrollListData()
{
    return YxDataManager::Get().GetTimeAttackTrackList();
}

void TimeAttackTrackScrollView::Initialize()
{
    const std::vector<YxTrackData> tracks = GetScrollListData();
    YxRoomData* const room = YxPlayerManager::ActiveRoom();
    m_EmptyLabel->SetActive(tracks.empty());
    if (tracks.empty() || !room)
        return;
    if (!room->TrackData())
        room->SetTrackData(tracks.front());

    // Drops the subscription of an earlier Initialize, so that there is only one.
    YxEventManager::Init().RemoveEventListener(*this);
    TrackListChanged.Subscribe(*this, &TimeAttackTrackScrollView::RefreshTimeAttackTrackList);
    Super::Initialize();
    SetScrollView();
    const auto chosen = std::ranges::find(tracks, room->TrackData()->Index(), &YxTrackData::Index);
    // For the third track the offset is 2; the first needs no move.
    if (chosen != tracks.begin() && chosen != tracks.end())
        scrollView->MoveToItemPos2(int(chosen - tracks.begin()));
}
}    // namespace game
