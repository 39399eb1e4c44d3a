// Adds reverb to short sounds while it is enabled, unless their source bypasses it. Music stays
// dry.
#pragma once

#include "engine/audio/AudioDevice.h"
#include "engine/object/SceneObject.h"

namespace engine
{
class AudioReverbFilter : public Component
{
    COMPONENT(AudioReverbFilter, Component)

public:
    Reverb Preset() const { return m_Preset; }
    void SetPreset(Reverb preset);

protected:
    void OnEnable() override { AudioDevice::Get().SetReverb(m_Preset); }
    void OnDisable() override { AudioDevice::Get().SetReverb(Reverb::Off); }

private:
    Reverb m_Preset = Reverb::Off;
};
}    // namespace engine
