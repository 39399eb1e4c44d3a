/*
 * Fades a full-screen image to opaque or transparent and reports the end through a listener. The
 * FadeIn and FadeOut overloads lead to Fade, which first calls the listener of the fade it
 * replaces, then starts a tween and waits for it. OnCompleteFade calls the listener when the tween
 * finishes. m_FadeCompleteListener is emptied before each call, so a listener runs once.
 */
#include "game/ui/overlays/ScreenFader.h"

#include "game/ui/tweens/YxWidgetTweenShortcuts.h"

namespace game
{
using engine::Callback;
using engine::Routine;

DESCRIBE(ScreenFader, m_FadeImage)
REQUIRED(ScreenFader, m_FadeImage)

Routine ScreenFader::FadeIn(Callback<> listener)
{
    return FadeIn(DEFAULT_FADE_DURATION, DEFAULT_FADE_DELAY, std::move(listener));
}

Routine ScreenFader::FadeOut(Callback<> listener)
{
    return FadeOut(DEFAULT_FADE_DURATION, DEFAULT_FADE_DELAY, std::move(listener));
}

Routine ScreenFader::FadeIn(float duration, float delay, Callback<> listener)
{
    return Fade(FadeType::FadeIn, duration, delay, std::move(listener));
}

Routine ScreenFader::FadeOut(float duration, float delay, Callback<> listener)
{
    return Fade(FadeType::FadeOut, duration, delay, std::move(listener));
}

Routine ScreenFader::Fade(FadeType type, float duration, float delay, Callback<> listener)
{
    // The previous fade's listener can start another fade, whose listener must be called, too.
    while (m_FadeCompleteListener)
        std::exchange(m_FadeCompleteListener, {})();
    // Comes after the loop, so that a tween started by one of those listeners is stopped too.
    m_Tween.Kill();
    if (!m_FadeImage)
    {
        listener();
        co_return;
    }
    // Set before ProcessFade, which reads it to choose the target alpha.
    m_FadeType = type;
    m_FadeCompleteListener = std::move(listener);
    m_FadeImage->SetEnabled(true);
    m_Tween = ProcessFade(duration, delay);
    // Holds its own copy of the tween: m_Tween may refer to a later fade by the time this one is
    // over.
    const std::function<bool()> isOver = [tween = m_Tween] { return !tween; };
    co_await engine::Until(isOver);
}

engine::Tween ScreenFader::ProcessFade(float duration, float delay)
{
    const float alpha = m_FadeType == FadeType::FadeIn ? 1 : 0;
    return YxWidgetTweenShortcuts::Fade(*m_FadeImage, alpha, duration)
        .After(delay)
        .InRealTime()
        .WhenComplete({this, &ScreenFader::OnCompleteFade});
}

void ScreenFader::OnCompleteFade()
{
    const engine::Tween completed = m_Tween;
    std::exchange(m_FadeCompleteListener, {})();
    if (m_Tween == completed)    // otherwise the listener has started another fade
        m_FadeImage->SetEnabled(m_FadeType == FadeType::FadeIn);
}
}    // namespace game
