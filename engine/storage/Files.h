// Files as the game reads and writes them. Nothing here throws.
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine
{
std::optional<std::string> ReadFile(const std::filesystem::path& file);

// Creates the folders above. A crash or a full disk at any moment leaves the old file or the new
// one, never a broken one. False when the new one could not be written.
bool WriteFile(const std::filesystem::path& file, std::string_view content);
// The same without waiting for the disk: only for what is checked when it is read, since the new
// file may be broken after the whole system has crashed.
bool WriteFileSoon(const std::filesystem::path& file, std::string_view content);

bool FileExists(const std::filesystem::path& file);
// Moves a damaged file out of the way, beside those that were before it. Tells its new name.
std::string KeepAside(const std::filesystem::path& file);
std::vector<std::filesystem::path>
ListFiles(const std::filesystem::path& folder);    // in alphabetical order
std::optional<std::filesystem::file_time_type> LastWriteTime(const std::filesystem::path& file);
std::optional<std::filesystem::file_time_type> LastAccessTime(const std::filesystem::path& file);
bool SetLastAccessTime(const std::filesystem::path& file, std::filesystem::file_time_type time);

// Deletes a file, or a folder with all in it; what isn't there is fine. A link itself goes, never
// what it leads to. Refuses the empty path, the root folder and the present one.
bool DeleteFile(const std::filesystem::path& path);

// Where the player's own files lie, and where files lie that may vanish. Both exist after the call.
const std::filesystem::path& PersistentFolder();
const std::filesystem::path& CacheFolder();
void SetPersistentFolder(std::filesystem::path folder);    // for tests and tools
}    // namespace engine
