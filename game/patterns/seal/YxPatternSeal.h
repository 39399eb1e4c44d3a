// Locks a car's item slots. Guards don't prevent this, and only the seal item can end it early.
#pragma once

#include "game/patterns/families/YxPatternItemInterrupt.h"

namespace game
{
class YxItemSeal;

class YxPatternSeal : public YxPatternItemInterrupt
{
    COMPONENT(YxPatternSeal, YxPatternItemInterrupt)

public:
    // Returns null if the car is already sealed.
    static YxPatternSeal* Spawn(const Prefab& prefab, YxVehicleBase& target, YxVehicleBase* user,
                                YxItemSeal& item);

protected:
    void Begin() override;
    engine::Routine ACTIVATE_BEFORE_STATE() override;
    engine::Routine ACTIVATE_STATE() override;
    engine::Routine DISAPEAR_STATE() override;

private:
    enum Clip : size_t
    {
        Intro,
        Held,
        Outro
    };
    // Returns the seconds until just before the clip ends.
    float Play(Clip clip, float fadeSeconds = 0);

    std::vector<std::string> m_ArrayAnimation;    // indexed by Clip
    float m_SealTime = 5;                         // seconds, copied from the item
};
}    // namespace game
