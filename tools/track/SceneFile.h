// Writes a scene as the game reads it.
#pragma once

#include "tools/track/TrackScene.h"

namespace track
{
// One line for each object and component.
std::string WriteScene(const TrackScene& scene);
}    // namespace track
