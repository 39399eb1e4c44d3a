// Types for fetching and holding packages.
#pragma once

#include "engine/package/Package.h"
#include "engine/reflect/Enum.h"

#include <functional>

namespace game
{
// The source of packages: the content server, or the folder shipped with the game.
DESCRIBED_ENUM(BundleLoadType, None, DownloadOrCache, StreamingAssets)

using BundleCallback = std::function<void(const std::shared_ptr<engine::Package>&)>;

struct BundleLoadRequest
{
    static BundleLoadRequest Create(std::string name, const engine::Digest& hash)
    {
        return {std::move(name), hash};
    }

    std::string bundleName;
    engine::Digest hash{};
    uint32_t version = 0;    // identifies the package's edition if the hash is zero
    int32_t downloadAttempCount = 0;
};

// The result of fetching a package. `IsDone` stays false if the fetch is stopped, or if the
// download keeps failing and a popup quits the game.
struct BundleLoadOperation
{
    void OnOperationComplete(const std::shared_ptr<engine::Package>& package)
    {
        bundle = package;
        IsSuccess = package != nullptr;
        IsDone = true;
    }

    bool IsDone = false;
    bool IsSuccess = false;
    std::shared_ptr<engine::Package> bundle;
};

struct LoadedBundle
{
    std::shared_ptr<engine::Package> bundle;
    int32_t references = 1;
};

class BundleDownloadProgress
{
public:
    void Add(const std::string& bundleName, int64_t size);
    // Only counts the bytes of packages that were passed to Add.
    void OnDownload(const std::string& bundleName, int64_t downloadedBytes);
    void OnDownloadComplete(const std::string& bundleName, int64_t downloadedBytes);
    void Reset() { *this = {}; }

    int32_t DownloadedCount = 0;    // attempts, including failed ones; never read
    int64_t DownloadedSize = 0;
    int32_t TotalDownloadCount = 0;
    int64_t TotalDownloadSize = 0;

private:
    std::map<std::string, int64_t> m_DownloadingSize;
};

namespace BundleUtility
{
DESCRIBED_ENUM(RuntimePlatform, Android, IPhonePlayer, LinuxPlayer, OSXPlayer, WindowsPlayer,
               WebGLPlayer, tvOS, Console)

// The name of a platform's manifest and of the folder with its shipped packages.
std::string GetPlatformForBundles(RuntimePlatform platform);
std::string GetPlatformName();
}    // namespace BundleUtility
}    // namespace game
