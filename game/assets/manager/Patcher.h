// Brings the asset manager's packages up to date: reads the version file, and downloads, one at a
// time, each package whose mark in the preferences differs or which the cache lacks. A run that is
// stopped keeps what it has fetched.
#pragma once

#include "game/assets/manager/Downloads.h"
#include "game/assets/manager/VersionFile.h"

namespace game
{
class YxAssetManager;

// A failure with any code but NONE is final; others are tried again.
DESCRIBED_ENUM(PATCH_ERROR, NONE, Not_Network, Connection_was_reset, AlreadyLoad,
               ERROR_CRC_Mismatch, ERROR_Scripts)

class Patcher
{
public:
    explicit Patcher(YxAssetManager& manager) : m_Manager(manager) {}

    void StartPatch();    // after the manager's Initialize
    void _CallDownLoadBackBtn_() { m_Run.Stop(); }
    bool IsRunning() const { return m_Run.IsRunning(); }
    // A watchdog: stops a run whose progress has stood for two minutes.
    engine::Routine CoroutineCheckProgress();

    // Takers of downloaded texts: the version file, and CRCs in place of those that it gave.
    DownloadStringDelegate DelegateVersion();
    DownloadStringDelegate DelegateCRC() { return ReplaceCrcs(false); }
    DownloadStringDelegate DelegateTRACKCRC() { return ReplaceCrcs(true); }

    bool m_ForceCacheClean = false;
    bool m_CleanImageCache = true;
    bool m_AssetAscendingSort = true;                          // the smallest package first
    std::function<void(const std::string&)> SetPatchString;    // "3/12"

    // --- of the latest run ---
    std::optional<VersionFile> versions;
    bool m_IsPatchNeed = false;
    bool m_IsPatchComplete = false;
    bool m_UpdateErrorOccured = false;    // something came that was no package
    PATCH_ERROR error = PATCH_ERROR::NONE;
    std::string m_AssetType = "Not Type..";    // of the package being downloaded
    std::string m_AssetVersions = "Not Versions..";
    std::string m_AssetCRC = "Not CRC..";

private:
    DownloadStringDelegate ReplaceCrcs(bool ofTracks);
    engine::Routine CoroutinePatch();
    void Begin();
    engine::Routine Scan();
    bool IsUpToDate(const PatchPackage& package) const;
    void Announce(const PatchPackage& package, size_t count);
    engine::Routine Download(PatchPackage package, size_t count);
    void Keep(const PatchPackage& package);
    void Finish();

    YxAssetManager& m_Manager;
    engine::RoutineHandle m_Run;
    std::vector<PatchPackage> m_DownloadList;
    bool m_HasFailed = false;
};
}    // namespace game
