// Writes a scene in the game's file format.
#pragma once

#include "tools/track/TrackScene.h"

namespace track
{
// One line per object and component. Mesh colliders get their triangles from the models, unless
// `withTriangles` writes them here, too.
std::string WriteScene(const TrackScene& scene, bool withTriangles = false);
}    // namespace track
