// A screen with show and close animations, which also run while the game is paused.
//
// Plays the animations listed in `showTweens` and `closeTweens`, plus all others in the screen
// whose id is "Show" or "Close", such as those from Styles.json. Each animation's delay counts from
// the start of the previous animation.
#pragma once

#include "engine/tween/Sequence.h"
#include "game/ui/screens/BaseUI.h"

namespace game
{
class YxTweenAnimation;

class TweenableUI : public BaseUI
{
    COMPONENT(TweenableUI, BaseUI)

public:
    engine::CallbackList<> ShowCompleteListeners;    // called once, then removed

    void CheckContent(engine::FieldReader& file) const override;

protected:
    void OnCreate() override;
    void OnEnable() override;
    void Frame(float seconds) override;
    void OnDestroy() override;

    void ResetUI() override;
    void OnShowComplete() override;
    void DoClose() override;
    virtual void ShowUIInternal() {}    // called right after the show starts

private:
    using Animations = std::vector<engine::Handle<YxTweenAnimation>>;

    Animations Gather(Animations listed, std::string_view id) const;
    static engine::Sequence Build(const Animations& animations, engine::Callback<> onEnd);

    Animations showTweens;
    Animations closeTweens;
    engine::Sequence m_ShowSequence;
    engine::Sequence m_CloseSequence;
    bool m_IsInitializing = false;    // the show animation starts in the next frame
};
}    // namespace game
