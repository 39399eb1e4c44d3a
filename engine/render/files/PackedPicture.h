// A picture of the content. It keeps its file and has no pixels of its own: once the device has
// them, nobody needs them. Those of a large one are decoded on another thread from the moment that
// it is loaded.
#pragma once

#include "engine/base/WorkerThread.h"
#include "engine/render/Texture.h"

#include <optional>

namespace engine
{
class PngReader;

class PackedPicture : public Texture
{
public:
    // None for a file that is too small to be worth it, or no PNG at all.
    static std::shared_ptr<PackedPicture> From(const std::string& file, const std::string& place);
    static PackedPicture* Of(Texture& any);    // none for another kind of texture
    static const PackedPicture* Of(const Texture& any);
    ~PackedPicture() override;

    // The height of the screen, in pixels, on which the interface shows it in its own size; 0 if
    // that isn't known.
    int ScreenHeight() const { return m_ScreenHeight; }
    void SetScreenHeight(int pixels) { m_ScreenHeight = pixels; }

    bool IsBeingDecoded() const { return m_Decoder && !m_Decoder->IsDone(); }
    // Waits for the pixels; each further call decodes them anew. The stand-in's colour, after one
    // line in the log, if the file is damaged.
    Texture Unpack() const;

private:
    PackedPicture(const PngReader& head, std::string file, std::string place);
    void Open() const;

    const std::string m_File;
    const std::string m_Place;
    int m_ScreenHeight = 0;
    mutable std::unique_ptr<PngReader> m_Reader;
    mutable std::vector<uint8_t> m_Decoded;
    mutable std::optional<WorkerThread>
        m_Decoder;    // the last, so it has ended when the rest goes
};
}    // namespace engine
