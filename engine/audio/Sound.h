// A sound from a file. Short ones are decoded when they are loaded, long ones are streamed.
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
    static constexpr float MaxDecodedSeconds = 10;    // longer sounds are streamed

    // Samples of several channels are interleaved.
    Sound(int rate, int channels, std::vector<int16_t> samples);

    // If the file is damaged, logs a warning that names `logLocation`, and returns null.
    static std::shared_ptr<Sound> FromOgg(std::string file, std::string_view logLocation);

    float Length() const { return float(m_Count) / float(m_Rate); }    // seconds
    int Rate() const { return m_Rate; }                                // samples per second
    int Channels() const { return m_ChannelCount; }
    int64_t Count() const { return m_Count; }    // samples per channel

    bool IsStreamed() const { return !m_File.empty(); }
    // The encoded file. Empty for decoded sounds.
    const std::string& File() const { return m_File; }
    // Empty for streamed sounds.
    const std::vector<int16_t>& Samples() const { return m_Samples; }

    static const AssetKind& Kind();

private:
    int m_Rate;
    int m_ChannelCount;
    int64_t m_Count;
    std::vector<int16_t> m_Samples;
    std::string m_File;
};
}    // namespace engine
