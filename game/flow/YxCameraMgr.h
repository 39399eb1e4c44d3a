// The few cameras that menus switch on and off. It keeps them in step with scene and menu.
#pragma once

#include "engine/render/Camera.h"
#include "game/ui/UINeighbours.h"

namespace game
{
class ManagedUI;

class YxCameraMgr : public engine::Component
{
    COMPONENT(YxCameraMgr, engine::Component)

public:
    // The last has no place here: whatever is done to it does nothing.
    DESCRIBED_NESTED_ENUM(CameraType, Background, UI, LobbyModel, LobbyModelForPopup, GameroomModel)

    static YxCameraMgr* Get() { return s_Instance.Get(); }

    void RegisterCamera(CameraType type, engine::Camera* camera);
    void RemoveCamera(CameraType type) { RegisterCamera(type, nullptr); }
    engine::Camera* GetCamera(CameraType type);

    // The popup's camera and the lobby's take turns.
    void EnableCamera(CameraType type, std::shared_ptr<engine::RenderTexture> target = nullptr);
    void DisableCamera(CameraType type);    // and it forgets its target

protected:
    void OnCreate() override { s_Instance = this; }
    void OnStart() override;
    void OnDestroy() override;

private:
    engine::Handle<engine::Camera>* Slot(CameraType type);
    void OnScenePreload(SceneType entered, SceneType left);
    void OnMenuChanged(ManagedUI* view);

    inline static engine::Handle<YxCameraMgr> s_Instance;

    engine::Handle<engine::Camera> m_BackgroundCamera;
    engine::Handle<engine::Camera> m_UICamera;
    engine::Handle<engine::Camera> m_LobbyModelCamera;
    engine::Handle<engine::Camera> m_PopupModelCamera;
};
}    // namespace game
