// A component that also derives from this hears the touches of its own object, which needs a
// TouchArea or a TouchBox. Nothing is passed up the tree. A disabled component hears nothing, but
// for the end of a press that it heard begin.
//
// One finger gives: OnPress(true), OnDragStart, OnDrag ..., OnDragEnd, OnPress(false), OnClick.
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

    // A finger slides on or off, wherever it was pressed. One that is lifted over an object that it
    // slid onto leaves it, too.
    virtual void OnDragOver() {}
    virtual void OnDragOut() {}
    virtual void OnReleasedOver() {}    // wherever it was pressed

    virtual void OnWheel(float notches) {}       // positive: away from the player
    virtual void OnSelect(bool isSelected) {}    // the object that was pressed last is selected

protected:
    ~TouchListener() = default;
};
}    // namespace engine
