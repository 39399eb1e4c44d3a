/*
 * Slides the filter open and shut as a small state machine. A press leads from Fold to Opening or
 * from Open to Folding, and the end of the slide completes the step in OnOpened or OnFolded.
 * Presses during a slide match neither case and are ignored. Reset folds the filter from any
 * state; OnCreate needs it to leave the state None, in which presses do nothing.
 */
#include "game/garage/filters/SlidingFilter.h"

#include "engine/tween/ObjectTweens.h"
#include "engine/widget/control/Toggle.h"
#include "game/ui/tweens/YxWidgetTweenShortcuts.h"

namespace game
{
namespace
{
// The local x of the toggles when folded. Opening moves them from here to 0 while the background
// widens from 236 to 664.
constexpr float FoldedX = 790;
constexpr float FoldedWidth = 236;
constexpr float OpenWidth = 664;
constexpr float PillHeight = 48;
constexpr float SlideSeconds = 0.3f;
}    // namespace

DESCRIBE(SlidingFilter, _btnSliding, _slidingTarget, _slidingBGSprite, m_Arrow, currentFilterLabel)
REQUIRED(SlidingFilter, _btnSliding, _slidingTarget, _slidingBGSprite, m_Arrow, currentFilterLabel)

void SlidingFilter::OnCreate()
{
    _btnSliding->m_OnClick.Set({this, &SlidingFilter::OnSlideButtonPressed});
    Reset();
}

void SlidingFilter::Reset()
{
    // A slide still in progress would go on moving the parts away from the folded layout set
    // below.
    engine::KillTweens(*_slidingTarget);
    engine::KillTweens(*_slidingBGSprite);
    _slidingTarget->SetLocalPosition({FoldedX, 0, 0});
    _slidingBGSprite->SetSize({FoldedWidth, PillHeight});
    OnFolded();
}

void SlidingFilter::OnSlideButtonPressed()
{
    if (m_SlidingState == eSlidingState::Fold)
    {
        m_SlidingState = eSlidingState::Opening;
        // Hidden as soon as the opening starts, but shown again only when the folding has ended,
        // in OnFolded.
        currentFilterLabel->Object().SetActive(false);
        m_Arrow->SetFlip(engine::Flip::Horizontally);
        Slide(0, OpenWidth, &SlidingFilter::OnOpened);
    }
    else if (m_SlidingState == eSlidingState::Open)
    {
        m_SlidingState = eSlidingState::Folding;
        Slide(FoldedX, FoldedWidth, &SlidingFilter::OnFolded);
    }
}

void SlidingFilter::Slide(float x, float width, void (SlidingFilter::*onArrival)())
{
    // Both tweens have the same duration and easing, so background and toggles move in step. Only
    // the second one reports the arrival, so that onArrival runs once per slide.
    YxWidgetTweenShortcuts::SizeDelta(*_slidingBGSprite, {width, PillHeight}, SlideSeconds)
        .With(engine::Ease::Linear);
    engine::MoveLocallyTo(*_slidingTarget, {x, 0, 0}, SlideSeconds)
        .With(engine::Ease::Linear)
        .WhenComplete({this, onArrival});
}

void SlidingFilter::OnFolded()
{
    m_SlidingState = eSlidingState::Fold;
    m_Arrow->SetFlip(engine::Flip::None);
    currentFilterLabel->Object().SetActive(true);
    ShowCurrentFilter();
}

void SlidingFilter::SetCurrentFilterLabel(const std::string& key)
{
    currentFilterLabel->SetRawText("");
    currentFilterLabel->SetText(key);
}

void SlidingFilter::ShowCurrentFilter()
{
    const UILocalizedLabel* caption = nullptr;
    // If several toggles are on, the last one found decides the caption.
    for (const engine::Toggle* const toggle : _slidingTarget->GetAllInSubtree<engine::Toggle>())
        if (toggle->IsOn())
            caption = toggle->Object().GetInSubtree<UILocalizedLabel>();
    SetCurrentFilterLabel(caption ? caption->m_LocalizedKey : "");
}
}    // namespace game
