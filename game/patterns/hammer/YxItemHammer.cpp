/*
 * Picks one victim and launches a hammer at it. On the user's device, SetListVehicleTarget puts
 * the victim into both the packet and the target list, and DelayedThrow reads the list later. A
 * throw that comes over the network already names its target and goes through ExecuteByNetwork.
 * Both paths meet in ThrowAt.
 */
#include "game/patterns/hammer/YxItemHammer.h"

#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/patterns/hammer/YxPatternHammer.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxItemHammer, m_PrefabHammer, m_PrefabHammerUpgrade)

ThrownItem::Traits YxItemHammer::ThrowTraits() const
{
    return {.gesture = Gesture::Forward,
            .delay = BaseThrowInterval(),
            .sound = SOUND_FX::HAMMER_USE,
            .upgradedSound = SOUND_FX::HAMMER_UP_USE,
            .playsSoundBeforeDelay = true};
}

YxVehicleBase* YxItemHammer::NextOpponentAhead() const
{
    const YxVehicleBase& user = *FromVehicle();
    const bool hasTeams = YxGameGlobals::m_ScriptGM && YxGameGlobals::m_ScriptGM->IsTeamMode();
    // The search is given the place just ahead of the user: a user ranked third asks for rank 2.
    return GetEnemyFromOnRaceRank(user.m_Progress->m_RankOnRace - 1,
                                  hasTeams ? user.m_Team : DqTeamColor::NONE);
}

// If nobody is ahead, the packet names the user as the target. Without a target, the other devices
// would pick one themselves.
const CarList& YxItemHammer::SetListVehicleTarget()
{
    ThrownItem::SetListVehicleTarget();
    if (!m_IsNetReceive && PacketSkillUse() && FromVehicle())
    {
        YxVehicleBase* const victim = NextOpponentAhead();
        m_ListVehicleTarget = {victim ? victim : FromVehicle()};
        Packet_SkillUse use = *PacketSkillUse();
        // The list and the packet must name the same car, or the devices would show different
        // victims.
        use.m_TargetInfo.front().TargetSlotID = uint8_t(m_ListVehicleTarget.front()->m_PlayerSlot);
        SetPacketSkillUse(std::move(use));
    }
    return m_ListVehicleTarget;
}

void YxItemHammer::DelayedThrow()
{
    YxVehicleBase& user = *FromVehicle();
    // With an empty list the victim is picked only now. A listed car that InRace rejects isn't
    // replaced by another.
    YxVehicleBase* const victim =
        m_ListVehicleTarget.empty() ? NextOpponentAhead() : InRace(m_ListVehicleTarget.front());
    // The user as victim means that nobody was ahead, so the failure message is shown instead.
    if (victim && victim != &user)
        ThrowAt(user, *victim, 0);
    else
        Perform(CoroutineDelayedFailMessage());
}

void YxItemHammer::ExecuteByNetwork(YxVehicleBase* from, YxVehicleBase* target,
                                    std::span<const float> itemParameters)
{
    // Two values are needed because index 1 is read.
    if (from && target && HasEnoughValues(*this, itemParameters, 2))
        ThrowAt(*from, *target, itemParameters[1]);
    ClearWhenDone();
}

void YxItemHammer::ThrowAt(YxVehicleBase& user, YxVehicleBase& target,
                           float extraSpeedFraction) const
{
    YxPatternHammer::Throw(m_Upgraded ? m_PrefabHammerUpgrade : m_PrefabHammer, *this, user, target,
                           extraSpeedFraction);
    if (YxGameGlobals::m_ScriptGM)
        YxGameGlobals::m_ScriptGM->PopupHelpMessageOnTeamMode(target.m_PlayerSlot);
}
}    // namespace game
