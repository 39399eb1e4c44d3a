// Covers and uncovers the whole screen, even while the game is paused. A fade is a routine to
// await; it ends when the fade completes or when another fade replaces it:
//
//     co_await ScreenFader::Get()->FadeIn();
#pragma once

#include "engine/tween/Tween.h"
#include "engine/widget/picture/TextureWidget.h"

namespace game
{
class ScreenFader : public engine::Component
{
    COMPONENT(ScreenFader, engine::Component)

public:
    enum class FadeType
    {
        FadeIn,    // covers the screen
        FadeOut
    };
    static constexpr float DEFAULT_FADE_DURATION = 0.5f;    // seconds
    static constexpr float DEFAULT_FADE_DELAY = 0;

    static ScreenFader* Get() { return s_Instance.Get(); }    // the latest fader; can be null
    static void Destroy() { s_Instance = nullptr; }

    // `listener` is called once, when the fade completes or is replaced.
    engine::Routine FadeIn(engine::Callback<> listener = {});
    engine::Routine FadeOut(engine::Callback<> listener = {});
    engine::Routine FadeIn(float duration, float delay, engine::Callback<> listener = {});
    engine::Routine FadeOut(float duration, float delay, engine::Callback<> listener = {});
    engine::Routine Fade(FadeType type, float duration, float delay, engine::Callback<> listener);

    bool IsFading() const { return bool(m_Tween); }

protected:
    void OnCreate() override { s_Instance = this; }

private:
    engine::Tween ProcessFade(float duration, float delay);
    void OnCompleteFade();

    inline static engine::Handle<ScreenFader> s_Instance;

    engine::Handle<engine::TextureWidget> m_FadeImage;
    FadeType m_FadeType = FadeType::FadeIn;
    engine::Callback<> m_FadeCompleteListener;
    engine::Tween m_Tween;
};
}    // namespace game
