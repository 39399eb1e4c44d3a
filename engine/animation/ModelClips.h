// The clips that a glTF model brings with it. A model that has some gets a ClipPlayer on its root.
#pragma once

#include "engine/animation/Clip.h"
#include "engine/render/files/GltfFile.h"

#include <optional>

namespace engine
{
// None, with one line in the log, for damaged ones.
std::optional<std::vector<Clip>> ReadModelClips(const GltfFile& file);
}    // namespace engine
