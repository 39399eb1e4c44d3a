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
        if (isFurious && car->IsVehicleLocal())    // must be set before the boost sound starts
        {
            YxLog::Err("sogyoskill");
            car->m_Effects.m_OnSkillEffectsogoySpeedup = true;
        }
        Call_Activate(MakePatternInfo(), car.Get());
    }
}
}    // namespace game
