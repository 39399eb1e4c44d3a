// Shows package downloads to the player: the loading screen, and a popup if a download fails.
#pragma once

#include "game/assets/packages/PackageScreens.h"

namespace game
{
class DownloadScreens : public PackageScreens
{
public:
    void ShowDownloadScreen() override;
    void SetMessage(const std::string& text) override;
    void SetBundleDownloadingMessage(int64_t downloadedSize, int64_t totalSize, int32_t current,
                                     int32_t totalCount) override;
    void HideDownloadScreen() override;
    void ShowFailureAndExit(const std::string& text) override;
};
}    // namespace game
