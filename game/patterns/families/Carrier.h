// What shows an item leaving its user: it rides on him for a time or a clip. Its end calls the item
// back, which then sends the patterns that act.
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
    float m_RideTime = 0;       // seconds; with 0 and no clip it ends as it begins
    std::string m_AnimThrow;    // a clip whose length takes the place of that time
    bool m_TurnsWithUser = true;

private:
    glm::quat m_FirstRotation = engine::NoRotation;
};
}    // namespace game
