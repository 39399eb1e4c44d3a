// Decodes a film on a thread of its own, a few pictures ahead of whoever takes them.
#pragma once

#include "engine/audio/Sound.h"
#include "engine/video/Video.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <optional>
#include <thread>

namespace engine
{
class VideoStream
{
public:
    struct Facts
    {
        int width = 0;
        int height = 0;
        float frameRate = 0;
        std::shared_ptr<Sound> sound;    // may be none
    };
    enum class End
    {
        NotYet,
        Whole,
        Damaged    // or cut short, or no film at all
    };

    explicit VideoStream(std::shared_ptr<const Video> video);
    ~VideoStream();
    VideoStream(const VideoStream&) = delete;
    VideoStream& operator=(const VideoStream&) = delete;

    std::optional<Facts> GetFacts() const;    // none until the first picture is there
    std::vector<uint8_t> TakePicture();       // empty while there is none; never waits
    End GetEnd() const;                       // once all pictures are taken

private:
    void Decode();

    const std::shared_ptr<const Video> m_Video;

    // Everything below belongs to whoever holds the mutex.
    mutable std::mutex m_Mutex;
    std::condition_variable m_Wake;
    std::optional<Facts> m_Facts;
    std::deque<std::vector<uint8_t>> m_Pictures;
    End m_End = End::NotYet;
    bool m_IsOver = false;

    std::thread m_Thread;
};
}    // namespace engine
