/*
 * Holds images as RGBA bytes and converts them from and to PNG with libpng's simplified interface.
 * The loader in Kind tries the compressed format first, then PNG, and otherwise returns the
 * placeholder, so a damaged file still gives a usable texture. Render textures have no bytes in
 * memory. Temporary ones come from a pool that recognises a free texture by its reference count.
 */
#include "engine/render/Texture.h"

#include "engine/base/Log.h"
#include "engine/content/ContentSource.h"
#include "engine/render/files/CompressedTexture.h"
#include "engine/render/files/PngReader.h"

namespace engine
{
namespace
{
png_image ImageToWrite(int width, int height)
{
    // libpng needs the structure zeroed and its version set, or it refuses to write. The fast flag
    // accepts larger files in return for quicker compression.
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = png_uint_32(width);
    image.height = png_uint_32(height);
    image.format = PNG_FORMAT_RGBA;
    image.flags = PNG_IMAGE_FLAG_FAST;
    return image;
}
}    // namespace

Texture::Texture(int width, int height, std::vector<uint8_t> pixels)
    : m_Width(width), m_Height(height), m_Pixels(std::move(pixels))
{
    assert(m_Pixels.size() == size_t(width) * size_t(height) * 4 && "four bytes for each pixel");
}

void Texture::SetPixels(std::vector<uint8_t> pixels)
{
    assert(pixels.size() == m_Pixels.size() && "a texture keeps its size");
    m_Pixels = std::move(pixels);
    // Tells whoever holds a copy made from the old pixels that it's out of date.
    ++m_Version;
}

std::shared_ptr<Texture> Texture::FromPng(std::span<const uint8_t> file,
                                          std::string_view logLocation)
{
    PngReader reader(file);
    std::vector<uint8_t> pixels;
    reader.ReadInto(pixels);
    if (const std::optional<std::string> error = reader.ErrorMessage(logLocation))
    {
        Warn(*error);
        return nullptr;
    }
    return std::make_shared<Texture>(reader.Width(), reader.Height(), std::move(pixels));
}

std::vector<uint8_t> Texture::ToPng() const
{
    if (const CompressedTexture* const compressedTexture = CompressedTexture::Of(*this))
        return compressedTexture->Unpack().ToPng();
    png_image image = ImageToWrite(m_Width, m_Height);
    // An upper limit for the file's size, so that one call is enough to write it. The call
    // replaces `size` by the number of bytes used, to which the list is then cut.
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
    std::vector<uint8_t> file(size);
    // The negative row length tells libpng that the bottom row comes first in memory. For a width
    // of 100, it is -400; a positive one would save the picture upside down.
    if (m_Pixels.empty() || !png_image_write_to_memory(&image, file.data(), &size, false,
                                                       m_Pixels.data(), -m_Width * 4, nullptr))
    {
        LogError("the picture \"" + Name() + "\" has no pixels to write, it isn't saved");
        return {};
    }
    file.resize(size);
    return file;
}

const AssetKind& Texture::Kind()
{
    static const AssetKind kind{
        "picture",
        {".png"},
        [](const std::string& path) -> std::shared_ptr<Asset>
        {
            const std::string file = ReadContentFile(path).value_or("");
            if (const auto compressedTexture = CompressedTexture::From(file, path))
                return compressedTexture;
            const auto texture =
                FromPng({reinterpret_cast<const uint8_t*>(file.data()), file.size()}, path);
            // FromPng has already logged the reason if there is no texture.
            return texture ? texture : Missing();
        }};
    return kind;
}

const std::shared_ptr<Texture>& Texture::White()
{
    // There is a single instance, which lets WarmUpList recognise untextured materials by
    // comparing pointers.
    static const auto white = std::make_shared<Texture>(1, 1, std::vector<uint8_t>(4, 255));
    return white;
}

const std::shared_ptr<Texture>& Texture::Missing()
{
    static const auto missing =
        std::make_shared<Texture>(2, 2,
                                  std::vector<uint8_t>{255, 156, 194, 255, 242, 242, 242, 255,    //
                                                       242, 242, 242, 255, 255, 156, 194, 255});
    return missing;
}

RenderTexture::RenderTexture(int width, int height, bool hasDepth)
    : Texture(width, height), m_HasDepth(hasDepth)
{
    // With tiling, filtering at an edge would mix in pixels from the opposite edge. Mipmaps would
    // be outdated whenever a camera has drawn to the texture.
    SetRepeats(false);
    SetMipmaps(false);
}

std::shared_ptr<RenderTexture> RenderTexture::Temporary(const glm::ivec2& size, bool hasDepth)
{
    // Once the pool is this large, unused textures are freed, as they were made for an earlier
    // window size.
    constexpr size_t MaxPooledTextures = 12;
    static std::vector<std::shared_ptr<RenderTexture>> pool;
    const int width = std::max(size.x, 1);
    const int height = std::max(size.y, 1);
    // A count of 1 means that only the pool refers to the texture. The caller's reference raises
    // it to 2, so a texture isn't handed out again while it's held.
    const auto isFree = [](const auto& texture) { return texture.use_count() == 1; };
    for (const auto& texture : pool)
        if (isFree(texture) && texture->Width() == width && texture->Height() == height &&
            texture->HasDepth() == hasDepth)
            return texture;
    // Textures in use stay, so the pool can grow beyond the limit if more are needed at once.
    if (pool.size() >= MaxPooledTextures)
        std::erase_if(pool, isFree);
    return pool.emplace_back(std::make_shared<RenderTexture>(width, height, hasDepth));
}

bool WritePng(const std::string& path, int width, int height, std::span<const uint8_t> pixels)
{
    png_image image = ImageToWrite(width, height);
    // The row length is negative for the same reason as in ToPng. On failure, libpng leaves its
    // explanation in `image.message`.
    if (png_image_write_to_file(&image, path.c_str(), false, pixels.data(), -width * 4, nullptr))
        return true;
    LogError(path + ": the picture can't be written (" + image.message + ")");
    return false;
}
}    // namespace engine
