/*
 * Sends sources through one effect slot that holds a reverb. SetPreset mutes the slot, loads the
 * effect and starts a countdown. Update runs the countdown and at its end unmutes the slot or
 * empties it. A slot of 0 marks a device without effects: SetPreset and Route then change nothing,
 * and no countdown starts.
 */
#include "engine/audio/OpenAlReverb.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/efx-presets.h>
#include <AL/efx.h>

namespace engine
{
namespace
{
EFXEAXREVERBPROPERTIES PropertiesOf(Reverb preset)
{
    switch (preset)
    {
    case Reverb::Tunnel:
        return EFX_REVERB_PRESET_DRIVING_TUNNEL;
    case Reverb::StoneCorridor:
        return EFX_REVERB_PRESET_STONECORRIDOR;
    case Reverb::Cave:
        return EFX_REVERB_PRESET_CAVE;
    case Reverb::Arena:
        return EFX_REVERB_PRESET_ARENA;
    case Reverb::Pipe:
    {
        // At its original gain, engines would be much louder inside than outside.
        EFXEAXREVERBPROPERTIES pipe = EFX_REVERB_PRESET_SEWERPIPE;
        // The preset macro is only an initializer, so the change needs a local copy.
        pipe.flGain *= 0.4f;
        return pipe;
    }
    default:
        return EFX_REVERB_PRESET_ROOM;
    }
}
}    // namespace

OpenAlReverb::OpenAlReverb(ALCdevice* device)
{
    if (!alcIsExtensionPresent(device, ALC_EXT_EFX_NAME))
        return;
    alGenAuxiliaryEffectSlots(1, &m_Slot);
    alGenEffects(1, &m_Effect);
    // Must come before any parameter is set, as the type decides which parameters the effect has.
    alEffecti(m_Effect, AL_EFFECT_TYPE, AL_EFFECT_REVERB);
}

OpenAlReverb::~OpenAlReverb()
{
    if (!m_Slot)
        return;
    alDeleteAuxiliaryEffectSlots(1, &m_Slot);
    alDeleteEffects(1, &m_Effect);
}

void OpenAlReverb::SetPreset(Reverb preset)
{
    if (!m_Slot)
        return;
    alAuxiliaryEffectSlotf(m_Slot, AL_EFFECTSLOT_GAIN, 0);
    // Another call during the countdown starts it again.
    m_MutedFramesLeft = 10;
    m_IsOn = preset != Reverb::Off;
    // The old effect stays in the muted slot until Update removes it.
    if (!m_IsOn)
        return;

    // The presets are made for the extended EAX reverb. This effect is the standard one, so only
    // the fields that it supports are copied.
    const EFXEAXREVERBPROPERTIES room = PropertiesOf(preset);
    for (const auto& [name, value] : {std::pair(AL_REVERB_DENSITY, room.flDensity),
                                      {AL_REVERB_DIFFUSION, room.flDiffusion},
                                      {AL_REVERB_GAIN, room.flGain},
                                      {AL_REVERB_GAINHF, room.flGainHF},
                                      {AL_REVERB_DECAY_TIME, room.flDecayTime},
                                      {AL_REVERB_DECAY_HFRATIO, room.flDecayHFRatio},
                                      {AL_REVERB_REFLECTIONS_GAIN, room.flReflectionsGain},
                                      {AL_REVERB_REFLECTIONS_DELAY, room.flReflectionsDelay},
                                      {AL_REVERB_LATE_REVERB_GAIN, room.flLateReverbGain},
                                      {AL_REVERB_LATE_REVERB_DELAY, room.flLateReverbDelay}})
        alEffectf(m_Effect, name, value);
    // The slot takes a copy of the effect's parameters, so the changes above aren't heard without
    // this call.
    alAuxiliaryEffectSloti(m_Slot, AL_EFFECTSLOT_EFFECT, static_cast<ALint>(m_Effect));
}

void OpenAlReverb::Update()
{
    // At 0 nothing is pending. From 10, nine calls return here and the tenth goes on, once for
    // each countdown.
    if (m_MutedFramesLeft == 0 || --m_MutedFramesLeft > 0)
        return;
    if (m_IsOn)
        alAuxiliaryEffectSlotf(m_Slot, AL_EFFECTSLOT_GAIN, 1);
    else
        alAuxiliaryEffectSloti(m_Slot, AL_EFFECTSLOT_EFFECT, AL_EFFECT_NULL);
}

void OpenAlReverb::Route(ALuint source, bool echoes) const
{
    // The 0 is the index of the send. Route uses just the first one, so a new routing replaces the
    // old.
    if (m_Slot)
        alSource3i(source, AL_AUXILIARY_SEND_FILTER,
                   echoes ? static_cast<ALint>(m_Slot) : AL_EFFECTSLOT_NULL, 0, AL_FILTER_NULL);
}
}    // namespace engine
