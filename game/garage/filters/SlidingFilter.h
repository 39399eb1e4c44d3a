// The pill above a list of cars or drivers. Folded, it names the filter that is on; a tap widens it
// and slides the filters' toggles in.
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
    void Reset();    // folded, at once

    void SetCurrentFilterLabel(const std::string& key);
    void ShowCurrentFilter();    // the caption of the toggle that is on, or nothing

protected:
    void OnCreate() override;

private:
    void OnPressSliding();
    void Slide(float x, float width, void (SlidingFilter::*onArrival)());
    void OnOpened() { m_SlidingState = eSlidingState::Open; }
    void OnFolded();

    engine::Handle<engine::Button> _btnSliding;
    engine::Handle<engine::SceneObject> _slidingTarget;    // holds the toggles
    engine::Handle<engine::Sprite> _slidingBGSprite;
    engine::Handle<engine::Sprite> m_Arrow;    // points where a tap moves the pill's end
    engine::Handle<UILocalizedLabel> currentFilterLabel;

    eSlidingState m_SlidingState = eSlidingState::None;
};
}    // namespace game
