// What a pattern knows of its use. One that follows another starts with a copy, so that what either
// changes, such as its time, concerns itself alone. The item lives as long as anybody holds a
// record that comes from YxItemBase::MakePatternInfo, so nobody has to tell it that he is done.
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

    // Each may be none.
    engine::Handle<YxItemBase> m_YxItemBase;
    engine::Handle<ItemPattern> m_PatternItemBase;    // whose record it is; of a hit, its attack
    const TagSkill::EffectInfo* m_EffectInfo = nullptr;
    // A copy: a driver's skill may be used again while this use goes on.
    std::optional<Packet_SkillUse> m_PacketSkillUse;

    float m_ActiveDuration = 3;      // seconds that the effect acts
    float m_ActiveTimes = 0.4f;      // seconds, for what each pattern makes of it
    float m_ActiveRadius = 2;        // metres
    float m_DispearTime = 0.001f;    // seconds to fade
    std::vector<float> m_Value;      // the row's
    bool m_Upgraded = false;
    bool m_IsDISAPEAR = false;    // the item has been told of a pattern's end

    std::shared_ptr<const void> m_HoldOnItem;
};

using SharedPatternInfo = std::shared_ptr<PatternInfo>;
}    // namespace game
