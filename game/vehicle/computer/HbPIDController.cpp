/*
 * Keeps the last ten errors with their timesteps and returns the weighted sum of the newest error,
 * the time integral and the latest rate of change.
 */
#include "game/vehicle/computer/HbPIDController.h"

namespace game
{
void HbPIDController::SetCoeff(float proportional, float integral, float derivative)
{
    m_CoefficientP = proportional;
    m_CoefficientI = integral;
    m_CoefficientD = derivative;
}

void HbPIDController::Record(float error, float timestep)
{
    // The oldest sample leaves first, so the integral covers at most ten steps.
    if (IsFull())
        m_Records.pop_front();
    m_Records.push_back({error, timestep});
}

float HbPIDController::GetOutput() const
{
    return m_CoefficientP * GetError() + m_CoefficientI * GetErrorIntegral() +
           m_CoefficientD * GetErrorDerivative();
}

float HbPIDController::GetErrorIntegral() const
{
    float sum = 0;
    for (const Sample& sample : m_Records)
        sum += sample.error * sample.timestep;
    return sum;
}

float HbPIDController::GetErrorDerivative() const
{
    constexpr float MinTimestep = 0.001f;
    constexpr float MaxDerivative = 999999;
    if (m_Records.size() < 2)
        return 0;
    // Errors of 2 and then 5, with a newest timestep of 0.1 s, give (5 - 2) / 0.1 = 30.
    const Sample& newest = m_Records.back();
    const Sample& before = m_Records[m_Records.size() - 2];
    return newest.timestep > MinTimestep ? (newest.error - before.error) / newest.timestep
                                         : MaxDerivative;
}
}    // namespace game
