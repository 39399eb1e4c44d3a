#include "game/ui/screens/TweenableUI.h"

#include "game/ui/tweens/YxTweenAnimation.h"

namespace game
{
DESCRIBE(TweenableUI, showTweens, closeTweens)

TweenableUI::Animations TweenableUI::Gather(Animations listed, std::string_view id) const
{
    std::erase(listed, nullptr);
    for (YxTweenAnimation* const animation :
         Object().GetAllInSubtree<YxTweenAnimation>(engine::Search::WithInactive))
        if (animation->id == id && animation->Object().GetAtOrAbove<TweenableUI>() == this &&
            std::find(listed.begin(), listed.end(), animation) == listed.end())
            listed.emplace_back(animation);
    return listed;
}

// Reports endless animations. They play only once, because input stays off until a screen's
// animation has ended.
void TweenableUI::CheckContent(engine::FieldReader& file) const
{
    for (const Animations& list : {Gather(showTweens, "Show"), Gather(closeTweens, "Close")})
        for (const auto& animation : list)
            if (animation->loops < 0)
                file.ReportProblem("the animation of " + animation->Object().Name() +
                                   " has no end, it plays once");
}

void TweenableUI::OnCreate()
{
    Super::OnCreate();
    showTweens = Gather(showTweens, "Show");
    closeTweens = Gather(closeTweens, "Close");
    for (const Animations* list : {&showTweens, &closeTweens})
        for (const auto& animation : *list)
        {
            animation->autoPlay = false;
            animation->autoKill = false;
            // Pauses animations that have already started.
            animation->tween.Persistent().Pause();
        }
}

void TweenableUI::OnEnable()
{
    m_IsInitializing = true;
    m_IsShowing = true;
}

void TweenableUI::Frame(float)
{
    if (!std::exchange(m_IsInitializing, false))
        return;
    if (!m_ShowSequence)
    {
        m_ShowSequence = Build(showTweens, {this, &TweenableUI::OnShowComplete});
        // Objects that are still hidden have no tween yet, and miss the show animation. Their
        // animation plays when they first appear.
        for (const auto& animation : showTweens)
            if (animation && !animation->tween)
                animation->autoPlay = animation->isIndependentUpdate = true;
    }
    if (m_ShowSequence)
        m_ShowSequence.Restart();
    else
        OnShowComplete();
    if (!m_CloseSequence)
        m_CloseSequence = Build(closeTweens, {this, &TweenableUI::OnCloseComplete});
    ShowUIInternal();
}

engine::Sequence TweenableUI::Build(const Animations& animations, engine::Callback<> onEnd)
{
    if (animations.empty())
        return {};
    const engine::Sequence sequence = engine::Sequence::Make();
    for (const auto& animation : animations)
        if (animation)
            sequence.Join(animation->tween);
    sequence.Persistent().InRealTime().WhenComplete(std::move(onEnd)).Pause();
    return sequence;
}

void TweenableUI::OnShowComplete()
{
    std::exchange(ShowCompleteListeners, {})();
    Super::OnShowComplete();
}

// A hidden screen closes immediately, because its animation might only end in the next scene.
// RestartFromHere starts from the current pose, because the stored one may be from the middle of a
// show animation.
void TweenableUI::DoClose()
{
    if (!m_CloseSequence || !Object().IsActiveInTree())
        return Super::DoClose();
    m_IsInitializing = false;
    m_ShowSequence.Pause();
    m_CloseSequence.RestartFromHere();
}

// Rewinds the show animation last, so that the screen is ready to be shown again.
void TweenableUI::ResetUI()
{
    Super::ResetUI();
    m_IsInitializing = false;
    m_CloseSequence.Rewind();
    m_ShowSequence.Rewind();
}

void TweenableUI::OnDestroy()
{
    m_ShowSequence.Kill();
    m_CloseSequence.Kill();
    Super::OnDestroy();
}
}    // namespace game
