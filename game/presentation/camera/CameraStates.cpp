/*
 * Keeps the list of states the followed car is in, each at most once and in the order they were
 * entered. Entering a state starts its camera option and vibration, and leaving it removes it from
 * the list and stops a vibration that has no end of its own. The options exist only after
 * SetCameraOption has read them; until then states are still recorded, but nothing starts or
 * vibrates for them. All vibrations share one routine, Vibrate, which writes its result to
 * m_vVibrationAddPosition at each physics step.
 */
#include "game/presentation/camera/CameraStates.h"

#include "engine/math/Random.h"
#include "engine/object/World.h"
#include "game/context/HbIngameOptions.h"
#include "game/presentation/camera/YxVehicleCamera.h"

namespace game
{
DESCRIBE(CameraStates, Vibrate)

glm::vec3 RandomShift(const glm::vec3& min, const glm::vec3& max)
{
    static engine::Random random;
    // Separate statements fix the order of the draws as x, y, z, which the arguments of a function
    // call wouldn't.
    const float x = random.Range(min.x, max.x);
    const float y = random.Range(min.y, max.y);
    return {x, y, random.Range(min.z, max.z)};
}

// A spin ends all other states. While it lasts, only boosts and rushes can be added.
void CameraStates::SetVehicleState(eVehicleState state)
{
    using enum eVehicleState;
    if (state == END)
        return;
    // This comes before the duplicate check below, so a second spin during a spin isn't ignored:
    // it restarts the option and the vibration.
    if (state == SPIN)
        LeaveAll();
    const bool isAllowedInSpin = state == SPIN || state == BOOST || state == DRAGON ||
                                 state == SON_CLOUD || state == LUBU_RUSH;
    if (IsContainsVehicleState(state) || (!isAllowedInSpin && IsContainsVehicleState(SPIN)))
        return;
    m_vehicleStateList.push_back(state);
    if (CameraOption* const option = GetCameraOption(state))
        option->Start();
    Vibration(state);
}

void CameraStates::ReleaseVehicleState(eVehicleState state)
{
    if (state == eVehicleState::END)
    {
        // The list must be empty first, because a spin still in it would make SetVehicleState
        // refuse NORMAL.
        LeaveAll();
        SetVehicleState(eVehicleState::NORMAL);
        return;
    }
    if (!IsContainsVehicleState(state))
        return;
    Leave(state);
    for (const eVehicleState other : m_vehicleStateList)
        if (CameraOption* const option = GetCameraOption(other))
            option->ResetElapsedTime();
}

void CameraStates::Leave(eVehicleState state)
{
    std::erase(m_vehicleStateList, state);
    if (const CameraOption* const option = GetCameraOption(state);
        option && option->VibratesWithoutEnd())
        StopVibration();
}

void CameraStates::LeaveAll()
{
    // Leave takes the state by value, so erasing the element that it came from is harmless. Each
    // pass shortens the list, so the loop ends.
    while (!m_vehicleStateList.empty())
        Leave(m_vehicleStateList.back());
}

bool CameraStates::IsContainsVehicleState(eVehicleState state) const
{
    return std::ranges::find(m_vehicleStateList, state) != m_vehicleStateList.end();
}

// --- options ---

void CameraStates::SetCameraOption(bool bRefresh)
{
    m_bUseCameraOption = HbIngameOptions::CheckUseCameraOption();
    if (!m_bUseCameraOption)
        return;
    for (int each = 0; each < static_cast<int>(eVehicleState::END); ++each)
    {
        const auto state = static_cast<eVehicleState>(each);
        // Known options are updated in place, so pointers from GetCameraOption stay valid after a
        // refresh.
        if (CameraOption* const known = GetCameraOption(state))
            known->SetOptionValue(state);
        else
            m_dicCameraOption.emplace(state, state);
    }
    // Must follow the loop, because entering NORMAL starts its option and vibration from the
    // values just read.
    if (!bRefresh)
        ReleaseVehicleState(eVehicleState::END);
}

CameraOption* CameraStates::GetCameraOption(eVehicleState state)
{
    const auto found = m_dicCameraOption.find(state);
    return found == m_dicCameraOption.end() ? nullptr : &found->second;
}

// --- vibration ---

void CameraStates::Vibration(eVehicleState state)
{
    const CameraOption* const option = GetCameraOption(state);
    if (!m_bUseCameraOption || !option)
        return;
    using enum C_VEHICLECAMERAOPTION;
    const auto of = [option](C_VEHICLECAMERAOPTION column)
    { return option->GetOptionValue(column); };
    Vibration(of(f_VibrationRate), of(f_VibrationDuration),
              {of(f_VibrationMinX), of(f_VibrationMinY), of(f_VibrationMinZ)},
              {of(f_VibrationMaxX), of(f_VibrationMaxY), of(f_VibrationMaxZ)});
}

void CameraStates::Vibration(float rate, float duration, const glm::vec3& min, const glm::vec3& max)
{
    // With a rate of 0, Vibrate would loop forever without reaching its co_await, since neither of
    // its loops would advance.
    if (rate <= 0)
        return;
    m_Camera.Stop(&CameraStates::Vibrate);
    m_Camera.Start(&CameraStates::Vibrate, rate, duration > 0 ? duration : engine::Infinity, min,
                   max);
}

void CameraStates::StopVibration()
{
    m_Camera.Stop(&CameraStates::Vibrate);
    // A stopped routine never reaches its own last line, which clears the offset, so it is cleared
    // here.
    m_vVibrationAddPosition = glm::vec3(0);
}

// Each random swing is followed by its mirror image.
engine::Routine CameraStates::Vibrate(float rate, float duration, glm::vec3 min, glm::vec3 max)
{
    const float step = engine::World::Get().Time().PhysicsStep();
    glm::vec3 target(0);
    bool isMirror = false;
    // Swings are always completed: with a rate of 0.25 and a duration of 0.9, four swings start,
    // at 0, 0.25, 0.5 and 0.75, and the vibration lasts about 1 second.
    for (float elapsed = 0; elapsed < duration; elapsed += rate)
    {
        target = isMirror ? -target : RandomShift(min, max);
        isMirror = !isMirror;
        for (float swingSeconds = 0; swingSeconds < rate; swingSeconds += step)
        {
            // Covers a fixed share of the remaining gap, a tenth with a step of 0.02 s, so short
            // swings turn back before they reach the target.
            m_vVibrationAddPosition = engine::Lerp(m_vVibrationAddPosition, target, 5 * step);
            co_await engine::PhysicsStep();
        }
    }
    m_vVibrationAddPosition = glm::vec3(0);
}
}    // namespace game
