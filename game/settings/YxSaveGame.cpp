/*
 * Reads and changes the player's files while values saved by key may still be waiting in memory.
 * Methods that read a file or look it up first flush its pending values, so that the disk is up to
 * date. Methods that change a file then drop its cached values, which no longer match the disk.
 * Each path is checked by IsAllowed before it is used.
 */
#include "game/settings/YxSaveGame.h"

#include "engine/audio/Sound.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/render/Texture.h"
#include "engine/storage/Files.h"
#include "game/protocol/ciphers/Bytes.h"

using engine::StoredValues;
using std::filesystem::file_type;

namespace game
{
namespace
{
constexpr const char* BackupSuffix = ".bac";

std::filesystem::path PathOf(const std::string& name)
{
    return engine::PersistentFolder() / name;
}

// The error code keeps status from throwing. A missing path gives not_found, which Delete relies
// on.
file_type TypeOf(const std::filesystem::path& path)
{
    std::error_code ignored;
    return std::filesystem::status(path, ignored).type();
}

// Finishes a change to a file or folder: drops its cached values, or logs the failure.
bool HandleChangeResult(const std::string& path, bool isDone)
{
    // After a failure the cached values are kept, since the change they would have to follow
    // didn't happen.
    if (isDone)
        StoredValues::ForgetPath(path);
    else
        engine::Warn(PathOf(path).string() + ": can't be changed and stays as it is");
    return isDone;
}
}    // namespace

bool YxSaveGame::IsAllowed(const std::string& path)
{
    const bool isInside = engine::IsSafeRelativePath(path);
    if (!isInside)
        engine::Warn('"' + path + "\" is outside the player's folder and is ignored");
    return isInside;
}

// Writes the pending values of the file or folder to disk, and returns its full path; null if that
// fails.
std::optional<std::filesystem::path> YxSaveGame::FlushAndGetPath(const std::string& path)
{
    // The path is checked first, so a forbidden one is never flushed.
    if (!IsAllowed(path) || !StoredValues::FlushPath(path))
        return std::nullopt;
    return PathOf(path);
}

// --- values ---

bool YxSaveGame::KeyExists(const std::string& key, const std::string& file)
{
    return IsAllowed(file) && engine::SaveStore::Has(key, file);
}

void YxSaveGame::DeleteKey(const std::string& key, const std::string& file)
{
    if (IsAllowed(file))
        engine::SaveStore::Delete(key, file);
}

std::vector<std::string> YxSaveGame::GetKeys(const std::string& file)
{
    return IsAllowed(file) ? StoredValues::Open(file).Keys() : std::vector<std::string>();
}

// --- whole files ---

bool YxSaveGame::SaveRaw(std::string_view content, const std::string& file)
{
    // No flush is needed, because the content replaces the whole file, including values still
    // pending.
    return IsAllowed(file) && HandleChangeResult(file, engine::WriteFile(PathOf(file), content));
}

bool YxSaveGame::AppendRaw(std::string_view content, const std::string& file)
{
    const auto path = FlushAndGetPath(file);
    if (!path)
        return false;
    // A missing file counts as empty, so appending creates it. If an existing file can't be read,
    // the result is null and nothing is written, which keeps the old content.
    std::optional<std::string> all = engine::FileExists(*path) ? engine::ReadFile(*path) : "";
    return HandleChangeResult(file, all && engine::WriteFile(*path, all->append(content)));
}

std::optional<std::string> YxSaveGame::LoadRawString(const std::string& file)
{
    const auto path = FlushAndGetPath(file);
    return path ? engine::ReadFile(*path) : std::nullopt;
}

std::optional<std::vector<uint8_t>> YxSaveGame::LoadRawBytes(const std::string& file)
{
    const std::optional<std::string> content = LoadRawString(file);
    return content ? std::optional(Bytes(content->begin(), content->end())) : std::nullopt;
}

bool YxSaveGame::SaveImage(const engine::Texture& image, const std::string& file)
{
    const Bytes png = image.ToPng();
    // An empty result means there is no PNG to store, and an existing file isn't replaced by it.
    return !png.empty() && SaveRaw(AsText(png), file);
}

std::shared_ptr<engine::Texture> YxSaveGame::LoadImage(const std::string& file)
{
    const std::optional<std::string> png = LoadRawString(file);
    return png ? engine::Texture::FromPng(AsBytes(*png), file) : nullptr;
}

std::shared_ptr<engine::Sound> YxSaveGame::LoadAudio(const std::string& file)
{
    std::optional<std::string> ogg = LoadRawString(file);
    return ogg ? engine::Sound::FromOgg(std::move(*ogg), file) : nullptr;
}

// --- files and folders ---

bool YxSaveGame::FileExists(const std::string& file)
{
    if (!IsAllowed(file))
        return false;
    // A file whose values were saved in this frame may not be on disk yet. The result of the flush
    // is ignored, because the disk decides the answer.
    StoredValues::FlushPath(file);
    return TypeOf(PathOf(file)) == file_type::regular;
}

bool YxSaveGame::DirectoryExists(const std::string& folder)
{
    if (!IsAllowed(folder))
        return false;
    StoredValues::FlushPath(folder);
    return TypeOf(PathOf(folder)) == file_type::directory;
}

std::optional<DateTime> YxSaveGame::GetTimestamp(const std::string& file)
{
    const auto path = FlushAndGetPath(file);
    const auto written = path ? engine::LastWriteTime(*path) : std::nullopt;
    if (!written)
        return std::nullopt;
    // The file clock can have another starting point than DateTime, so only the age is taken from
    // it. A file written 90 seconds ago gets the device's time minus 90 seconds.
    const auto age = std::filesystem::file_time_type::clock::now() - *written;
    return AddClamped(DeviceTime(), -std::chrono::duration_cast<TimeSpan>(age));
}

std::vector<std::string> YxSaveGame::List(const std::string& folder, file_type type)
{
    std::vector<std::string> names;
    if (!DirectoryExists(folder))
        return names;
    // If the folder can't be opened, the iterator starts at its end and the list stays empty.
    // Subfolders aren't searched.
    std::error_code ignored;
    for (const auto& entry : std::filesystem::directory_iterator(PathOf(folder), ignored))
        if (TypeOf(entry) == type)
            names.push_back(entry.path().filename().string());
    // The order of a directory iterator is unspecified.
    std::ranges::sort(names);
    return names;
}

std::vector<std::string> YxSaveGame::GetFiles(const std::string& folder)
{
    return List(folder, file_type::regular);
}

std::vector<std::string> YxSaveGame::GetDirectories(const std::string& folder)
{
    return List(folder, file_type::directory);
}

bool YxSaveGame::CopyFile(const std::string& from, const std::string& to)
{
    const std::optional<std::string> content = LoadRawString(from);
    // The source is read completely before the target is written, and a failed read leaves the
    // target as it is.
    return content && SaveRaw(*content, to);
}

bool YxSaveGame::RenameFile(const std::string& from, const std::string& to)
{
    const auto path = FlushAndGetPath(from);
    // Only regular files can be renamed; a folder is refused here.
    if (!path || TypeOf(*path) != file_type::regular || !IsAllowed(to))
        return false;
    std::error_code failed;
    // An error here needs no check of its own: rename fails if the folder is missing, and sets the
    // error code anew.
    std::filesystem::create_directories(PathOf(to).parent_path(), failed);
    std::filesystem::rename(*path, PathOf(to), failed);
    // This is right even if the rename failed, because the pending values were flushed above.
    StoredValues::ForgetPath(from);
    return HandleChangeResult(to, !failed);
}

bool YxSaveGame::Delete(const std::string& path, file_type type)
{
    if (!IsAllowed(path))
        return false;
    // There is no flush, since pending values are to be dropped. A path that isn't found is
    // accepted, because its values may exist only in memory and must be forgotten too.
    const file_type found = TypeOf(PathOf(path));
    // Normalizing also catches roundabout names of the player's folder, such as "a/..".
    const bool canDelete = (found == type || found == file_type::not_found) &&
                           std::filesystem::path(path).lexically_normal() != ".";
    return HandleChangeResult(path, canDelete && engine::DeleteFile(PathOf(path)));
}

bool YxSaveGame::DeleteFile(const std::string& file)
{
    return Delete(file, file_type::regular);
}

bool YxSaveGame::DeleteDirectory(const std::string& folder)
{
    return Delete(folder, file_type::directory);
}

bool YxSaveGame::CreateBackup(const std::string& file)
{
    // "Race.sav" is copied to "Race.sav.bac", replacing an earlier backup.
    return CopyFile(file, file + BackupSuffix);
}

bool YxSaveGame::RestoreBackup(const std::string& file)
{
    // If the backup can't be read, the file isn't touched.
    return CopyFile(file + BackupSuffix, file);
}
}    // namespace game
