// What a tween does to its target. The tween itself only handles time.
#pragma once

namespace engine
{
class Motion
{
public:
    virtual ~Motion() = default;

    // Reads the target's current value. The motion starts there, or ends there if isFrom is set.
    virtual void Begin() = 0;
    // Moves the target to a fraction of the distance from start to end. Some eases make `fraction`
    // less than 0 or more than 1. In an incremental loop, adds the whole distance `roundsAdded`
    // times.
    virtual void Apply(float fraction, int roundsAdded) = 0;
    // Jumps back to the start, reporting no waypoints.
    virtual void Rewind() { Apply(0, 0); }
    // Called by Tween::RestartFromHere, before the next Begin.
    virtual void ForgetStart() {}
    // Called when the tween is killed.
    virtual void End() {}
    // The distance from start to end, for tweens with a speed instead of a duration.
    virtual float Distance() const { return 1; }

    bool isRelative = false;
    bool isSnapped = false;
    bool isFrom = false;    // runs from the given value to the current one
};
}    // namespace engine
