#include "game/presentation/camera/CameraStates.h"

#include "engine/math/Random.h"
#include "engine/object/World.h"
#include "game/context/HbIngameOptions.h"
#include "game/data/YxInGameDB.h"
#include "game/presentation/camera/YxVehicleCamera.h"

namespace game
{
DESCRIBE(CameraStates, Vibrate)

glm::vec3 RandomShift(const glm::vec3& least, const glm::vec3& most)
{
    static engine::Random random;
    const float x = random.Range(least.x, most.x);
    const float y = random.Range(least.y, most.y);
    return {x, y, random.Range(least.z, most.z)};
}

// A spin hides all else but what carries the car.
void CameraStates::SetVehicleState(eVehicleState state)
{
    using enum eVehicleState;
    if (state == END)
        return;
    if (state == SPIN)
        m_vehicleStateList.clear();
    const bool isStrong = state == SPIN || state == BOOST || state == DRAGON ||
                          state == SON_CLOUD || state == LUBU_RUSH;
    if (IsContainsVehicleState(state) || (!isStrong && IsContainsVehicleState(SPIN)))
        return;
    m_vehicleStateList.push_back(state);
    Vibration(state);
}

void CameraStates::ReleaseVehicleState(eVehicleState state)
{
    if (state == eVehicleState::END)
    {
        m_vehicleStateList.clear();
        SetVehicleState(eVehicleState::NORMAL);
        return;
    }
    const bool wasThere = std::erase(m_vehicleStateList, state) > 0;
    const CameraOption& option = OptionOf(state);
    if (wasThere && option.rate > 0 && option.duration <= 0)
        StopVibration();
}

bool CameraStates::IsContainsVehicleState(eVehicleState state) const
{
    return std::ranges::find(m_vehicleStateList, state) != m_vehicleStateList.end();
}

// --- vibration ---

// The table has a row for each state, and the same again for the difficult controls.
void CameraStates::SetCameraOption()
{
    const bool isDifficult = HbIngameOptions::IsDifficult();
    const bool isUsed = HbIngameOptions::CheckUseCameraOption();
    const YxInGameDB& tables = YxInGameDB::Instance();
    m_dicCameraOption = {};
    constexpr int States = static_cast<int>(eVehicleState::END);
    for (int state = 0; isUsed && state < States; ++state)
    {
        const auto read = [&, row = state + (isDifficult ? States : 0)](KEY_INGAMEDB key)
        { return tables.GetInGameDB(INGAME_DBTABLE::c_VehicleCameraOption, row, key).Float(); };
        using enum KEY_INGAMEDB;
        m_dicCameraOption[state] = {
            {read(f_VibrationMinX), read(f_VibrationMinY), read(f_VibrationMinZ)},
            {read(f_VibrationMaxX), read(f_VibrationMaxY), read(f_VibrationMaxZ)},
            read(f_VibrationDuration),
            read(f_VibrationRate)};
    }
}

void CameraStates::Vibration(eVehicleState state)
{
    const CameraOption& option = OptionOf(state);
    if (option.rate <= 0)
        return;
    m_Camera.Stop(&CameraStates::Vibrate);
    m_Camera.Start(&CameraStates::Vibrate, option);
}

void CameraStates::StopVibration()
{
    m_Camera.Stop(&CameraStates::Vibrate);
    m_vVibrationAddPosition = glm::vec3(0);
}

// Each swing aside is followed by its mirror image.
engine::Routine CameraStates::Vibrate(CameraOption option)
{
    const float step = engine::World::Get().Time().PhysicsStep();
    const float duration = option.duration > 0 ? option.duration : engine::Infinity;
    glm::vec3 target(0);
    bool isMirror = false;
    for (float elapsed = 0; elapsed < duration; elapsed += option.rate)
    {
        target = isMirror ? -target : RandomShift(option.least, option.most);
        isMirror = !isMirror;
        for (float swing = 0; swing < option.rate; swing += step)
        {
            m_vVibrationAddPosition = engine::Lerp(m_vVibrationAddPosition, target, 5 * step);
            co_await engine::PhysicsStep();
        }
    }
    m_vVibrationAddPosition = glm::vec3(0);
}
}    // namespace game
