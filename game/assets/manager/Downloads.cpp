/*
 * DownloadStringFromURL sends a request, watches it frame by frame, and then calls back or tries
 * again. WatchDownload repeats WaitForDownload until the progress function returns null, so a
 * stalled transfer isn't given up. The waiting happens in coroutines and doesn't block the caller.
 */
#include "game/assets/manager/Downloads.h"

#include "engine/package/PackageCache.h"
#include "engine/web/Http.h"
#include "game/assets/manager/YxAssetManager.h"
#include "game/core/YxRealTime.h"
#include "game/core/logs/YxLog.h"
#include "game/data/YxGlobals.h"

namespace game
{
// Parses "Sat, 26 Dec 2026 16:40:00 GMT" and converts it to local time.
static std::optional<DateTime> ParseHttpDate(const std::string& text)
{
    std::tm parts{};
    if (!strptime(text.c_str(), "%a, %d %b %Y %H:%M:%S GMT", &parts))
        return std::nullopt;
    // timegm reads the parts as UTC, where mktime would assume local time. Adding the offset for
    // that moment, summer time included, gives the local clock: 16:40 GMT becomes 18:40 at two
    // hours ahead.
    const time_t moment = timegm(&parts);
    localtime_r(&moment, &parts);
    return DateTime(std::chrono::seconds(moment + parts.tm_gmtoff));
}

engine::Routine WaitForDownload(DownloadProgress progress)
{
    constexpr double MaxStallSeconds = 5;
    float last = 0;
    double stalled = 0;
    while (stalled <= MaxStallSeconds)
    {
        co_await engine::NextFrame();
        const std::optional<float> now = progress();
        if (!now)
            break;
        // Any change resets the stall time. Because `last` starts at 0, a transfer that hasn't
        // begun counts as stalled.
        stalled = *now == last ? stalled + YxRealTime::deltaTime() : 0;
        // Stores the new value and compares the old one with it, so only changes are shown: 0.25
        // after 0.2 sets 25.
        if (std::exchange(last, *now) != *now && YxGlobals::AssetM)
            YxGlobals::AssetM->SetProgress(*now * 100);
    }
}

engine::Routine WatchDownload(DownloadProgress progress)
{
    do
    {
        engine::Routine watch = WaitForDownload(progress);
        // This wait also ends after a stall, so the loop asks for the progress again to tell a
        // stall from the end.
        co_await std::move(watch);
    } while (progress());
}

engine::Routine DownloadStringFromURL(std::string address, int retryCount,
                                      DownloadStringDelegate callback)
{
    YxLog::Nor("HbAssetManager/DownloadStringFromURL() Start");
    co_await engine::Seconds(0.1f);
    YxLog::Nor(address);
    engine::HttpClient client;
    for (int attempt = 0;; ++attempt)
    {
        const DateTime requestedAt = YxRealTime::NowRealTime();
        std::optional<engine::HttpResponse> response;
        const auto transfer =
            client.Send({.url = address}, [&response](const auto& arrived) { response = arrived; });
        engine::Routine watch = WatchDownload(
            [&]() -> std::optional<float>
            {
                if (response)
                    return std::nullopt;
                // Until the size is known, the progress is 0, which also avoids a division by
                // zero.
                return transfer->size > 0 ? float(transfer->received) / float(transfer->size) : 0;
            });
        co_await std::move(watch);

        // `response` is set by now, because WatchDownload ends only when the function above
        // returns null.
        if (response->IsSuccess())
        {
            callback(true, response->body,
                     ParseHttpDate(response->Header("DATE")).value_or(requestedAt));
            co_return;
        }
        YxLog::Nor(engine::Format("try {0}", attempt));
        // Attempts count from 0, so five retries allow six requests.
        if (attempt >= retryCount)
        {
            const std::string error =
                response->error.empty()
                    ? engine::Format("{0} {1}", response->status, response->statusText)
                    : response->error;
            YxLog::Error(YxLog::E_Category::None, error);
            callback(false, error, requestedAt);
            co_return;
        }
        YxLog::Nor("URL 다운로드 다시시도 : ", address);
        co_await engine::Seconds(1);
    }
}
}    // namespace game
