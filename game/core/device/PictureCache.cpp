#include "game/core/device/PictureCache.h"

#include "engine/storage/Files.h"
#include "game/core/HbConst.h"
#include "game/core/ciphers/Aes.h"
#include "game/core/logs/YxLog.h"

namespace game
{
namespace
{
using FileClock = std::filesystem::file_time_type::clock;

constexpr size_t MinPicturesToClean = 500;
constexpr size_t MinHashFilesToClean = 100;
constexpr std::chrono::days MaxUnusedDays(7);

bool IsValidPictureName(const std::string& fileName)
{
    if (engine::IsSafeRelativePath(fileName))
        return true;
    engine::Warn("\"" + fileName + "\" isn't a valid name for a cached image and is refused");
    return false;
}

Aes CacheCipher()
{
    return {HbConst::HASH_KEY(), HbConst::HASH_IV()};
}

std::shared_ptr<engine::Texture> DecodeAndMarkUsed(const std::filesystem::path& file, ByteView png)
{
    const auto texture = engine::Texture::FromPng(png, file.string());
    if (texture)
        engine::SetLastAccessTime(file, FileClock::now());
    return texture;
}

void Clean(const std::filesystem::path& folder, size_t cleaningThreshold)
{
    const std::vector<std::filesystem::path> files = engine::ListFiles(folder);
    if (files.size() < cleaningThreshold)
        return;
    const auto now = FileClock::now();
    for (const std::filesystem::path& file : files)
        if (engine::LastAccessTime(file).value_or(now) < now - MaxUnusedDays)
            engine::DeleteFile(file);
}
}    // namespace

std::filesystem::path PictureCacheFolder()
{
    return engine::CacheFolder() / "Picture";
}

bool SaveTextureToFile(const engine::Texture& texture, const std::string& fileName)
{
    if (!IsValidPictureName(fileName))
        return false;
    const Bytes png = texture.ToPng();
    return !png.empty() && engine::WriteFile(PictureCacheFolder() / fileName, AsText(png));
}

std::shared_ptr<engine::Texture> LoadTexture(const std::string& fileName)
{
    if (!IsValidPictureName(fileName))
        return nullptr;
    const std::filesystem::path file = PictureCacheFolder() / fileName;
    const std::optional<std::string> png = engine::ReadFile(file);
    return png ? DecodeAndMarkUsed(file, AsBytes(*png)) : nullptr;
}

void CleanImageCache()
{
    Clean(PictureCacheFolder(), MinPicturesToClean);
}

std::filesystem::path HashCacheFolder()
{
    return engine::CacheFolder() / "Hash";
}

bool SaveTextureToHashFile(const engine::Texture& texture, const std::string& name)
{
    const std::string fileName = Aes::md5(name);
    YxLog::Nor("Save Hash : ", fileName);
    const Bytes png = texture.ToPng();
    const std::optional<Bytes> ciphertext = png.empty() ? std::nullopt : CacheCipher().Encrypt(png);
    return ciphertext && engine::WriteFile(HashCacheFolder() / fileName, AsText(*ciphertext));
}

std::shared_ptr<engine::Texture> LoadTextureFromHashFile(const std::string& name)
{
    const std::filesystem::path file = HashCacheFolder() / Aes::md5(name);
    YxLog::Nor("Load Hash : ", file.filename().string());
    const std::optional<std::string> ciphertext = engine::ReadFile(file);
    if (!ciphertext)
        return nullptr;
    const std::optional<Bytes> png = CacheCipher().Decrypt(AsBytes(*ciphertext));
    if (!png)
    {
        engine::Warn(file.string() + ": the image can't be decrypted");
        return nullptr;
    }
    const auto texture = DecodeAndMarkUsed(file, *png);
    if (texture)
        texture->SetMipmaps(false);
    return texture;
}

void CleanHashCache()
{
    Clean(HashCacheFolder(), MinHashFilesToClean);
}
}    // namespace game
