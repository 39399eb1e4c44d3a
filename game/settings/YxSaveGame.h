// The player's own files: typed values by key, or whole files of any content. Paths are relative to
// the player's folder, and must not lead out of it. Failures return false or null, and are logged
// unless a file or value simply doesn't exist.
//
//     YxSaveGame::Save("Laps", 3, "Race.sav");
//     const int laps = YxSaveGame::Load("Laps", "Race.sav", 1);
#pragma once

#include "engine/storage/StoredValues.h"
#include "game/core/DateTime.h"

#include <memory>

namespace engine
{
class Sound;
class Texture;
}    // namespace engine

namespace game
{
class YxSaveGame
{
public:
    static constexpr const char* DefaultFile = engine::SaveStore::DefaultFile;

    // --- values: flags, int32, float, strings, enumerations; written at the end of the frame ---

    template <class T>
    static void Save(const std::string& key, const T& value, const std::string& file = DefaultFile)
    {
        if (IsAllowed(file))
            engine::SaveStore::Save(key, value, file);
    }

    // Returns `defaultValue` if the value is missing or has another type.
    template <class T>
    static T Load(const std::string& key, const std::string& file, T defaultValue)
    {
        LoadInto(key, file, defaultValue);
        return defaultValue;
    }

    // Returns false, leaving the target unchanged, if there is no such value.
    template <class T>
    static bool LoadInto(const std::string& key, const std::string& file, T& target)
    {
        const auto value = IsAllowed(file) ? engine::SaveStore::Find<T>(key, file) : std::nullopt;
        target = value.value_or(target);
        return value.has_value();
    }

    static bool KeyExists(const std::string& key, const std::string& file = DefaultFile);
    static void DeleteKey(const std::string& key, const std::string& file = DefaultFile);
    static std::vector<std::string> GetKeys(const std::string& file = DefaultFile);

    // --- whole files; written at once ---

    static bool SaveRaw(std::string_view content, const std::string& file = DefaultFile);
    static bool AppendRaw(std::string_view content, const std::string& file = DefaultFile);
    static std::optional<std::string> LoadRawString(const std::string& file = DefaultFile);
    static std::optional<std::vector<uint8_t>> LoadRawBytes(const std::string& file = DefaultFile);

    static bool SaveImage(const engine::Texture& image, const std::string& file);    // as PNG
    static std::shared_ptr<engine::Texture> LoadImage(const std::string& file);
    static std::shared_ptr<engine::Sound> LoadAudio(const std::string& file);    // from OGG

    // --- files and folders, including values saved in this frame ---

    static bool FileExists(const std::string& file);
    static bool DirectoryExists(const std::string& folder);
    static std::optional<DateTime> GetTimestamp(const std::string& file = DefaultFile);

    // Names in alphabetical order.
    static std::vector<std::string> GetFiles(const std::string& folder = ".");
    static std::vector<std::string> GetDirectories(const std::string& folder = ".");

    // Both functions replace an existing file at `to`.
    static bool CopyFile(const std::string& from, const std::string& to);
    static bool RenameFile(const std::string& from, const std::string& to);

    // Both functions return true even if there is nothing to delete. The player's folder itself
    // can't be deleted.
    static bool DeleteFile(const std::string& file);
    static bool DeleteDirectory(const std::string& folder);

    // Each file has one backup, which is kept when it is restored.
    static bool CreateBackup(const std::string& file = DefaultFile);
    static bool RestoreBackup(const std::string& file = DefaultFile);

private:
    static bool IsAllowed(const std::string& path);
    static std::optional<std::filesystem::path> FlushAndGetPath(const std::string& path);
    static std::vector<std::string> List(const std::string& folder,
                                         std::filesystem::file_type type);
    static bool Delete(const std::string& path, std::filesystem::file_type type);
};
}    // namespace game
