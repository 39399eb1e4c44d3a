// Downloads text files for the asset manager, and shows the progress of its downloads.
#pragma once

#include "engine/routine/Routine.h"
#include "game/core/DateTime.h"

namespace game
{
// `text` is the response body, or the error message. `serverTime` is the time of the request by the
// game's own clock if the server sent no time.
using DownloadStringDelegate =
    std::function<void(bool isSuccess, const std::string& text, DateTime serverTime)>;

// Downloads a text file. Retries up to `retryCount` times, a second apart, and calls `callback`
// once, at the end.
engine::Routine DownloadStringFromURL(std::string address, int retryCount,
                                      DownloadStringDelegate callback);
inline constexpr int TextRetryCount = 5;

// Returns the progress, from 0 to 1, or null once the download has ended, successfully or not.
using DownloadProgress = std::function<std::optional<float>()>;

// Shows the progress in the asset manager, until the download ends or stalls for five seconds.
engine::Routine WaitForDownload(DownloadProgress progress);
// Like WaitForDownload, but keeps waiting if the download stalls.
engine::Routine WatchDownload(DownloadProgress progress);
}    // namespace game
