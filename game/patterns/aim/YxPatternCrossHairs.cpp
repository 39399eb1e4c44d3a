/*
 * Moves a reticle each frame according to its state: it drifts to a point ahead of the local car,
 * or closes in on a target until it is near enough to lock on. State changes go through
 * SetNextState(), which also clears old targets and switches the sprites. Positions are kept as
 * fractions of the screen and scaled to its size when the object is placed.
 */
#include "game/patterns/aim/YxPatternCrossHairs.h"

#include "engine/render/Camera.h"
#include "engine/widget/InterfaceRoot.h"
#include "game/context/YxGameGlobals.h"
#include "game/patterns/Steps.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxPatternCrossHairs, m_DefaultCrossHairsDistance, m_UISpriteTargeting, m_UISpriteWaiting)

void YxPatternCrossHairs::SetNextState(State state)
{
    const State before = std::exchange(m_eState, state);
    if (state == before)
        return;
    if (before == State::LOCK_ON)
        m_TargetVehicle = nullptr;
    if (state == State::DISABLE || state == State::IDLE)
        m_TargetPrevious = nullptr;
    if (state != State::DISABLE)
        MoveToward(RestPoint(), 1);
    ShowSprites();
}

void YxPatternCrossHairs::LateFrame(float seconds)
{
    constexpr float IdleFraction = 0.3f;    // fraction of the remaining distance covered per frame
    constexpr float ChaseFraction = 0.5f;
    if (m_eState == State::DISABLE)
        return;
    if (m_eState == State::IDLE)
    {
        MoveToward(RestPoint(), IdleFraction);
        if (m_TargetObject)
            SetNextState(State::RUN_AFTER);
        return;
    }
    if (!m_TargetObject)
        return SetNextState(State::IDLE);

    const glm::vec2 target = ToScreen(m_TargetObject->Position());
    MoveToward(target, ChaseFraction);
    m_TargetPrevious = m_TargetObject;
    // Tested after the move. With a still target 0.2 away, the gap halves to 0.1, 0.05, 0.025,
    // 0.0125 and 0.00625, so the lock comes in the fifth frame.
    if (glm::distance(target, m_CurrentCrossHairsPos) < m_ConstLockonPixelDistance)
        SetNextState(State::LOCK_ON);
}

glm::vec2 YxPatternCrossHairs::RestPoint() const
{
    const YxVehicleBase* const car = YxGameGlobals::GetVehicleLOCAL();
    // With no car, or no camera in ToScreen(), the current position is returned, so the reticle
    // stays where it is.
    return car ? ToScreen(car->BodyPosition() +
                          car->Object().ForwardDirection() * m_DefaultCrossHairsDistance)
               : m_CurrentCrossHairsPos;
}

glm::vec2 YxPatternCrossHairs::ToScreen(const glm::vec3& point) const
{
    const engine::Camera* const camera = YxGameGlobals::Camera().VehicleCamera();
    return camera ? glm::vec2(camera->WorldToViewport(point)) : m_CurrentCrossHairsPos;
}

void YxPatternCrossHairs::MoveToward(const glm::vec2& point, float fraction)
{
    m_CurrentCrossHairsPos += (point - m_CurrentCrossHairsPos) * fraction;
    Object().SetLocalPosition(
        {m_CurrentCrossHairsPos * engine::InterfaceRoot::ScreenSizeFor(Object()), 0});
}

void YxPatternCrossHairs::ShowSprites() const
{
    SwitchEffect(m_UISpriteWaiting, m_eState == State::IDLE);
    // Relies on the order of State: RUN_AFTER and LOCK_ON both show this sprite.
    SwitchEffect(m_UISpriteTargeting, m_eState >= State::RUN_AFTER);
}
}    // namespace game
