// Downloads the configuration and the information texts from the content server. The configuration
// lists the other servers.
#pragma once

#include "engine/reflect/Json.h"
#include "game/assets/manager/Downloads.h"

namespace game
{
class YxAssetManager;

class PatchConfig
{
public:
    explicit PatchConfig(YxAssetManager& manager) : m_Manager(manager) {}

    // Fetches the configuration and the information texts, then sends PatchConfigReady. For
    // SERVER::FORCE_PATCH, skips the texts and sends PatchForced. Sends neither event if a download
    // fails or "use" in the configuration isn't 0.
    void DownloadPatchConfig();
    bool IsRunning() const { return m_ConfigRoutine.IsRunning(); }

    // Fetches the texts for the application, the banner and the league rewards. Only the text for
    // the application is used.
    void DownloadGameInfo();
    bool CompleteGameInfo() const { return m_CompleteGameInfo; }
    engine::Routine DownloadBannerInfo();
    engine::Routine DownloadLeagueRankingRewardInfo();

    struct Notice
    {
        bool noti_enabled = false;
        std::string noti_message;
        int64_t noti_time = 0;
    };
    Notice notice;    // this platform's part of the notice text; disabled if incomplete

    // Callbacks for texts that the game never downloads. Only DelegateApplicationNoti stores its
    // text; the others just check that it is valid JSON.
    DownloadStringDelegate DelegateApplicationNoti();
    DownloadStringDelegate DelegateApplicationIntro() { return JsonCallback("the intro text"); }
    DownloadStringDelegate DelegateApplicationUCC()
    {
        return JsonCallback("the players' pictures");
    }

    // Uses built-in texts instead of downloaded ones. The configuration itself is still downloaded.
    bool m_LoadLocalConfigFiles = false;
    // The session server for environments that the configuration doesn't list.
    std::string m_DevelopmentAddress = "127.0.0.1";
    std::string m_AddressSessionServer;    // the address for the current environment

private:
    using JsonHandler = std::function<void(const engine::Json&, DateTime serverTime)>;

    engine::Routine CoroutinePatchConfig();
    engine::Routine CoroutineGameInfo();
    // Applies the configuration, and returns the session server's address.
    std::string Apply(const engine::Json& config);
    engine::Routine DownloadInfo(std::string name, DownloadStringDelegate callback);
    DownloadStringDelegate DelegateApplicationTxt();
    DownloadStringDelegate FailureRecorder();
    // Returns a callback that records failures, and calls `handler` if the text is a JSON object.
    DownloadStringDelegate JsonCallback(const char* source, JsonHandler handler = nullptr);

    YxAssetManager& m_Manager;
    engine::RoutineHandle m_ConfigRoutine;
    engine::RoutineHandle m_GameInfoRoutine;
    bool m_FailedGameInfo = false;
    bool m_CompleteGameInfo = false;
};
}    // namespace game
