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
    // This platform's part of a notice text; not enabled if it can't be read.
    static Notice ReadNotice(std::string_view text);

    bool m_LoadLocalConfigFiles = false;    // the information texts are the built-in ones
    std::string m_DevelopmentAddress;       // for a set of servers that the configuration omits
    std::string m_AddressSessionServer;     // what it names for the set in use

private:
    engine::Routine CoroutinePatchConfig();
    engine::Routine CoroutineGameInfo();
    // Gives the server's address.
    std::string Apply(const engine::Json& config);
    engine::Routine DownloadInfo(std::string name, DownloadStringDelegate callback);
    DownloadStringDelegate DelegateApplicationTxt();
    DownloadStringDelegate NoteFailure();

    YxAssetManager& m_Manager;
    engine::RoutineHandle m_ConfigRun;
    engine::RoutineHandle m_InfoRun;
    bool m_FailedGameInfo = false;
    bool m_CompleteGameInfo = false;
};
}    // namespace game
