// The part of a use that is the same for every item: whom it strikes, and its effect on each of
// them from start to end.
#pragma once

#include "game/items/PatternInfo.h"
#include "game/vehicle/items/HeldItem.h"

namespace game
{
class YxSkillManager : public HeldItem
{
    COMPONENT(YxSkillManager, HeldItem)

public:
    // Also gives the item its packet.
    CarList GetTargetList(YxItemBase& item, YxVehicleBase& from) const;

    // The effect lasts for the row's time. It takes the place of one of its type on that car.
    void SkillActivate(const SharedPatternInfo& info, YxVehicleBase* target);
    // Ends it early, on this car alone. Nothing if it is over, or another has taken its place.
    void EndSkill(const SharedPatternInfo& info, YxVehicleBase* car);

    void Dead();    // the use is over, and what still acts ends

    static bool CheckRemover(const YxVehicleBase& car);    // it draws the attacks on itself

    bool m_Finish = false;     // it may be handed out again
    bool m_IsSkill = false;    // a driver's: it never finishes
    bool m_IsNetReceive = false;
    float Area_Range = 0;    // metres

protected:
    void CheckFirst(const TagSkill& row);

private:
    struct RunningEffect
    {
        const PatternInfo* info;    // which the routine holds
        engine::Handle<YxVehicleBase> car;
        engine::RoutineHandle routine;
    };

    engine::Routine SkillEffectActive(SharedPatternInfo info, engine::Handle<YxVehicleBase> target);
    static void End(const RunningEffect& running);

    std::vector<RunningEffect> m_Running;
};
}    // namespace game
