// Pictures as the web has them.
#pragma once

#include "engine/render/Texture.h"

namespace engine
{
// JPEG or PNG, told apart by their first bytes. None, after a line that names the place, for a
// picture that is damaged or too large.
std::shared_ptr<Texture> ReadPicture(std::string_view file, std::string_view place);
}    // namespace engine
