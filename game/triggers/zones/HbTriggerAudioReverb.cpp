#include "game/triggers/zones/HbTriggerAudioReverb.h"

#include "game/context/YxGameGlobals.h"
#include "game/triggers/CarContacts.h"

namespace game
{
DESCRIBE(HbTriggerAudioReverb, m_ReverbeType)

namespace
{
// Returns the race camera's filter, or null if it has none or `other` isn't the local player's car.
engine::AudioReverbFilter* FilterFor(const engine::Collider& other)
{
    const engine::Component* const camera = YxGameGlobals::Camera().AsComponent();
    return camera && LocalCarOf(other) ? camera->Get<engine::AudioReverbFilter>() : nullptr;
}
}    // namespace

void HbTriggerAudioReverb::OnTriggerStay(engine::Collider& other)
{
    if (engine::AudioReverbFilter* const filter = FilterFor(other); filter && !filter->IsEnabled())
    {
        filter->SetPreset(m_ReverbeType);
        filter->SetEnabled(true);
    }
}

void HbTriggerAudioReverb::OnTriggerExit(engine::Collider& other)
{
    if (engine::AudioReverbFilter* const filter = FilterFor(other); filter && filter->IsEnabled())
    {
        filter->SetEnabled(false);
        filter->SetPreset(engine::Reverb::Off);
    }
}
}    // namespace game
