// Reads and writes files. Failures are reported through return values, not exceptions.
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine
{
std::optional<std::string> ReadFile(const std::filesystem::path& file);

// Creates missing folders. After a crash or on a full disk the file has either its old or its new
// content, never a mix. False if the new content couldn't be written.
bool WriteFile(const std::filesystem::path& file, std::string_view content);
// Like WriteFile, but doesn't wait for the disk, so the file may be damaged after a system crash.
// Only for files that are verified when read.
bool WriteFileUnsynced(const std::filesystem::path& file, std::string_view content);

bool FileExists(const std::filesystem::path& file);
// Renames a damaged file without overwriting earlier ones, and returns its new name.
std::string RenameDamaged(const std::filesystem::path& file);
// Returns the folder's files in alphabetical order.
std::vector<std::filesystem::path> ListFiles(const std::filesystem::path& folder);
std::optional<std::filesystem::file_time_type> LastWriteTime(const std::filesystem::path& file);
std::optional<std::filesystem::file_time_type> LastAccessTime(const std::filesystem::path& file);
bool SetLastAccessTime(const std::filesystem::path& file, std::filesystem::file_time_type time);

// Deletes a file or a whole folder, and succeeds if it doesn't exist. Deletes links themselves, not
// their targets. Refuses the empty path, the root folder, and relative paths to the current folder
// or one above it.
bool DeleteFile(const std::filesystem::path& path);

// The folder for the player's own files, and the folder for files that may be deleted at any time.
// Both are created if missing.
const std::filesystem::path& PersistentFolder();
const std::filesystem::path& CacheFolder();
void SetPersistentFolder(std::filesystem::path folder);
}    // namespace engine
