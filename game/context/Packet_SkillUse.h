// One use of an item, as sent to the other devices through the game server. The user's device draws
// the random numbers for all targets and includes them, so that every device shows the same
// outcome.
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

namespace game
{
struct Packet_SkillUse
{
    enum class eRecievePass : uint8_t
    {
        None,
        Reflect,
        Shield_Defence_Block,
        Shield_Defence_Pass
    };

    // An item that is used without targets still has one entry, with this slot, because traps use
    // the entry's random number.
    static constexpr uint8_t NoSlot = 255;

    struct TargetInfo
    {
        uint8_t TargetSlotID = NoSlot;
        // The attack's random number, 0 to 100. A guard with a higher rate withstands the attack.
        uint8_t Rate = 0;
        eRecievePass typeRecieveActing = eRecievePass::None;

        bool operator==(const TargetInfo&) const = default;
    };

    // The first entry for the car in this slot, or null.
    const TargetInfo* Find(int slot) const
    {
        for (const TargetInfo& target : m_TargetInfo)
            if (target.TargetSlotID == slot)
                return &target;
        return nullptr;
    }

    bool operator==(const Packet_SkillUse&) const = default;

    uint8_t EffectID = 0;    // a TagSkill::eEffects value
    uint8_t FromSlotID = 0;
    std::vector<TargetInfo> m_TargetInfo;
};

// One use of an item or skill. Only the first entry is read. It is null if
// YxSkillItem::ExcuteToTarget used the item, because that function doesn't choose targets.
using SkillUsePackets = std::vector<std::optional<Packet_SkillUse>>;
}    // namespace game
