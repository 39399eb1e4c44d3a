// The upgraded thunder: the world darkens, clouds gather over the car, and the bolt stops it.
#pragma once

#include "game/patterns/thunder/YxPatternThunder.h"

namespace game
{
// Checks the car's guards only when the bolt strikes, and plays to the end even if they block it.
class HbPatternThunderUpgrade : public Thunderbolt
{
    COMPONENT(HbPatternThunderUpgrade, Thunderbolt)

protected:
    Traits CurseTraits() const override { return {.replacesOlder = false}; }
    void BeginOn(YxVehicleBase& car) override;
    engine::Routine Approach() override;
    bool IsWardedOff(const YxVehicleBase& car) const override { return false; }
    engine::Routine Hold(Victim car) override;

private:
    engine::Routine Clouds();
    engine::Routine Lightning();
    engine::Routine Shock();
    void Strike();
    void DimViewOnce() const;
    static void Show(const Objects& objects, bool shown);

    // --- authored; times are seconds from the end of the approach ---
    Objects m_ArrayCloud;
    Objects m_ArrayElectronicShock;
    float m_CloudTimeStart = 0;
    float m_CloudTimeEnd = 3;
    float m_LighteningTimeStart = 1;
    float m_LighteningTimeEnd = 2;
    float m_fFastRatio = 0;    // fraction by which m_LighteningTimeStart is shortened
    float m_ElectronicTimeStart = 1;
    float m_ElectronicTimeEnd = 5;
    float m_MainLightDarkTime = 6;
    float m_MainLightDarkPercent = 0.3f;    // fraction of the light that is left
};

// Shakes the driver for as long as the car stands still.
class HbPatternThunderUpgradeHit : public HitOnCar
{
    COMPONENT(HbPatternThunderUpgradeHit, HitOnCar)

public:
    static HbPatternThunderUpgradeHit* Spawn(const Prefab& prefab, YxVehicleBase* car,
                                             float seconds);

protected:
    void Strike(YxVehicleBase& car) override;
    void Release(YxVehicleBase& car) override;

private:
    Prefab m_PrefabRestoreEffect;
};
}    // namespace game
