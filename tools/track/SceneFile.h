// Writes a scene in the game's file format.
#pragma once

#include "tools/track/TrackScene.h"

namespace track
{
// Writes one line per object and component. Mesh colliders get their triangles from the models,
// unless `withTriangles` adds them to the scene as well.
std::string WriteScene(const TrackScene& scene, bool withTriangles = false);
}    // namespace track
