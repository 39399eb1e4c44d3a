// Reads the clips of a glTF model. Models with clips get a ClipPlayer on their root.
#pragma once

#include "engine/animation/Clip.h"
#include "engine/render/files/GltfFile.h"

#include <optional>

namespace engine
{
// Logs and returns null if the clips are damaged.
std::optional<std::vector<Clip>> ReadModelClips(const GltfFile& file);
}    // namespace engine
