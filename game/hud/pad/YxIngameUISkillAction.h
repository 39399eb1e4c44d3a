// Shows sparks when an item arrives in its slot, and blocks the item for up to half a second.
#pragma once

#include "game/hud/pad/PadHelpers.h"

namespace game
{
class YxIngameUISkillAction : public engine::Component
{
    COMPONENT(YxIngameUISkillAction, engine::Component)

public:
    void SetAction();
    void ResetSkillAction();
    bool ActionEnd() const { return m_HasEnded; }

private:
    engine::Routine ShowIcon();
    engine::Routine CheckEffectFinish();

    Handles<engine::ParticleSystem> Effect;
    bool m_HasEnded = true;
};
}    // namespace game
