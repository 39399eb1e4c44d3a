// Decodes the video frames of an Ogg file in order.
#pragma once

#include <theora/theoradec.h>

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

namespace engine
{
class TheoraReader
{
public:
    // The file must outlive the reader. Null if it has no readable video.
    static std::unique_ptr<TheoraReader> Open(std::string_view file);
    ~TheoraReader();
    TheoraReader(const TheoraReader&) = delete;
    TheoraReader& operator=(const TheoraReader&) = delete;

    int Width() const { return int(m_Info.pic_width); }
    int Height() const { return int(m_Info.pic_height); }
    float FrameRate() const { return float(m_Info.fps_numerator) / float(m_Info.fps_denominator); }

    // RGBA, bottom row first. Empty after the last frame.
    std::vector<uint8_t> Read();
    // After the last frame: true if no frame was lost and the stream ended properly.
    bool IsComplete() const { return m_HasEnded && !m_HasLostFrames; }

private:
    explicit TheoraReader(std::string_view file);
    bool FindStream();
    bool ReadHeaders();
    bool NextPage(ogg_page& page);
    bool PeekPacket(ogg_packet& packet);
    std::vector<uint8_t> Pixels() const;

    std::string_view m_UnreadBytes;
    ogg_sync_state m_Pages{};
    ogg_stream_state m_Stream{};
    th_info m_Info{};
    th_comment m_Comment{};
    th_setup_info* m_Setup = nullptr;
    th_dec_ctx* m_Decoder = nullptr;
    bool m_HasPicture = false;    // while false, the decoder's pixels are garbage
    bool m_HasEnded = false;
    bool m_HasLostFrames = false;
};
}    // namespace engine
