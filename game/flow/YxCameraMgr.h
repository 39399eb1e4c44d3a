// Keeps the cameras that menus enable and disable, and updates them when the scene or menu changes.
#pragma once

#include "engine/render/Camera.h"
#include "game/ui/UIServices.h"

namespace game
{
class ManagedUI;

class YxCameraMgr : public engine::Component
{
    COMPONENT(YxCameraMgr, engine::Component)

public:
    // No camera is stored for GameroomModel, so calls with this type do nothing.
    DESCRIBED_NESTED_ENUM(CameraType, Background, UI, LobbyModel, LobbyModelForPopup, GameroomModel)

    static YxCameraMgr* Get() { return s_Instance.Get(); }

    void RegisterCamera(CameraType type, engine::Camera* camera);
    void RemoveCamera(CameraType type) { RegisterCamera(type, nullptr); }
    engine::Camera* GetCamera(CameraType type);

    // Enabling LobbyModelForPopup disables LobbyModel, and disabling it enables LobbyModel again.
    void EnableCamera(CameraType type, std::shared_ptr<engine::RenderTexture> target = nullptr);
    void DisableCamera(CameraType type);    // also removes the camera's render target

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
