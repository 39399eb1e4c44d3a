/*
 * Shakes the race camera when the local player's car enters the trigger; other cars that enter
 * have no effect on it.
 */
#include "game/triggers/zones/HbTriggerCameraShake.h"

#include "game/context/YxGameGlobals.h"
#include "game/triggers/CarContacts.h"

namespace game
{
DESCRIBE(HbTriggerCameraShake, m_ShakeDir, m_ShakeStr)

void HbTriggerCameraShake::OnTriggerEnter(engine::Collider& other)
{
    if (LocalCarOf(other))
        YxGameGlobals::Camera().Shake(m_ShakeStr, m_ShakeDir, m_ShakeDir);
}
}    // namespace game
