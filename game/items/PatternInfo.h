// Data about one use of an item. Each pattern that the use creates has its own record. Records from
// YxItemBase::MakePatternInfo, and copies of them, keep the item alive until the last one is gone.
#pragma once

#include "game/context/Packet_SkillUse.h"
#include "game/data/tables/TagSkill.h"
#include "game/vehicle/items/ItemPattern.h"

#include <memory>

namespace game
{
class YxItemBase;

using CarList = std::vector<engine::Handle<YxVehicleBase>>;

struct PatternInfo
{
    RECORD(PatternInfo)

    // The handles and pointers in this record may be null.
    engine::Handle<YxItemBase> m_YxItemBase;
    // The pattern that owns this record. For a hit, the attacking pattern.
    engine::Handle<ItemPattern> m_PatternItemBase;
    const TagSkill::EffectInfo* m_EffectInfo = nullptr;
    // A copy, because a driver's skill may be used again before this use has ended.
    std::optional<Packet_SkillUse> m_PacketSkillUse;

    float m_ActiveDuration = 3;      // duration of the effect, in seconds
    float m_ActiveTimes = 0.4f;      // seconds; meaning depends on the pattern
    float m_ActiveRadius = 2;        // metres
    float m_DispearTime = 0.001f;    // duration of the fade-out, in seconds
    std::vector<float> m_Value;      // from the item's table row
    bool m_Upgraded = false;
    bool m_IsDISAPEAR = false;    // the item has been notified that the pattern is ending

    std::shared_ptr<const void> m_ItemUseToken;
};

using SharedPatternInfo = std::shared_ptr<PatternInfo>;
}    // namespace game
