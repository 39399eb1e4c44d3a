/*
 * Keeps a PNG compressed and turns it into pixels when Unpack is called. From reads the header
 * first and rejects small pictures; the constructor starts a worker thread for large ones, and
 * Unpack either collects that thread's result or decodes on the spot. Both ways share m_Reader and
 * m_DecodedPixels, so nothing else may touch these while m_Decoder is running.
 */
#include "engine/render/files/CompressedTexture.h"

#include "engine/base/Log.h"
#include "engine/render/files/PngReader.h"

namespace engine
{
std::shared_ptr<CompressedTexture> CompressedTexture::From(const std::string& file,
                                                           const std::string& logLocation)
{
    constexpr size_t MinBytesToPack = 1 << 16;    // of uncompressed pixels
    const PngReader head(file);
    if (head.ByteCount() < MinBytesToPack)
        return nullptr;
    return std::shared_ptr<CompressedTexture>(new CompressedTexture(head, file, logLocation));
}

CompressedTexture* CompressedTexture::Of(Texture& texture)
{
    return dynamic_cast<CompressedTexture*>(&texture);
}

const CompressedTexture* CompressedTexture::Of(const Texture& texture)
{
    return dynamic_cast<const CompressedTexture*>(&texture);
}

CompressedTexture::CompressedTexture(const PngReader& head, std::string file,
                                     std::string logLocation)
    : Texture(head.Width(), head.Height()),
      m_File(std::move(file)),
      m_LogLocation(std::move(logLocation))
{
    // A picture of 512 x 512 pixels with 4 bytes each has exactly 1 << 20 bytes, so it already
    // gets a thread. Smaller ones are opened in Unpack.
    constexpr size_t MinBytesForThread = 1 << 20;
    if (head.ByteCount() < MinBytesForThread)
        return;
    Open();
    m_Decoder.emplace([this] { m_Reader->ReadInto(m_DecodedPixels); });
}

CompressedTexture::~CompressedTexture() = default;

// Allocates on this thread, because on some systems, memory allocated by the decoding thread
// couldn't be reused for the next texture.
void CompressedTexture::Open() const
{
    m_Reader = std::make_unique<PngReader>(m_File);
    m_DecodedPixels.reserve(m_Reader->ByteCount());
}

Texture CompressedTexture::Unpack() const
{
    m_Decoder.reset();    // waits for the thread
    if (!m_Reader)
    {
        Open();
        m_Reader->ReadInto(m_DecodedPixels);
    }
    // Leaves m_Reader null, so that the next call opens and decodes the file again. It has to, as
    // the pixels are given away below.
    const std::unique_ptr<PngReader> reader = std::move(m_Reader);
    if (const std::optional<std::string> error = reader->ErrorMessage(m_LogLocation))
    {
        WarnOnce(*error);
        for (size_t i = 0; i < m_DecodedPixels.size(); ++i)
            m_DecodedPixels[i] = Missing()->Pixels()[i % 4];
    }
    Texture decoded(Width(), Height(), std::exchange(m_DecodedPixels, {}));
    // Carries over what was set on this texture after it was loaded.
    decoded.SetRepeats(Repeats());
    decoded.SetMipmaps(HasMipmaps());
    return decoded;
}
}    // namespace engine
