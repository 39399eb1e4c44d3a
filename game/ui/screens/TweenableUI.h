// A screen that comes and goes with an animation, also while the game is paused.
//
// Its animations are those that `showTweens` and `closeTweens` list, followed by those below it
// whose id is "Show" or "Close", as the styles bring them. Along each list the delays add up.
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
    engine::CallbackList<> ShowCompleteListeners;    // called once, then forgotten

    void CheckContent(engine::FieldReader& file) const override;

protected:
    void OnCreate() override;
    void OnEnable() override;
    void Frame(float seconds) override;
    void OnDestroy() override;

    void ResetUI() override;
    void OnShowComplete() override;
    void DoClose() override;
    virtual void ShowUIInternal() {}    // right after the show has started

private:
    using Animations = std::vector<engine::Handle<YxTweenAnimation>>;

    Animations Gather(Animations listed, std::string_view id) const;
    static engine::Sequence Build(const Animations& animations, engine::Callback<> atEnd);

    Animations showTweens;
    Animations closeTweens;
    engine::Sequence m_ShowSequence;
    engine::Sequence m_CloseSequence;
    bool m_IsInitializing = false;    // the next frame starts the show
};
}    // namespace game
