/*
 * Decodes a video on a thread that keeps a short queue of frames filled, while the owner polls for
 * info, frames and the end. The thread sleeps when the queue is full; TakeFrame and the destructor
 * wake it.
 */
#include "engine/video/VideoStream.h"

#include "engine/audio/OggReader.h"
#include "engine/video/TheoraReader.h"

namespace engine
{
// m_Thread is declared last, so the members that Decode uses exist before it starts.
VideoStream::VideoStream(std::shared_ptr<const Video> video)
    : m_Video(std::move(video)), m_Thread([this] { Decode(); })
{
}

VideoStream::~VideoStream()
{
    {
        const std::scoped_lock lock(m_Mutex);
        m_IsStopping = true;
    }
    m_Wake.notify_one();
    m_Thread.join();
}

std::optional<VideoStream::Info> VideoStream::GetInfo() const
{
    const std::scoped_lock lock(m_Mutex);
    return m_Info;
}

std::vector<uint8_t> VideoStream::TakeFrame()
{
    const std::scoped_lock lock(m_Mutex);
    if (m_Frames.empty())
        return {};
    std::vector<uint8_t> frame = std::move(m_Frames.front());
    m_Frames.pop_front();
    m_Wake.notify_one();
    return frame;
}

VideoStream::End VideoStream::GetEnd() const
{
    const std::scoped_lock lock(m_Mutex);
    // The thread may finish while frames are still queued, so the end is withheld until they are
    // taken.
    return m_Frames.empty() ? m_End : End::NotYet;
}

void VideoStream::Decode()
{
    constexpr size_t MaxQueuedFrames = 4;
    const std::string& file = m_Video->File();
    const std::unique_ptr<TheoraReader> reader = TheoraReader::Open(file);
    const std::shared_ptr<Sound> sound =
        reader && OggReader::Open(file) ? Sound::FromOgg(file, m_Video->Name()) : nullptr;
    while (true)
    {
        // Decoded before locking, so the other thread never waits for a frame to be decoded.
        std::vector<uint8_t> frame = reader ? reader->Read() : std::vector<uint8_t>();
        std::unique_lock lock(m_Mutex);
        if (frame.empty())
        {
            m_End = reader && reader->IsComplete() ? End::Whole : End::Damaged;
            return;
        }
        m_Info = {reader->Width(), reader->Height(), reader->FrameRate(), sound};
        m_Frames.push_back(std::move(frame));
        // The stop flag is only checked here, so the destructor may have to wait for the current
        // frame.
        m_Wake.wait(lock, [this] { return m_IsStopping || m_Frames.size() < MaxQueuedFrames; });
        if (m_IsStopping)
            return;
    }
}
}    // namespace engine
