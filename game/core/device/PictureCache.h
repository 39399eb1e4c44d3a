// A disk cache for downloaded images. Save functions return false on failure. Load functions return
// null if the image is missing, or if it is damaged, which is logged. Cleaning only starts when the
// folder is crowded; it then deletes everything not loaded for a week.
#pragma once

#include "engine/render/Texture.h"

#include <filesystem>

namespace game
{
// A cache of PNG files. Names that lead outside its folder are refused.
std::filesystem::path PictureCacheFolder();
bool SaveTextureToFile(const engine::Texture& texture, const std::string& fileName);
std::shared_ptr<engine::Texture> LoadTexture(const std::string& fileName);
void CleanImageCache();

// A cache of encrypted PNG files. The file name is the digest of `name`, which can be any text.
std::filesystem::path HashCacheFolder();
bool SaveTextureToHashFile(const engine::Texture& texture, const std::string& name);
std::shared_ptr<engine::Texture> LoadTextureFromHashFile(const std::string& name);
void CleanHashCache();
}    // namespace game
