// Derive a component from this to receive the touches of its own object, which needs a TouchArea or
// a TouchBox. Events aren't passed up the tree. A disabled component only receives the end of a
// press that it saw begin.
//
// The events of one touch, in order: OnPress(true), OnDragStart, OnDrag ..., OnDragEnd,
// OnPress(false), OnClick.
#pragma once

#include "engine/math/Math.h"

namespace engine
{
class TouchListener
{
public:
    virtual void OnPress(bool isPressed) {}
    virtual void OnDragStart() {}
    virtual void OnDrag(const glm::vec2& pixels) {}
    virtual void OnDragEnd() {}
    virtual void OnClick() {}    // released over the pressed object

    // Called when a touch slides onto or off the object, wherever it began. OnDragOut is also
    // called if a touch that slid onto the object is lifted there.
    virtual void OnDragOver() {}
    virtual void OnDragOut() {}
    virtual void OnReleasedOver() {}    // a touch was lifted over the object, wherever it began

    virtual void OnWheel(float notches) {}       // positive: away from the player
    virtual void OnSelect(bool isSelected) {}    // the last object pressed is selected

protected:
    ~TouchListener() = default;
};
}    // namespace engine
