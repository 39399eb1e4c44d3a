// The content server's configuration, which names the other servers, and its information texts.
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

    // Fetches the configuration, then the information texts, and broadcasts
    // "EVENT_PATCH_CONFIG_SUCCESS". After a failure it ends quietly.
    void DownloadPatchConfig();
    bool IsRunning() const { return m_ConfigRun.IsRunning(); }

    // The application text, the banner's, and that of the leagues' rewards.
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
    Notice notice;    // this platform's part of the notice text; not enabled if it isn't whole

    // Takers of further information texts. Of intro and players' pictures nothing is kept.
    DownloadStringDelegate DelegateApplicationNoti();
    DownloadStringDelegate DelegateApplicationIntro() { return Decoding("the intro text"); }
    DownloadStringDelegate DelegateApplicationUCC() { return Decoding("the players' pictures"); }

    bool m_LoadLocalConfigFiles = false;    // the information texts are the built-in ones
    std::string m_DevelopmentAddress = "127.0.0.1";    // for a set of servers that isn't named
    std::string m_AddressSessionServer;    // what the configuration names for the set in use

private:
    using JsonUser = std::function<void(const engine::Json&, DateTime serverTime)>;

    engine::Routine CoroutinePatchConfig();
    engine::Routine CoroutineGameInfo();
    // Gives the server's address.
    std::string Apply(const engine::Json& config);
    engine::Routine DownloadInfo(std::string name, DownloadStringDelegate callback);
    DownloadStringDelegate DelegateApplicationTxt();
    DownloadStringDelegate NoteFailure();
    // Notes a failure too, and hands on a text that is a JSON object.
    DownloadStringDelegate Decoding(const char* place, JsonUser use = nullptr);

    YxAssetManager& m_Manager;
    engine::RoutineHandle m_ConfigRun;
    engine::RoutineHandle m_InfoRun;
    bool m_FailedGameInfo = false;
    bool m_CompleteGameInfo = false;
};
}    // namespace game
