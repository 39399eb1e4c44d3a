// The music outside races: for the title, and in the lobby for the topmost screen. The component is
// part of the scene "Global", which stays loaded. It ignores the player's music switch.
#pragma once

#include "engine/audio/AudioSource.h"
#include "game/sound/LobbySoundConfig.h"
#include "game/ui/UIServices.h"

namespace game
{
class YxSoundMgr : public engine::Component
{
    COMPONENT(YxSoundMgr, engine::Component)

public:
    static YxSoundMgr* Get() { return s_Instance.Get(); }    // null until the component exists

    engine::Handle<engine::AudioSource> audioSource;    // also plays the intro film's sound

    void PlayTitleBgm();
    void EnableBgm();    // doesn't restart the music
    void StopBgm();

    // Changes the music one frame later, unless CancelReadyBgm is called first.
    void OnMenuChanged(ManagedUI* view);
    void CancelReadyBgm() { StopAllRoutines(); }

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnDestroy() override;

private:
    void OnScenePreUnload(SceneType leaving, SceneType entering);
    void OnSceneLoaded(SceneType loaded, SceneType previous);
    engine::Routine PlayBgmWithDelay(ManagedUI::ViewID view);
    void Play(std::shared_ptr<engine::Sound> music);
    void SetAudible(bool isAudible);

    std::shared_ptr<LobbySoundConfig> lobbySoundConfig;
    engine::Handle<engine::AudioListener> audioListener;
    std::shared_ptr<engine::Sound> m_TitleBgm;

    inline static engine::Handle<YxSoundMgr> s_Instance;
};
}    // namespace game
