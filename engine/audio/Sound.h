// A sound from a file. Short ones are decoded when they are loaded, music while it plays.
#pragma once

#include "engine/content/Asset.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine
{
class Sound : public Asset
{
public:
    static constexpr float LongestDecoded = 10;    // seconds

    // The samples of several channels take turns.
    Sound(int rate, int channels, std::vector<int16_t> samples);

    // None, with one line in the log, for a damaged file.
    static std::shared_ptr<Sound> FromOgg(std::string file, std::string_view place);

    float Length() const { return float(m_Count) / float(m_Rate); }    // seconds
    int Rate() const { return m_Rate; }                                // samples a second
    int Channels() const { return m_Channels; }
    int64_t Count() const { return m_Count; }    // samples of each channel

    bool IsStreamed() const { return !m_File.empty(); }
    const std::string& File() const { return m_File; }                   // of a streamed sound
    const std::vector<int16_t>& Samples() const { return m_Samples; }    // of a decoded one

    static const AssetKind& Kind();

private:
    int m_Rate;
    int m_Channels;
    int64_t m_Count;
    std::vector<int16_t> m_Samples;
    std::string m_File;
};
}    // namespace engine
