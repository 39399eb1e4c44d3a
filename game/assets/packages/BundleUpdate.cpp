// The steps that bring all packages up to date.
#include "engine/base/Text.h"
#include "engine/package/PackageCache.h"
#include "engine/storage/Files.h"
#include "game/assets/packages/BundleMgr.h"
#include "game/core/GameConstants.h"
#include "game/core/YxPrefs.h"
#include "game/core/logs/Log.h"
#include "game/core/logs/LogManager.h"
#include "game/data/YxLocalization.h"

namespace game
{
using engine::PackageCache;
using GameConstants::Bundle::DatabaseBundleName;

static constexpr char CopiedCrcKey[] = "__SteamingAssetBundleCRC__";

static bool IsDatabase(std::string_view bundleName)
{
    return engine::EqualsIgnoringCase(bundleName, DatabaseBundleName);
}

// The value of the first line of the form "CRC: value".
static std::optional<std::string> FindCrc(std::string_view text)
{
    // Splitting at every colon means that only the text between the first and second colon counts:
    // "CRC: 123: 4" gives "123". The key must touch its colon, so "CRC : 123" is passed over.
    for (const std::string_view line : engine::Split(text, '\n'))
        if (const auto parts = engine::Split(engine::Trim(line), ':');
            parts.size() > 1 && parts[0] == "CRC")
            return std::string(engine::Trim(parts[1]));
    return std::nullopt;
}

void BundleMgr::CheckIfStreamingBundleAlreadyCached()
{
    const std::string file =
        GetBaseUri(ShippedPath()) + BundleUtility::GetPlatformName() + ".manifest";
    // A manifest that can't be read is treated as empty text. FindCrc then finds nothing, and the
    // shipped packages aren't offered for copying.
    m_ShippedCrc = FindCrc(engine::ReadFile(file).value_or(""));
    // An equal value means that this shipped set has already been copied. An empty m_ShippedCrc
    // never equals a string, so a missing CRC stays missing even if nothing has been recorded yet.
    if (m_ShippedCrc == engine::Trim(YxPrefs::GetString(CopiedCrcKey)))
        m_ShippedCrc.reset();
    CacheStreamingBundles = m_ShippedCrc.has_value();
}

// Records that the shipped packages have been copied, but only once all are in the cache. After an
// abort, or with a full disk, the next start therefore copies the missing ones.
void BundleMgr::MarkShippedPackagesCopied()
{
    const auto isCached = [](const BundleManifest::Entry& entry)
    { return PackageCache::Has(entry.bundleName, m_BundleManifest->GetHash(entry.bundleName)); };
    // The cache test comes last because it needs the manifest. Taking the value out of
    // m_ShippedCrc as it is stored makes later calls do nothing.
    if (m_BundleLoadType == BundleLoadType::StreamingAssets && m_ShippedCrc && m_BundleManifest &&
        std::ranges::all_of(m_BundleManifest->bundles, isCached))
        YxPrefs::SetString(CopiedCrcKey, *std::exchange(m_ShippedCrc, std::nullopt));
}

engine::Routine BundleMgr::InitializeBundleDatabase()
{
    if (m_BundleLoadType == BundleLoadType::None)
        return {};
    return LoadAndWait(DatabaseBundleName);
}

// Unloads packages that the manifest doesn't list. Otherwise, the files of a shipped package that
// the server has dropped would still be found by path.
void BundleMgr::UnloadUnlistedBundles()
{
    // Walks a copy, so that UnloadBundle can change m_LoadedBundles without invalidating the loop.
    for (const auto& [name, loaded] : std::map(m_LoadedBundles))
        if (m_BundleManifest->GetHash(name).IsZero())
            UnloadBundle(name, true, true);
}

void BundleMgr::InitializeBundleDownloadList()
{
    // Both are needed: the manifest gives names and hashes, the database gives sizes. Without
    // either, the lists of an earlier run stay as they were.
    if (!m_BundleManifest || !m_BundleDatabase)
        return;
    m_DownloadBundleInfoList.clear();
    m_CachedBundleInfoList.clear();
    m_DownloadProgress.Reset();
    UnloadUnlistedBundles();
    for (const auto& [name, hashText] : m_BundleManifest->bundles)
    {
        // InitializeBundleDatabase has already loaded this one, so it belongs in neither list.
        if (IsDatabase(name))
            continue;
        const auto request = BundleLoadRequest::Create(name, m_BundleManifest->GetHash(name));
        // With shipped packages, every entry goes into the cached list, even if the cache doesn't
        // hold it yet, so nothing is counted as a download.
        if (m_BundleLoadType == BundleLoadType::StreamingAssets ||
            PackageCache::Has(name, request.hash))
            m_CachedBundleInfoList.push_back(request);
        else
        {
            const BundleData* const record = m_BundleDatabase->GetBundleInfo(name);
            m_DownloadBundleInfoList.push_back(request);
            // A package without a database record is still fetched. It raises the package count
            // but adds 0 to the total size.
            m_DownloadProgress.Add(name, record ? record->bundleSize : 0);
        }
        // Strikes each listed package from the names that SetCachedBundleBeforeDownload collected.
        // What remains is no longer in the manifest, and CleanupUnusedBundles clears it.
        std::erase(m_UnusedBundleList, name);
    }
}

engine::Routine BundleMgr::LoadAllCachedBundles()
{
    if (!m_BundleManifest)
        co_return;
    if (Screens)
        Screens->SetMessage(YxLocalization::Get().GetFormattedText("Msg_Initializing"));
    // Takes the list over before the first wait, because the member may be refilled while this
    // routine is suspended. A second call finds an empty list.
    const std::vector<BundleLoadRequest> requests = std::exchange(m_CachedBundleInfoList, {});
    for (const BundleLoadRequest& request : requests)
    {
        const LoadedBundle* const loaded = GetLoadedBundle(request.bundleName);
        // Only the same edition is skipped. A loaded package with another digest is loaded again
        // with the hash from the manifest.
        if (loaded && loaded->bundle->GetDigest() == request.hash)
            continue;
        const Operation operation = LoadBundle(request);
        while (!operation->IsDone)
            co_await engine::NextFrame();
    }
    // Must follow the loop, because it checks that the packages loaded above have reached the
    // cache.
    MarkShippedPackagesCopied();
}

engine::Routine BundleMgr::DownloadAndLoadBundles()
{
    if (!m_BundleManifest)
        co_return;
    if (Screens)
        Screens->SetMessage("");
    const std::vector<BundleLoadRequest> requests = std::exchange(m_DownloadBundleInfoList, {});
    if (requests.empty())
        Log::Quorin.Print("Nothing to download!");
    else if (m_BundleLoadType == BundleLoadType::DownloadOrCache)
        LogManager::Get().SendClientUpdateStart();

    int32_t counter = 0;
    for (const BundleLoadRequest& request : requests)
    {
        // Counted before loading, so that the first of three packages is shown as 1 and the last
        // as 3.
        ++counter;
        const Operation operation = LoadBundle(request);
        while (!operation->IsDone)
        {
            if (Screens)
                Screens->SetBundleDownloadingMessage(m_DownloadProgress.DownloadedSize,
                                                     m_DownloadProgress.TotalDownloadSize, counter,
                                                     m_DownloadProgress.TotalDownloadCount);
            co_await engine::NextFrame();
        }
    }
    if (Screens && !requests.empty())
        Screens->HideDownloadScreen();
    LogManager::Get().SendClientUpdateEnd(true);
    m_DownloadProgress.Reset();
}

void BundleMgr::CleanupUnusedBundles()
{
    // Without a manifest, no name has been struck from the list, and clearing it would empty the
    // cache of packages that are still needed. For the same reason this must run after
    // InitializeBundleDownloadList.
    if (m_BundleManifest)
        for (const std::string& name : std::exchange(m_UnusedBundleList, {}))
            PackageCache::ClearAllEditions(name);
}

void BundleMgr::SetCachedBundleBeforeDownload()
{
    m_UnusedBundleList.clear();
    // Starts with every cached package as a candidate for removal. The stem drops the last
    // extension, so a folder "ui.bundle" is noted as "ui". The database and the platform's
    // manifest package are left out here, because InitializeBundleDownloadList wouldn't strike the
    // database from the list.
    for (const std::string& folder : PackageCache::Names())
        if (const std::string name = std::filesystem::path(folder).stem();
            !IsDatabase(name) &&
            !engine::EqualsIgnoringCase(name, BundleUtility::GetPlatformName()))
            m_UnusedBundleList.push_back(name);
}

bool BundleMgr::LoadAllBundlesForSceneOnlyBuilds()
{
    const auto load = [](const std::string& name)
    {
        const auto package = engine::Package::FromFile(name, GetBundleUri(name));
        return package && AddPackage(package);
    };
    SetBundleLoadType(BundleLoadType::StreamingAssets);
    // The manifest package goes first, since the loop below reads m_BundleManifest. These two
    // decide the result: a failure of any other package is ignored.
    if (!load(BundleUtility::GetPlatformName()) || !load(DatabaseBundleName))
        return false;
    for (const BundleManifest::Entry& entry : std::vector(m_BundleManifest->bundles))
        if (!IsDatabase(entry.bundleName))
            load(entry.bundleName);
    return true;
}
}    // namespace game
