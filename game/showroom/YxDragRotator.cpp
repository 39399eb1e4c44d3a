/*
 * Turns touches into rotation of the turntable and, in the shop's close-up, into pitch of the
 * camera. A press stops a coasting turntable, each drag step turns it, and the end of a drag
 * passes the last step on as momentum. OnDragEnd must come before the release reaches OnPress,
 * which sets that step to 0. A tap counts only if its press didn't stop the turntable.
 */
#include "game/showroom/YxDragRotator.h"

#include "engine/render/Camera.h"
#include "engine/widget/InterfaceRoot.h"
#include "engine/widget/touch/TouchArea.h"
#include "engine/widget/touch/TouchRouter.h"
#include "game/showroom/ShowroomMenu.h"
#include "game/showroom/YxDragTarget.h"
#include "game/ui/YxUIMgr.h"

namespace game
{
DESCRIBE(YxDragRotator, dragTarget, modelCamera, modelCameraLookPos, dragSpeed, rotationLimitMinY,
         rotationLimitMaxY)

void YxDragRotator::SetTouchBoxEnabled(bool on)
{
    if (engine::TouchBox* const box = Get<engine::TouchBox>())
        box->SetEnabled(on);
}

void YxDragRotator::OnPress(bool isPressed)
{
    if (!isPressed)
    {
        --m_TouchCount;
        m_DragAmount = 0;
        return;
    }
    // Only the first finger records the camera's distance and pitch. RotateCamera relies on both,
    // so it needs a press before it.
    if (m_TouchCount++ == 0 && modelCamera)
    {
        Distance = engine::Distance(modelCameraLookPos, modelCamera->Object().LocalPosition());
        m_RotationY = modelCamera->Object().LocalEuler().x;
    }
    m_IsRotationStopped = dragTarget && dragTarget->IsRotating();
    if (m_IsRotationStopped)
        dragTarget->StopDragEndMomentum();
}

void YxDragRotator::OnDrag(const glm::vec2& pixels)
{
    if (!dragTarget)
        return;
    // Without this, the release after a drag could also count as a tap and toggle the model view.
    engine::TouchRouter::Get().CancelClick();
    const YxUIMgr* const screens = YxUIMgr::Get();
    const float units = pixels.x * (screens ? screens->uiRoot->UnitsPerPixel() : 1);
    // At the default speed of 0.5, a step of 40 units turns by 20 degrees, and one of 100 units is
    // cut from 50 to 30.
    m_DragAmount = engine::Clamp(units * dragSpeed, -MaxDragStep, MaxDragStep);
    m_IsDragging = dragTarget->OnDrag(m_DragAmount);
}

void YxDragRotator::OnDragEnd()
{
    if (dragTarget && m_IsDragging && std::abs(m_DragAmount) >= MinFlickDegrees)
        dragTarget->StartDragEndMomentum(m_DragAmount);
}

void YxDragRotator::OnClick()
{
    // Taps in a popup don't affect the menu behind it.
    if (m_IsRotationStopped || Object().GetAtOrAbove<PopupUI>())
        return;
    for (const auto& [view, lookHeight] : {std::pair(ManagedUI::ViewID::ShopUI, 0.72f),
                                           std::pair(ManagedUI::ViewID::MyRoomUI, 0.6f)})
        if (ShowroomMenu* const menu = ShowroomMenu::FindIfOnTop(view))
        {
            menu->ToggleModelView();
            TempY = lookHeight;
        }
}

void YxDragRotator::RotateCamera(float pixelsUp)
{
    const ShowroomMenu* const shop = ShowroomMenu::FindIfOnTop(ManagedUI::ViewID::ShopUI);
    if (!IsEnabled() || !modelCamera || !m_IsDragging || !shop || !shop->IsZoomed())
        return;
    engine::SceneObject& camera = modelCamera->Object();
    m_RotationY = ClampAngle(m_RotationY - pixelsUp * dragSpeed);
    const glm::vec3 angles = camera.LocalEuler();
    const glm::quat rotation = engine::FromEuler({m_RotationY, angles.y, angles.z});
    camera.SetRotation(rotation);
    // Places the camera Distance behind the look position along its new view direction, so a
    // change of pitch moves it on an arc. TempY raises the centre of that arc.
    camera.SetLocalPosition(rotation * glm::vec3(0, 0, -Distance) + modelCameraLookPos +
                            engine::Up * TempY);
}

float YxDragRotator::ClampAngle(float degrees) const
{
    // Takes off one full turn at most: 370 becomes 10, and -370 becomes -10, which the default
    // limits raise to 0.
    if (std::abs(degrees) > 360)
        degrees -= std::copysign(360.0f, degrees);
    return engine::Clamp(degrees, rotationLimitMinY, rotationLimitMaxY);
}

void YxDragRotator::ResetRotator()
{
    if (dragTarget)
    {
        // Coasting has to end first, or its next frame would turn the turntable away from the
        // reset rotation.
        dragTarget->StopDragEndMomentum();
        dragTarget->Object().SetLocalRotation(engine::NoRotation);
    }
    SetEnabled(false);
}
}    // namespace game
