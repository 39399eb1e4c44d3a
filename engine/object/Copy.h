// What copying does to one component. SceneObject.h has the copies of whole trees.
#pragma once

#include "engine/object/Component.h"

namespace engine
{
// All listed fields, between components of one class. References to what the map has a copy of lead
// to that copy.
void CopyFields(const Component& source, Component& copy, const CopyMap& copies = {});
}    // namespace engine
