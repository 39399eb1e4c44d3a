// The two shields that count the attacks they block. A car can wear one of each.
#pragma once

#include "game/patterns/families/CountingShield.h"

namespace game
{
// Two thin types over CountingShield, which does the timing and counting. Each one only tells the
// base class which pair of EffectFlags members it uses and whether it flashes on other cars.
// Because the pairs differ, one kind of shield doesn't stop a car from getting the other.
class YxPatternGodShield : public CountingShield
{
    COMPONENT(YxPatternGodShield, CountingShield)

public:
    static YxPatternGodShield* Spawn(const Prefab& prefab, YxVehicleBase* car, float seconds,
                                     int blocks)
    {
        return SpawnOn<YxPatternGodShield>(car, prefab, seconds, blocks);
    }

protected:
    ShieldFields FieldsOnCar() const override
    {
        // The items test the first of these fields to skip cars that already wear this shield.
        return {&EffectFlags::m_OnItemEffectGodShield, &EffectFlags::m_ItemAffectedGodShield};
    }
    bool FlashesOnOtherCars() const override { return false; }
};

class HbPatternTeamShield : public CountingShield
{
    COMPONENT(HbPatternTeamShield, CountingShield)

public:
    static HbPatternTeamShield* Spawn(const Prefab& prefab, YxVehicleBase* car, float seconds,
                                      int blocks)
    {
        return SpawnOn<HbPatternTeamShield>(car, prefab, seconds, blocks);
    }

protected:
    ShieldFields FieldsOnCar() const override
    {
        return {&EffectFlags::m_OnItemEffectTeamShield, &EffectFlags::m_ItemAffectedTeamShield};
    }
    bool FlashesOnOtherCars() const override { return true; }
};
}    // namespace game
