// Friction and bounce of a surface. A file contains { "friction": 0.1, "bounce": 0 }.
#pragma once

#include "engine/content/Asset.h"
#include "engine/reflect/Describe.h"

namespace engine
{
class PhysicsMaterial : public Asset
{
    RECORD(PhysicsMaterial)

    // When two surfaces touch, their frictions are multiplied, and the higher bounce applies.
    float friction = 1;
    float bounce = 0;

    static const AssetKind& Kind();
};
}    // namespace engine
