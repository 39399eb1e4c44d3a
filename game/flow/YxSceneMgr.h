// Changes between title, lobby and tracks, behind a fade and optionally the loading screen. The
// scene "Global" always stays loaded.
//
//     YxSceneMgr::Get()->SetIngameSceneName("J_02");
//     YxSceneMgr::Get()->ChangeScene(SceneType::Ingame, true);
#pragma once

#include "engine/object/Template.h"
#include "game/flow/YxScene.h"
#include "game/ui/UIServices.h"

#include <optional>

namespace game
{
class YxSceneMgr : public engine::Component, public IBackButtonHandler
{
    COMPONENT(YxSceneMgr, engine::Component)

public:
    static YxSceneMgr* Get() { return s_Instance.Get(); }    // null without the scene "Global"
    static bool IsChangingScene() { return Get() && Get()->m_IsChangingScene; }

    // Called at each step of a scene change, in this order. The first two lists pass the types of
    // the old and the new scene, the next two those of the new and the old one. Most lists live in
    // UIServices, because game/ui also uses them and can't depend on game/flow.
    inline static auto& ScenePreUnloadListeners = UIServices::scenes.PreUnloadListeners;
    inline static engine::CallbackList<SceneType, SceneType> SceneUnloadedListeners;
    inline static auto& ScenePreloadListeners = UIServices::scenes.PreloadListeners;
    inline static auto& SceneLoadedListeners = UIServices::scenes.LoadedListeners;
    inline static auto& ChangeSceneCompleteListeners =
        UIServices::scenes.ChangeSceneCompleteListeners;
    // Called if the track doesn't exist. The lobby is then loaded instead, and an error appears.
    inline static engine::CallbackList<> MissingTrackListeners;

    // SceneType::None selects the start scene. Does nothing while another change is running, unless
    // `force` is true.
    void ChangeScene(SceneType type = SceneType::None, bool showLoadingScreen = false,
                     bool force = false);
    void ChangeSceneWhenFree(SceneType type);    // now, or after the current change
    void SetIngameSceneName(std::string name) { m_IngameSceneName = std::move(name); }
    std::string GetSceneName(SceneType type) const;

    YxScene* CurrentScene() const { return m_CurrentScene.Get(); }    // null between two scenes
    SceneType PrevSceneType() const { return m_PrevSceneType; }
    SceneType CurSceneType() const { return UIServices::scenes.CurSceneType; }
    void Initialize();    // resets the current and the previous scene type

    bool UpdateInput() const { return !m_IsChangingScene; }
    bool HandleBackButton() override;

    // Called by the scene that is being loaded.
    void SetCurrentScene(YxScene& scene) { m_CurrentScene = scene; }
    void HandleSceneLoadComplete() { m_IsSceneLoaded = true; }

protected:
    void OnCreate() override;
    void OnDestroy() override;

private:
    void SetSceneType(SceneType type);
    engine::Routine StartChangeScene(bool showLoadingScreen);
    engine::Routine UnloadScene(SceneType type);
    engine::Routine LoadScene(SceneType type);
    void EndChange();

    void OnSceneLoaded(engine::Scene& scene);
    void OnScenePreUnload(SceneType left, SceneType entered);

    inline static engine::Handle<YxSceneMgr> s_Instance;

    SceneType startScene = SceneType::Title;
    // The YxScene for every track. Track files contain none, so that tools can load them without a
    // race.
    std::shared_ptr<engine::Template> m_TrackRoot;

    engine::Handle<YxScene> m_CurrentScene;
    SceneType m_PrevSceneType = SceneType::None;
    std::optional<SceneType> m_NextSceneType;
    std::string m_IngameSceneName;
    bool m_IsChangingScene = false;
    bool m_IsSceneLoaded = false;
};
}    // namespace game
