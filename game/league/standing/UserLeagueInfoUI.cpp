/*
 * Shows the player's league standing in one game mode. Initialize(mode) stores the mode, class and
 * rating range before anything else, since the methods that fill the labels and handle the buttons
 * work from these members. Calling it again with another mode refills the panel.
 */
#include "game/league/standing/UserLeagueInfoUI.h"

#include "engine/widget/control/Button.h"
#include "game/core/text/UtilEnum.h"
#include "game/data/YxLocalization.h"
#include "game/league/ranking/LeagueRankingMenuUI.h"
#include "game/league/standing/LeagueInfoMenuUI.h"
#include "game/player/YxDataManager.h"
#include "game/player/YxUserInfo.h"
#include "game/results/classes/LeagueEmblem.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
DESCRIBE(UserLeagueInfoUI, leagueLabel, leagueRatingLabel, userRatingLabel, userRankingLabel,
         userPlayCountLabel, userWinCountLabel, leagueIcon, leagueIconEffect, leagueRankingButton,
         leagueDetailButton)
REQUIRED(UserLeagueInfoUI, leagueLabel, leagueRatingLabel, userRatingLabel, userRankingLabel,
         userPlayCountLabel, userWinCountLabel, leagueRankingButton, leagueDetailButton)

// The highest class has no upper limit, so only its lower limit is shown.
static std::string RangeText(const YxLeagueRatingRange& range)
{
    // The default upper value stands for no limit: a range that starts at 2400 and still has that
    // default gives "2400 ~".
    return range.second == YxLeagueRatingRange().second ? engine::Format("{0} ~", range.first)
                                                        : range.ToString();
}

void UserLeagueInfoUI::Initialize(eGameMode mode)
{
    // Calls the base class's overload without arguments, which the using line in the header keeps
    // visible beside this one.
    Initialize();
    m_CurrentMode = mode;
    m_LeagueClass = YxUserInfo::Get().League().GetUserLeagueClass(mode);
    const auto* const range = YxDataManager::Get().GetLeagueClassRatingRange(m_LeagueClass);
    // Copied, so no pointer into the data manager's tables is kept. It stays empty if the class
    // has no range.
    m_LeagueRatingRange = range ? std::optional(*range) : std::nullopt;

    leagueDetailButton->m_OnClick.Set({this, &UserLeagueInfoUI::OnPressButton_LeagueDetail});
    leagueRankingButton->m_OnClick.Set({this, &UserLeagueInfoUI::OnPressButton_Rank});
    SetLeagueInfo();
    SetUserInfo();
    ShowUI();
}

void UserLeagueInfoUI::SetLeagueInfo()
{
    const YxLocalization& texts = YxLocalization::Get();
    const std::string mode = texts.GetFormattedText(UtilEnum::GetString(m_CurrentMode));
    // The parts are already translated, so the joined string is set as raw text and not as a text
    // key.
    leagueLabel->SetRawText(LeagueName(m_LeagueClass) + " " +
                            texts.GetFormattedText("FText_Parenthesis", mode));
    // Without a range the label is blanked, so that one from an earlier mode doesn't stay.
    leagueRatingLabel->SetRawText(
        m_LeagueRatingRange
            ? texts.GetFormattedText("Text_Rating") + " " +
                  texts.GetFormattedText("FText_Rating", RangeText(*m_LeagueRatingRange))
            : "");
    // Neither handle is in REQUIRED, so each goes in as a pointer that can be null.
    ShowEmblem(m_LeagueClass, leagueIcon.Get(), leagueIconEffect.Get());
}

void UserLeagueInfoUI::SetUserInfo()
{
    const LeagueInfo& league = YxUserInfo::Get().League().GetUserLeagueInfo(m_CurrentMode);
    // Fills just the values into the labels, whose text keys stay as they are.
    userRatingLabel->SetParameters({league.rating});
    // A rank below 1 counts as unranked: 0 shows as a dash, 3 as "3".
    userRankingLabel->SetParameters({league.rank < 1 ? "-" : std::to_string(league.rank)});
    userPlayCountLabel->SetParameters({league.playCount});
    userWinCountLabel->SetParameters({league.winCount});
}

void UserLeagueInfoUI::OnPressButton_Rank()
{
    LeagueRankingMenuUI::RefreshAndOpen(m_Wait, m_CurrentMode);
}

void UserLeagueInfoUI::OnPressButton_LeagueDetail()
{
    // Setting the mode after the menu opens is soon enough, because the menu reads it only when a
    // class tab is chosen.
    if (LeagueInfoMenuUI* const menu = YxUIMgr::Get()->ShowMenu<LeagueInfoMenuUI>())
        menu->SetGameMode(m_CurrentMode);
}
}    // namespace game
