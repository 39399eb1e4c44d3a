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
        if (isFurious && car->IsVehicleLocal())
        {
            YxLog::Err("sogyoskill");
            // Changes the sound of the boost, so set it before the boost starts.
            car->m_Effects.m_OnSkillEffectsogoySpeedup = true;
        }
        Call_Activate(MakePatternInfo(), car.Get());
    }
}
}    // namespace game
