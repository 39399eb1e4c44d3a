// How a surface rubs and bounces. A file holds { "friction": 0.1, "bounce": 0 }.
#pragma once

#include "engine/content/Asset.h"
#include "engine/reflect/Describe.h"

namespace engine
{
class PhysicsMaterial : public Asset
{
    RECORD(PhysicsMaterial)

    // Of two surfaces that touch, the frictions are multiplied and the greater bounce counts.
    float friction = 1;
    float bounce = 0;

    static const AssetKind& Kind();
};
}    // namespace engine
