// Finds, fetches and loads the packages that contain the game's content. While a package is loaded,
// engine::Content finds its files by full path. This class also finds them by name alone, except
// models.
//
// Fetched packages are cached by name and digest, so the server's copy of a shipped package is only
// downloaded if it differs. Main thread only.
#pragma once

#include "engine/routine/Routine.h"
#include "game/assets/packages/BundleDatabase.h"
#include "game/assets/packages/BundleLoad.h"
#include "game/assets/packages/PackageScreens.h"

namespace engine
{
class PackageRequest;
}

namespace game
{
class BundleMgr
{
public:
    static constexpr int MaxDownloadAttemptCount = 3;    // not counting the first
    static constexpr float DownloadAttempWaitTime = 1;

    // --- set by the application ---
    static inline PackageScreens* Screens = nullptr;
    static inline std::optional<BundleLoadType> ApplicationLoadType;
    static inline std::string CdnAddress;
    static inline std::string ShippedFolder;    // if empty, this build's own folder is used

    // Both functions release all packages. Initialize also applies ApplicationLoadType.
    static void Initialize();
    static void Reset();

    // --- where packages come from ---
    static BundleLoadType CurBundleLoadType() { return m_BundleLoadType; }
    static void SetBundleLoadType(BundleLoadType type);
    // Applies ApplicationLoadType if it is set, and changes None to DownloadOrCache.
    static void SetBundleLoadType();
    static void SetBaseUri();    // uses the default URI for the current BundleLoadType
    static void SetBaseUri(const std::string& uri);
    // Adds a trailing "/" if necessary and, for shipped packages, the platform's folder.
    static std::string GetBaseUri(const std::string& relativeUri);
    static std::string GetBundleUri(const std::string& bundleName);

    // --- fetching ---
    // These functions fetch a package even if it is already loaded. The loaded one, unless it is
    // the manifest, stays usable until the new one arrives. Requests for a package that is already
    // being fetched wait for that fetch. If the fetch fails:
    //   - if the requested edition is already loaded, the callbacks receive that;
    //   - otherwise, a shipped package is skipped, because the server has it too, and callbacks get
    //     null;
    //   - a download is retried three times, then a popup quits the game and no callback is called.
    using Operation = std::shared_ptr<const BundleLoadOperation>;
    // Null if the load type or the base URI isn't set.
    static Operation InitializeBundleManifestAsync();
    static void LoadBundleManifest(const std::string& manifestName, BundleCallback onComplete);
    static void LoadBundle(const BundleLoadRequest& request, BundleCallback onComplete);
    static Operation LoadBundle(const BundleLoadRequest& request);
    // Drops the callbacks that wait for a fetch. Call this when the fetching routines have been
    // stopped.
    static void ForgetActiveOperations();

    // --- loaded packages. Each lookup adds a reference ---
    static const LoadedBundle* GetLoadedBundle(const std::string& bundleName);
    static void UnloadBundle(const std::string& bundleName, bool unloadLoadedObjects,
                             bool forceUnload);
    static void UnloadBundle(const std::string& bundleName, bool forceUnload);
    static void UnloadBundle(const engine::Package& package, bool forceUnload);
    static void UnloadBundleFromAssetName(const std::string& assetName);
    static void UnloadAllBundles();

    // --- assets by bare name, case-insensitive; nothing is found without the database ---
    static bool IsBundleAsset(const std::string& assetName);
    static bool IsBundleSceneAsset(const std::string& sceneName);
    // Only searches packages whose name contains `bundleIdentifier`, such as "_play" or "_display".
    static std::shared_ptr<engine::Asset> LoadAsset(const engine::AssetKind& kind,
                                                    const std::string& assetName,
                                                    std::string_view bundleIdentifier = {});
    // Loads all assets of this kind from a loaded package. Null if the package isn't loaded.
    using Assets = std::vector<std::shared_ptr<engine::Asset>>;
    static std::optional<Assets> LoadAllAssets(const engine::AssetKind& kind,
                                               const std::string& bundleName);
    // LoadAssetAsync and LoadSceneBundleAsync fetch the package even if it is already loaded.
    using AssetCallback = std::function<void(std::shared_ptr<engine::Asset>)>;
    static engine::Routine LoadAssetAsync(const engine::AssetKind* kind, std::string assetName,
                                          AssetCallback onAssetLoaded);
    static engine::Routine LoadSceneBundleAsync(std::string sceneName);

    // --- the steps that bring all packages up to date; ResourceMgr runs them in this order ---
    static engine::Routine InitializeBundleDatabase();
    static void InitializeBundleDownloadList();
    static engine::Routine LoadAllCachedBundles();
    static engine::Routine DownloadAndLoadBundles();
    static void CleanupUnusedBundles();
    // Remembers which packages are cached, so that CleanupUnusedBundles clears those that aren't in
    // the new manifest. ResourceMgr doesn't call this, so the game keeps them.
    static void SetCachedBundleBeforeDownload();

    // Sets CacheStreamingBundles if the packages shipped with the game differ from those last
    // copied into the cache. The title screen then copies the shipped packages.
    static void CheckIfStreamingBundleAlreadyCached();
    static inline bool CacheStreamingBundles = false;

    // For starts without the title screen: loads all shipped packages immediately, bypassing the
    // cache. False if the manifest or database can't be read.
    static bool LoadAllBundlesForSceneOnlyBuilds();

private:
    static std::string ShippedPath();
    static bool JoinActiveLoad(const std::string& bundleName, BundleCallback onComplete);
    static engine::Routine LoadBundleInternal(BundleLoadRequest request);
    static void LogFailure(const std::string& uri, const engine::PackageRequest& fetch);
    static bool AddPackage(const std::shared_ptr<engine::Package>& package);
    static void OnBundleLoadComplete(const std::string& bundleName,
                                     std::shared_ptr<engine::Package> package);
    static void SkipShippedBundle(const std::string& shippedBundle);
    static void AddLoadedBundle(const std::shared_ptr<engine::Package>& package);
    static engine::Routine LoadAndWait(std::string bundleName);
    static void UnloadUnlistedBundles();
    static void MarkShippedPackagesCopied();

    static inline BundleLoadType m_BundleLoadType = BundleLoadType::None;
    static inline std::string m_BaseUri;
    static inline std::optional<BundleManifest> m_BundleManifest;
    static inline std::optional<BundleDatabase> m_BundleDatabase;
    static inline std::map<std::string, LoadedBundle> m_LoadedBundles;
    static inline std::map<std::string, std::vector<BundleCallback>> m_ActiveBundleOperations;

    static inline std::vector<BundleLoadRequest> m_CachedBundleInfoList;
    static inline std::vector<BundleLoadRequest> m_DownloadBundleInfoList;
    static inline std::vector<std::string> m_UnusedBundleList;
    static inline BundleDownloadProgress m_DownloadProgress;
    // The CRC of the shipped packages while they still have to be copied into the cache; otherwise
    // null.
    static inline std::optional<std::string> m_ShippedCrc;
};
}    // namespace game
