// What the player sees of the packages. The application puts its own into BundleMgr::Screens.
#pragma once

#include <cstdint>
#include <string>

namespace game
{
class PackageScreens
{
public:
    virtual ~PackageScreens() = default;

    // The loading screen, with an empty message and the bar at 0.
    virtual void ShowDownloadScreen() = 0;
    virtual void SetMessage(const std::string& text) = 0;
    // `current` counts from 1.
    virtual void SetBundleDownloadingMessage(int64_t downloadedSize, int64_t totalSize,
                                             int32_t current, int32_t totalCount) = 0;
    virtual void HideDownloadScreen() = 0;

    // A system popup with this text and OK; any answer ends the game.
    virtual void ShowFailureAndExit(const std::string& text) = 0;
};
}    // namespace game
