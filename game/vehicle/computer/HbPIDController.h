// A PID controller: computes a correction from the current error, the integral of the last ten
// errors, and the error's rate of change.
#pragma once

#include <deque>

namespace game
{
class HbPIDController
{
public:
    static constexpr std::size_t ms_ConstNumberOfErrorSlot = 10;

    void SetCoeff(float proportional, float integral, float derivative);
    void Record(float error, float timestep);
    void Clear() { m_Records.clear(); }
    bool IsFull() const { return m_Records.size() == ms_ConstNumberOfErrorSlot; }
    float GetOutput() const;

private:
    struct Sample
    {
        float error, timestep;
    };

    float GetError() const { return m_Records.empty() ? 0 : m_Records.back().error; }
    float GetErrorIntegral() const;
    float GetErrorDerivative() const;

    float m_CoefficientP = 1;
    float m_CoefficientI = 1;
    float m_CoefficientD = 1;
    std::deque<Sample> m_Records;    // oldest first
};
}    // namespace game
