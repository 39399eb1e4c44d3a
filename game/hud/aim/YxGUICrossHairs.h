// While the player aims: says which reticle follows which car, and sounds while one does.
#pragma once

#include "game/patterns/aim/YxPatternCrossHairs.h"

namespace game
{
class HeldItem;

class YxGUICrossHairs : public engine::Component
{
    COMPONENT(YxGUICrossHairs, engine::Component)

public:
    // Each frame, with the item that the local car aims with, or none.
    void UpdateCrossHairs(const HeldItem* item);
    // Switches all off, unless the item aims: then it answers false.
    bool UnActive(const HeldItem* item);

private:
    void Assign(YxVehicleBase& car);
    YxPatternCrossHairs* FindTargetedPrevious(const engine::SceneObject& hull) const;
    YxPatternCrossHairs* GetNonTargetedCrossHairs() const;
    void RestUnassigned(int mostTargets) const;
    void UpdateSoundEffect() const;

    std::vector<engine::Handle<YxPatternCrossHairs>> m_ListCrossHairs;
    bool m_Upgraded = false;                  // chooses the sound
    bool m_NeedSoundEffectRefresh = false;    // it begins anew in each frame

    bool m_Active = false;
};
}    // namespace game
