/*
 * Adds the dragon's look and ending to the common rush. Vanish switches everything off, and
 * DISAPEAR_STATE then restarts the optional effects as a closing cloud.
 */
#include "game/patterns/rush/YxPatternDragonRush.h"

#include "game/core/scene/Effects.h"
#include "game/patterns/Steps.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxPatternDragonRush, m_MeshDragon, m_AnimForward)

bool YxPatternDragonRush::IsComplete() const
{
    return Needs(m_MeshDragon, "m_MeshDragon") && NeedsClip(m_AnimForward);
}

void YxPatternDragonRush::Appear(YxVehicleBase& car)
{
    RestartEffects(m_ArrayOptionalEffect);
    PlayClip(m_AnimForward);
}

void YxPatternDragonRush::Vanish()
{
    SwitchEffect(m_MeshDragon, false);
    PSObjectActive(m_ArrayOptionalEffect, false);
}

engine::Routine YxPatternDragonRush::DISAPEAR_STATE()
{
    Vanish();
    RestartEffects(m_ArrayOptionalEffect);
    StopPatternSound(SOUND_FX::DRAGON_FLY);
    PlayEndSound();
    RestoreDriverAndCamera();
    ShowCarAgain();
    // The car is released before the wait, so it doesn't have to stay until the cloud has faded.
    ReleaseCar();
    co_await engine::Seconds(m_PostChangeTime);
    Leave();
}
}    // namespace game
