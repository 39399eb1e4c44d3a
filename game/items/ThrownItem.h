// The one throw of all items: the driver's gesture, a delay, a sound, the patterns, and the item is
// spent. A class says only what is its own:
//
//     ThrownItem::Manner YxItemBanana::ThrowManner() const
//     {
//         return {.gesture = Gesture::Backward, .delay = GestureTime,
//                 .sound = SOUND_FX::BANANA_USE, .upgradedSound = SOUND_FX::BANANA_UP_USE};
//     }
//
//     void YxItemBanana::SpawnPatterns() { ... }
#pragma once

#include "game/context/SoundFx.h"
#include "game/items/YxItemBase.h"
#include "game/vehicle/YxVehicleEvent.h"

namespace game
{
class ThrownItem : public YxItemBase
{
    COMPONENT(ThrownItem, YxItemBase)

public:
    void Throw() override;

protected:
    struct Gesture
    {
        static constexpr auto Forward = YxVehicleEvent::Type::ITEM_ANI_THROW_FORWARD1;
        static constexpr auto Backward = YxVehicleEvent::Type::ITEM_ANI_THROW_BACKWARD1;
    };
    static constexpr float GestureTime = 0.4f;    // seconds until the item leaves the hand

    struct Manner
    {
        std::optional<YxVehicleEvent::Type> gesture{};    // told to the user's car
        float delay = 0;                                  // seconds; with 0 all is done in the call
        SOUND_FX sound = SOUND_FX::NONE;
        SOUND_FX upgradedSound = SOUND_FX::NONE;    // none: the same
        bool soundsAtOnce = false;                  // else after the delay
    };

    virtual Manner ThrowManner() const { return {}; }
    virtual void BeginThrow() {}         // after the gesture, before the delay
    virtual void SpawnPatterns() = 0;    // after it, unless the user has left the race

    // A delay that lets the other devices catch up; none for a received use.
    float ThrowInterval() const { return m_IsNetReceive ? 0 : BaseThrowInterval(); }
    void PlayForUser(SOUND_FX sound, SOUND_FX upgradedSound = SOUND_FX::NONE) const;    // if local

    // The cars that the use names and that are still there; but where an opponent draws all aimed
    // items, he alone. Empty if it names nobody.
    CarList AimedVictims() const;

private:
    engine::Routine ThrowDealy(Manner manner);
};

// One that an upgrade lets throw three times.
class CountedItem : public ThrownItem
{
    COMPONENT(CountedItem, ThrownItem)

public:
    void Throw() override;
    void Upgrade() override;
    void UnUpgrade() override;    // nothing once it has been thrown
    void ClearAll() override;

    int m_CurrentCount = 1;    // throws left

protected:
    bool HasThrowsLeft() const override { return !m_IsSkill && m_CurrentCount > 0; }

private:
    static constexpr int UpgradedCount = 3;
};
}    // namespace game
