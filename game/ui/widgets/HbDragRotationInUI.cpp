/*
 * Turns the object and its stand together from the first touch. Frame either rotates automatically
 * or, during a drag, leaves the angle to the touch handlers: Click sets the drag's base, Drag
 * turns relative to it, and DragEnd makes the result permanent and works out the flick.
 * RotateAutomatically then spins the flick out and later eases back to the default angle. m_Angle
 * and m_DragDurationTime link these stages.
 */
#include "game/ui/widgets/HbDragRotationInUI.h"

#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/Physics.h"
#include "engine/render/Renderer.h"
#include "game/core/scene/HbObjectDoubleClick.h"

namespace game
{
namespace
{
constexpr float DegreesPerPixel = 0.5f;
constexpr float FastPixelsPerFrame = 20;
constexpr float MaxFlickSeconds = 0.3f;
constexpr float FlickSpeedPerPixel = 0.1f;
constexpr float MaxFlickSpeed = 20;    // degrees per frame
// Applies per frame, not per second. The steps of a flick at the top speed of 20 add up to at most
// 20 / (1 - 0.93), about 286 degrees.
constexpr float FlickDecayPerFrame = 0.93f;
constexpr float SecondsUntilReturn = 5;
constexpr float ReturnFractionPerSecond = 0.5f;
constexpr float DoubleClickSeconds = 0.3f;

const glm::vec2& Pointer()
{
    return engine::Input::Get().PointerPosition();
}

double Now()
{
    return engine::World::Get().Time().GameTime();
}
}    // namespace

DESCRIBE(HbDragRotationInUI, m_Camera, m_Target, m_Collider, m_DefaultAngle,
         m_AutoRotationDefaultAngle)
REQUIRED(HbDragRotationInUI, m_Camera, m_Target)

void HbDragRotationInUI::OnStart()
{
    if (!m_Collider)
        m_Collider = FindCollider();
    m_Angle = m_StartAngle = Object().Euler().y;
    SetStandAngle();
    SetDoubleClick();
}

engine::Collider* HbDragRotationInUI::FindCollider()
{
    for (const auto* const mesh : Object().GetAllInSubtree<engine::MeshRenderer>())
        if (mesh->Object().Name() == "Collision")
        {
            // Adds a collider only if neither this object nor the mesh's object has a mesh
            // collider. Otherwise, the search below picks an existing one.
            if (!Get<engine::MeshCollider>() && !mesh->Get<engine::MeshCollider>())
                // The new collider uses the mesh of its object.
                return &mesh->Object().Add<engine::MeshCollider>();
            break;
        }
    return Object().GetInSubtree<engine::Collider>();
}

HbObjectDoubleClick& HbDragRotationInUI::m_GetDoubleClick()
{
    return m_DoubleClick ? *m_DoubleClick : SetDoubleClick();
}

HbObjectDoubleClick& HbDragRotationInUI::SetDoubleClick()
{
    m_DoubleClick = Get<HbObjectDoubleClick>();
    if (!m_DoubleClick)
        m_DoubleClick = Object().Add<HbObjectDoubleClick>();
    m_DoubleClick->SetDoubleClickTime(DoubleClickSeconds);
    return *m_DoubleClick;
}

void HbDragRotationInUI::Frame(float seconds)
{
    m_Draging = m_Drag;
    if (!m_Drag)
        RotateAutomatically(seconds);

    const std::vector<engine::Touch>& touches = engine::Input::Get().Touches();
    if (touches.empty())
        return;
    using enum engine::TouchPhase;
    const engine::TouchPhase phase = touches.front().phase;
    // Comes before DragEnd and doesn't check m_Drag, so a release over the model counts as a click
    // even if it ends a drag.
    if (phase == Ended && IsPointerOnModel())
        m_GetDoubleClick().OnMouseClick();
    if (phase == Began && IsPointerOnModel())
        Click();
    else if (phase == Moved && m_Drag)
        Drag();
    else if ((phase == Ended || phase == Cancelled) && m_Drag)
        DragEnd();
}

bool HbDragRotationInUI::IsPointerOnModel() const
{
    if (!m_Collider)
        return false;
    // Two points under the pointer, one unit apart in depth, give the ray's direction for the
    // camera's current view.
    const glm::vec3 from = m_Camera->ScreenToWorld({Pointer(), m_Camera->Near()});
    const glm::vec3 to = m_Camera->ScreenToWorld({Pointer(), m_Camera->Near() + 1});
    return engine::Physics::Get().Raycast(from, glm::normalize(to - from)).collider == m_Collider;
}

void HbDragRotationInUI::RotateAutomatically(float seconds)
{
    m_DragDurationTime += seconds;
    // Within this time the flick runs out; only afterwards does the return start, so the two never
    // compete for m_Angle.
    if (m_DragDurationTime <= SecondsUntilReturn)
    {
        m_Angle -= m_Inc;
        // Keeps the angle within one turn without changing the pose: 365 becomes 5, and -365
        // becomes -5.
        if (std::abs(m_Angle) > 360)
            m_Angle -= std::copysign(360.0f, m_Angle);
        m_Inc *= FlickDecayPerFrame;
        RotateTo(m_Angle);
    }
    else if (m_AutoRotationDefaultAngle)
    {
        // Moves by a share of the remaining angle, so the turn slows as it nears the default: 90
        // degrees away, a frame of 0.02 seconds turns 0.9 degrees.
        m_Angle += (m_DefaultAngle - m_Angle) * seconds * ReturnFractionPerSecond;
        RotateTo(m_Angle);
    }
}

void HbDragRotationInUI::Click()
{
    m_Drag = true;
    // Takes the yaw from the object, because Drag turns the object without updating m_Angle.
    m_Angle = Object().Euler().y;
    m_DownPosition = m_LastPosition = Pointer();
    m_DragStartTime = Now();
    m_DragDurationTime = 0;
}

void HbDragRotationInUI::Drag()
{
    const glm::vec2 step = Pointer() - m_LastPosition;
    const bool isFast = glm::length(step) > FastPixelsPerFrame;
    // Restarts the flick's clock when the pointer becomes fast, so that a long, slow drag can
    // still end in a flick.
    if (isFast && !m_bSpeedyDragStart)
        m_DragStartTime = Now();
    m_bSpeedyDragStart = isFast;

    const float draggedPixels = Pointer().x - m_DownPosition.x;
    // Must come before the check for a reversal, because Click reads the new yaw as its base.
    // Dragging 100 pixels to the right turns the model by -50 degrees from m_Angle.
    RotateTo(m_Angle - draggedPixels * DegreesPerPixel);
    // If the direction has reversed, a new drag starts.
    if (draggedPixels > 0 ? step.x < 0 : step.x > 0)
        Click();
    m_LastPosition = Pointer();
}

void HbDragRotationInUI::DragEnd()
{
    m_Drag = m_bSpeedyDragStart = false;
    const float draggedPixels = Pointer().x - m_DownPosition.x;
    const bool isFlick = Now() - m_DragStartTime <= MaxFlickSeconds;
    // 150 pixels give 15 degrees per frame, and anything beyond 200 pixels gives 20. The distance
    // counts from the last reversal, since Click moves m_DownPosition.
    m_Inc =
        isFlick ? std::clamp(draggedPixels * FlickSpeedPerPixel, -MaxFlickSpeed, MaxFlickSpeed) : 0;
    m_Angle -= draggedPixels * DegreesPerPixel;
    RotateTo(m_Angle);
    m_DragDurationTime = 0;
}

void HbDragRotationInUI::Reset(std::optional<float> angle)
{
    m_Angle = angle.value_or(m_StartAngle);
    RotateTo(m_Angle);
    if (m_Draging)
    {
        // Makes the dragged distance zero, so that DragEnd ends the drag without turning the model
        // away from the angle just set.
        m_DownPosition = Pointer();
        DragEnd();
    }
    m_Inc = 0;
}

void HbDragRotationInUI::OFFDrag()
{
    m_Drag = false;
    m_DragDurationTime = 0;
    m_Inc = 0;
    // Continues from the stand's yaw, so that the next automatic rotation doesn't jump back to the
    // angle from before the drag.
    m_Angle = m_Target->Euler().y;
}

void HbDragRotationInUI::RotateTo(float angle)
{
    SetAngle(angle);
    SetStandAngle(angle);
}

void HbDragRotationInUI::SetAngle(std::optional<float> angle)
{
    // Clears the object's pitch and roll, whereas SetStandAngle keeps those of the stand.
    Object().SetEuler({0, angle.value_or(m_Angle), 0});
}

void HbDragRotationInUI::SetStandAngle(std::optional<float> angle)
{
    glm::vec3 angles = m_Target->Euler();
    angles.y = angle.value_or(m_Angle);
    m_Target->SetEuler(angles);
}
}    // namespace game
