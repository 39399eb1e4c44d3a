// The pill-shaped filter above a list of cars or drivers. Folded, it shows the active filter's
// name; a tap widens it and slides in the filter toggles.
#pragma once

#include "engine/widget/control/Button.h"
#include "engine/widget/picture/Sprite.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
DESCRIBED_ENUM(eSlidingState, None, Open, Opening, Fold, Folding)

class SlidingFilter : public engine::Component
{
    COMPONENT(SlidingFilter, engine::Component)

public:
    eSlidingState SlidingState() const { return m_SlidingState; }
    void Reset();    // folds the filter without animation

    void SetCurrentFilterLabel(const std::string& key);
    void ShowCurrentFilter();    // shows the caption of the toggle that is on, if any

protected:
    void OnCreate() override;

private:
    void OnSlideButtonPressed();
    void Slide(float x, float width, void (SlidingFilter::*onArrival)());
    void OnOpened() { m_SlidingState = eSlidingState::Open; }
    void OnFolded();

    engine::Handle<engine::Button> _btnSliding;
    engine::Handle<engine::SceneObject> _slidingTarget;    // contains the filter toggles
    engine::Handle<engine::Sprite> _slidingBGSprite;
    engine::Handle<engine::Sprite> m_Arrow;    // points in the direction of the next slide
    engine::Handle<UILocalizedLabel> currentFilterLabel;

    eSlidingState m_SlidingState = eSlidingState::None;
};
}    // namespace game
