#include "game/patterns/nitro/YxItemNitro.h"

#include "game/core/logs/YxLog.h"
#include "game/items/SkillCodes.h"
#include "game/patterns/Steps.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxItemNitro)

void YxItemNitro::SpawnPatterns()
{
    const bool isFurious = m_EffectInfo->tagSkill->Code == SkillCode::FuriousSpeed;
    for (const auto& car : m_ListVehicleTarget)
    {
        if (!InRace(car))
            continue;
        Call_Activate(MakePatternInfo(), car.Get());
        if (isFurious && car->IsVehicleLocal())
        {
            YxLog::Err("sogyoskill");
            car->m_Effects.m_OnSkillEffectsogoySpeedup = true;
        }
    }
}

void YxItemNitro::ClearAll()
{
    if (YxVehicleBase* const user = FromVehicle())
        user->m_Effects.m_OnEffectNitroUpgrade = false;
    ThrownItem::ClearAll();
}
}    // namespace game
