#include "game/league/timeattack/TimeAttackTrackScrollView.h"

#include "engine/widget/control/Button.h"
#include "game/context/YxRoomData.h"
#include "game/core/YxEventManager.h"
#include "game/core/logs/YxLog.h"
#include "game/player/YxDataManager.h"
#include "game/race/online/OnlineRace.h"
#include "game/ui/widgets/TrackIcons.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
DESCRIBE(TimeAttackTrackScrollViewItemContents, button, trackIcon, trackName, difficultyIcons,
         selectedImage)
REQUIRED(TimeAttackTrackScrollViewItemContents, button, trackIcon, trackName)
DESCRIBE(TimeAttackTrackScrollView, m_EmptyLabel, RefreshTimeAttackTrackList)
REQUIRED(TimeAttackTrackScrollView, m_EmptyLabel)

const YxTrackData* ChosenTimeAttackTrack()
{
    const YxRoomData* const room = OnlineRace::Room();
    return room && room->TrackData() ? &*room->TrackData() : nullptr;
}

// --- one track ---

void TimeAttackTrackScrollViewItemContents::OnCreate()
{
    button->m_OnClick.Set({this, &TimeAttackTrackScrollViewItemContents::OnPressButton_Select});
}

bool TimeAttackTrackScrollViewItemContents::IsChosen() const
{
    const YxTrackData* const chosen = ChosenTimeAttackTrack();
    return Info() && chosen && chosen->Index() == Info()->Index();
}

void TimeAttackTrackScrollViewItemContents::SetInfo(std::optional<YxTrackData> track)
{
    Super::SetInfo(track);
    button->Object().SetActive(track.has_value());
    if (!track)
        return;
    trackName->SetForeignText(track->Name());
    SetTrackIcon(trackIcon.Get(), track->TrackIcon());
    SetTrackDifficultyIcons(track->Difficulty(), difficultyIcons);
    if (selectedImage)
        selectedImage->SetActive(IsChosen());
}

void TimeAttackTrackScrollViewItemContents::OnPressButton_Select()
{
    if (!Info() || !ChosenTimeAttackTrack() || IsChosen())
        return;
    const YxTrackData track = *Info();
    YxLog::Nor("OnPressButton_Select SetTrackData ", track.Index());
    OnlineRace::Room()->SetTrackData(track);
    YxEventManager::Init().SendEventMessage("RefreshTimeAttackTrackList");
    YxEventManager::Init().SendEventMessage("RefreshTimeAttackRankList");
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
    YxRoomData* const room = OnlineRace::Room();
    m_EmptyLabel->SetActive(tracks.empty());
    if (tracks.empty() || !room)
        return;
    if (!room->TrackData())
        room->SetTrackData(tracks.front());

    YxEventManager::Init().RemoveEventListener(*this);
    YxEventManager::Init().AddEventListener("RefreshTimeAttackTrackList", *this);
    Super::Initialize();
    SetScrollView();
    const auto chosen = std::ranges::find(tracks, room->TrackData()->Index(), &YxTrackData::Index);
    if (chosen != tracks.begin() && chosen != tracks.end())
        scrollView->MoveToItemPos2(int(chosen - tracks.begin()));
}
}    // namespace game
