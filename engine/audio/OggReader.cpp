#include "engine/audio/OggReader.h"

#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <cstring>

namespace engine
{
struct OggReader::Decoder
{
    OggVorbis_File vorbis{};
    std::string_view file;
    size_t position = 0;
    bool isOpen = false;
    // True once the library has failed. Don't seek or decode any more: the library would read
    // uninitialised codebooks.
    bool isBroken = false;

    ~Decoder()
    {
        if (isOpen)
            ov_clear(&vorbis);
    }

    static size_t Read(void* to, size_t size, size_t count, void* self)
    {
        auto& decoder = *static_cast<Decoder*>(self);
        const size_t bytes = std::min(size * count, decoder.file.size() - decoder.position);
        std::memcpy(to, decoder.file.data() + decoder.position, bytes);
        decoder.position += bytes;
        return size ? bytes / size : 0;
    }
    static int Seek(void* self, ogg_int64_t offset, int from)
    {
        auto& decoder = *static_cast<Decoder*>(self);
        const auto size = static_cast<ogg_int64_t>(decoder.file.size());
        if (from == SEEK_CUR)
            offset += static_cast<ogg_int64_t>(decoder.position);
        else if (from == SEEK_END)
            offset += size;
        if (offset < 0 || offset > size)
            return -1;
        decoder.position = static_cast<size_t>(offset);
        return 0;
    }
    static long Tell(void* self)
    {
        return static_cast<long>(static_cast<Decoder*>(self)->position);
    }
};

OggReader::OggReader() : m_Decoder(std::make_unique<Decoder>()) {}
OggReader::~OggReader() = default;

std::unique_ptr<OggReader> OggReader::Open(std::string_view file)
{
    std::unique_ptr<OggReader> reader(new OggReader);
    Decoder& decoder = *reader->m_Decoder;
    decoder.file = file;
    const ov_callbacks calls{&Decoder::Read, &Decoder::Seek, nullptr, &Decoder::Tell};
    if (ov_open_callbacks(&decoder, &decoder.vorbis, nullptr, 0, calls) != 0)
        return nullptr;
    decoder.isOpen = true;
    const vorbis_info* const info = ov_info(&decoder.vorbis, -1);
    reader->m_Rate = static_cast<int>(info->rate);
    reader->m_ChannelCount = info->channels;
    reader->m_Count = ov_pcm_total(&decoder.vorbis, -1);
    constexpr int MaxSampleRate = 192'000;    // limits the memory that a decoded sound takes
    if (reader->m_Count <= 0 || info->channels > 2 || info->rate > MaxSampleRate)
        return nullptr;

    const vorbis_comment* const comments = ov_comment(&decoder.vorbis, -1);
    const bool isLoop = std::any_of(
        comments->user_comments, comments->user_comments + comments->comments,
        [](const char* comment) { return std::string_view(comment) == "COMMENT=loop"; });
    if (isLoop && reader->m_Count > 2 * SeamSampleCount)
    {
        std::vector<int16_t> repeated(size_t(SeamSampleCount * info->channels));
        reader->Seek(reader->m_Count - SeamSampleCount);
        reader->Decode(repeated.data(), repeated.size());
        reader->Seek(0);
        reader->m_RepeatedSamples = std::move(repeated);
        reader->m_Count -= SeamSampleCount;
    }
    return reader;
}

void OggReader::Seek(int64_t sample)
{
    if (m_Decoder->isBroken)
        return;
    const int result = ov_pcm_seek(&m_Decoder->vorbis, sample);
    if (result == 0)
        m_Position = sample;
    else if (result != OV_EINVAL)    // OV_EINVAL only means a position beyond the end
        m_Decoder->isBroken = true;
}

size_t OggReader::Read(int16_t* samples, size_t count)
{
    const int64_t left = std::max<int64_t>(0, m_Count - m_Position) * m_ChannelCount;
    const size_t filled = Decode(samples, std::min(count, static_cast<size_t>(left)));
    FadeSeam(samples, filled);
    m_Position += static_cast<int64_t>(filled) / m_ChannelCount;
    return filled;
}

size_t OggReader::Decode(int16_t* samples, size_t count)
{
    size_t filled = 0;
    while (filled < count && !m_Decoder->isBroken)
    {
        const size_t bytes = std::min<size_t>((count - filled) * sizeof(int16_t), 1 << 16);
        int stream = 0;
        const long read = ov_read(&m_Decoder->vorbis, reinterpret_cast<char*>(samples + filled),
                                  static_cast<int>(bytes), 0, sizeof(int16_t), 1, &stream);
        if (read == OV_HOLE)
            continue;    // skips a damaged piece
        m_Decoder->isBroken = read < 0;
        if (read <= 0)
            break;
        filled += static_cast<size_t>(read) / sizeof(int16_t);
    }
    return filled;
}

void OggReader::FadeSeam(int16_t* samples, size_t count) const
{
    const size_t first = static_cast<size_t>(m_Position * m_ChannelCount);
    for (size_t i = 0; i < count && first + i < m_RepeatedSamples.size(); ++i)
    {
        const float fraction = float(first + i) / float(m_RepeatedSamples.size());
        samples[i] = static_cast<int16_t>(float(samples[i]) * fraction +
                                          float(m_RepeatedSamples[first + i]) * (1 - fraction));
    }
}
}    // namespace engine
