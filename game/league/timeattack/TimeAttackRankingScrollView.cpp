/*
 * Fills the ranking list with the runs of the chosen track and moves it one row at a time.
 * Initialize loads the rows, then sets the status label and the buttons from their number. A press
 * on a button goes to Step, which works out the top row from the scroll position, so no row index
 * is stored.
 */
#include "game/league/timeattack/TimeAttackRankingScrollView.h"

#include "engine/widget/Panel.h"
#include "engine/widget/control/Button.h"
#include "engine/widget/layout/PanelSpring.h"
#include "engine/widget/picture/Sprite.h"
#include "game/core/logs/YxLog.h"
#include "game/core/text/TimeUtil.h"
#include "game/league/timeattack/TimeAttackTrackScrollView.h"
#include "game/player/YxDataManager.h"
#include "game/player/YxUserInfo.h"
#include "game/results/places/ResultPlayerInfoUI.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
DESCRIBE(TimeAttackRankingScrollViewItemContents, m_Row, m_Medal, ranking, nickName, lapTime,
         selfIcon1, selfIcon2)
REQUIRED(TimeAttackRankingScrollViewItemContents, m_Row, m_Medal, ranking, nickName, lapTime,
         selfIcon1, selfIcon2)
DESCRIBE(TimeAttackRankingScrollView, prevButton, nextButton, m_textStatus)
REQUIRED(TimeAttackRankingScrollView, prevButton, nextButton, m_textStatus)

void TimeAttackRankingScrollViewItemContents::SetInfo(std::optional<YxTimeAttackRankData> run)
{
    Super::SetInfo(run);
    m_Row->SetActive(run.has_value());
    if (!run)
        return;
    YxLog::Nor("SetInfo ", run->uuid());
    const auto uuid = uint64_t(int64_t(run->uuid()));
    const YxNetwork::UserSimpleInfo* const user = YxDataManager::Get().GetUserInfoData(run->uuid());
    // Without the player's details the name is empty, and ShownNickname has only the id to go by.
    nickName->SetUntrustedText(ShownNickname(user ? user->nick_name.value_or("") : "", uuid));
    ranking->SetRawText(std::to_string(run->Ranking()));
    m_Medal->SetSpriteName(MedalOfRank(run->Ranking()));
    // The time is in milliseconds: 83456 becomes 83.456 s.
    lapTime->SetRawText(TimeUtil::GetRaceTimeString(run->LapTime() / 1000.0));

    const bool isSelf = uuid == YxUserInfo::Get().Account().AccountUID();
    selfIcon1->SetActive(isSelf);
    selfIcon2->SetActive(isSelf);
}

void TimeAttackRankingScrollView::OnCreate()
{
    Super::OnCreate();
    prevButton->m_OnClick.Set({this, &TimeAttackRankingScrollView::OnPressButton_Previous});
    nextButton->m_OnClick.Set({this, &TimeAttackRankingScrollView::OnPressButton_Next});
}

std::vector<YxTimeAttackRankData> TimeAttackRankingScrollView::GetScrollListData()
{
    const YxTrackData* const track = ChosenTimeAttackTrack();
    return track ? YxDataManager::Get().GetTimeAttackRankListByMapIndex(track->Index())
                 : std::vector<YxTimeAttackRankData>();
}

void TimeAttackRankingScrollView::Initialize()
{
    Super::Initialize();
    SetScrollView(true);
    m_textStatus->SetText("Text_Empty");
    m_textStatus->Object().SetActive(m_ScrollListData.empty());
    // With every row in view there is nothing to step to, so both buttons are off.
    for (const auto& button : {prevButton, nextButton})
        button->SetUsable(HiddenRowCount() > 0);
}

int TimeAttackRankingScrollView::HiddenRowCount() const
{
    // With 100 rows, a view 500 high and cells of 80, 6 whole rows fit and 94 remain; a short list
    // gives a negative count.
    return int(m_ScrollListData.size()) -
           int(scrollView->GetPanel().ClipSize().y / scrollView->cellHeight);
}

// Scrolls by whole rows, counted from the top visible one.
void TimeAttackRankingScrollView::Step(int rows)
{
    constexpr float SpringStrength = 8;
    // During a movement the distance can lie between two rows, so a press is ignored until it
    // ends.
    if (engine::PanelSpring::IsRunningOn(scrollView->Object()))
        return;
    // At a distance of 163 with cells of 80 the top row is 2, so Next goes to 3.
    const int top = int(std::lround(scrollView->ScrollDistance() / scrollView->cellHeight)) + rows;
    if (top >= 0 && top <= HiddenRowCount())
        scrollView->ScrollToItemPos2(top, SpringStrength);
}
}    // namespace game
