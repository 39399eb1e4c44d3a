// Stores downloaded packages in the cache folder: one folder per name, one file per edition. A file
// gets its final name when it is complete, and is verified each time it is read, so programs can
// share the cache and be killed at any moment.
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
    std::string uri;         // http, https, or a file path
    Digest digest{};         // the file's expected digest; zero if unknown
    uint32_t version = 0;    // the package's version, used if there is no digest
    uint32_t crc = 0;        // expected CRC-32 if there is no digest; 0: unchecked

    Digest Edition() const { return digest.IsZero() ? Digest::OfVersion(version) : digest; }
    bool Matches(const Package& package) const;
};

// A package is identified by the last part of its URI and by its edition: its digest, or
// Digest::OfVersion.
class PackageCache
{
public:
    static std::filesystem::path Folder();

    static std::string NameOf(std::string_view uri);
    static std::vector<std::string> Names();

    // Reads and verifies the package, and marks it as used. Null if it is missing or damaged; a
    // damaged file stays until a download replaces it.
    static std::shared_ptr<Package> Find(const PackageOrder& order);
    static bool Has(const std::string& name, const Digest& edition);    // doesn't verify the file
    static void MarkAsUsed(const std::string& name, const Digest& edition);

    static void Clear();
    static void ClearAllEditions(const std::string& name);
    static void ClearEdition(const std::string& name, const Digest& edition);
    // Does nothing if `kept` isn't stored, for example because the disk was full.
    static void ClearOtherEditions(const std::string& name, const Digest& kept);

    // Above this many bytes, the least recently used editions are deleted to make room. 0: no
    // limit.
    static inline uint64_t MaxDiskSpace = 0;
    // Seconds without any data after which a download fails.
    static inline float StallSeconds = 10;
};

// Takes a package from the cache immediately, or downloads and stores it. A package that can't be
// stored can still be used. Destroying the request cancels it.
class PackageRequest
{
public:
    enum class Failure
    {
        None,
        BadName,
        Status,         // the server responded with an error, or the file doesn't exist
        NoResponse,     // no connection, or no response in time
        Interrupted,    // the download was interrupted, stalled or too large
        Mismatch,       // wrong digest or CRC
        Unreadable,     // not an archive
    };

    explicit PackageRequest(PackageOrder order);
    ~PackageRequest();
    PackageRequest(const PackageRequest&) = delete;
    PackageRequest& operator=(const PackageRequest&) = delete;

    bool IsDone() const { return m_Package || m_Failure != Failure::None; }
    int64_t ReceivedBytes() const;    // 0 if the package was in the cache
    float Progress() const;           // 0 to 1

    const std::shared_ptr<Package>& GetPackage() const { return m_Package; }
    Failure GetFailure() const { return m_Failure; }
    int Status() const { return m_Status; }
    const std::string& Error() const { return m_Error; }

private:
    void ReadLocalFile();
    void OnResponse(const HttpResponse& response);
    void AcceptPackage(std::string bytes);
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
