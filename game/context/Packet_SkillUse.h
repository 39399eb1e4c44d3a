// One use of an item, as it travels through the game server to the other devices. All chance is
// drawn by the user's device and written down here, so that everybody sees the same outcome.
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

    // A use without targets has one entry of this slot: traps need its rate.
    static constexpr uint8_t NoSlot = 255;

    struct TargetInfo
    {
        uint8_t TargetSlotID = NoSlot;
        uint8_t Rate = 0;    // the attack's roll, 0 to 100: below a guard's rate it is blocked
        eRecievePass typeRecieveActing = eRecievePass::None;

        bool operator==(const TargetInfo&) const = default;
    };

    // The first entry for the car of this slot, or none.
    const TargetInfo* Find(int slot) const
    {
        for (const TargetInfo& target : m_TargetInfo)
            if (target.TargetSlotID == slot)
                return &target;
        return nullptr;
    }

    bool operator==(const Packet_SkillUse&) const = default;

    uint8_t EffectID = 0;    // a TagSkill::eEffects
    uint8_t FromSlotID = 0;
    std::vector<TargetInfo> m_TargetInfo;
};

// One for each effect of a skill; a use that was forced on a car has none in that place.
using SkillUsePackets = std::vector<std::optional<Packet_SkillUse>>;
}    // namespace game
