/*
 * Attaches the item to its user's car, waits out the ride and calls EndRide.
 */
#include "game/patterns/families/Carrier.h"

#include "game/patterns/Steps.h"

namespace game
{
DESCRIBE(Carrier, m_RideTime, m_AnimThrow, m_TurnsWithUser)

engine::Routine Carrier::THROW_STATE()
{
    AttachFromVehicle(Object());
    m_FirstRotation = Object().Rotation();
    const float seconds =
        m_AnimThrow.empty() ? m_RideTime : PlayClip(m_AnimThrow, engine::ClipPlayer::StandardFade);
    if (seconds > 0)
        co_await RaceSeconds(seconds);
    EndRide();
}

void Carrier::LateFrame(float seconds)
{
    // An attached item would turn with the car, so its first rotation is restored each frame while
    // the ride lasts.
    if (!m_TurnsWithUser && CurrentState() == State::THROW)
        Object().SetRotation(m_FirstRotation);
}
}    // namespace game
