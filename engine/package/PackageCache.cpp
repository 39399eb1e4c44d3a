/*
 * Gets packages from the disk cache, a server or a local file. A PackageRequest asks
 * PackageCache::Find first; only if that finds nothing does it start a download or schedule a file
 * read. Both routes lead to AcceptPackage, which checks the bytes against the order, stores them
 * and publishes the package, or to Fail. A request is done as soon as either m_Package or
 * m_Failure is set, which can be the case when its constructor returns.
 */
#include "engine/package/PackageCache.h"

#include "engine/base/Log.h"
#include "engine/base/MainThread.h"
#include "engine/storage/Files.h"
#include "engine/web/Http.h"

#include <csignal>

namespace engine
{
namespace
{
namespace files = std::filesystem;

// Empty for names that could lead outside the cache, so that nothing is read or deleted there.
files::path FolderOf(const std::string& name)
{
    return IsPackageName(name) ? PackageCache::Folder() / name : files::path();
}

files::path FileOf(const std::string& name, const Digest& edition)
{
    return IsPackageName(name) ? FolderOf(name) / edition.Text() : files::path();
}

// Adds the sizes of all stored files to that of the new one, then deletes the oldest until the sum
// fits. With a limit of 100, a new package of 20 and stored ones of 60 and 30, the sum is 110; if
// the 60 is older, deleting it leaves 50 and the 30 stays.
void MakeRoomFor(uint64_t bytes)
{
    // A multimap, because files can have the same time.
    std::multimap<files::file_time_type, std::pair<files::path, uint64_t>> filesByLastUse;
    for (const std::string& name : PackageCache::Names())
        for (const files::path& file : ListFiles(FolderOf(name)))
        {
            std::error_code gone;
            const uint64_t size = files::file_size(file, gone);
            const auto lastUseTime = LastWriteTime(file);
            // Another program may have deleted the file since it was listed.
            if (gone || !lastUseTime)
                continue;
            filesByLastUse.emplace(*lastUseTime, std::pair(file, size));
            bytes += size;
        }
    // A file that can't be deleted still counts, so the next one is tried instead.
    for (const auto& [lastUseTime, stored] : filesByLastUse)
        if (bytes > PackageCache::MaxDiskSpace && DeleteFile(stored.first))
            bytes -= stored.second;
}

// True if the program that writes this file is still running. Until the file is complete, its name
// contains that program's process id.
bool IsBeingWritten(const files::path& file)
{
    // Complete files are named by 32 hexadecimal digits without a dot, so they give 0 here and
    // count as not being written.
    const std::string name = file.filename();
    const size_t dot = name.find('.');
    const pid_t writer = dot == name.npos ? 0 : std::atoi(name.c_str() + dot + 1);
    // Signal 0 only checks that the process exists; EPERM means it does but belongs to another
    // user. Zero and negative ids must be excluded because kill would address process groups.
    return writer > 0 && (kill(writer, 0) == 0 || errno == EPERM);
}

// Must run before Package::ReadFrom, which empties Bytes(). If it returns false, the caller leaves
// the package in memory.
bool Store(const Package& package, const Digest& edition)
{
    if (PackageCache::MaxDiskSpace != 0)
        MakeRoomFor(package.Bytes().size());

    const files::path file = FileOf(package.Name(), edition);
    const bool isStored = WriteFileUnsynced(file, package.Bytes());
    // Another program may have stored the same edition, in which case there is nothing to warn
    // about.
    if (!isStored && !FileExists(file))
        WarnOnce(PackageCache::Folder().string() +
                 " can't be written: packages aren't stored, the next start downloads them again");
    return isStored;
}
}    // namespace

// A known digest decides alone, and the CRC is then ignored. Without either, any package matches.
// The CRC needs Bytes(), so this must be called before ReadFrom.
bool PackageOrder::Matches(const Package& package) const
{
    if (!digest.IsZero())
        return package.GetDigest() == digest;
    return crc == 0 || Crc32(package.Bytes()) == crc;
}

files::path PackageCache::Folder()
{
    return CacheFolder() / "Packages";
}

std::string PackageCache::NameOf(std::string_view uri)
{
    // Without a slash, rfind gives npos, and adding 1 wraps to 0, which keeps the whole text. A
    // URI that ends in a slash gives an empty name, which IsPackageName refuses.
    return std::string(uri.substr(uri.rfind('/') + 1));
}

std::vector<std::string> PackageCache::Names()
{
    std::vector<std::string> names;
    std::error_code missing;
    // If the folder doesn't exist, the error code makes this an empty range instead of an
    // exception.
    for (const auto& entry : files::directory_iterator(Folder(), missing))
        if (entry.is_directory(missing))
            names.push_back(entry.path().filename());
    std::ranges::sort(names);
    return names;
}

std::shared_ptr<Package> PackageCache::Find(const PackageOrder& order)
{
    const std::string name = NameOf(order.uri);
    // Other programs may delete the file at any moment, so this reads it without checking first
    // whether it exists.
    std::optional<std::string> bytes = ReadFile(FileOf(name, order.Edition()));
    if (!bytes)
        return nullptr;
    const auto package = Package::FromBytes(name, std::move(*bytes));
    if (!package || !order.Matches(*package))
    {
        Log("the stored package " + name + " doesn't match, it is downloaded again");
        return nullptr;
    }
    // The modification time serves as the time of last use, by which MakeRoomFor chooses what to
    // delete. If the file has vanished by now, the error is ignored and ReadFrom leaves the
    // package in memory.
    MarkAsUsed(name, order.Edition());
    package->ReadFrom(FileOf(name, order.Edition()));
    return package;
}

bool PackageCache::Has(const std::string& name, const Digest& edition)
{
    return FileExists(FileOf(name, edition));
}

void PackageCache::MarkAsUsed(const std::string& name, const Digest& edition)
{
    std::error_code missing;
    files::last_write_time(FileOf(name, edition), files::file_time_type::clock::now(), missing);
}

void PackageCache::Clear()
{
    DeleteFile(Folder());
}

void PackageCache::ClearAllEditions(const std::string& name)
{
    DeleteFile(FolderOf(name));
}

void PackageCache::ClearEdition(const std::string& name, const Digest& edition)
{
    DeleteFile(FileOf(name, edition));
}

// Partial files left by programs that no longer run are deleted too.
void PackageCache::ClearOtherEditions(const std::string& name, const Digest& kept)
{
    if (Has(name, kept))
        for (const files::path& file : ListFiles(FolderOf(name)))
            if (file != FileOf(name, kept) && !IsBeingWritten(file))
                DeleteFile(file);
}

PackageRequest::PackageRequest(PackageOrder order)
    : m_Order(std::move(order)), m_Name(PackageCache::NameOf(m_Order.uri))
{
    if (!IsPackageName(m_Name))
        Fail(Failure::BadName, "invalid package name");
    else
        m_Package = PackageCache::Find(m_Order);
    // True for a bad name or a package from the cache. m_Progress is then still null, which the
    // methods below must allow for.
    if (IsDone())
        return;

    if (m_Order.uri.find("://") != std::string::npos)
    {
        constexpr float MaxDownloadSeconds = 3600;
        m_Client = std::make_unique<HttpClient>();
        m_Progress = m_Client->Send({.url = m_Order.uri,
                                     .seconds = MaxDownloadSeconds,
                                     .maxBytes = Package::MaxBytes,
                                     .stallSeconds = PackageCache::StallSeconds},
                                    std::bind_front(&PackageRequest::OnResponse, this));
        return;
    }
    // Reads a local file in a later frame, so that it behaves like a download. If the request is
    // destroyed before that, m_Progress expires and nothing is read.
    m_Progress = std::make_shared<HttpProgress>();
    RunOnMainThread(
        [this, isAlive = std::weak_ptr(m_Progress)]
        {
            if (!isAlive.expired())
                ReadLocalFile();
        });
}

// Defined here because the header only declares HttpClient, and unique_ptr needs the complete type
// to delete it.
PackageRequest::~PackageRequest() = default;

int64_t PackageRequest::ReceivedBytes() const
{
    // A local file doesn't update m_Progress here, so its size comes from m_ReceivedBytes once it
    // has been read.
    return m_Progress ? std::max<int64_t>(m_Progress->received, m_ReceivedBytes) : 0;
}

float PackageRequest::Progress() const
{
    if (m_Package)
        return 1;
    const int64_t size = m_Progress ? m_Progress->size.load() : 0;
    // The size is 0 while it is unknown, which must not become a divisor.
    return size > 0 ? float(double(ReceivedBytes()) / double(size)) : 0;
}

void PackageRequest::ReadLocalFile()
{
    if (std::optional<std::string> bytes = ReadFile(m_Order.uri))
        return AcceptPackage(std::move(*bytes));
    // Makes a missing local file look like a missing file on a server.
    m_Status = 404;
    Fail(Failure::Status, "file not found");
}

// A complete response with an error status is a Status failure. Otherwise the headers decide: if
// some had arrived, the transfer was interrupted; if none, there was no response.
void PackageRequest::OnResponse(const HttpResponse& response)
{
    m_Status = response.status;
    if (response.IsSuccess())
        AcceptPackage(response.body);
    else if (response.state == HttpResponse::State::Finished)
        Fail(Failure::Status, response.statusText);
    else
        Fail(response.headers.empty() ? Failure::NoResponse : Failure::Interrupted, response.error);
}

void PackageRequest::AcceptPackage(std::string bytes)
{
    // Must be read before the bytes are moved away.
    m_ReceivedBytes = std::ssize(bytes);
    const std::shared_ptr<Package> package = Package::FromBytes(m_Name, std::move(bytes));
    if (!package)
        return Fail(Failure::Unreadable, "not a valid package");
    if (!m_Order.Matches(*package))
        return Fail(Failure::Mismatch, "wrong checksum");
    // Only a package that was stored switches to its file; otherwise it keeps its bytes in memory.
    if (Store(*package, m_Order.Edition()))
        package->ReadFrom(FileOf(m_Name, m_Order.Edition()));
    m_Package = package;
}

void PackageRequest::Fail(Failure failure, std::string error)
{
    m_Failure = failure;
    m_Error = std::move(error);
}
}    // namespace engine
