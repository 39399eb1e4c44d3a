#include "engine/audio/AudioReverbFilter.h"

namespace engine
{
DESCRIBE(AudioReverbFilter, m_Preset)

void AudioReverbFilter::SetPreset(Reverb preset)
{
    m_Preset = preset;
    if (IsRunning())
        AudioDevice::Get().SetReverb(preset);
}
}    // namespace engine
