/*
 * Animates the demonstration scene. Each frame the kart's speed is added up into the distance
 * driven, and its place, heading, wheels, driver pose and engine pitch follow from that distance
 * and speed. The camera works out its place in the target's own space, so it turns with the kart
 * through the bend.
 */
#include "game/app/Demo.h"

#include "engine/input/Input.h"

namespace game
{
DESCRIBE(DemoKart, m_Start, m_End, m_Side, m_Speed, m_TopSpeed, m_Acceleration, m_WheelRadius,
         m_Wheels, m_Driver, m_Engine)
DESCRIBE(DemoCamera, m_Target, m_Angle, m_Height, m_Distance, m_LookHeight, m_Turn)

// The road is straight for a while and then bends to the left.
static constexpr float BendFrom = 80;
static constexpr float BendRadius = 115;

void DemoKart::Frame(float seconds)
{
    // A speed of 0 marks the first frame, so the kart takes its start speed there and again each
    // time it passes m_End.
    if (m_SpeedNow == 0 || m_Start + m_Driven > m_End)
    {
        m_Driven = 0;
        m_SpeedNow = m_Speed;
    }
    m_SpeedNow = engine::MoveTowards(m_SpeedNow, m_TopSpeed, m_Acceleration * seconds);
    m_Driven += m_SpeedNow * seconds;

    const float along = m_Start + m_Driven;
    // Radians round the bend, 0 on the straight. At 190 metres this is (190 - 80) / 115, about
    // 0.96 or 55 degrees.
    const float bend = std::max(along - BendFrom, 0.0f) / BendRadius;
    const glm::vec3 centre(-BendRadius, 0, BendFrom);
    const glm::vec3 outward(std::cos(bend), 0, std::sin(bend));
    Object().SetPosition(centre + outward * (BendRadius + m_Side) +
                         engine::Forward * std::min(along - BendFrom, 0.0f));
    Object().SetEuler({0, -glm::degrees(bend), 0});

    m_WheelTurn =
        std::fmod(m_WheelTurn + glm::degrees(m_SpeedNow * seconds / m_WheelRadius), 360.0f);
    for (const engine::Handle<engine::SceneObject>& wheel : m_Wheels)
        if (wheel)
            wheel->SetLocalEuler({m_WheelTurn, 0, 0});
    if (m_Driver)
        m_Driver->CrossFade(bend > 0 ? "CorneringL" : "DrivingNormal");
    // The pitch rises from 1.0 at 12 of 30 metres a second to 1.6 at top speed.
    if (m_Engine)
        m_Engine->SetPitch(0.6f + m_SpeedNow / m_TopSpeed);
}

void DemoCamera::LateFrame(float seconds)
{
    if (!m_Target)
        return;
    const engine::Input& input = engine::Input::Get();
    const auto pull = [&](engine::Key less, engine::Key more)
    { return float(input.IsHeld(more)) - float(input.IsHeld(less)); };
    const float steered = pull(engine::Key::Left, engine::Key::Right) * 90;
    // Holding both keys cancels to 0, so m_Turn takes over as if nobody steered.
    m_Angle += (steered != 0 ? steered : m_Turn) * seconds;
    m_Height = engine::Clamp(m_Height + pull(engine::Key::Down, engine::Key::Up) * 2 * seconds,
                             0.3f, 6.0f);

    const float turn = glm::radians(m_Angle);
    const glm::vec3 beside(-std::sin(turn) * m_Distance, m_Height, -std::cos(turn) * m_Distance);
    Object().SetPosition(m_Target->PointToWorld(beside));
    Object().LookAt(m_Target->PointToWorld({0, m_LookHeight, 0}));
}
}    // namespace game
