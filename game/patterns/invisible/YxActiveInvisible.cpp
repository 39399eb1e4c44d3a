/*
 * Makes the user's car fade and marks it as invisible for a limited time. Local use and network
 * use both end in Vanish, which holds the flag and starts the visual fade.
 */
#include "game/patterns/invisible/YxActiveInvisible.h"

#include "game/context/YxGameGlobals.h"
#include "game/core/logs/YxLog.h"
#include "game/patterns/Steps.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxActiveInvisible)

void YxActiveInvisible::SpawnPatterns()
{
    // A second use while the user is still invisible does nothing, not even play the sound.
    if (FromVehicle()->m_Effects.m_bIsInvisible)
        return;
    PlayForUser(SOUND_FX::GUARD);
    Perform(Vanish(0, true));
}

void YxActiveInvisible::ExecuteByNetwork(YxVehicleBase* from, YxVehicleBase* target,
                                         std::span<const float> itemParameters)
{
    YxLog::Nor("YxActiveInvisible: thrown by the network");
    if (from && HasEnoughValues(*this, itemParameters, 1))
    {
        SetFromVehicle(from);
        const YxVehicleBase* const player = YxGameGlobals::GetVehicleLOCAL();
        // Without a local player nobody counts as a teammate, so the car fades completely.
        Perform(Vanish(itemParameters[0], player && IsSameTeam(*from, *player)));
    }
    ClearWhenDone();
}

// The car's visuals do the fading. m_bIsInvisible is set here, so that the rules also apply without
// graphics.
engine::Routine YxActiveInvisible::Vanish(float seconds, bool staysVisible)
{
    YxVehicleBase& user = *FromVehicle();
    const float fade = staysVisible ? m_fTimeApplyHalfAlpha : m_fTimeApplyZeroAlpha;
    user.m_Effects.m_fInvisibleDuration = seconds;
    // The hold lives in the coroutine, so the flag is released when the routine ends.
    const engine::Hold hidden = user.m_Effects.m_bIsInvisible.Take();
    staysVisible ? user.Looks().ApplyHalfTransparency(fade) : user.Looks().ApplyTransparency(fade);
    // With 4 s requested this is 0.5 + 4 + 0.5 = 5 s, unless m_DeadTime is shorter.
    co_await engine::Seconds(std::min(fade + seconds + m_fTimeRollbackAlpha, m_DeadTime));
}
}    // namespace game
