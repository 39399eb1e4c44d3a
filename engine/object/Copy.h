// Copies the fields of a single component. To copy whole trees, use Instantiate (SceneObject.h).
#pragma once

#include "engine/object/Component.h"

namespace engine
{
// Copies all fields named in DESCRIBE between two components of the same class. References to
// originals in `copies` are redirected to their copies.
void CopyFields(const Component& source, Component& copy, const CopyMap& copies = {});
}    // namespace engine
