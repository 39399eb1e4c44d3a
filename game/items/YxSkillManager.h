// The part of using an item that is the same for all items: choosing the targets, and the effect on
// each target from start to end.
#pragma once

#include "game/items/PatternInfo.h"
#include "game/vehicle/items/HeldItem.h"

namespace game
{
class YxSkillManager : public HeldItem
{
    COMPONENT(YxSkillManager, HeldItem)

public:
    // Chooses the targets, and stores in `item` the packet that describes this use.
    CarList GetTargetList(YxItemBase& item, YxVehicleBase& from) const;

    // Starts the effect for the time set in the skill's table row. Replaces any effect of the same
    // type on that car.
    void SkillActivate(const SharedPatternInfo& info, YxVehicleBase* target);
    // Ends the effect early, on this car only. Does nothing if the effect is over or has been
    // replaced.
    void EndSkill(const SharedPatternInfo& info, YxVehicleBase* car);

    void Dead();    // ends all effects that are still running

    // True if the car attracts attacks on its team.
    static bool CheckRemover(const YxVehicleBase& car);

    bool m_Finish = false;     // true once the skill item can be reused
    bool m_IsSkill = false;    // belongs to a driver's skill, so m_Finish stays false
    bool m_IsNetReceive = false;
    float Area_Range = 0;    // metres

protected:
    void CheckFirst(const TagSkill& row);

private:
    struct RunningEffect
    {
        const PatternInfo* info;    // kept alive by the routine
        engine::Handle<YxVehicleBase> car;
        engine::RoutineHandle routine;
    };

    engine::Routine SkillEffectActive(SharedPatternInfo info, engine::Handle<YxVehicleBase> target);
    static void End(const RunningEffect& running);

    std::vector<RunningEffect> m_RunningEffects;
};
}    // namespace game
