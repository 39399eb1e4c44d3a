// "Global" stays, and beside it stands one scene at a time: title, lobby or a track. This goes
// from one to the next, behind a fade and, if asked, the loading screen.
//
//     YxSceneMgr::Get()->SetIngameSceneName("J_02");
//     YxSceneMgr::Get()->ChangeScene(SceneType::Ingame, true);
#pragma once

#include "engine/object/Template.h"
#include "game/flow/YxScene.h"
#include "game/ui/UINeighbours.h"

#include <optional>

namespace game
{
class YxSceneMgr : public engine::Component, public IBackButtonHandler
{
    COMPONENT(YxSceneMgr, engine::Component)

public:
    static YxSceneMgr* Get() { return s_Instance.Get(); }    // none without "Global"
    static bool IsChangingScene() { return Get() && Get()->m_IsChangingScene; }

    // In the order of a change. The screens, which stand below, listen to the same lists.
    inline static auto& ScenePreUnloadListeners = UINeighbours::scenes.PreUnloadListeners;
    inline static engine::CallbackList<SceneType, SceneType>
        SceneUnloadedListeners;    // both get the scene left, then the one entered
    inline static auto& ScenePreloadListeners = UINeighbours::scenes.PreloadListeners;
    inline static auto& SceneLoadedListeners = UINeighbours::scenes.LoadedListeners;    // reversed
    inline static auto& ChangeSceneCompleteListeners =
        UINeighbours::scenes.ChangeSceneCompleteListeners;
    // There is no such track: the change goes on to the lobby, and the player is told there.
    inline static engine::CallbackList<> TrackMissingListeners;

    // None is the start scene. Dropped during another change, unless it is forced.
    void ChangeScene(SceneType type = SceneType::None, bool showLoadingScreen = false,
                     bool force = false);
    void ChangeSceneWhenFree(SceneType type);    // at once, or when the running change has ended
    void SetIngameSceneName(std::string name) { m_IngameSceneName = std::move(name); }
    std::string GetSceneName(SceneType type) const;

    YxScene* CurrentScene() const { return m_CurrentScene.Get(); }    // none between two
    SceneType PrevSceneType() const { return m_PrevSceneType; }
    SceneType CurSceneType() const { return UINeighbours::scenes.CurSceneType; }
    void Initialize();    // both are None again

    bool UpdateInput() const { return !m_IsChangingScene; }
    bool HandleBackButton() override;

    // For the scene that is being loaded.
    void SetCurrentScene(YxScene& scene) { m_CurrentScene = scene; }
    void HandleSceneLoadComplete() { m_IsSceneLoaded = true; }

protected:
    void OnCreate() override;
    void OnDestroy() override;

private:
    void Enter(SceneType type);
    engine::Routine StartChangeScene(bool showLoadingScreen);
    engine::Routine UnloadScene(SceneType type);
    engine::Routine LoadScene(SceneType type);
    void EndChange();

    void OnSceneLoaded(engine::Scene& scene);
    void OnScenePreUnload(SceneType left, SceneType entered);

    inline static engine::Handle<YxSceneMgr> s_Instance;

    SceneType startScene = SceneType::Title;
    // The YxScene of every track. Their files hold none, so that tools can load them without a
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
