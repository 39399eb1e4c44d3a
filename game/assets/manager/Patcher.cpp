/*
 * Runs a package update as one coroutine, launched by StartPatch. Begin resets the results, the
 * downloaded version file is parsed into `versions`, and FindOutdatedPackages compares it with the
 * stored stamps and the package cache to fill m_DownloadList. Download then takes the entries one
 * by one, mounts the packages in the asset manager and stores their stamps. A failed download
 * makes the coroutine release the mounted packages; otherwise Finish records the outcome. Progress
 * is kept in the asset manager, where CoroutineCheckProgress watches it from a separate coroutine.
 */
#include "game/assets/manager/Patcher.h"

#include "engine/math/Random.h"
#include "engine/storage/Files.h"
#include "game/assets/manager/YxAssetManager.h"
#include "game/core/HbApplicationTxt.h"
#include "game/core/YxPrefs.h"
#include "game/core/device/PictureCache.h"
#include "game/core/logs/YxLog.h"
#include "game/data/YxLocalization.h"
#include "game/data/tables/HbGlobalURL.h"

namespace game
{
using engine::Format;
using engine::PackageCache;
using engine::PackageRequest;

static std::string PatchText(const std::string& key)
{
    return YxLocalization::Get().GetFormattedText(key);
}

// Separates errors that end the update from NONE, which lets Download try again. In the default
// case a status of 404 ends the update, while other statuses, such as 503, give NONE.
static PATCH_ERROR PatchErrorOf(const PackageRequest& request)
{
    switch (request.GetFailure())
    {
    case PackageRequest::Failure::NoResponse:
        return PATCH_ERROR::Not_Network;
    case PackageRequest::Failure::Mismatch:
        return PATCH_ERROR::ERROR_CRC_Mismatch;
    case PackageRequest::Failure::BadName:
        return PATCH_ERROR::ERROR_Scripts;
    default:
        return request.Status() == 404 ? PATCH_ERROR::Not_Network : PATCH_ERROR::NONE;
    }
}

void Patcher::StartPatch()
{
    // Two updates at once would share m_DownloadList, `versions` and the progress fields, so a
    // running one is stopped first.
    m_PatchRoutine.Stop();
    m_PatchRoutine = m_Manager.Run(CoroutinePatch());
}

DownloadStringDelegate Patcher::DelegateVersion()
{
    return [this](bool isSuccess, const std::string& text, DateTime)
    {
        // After a failed download `versions` stays empty, as Begin left it, and an invalid text
        // empties it too. CoroutinePatch takes this as the sign to give up.
        if (isSuccess)
            versions = VersionFile::Read(text);
    };
}

DownloadStringDelegate Patcher::MakeCrcCallback(bool isForTracks)
{
    return [this, isForTracks](bool isSuccess, const std::string& text, DateTime)
    {
        // Without a version file there are no packages to give the CRCs to, so the text is
        // dropped.
        if (isSuccess && versions)
            versions->ReadCrcs(text, isForTracks);
    };
}

engine::Routine Patcher::CoroutinePatch()
{
    Begin();
    YxLog::Nor("Patch : DownloadStringFromURL");
    engine::Routine download =
        DownloadStringFromURL(m_Manager.urls.GetVersionURL(), TextRetryCount, DelegateVersion());
    co_await std::move(download);
    YxLog::Nor("Patch : DelegateVersion");
    if (!versions)
        co_return;

    // From here on `versions` must hold a value: FindOutdatedPackages and Finish use it without a
    // check.
    co_await FindOutdatedPackages();
    // Stops at the first package that sets m_HasFailed. An unreadable package doesn't set it, so
    // the rest of the list is still fetched.
    for (size_t i = 0; i < m_DownloadList.size() && !m_HasFailed; ++i)
    {
        engine::Routine packageDownload = Download(m_DownloadList[i], i + 1);
        co_await std::move(packageDownload);
    }
    // Also releases packages that this update has just mounted. Their stamps stay in the
    // preferences, so the next update can skip those that are still cached.
    if (m_HasFailed)
        m_Manager.ReleasePackages();
    else
        Finish();
}

void Patcher::Begin()
{
    YxLog::Nor("Patch : StartPatch");
    m_UpdateErrorOccured = m_IsPatchNeed = m_IsPatchComplete = m_HasFailed = false;
    error = PATCH_ERROR::NONE;
    versions.reset();
    m_Manager.m_FileNameCurrent = PatchText("AssetMGameAssetETC");
    m_Manager.m_ProgressBase = m_Manager.m_ProgressPercent = 0;
    if (!m_Manager.urls.IsRootChosen())
        m_Manager.urls.MakeAssetURLFromServer(m_Manager.urls.m_Server);

    // Has to come before FindOutdatedPackages: once the cache is empty, packages count as outdated
    // whatever their stamps say.
    if (m_ForceCacheClean)
        PackageCache::Clear();
    if (m_CleanImageCache)
        CleanImageCache();
    if (!HbApplicationTxt::hash_cache_enable)
        engine::DeleteFile(HashCacheFolder());
}

engine::Routine Patcher::FindOutdatedPackages()
{
    YxLog::Nor("Patch : KIND_PATCH");
    m_DownloadList.clear();
    uint64_t sizeOfAll = 0;
    // A copy, because the loop suspends after each package, and a version or CRC callback that
    // runs in between could change the list in `versions`.
    const std::vector<PatchPackage> packages = versions->packages;
    for (size_t step = 0; step < packages.size(); ++step)
    {
        // Divides whole numbers: with 12 packages, step 5 gives 500 / 12 = 41.
        m_Manager.SetProgress(float(step * 100 / packages.size()));
        sizeOfAll += packages[step].size;
        if (!IsUpToDate(packages[step]))
            m_DownloadList.push_back(packages[step]);
        co_await engine::NextFrame();
    }
    YxLog::Nor("Patch : KIND_PATCH END");

    // Allows 3.5 times the size of all packages, not just the outdated ones. Dividing first drops
    // the last digit: 1005 gives 100 * 35 = 3500.
    PackageCache::MaxDiskSpace = sizeOfAll / 10 * 35;
    YxPrefs::SetACEString("Cache_MaxDiskSpace", std::to_string(PackageCache::MaxDiskSpace));
    m_Manager.m_ProgressPercent = 100;
    m_IsPatchNeed = !m_DownloadList.empty();
    // Packages of equal size stay in the version file's order. Reversing the list for the
    // descending order reverses them as well.
    std::ranges::stable_sort(m_DownloadList, {}, &PatchPackage::size);
    if (!m_AssetAscendingSort)
        std::ranges::reverse(m_DownloadList);
}

// The stamp joins version and CRC, such as "3_77", so a change in either makes the package
// outdated. A matching stamp isn't enough, since the preferences can keep it after the cache has
// lost the package.
bool Patcher::IsUpToDate(const PatchPackage& package) const
{
    const std::string storedStamp = YxPrefs::GetACEString(package.name);
    YxLog::Nor(Format("{0} {1} {2}", package.ShortName(), package.VersionStamp(), storedStamp));

    const std::string url = m_Manager.urls.GetURL(package.name);
    const bool isMatch = storedStamp == package.VersionStamp();
    // The package must be intact, not just present: nothing else would ever replace a damaged one.
    const bool isCached = PackageCache::Find(package.Order(url)) != nullptr;
    if (isMatch && isCached)
        YxLog::Nor("Pass");
    else
        YxLog::Nor(Format(" Add Match : {0}, Versioned : {1}", isMatch, isCached));
    return isMatch && isCached;
}

void Patcher::Announce(const PatchPackage& package, size_t packageNumber)
{
    m_AssetType = engine::EnumName(package.kind);
    m_AssetVersions = std::to_string(package.version);
    m_AssetCRC = std::to_string(package.crc);
    const int line = engine::Random::Shared().Range(0, 9);
    m_Manager.m_FileNameCurrent =
        Format("{0} ({1}/{2})", PatchText("AssetMFiledownMessage" + std::to_string(line)),
               packageNumber, m_DownloadList.size());
    m_Manager.m_ProgressBase = 0;
    YxLog::Nor(
        Format("{0} {1} {2}", m_Manager.urls.GetURL(package.name), package.version, package.crc));
}

// Takes the package by value, so the coroutine has its own copy while it is suspended. It ends
// with the package mounted and recorded, with m_UpdateErrorOccured set for an unreadable one, or
// with m_HasFailed set.
engine::Routine Patcher::Download(PatchPackage package, size_t packageNumber)
{
    constexpr int MaxAttempts = 5;
    const std::string url = m_Manager.urls.GetURL(package.name);
    Announce(package, packageNumber);
    co_await engine::NextFrame();

    for (int attempt = 0; attempt < MaxAttempts && error == PATCH_ERROR::NONE; ++attempt)
    {
        // Unmounts the previous package of this kind before requesting the new one. Tracks share
        // one kind, so each track replaces the one before it.
        m_Manager.SetPackage(package.kind, nullptr);
        const PackageRequest request(package.Order(url));
        if (SetPatchString)
            SetPatchString(Format("{0}/{1}", packageNumber, m_DownloadList.size()));
        // The lambda refers to `request`, which must outlive the watch; both end within this pass
        // of the loop. An empty result means that the request is done.
        engine::Routine watch = WatchDownload(
            [&request]
            { return request.IsDone() ? std::nullopt : std::optional(request.Progress()); });
        co_await std::move(watch);

        // An unreadable package isn't requested again. Its GetPackage is null, so nothing is
        // mounted and no stamp is stored.
        if (request.GetPackage() || request.GetFailure() == PackageRequest::Failure::Unreadable)
        {
            m_Manager.SetPackage(package.kind, request.GetPackage());
            if (request.GetPackage())
                RecordDownload(package);
            else
            {
                engine::LogError(url + ": " + request.Error());
                m_UpdateErrorOccured = true;
            }
            m_Manager.m_ProgressPercent = 100;
            co_await engine::NextFrame();
            co_return;
        }

        // The next attempt counts up from the progress reached so far, instead of from 0.
        m_Manager.m_ProgressBase = m_Manager.m_ProgressPercent;
        YxLog::Nor(Format("Path : {0}", url));
        YxLog::Nor(request.Error());
        error = PatchErrorOf(request);
        if (error == PATCH_ERROR::NONE)
        {
            YxLog::Err(request.Error());
            co_await engine::Seconds(1);
        }
    }
    // Reached after a lasting error or five temporary ones. In the second case `error` is still
    // NONE, so the failure shows only in this flag.
    m_HasFailed = true;
}

void Patcher::RecordDownload(const PatchPackage& package)
{
    // Written only once the package has arrived, so an interrupted download doesn't count as up to
    // date.
    YxPrefs::SetACEString(package.name, package.VersionStamp());
    // The new CSV package is already mounted at this point, so both can be initialized again with
    // it in place.
    if (package.kind == KIND::CSV)
    {
        YxLocalization::Get().Initialize();
        HbGlobalURL::Instance().Initialize();
    }
}

void Patcher::Finish()
{
    // The count starts from 1, so the first update with outdated packages stores 2. It rises even
    // if a package was unreadable.
    if (m_IsPatchNeed)
        YxPrefs::SetInt("PATCH_COUNT", YxPrefs::GetInt("PATCH_COUNT", 1) + 1);
    // Leaves m_IsPatchComplete false and the stored MAIN_VERSION as it was.
    if (m_UpdateErrorOccured)
        return;
    if (YxAssetManager::Factory.PreloadBoneResource)
        YxAssetManager::Factory.PreloadBoneResource();
    m_Manager.m_ProgressPercent = 100;
    m_Manager.m_FileNameCurrent = PatchText("AssetMUpdateComplete");
    YxLog::Warning(YxLog::E_Category::None, "File Precache Complete.....");
    m_IsPatchComplete = true;
    YxPrefs::SetInt("MAIN_VERSION", versions->mainVersion);
}

// Compares the progress once a second. A change sets `idle` to -1, which the loop raises to 0, so
// the update is stopped after 122 checks in a row (0 to 121) without a change.
engine::Routine Patcher::CoroutineCheckProgress()
{
    constexpr int MaxIdleSeconds = 120;
    float last = m_Manager.m_ProgressPercent;
    for (int idle = 0; idle <= MaxIdleSeconds + 1; ++idle)
    {
        co_await engine::Seconds(1);
        if (std::exchange(last, m_Manager.m_ProgressPercent) != m_Manager.m_ProgressPercent)
            idle = -1;
    }
    m_PatchRoutine.Stop();
}
}    // namespace game
