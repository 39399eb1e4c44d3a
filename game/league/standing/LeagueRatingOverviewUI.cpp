/*
 * Builds a staircase of bars, from Bronze up to GrandChampion. LeagueRatingOverviewUI::Initialize
 * loads a bar for each class and passes the class to SetInfo, which fills in the bar and then
 * starts its height animation.
 */
#include "game/league/standing/LeagueRatingOverviewUI.h"

#include "engine/widget/layout/Grid.h"
#include "engine/widget/picture/Sprite.h"
#include "game/player/YxDataManager.h"
#include "game/results/classes/LeagueEmblem.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/tweens/YxTweenAnimation.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
DESCRIBE(LeagueRatingUI, ratingIcon, ratingMaxIcon, ratingMinIcon, ratingLabel, m_NameLabel,
         doAnimation, baseBarHeight, barHeightDiff)
REQUIRED(LeagueRatingUI, ratingIcon, ratingMaxIcon, ratingMinIcon, ratingLabel, m_NameLabel,
         doAnimation)
DESCRIBE(LeagueRatingOverviewUI, leagueRatingPrefab, leagueRatingParent)
REQUIRED(LeagueRatingOverviewUI, leagueRatingPrefab, leagueRatingParent)

void LeagueRatingUI::SetInfo(LeagueClass leagueClass)
{
    const YxDataManager& cache = YxDataManager::Get();
    const YxLeagueRatingRange* const range = cache.GetLeagueClassRatingRange(leagueClass);
    const bool isLowest = leagueClass == LeagueClass::Bronze;
    // For a range of 1000 to 1199, Bronze would show 1199 and another class 1000. Without a range,
    // the label shows a dash and both icons are hidden.
    ratingLabel->SetRawText(range ? std::to_string(isLowest ? range->second : range->first) : "-");
    ratingMaxIcon->Object().SetActive(range && !isLowest);
    ratingMinIcon->Object().SetActive(range && isLowest);
    ratingIcon->SetSpriteName(EmblemName(leagueClass) +
                              (cache.IsLeagueOpened(leagueClass) ? "" : "_lock"));
    m_NameLabel->SetText(LeagueNameKey(leagueClass));
    // Relies on the classes being numbered upwards without gaps, as does the loop in Initialize.
    SetBarHeight(int(leagueClass) - int(LeagueClass::Bronze));
}

void LeagueRatingUI::SetBarHeight(int stepsAboveLowest)
{
    // With the default sizes, Bronze gets 200 + 0 * 50 = 200, and the class two steps above it
    // 300. The target is set first, so that it is in place when the tween is created.
    doAnimation->endValueV2.y = float(baseBarHeight + stepsAboveLowest * barHeightDiff);
    doAnimation->isActive = true;
    doAnimation->CreateTween();
    doAnimation->tween.Play();
}

void LeagueRatingOverviewUI::Initialize()
{
    Super::Initialize();
    // Clears bars that are already there, so that a repeated call doesn't show them twice and
    // LayOut places just the new ones.
    for (engine::SceneObject* const bar : leagueRatingParent->Cells())
        bar->DestroyNow();
    for (int step = int(LeagueClass::Bronze); step <= int(LeagueClass::GrandChampion); ++step)
        if (auto* const bar = YxUIMgr::Get()->LoadUI<LeagueRatingUI>(leagueRatingPrefab,
                                                                     &leagueRatingParent->Object()))
            bar->SetInfo(LeagueClass(step));
    leagueRatingParent->LayOut();
}
}    // namespace game
