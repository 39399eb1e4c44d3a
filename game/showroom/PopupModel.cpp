/*
 * Connects a popup's picture to the showroom while the popup is open. Show gives one new texture
 * to both the camera and the picture, and points the rotator at the showroom's drag target; End
 * switches the camera off. A set m_Texture marks that the models are shown.
 */
#include "game/showroom/PopupModel.h"

#include "engine/render/Quality.h"
#include "engine/widget/picture/TextureWidget.h"
#include "game/data/YxGlobals.h"
#include "game/flow/YxCameraMgr.h"
#include "game/showroom/YxDisplayModelController.h"
#include "game/showroom/YxDragRotator.h"

namespace game
{
bool PopupModel::Show(engine::TextureWidget& picture, YxDragRotator& rotator)
{
    const auto& showroom = YxGlobals::DisplayModelController;
    YxCameraMgr* const cameras = YxCameraMgr::Get();
    if (!showroom || !cameras)
        return false;
    const int side = engine::Quality::Now().TextureSizeFor(512);
    m_Texture = std::make_shared<engine::RenderTexture>(side, side);
    cameras->EnableCamera(YxCameraMgr::CameraType::LobbyModelForPopup, m_Texture);
    picture.SetTexture(m_Texture);
    rotator.dragTarget = showroom->dragTarget;
    return true;
}

bool PopupModel::End()
{
    // Clearing m_Texture here makes a repeated End, such as the destructor's, return false and
    // leave the camera alone.
    if (!std::exchange(m_Texture, nullptr))
        return false;
    if (YxCameraMgr* const cameras = YxCameraMgr::Get())
        cameras->DisableCamera(YxCameraMgr::CameraType::LobbyModelForPopup);
    return true;
}
}    // namespace game
