/*
 * Fills an entry of the attack feed with the struck driver's looks, and animates it between two
 * poses. The feed calls Set once after creating the entry, then Slide when the entry comes in and
 * again when it leaves.
 */
#include "game/hud/rivals/YxIngameUIAttackStateContain.h"

#include "engine/widget/tweeners/WidgetTweeners.h"
#include "game/hud/rivals/DriverLooks.h"
#include "game/results/ProfileIcon.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxIngameUIAttackStateContain, UserName, ItemIcon, ProfileTeam, ProfileTeamBG, TeamBG,
         ArrColorTeam)
REQUIRED(YxIngameUIAttackStateContain, ProfileTeam, ProfileTeamBG, TeamBG)

void YxIngameUIAttackStateContain::Set(const YxVehicleBase& struck, const std::string& itemIcon)
{
    ProfileTeamBG->SetSpriteName("Img_Profile_" + TeamSuffix(struck.m_Team));
    TeamBG->SetSpriteName("Slot_RankBox_" + TeamSuffix(struck.m_Team));
    ShowProfileIcon(*ProfileTeam, struck.m_AvatarTopID);
    if (ItemIcon)
        ItemIcon->SetSpriteName(itemIcon);
    if (!UserName)
        return;
    UserName->SetUntrustedText(struck.m_NickName);
    UserName->SetColour(ColourOfTeam(ArrColorTeam, struck.m_Team));
}

// Both ends must have the same type, because Value is deduced from them: a vector for position and
// scale, a float for alpha.
template <class Kind, class Value>
static void RunTweener(engine::SceneObject& object, Value from, Value to, float seconds)
{
    Kind& tweener = engine::Tweener::Prepare<Kind>(object, seconds);
    tweener.from = from;
    tweener.to = to;
    tweener.Launch();
}

// The three tweeners get the same duration and start together, so position, scale and alpha reach
// their ends at the same time.
void YxIngameUIAttackStateContain::Slide(const Pose& from, const Pose& to, float seconds)
{
    Object().SetActive(true);
    RunTweener<engine::PositionTweener>(Object(), from.position, to.position, seconds);
    RunTweener<engine::ScaleTweener>(Object(), from.scale, to.scale, seconds);
    RunTweener<engine::AlphaTweener>(Object(), from.alpha, to.alpha, seconds);
}
}    // namespace game
