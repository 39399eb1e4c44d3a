// Keeps fetched packages among the files that may vanish: one folder for each name, one file for
// each edition. A file gets its name only when it is whole, and is checked whenever it is read, so
// programs may share the cache, and may be killed at any moment.
//
//     const PackageRequest request({.uri = "http://127.0.0.1:8000/cars", .digest = digest});
//     while (!request.IsDone())
//         co_await NextFrame();
#pragma once

#include "engine/package/Package.h"

#include <vector>

namespace engine
{
class HttpClient;
struct HttpProgress;
struct HttpResponse;

struct PackageOrder
{
    std::string uri;         // http, https, or the path of a file
    Digest digest{};         // that the file must have; if it is zero, ...
    uint32_t version = 0;    // ... this tells the edition,
    uint32_t crc = 0;        // and the file must have this CRC-32, unless it is 0

    Digest Edition() const { return digest.IsZero() ? Digest::OfVersion(version) : digest; }
    bool IsMetBy(const Package& package) const;
};

// A package is known by the last part of its address, wherever it came from, and by its edition:
// its digest, or Digest::OfVersion.
class PackageCache
{
public:
    static std::filesystem::path Folder();

    static std::string NameOf(std::string_view uri);
    static std::vector<std::string> Names();

    // Reads and checks it, which counts as a use. What is damaged stays until a fetch replaces it.
    static std::shared_ptr<Package> Find(const PackageOrder& order);
    static bool Has(const std::string& name, const Digest& edition);    // whole or not
    static void MarkAsUsed(const std::string& name, const Digest& edition);

    static void Clear();
    static void ClearAllEditions(const std::string& name);
    static void ClearEdition(const std::string& name, const Digest& edition);
    // Only if the one to keep is there: on a full disk it isn't.
    static void ClearOtherEditions(const std::string& name, const Digest& kept);

    // Beyond it, the editions that were used longest ago make room for a new one. 0: no limit.
    static inline uint64_t MaxDiskSpace = 0;
    // A download from which nothing comes for so long has failed.
    static inline float StallSeconds = 10;
};

// Gets a package from the cache, at once, or else fetches it and stores it there. Where it can't be
// stored the package is given all the same. Destroying the request gives it up.
class PackageRequest
{
public:
    enum class Failure
    {
        None,
        BadName,
        Status,        // the server has answered with an error, or there is no such file
        NoAnswer,      // no connection could be made
        BrokenOff,     // or stalled
        Mismatch,      // of digest or CRC
        Unreadable,    // it is no archive
    };

    explicit PackageRequest(PackageOrder order);
    ~PackageRequest();
    PackageRequest(const PackageRequest&) = delete;
    PackageRequest& operator=(const PackageRequest&) = delete;

    bool IsDone() const { return m_Package || m_Failure != Failure::None; }
    int64_t ReceivedBytes() const;    // none of a package that was in the cache
    float Progress() const;           // 0 to 1

    const std::shared_ptr<Package>& GetPackage() const { return m_Package; }
    Failure GetFailure() const { return m_Failure; }
    int Status() const { return m_Status; }
    const std::string& Error() const { return m_Error; }

private:
    void ReadLocal();
    void Hear(const HttpResponse& response);
    void Take(std::string bytes);
    void Fail(Failure failure, std::string error);

    PackageOrder m_Order;
    std::string m_Name;
    std::shared_ptr<Package> m_Package;
    Failure m_Failure = Failure::None;
    int m_Status = 0;
    std::string m_Error;
    int64_t m_ReceivedBytes = 0;

    std::shared_ptr<HttpProgress> m_Progress;
    std::unique_ptr<HttpClient> m_Client;
};
}    // namespace engine
