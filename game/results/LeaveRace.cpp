/*
 * Leaves a race in the way that the running scenes allow. A scene manager changes to the lobby;
 * without one, a race found in the world restarts, and with neither nothing happens. The button's
 * text uses the same lookup, so it matches what the button does.
 */
#include "game/results/LeaveRace.h"

#include "game/flow/YxSceneMgr.h"
#include "game/race/IngameScene.h"

namespace game
{
static const IngameScene* RaceWithoutLobby()
{
    return YxSceneMgr::Get() ? nullptr : engine::World::Get().FindComponent<IngameScene>();
}

void LeaveRaceForLobby(bool showLoadingScreen)
{
    if (YxSceneMgr* const scenes = YxSceneMgr::Get())
        scenes->ChangeScene(SceneType::Lobby, showLoadingScreen);
    else if (const IngameScene* const race = RaceWithoutLobby())
        race->RestartRace();
}

std::string LeaveRaceTextKey()
{
    return RaceWithoutLobby() ? "Text_RaceAgain" : "Text_Lobby";
}
}    // namespace game
