// Decodes Ogg Vorbis piece by piece.
//
// Files with the comment "loop" repeat their first samples at the end. The reader cross-fades this
// repetition into the start and cuts it off, as the codec would otherwise leave a click where the
// loop closes.
#pragma once

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

namespace engine
{
class OggReader
{
public:
    // The file must outlive the reader. Null if it is damaged or has an unsupported format.
    static std::unique_ptr<OggReader> Open(std::string_view file);
    ~OggReader();

    int Rate() const { return m_Rate; }
    int Channels() const { return m_ChannelCount; }
    int64_t Count() const { return m_Count; }    // samples per channel

    // Reads up to `count` values (all channels combined) into `samples`. Returns the number read.
    size_t Read(int16_t* samples, size_t count);
    void Seek(int64_t sample);

private:
    static constexpr int64_t SeamSampleCount = 1024;

    struct Decoder;
    OggReader();
    size_t Decode(int16_t* samples, size_t count);
    void FadeSeam(int16_t* samples, size_t count) const;

    std::unique_ptr<Decoder> m_Decoder;
    int m_Rate = 0;
    int m_ChannelCount = 0;
    int64_t m_Count = 0;
    int64_t m_Position = 0;
    // The end of a file with the comment "loop", where the sound repeats its beginning. It is
    // cross-faded into the beginning.
    std::vector<int16_t> m_RepeatedSamples;
};
}    // namespace engine
