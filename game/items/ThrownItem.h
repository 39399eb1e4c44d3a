// The throw that all items share: the driver's gesture, a delay, a sound and the patterns. Derived
// classes only define what differs:
//
//     ThrownItem::Traits YxItemBanana::ThrowTraits() const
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

    struct Traits
    {
        std::optional<YxVehicleEvent::Type> gesture{};    // sent to the car that throws the item
        // Seconds before the patterns are spawned. If 0, Throw spawns them before it returns.
        float delay = 0;
        SOUND_FX sound = SOUND_FX::NONE;
        SOUND_FX upgradedSound = SOUND_FX::NONE;    // NONE: same as `sound`
        bool playsSoundBeforeDelay = false;         // if false, the sound plays after the delay
    };

    virtual Traits ThrowTraits() const { return {}; }
    virtual void BeginThrow() {}         // called before Traits::delay
    virtual void SpawnPatterns() = 0;    // called after the delay, unless the car was destroyed

    // A delay that lets the other devices catch up; 0 for a use received from the network.
    float ThrowInterval() const { return m_IsNetReceive ? 0 : BaseThrowInterval(); }
    // Plays the sound only if the local player has thrown the item.
    void PlayForUser(SOUND_FX sound, SOUND_FX upgradedSound = SOUND_FX::NONE) const;

    // Returns the targets of the use, even those that have left the race. If an opponent attracts
    // all aimed items, returns only that car.
    CarList AimedVictims() const;

private:
    engine::Routine ThrowDealy(Traits traits);
};

// An item that can be thrown three times when upgraded.
class MultiThrowItem : public ThrownItem
{
    COMPONENT(MultiThrowItem, ThrownItem)

public:
    void Throw() override;
    void Upgrade() override;
    void UnUpgrade() override;    // does nothing once the item has been thrown
    void ClearAll() override;

    int m_CurrentCount = 1;    // remaining throws

protected:
    bool HasThrowsLeft() const override { return !m_IsSkill && m_CurrentCount > 0; }

private:
    static constexpr int UpgradedThrowCount = 3;
};
}    // namespace game
