// Decides when a computer driver uses its items: most of them immediately, aimed and defensive
// items after a wait, and the driver's skill soon after the start.
#pragma once

#include "game/vehicle/items/ItemSlots.h"

#include <optional>

namespace game
{
class ComputerItemUse : public VehicleTopic<>
{
    GROUP(ComputerItemUse)

public:
    using VehicleTopic::VehicleTopic;

    void UpdateUseItems(bool usesOnlyFirstSlot);

    void OnCharSkill_AI();
    engine::Routine CoroutineUseActiveSkill();

private:
    // A wait that starts with the first call of IsOver. Once it is over, the next call starts it
    // again.
    class Wait
    {
    public:
        bool IsOver(float seconds);

    private:
        std::optional<float> m_Start;    // race clock when the wait began
    };

    void Decide(int slot, HeldItem& item);
    void FireAimed(int slot, HeldItem& item);

    float m_fMissileTargetDuring = 10;    // seconds
    float m_fGuardTargetDuring = 20;
    std::array<Wait, ItemSlots::SlotCount> m_fMissileTargetTime;
    std::array<Wait, ItemSlots::SlotCount> m_fGuardTargetTime;
};
}    // namespace game
