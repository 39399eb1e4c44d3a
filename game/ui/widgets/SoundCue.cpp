/*
 * Plays a due sound once, or drops it if effects are off then.
 */
#include "game/ui/widgets/SoundCue.h"

#include "game/settings/HbSettingManager.h"

namespace game
{
DESCRIBE(SoundCue)

void SoundCue::LateFrame(float)
{
    if (std::exchange(m_IsDue, false) && HbSettingManager::Get().EFFECT.IsOn())
        Play();
}
}    // namespace game
