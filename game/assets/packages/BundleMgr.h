// Finds, fetches and holds the packages that the game's content comes in. While a package is held,
// engine::Content has its files by their whole paths; here they are found by their bare names, too.
//
// Packages pass through the engine's cache, which knows them by name and digest: one that was
// shipped with the game needn't be downloaded. All this is for the main thread.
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
    static constexpr int MaxDownloadAttemptCount = 3;    // after the first
    static constexpr float DownloadAttempWaitTime = 1;

    // --- what the application tells it ---
    static inline PackageScreens* Screens = nullptr;
    static inline std::optional<BundleLoadType> ApplicationLoadType;    // for Initialize
    static inline std::string CdnAddress;
    static inline std::string ShippedFolder;    // empty: that of this build

    // Lets go of all packages, and begins with the application's load type.
    static void Initialize();
    static void Reset();

    // --- where packages come from ---
    static BundleLoadType CurBundleLoadType() { return m_BundleLoadType; }
    static void SetBundleLoadType(BundleLoadType type);
    static void SetBundleLoadType();    // the application's, but never None
    static void SetBaseUri();           // that of the load type
    static void SetBaseUri(const std::string& uri);
    // With its "/", and for shipped packages with the platform's folder.
    static std::string GetBaseUri(const std::string& relativeUri);
    static std::string GetBundleUri(const std::string& bundleName);

    // --- fetching, also of what is held. That stays until the new one is there, and for good if it
    // is the edition wanted and the fetch fails; else, after four failures, a popup ends the game,
    // and nobody is called back. A shipped package that fails is left out, since the server has it,
    // too: who waits gets none. Who asks for what is on its way is called when that has come ---
    using Operation = std::shared_ptr<const BundleLoadOperation>;
    static Operation InitializeBundleManifestAsync();    // none if there is nowhere to ask
    static void LoadBundleManifest(const std::string& manifestName, BundleCallback onComplete);
    static void LoadBundle(const BundleLoadRequest& request, BundleCallback onComplete);
    static Operation LoadBundle(const BundleLoadRequest& request);
    static void ForgetActiveOperations();    // when the routines that fetch have been stopped

    // --- held packages. Each lookup adds a reference ---
    static const LoadedBundle* GetLoadedBundle(const std::string& bundleName);
    static void UnloadBundle(const std::string& bundleName, bool unloadLoadedObjects,
                             bool forceUnload);
    static void UnloadBundle(const std::string& bundleName, bool forceUnload);
    static void UnloadBundle(const engine::Package& package, bool forceUnload);
    static void UnloadBundleFromAssetName(const std::string& assetName);
    static void UnloadAllBundles();

    // --- assets by their bare names, in any case; nothing before the database is there ---
    static bool IsBundleAsset(const std::string& assetName);
    static bool IsBundleSceneAsset(const std::string& sceneName);
    // `bundleIdentifier` is a part of the package's name: "_play", "_display".
    static std::shared_ptr<engine::Asset> LoadAsset(const engine::AssetKind& kind,
                                                    const std::string& assetName,
                                                    std::string_view bundleIdentifier = {});
    using Assets = std::vector<std::shared_ptr<engine::Asset>>;
    static std::optional<Assets> LoadAllAssets(const engine::AssetKind& kind,
                                               const std::string& bundleName);
    // These two fetch the package first, also if it is held.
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
    // Before those, this makes the last step clear what the manifest no longer lists.
    static void SetCachedBundleBeforeDownload();

    // Sets CacheStreamingBundles if the shipped set isn't the one that was last copied into the
    // cache. Running the steps with the load type StreamingAssets copies it.
    static void CheckIfStreamingBundleAlreadyCached();
    static inline bool CacheStreamingBundles = false;

    // For a scene that is started by itself: all shipped packages, at once and past the cache.
    static bool LoadAllBundlesForSceneOnlyBuilds();

private:
    static std::string ShippedPath();
    static bool JoinsLoadInFlight(const std::string& bundleName, BundleCallback onComplete);
    static engine::Routine LoadBundleInternal(BundleLoadRequest request);
    static void TellFailure(const std::string& uri, const engine::PackageRequest& fetch);
    static bool Accept(const std::shared_ptr<engine::Package>& package);
    static void OnBundleLoadComplete(const std::string& bundleName,
                                     std::shared_ptr<engine::Package> package);
    static void LeaveOut(const std::string& shippedBundle);
    static void Hold(const std::shared_ptr<engine::Package>& package);
    static engine::Routine LoadAndWait(std::string bundleName);
    static void UnloadUnlistedBundles();
    static void NoteShippedSetAsCopied();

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
    static inline std::optional<std::string> m_ShippedCrc;    // of a set that is still to be copied
};
}    // namespace game
