/*
 * Receives the debug view's lines, so that physics needs no renderer.
 */
#pragma once

#include "engine/math/Math.h"

namespace engine
{
class DebugLines
{
public:
    virtual ~DebugLines() = default;
    virtual void Line(const glm::vec3& from, const glm::vec3& to, const Colour& colour) = 0;
};
}    // namespace engine
