/*
 * Decodes JPEG pictures with libjpeg and passes all others to the PNG decoder. ReadImage chooses
 * by the first two bytes. For a JPEG, it creates a JpegReader, calls Read once and, only if that
 * succeeds, TakeTexture, which moves the pixels out. Errors in the library jump back into Read,
 * which then returns false, and Error has the reason.
 */
#include "engine/render/files/Jpeg.h"

#include "engine/base/Log.h"

#include <csetjmp>
#include <cstdio>
#include <jpeglib.h>

namespace engine
{
namespace
{
// Owns everything that must be freed, as the library leaves Read with longjmp after an error.
class JpegReader
{
public:
    JpegReader()
    {
        // Must be set before jpeg_create_decompress, which can already report errors. That call
        // clears the struct but keeps `err` and `client_data`.
        m_Picture.err = jpeg_std_error(&m_Errors);
        m_Picture.client_data = this;
        m_Errors.error_exit = &OnLibraryError;
        // Treats warnings as errors, too, because they mean that the file is damaged or truncated.
        m_Errors.output_message = &OnLibraryError;
    }
    ~JpegReader() { jpeg_destroy_decompress(&m_Picture); }

    bool Read(std::span<const uint8_t> file)
    {
        constexpr JDIMENSION MaxPixelsPerSide = 8192;
        // Returns 0 at first, and 1 when OnLibraryError jumps back here. So it must come before
        // the first library call.
        if (setjmp(m_ErrorExit))
            return false;
        jpeg_create_decompress(&m_Picture);
        jpeg_mem_src(&m_Picture, file.data(), file.size());
        jpeg_read_header(&m_Picture, TRUE);
        // Checked before the pixels are allocated. No library error is involved, so Error returns
        // the initial text of m_Error.
        if (std::max(m_Picture.image_width, m_Picture.image_height) > MaxPixelsPerSide)
            return false;
        m_Picture.out_color_space = JCS_EXT_RGBA;
        jpeg_start_decompress(&m_Picture);
        const size_t rowSize = size_t(m_Picture.output_width) * 4;
        m_Pixels.resize(rowSize * m_Picture.output_height);
        // Stores the bottom row first.
        while (m_Picture.output_scanline < m_Picture.output_height)
        {
            // With 3 rows of 8 bytes, scanline 0 goes to offset 16 and scanline 2 to offset 0.
            JSAMPROW row = &m_Pixels[m_Pixels.size() - rowSize * (m_Picture.output_scanline + 1)];
            jpeg_read_scanlines(&m_Picture, &row, 1);
        }
        return true;
    }

    std::shared_ptr<Texture> TakeTexture()
    {
        return std::make_shared<Texture>(int(m_Picture.output_width), int(m_Picture.output_height),
                                         std::move(m_Pixels));
    }
    std::string Error() const { return m_Error; }

private:
    static void OnLibraryError(j_common_ptr decompressor)
    {
        JpegReader& reader = *static_cast<JpegReader*>(decompressor->client_data);
        // Formats the message now, because the library's state is given up by the jump. The
        // handler must not return, as the library doesn't expect to continue after an error.
        decompressor->err->format_message(decompressor, reader.m_Error);
        std::longjmp(reader.m_ErrorExit, 1);
    }

    jpeg_decompress_struct m_Picture{};
    jpeg_error_mgr m_Errors{};
    std::jmp_buf m_ErrorExit;
    char m_Error[JMSG_LENGTH_MAX] = "it is too large";
    std::vector<uint8_t> m_Pixels;
};
}    // namespace

std::shared_ptr<Texture> ReadImage(std::string_view file, std::string_view logLocation)
{
    const std::span bytes(reinterpret_cast<const uint8_t*>(file.data()), file.size());
    if (!file.starts_with("\xFF\xD8"))
        return Texture::FromPng(bytes, logLocation);
    JpegReader reader;
    if (reader.Read(bytes))
        return reader.TakeTexture();
    Warn(std::string(logLocation) + ": the picture can't be read (" + reader.Error() +
         "), it isn't loaded");
    return nullptr;
}
}    // namespace engine
