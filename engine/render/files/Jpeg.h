// Decodes images of models and from the web.
#pragma once

#include "engine/render/Texture.h"

namespace engine
{
// Reads a JPEG or PNG. If the image is damaged or too large, logs `place` and returns null.
std::shared_ptr<Texture> ReadImage(std::string_view file, std::string_view place);
}    // namespace engine
