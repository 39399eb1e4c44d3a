/*
 * Stores one camera per type and switches them on request or when the scene or menu changes.
 * Enabling, disabling and registering go through Slot, which maps a type to its handle, so types
 * without a camera are ignored. The listeners added in OnStart are removed in OnDestroy.
 */
#include "game/flow/YxCameraMgr.h"

#include "game/flow/YxSceneMgr.h"
#include "game/ui/YxUIMgr.h"

namespace game
{
DESCRIBE(YxCameraMgr, m_BackgroundCamera, m_UICamera, m_LobbyModelCamera, m_PopupModelCamera)
REQUIRED(YxCameraMgr, m_BackgroundCamera)

void YxCameraMgr::OnStart()
{
    YxSceneMgr::ScenePreloadListeners.Add({this, &YxCameraMgr::OnScenePreload});
    if (YxUIMgr* const screens = YxUIMgr::Get())
        screens->MenuChangeListeners.Add({this, &YxCameraMgr::OnMenuChanged});
}

void YxCameraMgr::OnDestroy()
{
    // The pairs must match those added in OnStart, or the events would keep calling a destroyed
    // component.
    YxSceneMgr::ScenePreloadListeners.Remove({this, &YxCameraMgr::OnScenePreload});
    if (YxUIMgr* const screens = YxUIMgr::Get())
        screens->MenuChangeListeners.Remove({this, &YxCameraMgr::OnMenuChanged});
}

engine::Handle<engine::Camera>* YxCameraMgr::Slot(CameraType type)
{
    // The order must match CameraType, which is used as the index. GameroomModel has index 4,
    // beyond the four slots, and gives null.
    const std::array slots{&m_BackgroundCamera, &m_UICamera, &m_LobbyModelCamera,
                           &m_PopupModelCamera};
    return size_t(type) < slots.size() ? slots[size_t(type)] : nullptr;
}

void YxCameraMgr::RegisterCamera(CameraType type, engine::Camera* camera)
{
    if (auto* const slot = Slot(type))
        *slot = camera;
}

engine::Camera* YxCameraMgr::GetCamera(CameraType type)
{
    return Slot(type) ? Slot(type)->Get() : nullptr;
}

void YxCameraMgr::EnableCamera(CameraType type, std::shared_ptr<engine::RenderTexture> target)
{
    engine::Camera* const camera = GetCamera(type);
    if (!camera)
        return;
    // Without a new target, the camera keeps the one it has.
    if (target)
        camera->SetTarget(std::move(target));
    camera->SetEnabled(true);
    if (type == CameraType::LobbyModelForPopup)
        DisableCamera(CameraType::LobbyModel);
}

void YxCameraMgr::DisableCamera(CameraType type)
{
    engine::Camera* const camera = GetCamera(type);
    if (!camera)
        return;
    camera->SetTarget(nullptr);
    camera->SetEnabled(false);
    // LobbyModel comes back without a render target, because DisableCamera removed it when the
    // popup's camera was enabled.
    if (type == CameraType::LobbyModelForPopup)
        EnableCamera(CameraType::LobbyModel);
}

void YxCameraMgr::OnScenePreload(SceneType entered, SceneType)
{
    // Relies on the order of SceneType: the camera is on for Lobby and the values before it.
    if (m_BackgroundCamera)
        m_BackgroundCamera->SetEnabled(entered <= SceneType::Lobby);
}

void YxCameraMgr::OnMenuChanged(ManagedUI* view)
{
    // Views that aren't a MenuUI leave the camera unchanged.
    if (const auto* const menu = dynamic_cast<MenuUI*>(view); menu && m_LobbyModelCamera)
        m_LobbyModelCamera->SetEnabled(!menu->IsBackgroundShown());
}
}    // namespace game
