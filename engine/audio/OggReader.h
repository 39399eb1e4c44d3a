// Decodes Ogg Vorbis piece by piece.
//
// A file with the comment "loop" repeats its first samples at its end. They are faded into the
// start and cut off, as the codec would leave a tick where the end meets the beginning.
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
    // The file must outlive the reader. None for a damaged one.
    static std::unique_ptr<OggReader> Open(std::string_view file);
    ~OggReader();

    int Rate() const { return m_Rate; }
    int Channels() const { return m_Channels; }
    int64_t Count() const { return m_Count; }    // samples of each channel

    // Fills the list as far as there is something left, for all channels together. Returns what it
    // has filled.
    size_t Read(int16_t* samples, size_t count);
    void Seek(int64_t sample);

private:
    static constexpr int64_t Seam = 1024;

    struct Decoder;
    OggReader();
    size_t Decode(int16_t* samples, size_t count);
    void FadeSeam(int16_t* samples, size_t count) const;

    std::unique_ptr<Decoder> m_Decoder;
    int m_Rate = 0;
    int m_Channels = 0;
    int64_t m_Count = 0;
    int64_t m_Position = 0;
    std::vector<int16_t> m_Repeated;    // the samples that come again at the end
};
}    // namespace engine
