// The scene that follows the sign-in and each race. Opens the lobby and the menu that the player
// came from, then shows pending messages.
#pragma once

#include "game/context/GameMode.h"
#include "game/flow/YxScene.h"

namespace game
{
class LobbyMenuUI;
class YxDisplayModelController;

class LobbyScene : public YxScene
{
    COMPONENT(LobbyScene, YxScene)

public:
    // After this timeout, the lobby opens without the servers' replies.
    static constexpr float MaxSecondsForReplies = 10;

    void OnChangeSceneComplete() override;
    static bool IsGameModeOpenedAfterGame(eGameMode mode);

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
    void OnResponseMyLeagueInfo(bool hasArrived);
    void OnResponseCreateTimeAttackMode() { m_AwaitedReplyCount = 0; }

    engine::Handle<YxDisplayModelController> displayModelController;

    engine::Handle<LobbyMenuUI> m_LobbyMenuUI;
    int m_AwaitedReplyCount = 0;
    bool m_IsLeaver = false;
    bool m_WasTutorial = false;
};
}    // namespace game
