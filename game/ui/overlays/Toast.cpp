/*
 * Shows a short text on a background that fades in, stays and fades out, about 2.7 seconds in all.
 * YxToast loads one Toast and reuses it; each SetMessage restarts the ShowMessage routine, which
 * finally deactivates the object.
 */
#include "game/ui/overlays/Toast.h"

#include "game/ui/YxUIMgr.h"
#include "game/ui/tweens/YxWidgetTweenShortcuts.h"

namespace game
{
namespace
{
constexpr float BackgroundAlpha = 0.7f;
constexpr float FadeSeconds = 0.35f;
constexpr float ShownSeconds = 2;
}    // namespace

DESCRIBE(Toast, _background, _message, ShowMessage)
REQUIRED(Toast, _background, _message)

void Toast::SetMessage(const std::string& msg)
{
    Stop(&Toast::ShowMessage);
    // The fade is a tween of its own, so stopping the routine alone would not end it.
    engine::KillTweens(*_background);
    SetActive(true);
    Start(&Toast::ShowMessage, msg);
}

// Takes the text by value, because the routine goes on after the caller's string may be gone.
engine::Routine Toast::ShowMessage(std::string msg)
{
    _background->SetAlpha(0);
    _message->SetUntrustedText("");
    co_await engine::EndOfFrame();

    _message->SetUntrustedText(msg);
    _message->MakePixelPerfect();
    // Needs the new text in place to measure it: 200 by 30 at font size 20 gives a background of
    // 220 by 50 and a y of 25.
    _background->SetSize(_message->Size() + float(_message->FontSize()));
    _message->Object().SetLocalPosition({0, _background->Size().y / 2, 0});

    co_await FadeBackground(BackgroundAlpha);
    co_await engine::Seconds(ShownSeconds);
    co_await FadeBackground(0);
    SetActive(false);
}

engine::Routine Toast::FadeBackground(float alpha)
{
    const engine::Tween fade = YxWidgetTweenShortcuts::Fade(*_background, alpha, FadeSeconds);
    while (fade)
        co_await engine::NextFrame();
}

void YxToast::Show(const std::string& message)
{
    // A toast already marked for destruction counts as missing and is loaded anew.
    const bool isLoaded = _toastRes && !_toastRes->Object().IsMarkedForDestruction();
    if (!isLoaded && YxUIMgr::Get())
        _toastRes = YxUIMgr::Get()->LoadUI<Toast>("UI_Prefabs/Common/Toast", YxUILayer::System);
    if (_toastRes)
        _toastRes->SetMessage(message);
}
}    // namespace game
