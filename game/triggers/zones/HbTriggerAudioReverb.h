// A tunnel or a hall: sounds echo while the player's car is inside.
#pragma once

#include "engine/audio/AudioReverbFilter.h"

namespace game
{
class HbTriggerAudioReverb : public engine::Component
{
    COMPONENT(HbTriggerAudioReverb, engine::Component)

protected:
    void OnTriggerStay(engine::Collider& other) override;
    void OnTriggerExit(engine::Collider& other) override;

private:
    engine::Reverb m_ReverbeType = engine::Reverb::Tunnel;
};
}    // namespace game
