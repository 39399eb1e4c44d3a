/*
 * Downloads the configuration, applies it, loads the game info and then announces the result.
 * CoroutinePatchConfig drives these steps and sends PatchConfigReady at the end, or PatchForced
 * for FORCE_PATCH; if a step fails, it ends without sending either. The download callbacks share
 * m_FailedGameInfo, which CoroutineGameInfo clears first and finally turns into
 * m_CompleteGameInfo.
 */
#include "game/assets/manager/PatchConfig.h"

#include "engine/base/Device.h"
#include "game/assets/manager/PatchEvents.h"
#include "game/assets/manager/YxAssetManager.h"
#include "game/core/HbApplicationTxt.h"
#include "game/core/logs/CrashReport.h"
#include "game/core/logs/YxLog.h"
#include "game/core/text/ParseDict.h"
#include "game/core/text/PlainTexts.h"
#include "game/data/YxLocalResource.h"

namespace game
{
// Returns an absent value if the text isn't valid JSON.
static engine::Json Decode(std::string_view text, std::string_view source)
{
    return engine::Json::Parse(GetStringNoBOM(text), source).value_or(engine::Json());
}

// All or nothing: if one of the three fields can't be read, the result is a default notice, not a
// partly filled one.
static PatchConfig::Notice ReadNotice(const engine::Json& part)
{
    PatchConfig::Notice notice;
    const bool isComplete = ParseDict(part, "noti_enabled", notice.noti_enabled) &&
                            ParseDict(part, "noti_message", notice.noti_message) &&
                            ParseDict(part, "noti_time", notice.noti_time);
    return isComplete ? notice : PatchConfig::Notice();
}

void PatchConfig::DownloadPatchConfig()
{
    // Ends a run that is still in progress, so that two runs don't write to the same members.
    m_ConfigRoutine.Stop();
    m_ConfigRoutine = m_Manager.Run(CoroutinePatchConfig());
}

engine::Routine PatchConfig::CoroutinePatchConfig()
{
    co_await engine::NextFrame();
    ContentUrls& urls = m_Manager.urls;
    urls.MakeAssetURLFromServer(urls.m_Server);

    engine::Json config;
    // The callback fills the local `config` by reference, so the download must be awaited before
    // this coroutine goes on.
    engine::Routine download =
        DownloadStringFromURL(urls.GetConfigURL(), TextRetryCount,
                              [&config](bool isSuccess, const std::string& text, DateTime)
                              {
                                  if (isSuccess)
                                      config = Decode(text, "the server's configuration");
                              });
    co_await std::move(download);
    // Goes on only if "use" is present and 0. After a failed download or invalid JSON, `config`
    // has no such key, so these cases end here too.
    if (int64_t use = 0; !ParseDict(config, "use", use) || use != 0)
        co_return;
    // Held in a local for now, so that m_AddressSessionServer changes only after the game info is
    // complete.
    const std::string address = Apply(config);

    DownloadGameInfo();
    // The game info has its own routine, so this one checks it once a frame. With local files,
    // that routine is stopped and there is nothing to wait for.
    while (m_GameInfoRoutine.IsRunning())
        co_await engine::NextFrame();
    if (!m_CompleteGameInfo)
        co_return;
    // In this mode the session address and the asset URLs stay as they are.
    if (urls.m_Server == SERVER::FORCE_PATCH)
    {
        PatchForced.Send();
        co_return;
    }
    m_AddressSessionServer = address;
    // Updates the asset URLs, as DownloadGameInfo may have changed their root.
    urls.MakeAssetURLFromServer(urls.m_Server);
    PatchConfigReady.Send();
}

std::string PatchConfig::Apply(const engine::Json& config)
{
    // In the order of the enum SERVER.
    constexpr const char* DomainKeys[] = {"domain", "domain_QA", "domain_QA_Performance",
                                          "domain_QA_Exam", "domain_CAVREL"};
    std::vector<std::string> addresses;
    // Each entry starts as the development address, which stays if the key is missing. The list
    // thus has five entries in any case, and its positions match the enum.
    for (const char* const key : DomainKeys)
        ParseDict(config, key, addresses.emplace_back(m_DevelopmentAddress));

    // Cleared first, so that addresses from an earlier configuration don't survive one that lacks
    // these keys.
    CrashReport::CrashURL = CrashReport::CrashURLQA = "";
    ParseDict(config, "domain_Exception", CrashReport::CrashURL);
    ParseDict(config, "domain_QA_Exception", CrashReport::CrashURLQA);
    CrashReport::UsesDevelopmentServer = m_Manager.urls.m_Server != SERVER::LIVE;

    // These numbers are only logged.
    for (const char* const key :
         {"port", "version_required_season", "version_required_major", "version_required_minor",
          "version_review_season", "version_review_major", "version_review_minor"})
    {
        int64_t number = 0;
        ParseDict(config, key, number);
    }
    ParseDict(config, "clean_image_cache", m_Manager.patcher.m_CleanImageCache);

    const auto server = size_t(m_Manager.urls.m_Server);
    // QA is 1 and selects "domain_QA". FORCE_PATCH is 5, past the last entry, and falls back to
    // "domain".
    return addresses[server < addresses.size() ? server : 0];
}

void PatchConfig::DownloadGameInfo()
{
    // Reset before the new load starts, so that CoroutinePatchConfig can't take an earlier success
    // for this one.
    m_CompleteGameInfo = false;
    m_GameInfoRoutine.Stop();
    if (!m_LoadLocalConfigFiles)
    {
        m_GameInfoRoutine = m_Manager.Run(CoroutineGameInfo());
        return;
    }
    // Local mode counts as complete whatever the file holds, and reads neither the banner nor the
    // reward file here.
    YxLocalResource::LoadLocalConfig("_application", DelegateApplicationTxt());
    m_CompleteGameInfo = true;
}

engine::Routine PatchConfig::CoroutineGameInfo()
{
    // The callbacks only ever set this flag, so each run has to clear it. For FORCE_PATCH nothing
    // is requested, the flag stays false, and the info counts as complete.
    m_FailedGameInfo = false;
    if (m_Manager.urls.m_Server != SERVER::FORCE_PATCH)
    {
        // Comes first because it can change the root URL. DownloadInfo builds the URLs anew for
        // each file, so the next two files already use the new root.
        engine::Routine application = DownloadInfo("_application", DelegateApplicationTxt());
        co_await std::move(application);
        co_await DownloadBannerInfo();
        co_await DownloadLeagueRankingRewardInfo();
    }
    m_CompleteGameInfo = !m_FailedGameInfo;
}

engine::Routine PatchConfig::DownloadBannerInfo()
{
    return DownloadInfo("_banner", FailureRecorder());
}

engine::Routine PatchConfig::DownloadLeagueRankingRewardInfo()
{
    return DownloadInfo("_leagueRankingReward", FailureRecorder());
}

engine::Routine PatchConfig::DownloadInfo(std::string name, DownloadStringDelegate callback)
{
    if (m_LoadLocalConfigFiles)
    {
        // The local file goes to the same callback as a download would, so the handlers needn't
        // know the source.
        YxLocalResource::LoadLocalConfig(name, callback);
        co_return;
    }
    ContentUrls& urls = m_Manager.urls;
    urls.MakeAssetURLFromServer(urls.m_Server);
    engine::Routine download =
        DownloadStringFromURL(urls.GetCommonURL(name + ".txt"), TextRetryCount, callback);
    co_await std::move(download);
}

DownloadStringDelegate PatchConfig::FailureRecorder()
{
    // One failure is enough: later successes don't clear the flag. The callback holds `this`, so
    // the object must outlive the download.
    return [this](bool isSuccess, const std::string&, DateTime) { m_FailedGameInfo |= !isSuccess; };
}

DownloadStringDelegate PatchConfig::JsonCallback(const char* source, JsonHandler handler)
{
    return [this, source, handler](bool isSuccess, const std::string& text, DateTime serverTime)
    {
        // Only a failed download counts as a failure. Text that isn't a JSON object skips the
        // handler and leaves the flag alone.
        m_FailedGameInfo |= !isSuccess;
        if (!isSuccess)
            return;
        if (const engine::Json json = Decode(text, source); json.IsObject() && handler)
            handler(json, serverTime);
    };
}

DownloadStringDelegate PatchConfig::DelegateApplicationTxt()
{
    return JsonCallback("the application text",
                        [](const engine::Json& json, DateTime serverTime)
                        {
                            HbApplicationTxt::Initialize(json);
                            YxLog::Nor(engine::Format("ServerTime:  {0}", ToDateText(serverTime)));
                        });
}

DownloadStringDelegate PatchConfig::DelegateApplicationNoti()
{
    const bool isIphone = engine::ThisDevice().platform == engine::Platform::Ios;
    return JsonCallback("the notice",
                        [this, isIphone](const engine::Json& json, DateTime)
                        {
                            // Every platform but iOS reads "aos". A missing part keeps the
                            // previous notice, while an incomplete one replaces it with a default
                            // notice.
                            if (const engine::Json part = json[isIphone ? "ios" : "aos"];
                                part.IsObject())
                                notice = ReadNotice(part);
                        });
}
}    // namespace game
