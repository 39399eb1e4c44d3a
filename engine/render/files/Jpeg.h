// Decodes images that come from models or the web.
#pragma once

#include "engine/render/Texture.h"

namespace engine
{
// Reads a JPEG or PNG. If the image is damaged or too large, logs a warning that names
// `logLocation`, and returns null.
std::shared_ptr<Texture> ReadImage(std::string_view file, std::string_view logLocation);
}    // namespace engine
