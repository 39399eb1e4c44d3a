// Images from the web.
#pragma once

#include "engine/render/Texture.h"

namespace engine
{
// Reads a JPEG or PNG, whichever it is. Null, and logged with `place`, if the image is damaged or
// too large.
std::shared_ptr<Texture> ReadPicture(std::string_view file, std::string_view place);
}    // namespace engine
