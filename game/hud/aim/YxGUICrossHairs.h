// Assigns reticles to cars while the player aims, and plays a sound while a reticle follows a car.
#pragma once

#include "game/patterns/aim/YxPatternCrossHairs.h"

namespace game
{
class HeldItem;

class YxGUICrossHairs : public engine::Component
{
    COMPONENT(YxGUICrossHairs, engine::Component)

public:
    // Call this every frame with the item that the local car is aiming, or null.
    void UpdateCrossHairs(const HeldItem* item);
    // If `item` is null or needs no aiming, switches all reticles off and returns true.
    bool UnActive(const HeldItem* item);

private:
    void Assign(YxVehicleBase& car);
    YxPatternCrossHairs* FindTargetedPrevious(const engine::SceneObject& hull) const;
    YxPatternCrossHairs* GetNonTargetedCrossHairs() const;
    void ResetUnassignedCrossHairs(int maxTargets) const;
    void UpdateSoundEffect() const;

    std::vector<engine::Handle<YxPatternCrossHairs>> m_ListCrossHairs;
    bool m_Upgraded = false;                  // plays the sound of the upgraded item
    bool m_NeedSoundEffectRefresh = false;    // if true, restarts MISSILE_TARGET every frame

    bool m_Active = false;
};
}    // namespace game
