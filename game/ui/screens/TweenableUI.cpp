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

// Input stays off while a screen shows or closes.
void TweenableUI::CheckContent(engine::FieldReader& file) const
{
    for (const Animations& list : {Gather(showTweens, "Show"), Gather(closeTweens, "Close")})
        for (const auto& animation : list)
            if (animation->loops < 0)
                file.Complain("the animation of " + animation->Object().Name() +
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
            // One that stands before the screen is built already.
            animation->tween.Kept().Pause();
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
        // What is still hidden misses the show, and plays its part alone when it first appears.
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

engine::Sequence TweenableUI::Build(const Animations& animations, engine::Callback<> atEnd)
{
    if (animations.empty())
        return {};
    const engine::Sequence sequence = engine::Sequence::Make();
    for (const auto& animation : animations)
        if (animation)
            sequence.Join(animation->tween);
    sequence.Kept().InRealTime().WhenComplete(std::move(atEnd)).Pause();
    return sequence;
}

void TweenableUI::OnShowComplete()
{
    std::exchange(ShowCompleteListeners, {})();
    Super::OnShowComplete();
}

// What isn't seen has no need of an animation, whose end might fall into the next scene. An earlier
// close may have begun in the middle of a show: where that one started says nothing.
void TweenableUI::DoClose()
{
    if (!m_CloseSequence || !Object().IsActiveInTree())
        return Super::DoClose();
    m_IsInitializing = false;
    m_ShowSequence.Pause();
    m_CloseSequence.RestartFromHere();
}

// The show last: it leaves the screen as its next first picture must be.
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
