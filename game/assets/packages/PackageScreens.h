// Shows the player the progress of package downloads. The application puts its implementation into
// BundleMgr::Screens.
#pragma once

#include <cstdint>
#include <string>

namespace game
{
class PackageScreens
{
public:
    virtual ~PackageScreens() = default;

    // Shows the loading screen with an empty message and the progress bar at 0.
    virtual void ShowDownloadScreen() = 0;
    virtual void SetMessage(const std::string& text) = 0;
    // `current` is the number of the package being downloaded, starting at 1.
    virtual void SetBundleDownloadingMessage(int64_t downloadedSize, int64_t totalSize,
                                             int32_t current, int32_t totalCount) = 0;
    virtual void HideDownloadScreen() = 0;

    // Shows a system popup with this text and an OK button. Any answer quits the game.
    virtual void ShowFailureAndExit(const std::string& text) = 0;
};
}    // namespace game
