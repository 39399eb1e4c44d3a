/*
 * Turns Ogg data into sounds. FromOgg compares the length with MaxDecodedSeconds and then either
 * keeps the encoded file for streaming or decodes all samples and drops the file. IsStreamed tells
 * the two apart by whether a file was kept.
 */
#include "engine/audio/Sound.h"

#include "engine/audio/OggReader.h"
#include "engine/base/Log.h"
#include "engine/content/ContentSource.h"

namespace engine
{
// `channels` must not be 0. The count is taken before `samples` is moved, because `m_Count` is
// declared before `m_Samples`.
Sound::Sound(int rate, int channels, std::vector<int16_t> samples)
    : m_Rate(rate),
      m_ChannelCount(channels),
      m_Count(static_cast<int64_t>(samples.size()) / channels),
      m_Samples(std::move(samples))
{
}

std::shared_ptr<Sound> Sound::FromOgg(std::string file, std::string_view logLocation)
{
    const std::unique_ptr<OggReader> reader = OggReader::Open(file);
    if (!reader)
    {
        Warn(std::string(logLocation) + ": not a readable sound, it stays silent");
        return nullptr;
    }
    const auto sound =
        std::make_shared<Sound>(reader->Rate(), reader->Channels(), std::vector<int16_t>());
    // The constructor saw no samples and counted 0, but Length needs the real count.
    sound->m_Count = reader->Count();
    if (sound->Length() > MaxDecodedSeconds)
    {
        sound->m_File = std::move(file);
        return sound;
    }
    sound->m_Samples.resize(static_cast<size_t>(reader->Count() * reader->Channels()));
    // Shrinks to what was really decoded. The count is then derived again, so that both agree.
    sound->m_Samples.resize(reader->Read(sound->m_Samples.data(), sound->m_Samples.size()));
    sound->m_Count = static_cast<int64_t>(sound->m_Samples.size()) / sound->m_ChannelCount;
    return sound;
}

const AssetKind& Sound::Kind()
{
    static const AssetKind kind{"sound",
                                {".ogg"},
                                [](const std::string& path) -> std::shared_ptr<Asset>
                                { return FromOgg(ReadContentFile(path).value_or(""), path); }};
    return kind;
}
}    // namespace engine
