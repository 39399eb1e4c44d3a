// What a tween does with its target. The tween itself knows only of time.
#pragma once

namespace engine
{
class Motion
{
public:
    virtual ~Motion() = default;

    // Reads where the target is, and works out the way from there.
    virtual void Begin() = 0;
    // Puts the target at a share of the way, which an ease may take beyond 0 and 1. An incremental
    // loop has gone the whole way `roundsAdded` times before.
    virtual void Show(float share, int roundsAdded) = 0;
    // Jumps back to the start, passing nothing on the way.
    virtual void Rewind() { Show(0, 0); }
    // The next Begin reads anew.
    virtual void ForgetStart() {}
    // The tween was killed.
    virtual void End() {}
    // The length of the way, for tweens that go by speed.
    virtual float Distance() const { return 1; }

    bool isRelative = false;
    bool isSnapped = false;
    bool isFrom = false;    // from the given value to where the target is
};
}    // namespace engine
