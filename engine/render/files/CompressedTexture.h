// A texture that stays compressed. It keeps its file instead of pixels, which are only needed until
// they are uploaded. Large textures are decoded on another thread as soon as they are loaded.
#pragma once

#include "engine/base/WorkerThread.h"
#include "engine/render/Texture.h"

#include <optional>

namespace engine
{
class PngReader;

class CompressedTexture : public Texture
{
public:
    // Null for small images, and for files without a valid PNG header.
    static std::shared_ptr<CompressedTexture> From(const std::string& file,
                                                   const std::string& logLocation);
    static CompressedTexture* Of(Texture& texture);    // null for other kinds of texture
    static const CompressedTexture* Of(const Texture& texture);
    ~CompressedTexture() override;

    // The screen height in pixels at which the UI shows the texture at its natural size; 0 if
    // unknown.
    int ScreenHeight() const { return m_ScreenHeight; }
    void SetScreenHeight(int pixels) { m_ScreenHeight = pixels; }

    bool IsBeingDecoded() const { return m_Decoder && !m_Decoder->IsDone(); }
    // Waits until the pixels are decoded. Each further call decodes the file again. If the file is
    // damaged, logs a warning and returns a pink texture of the same size.
    Texture Unpack() const;

private:
    CompressedTexture(const PngReader& head, std::string file, std::string logLocation);
    void Open() const;

    const std::string m_File;
    const std::string m_LogLocation;
    int m_ScreenHeight = 0;
    mutable std::unique_ptr<PngReader> m_Reader;
    mutable std::vector<uint8_t> m_DecodedPixels;
    // Last, so that its thread ends before the other members are destroyed.
    mutable std::optional<WorkerThread> m_Decoder;
};
}    // namespace engine
