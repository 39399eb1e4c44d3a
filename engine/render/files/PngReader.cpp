/*
 * Decodes a PNG with libpng's simplified API. A failure is kept as text, and a header that failed
 * leads to an empty pixel buffer instead of a decode.
 */
#include "engine/render/files/PngReader.h"

#include <algorithm>

namespace engine
{
PngReader::PngReader(std::span<const uint8_t> file)
{
    constexpr png_uint_32 MaxPixelsPerSide = 8192;
    m_Image.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_memory(&m_Image, file.data(), file.size()))
        m_Failure = m_Image.message;
    else if (std::max(m_Image.width, m_Image.height) > MaxPixelsPerSide)
        m_Failure = "it is too large";
    // Has to follow the header, which sets the file's own format. ByteCount is now width * height
    // * 4.
    m_Image.format = PNG_FORMAT_RGBA;
}

PngReader::PngReader(const std::string& file)
    : PngReader(std::span(reinterpret_cast<const uint8_t*>(file.data()), file.size()))
{
}

void PngReader::ReadInto(std::vector<uint8_t>& pixels)
{
    pixels.resize(ByteCount());
    // A negative stride stores the bottom row first; a width of 3 gives -12 bytes.
    const int bottomUpStride = -Width() * 4;
    if (!m_Failure &&
        !png_image_finish_read(&m_Image, nullptr, pixels.data(), bottomUpStride, nullptr))
        m_Failure = m_Image.message;
}

std::optional<std::string> PngReader::ErrorMessage(std::string_view logLocation) const
{
    if (!m_Failure)
        return std::nullopt;
    return std::string(logLocation) + ": the picture can't be read (" + *m_Failure +
           "), it isn't loaded";
}
}    // namespace engine
