// The one clock of the game. ./play moves it by the system's time; tests and headless races move it
// themselves, so that a race runs as fast as it can and repeats bit for bit.
#pragma once

#include <cstdint>

namespace engine
{
class Clock
{
public:
    static constexpr float StandardStep = 0.02f;
    // A slow frame slows the game rather than choke it.
    static constexpr int MostStepsAFrame = 5;
    static constexpr double LongestFrame = 0.1;

    // Scaled time since the start, and what the present frame took of it.
    double GameTime() const { return m_GameTime; }
    float FrameTime() const { return m_FrameTime; }
    // Frames of 1/60 s add up to a hair less than whole seconds: add this to the time before you ask
    // whether a moment has come.
    static constexpr double Rounding = 1e-6;

    // Never scaled, never stopped.
    double RealTime() const { return m_RealTime; }
    float UnscaledFrameTime() const { return m_UnscaledFrameTime; }

    // The fixed step inside the physics phase (hooks, contacts, routines resumed after a step), the
    // frame time elsewhere.
    float StepTime() const { return m_InPhysics ? m_Step : m_FrameTime; }
    bool IsInPhysicsStep() const { return m_InPhysics; }

    float PhysicsStep() const { return m_Step; }
    void SetPhysicsStep(float seconds) { m_Step = seconds; }
    int64_t StepCount() const { return m_Steps; }
    int64_t FrameCount() const { return m_Frames; }

    // 0 pauses the game: no physics steps, game time stands still.
    float TimeScale() const { return m_Scale; }
    void SetTimeScale(float scale) { m_Scale = scale > 0 ? scale : 0; }

    // How far the present moment lies between the last two physics steps, 0 to 1: for drawing only.
    float ShareOfStep() const;

    // Used by the frame alone.
    void BeginFrame(double realSeconds);
    bool BeginPhysicsStep();    // false when no step is due
    void EndPhysicsStep() { m_InPhysics = false; }

private:
    double m_GameTime = 0;
    double m_RealTime = 0;
    double m_PhysicsDue = 0;    // game time not yet simulated
    float m_FrameTime = 0;
    float m_UnscaledFrameTime = 0;
    float m_Scale = 1;
    float m_Step = StandardStep;
    int64_t m_Frames = 0;
    int64_t m_Steps = 0;
    bool m_InPhysics = false;
};
}    // namespace engine
