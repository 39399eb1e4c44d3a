// Every way leads back here. It shows the lobby, opens over it what the player came from, and then
// tells him what has happened meanwhile.
#pragma once

#include "game/flow/YxScene.h"
#include "game/scenes/LobbyScreens.h"

namespace game
{
class LobbyScene : public YxScene
{
    COMPONENT(LobbyScene, YxScene)

public:
    // Then the lobby opens without what it has asked the servers for.
    static constexpr float SecondsToWait = 10;

    void OnChangeSceneComplete() override;
    static bool IsGameModeOpenedAfterGame(eGameMode mode);

    engine::Handle<LobbyScreens> m_Screens;

protected:
    void OnCreate() override;
    engine::Routine StartSceneLoad() override;

private:
    engine::Routine ProcessPreviousStates();
    void ProcessTutorialState();
    void OnTutorialRewardClosed();
    engine::Routine ReturnToLeague(eGameMode mode);
    void ShowNoticePage();

    engine::Routine RequestMyLeagueInfo();
    engine::Routine RequestCreateTimeAttackMode();
    engine::Routine AwaitReplies();
    void OnResponseMyLeagueInfo(bool hasCome);
    void OnResponseCreateTimeAttackMode() { m_AwaitedReplies = 0; }

    int m_AwaitedReplies = 0;
    bool m_IsLeaver = false;
    bool m_WasTutorial = false;
};
}    // namespace game
