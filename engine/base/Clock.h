// The game's clock. Normally it advances by real time; tests and headless races advance it in fixed
// frames, so that a race runs at full speed and is reproducible bit for bit.
#pragma once

#include <cstdint>

namespace engine
{
class Clock
{
public:
    static constexpr float StandardStep = 0.02f;
    // Slow frames slow the game down instead of piling up physics steps.
    static constexpr int MaxStepsPerFrame = 5;
    static constexpr double MaxFrameTime = 0.1;

    // Scaled time since the start, and the scaled length of this frame, in seconds.
    double GameTime() const { return m_GameTime; }
    float FrameTime() const { return m_FrameTime; }
    // Frames of 1/60 s may add up to slightly less than whole seconds. Add this to the time before
    // you compare it with a deadline.
    static constexpr double RoundingTolerance = 1e-6;

    // Never scaled or paused.
    double RealTime() const { return m_RealTime; }
    float UnscaledFrameTime() const { return m_UnscaledFrameTime; }

    // The fixed step during physics (hooks, contacts, routines resumed after a step), the frame
    // time otherwise.
    float StepTime() const { return m_InPhysics ? m_Step : m_FrameTime; }
    bool IsInPhysicsStep() const { return m_InPhysics; }

    float PhysicsStep() const { return m_Step; }
    void SetPhysicsStep(float seconds) { m_Step = seconds; }
    int64_t StepCount() const { return m_StepCount; }
    int64_t FrameCount() const { return m_Frames; }

    // 0 pauses the game: no physics steps run, and game time stops.
    float TimeScale() const { return m_Scale; }
    void SetTimeScale(float scale) { m_Scale = scale > 0 ? scale : 0; }

    // How far to interpolate between the last two physics steps when drawing, 0 to 1.
    float StepFraction() const;

    // Called by World::RunFrame.
    void BeginFrame(double realSeconds);
    bool BeginPhysicsStep();    // false when no step is due
    void EndPhysicsStep() { m_InPhysics = false; }

private:
    double m_GameTime = 0;
    double m_RealTime = 0;
    double m_UnsimulatedTime = 0;
    float m_FrameTime = 0;
    float m_UnscaledFrameTime = 0;
    float m_Scale = 1;
    float m_Step = StandardStep;
    int64_t m_Frames = 0;
    int64_t m_StepCount = 0;
    bool m_InPhysics = false;
};
}    // namespace engine
