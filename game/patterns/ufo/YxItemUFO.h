// Sends a saucer after each of its targets.
#pragma once

#include "game/items/ThrownItem.h"

namespace game
{
class YxItemUFO : public ThrownItem
{
    COMPONENT(YxItemUFO, ThrownItem)

public:
    void Spawn(const SharedPatternInfo& info) override;    // over the target of that carrier

protected:
    struct Sounds
    {
        SOUND_FX use, fly;    // for the user
        SOUND_FX coming;      // for a target
    };
    virtual Sounds OwnSounds() const;

    Manner ThrowManner() const override;
    void SpawnPatterns() override;
};

class YxItemUFOGold : public YxItemUFO
{
    COMPONENT(YxItemUFOGold, YxItemUFO)

protected:
    Sounds OwnSounds() const override;
};
}    // namespace game
