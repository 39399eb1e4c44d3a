// The scene before the lobby, at the start and after each restart. Plays the intro, loads the
// packages and tables, waits for a tap, and signs the player in.
#pragma once

#include "game/flow/YxScene.h"
#include "game/screens/film/YxVideoPlayer.h"

namespace game
{
class TitleScene : public YxScene
{
    COMPONENT(TitleScene, YxScene)

public:
    // True until the player has signed in, and again after a restart.
    static bool IsFirstStartup();

protected:
    void OnCreate() override;
    void OnDestroy() override;
    engine::Routine StartSceneLoad() override;

private:
    enum class LoginState
    {
        None,
        InProgress,
        Success
    };

    engine::Routine PlayIntroVideo();
    engine::Routine CheckPlayIntroVideo();
    void OnVideoPlayComplete(engine::VideoPlayer&) { m_IsVideoComplete = true; }

    static void LoadNonBundleResources();
    static engine::Routine UpdatePackages();
    static void InitializeResourcesAfterBundleLoad();

    engine::Routine ProcessLogin();
    engine::Routine SetLoginMessage();
    void OnLoginSuccess() { m_LoginState = LoginState::Success; }

    engine::Handle<YxVideoPlayer2> videoPlayer2;
    engine::Colour m_ColourBehindFilm{0, 0, 0, 1};

    LoginState m_LoginState = LoginState::None;
    bool m_IsVideoComplete = false;
};
}    // namespace game
