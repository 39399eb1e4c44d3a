// Images for materials and widgets.
#pragma once

#include "engine/content/Asset.h"
#include "engine/math/Math.h"
#include "engine/render/DeviceCopy.h"

#include <cstdint>
#include <span>

namespace engine
{
class Texture : public Asset
{
public:
    // RGBA, bottom row first.
    Texture(int width, int height, std::vector<uint8_t> pixels);

    int Width() const { return m_Width; }
    int Height() const { return m_Height; }
    std::span<const uint8_t> Pixels() const { return m_Pixels; }
    void SetPixels(std::vector<uint8_t> pixels);    // the size must stay the same
    std::vector<uint8_t> TakePixels() && { return std::move(m_Pixels); }

    // Tiling and mipmaps are on by default, except for render textures.
    bool Repeats() const { return m_Repeats; }
    bool HasMipmaps() const { return m_HasMipmaps; }
    void SetRepeats(bool repeats) { m_Repeats = repeats; }
    void SetMipmaps(bool wanted) { m_HasMipmaps = wanted; }

    // Increases when the pixels change.
    uint32_t Version() const { return m_Version; }
    DeviceCopy& GetDeviceCopy() const { return m_DeviceCopy; }

    static const AssetKind& Kind();

    // If `file` isn't a valid PNG, logs a warning that names `logLocation`, and returns null.
    static std::shared_ptr<Texture> FromPng(std::span<const uint8_t> file,
                                            std::string_view logLocation);
    // Logs an error and returns an empty list for render textures, which have no pixels in memory.
    std::vector<uint8_t> ToPng() const;

    static const std::shared_ptr<Texture>& White();
    // A placeholder for missing or damaged textures.
    static const std::shared_ptr<Texture>& Missing();

protected:
    Texture(int width, int height) : m_Width(width), m_Height(height) {}

private:
    int m_Width = 0;
    int m_Height = 0;
    std::vector<uint8_t> m_Pixels;
    uint32_t m_Version = 1;
    bool m_Repeats = true;
    bool m_HasMipmaps = true;
    mutable DeviceCopy m_DeviceCopy;
};

// A texture that a camera draws to (Camera::SetTarget) and materials can use.
class RenderTexture : public Texture
{
public:
    RenderTexture(int width, int height, bool hasDepth = true);

    bool HasDepth() const { return m_HasDepth; }

    // Takes a texture with undefined content from a pool. It returns to the pool when the last
    // reference is gone.
    static std::shared_ptr<RenderTexture> Temporary(const glm::ivec2& size, bool hasDepth = false);

private:
    bool m_HasDepth;
};

// Writes RGBA pixels, bottom row first, as a PNG. Logs and returns false if the file can't be
// written.
bool WritePng(const std::string& path, int width, int height, std::span<const uint8_t> pixels);
}    // namespace engine
