/*
 * Turns an Ogg file in memory into RGBA pictures, one for each call of Read. Bytes pass from
 * m_UnreadBytes into m_Pages, whole pages go to m_Stream, and packets go from there to the
 * decoder. Open has to find the video stream and read its headers first, because the decoder is
 * only created after the last header.
 */
#include "engine/video/TheoraReader.h"

#include <algorithm>
#include <cstring>

namespace engine
{
TheoraReader::TheoraReader(std::string_view file) : m_UnreadBytes(file)
{
    ogg_sync_init(&m_Pages);
    th_info_init(&m_Info);
    th_comment_init(&m_Comment);
}

// Also runs for a reader that Open gave up on, so the decoder and the setup may still be null,
// which libtheora's free functions accept.
TheoraReader::~TheoraReader()
{
    th_decode_free(m_Decoder);
    th_setup_free(m_Setup);
    th_comment_clear(&m_Comment);
    th_info_clear(&m_Info);
    ogg_stream_clear(&m_Stream);
    ogg_sync_clear(&m_Pages);
}

std::unique_ptr<TheoraReader> TheoraReader::Open(std::string_view file)
{
    std::unique_ptr<TheoraReader> reader(new TheoraReader(file));
    return reader->FindStream() && reader->ReadHeaders() ? std::move(reader) : nullptr;
}

// --- pages and packets ---

bool TheoraReader::NextPage(ogg_page& page)
{
    constexpr size_t BytesPerRead = 16384;
    while (ogg_sync_pageout(&m_Pages, &page) != 1)
    {
        // A file of 40000 bytes is fed in pieces of 16384, 16384 and 7232. At the end of the file
        // count is 0, so buffer stays null and the search ends.
        const size_t count = std::min(BytesPerRead, m_UnreadBytes.size());
        char* const buffer = count > 0 ? ogg_sync_buffer(&m_Pages, long(count)) : nullptr;
        if (!buffer)
            return false;
        std::memcpy(buffer, m_UnreadBytes.data(), count);
        ogg_sync_wrote(&m_Pages, long(count));
        m_UnreadBytes.remove_prefix(count);
    }
    return true;
}

// Gets the next packet without removing it from the stream. Pages of other streams are skipped.
bool TheoraReader::PeekPacket(ogg_packet& packet)
{
    while (true)
    {
        // A negative result reports a gap in the data. libogg has then stepped over it, so the
        // next peek continues with the packet after the gap.
        const int found = ogg_stream_packetpeek(&m_Stream, &packet);
        if (found > 0)
            return true;
        // libogg refuses a page whose serial number isn't that of m_Stream, so the end of a sound
        // track doesn't set m_HasEnded.
        ogg_page page;
        if (found < 0)
            m_HasLostFrames = true;
        else if (!NextPage(page))
            return false;
        else if (ogg_stream_pagein(&m_Stream, &page) == 0 && ogg_page_eos(&page))
            m_HasEnded = true;
    }
}

// Finds the video stream. A file starts with the first page of each stream.
bool TheoraReader::FindStream()
{
    for (ogg_page page; NextPage(page) && ogg_page_bos(&page);)
    {
        ogg_packet packet;
        ogg_stream_init(&m_Stream, ogg_page_serialno(&page));
        ogg_stream_pagein(&m_Stream, &page);
        // The first packet of a sound track isn't a Theora header, so its stream is cleared and
        // the next one is tried.
        if (ogg_stream_packetout(&m_Stream, &packet) == 1 &&
            th_decode_headerin(&m_Info, &m_Comment, &m_Setup, &packet) > 0)
            return true;
        ogg_stream_clear(&m_Stream);
    }
    return false;
}

bool TheoraReader::ReadHeaders()
{
    constexpr uint32_t MaxPixelsPerSide = 4096;
    // Positive while headers are read, 0 at the first frame, negative after an error.
    int state = 1;
    // A packet is only removed once it has proved to be a header. Result 0 means that it is the
    // first frame, which must stay in the stream for Read.
    for (ogg_packet packet; state > 0 && PeekPacket(packet);)
        if ((state = th_decode_headerin(&m_Info, &m_Comment, &m_Setup, &packet)) > 0)
            ogg_stream_packetout(&m_Stream, nullptr);
    if (state == 0 && Width() > 0 && Height() > 0 &&
        std::max(m_Info.frame_width, m_Info.frame_height) <= MaxPixelsPerSide)
        m_Decoder = th_decode_alloc(&m_Info, m_Setup);
    return m_Decoder;
}

// --- frames ---

std::vector<uint8_t> TheoraReader::Read()
{
    for (ogg_packet packet; PeekPacket(packet);)
    {
        // The result is 0 for a new picture, positive for a repeated one and negative for an
        // error. Each of them returns a picture once there is one, so the number of frames still
        // matches the time.
        const int result = th_decode_packetin(m_Decoder, &packet, nullptr);
        ogg_stream_packetout(&m_Stream, nullptr);
        m_HasLostFrames |= result < 0;
        m_HasPicture |= result == 0;    // otherwise the previous frame stays, if there is one
        if (m_HasPicture)
            return Pixels();
    }
    return {};
}

// Converts luma and chroma, which may have a lower resolution, to RGBA.
std::vector<uint8_t> TheoraReader::Pixels() const
{
    th_ycbcr_buffer planes;
    th_decode_ycbcr_out(m_Decoder, planes);
    // The shift is 1 where chroma has half the resolution: pixels 4 and 5 then both use chroma
    // sample 2.
    const int chromaShiftX = planes[1].width < planes[0].width;
    const int chromaShiftY = planes[1].height < planes[0].height;
    // The factors below are scaled by 256, and 128 rounds. White has luma 235: 298 * 219 = 65262,
    // which gives 255. Strong colours can leave the range, hence the clamp.
    const auto byte = [](int value) { return uint8_t(std::clamp((value + 128) >> 8, 0, 255)); };

    std::vector<uint8_t> pixels(size_t(Width()) * size_t(Height()) * 4);
    uint8_t* pixel = pixels.data();
    const int left = int(m_Info.pic_x);
    const int right = left + Width();
    // The planes start with the top row, so this goes upwards. Positions count from the corner of
    // the whole frame, as the picture may be only a part of it.
    for (int y = int(m_Info.pic_y) + Height() - 1; y >= int(m_Info.pic_y); --y)
    {
        const uint8_t* const brightness = planes[0].data + y * planes[0].stride;
        const uint8_t* const blueChroma = planes[1].data + (y >> chromaShiftY) * planes[1].stride;
        const uint8_t* const redChroma = planes[2].data + (y >> chromaShiftY) * planes[2].stride;
        for (int x = left; x < right; ++x)
        {
            const int grey = 298 * (brightness[x] - 16);
            const int blue = blueChroma[x >> chromaShiftX] - 128;
            const int red = redChroma[x >> chromaShiftX] - 128;
            *pixel++ = byte(grey + 409 * red);
            *pixel++ = byte(grey - 100 * blue - 208 * red);
            *pixel++ = byte(grey + 516 * blue);
            *pixel++ = 255;
        }
    }
    return pixels;
}
}    // namespace engine
