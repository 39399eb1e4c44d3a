// A ribbon behind a moving object.
#pragma once

#include "engine/object/World.h"

namespace engine
{
class Trail : public Component
{
    COMPONENT(Trail, Component)

public:
    void SetDrawing(bool draws);    // off, what is there fades out by itself
    bool IsDrawing() const;
    void Clear();

    float Duration() const;    // seconds until a stretch is gone
    void SetDuration(float seconds);
    float LeastStep() const;    // metres between two points
    void SetLeastStep(float metres);
    int EndCaps() const;    // corners that round off each end
    void SetEndCaps(int corners);
};
}    // namespace engine
