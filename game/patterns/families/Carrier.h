// Shows an item on its user's car for a set time or for the length of a clip. Most items then spawn
// the patterns that have the actual effect.
#pragma once

#include "game/patterns/YxPatternItemBase.h"

namespace game
{
class Carrier : public YxPatternItemBase
{
    COMPONENT(Carrier, YxPatternItemBase)

protected:
    void Begin() override { Enter(State::THROW); }
    engine::Routine THROW_STATE() override;
    void LateFrame(float seconds) override;

    virtual void EndRide() { Enter(State::DISAPEAR); }

    // --- authored ---
    float m_RideTime = 0;       // seconds; only used if m_AnimThrow is empty
    std::string m_AnimThrow;    // if set, the item rides on its user for the length of this clip
    bool m_TurnsWithUser = true;

private:
    glm::quat m_FirstRotation = engine::NoRotation;
};
}    // namespace game
