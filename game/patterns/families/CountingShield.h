// A car's shield, which ends after a set time or number of attacks. The car itself blocks the
// attacks while a flag is set. This class sets the flag and counts the attacks.
#pragma once

#include "game/patterns/YxPatternItemBase.h"
#include "game/vehicle/EffectFlags.h"

namespace game
{
class CountingShield : public YxPatternItemBase
{
    COMPONENT(CountingShield, YxPatternItemBase)

protected:
    // The car's fields for this kind of shield. A new shield ends the previous one.
    struct ShieldFields
    {
        engine::HeldFlag EffectFlags::*isOn;
        engine::Handle<ItemPattern> EffectFlags::*shield;
    };

    template <class T>
    static T* SpawnOn(YxVehicleBase* car, const Prefab& prefab, float seconds, int blocks)
    {
        T* const shield = CreateAt<T>(prefab, car);
        if (shield)
            shield->PutOn(*car, seconds, blocks);
        return shield;
    }

    virtual ShieldFields FieldsOnCar() const = 0;
    virtual bool FlashesOnOtherCars() const = 0;    // if false, only on the player's car

    void Begin() override;
    engine::Routine ACTIVATE_STATE() override;
    engine::Routine DISAPEAR_STATE() override;

private:
    void PutOn(YxVehicleBase& car, float seconds, int blocks);
    void OnNotiDefence(const YxVehicleNotify& notification) override;
    void Guard(YxVehicleBase& car);
    engine::Routine CoroutineHitEffect();

    static constexpr float c_DestroyDelay = 4;    // seconds

    // --- authored ---
    engine::Handle<engine::SceneObject> m_HitEffect;
    engine::Handle<engine::SceneObject> m_HitEffectSub;    // bursts together with m_HitEffect
    float m_HitEffectTime = 1;                             // seconds

    int m_BlocksLeft = 0;
};
}    // namespace game
