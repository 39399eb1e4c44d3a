/*
 * Opens, reads and writes ZIP archives with libzip. The factories hash the bytes and open an
 * archive on top of them; SetRoot then lists the entries below a folder, and Read unpacks one of
 * them by putting that folder back in front of its path. ReadFrom replaces the archive in memory
 * with one on disk. Write goes the other way, from file contents to the bytes of a new archive.
 */
#include "engine/package/Package.h"

#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/storage/Files.h"

#include <zip.h>

namespace engine
{
namespace
{
// Images, sounds and videos are already compressed.
bool IsWorthCompressing(const std::string& file)
{
    return std::ranges::none_of(std::array{".png", ".jpg", ".ogg", ".ogv"},
                                [&](const char* ending) { return file.ends_with(ending); });
}

// Noon on 2000-01-01, local time: archives store local time, and must not differ between time
// zones.
time_t FixedArchiveTime()
{
    // tm_year counts from 1900 and tm_mon stays 0, which is January. With tm_isdst at -1, mktime
    // finds out itself whether daylight saving time applies.
    std::tm noon{};
    noon.tm_year = 100;
    noon.tm_mday = 1;
    noon.tm_hour = 12;
    noon.tm_isdst = -1;
    return std::mktime(&noon);
}

// The source only points to `bytes`, and libzip reads them in zip_close, so they must stay alive
// and unchanged until then.
bool AddFile(zip_t* archive, const std::string& file, const std::string& bytes)
{
    // Compression level, 1 to 9. Higher levels save little space but take longer.
    constexpr zip_uint32_t CompressionLevel = 3;
    zip_source_t* const source = zip_source_buffer(archive, bytes.data(), bytes.size(), false);
    const zip_int64_t index = zip_file_add(archive, file.c_str(), source, ZIP_FL_ENC_UTF_8);
    if (index < 0)
    {
        // The archive takes over the source only if zip_file_add succeeds.
        zip_source_free(source);
        return false;
    }
    const zip_int32_t method = IsWorthCompressing(file) ? ZIP_CM_DEFLATE : ZIP_CM_STORE;
    return zip_set_file_compression(archive, zip_uint64_t(index), method, CompressionLevel) == 0 &&
           zip_file_set_mtime(archive, zip_uint64_t(index), FixedArchiveTime(), 0) == 0;
}

std::optional<std::string> BytesOf(zip_source_t* source)
{
    zip_stat_t info;
    if (zip_source_stat(source, &info) != 0 || zip_source_open(source) != 0)
        return std::nullopt;
    std::string bytes(info.size, '\0');
    const bool isComplete =
        zip_source_read(source, bytes.data(), bytes.size()) == std::ssize(bytes);
    zip_source_close(source);
    return isComplete ? std::optional(std::move(bytes)) : std::nullopt;
}
}    // namespace

bool IsPackageName(std::string_view name)
{
    const auto isAllowed = [](char each)
    {
        // Setting this bit turns ASCII capitals into small letters: 'A', 0x41, becomes 0x61, 'a'.
        // Digits and punctuation are compared unchanged.
        const char letter = char(each | 0x20);
        return (letter >= 'a' && letter <= 'z') || (each >= '0' && each <= '9') || each == '_' ||
               each == '-' || each == '.';
    };
    // Refusing dots at both ends also rules out "." and "..", which would be folders.
    return !name.empty() && name.front() != '.' && name.back() != '.' &&
           std::ranges::all_of(name, isAllowed);
}

// The digest is computed from m_Bytes because the parameter has been moved from by then. This
// relies on m_Bytes being declared before m_Digest.
Package::Package(std::string name, std::string bytes)
    : m_Name(std::move(name)), m_Bytes(std::move(bytes)), m_Digest(Digest::Of(m_Bytes))
{
    // The archive reads directly from m_Bytes without a copy, so m_Bytes must not change while
    // this archive is open.
    zip_source_t* const source =
        zip_source_buffer_create(m_Bytes.data(), m_Bytes.size(), false, nullptr);
    // If this fails, the source still belongs to the caller and is freed below. m_Archive then
    // stays null, which tells FromBytes to drop the package.
    m_Archive = zip_open_from_source(source, ZIP_RDONLY | ZIP_CHECKCONS, nullptr);
    if (m_Archive)
        SetRoot("");
    else
        zip_source_free(source);
}

Package::~Package()
{
    if (m_Archive)
        zip_discard(m_Archive);
}

std::shared_ptr<Package> Package::FromBytes(std::string name, std::string bytes)
{
    if (bytes.empty())    // libzip would treat it as an empty archive
        return nullptr;
    std::shared_ptr<Package> package(new Package(std::move(name), std::move(bytes)));
    return package->m_Archive ? package : nullptr;
}

std::shared_ptr<Package> Package::FromFile(std::string name, const std::filesystem::path& file)
{
    return FromBytes(std::move(name), ReadFile(file).value_or(""));
}

// The file stays open, so it remains readable after it is deleted.
void Package::ReadFrom(const std::filesystem::path& file)
{
    // If the file can't be opened, the package simply goes on reading from memory.
    zip_t* const archive = zip_open(file.c_str(), ZIP_RDONLY, nullptr);
    if (!archive)
        return;
    // The old archive must go before m_Bytes is freed, as it reads from there. The file list, root
    // and digest are kept, not computed again.
    zip_discard(std::exchange(m_Archive, archive));
    std::string().swap(m_Bytes);    // frees the memory, unlike clear()
}

std::optional<std::string> Package::Write(const std::map<std::string, std::string>& files)
{
    // Holds one reference to the buffer. A successful zip_open_from_source takes that one over, so
    // zip_source_keep adds another for this pointer to release.
    const std::unique_ptr<zip_source_t, decltype(&zip_source_free)> memory(
        zip_source_buffer_create(nullptr, 0, false, nullptr), &zip_source_free);
    zip_t* const archive = zip_open_from_source(memory.get(), ZIP_TRUNCATE, nullptr);
    if (!archive)
        return std::nullopt;
    zip_source_keep(memory.get());    // keeps the buffer when the archive is closed
    const auto add = [&](const auto& file) { return AddFile(archive, file.first, file.second); };
    // The map's sorted order and the fixed time keep the result reproducible. A failed zip_close
    // leaves the archive open, so it is discarded below, as after a failed add.
    if (std::ranges::all_of(files, add) && zip_close(archive) == 0)
        return BytesOf(memory.get());
    zip_discard(archive);
    return std::nullopt;
}

void Package::SetRoot(std::string root)
{
    m_Root = std::move(root);
    m_Files.clear();
    for (zip_int64_t i = 0; i < zip_get_num_entries(m_Archive, 0); ++i)
    {
        // Raw names are not converted, so Read finds an entry by the same bytes that are listed
        // here.
        const char* const name = zip_get_name(m_Archive, zip_uint64_t(i), ZIP_FL_ENC_RAW);
        // The root is compared as plain text and cut off: with "Assets/", the entry
        // "Assets/cars/a.png" is listed as "cars/a.png". A root without its final slash would
        // leave one at the start of each path.
        if (const std::string path = name ? name : ""; path.starts_with(m_Root))
            if (std::string file = path.substr(m_Root.size()); IsSafeRelativePath(file))
                m_Files.insert(std::move(file));
    }
}

std::optional<std::string> Package::Read(const std::string& file) const
{
    zip_stat_t info;
    if (zip_stat(m_Archive, (m_Root + file).c_str(), ZIP_FL_ENC_RAW, &info) != 0)
        return std::nullopt;
    // The stated size is checked before memory is allocated for it. An entry above the limit gives
    // a null pointer here and ends in the warning, whereas a missing entry has already returned
    // silently.
    const std::unique_ptr<zip_file_t, decltype(&zip_fclose)> entry(
        info.size <= MaxEntryBytes ? zip_fopen_index(m_Archive, info.index, 0) : nullptr,
        &zip_fclose);
    if (entry)
    {
        // Tries to read one byte more than the stated size: nothing may follow, and libzip only
        // verifies the checksum when it reaches the end.
        std::string bytes(info.size, '\0');
        // If an entry states 10 bytes but unpacks to 12, the first read gives 10 and the second
        // gives 1 instead of 0, so it is rejected. A wrong checksum gives -1.
        char beyond = 0;
        if (zip_fread(entry.get(), bytes.data(), bytes.size()) == std::ssize(bytes) &&
            zip_fread(entry.get(), &beyond, 1) == 0)
            return bytes;
    }
    Warn("the package " + m_Name + ": " + file + " is damaged or too large, the file isn't read");
    return std::nullopt;
}
}    // namespace engine
