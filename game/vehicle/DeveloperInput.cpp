// Keys and checks for developers. Races don't use them; to try them, call them from the local car's
// Frame.
#include "game/vehicle/DriverInput.h"

#include "engine/input/Input.h"
#include "engine/physics/RigidBody.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/vehicle/YxVehicleRemoteController.h"
#include "game/vehicle/items/CarSkills.h"

namespace game
{
using engine::Key;

// Gives the local car boosters, items, the character skill and a reset by keyboard, as far as the
// race mode allows them.
void DriverInput::UpdateInput()
{
    const engine::Input& input = engine::Input::Get();
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    // The lines below use master without another test, so a missing one has to end here.
    if (!m_Car.m_Drive->m_EnableInputAll || !master || !master->IsOnGame())
        return;
    // X has two meanings: the booster in a speed race, and the second item slot where items are in
    // use.
    if (master->IsSpeedMode() && input.WasPressed(Key::X))
        OnBoosterPress(true);
    if (master->NeedRaceItemSystem())
    {
        if (input.WasPressed(Key::Z))
            m_Car.m_Slots.UseItem(0, false);
        if (input.WasPressed(Key::X))
            m_Car.m_Slots.UseItem(1, false);
        if (input.WasPressed(Key::A) && m_Car.m_CharSkill)
            m_Car.m_CharSkill->EVENT_USE_SKILL(0);
    }
    if (input.WasPressed(Key::R) && !m_Car.m_Stops->m_OnStopState)
        m_Car.m_Respawn.ForceReset();
}

void DriverInput::UpdateDriftInput()
{
    const engine::Input& input = engine::Input::Get();
    RaceHud& pad = YxGameGlobals::Hud();
    // This button is only pressed, while the two direction buttons below are also let go when
    // their key is released.
    if (input.WasPressed(Key::C))
        pad.SetDrift(DriftControlType::Drift, true);
    for (const auto& [key, button] : {std::pair(Key::Comma, DriftControlType::Left),
                                      std::pair(Key::Period, DriftControlType::Right)})
    {
        if (input.WasPressed(key))
            pad.SetDrift(button, true);
        if (input.WasReleased(key))
            pad.SetDrift(button, false);
    }
}

// Resets a car that accelerates but stays below the check speed for longer than the allowed time.
void DriverInput::UpdateCheckStuck(bool isAccelerating)
{
    if (m_Car.m_Chassis.Body().IsKinematic())
        return;
    // Leaves out the states in which a slow car is expected, such as a stop, a slowdown or the
    // side brake.
    const bool shouldMove =
        isAccelerating && m_Car.m_Drive->m_OnDriving && !m_Car.m_Stops->m_OnStopState &&
        !m_Car.m_SlowDowns->m_OnSlowDownState && !m_Car.m_Chassis->m_EnableSideBreak;
    const bool isStuck =
        shouldMove && m_Car.m_Drive->m_CurrentSpeedPerHour < m_StuckCheckSpeedPerHour;
    // One frame at normal speed sets the time back to zero, so short slow moments don't add up.
    m_StuckAccumTime = isStuck ? m_StuckAccumTime + m_Car.m_Motion->m_UpdateDelta : 0;
    if (m_StuckAccumTime > m_StuckResetCheckTime)
    {
        // Cleared before the reset, so the car gets the full time again before the next one.
        m_StuckAccumTime = 0;
        m_Car.m_Respawn.ForceReset();
    }
}

// Hands the car to the player and ends once the steering has been left alone for half a second.
// Any steering starts that wait again: after 0.4 s idle, one touch means another full 0.5 s.
engine::Routine DriverInput::ControlManually()
{
    constexpr float MaxIdleTime = 0.5f;    // seconds
    if (m_bAutoModeLocal)
        m_Controller.ChangeLocal();
    for (float idleSeconds = 0; idleSeconds < MaxIdleTime;)
    {
        co_await engine::NextFrame();
        idleSeconds =
            m_Car.m_Drive.IsSteeringHeld() ? 0 : idleSeconds + m_Car.m_Motion->m_UpdateDelta;
    }
}
}    // namespace game
