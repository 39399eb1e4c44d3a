// The marker of one rival close behind: the driver's face and the gap.
#pragma once

#include "engine/widget/Panel.h"
#include "engine/widget/picture/Sprite.h"
#include "engine/widget/text/Label.h"
#include "game/context/GameMode.h"

namespace game
{
class YxIngameUIRearNotificationInfo : public engine::Component
{
    COMPONENT(YxIngameUIRearNotificationInfo, engine::Component)

public:
    void SetProfile(int characterId);
    void SetTeamColor(DqTeamColor team);
    void SetDistance(float metres) { txt_distance->SetText(std::to_string(int(metres))); }

    engine::Handle<engine::Panel> panel;

private:
    engine::Handle<engine::Sprite> spr_profile_img;
    engine::Handle<engine::Label> txt_distance;
    engine::Handle<engine::Sprite> obj_red_team_bg, obj_blue_team_bg;
};
}    // namespace game
