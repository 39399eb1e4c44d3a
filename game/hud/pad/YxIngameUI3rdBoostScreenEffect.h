// Covers the screen for a moment when a level-3 boost is fired.
#pragma once

#include "engine/widget/Panel.h"
#include "engine/widget/picture/Sprite.h"

namespace game
{
class YxIngameUI3rdBoostScreenEffect : public engine::Component
{
    COMPONENT(YxIngameUI3rdBoostScreenEffect, engine::Component)

public:
    void SetActive3rdBoostEffect(bool active);

protected:
    void OnStart() override;

private:
    engine::Routine Coroutine3rdBoostEffect();

    engine::Handle<engine::Panel> panel_;
    engine::Handle<engine::Sprite> spr_bg;
    engine::Handle<engine::Sprite> spr_img;
    engine::Handle<engine::SceneObject> efffect_;
    float fade_time = 0;
    float fade_keep_time = 0;    // seconds from the start until the background disappears
    // Seconds that the image stays after the background has disappeared.
    float thumbnail_keep_time = 0;
};
}    // namespace game
