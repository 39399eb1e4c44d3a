/*
 * Owns the OpenAL device and context, and reuses sources. A source goes from TakeSource to a
 * voice, through ReleaseSource into the fading list, and from there, after a few calls of Update,
 * into the free list. Buffers are shared by the voices of a sound and deleted after the sound
 * itself is destroyed.
 */
#include "engine/audio/OpenAlOutput.h"

namespace engine
{
std::shared_ptr<OpenAlOutput> OpenAlOutput::Open(ALCdevice* device, const ALCint* contextAttributes)
{
    if (!device)
        return nullptr;
    std::shared_ptr<OpenAlOutput> output(new OpenAlOutput);
    // Stored first, so that the destructor closes the device if a later step fails.
    output->m_Device = device;
    output->m_Context = alcCreateContext(device, contextAttributes);
    if (!output->m_Context || !alcMakeContextCurrent(output->m_Context))
        return nullptr;
    alDistanceModel(AL_NONE);    // AudioSource handles distances
    output->m_ReverbEffect = std::make_unique<OpenAlReverb>(device);
    return output;
}

OpenAlOutput::~OpenAlOutput()
{
    if (m_Context)
    {
        // Sources go before buffers and the reverb, as OpenAL refuses to delete what a source
        // still uses. No voice holds a source by now, since voices own the output.
        for (Fading& each : m_FadingSources)
            RecycleSource(each);
        alDeleteSources(static_cast<ALsizei>(m_FreeSources.size()), m_FreeSources.data());
        for (const auto& [sound, buffer] : m_Buffers)
            alDeleteBuffers(1, &buffer.name);
        m_ReverbEffect.reset();
        alcMakeContextCurrent(nullptr);
        alcDestroyContext(m_Context);
    }
    alcCloseDevice(m_Device);
}

ALuint OpenAlOutput::TakeSource()
{
    ALuint source = 0;
    if (!m_FreeSources.empty())
    {
        source = m_FreeSources.back();
        m_FreeSources.pop_back();
        return source;
    }
    alGenSources(1, &source);
    if (alGetError() != AL_NO_ERROR)
        return 0;
    // Recycling doesn't reset this, so only new sources need it.
    alSourcei(source, AL_SOURCE_RELATIVE, AL_TRUE);
    return source;
}

void OpenAlOutput::ReleaseSource(ALuint source, std::shared_ptr<const void> kept)
{
    constexpr int FramesToFade = 5;    // more than OpenAL mixes ahead
    alSourcef(source, AL_GAIN, 0);
    // The count goes 4, 3, 2, 1, 0, so the fifth Update from now recycles the source.
    m_FadingSources.push_back({source, std::move(kept), FramesToFade});
}

ALuint OpenAlOutput::FindOrCreateBuffer(const std::shared_ptr<const Sound>& sound)
{
    // A new entry has an empty `sound` and the name 0, so it fails the check below and gets a
    // buffer.
    Buffer& buffer = m_Buffers[sound.get()];
    if (buffer.sound.lock() == sound)
        return buffer.name;
    if (buffer.name)    // left by a destroyed sound at the same address
        alDeleteBuffers(1, &buffer.name);
    alGenBuffers(1, &buffer.name);
    alBufferData(buffer.name, Format(sound->Channels()), sound->Samples().data(),
                 static_cast<ALsizei>(sound->Samples().size() * sizeof(int16_t)), sound->Rate());
    buffer.sound = sound;
    return buffer.name;
}

void OpenAlOutput::RecycleSource(Fading& fading)
{
    fading.kept.reset();    // ends a stream before its source is reused
    alSourceStop(fading.source);
    // Only works on a stopped source. It frees the buffer for deletion and also empties a stream's
    // queue.
    alSourcei(fading.source, AL_BUFFER, 0);
    alSourcei(fading.source, AL_LOOPING, AL_FALSE);
    m_FreeSources.push_back(fading.source);
}

void OpenAlOutput::Update()
{
    m_ReverbEffect->Update();
    std::erase_if(m_FadingSources,
                  [this](Fading& each)
                  {
                      if (--each.frames > 0)
                          return false;
                      RecycleSource(each);
                      return true;
                  });
    // Comes after the fades, which may have dropped the last reference to a sound and detached its
    // buffer just now.
    std::erase_if(m_Buffers,
                  [](const auto& each)
                  {
                      const bool isGone = each.second.sound.expired();
                      if (isGone)
                          alDeleteBuffers(1, &each.second.name);
                      return isGone;
                  });
}
}    // namespace engine
