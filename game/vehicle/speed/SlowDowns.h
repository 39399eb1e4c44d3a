// Slows the car for a time or inside slow zones. Also contains the sideways dash, which races don't
// use.
#pragma once

#include "game/vehicle/Boost.h"
#include "game/vehicle/VehicleTopic.h"

namespace game
{
DESCRIBED_ENUM(SIDEDASHKEY, LEFT, RIGHT, NONE)

struct SlowDownsState
{
    bool m_OnSlowDownState = false;
    float m_CurrentMaxSpeedDecreaseZone = 0;    // never read
    SIDEDASHKEY m_SideDashKeyClicked = SIDEDASHKEY::NONE;
};

class SlowDowns : public VehicleTopic<SlowDownsState>
{
    GROUP(SlowDowns)

public:
    using VehicleTopic::VehicleTopic;

    void StartSlowDown(const SlowDownParameter& request, bool bBeforeCancel);
    void CancelSlowDown();
    engine::Routine CommandSlowDown(SlowDownParameter request);

    void StartSlowDownZone(const SlowDownParameter& request, bool bBeforeCancel);
    void CoroutineSlowDownZone(const SlowDownParameter& request)
    {
        StartSlowDownZone(request, false);
    }
    void CancelSlowDownZone();
    engine::Routine CommandSlowDownZone(SlowDownParameter request);

    void SlowInstant(float fraction);

    void ItemSlowEffectClear(float seconds);
    engine::Routine CoroutineItemSlowEffectClear(float seconds);

    engine::Routine CommandSideDash(bool toRight);
    // Remembers a tap, to detect a double tap.
    engine::Routine CheckSideDashInput(SIDEDASHKEY key);

    // --- for the car and its other VehicleTopics ---
    void Reset() { m_OnSlowDownState = false; }
    void SideDashHitSlowDown() { SlowInstant(m_SideDashHitSlowDownPercent); }

private:
    float m_SideDashVelocityPerHour = 70;
    float m_SideDashHitSlowDownPercent = 0.5f;
    float m_SideDashDoubleClickDuration = 0.25f;
    float m_SideDashCoolTime = 0.8f;
    float m_SideDashLockCameraTime = 0.5f;
    float m_SideDashEffectEmitTime = 0.5f;
    float m_SideDashSlowDownPercent = 0;
    float m_SideDashStiffness = 0;
    double m_SideDashLastTime = 0;
};
}    // namespace game
