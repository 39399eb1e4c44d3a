/*
 * Loads one state's row of camera settings and times the change to that state. Start begins the
 * delay, and IsPossibleTransform tells when it has passed. GetTransformRate uses a separate timer,
 * which advances only through UpdateElapsedTime.
 */
#include "game/presentation/camera/CameraOption.h"

#include "engine/object/World.h"
#include "game/context/HbIngameOptions.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/data/YxInGameDB.h"

namespace game
{
using Column = C_VEHICLECAMERAOPTION;

// Race time if there is a YxGM, otherwise the engine's real time.
static float Now()
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    return master ? master->GetRaceTime() : float(engine::World::Get().Time().RealTime());
}

// The table has one row per state, followed by as many rows for difficult controls.
void CameraOption::SetOptionValue(eVehicleState state)
{
    const int row = int(state) + (HbIngameOptions::IsDifficult() ? int(eVehicleState::END) : 0);
    // Skips the first two columns, i_Index and s_VehicleState, whose entries stay 0.
    for (int column = int(Column::f_PositionMinX); column < int(Column::END); ++column)
    {
        // The enumerator's name is the lookup key, so it must match the table's column name.
        const std::string key = engine::EnumName(Column(column));
        dicOptionValue[column] = YxInGameDB::Instance()
                                     .GetInGameDB(INGAME_DBTABLE::c_VehicleCameraOption, row, key)
                                     .Float();
    }
    ResetElapsedTime();
}

float CameraOption::GetOptionValue(Column column) const
{
    return dicOptionValue[static_cast<size_t>(column)];
}

bool CameraOption::VibratesWithoutEnd() const
{
    // A duration of 0 or less means no end, provided that the rate is positive.
    return GetOptionValue(Column::f_VibrationRate) > 0 &&
           GetOptionValue(Column::f_VibrationDuration) <= 0;
}

void CameraOption::Start()
{
    bPossibleTransform = false;
    fTransformStartTime = Now();
    ResetElapsedTime();
}

void CameraOption::UpdateElapsedTime()
{
    fElapsedTime += engine::World::Get().Time().FrameTime();
}

bool CameraOption::IsPossibleTransform()
{
    // Once true, the result stays true until the next Start.
    bPossibleTransform |= Now() >= fTransformStartTime + GetOptionValue(Column::f_TransformDelay);
    return bPossibleTransform;
}

float CameraOption::GetTransformRate() const
{
    const float duration = GetOptionValue(Column::f_TransformDuration);
    // After 0.5 s of a 2 s change the rate is 0.25. A duration of 0 completes the change at once
    // and avoids the division.
    return duration == 0 ? 1 : engine::Clamp(fElapsedTime / duration, 0.0f, 1.0f);
}
}    // namespace game
