/*
 * Runs the timeline of the reward popup. Initialize completes the info with the layout's timers
 * and hands it to the parts, then ShowUIInternal slides the panel in and starts the delays
 * together. No step waits for the one before, so the order on screen comes from the timers alone.
 * Initialize must run before the show, because the slide starts from the width it saves. PreClose
 * closes the parts and puts the panel back in place.
 */
#include "game/results/rewards/GameResultRewardPopupUI.h"

#include "engine/tween/ValueTweens.h"
#include "engine/widget/InterfaceRoot.h"
#include "engine/widget/Panel.h"
#include "engine/widget/control/Button.h"
#include "game/core/time/DeferUtil.h"
#include "game/player/YxDataManager.h"
#include "game/results/LeaveRace.h"
#include "game/results/classes/LeaguePromotionPopupUI.h"
#include "game/results/rewards/GameResultRewardUI.h"
#include "game/ui/YxUIMgr.h"

namespace game
{
DESCRIBE(GameResultRewardPopupUI::PopupTimers, showPopupDuration, showRankingDelay,
         showCharacterDelay, ratingChangeDelay, ratingChangeDuration, showReward1Delay,
         showReward2Delay, showLeagueChangePopupDelay, showExitButtonDelay)
DESCRIBE(GameResultRewardPopupUI, rootPanel, rankingUI, characterUI, ratingUI, chestUI,
         winEffectRoot, loseEffectRoot, exitButton, timers, showPopupEase)
REQUIRED(GameResultRewardPopupUI, rootPanel, winEffectRoot, loseEffectRoot, exitButton)

std::vector<GameResultRewardPopupUI::Part> GameResultRewardPopupUI::Parts() const
{
    // The four parts are optional in the layout. Dropping the null handles here lets callers loop
    // without testing each one.
    std::vector parts{rankingUI, characterUI, ratingUI, chestUI};
    std::erase(parts, nullptr);
    return parts;
}

void GameResultRewardPopupUI::Initialize(const BasePopupInfo* settings)
{
    m_Info = Read<PopupInfo>(settings).value_or(PopupInfo());
    // Replaces any timers the caller sent. This has to precede the loop below, because each part
    // keeps its own copy of m_Info and reads the timers from that.
    m_Info.timers = timers;
    // The anchors are updated first so that the clip region saved next matches the panel's current
    // layout.
    rootPanel->UpdateAnchors();
    m_OriginalClipRegion = engine::RectAround(rootPanel->ClipCentre(), rootPanel->ClipSize());
    for (const Part& part : Parts())
        part->Initialize(m_Info);
    SetButtons();
    SetSmokeEffectScale();
}

void GameResultRewardPopupUI::SetButtons()
{
    exitButton->m_OnClick.Set({this, &GameResultRewardPopupUI::OnPressButton_GoLobby});
    exitButton->Object().SetActive(false);
}

// The effects are made for the design width, so scale them up to fill wider screens.
void GameResultRewardPopupUI::SetSmokeEffectScale()
{
    using engine::InterfaceRoot;
    // On a screen 1.5 times the design width, an x scale of 1 becomes 1.5, while y and z stay the
    // same. A factor of 1 or less is skipped, so the effects are not shrunk.
    const float widthFactor =
        InterfaceRoot::ScreenSizeFor(Object()).x / InterfaceRoot::StandardSize.x;
    if (widthFactor > 1)
        for (const auto& effect : {winEffectRoot, loseEffectRoot})
            effect->SetLocalScale(effect->LocalScale() * glm::vec3(widthFactor, 1, 1));
}

// --- the show ---

void GameResultRewardPopupUI::ShowUIInternal()
{
    ShowRoot();
    ShowLater(rankingUI, timers.showRankingDelay);
    ShowLater(characterUI, timers.showCharacterDelay);
    ShowLater(ratingUI, timers.ratingChangeDelay);
    ShowLater(chestUI, timers.showReward1Delay);
    Run(DeferUtil::AfterSeconds(timers.showLeagueChangePopupDelay,
                                [this] { ShowLeagueClassChangePopup(); }));
    Run(DeferUtil::AfterSeconds(timers.showExitButtonDelay,
                                [this] { exitButton->Object().SetActive(true); }));

    winEffectRoot->SetActive(m_Info.HasWon());
    loseEffectRoot->SetActive(!m_Info.HasWon());
}

void GameResultRewardPopupUI::ShowRoot()
{
    rootPanel->Object().SetActive(true);
    // The current offset is where the slide ends, so it must be read before the panel is moved
    // away. With an offset of 0 and a width of 800, the panel jumps to -800 and slides back to 0.
    const int open = rootPanel->GetAnchors().right.absolute;
    SetRootOffset(-int(m_OriginalClipRegion.width));
    m_RootTween = engine::TweenValue(
        *this, [this] { return rootPanel->GetAnchors().right.absolute; },
        [this](int offset) { SetRootOffset(offset); }, open, timers.showPopupDuration);
    m_RootTween.With(showPopupEase).WhenComplete([this] { m_IsShowing = false; });
}

void GameResultRewardPopupUI::SetRootOffset(int offset)
{
    engine::Anchors anchors = rootPanel->GetAnchors();
    anchors.right.absolute = offset;
    rootPanel->SetAnchors(anchors);
}

void GameResultRewardPopupUI::ShowLater(const Part& part, float seconds)
{
    // A part with StartClosed off is already visible and needs no timer. The lambda holds its own
    // copy of the handle, as it runs after this call has returned.
    if (part && part->StartClosed)
        Run(DeferUtil::AfterSeconds(seconds, [part] { part->ShowUI(); }));
}

void GameResultRewardPopupUI::ShowLeagueClassChangePopup()
{
    LeaguePromotionPopupUI::PopupInfo change;
    // Classes are compared rather than ratings, so a change within one class opens nothing. A drop
    // to another class opens the popup just as a rise does.
    change.prevLeagueClass = YxDataManager::Get().GetLeagueClassFromRating(m_Info.currentRating);
    change.newLeagueClass = YxDataManager::Get().GetLeagueClassFromRating(m_Info.newRating);
    if (change.newLeagueClass != change.prevLeagueClass)
        YxUIMgr::Get()->ShowPopup<LeaguePromotionPopupUI>(change);
}

// --- the end ---

bool GameResultRewardPopupUI::HandleBackButton()
{
    if (exitButton->Object().IsActive())
        OnPressButton_GoLobby();
    // Returned even while the exit button is hidden, so pressing back early doesn't leave the
    // race.
    return true;
}

void GameResultRewardPopupUI::OnPressButton_GoLobby()
{
    LeaveRaceForLobby();
}

void GameResultRewardPopupUI::PreClose()
{
    Super::PreClose();
    for (const Part& part : Parts())
        part->Close();
    // The slide is stopped before the offset is reset; otherwise its next step could move the
    // panel again.
    m_RootTween.Kill();
    SetRootOffset(0);
    rootPanel->SetClipRegion(engine::CentreOf(m_OriginalClipRegion),
                             engine::SizeOf(m_OriginalClipRegion));
}
}    // namespace game
