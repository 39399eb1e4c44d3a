/*
 * Runs at most one tracked fetch per package name and shares its result among all who asked. The
 * load functions queue a callback, and the first one for a name starts LoadBundleInternal. That
 * routine repeats the fetch until AddPackage accepts the result as manifest, database or ordinary
 * package, and OnBundleLoadComplete then calls everyone in the queue. All state is static, so the
 * load type and base URI must be set before the first fetch; Initialize takes them from the
 * application's settings.
 */
#include "game/assets/packages/BundleMgr.h"

#include "engine/base/Text.h"
#include "engine/package/PackageCache.h"
#include "game/assets/packages/ResourceMgr.h"
#include "game/core/GameConstants.h"
#include "game/core/logs/Log.h"
#include "game/core/text/FormatBytes.h"
#include "game/data/YxLocalization.h"
#include "game/protocol/Packed.h"

namespace game
{
using engine::Digest;
using engine::Package;
using engine::PackageCache;

static bool IsManifest(const Package& package)
{
    // The manifest's package is named after the platform, such as "Android", so its name is enough
    // to recognise it.
    return package.Name() == BundleUtility::GetPlatformName();
}

static BundleCallback CompletionCallback(const std::shared_ptr<BundleLoadOperation>& operation)
{
    // The callback holds a share of the operation, which therefore stays alive until the fetch
    // reports, even if the caller has dropped its own.
    return std::bind_front(&BundleLoadOperation::OnOperationComplete, operation);
}

void BundleMgr::Initialize()
{
    Reset();
    // Has to come before SetBaseUri, which picks the address by load type.
    SetBundleLoadType();
    SetBaseUri();
}

// Keeps the load type, the base URI and the queues of running fetches.
void BundleMgr::Reset()
{
    UnloadAllBundles();
    m_BundleManifest.reset();
    m_BundleDatabase.reset();
    m_DownloadBundleInfoList.clear();
    m_CachedBundleInfoList.clear();
}

// --- where packages come from ---

void BundleMgr::SetBundleLoadType(BundleLoadType type)
{
    m_BundleLoadType = type;
    SetBaseUri();
}

void BundleMgr::SetBundleLoadType()
{
    m_BundleLoadType = ApplicationLoadType.value_or(m_BundleLoadType);
    if (m_BundleLoadType == BundleLoadType::None)
        m_BundleLoadType = BundleLoadType::DownloadOrCache;
}

std::string BundleMgr::ShippedPath()
{
    return ShippedFolder.empty() ? PackedFolders::OfThisBuild().Shipped().string() : ShippedFolder;
}

void BundleMgr::SetBaseUri()
{
    if (m_BundleLoadType != BundleLoadType::None)
        SetBaseUri(m_BundleLoadType == BundleLoadType::StreamingAssets ? ShippedPath()
                                                                       : CdnAddress);
}

void BundleMgr::SetBaseUri(const std::string& uri)
{
    // Passing the current base back in changes nothing. For shipped packages, this keeps the
    // platform's folder from being added a second time.
    if (uri == m_BaseUri)
        return;
    // If no base can be made, the previous one stays in use.
    if (std::string base = GetBaseUri(uri); !base.empty())
    {
        m_BaseUri = std::move(base);
        Log::Quorin.Print(m_BaseUri);
    }
}

std::string BundleMgr::GetBaseUri(const std::string& relativeUri)
{
    if (relativeUri.empty())
    {
        Log::Quorin.Print("uri cannot be empty");
        return {};
    }
    // On Android, "packs" becomes "packs/" for downloads and "packs/Android/" for shipped
    // packages.
    const std::string base = relativeUri.ends_with('/') ? relativeUri : relativeUri + '/';
    return m_BundleLoadType == BundleLoadType::StreamingAssets
               ? base + BundleUtility::GetPlatformName() + '/'
               : base;
}

std::string BundleMgr::GetBundleUri(const std::string& bundleName)
{
    if (m_BaseUri.empty())
        Log::Quorin.Print("BaseUri is empty!");
    return m_BaseUri.empty() ? "" : m_BaseUri + bundleName;
}

// --- fetching ---

BundleMgr::Operation BundleMgr::InitializeBundleManifestAsync()
{
    if (m_BundleLoadType == BundleLoadType::None)
        return nullptr;
    if (m_BaseUri.empty())
    {
        engine::Log("BaseUri is not set. SetBaseUri() has to be called before initializing");
        return nullptr;
    }
    const auto operation = std::make_shared<BundleLoadOperation>();
    LoadBundleManifest(BundleUtility::GetPlatformName(), CompletionCallback(operation));
    return operation;
}

bool BundleMgr::JoinActiveLoad(const std::string& bundleName, BundleCallback onComplete)
{
    // The entry in the map also marks the fetch as running. A size of 1 after adding means that
    // nobody else is waiting, so the caller has to start the fetch. Empty callbacks are queued
    // too, or the mark would be missing.
    std::vector<BundleCallback>& waiting = m_ActiveBundleOperations[bundleName];
    waiting.push_back(std::move(onComplete));
    return waiting.size() > 1;
}

void BundleMgr::LoadBundleManifest(const std::string& manifestName, BundleCallback onComplete)
{
    if (JoinActiveLoad(manifestName, std::move(onComplete)))
        return Log::Quorin.Print("Already Downloading Asset Bundle Manifest");

    // Uses a version that isn't in the cache, so that the manifest is always fetched.
    BundleLoadRequest request{.bundleName = manifestName, .version = 1};
    // If versions 1 and 2 are cached, for example, this asks for version 3.
    while (PackageCache::Has(manifestName, Digest::OfVersion(request.version)))
        ++request.version;
    // Until the new manifest arrives, LoadAndWait finds no hashes and fetches nothing.
    m_BundleManifest.reset();
    ResourceMgr::HandleLoadBundle(LoadBundleInternal(request));
}

void BundleMgr::LoadBundle(const BundleLoadRequest& request, BundleCallback onComplete)
{
    if (JoinActiveLoad(request.bundleName, std::move(onComplete)))
        return Log::Quorin.Print("Already Downloading Asset Bundle {0}", request.bundleName);
    ResourceMgr::HandleLoadBundle(LoadBundleInternal(request));
}

BundleMgr::Operation BundleMgr::LoadBundle(const BundleLoadRequest& request)
{
    const auto operation = std::make_shared<BundleLoadOperation>();
    LoadBundle(request, CompletionCallback(operation));
    return operation;
}

void BundleMgr::ForgetActiveOperations()
{
    // If the queues stayed, later requests for the same names would join fetches that no longer
    // run, and would wait forever.
    m_ActiveBundleOperations.clear();
}

engine::Routine BundleMgr::LoadBundleInternal(BundleLoadRequest request)
{
    // `request` is taken by value and so lives in the routine, which keeps this reference valid
    // across every co_await.
    const std::string& name = request.bundleName;
    // The address and load type are read once, so changing them later doesn't affect the retries
    // of this fetch.
    const engine::PackageOrder order{m_BaseUri + name, request.hash, request.version};
    const bool isShipped = m_BundleLoadType == BundleLoadType::StreamingAssets;
    while (true)
    {
        const engine::PackageRequest fetch(order);
        while (!fetch.IsDone())
        {
            m_DownloadProgress.OnDownload(name, fetch.ReceivedBytes());
            co_await engine::NextFrame();
        }
        m_DownloadProgress.OnDownloadComplete(name, fetch.ReceivedBytes());

        if (const std::shared_ptr<Package>& package = fetch.GetPackage())
        {
            // A manifest or database that arrives but can't be read is treated like a failed
            // fetch.
            if (AddPackage(package))
            {
                Log::Quorin.Print("{0} loaded! DownloadSize was {1}",
                                  IsManifest(*package) ? "Manifest" : name,
                                  FormatBytes(fetch.ReceivedBytes()));
                // Older editions are cleared only now that the new one has been accepted, so a
                // failed fetch leaves them in the cache.
                PackageCache::ClearOtherEditions(name, order.Edition());
                OnBundleLoadComplete(name, package);
                co_return;
            }
            // Without this, the next attempt could get the same unreadable copy from the cache
            // again.
            PackageCache::ClearEdition(name, order.Edition());
        }
        LogFailure(order.uri, fetch);
        // If the requested edition is already loaded, keep it. Fetching it again fails if another
        // program has cleared the cache and the server now has a newer edition.
        if (const auto loaded = m_LoadedBundles.find(name);
            loaded != m_LoadedBundles.end() && loaded->second.bundle->GetDigest() == request.hash)
            co_return OnBundleLoadComplete(name, loaded->second.bundle);
        if (isShipped)
            co_return SkipShippedBundle(name);
        // The count is compared before it is raised: the first three failures see 0, 1 and 2 and
        // lead to a retry, the fourth sees 3 and gives up. That makes four attempts in all.
        if (request.downloadAttempCount++ >= MaxDownloadAttemptCount)
            break;
        Log::Quorin.PrintError("Retry #{0} for bundle {1}", request.downloadAttempCount, order.uri);
        co_await engine::RealSeconds(DownloadAttempWaitTime);
    }
    // Only downloads get here, since shipped packages leave the loop after their first failure.
    if (Screens)
        Screens->ShowFailureAndExit(
            YxLocalization::Get().GetFormattedText("MSG_Error_DownloadAssetBundle"));
}

void BundleMgr::LogFailure(const std::string& uri, const engine::PackageRequest& fetch)
{
    using Failure = engine::PackageRequest::Failure;
    switch (fetch.GetFailure())
    {
    case Failure::Status:
        return Log::Quorin.PrintError(
            "Error downloading bundle at {0} | ResponseCode: {1} / Error Message: {2}", uri,
            fetch.Status(), fetch.Error());
    // Failure::None also covers a package that arrived intact but was refused by AddPackage.
    case Failure::None:
    case Failure::Unreadable:
        return Log::Quorin.PrintError("No Error downloading asset at {0} but bundle is null.", uri);
    default:
        return Log::Quorin.PrintError("Error downloading bundle at {0} | Error Message: {1}", uri,
                                      fetch.Error());
    }
}

// Accepts the manifest and the database only if they can be read completely.
bool BundleMgr::AddPackage(const std::shared_ptr<Package>& package)
{
    // The assignment happens even if reading fails, so an unreadable manifest or database leaves
    // none in place of the old one. Neither is mounted or added to m_LoadedBundles.
    if (IsManifest(*package))
        return (m_BundleManifest = BundleManifest::Read(*package)).has_value();
    if (engine::EqualsIgnoringCase(package->Name(), GameConstants::Bundle::DatabaseBundleName))
        return (m_BundleDatabase = BundleDatabase::Read(*package)).has_value();
    AddLoadedBundle(package);
    return true;
}

void BundleMgr::SkipShippedBundle(const std::string& shippedBundle)
{
    engine::Warn(GetBundleUri(shippedBundle) +
                 ": missing or damaged, the server's copy is used instead");
    // Without its entry, the package has a zero hash, and LoadAndWait no longer tries to fetch it.
    // There is no manifest to change if the manifest itself is what failed.
    if (m_BundleManifest)
        std::erase_if(m_BundleManifest->bundles, [&](const BundleManifest::Entry& entry)
                      { return entry.bundleName == shippedBundle; });
    OnBundleLoadComplete(shippedBundle, nullptr);
}

// `package` is a copy on purpose: the caller may pass the pointer stored in m_LoadedBundles, which
// a callback could remove by unloading the package.
void BundleMgr::OnBundleLoadComplete(const std::string& bundleName,
                                     std::shared_ptr<Package> package)
{
    // The queue is taken out before any callback runs. A callback may then request the same
    // package again, which starts a new fetch and leaves the list in this loop alone. After
    // ForgetActiveOperations there is no queue, and nobody is called.
    if (const auto waiting = m_ActiveBundleOperations.extract(bundleName))
        for (const BundleCallback& onComplete : waiting.mapped())
            if (onComplete)
                onComplete(package);
}

// --- loaded packages ---

void BundleMgr::AddLoadedBundle(const std::shared_ptr<Package>& package)
{
    // Removes an older edition however many references it has, but keeps the objects loaded from
    // it. The new edition starts again with one reference.
    UnloadBundle(package->Name(), true);
    m_LoadedBundles[package->Name()] = {package};
    engine::Mount(package);
}

const LoadedBundle* BundleMgr::GetLoadedBundle(const std::string& bundleName)
{
    const auto loaded = m_LoadedBundles.find(bundleName);
    if (loaded == m_LoadedBundles.end())
        return nullptr;
    // The returned pointer stays valid while other packages come and go, because a map doesn't
    // move its entries, but not after this package is unloaded or replaced.
    ++loaded->second.references;
    return &loaded->second;
}

void BundleMgr::UnloadBundle(const std::string& bundleName, bool unloadLoadedObjects,
                             bool forceUnload)
{
    const auto loaded = m_LoadedBundles.find(bundleName);
    // A package starts with one reference, so after one lookup it has two: the first unforced call
    // lowers that to one and keeps it, the second unloads it. `forceUnload` skips the count.
    if (loaded == m_LoadedBundles.end() || (--loaded->second.references > 0 && !forceUnload))
        return;
    // Unmounting comes first, because erasing the entry may release the last share of the package.
    engine::Unmount(*loaded->second.bundle, unloadLoadedObjects);
    m_LoadedBundles.erase(loaded);
}

void BundleMgr::UnloadBundle(const std::string& bundleName, bool forceUnload)
{
    UnloadBundle(bundleName, false, forceUnload);
}

void BundleMgr::UnloadBundle(const Package& package, bool forceUnload)
{
    UnloadBundle(package.Name(), forceUnload);
}

void BundleMgr::UnloadBundleFromAssetName(const std::string& assetName)
{
    // Releases only the first package that lists the asset, whatever its reference count.
    if (m_BundleDatabase)
        UnloadBundle(m_BundleDatabase->GetBundleNameFromAssetName(assetName), true);
}

void BundleMgr::UnloadAllBundles()
{
    // The map is already empty while the packages are unmounted. The old contents live until the
    // loop ends, so each package still exists during its Unmount.
    for (const auto& [name, loaded] : std::exchange(m_LoadedBundles, {}))
        engine::Unmount(*loaded.bundle);
}
}    // namespace game
