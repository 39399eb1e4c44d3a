/*
 * Sets the parts of a marker that stay the same during the race; the strip that owns the marker
 * updates the distance separately.
 */
#include "game/hud/rivals/YxIngameUIRearNotificationInfo.h"

#include "game/results/ProfileIcon.h"

namespace game
{
DESCRIBE(YxIngameUIRearNotificationInfo, panel, spr_profile_img, txt_distance, obj_red_team_bg,
         obj_blue_team_bg)
REQUIRED(YxIngameUIRearNotificationInfo, panel, spr_profile_img, txt_distance, obj_red_team_bg,
         obj_blue_team_bg)

void YxIngameUIRearNotificationInfo::SetProfile(int characterId)
{
    ShowProfileIcon(*spr_profile_img, characterId);
}

void YxIngameUIRearNotificationInfo::SetTeamColor(DqTeamColor team)
{
    // Both are set on every call, so at most one background shows, and none for a driver without a
    // team.
    obj_red_team_bg->SetEnabled(team == DqTeamColor::RED);
    obj_blue_team_bg->SetEnabled(team == DqTeamColor::BLUE);
}
}    // namespace game
