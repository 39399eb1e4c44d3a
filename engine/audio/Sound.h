// A sound from a file. Short ones are decoded when they are loaded, music while it plays.
#pragma once

#include "engine/content/Asset.h"

#include <cstdint>
#include <vector>

namespace engine
{
class Sound : public Asset
{
public:
    float Length() const;    // seconds
    bool IsStreamed() const;

    static const AssetKind& Kind();
};
}    // namespace engine
