// While the player aims, assigns reticles to cars and plays a sound while any reticle follows one.
#pragma once

#include "game/patterns/aim/YxPatternCrossHairs.h"

namespace game
{
class HeldItem;

class YxGUICrossHairs : public engine::Component
{
    COMPONENT(YxGUICrossHairs, engine::Component)

public:
    // Call this in each frame with the item that the local car is aiming, or null.
    void UpdateCrossHairs(const HeldItem* item);
    // Switches all reticles off and returns true, unless the item aims.
    bool UnActive(const HeldItem* item);

private:
    void Assign(YxVehicleBase& car);
    YxPatternCrossHairs* FindTargetedPrevious(const engine::SceneObject& hull) const;
    YxPatternCrossHairs* GetNonTargetedCrossHairs() const;
    void ResetUnassigned(int maxTargets) const;
    void UpdateSoundEffect() const;

    std::vector<engine::Handle<YxPatternCrossHairs>> m_ListCrossHairs;
    bool m_Upgraded = false;                  // selects the sound
    bool m_NeedSoundEffectRefresh = false;    // restarts the sound in each frame

    bool m_Active = false;
};
}    // namespace game
