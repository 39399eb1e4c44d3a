// Updates the asset manager's packages. Reads the version file, then downloads outdated packages
// one at a time: those that are missing from the cache, damaged, or have a new version or CRC. If
// the update is stopped, finished downloads are kept.
#pragma once

#include "game/assets/manager/Downloads.h"
#include "game/assets/manager/VersionFile.h"

namespace game
{
class YxAssetManager;

// Why a download failed. NONE stands for temporary failures: the package is requested again, up to
// five times in all. Any other value ends the update.
DESCRIBED_ENUM(PATCH_ERROR, NONE, Not_Network, Connection_was_reset, AlreadyLoad,
               ERROR_CRC_Mismatch, ERROR_Scripts)

class Patcher
{
public:
    explicit Patcher(YxAssetManager& manager) : m_Manager(manager) {}

    void StartPatch();    // call this after YxAssetManager::Initialize
    void _CallDownLoadBackBtn_() { m_PatchRoutine.Stop(); }
    bool IsRunning() const { return m_PatchRoutine.IsRunning(); }
    // A watchdog that stops the update after two minutes without progress.
    engine::Routine CoroutineCheckProgress();

    // Callbacks for downloaded texts: the version file, and CRCs that replace those in it.
    DownloadStringDelegate DelegateVersion();
    DownloadStringDelegate DelegateCRC() { return MakeCrcCallback(false); }
    DownloadStringDelegate DelegateTRACKCRC() { return MakeCrcCallback(true); }

    bool m_ForceCacheClean = false;
    bool m_CleanImageCache = true;
    // Downloads the smallest package first.
    bool m_AssetAscendingSort = true;
    std::function<void(const std::string&)> SetPatchString;    // called with the progress: "3/12"

    // --- results of the latest update ---
    std::optional<VersionFile> versions;
    bool m_IsPatchNeed = false;
    bool m_IsPatchComplete = false;
    bool m_UpdateErrorOccured = false;    // a downloaded file wasn't a valid package
    PATCH_ERROR error = PATCH_ERROR::NONE;
    // Describe the package being downloaded. Nothing reads these fields.
    std::string m_AssetType = "Not Type..";
    std::string m_AssetVersions = "Not Versions..";
    std::string m_AssetCRC = "Not CRC..";

private:
    DownloadStringDelegate MakeCrcCallback(bool isForTracks);
    engine::Routine CoroutinePatch();
    void Begin();
    engine::Routine FindOutdatedPackages();
    bool IsUpToDate(const PatchPackage& package) const;
    void Announce(const PatchPackage& package, size_t packageNumber);
    engine::Routine Download(PatchPackage package, size_t packageNumber);
    void RecordDownload(const PatchPackage& package);
    void Finish();

    YxAssetManager& m_Manager;
    engine::RoutineHandle m_PatchRoutine;
    std::vector<PatchPackage> m_DownloadList;
    bool m_HasFailed = false;
};
}    // namespace game
