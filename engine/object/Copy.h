// Copies the fields of a single component. SceneObject.h copies whole trees.
#pragma once

#include "engine/object/Component.h"

namespace engine
{
// Copies all listed fields between two components of the same class. References to originals in
// `copies` are redirected to their copies.
void CopyFields(const Component& source, Component& copy, const CopyMap& copies = {});
}    // namespace engine
