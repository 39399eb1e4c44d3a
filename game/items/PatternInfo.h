// What a pattern knows about its use. A pattern that follows another starts with a copy, so that
// neither affects the other by changing a value. The item lives as long as anything holds a record
// from YxItemBase::MakePatternInfo, so patterns needn't notify it when they are done.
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
    RECORD(PatternInfo)    // a template may store the times and the radius

    // Each may be null.
    engine::Handle<YxItemBase> m_YxItemBase;
    // This record's pattern; for a hit, the attack.
    engine::Handle<ItemPattern> m_PatternItemBase;
    const TagSkill::EffectInfo* m_EffectInfo = nullptr;
    // A copy, because a driver's skill may be used again during this use.
    std::optional<Packet_SkillUse> m_PacketSkillUse;

    float m_ActiveDuration = 3;      // seconds that the effect acts
    float m_ActiveTimes = 0.4f;      // seconds; meaning depends on the pattern
    float m_ActiveRadius = 2;        // metres
    float m_DispearTime = 0.001f;    // seconds to fade
    std::vector<float> m_Value;      // the row's values
    bool m_Upgraded = false;
    bool m_IsDISAPEAR = false;    // the item has been notified of the end

    std::shared_ptr<const void> m_HoldOnItem;
};

using SharedPatternInfo = std::shared_ptr<PatternInfo>;
}    // namespace game
