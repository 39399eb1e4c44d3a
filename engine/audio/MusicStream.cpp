#include "engine/audio/MusicStream.h"

#include "engine/audio/OpenAlOutput.h"

#include <chrono>

namespace engine
{
constexpr size_t BufferCount = 4;
constexpr size_t SamplesInPiece = 8192;    // per channel; four pieces last for 0.7 s

MusicStream::MusicStream(ALuint source, std::shared_ptr<const Sound> sound, bool isLoop)
    : m_Source(source),
      m_Sound(std::move(sound)),
      m_Reader(OggReader::Open(m_Sound->File())),
      m_DecodedSamples(SamplesInPiece * static_cast<size_t>(m_Sound->Channels())),
      m_FreeBuffers(BufferCount),
      m_IsLoop(isLoop)
{
    alGenBuffers(BufferCount, m_FreeBuffers.data());
    m_Thread = std::thread([this] { Run(); });
}

MusicStream::~MusicStream()
{
    {
        const std::lock_guard lock(m_Mutex);
        m_IsStopping = true;
    }
    m_Wake.notify_one();
    m_Thread.join();
    alSourceStop(m_Source);
    alSourcei(m_Source, AL_BUFFER, 0);
    for (const auto& [buffer, start] : m_QueuedBuffers)
        m_FreeBuffers.push_back(buffer);
    alDeleteBuffers(static_cast<ALsizei>(m_FreeBuffers.size()), m_FreeBuffers.data());
}

void MusicStream::Run()
{
    std::unique_lock lock(m_Mutex);
    while (!m_IsStopping)
    {
        ReclaimPlayedBuffers();
        while (!m_FreeBuffers.empty() && !m_IsDecoded && !m_IsStopping && !m_JumpTarget)
        {
            const bool isLoop = m_IsLoop;
            lock.unlock();
            const size_t count = Decode(isLoop);
            lock.lock();
            Queue(count);
        }
        KeepPlaying();
        m_Wake.wait_for(lock, std::chrono::milliseconds(50),
                        [this] { return m_IsStopping || m_JumpTarget; });
    }
}

void MusicStream::ReclaimPlayedBuffers()
{
    if (m_JumpTarget)
        alSourceStop(m_Source);    // marks all buffers as played
    ALint playedCount = 0;
    alGetSourcei(m_Source, AL_BUFFERS_PROCESSED, &playedCount);
    for (; playedCount > 0 && !m_QueuedBuffers.empty(); --playedCount)
    {
        ALuint buffer = 0;
        alSourceUnqueueBuffers(m_Source, 1, &buffer);
        m_FreeBuffers.push_back(buffer);
        m_QueuedBuffers.pop_front();
    }
    if (!m_JumpTarget)
        return;
    m_Reader->Seek(*m_JumpTarget);
    m_Position = *m_JumpTarget;
    m_JumpTarget.reset();
    m_IsDecoded = false;
    m_HasEnded = false;
}

// Fills m_DecodedSamples, continuing at the start if the sound loops. Returns the number of samples
// decoded, over all channels. At the end of the sound, they may not fill the buffer.
size_t MusicStream::Decode(bool isLoop)
{
    size_t filled = m_Reader->Read(m_DecodedSamples.data(), m_DecodedSamples.size());
    while (isLoop && filled < m_DecodedSamples.size())
    {
        m_Reader->Seek(0);
        const size_t readCount =
            m_Reader->Read(m_DecodedSamples.data() + filled, m_DecodedSamples.size() - filled);
        if (readCount == 0)
            break;
        filled += readCount;
    }
    return filled;
}

void MusicStream::Queue(size_t count)
{
    m_IsDecoded = count < m_DecodedSamples.size();
    if (count == 0)
        return;
    const ALuint buffer = m_FreeBuffers.back();
    m_FreeBuffers.pop_back();
    alBufferData(buffer, OpenAlOutput::Format(m_Sound->Channels()), m_DecodedSamples.data(),
                 static_cast<ALsizei>(count * sizeof(int16_t)), m_Sound->Rate());
    alSourceQueueBuffers(m_Source, 1, &buffer);
    m_QueuedBuffers.emplace_back(buffer, m_Position);
    m_Position = (m_Position + int64_t(count) / m_Sound->Channels()) % m_Sound->Count();
}

// Starts the source if it is neither playing nor paused, for example after the machine was too busy
// to decode in time. Sets m_HasEnded instead once the whole sound has been played.
void MusicStream::KeepPlaying()
{
    ALint state = 0;
    alGetSourcei(m_Source, AL_SOURCE_STATE, &state);
    if (state == AL_PLAYING || m_IsPaused)
        return;
    ALint playedCount = 0;
    alGetSourcei(m_Source, AL_BUFFERS_PROCESSED, &playedCount);
    if (m_IsDecoded && playedCount == static_cast<ALint>(m_QueuedBuffers.size()))
        m_HasEnded = true;
    else if (!m_HasEnded)
        alSourcePlay(m_Source);
}

bool MusicStream::HasEnded() const
{
    const std::lock_guard lock(m_Mutex);
    return m_HasEnded;
}

void MusicStream::SetLoop(bool isLoop)
{
    const std::lock_guard lock(m_Mutex);
    m_IsLoop = isLoop;
}

void MusicStream::SetPaused(bool isPaused)
{
    const std::lock_guard lock(m_Mutex);
    m_IsPaused = isPaused;
    if (isPaused)
        alSourcePause(m_Source);
    else
        KeepPlaying();
}

float MusicStream::Time() const
{
    const std::lock_guard lock(m_Mutex);
    ALint offset = 0;    // samples since the start of the queue
    alGetSourcei(m_Source, AL_SAMPLE_OFFSET, &offset);
    const int64_t start = m_QueuedBuffers.empty() ? m_Position : m_QueuedBuffers.front().second;
    return float((start + offset) % m_Sound->Count()) / float(m_Sound->Rate());
}

void MusicStream::SetTime(float seconds)
{
    {
        const std::lock_guard lock(m_Mutex);
        const auto sample = static_cast<int64_t>(seconds * float(m_Sound->Rate()));
        m_JumpTarget = std::clamp<int64_t>(sample, 0, m_Sound->Count() - 1);
    }
    m_Wake.notify_one();
}
}    // namespace engine
