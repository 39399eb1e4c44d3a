/*
 * Leads the loading screen through four styles in a coroutine, which waits secondsEach between
 * them, and hides it at the end. SetUpMenu first gets the player manager and, if tracks are known,
 * a room with the first one, so both are there before the screen opens.
 */
#include "game/devtools/screens/LobbyDummyData.h"

#include "game/context/YxPlayerManager.h"
#include "game/data/YxGlobals.h"
#include "game/player/YxDataManager.h"
#include "game/screens/LoadingUI.h"
#include "game/ui/YxUIMgr.h"

namespace game
{
DESCRIBE(LoadingDummyData, secondsEach)

static engine::Routine ShowEachLoadingType(float secondsEach)
{
    using enum LoadingScreen::LoadingType;
    for (const auto type : {Scene, Bundle, ProgressBar, Network})
    {
        YxUIMgr::Get()->ShowLoadingUI(type);
        // Fetched again for each style, after it is shown. The cast to a reference throws
        // std::bad_cast if the screen is of another type.
        auto& screen = dynamic_cast<LoadingUI&>(*YxUIMgr::Get()->LoadingUI());
        if (type == Bundle)
            screen.SetBundleDownloadingMessage(1 << 20, 4 << 20, 3, 10);
        else
            screen.UpdateLoadingProgress(0.6f);
        co_await engine::Seconds(secondsEach);
    }
    YxUIMgr::Get()->HideLoadingUI();
}

void LoadingDummyData::SetUpMenu(MenuUI&)
{
    if (!YxGlobals::PlayerM)
        engine::SceneObject::Create("PlayerManager").Add<YxPlayerManager>();
    if (const std::vector<YxTrackData>& tracks = YxDataManager::Get().Tracks(); !tracks.empty())
        YxGlobals::PlayerM->CreateGameRoom(eGameMode::SPEED).SetTrackData(tracks.front());
    YxUIMgr::Get()->Run(ShowEachLoadingType(secondsEach));
}
}    // namespace game
