// Streams a long sound to an OpenAL source, decoding it piece by piece on its own thread.
#pragma once

#include "engine/audio/OggReader.h"
#include "engine/audio/Sound.h"

#include <AL/al.h>

#include <condition_variable>
#include <deque>
#include <mutex>
#include <optional>
#include <thread>

namespace engine
{
class MusicStream
{
public:
    MusicStream(ALuint source, std::shared_ptr<const Sound> sound, bool isLoop);
    ~MusicStream();    // stops the source
    MusicStream(const MusicStream&) = delete;
    MusicStream& operator=(const MusicStream&) = delete;

    bool HasEnded() const;
    void SetLoop(bool isLoop);
    void SetPaused(bool isPaused);
    float Time() const;
    void SetTime(float seconds);

private:
    void Run();
    void ReclaimPlayedBuffers();
    size_t Decode(bool isLoop);
    void Queue(size_t count);
    void KeepPlaying();

    const ALuint m_Source;
    const std::shared_ptr<const Sound> m_Sound;

    // Only m_Thread uses m_Reader and m_DecodedSamples, so they need no mutex.
    std::unique_ptr<OggReader> m_Reader;
    std::vector<int16_t> m_DecodedSamples;
    // Index of the first sample in m_DecodedSamples. Protected by m_Mutex.
    int64_t m_Position = 0;

    // The mutex protects these fields and the source's queue.
    mutable std::mutex m_Mutex;
    std::condition_variable m_Wake;
    std::vector<ALuint> m_FreeBuffers;
    // The buffers in the source's queue, each with the index of its first sample.
    std::deque<std::pair<ALuint, int64_t>> m_QueuedBuffers;
    std::optional<int64_t> m_JumpTarget;
    bool m_IsLoop;
    bool m_IsPaused = false;
    bool m_IsDecoded = false;    // the whole sound has been decoded
    bool m_HasEnded = false;
    bool m_IsStopping = false;

    std::thread m_Thread;
};
}    // namespace engine
