// Writes a scene as the game reads it.
#pragma once

#include "tools/track/TrackScene.h"

namespace track
{
// One line for each object and component. Road and fences get their triangles from their models,
// unless they are to be written too.
std::string WriteScene(const TrackScene& scene, bool withTriangles = false);
}    // namespace track
