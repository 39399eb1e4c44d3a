/*
 * Plays a short full-screen effect as a coroutine: the panel fades in, the background is switched
 * off first, and the image and the effect object follow. Every call to SetActive3rdBoostEffect
 * cancels the previous run before it decides whether to start a new one.
 */
#include "game/hud/pad/YxIngameUI3rdBoostScreenEffect.h"

#include "game/hud/pad/PadHelpers.h"

namespace game
{
DESCRIBE(YxIngameUI3rdBoostScreenEffect, panel_, spr_bg, spr_img, efffect_, fade_time,
         fade_keep_time, thumbnail_keep_time, Coroutine3rdBoostEffect)
REQUIRED(YxIngameUI3rdBoostScreenEffect, panel, spr_bg, spr_img, efffect)

void YxIngameUI3rdBoostScreenEffect::OnStart()
{
    panel_->SetAlpha(0);
    efffect_->SetActive(false);
}

void YxIngameUI3rdBoostScreenEffect::SetActive3rdBoostEffect(bool active)
{
    EaseAlpha(panel_->Object(), 0, 0, 0);    // replaces any running fade
    // A run that is still waiting would otherwise wake up later and hide the image of the new run.
    Stop(&YxIngameUI3rdBoostScreenEffect::Coroutine3rdBoostEffect);
    spr_img->Object().SetActive(active);
    if (!active || !Object().IsActiveInTree())
        return;
    spr_bg->SetEnabled(true);
    efffect_->SetActive(true);
    Start(&YxIngameUI3rdBoostScreenEffect::Coroutine3rdBoostEffect);
}

engine::Routine YxIngameUI3rdBoostScreenEffect::Coroutine3rdBoostEffect()
{
    EaseAlpha(panel_->Object(), 0, 1, fade_time);
    co_await engine::Seconds(fade_keep_time);
    spr_bg->SetEnabled(false);
    co_await engine::Seconds(thumbnail_keep_time);
    efffect_->SetActive(false);
    spr_img->Object().SetActive(false);
}
}    // namespace game
