// When the computer driver fires what it holds: most items at once, an aimed one and a defence only
// after a wait, its driver's skill a little after the start.
#pragma once

#include "game/vehicle/items/ItemSlots.h"

#include <optional>

namespace game
{
class ComputerItems : public VehicleTopic<>
{
    GROUP(ComputerItems)

public:
    using VehicleTopic::VehicleTopic;

    void UpdateUseItems(bool isFirstSlotOnly);    // each frame

    void OnCharSkill_AI();
    engine::Routine CoroutineUseActiveSkill();

private:
    // Begins when it is first asked, and only its end makes it begin anew.
    class Wait
    {
    public:
        bool IsOver(float seconds);

    private:
        std::optional<float> m_Start;    // on the race clock
    };

    void Decide(int slot, HeldItem& item);
    void FireAimed(int slot, HeldItem& item);

    float m_fMissileTargetDuring = 10;    // seconds
    float m_fGuardTargetDuring = 20;
    std::array<Wait, ItemSlots::SlotCount> m_fMissileTargetTime;
    std::array<Wait, ItemSlots::SlotCount> m_fGuardTargetTime;
};
}    // namespace game
