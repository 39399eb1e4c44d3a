// Bonuses that passive skills can give a car. The car's boosters, items and skills use some of
// them, but so far, no skill sets any.
#pragma once

#include <array>

namespace game
{
// Speed bonuses are in km/h.
struct skillVariables
{
    float m_fPowerMoveAffectRatio = 1;
    float m_fMulNitroOil = 2;
    float m_fFastNitroSpeedUpBonus = 0;
    float m_fGuardNitroPossibility = 0;     // percent
    bool m_bGuardNitroCondition = false;    // true while UseGuardNitro uses a guard item
    float m_fLimitlessBoosterBonus = 0;

    int m_iPrevLap = 100;
    bool m_bRecoverGaugeLap1 = false;
    bool m_bRecoverGaugeLap2 = false;
    bool m_bRecoverGaugeLap3 = false;
    float m_fRecoverGaugeLap1Ratio = 0;
    float m_fRecoverGaugeLap2Ratio = 0;
    float m_fRecoverGaugeLap3Ratio = 0;

    float m_fFastStreamRatio = 0;
    float m_fStartBoosterSpeedUpBonus = 0;
    float m_fDriftBoosterSpeedUpBonus = 0;
    float m_fLastSpurtSpeedUpBonus = 0;

    // Two boosts from driver skills, in km/h and km/h per second.
    float m_fLastSpurt_Speed = 25;
    float m_fLastSpurt_Accel = 50;
    float m_fLapBooster_Speed = 25;
    float m_fLapBooster_Accel = 50;

    // Bonuses for laps 1 to 3. Never used.
    std::array<float, 3> m_fLapSpeedStatBonus{};
    std::array<float, 3> m_fLapAccelStatBonus{};
    std::array<float, 3> m_fLapPowerStatBonus{};
};
}    // namespace game
