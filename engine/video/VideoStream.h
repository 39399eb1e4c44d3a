// Decodes a video on its own thread, a few frames ahead.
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
    struct Info
    {
        int width = 0;
        int height = 0;
        float frameRate = 0;
        std::shared_ptr<Sound> sound;    // null if there is none
    };
    enum class End
    {
        NotYet,
        Whole,
        Damaged    // or incomplete, or not a video
    };

    explicit VideoStream(std::shared_ptr<const Video> video);
    ~VideoStream();
    VideoStream(const VideoStream&) = delete;
    VideoStream& operator=(const VideoStream&) = delete;

    std::optional<Info> GetInfo() const;    // null until the first frame is decoded
    std::vector<uint8_t> TakeFrame();       // empty if none is ready; never blocks
    End GetEnd() const;                     // NotYet until all frames are taken

private:
    void Decode();

    const std::shared_ptr<const Video> m_Video;

    // The mutex protects these members, which both threads use.
    mutable std::mutex m_Mutex;
    std::condition_variable m_Wake;
    std::optional<Info> m_Info;
    std::deque<std::vector<uint8_t>> m_Frames;
    End m_End = End::NotYet;
    bool m_IsStopping = false;

    std::thread m_Thread;
};
}    // namespace engine
