/*
 * Fills one row of the race results from an Info. SetInfo hands the fields to small setters, which
 * write straight to the widgets and store nothing, so a row can be filled again for another car.
 * The setters don't depend on each other's order.
 */
#include "game/results/places/ResultPlayerInfoUI.h"

#include "engine/widget/picture/Sprite.h"
#include "game/core/text/TimeUtil.h"
#include "game/results/ProfileIcon.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
DESCRIBE(ResultPlayerInfoUI, rankLabel, nameLabel, recordLabel, ratingLabel, profileImage, m_Medal,
         blueBorderImage, redBorderImage, commonBorderImage, leftSelfHighlightImage,
         rightSelfHighlightImage)
REQUIRED(ResultPlayerInfoUI, rankLabel, nameLabel, recordLabel, ratingLabel, profileImage, m_Medal,
         blueBorderImage, redBorderImage, commonBorderImage, leftSelfHighlightImage,
         rightSelfHighlightImage)

std::string MedalOfRank(int rank)
{
    // Rank 2 gives "Rank_2". Anything outside 1 to 3, including 0 and negative ranks, shares
    // "Rank_Other".
    return rank >= 1 && rank <= 3 ? "Rank_" + std::to_string(rank) : "Rank_Other";
}

void ResultPlayerInfoUI::SetInfo(const Info& info)
{
    SetBorderImage(info.team);
    SetRank(info.gameMode, info.rank, info.isWinner);
    SetName(info.name);
    SetRecord(info.record);
    SetSelfInfo(info.isSelf);
    SetRating(info.rating);
    ShowCharacterIcon(*profileImage, info.characterIcon);
}

void ResultPlayerInfoUI::SetBorderImage(DqTeamColor team)
{
    // Each line sets its border on or off, so a border left from an earlier call is cleared too.
    commonBorderImage->SetActive(team == DqTeamColor::NONE);
    redBorderImage->SetActive(team == DqTeamColor::RED);
    blueBorderImage->SetActive(team == DqTeamColor::BLUE);
}

void ResultPlayerInfoUI::SetRank(eGameMode mode, int rank, bool isWinner)
{
    // In ITEMTEAM the car's own rank is dropped: a winner who came 4th shows 1 with "Rank_1", and
    // a loser who came 1st shows 2 with "Rank_2".
    if (mode == eGameMode::ITEMTEAM)
        rank = isWinner ? 1 : 2;
    rankLabel->SetRawText(std::to_string(rank));
    m_Medal->SetSpriteName(MedalOfRank(rank));
}

void ResultPlayerInfoUI::SetName(const std::string& name)
{
    nameLabel->SetUntrustedText(name);
}

void ResultPlayerInfoUI::SetRecord(float seconds)
{
    // An infinite time has no digits to format, so it is caught before GetRaceTimeString.
    if (std::isinf(seconds))
        recordLabel->SetText("Text_DNF");
    else
        recordLabel->SetRawText(TimeUtil::GetRaceTimeString(seconds));
}

void ResultPlayerInfoUI::SetSelfInfo(bool isSelf)
{
    leftSelfHighlightImage->SetActive(isSelf);
    rightSelfHighlightImage->SetActive(isSelf);
}

void ResultPlayerInfoUI::SetRating(int rating)
{
    ratingLabel->SetRawText(std::to_string(rating));
}
}    // namespace game
