// Reads a PNG: its header in the constructor, and its pixels on request, on any thread.
#pragma once

#include <cstdint>
#include <optional>
#include <png.h>
#include <span>
#include <string>
#include <vector>

namespace engine
{
class PngReader
{
public:
    explicit PngReader(std::span<const uint8_t> file);    // the file must outlive the reader
    explicit PngReader(const std::string& file);
    ~PngReader() { png_image_free(&m_Image); }
    PngReader(const PngReader&) = delete;

    int Width() const { return int(m_Image.width); }
    int Height() const { return int(m_Image.height); }
    size_t ByteCount() const { return m_Failure ? 0 : PNG_IMAGE_SIZE(m_Image); }

    void ReadInto(std::vector<uint8_t>& pixels);    // in the format of a Texture
    // What went wrong, as a log message. Null if nothing did.
    std::optional<std::string> ErrorMessage(std::string_view logLocation) const;

private:
    png_image m_Image{};
    std::optional<std::string> m_Failure;
};
}    // namespace engine
