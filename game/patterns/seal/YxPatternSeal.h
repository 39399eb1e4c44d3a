// The lock on a car, which can't use its items meanwhile. No guard keeps it off, and only its item
// can cancel it.
#pragma once

#include "game/patterns/families/YxPatternItemInterrupt.h"

namespace game
{
class YxItemSeal;

class YxPatternSeal : public YxPatternItemInterrupt
{
    COMPONENT(YxPatternSeal, YxPatternItemInterrupt)

public:
    // None on a car that is sealed already.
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
    float Play(Clip clip, float fadeSeconds = 0);    // gives the time until its last moment

    std::vector<std::string> m_ArrayAnimation;    // by Clip
    float m_SealTime = 5;                         // seconds; its item's
};
}    // namespace game
