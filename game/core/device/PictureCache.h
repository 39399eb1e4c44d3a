// Downloaded pictures, kept among the files that may vanish. Saving answers whether it worked.
// Loading gives none for a picture that isn't there, and, after a line in the log, for a damaged
// one. A cleaner waits until its folder is crowded; then all goes that nobody has loaded for a
// week.
#pragma once

#include "engine/render/Texture.h"

#include <filesystem>

namespace game
{
// PNG files under the given name. A name that leads out of the folder is refused.
std::filesystem::path PictureCacheFolder();
bool SaveTextureToFile(const engine::Texture& texture, const std::string& fileName);
std::shared_ptr<engine::Texture> LoadTexture(const std::string& fileName);
void CleanImageCache();

// Enciphered ones under the digest of the name, which may be any text.
std::filesystem::path HashCacheFolder();
bool SaveTextureToHashFile(const engine::Texture& texture, const std::string& name);
std::shared_ptr<engine::Texture> LoadTextureFromHashFile(const std::string& name);
void CleanHashCache();
}    // namespace game
