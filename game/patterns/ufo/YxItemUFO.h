// Sends a saucer after each of its targets.
#pragma once

#include "game/items/ThrownItem.h"

namespace game
{
class YxItemUFO : public ThrownItem
{
    COMPONENT(YxItemUFO, ThrownItem)

public:
    // Called when the throw has ended. Spawns the saucer over its target.
    void Spawn(const SharedPatternInfo& info) override;

protected:
    struct Sounds
    {
        SOUND_FX use, fly;    // heard by the user
        SOUND_FX approach;    // heard by a target
    };
    virtual Sounds OwnSounds() const;

    Traits ThrowTraits() const override;
    void SpawnPatterns() override;
};

class YxItemUFOGold : public YxItemUFO
{
    COMPONENT(YxItemUFOGold, YxItemUFO)

protected:
    Sounds OwnSounds() const override;
};
}    // namespace game
