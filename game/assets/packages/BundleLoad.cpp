/*
 * Adds up the bytes of running downloads and names the platform whose packages are used. Each
 * package reports its own running total, which is turned into one sum for all of them.
 * GetPlatformName knows only Android and iOS and treats everything else as Linux.
 */
#include "game/assets/packages/BundleLoad.h"

#include "engine/base/Device.h"
#include "engine/base/Log.h"

namespace game
{
void BundleDownloadProgress::Add(const std::string& bundleName, int64_t size)
{
    m_DownloadingSize[bundleName] = 0;
    TotalDownloadSize += size;
    ++TotalDownloadCount;
}

void BundleDownloadProgress::OnDownload(const std::string& bundleName, int64_t downloadedBytes)
{
    // Only the change since the last report is added: reports of 100 and then 250 bytes add 100
    // and 150. If a retry starts again at 0, the difference is negative and takes the 250 back
    // out.
    if (const auto entry = m_DownloadingSize.find(bundleName); entry != m_DownloadingSize.end())
        DownloadedSize += downloadedBytes - std::exchange(entry->second, downloadedBytes);
}

void BundleDownloadProgress::OnDownloadComplete(const std::string& bundleName,
                                                int64_t downloadedBytes)
{
    OnDownload(bundleName, downloadedBytes);
    ++DownloadedCount;
}

std::string BundleUtility::GetPlatformForBundles(RuntimePlatform platform)
{
    switch (platform)
    {
    case RuntimePlatform::Android:
        return "Android";
    case RuntimePlatform::IPhonePlayer:
        return "iOS";
    case RuntimePlatform::LinuxPlayer:
        return "StandaloneLinux";
    case RuntimePlatform::OSXPlayer:
        return "StandaloneOSXIntel";
    case RuntimePlatform::WindowsPlayer:
        return "StandaloneWindows";
    case RuntimePlatform::WebGLPlayer:
        return "WebGL";
    case RuntimePlatform::tvOS:
        return "tvOS";
    default:
        // Of the values in the enum, only Console gets here.
        engine::Log("Unknown BuildTarget: Using Default Enum Name: " + engine::EnumName(platform));
        return engine::EnumName(platform);
    }
}

std::string BundleUtility::GetPlatformName()
{
    switch (engine::ThisDevice().platform)
    {
    case engine::Platform::Android:
        return GetPlatformForBundles(RuntimePlatform::Android);
    case engine::Platform::Ios:
        return GetPlatformForBundles(RuntimePlatform::IPhonePlayer);
    default:
        return GetPlatformForBundles(RuntimePlatform::LinuxPlayer);
    }
}
}    // namespace game
