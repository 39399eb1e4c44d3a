/*
 * Reads, replaces, lists and deletes files, and finds the folders for persistent and cached data.
 * Both ways of writing go through Replace, which fills a temporary file and renames it over the
 * target, so that a reader finds either the old content or the new. The folders come from the
 * environment or the user's home, and are created if needed whenever they are asked for.
 */
#include "engine/storage/Files.h"

#include <cerrno>
#include <chrono>
#include <cstdlib>
#include <fcntl.h>
#include <fstream>
#include <pwd.h>
#include <sys/stat.h>
#include <unistd.h>

namespace engine
{
namespace
{
std::filesystem::path s_PersistentFolder;

// System services often run without HOME.
std::filesystem::path HomeFolder()
{
    if (const char* home = std::getenv("HOME"); home && *home)
        return home;
    const passwd* const user = getpwuid(getuid());
    return user && *user->pw_dir ? user->pw_dir : ".";
}

std::filesystem::path FromEnvironment(const char* variable, const char* belowHome)
{
    // An empty variable counts as unset. Without XDG_DATA_HOME and with HOME=/srv, the persistent
    // folder is /srv/.local/share/karts.
    if (const char* folder = std::getenv(variable); folder && *folder)
        return std::filesystem::path(folder) / "karts";
    return HomeFolder() / belowHome / "karts";
}

const std::filesystem::path& Created(const std::filesystem::path& folder)
{
    std::error_code ignored;
    std::filesystem::create_directories(folder, ignored);
    return folder;
}

// The system may accept only a part: if it takes 4 of 10 bytes, the next call starts at the fifth.
// A result of 0 counts as failure, as the loop might not end otherwise.
bool WriteAll(int file, std::string_view content)
{
    while (!content.empty())
    {
        const ssize_t written = ::write(file, content.data(), content.size());
        if (written < 0 && errno == EINTR)
            continue;
        if (written <= 0)
            return false;
        content.remove_prefix(static_cast<size_t>(written));
    }
    return true;
}

// Writes a temporary file and renames it when it is complete. The temporary name is unique to the
// process, as other programs may write the same file.
bool Replace(const std::filesystem::path& file, std::string_view content, bool waitsForDisk)
{
    std::error_code failed;
    if (file.has_parent_path())
        std::filesystem::create_directories(file.parent_path(), failed);

    std::filesystem::path newPath = file;
    // Stays in the target's folder, as a rename can't cross file systems: in process 812,
    // save.json is first written as save.json.812.new.
    newPath += "." + std::to_string(getpid()) + ".new";
    const int descriptor = ::open(newPath.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    if (descriptor < 0)
        return false;
    // The content must reach the disk before the rename, or a power failure could leave the final
    // name on an incomplete file.
    bool isWritten = WriteAll(descriptor, content) && (!waitsForDisk || ::fsync(descriptor) == 0);
    // close comes first in the condition so that it also happens after a failed write. It can
    // report a write error itself.
    isWritten = ::close(descriptor) == 0 && isWritten;
    if (isWritten)
        std::filesystem::rename(newPath, file, failed);
    if (!isWritten || failed)
    {
        std::filesystem::remove(newPath, failed);
        return false;
    }
    return true;
}
}    // namespace

std::optional<std::string> ReadFile(const std::filesystem::path& file)
{
    std::error_code failed;
    if (!std::filesystem::is_regular_file(file, failed))
        return std::nullopt;
    std::ifstream stream(file, std::ios::binary);
    if (!stream)
        return std::nullopt;
    std::string content;
    if (const uintmax_t size = std::filesystem::file_size(file, failed); !failed)
        content.reserve(size);
    // The last, short read sets the fail bit, but gcount still reports its bytes: 100000 bytes
    // arrive as 65536 and 34464.
    for (char part[1 << 16]; stream;)    // system files don't report their size
        content.append(part, size_t(stream.read(part, sizeof part).gcount()));
    // Reaching the end sets only eof and fail; bad means a real read error.
    return stream.bad() ? std::nullopt : std::optional(std::move(content));
}

bool WriteFile(const std::filesystem::path& file, std::string_view content)
{
    return Replace(file, content, true);
}

bool WriteFileUnsynced(const std::filesystem::path& file, std::string_view content)
{
    return Replace(file, content, false);
}

bool FileExists(const std::filesystem::path& file)
{
    std::error_code ignored;
    return std::filesystem::exists(file, ignored);
}

std::string RenameDamaged(const std::filesystem::path& file)
{
    const std::string wanted = file.string() + ".damaged";
    std::filesystem::path newPath = wanted;
    // Tries save.json.damaged, then save.json.damaged2 and so on, to keep files that were set
    // aside earlier.
    for (int number = 2; FileExists(newPath); ++number)
        newPath = wanted + std::to_string(number);
    std::error_code failed;
    std::filesystem::rename(file, newPath, failed);
    return newPath.filename().string();
}

std::vector<std::filesystem::path> ListFiles(const std::filesystem::path& folder)
{
    std::vector<std::filesystem::path> files;
    std::error_code missing;
    for (const auto& entry : std::filesystem::directory_iterator(folder, missing))
        if (entry.is_regular_file(missing))
            files.push_back(entry.path());
    std::ranges::sort(files);
    return files;
}

std::optional<std::filesystem::file_time_type> LastWriteTime(const std::filesystem::path& file)
{
    std::error_code failed;
    const auto time = std::filesystem::last_write_time(file, failed);
    return failed ? std::nullopt : std::optional(time);
}

std::optional<std::filesystem::file_time_type> LastAccessTime(const std::filesystem::path& file)
{
    struct stat info = {};
    if (::stat(file.c_str(), &info) != 0)
        return std::nullopt;
    const auto sinceEpoch =
        std::chrono::seconds(info.st_atim.tv_sec) + std::chrono::nanoseconds(info.st_atim.tv_nsec);
    return std::chrono::file_clock::from_sys(
        std::chrono::sys_time<std::chrono::nanoseconds>(sinceEpoch));
}

bool SetLastAccessTime(const std::filesystem::path& file, std::filesystem::file_time_type time)
{
    const auto sinceEpoch = std::chrono::file_clock::to_sys(time).time_since_epoch();
    // Rounds down rather than towards zero, as the nanoseconds must not be negative: 0.25 s before
    // the epoch becomes -1 s and 750000000 ns.
    const auto seconds = std::chrono::floor<std::chrono::seconds>(sinceEpoch);
    const timespec accessAndWriteTimes[] = {
        {seconds.count(), std::chrono::nanoseconds(sinceEpoch - seconds).count()}, {0, UTIME_OMIT}};
    return ::utimensat(AT_FDCWD, file.c_str(), accessAndWriteTimes, 0) == 0;
}

bool DeleteFile(const std::filesystem::path& path)
{
    // Removes a trailing slash, as it would make remove_all follow a link.
    std::filesystem::path plain = path.lexically_normal();
    if (!plain.has_filename())
        plain = plain.parent_path();
    // Refuses paths that would delete the root, the working folder or a parent folder. `saves/..`
    // is caught too, as it normalises to `.`.
    if (plain.empty() || plain == plain.root_path() || plain == "." || plain.filename() == "..")
        return false;
    std::error_code failed;
    std::filesystem::remove_all(plain, failed);    // doesn't follow links
    // A path that doesn't exist is no error, so the result is true.
    return !failed;
}

const std::filesystem::path& PersistentFolder()
{
    if (s_PersistentFolder.empty())
        s_PersistentFolder = FromEnvironment("XDG_DATA_HOME", ".local/share");
    return Created(s_PersistentFolder);
}

const std::filesystem::path& CacheFolder()
{
    static const std::filesystem::path folder = FromEnvironment("XDG_CACHE_HOME", ".cache");
    return Created(folder);
}

// References that PersistentFolder returned earlier show the new path as well. An empty path
// brings back the default.
void SetPersistentFolder(std::filesystem::path folder)
{
    s_PersistentFolder = std::move(folder);
}
}    // namespace engine
