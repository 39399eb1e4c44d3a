// Waits for what the asset manager downloads.
#pragma once

#include "engine/routine/Routine.h"
#include "game/core/DateTime.h"

namespace game
{
// The text is the body, or else the error. The time is the server's if it tells it.
using DownloadStringDelegate =
    std::function<void(bool isSuccess, const std::string& text, DateTime serverTime)>;

// Asks up to `retryCount` times more, a second apart, and calls back once.
engine::Routine DownloadStringFromURL(std::string address, int retryCount,
                                      DownloadStringDelegate callback);
inline constexpr int TextRetryCount = 5;

// From 0 to 1, and none once the download has ended, well or not.
using DownloadProgress = std::function<std::optional<float>()>;

// Shows the progress in the asset manager, until the end or until it has stood for five seconds.
engine::Routine WaitForDownload(DownloadProgress progress);
engine::Routine WatchDownload(DownloadProgress progress);    // until the end, however it stalls
}    // namespace game
