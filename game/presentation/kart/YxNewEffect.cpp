/*
 * Switches all particle systems and other renderers of one effect on or off together.
 */
#include "game/presentation/kart/YxNewEffect.h"

#include "engine/particles/ParticleSystem.h"

namespace game
{
DESCRIBE(YxNewEffect)

void YxNewEffect::Switch(bool plays)
{
    for (engine::Renderer* renderer : Object().GetAllInSubtree<engine::Renderer>())
        if (auto* const particles = dynamic_cast<engine::ParticleSystem*>(renderer))
        {
            // Off first, so that a system already emitting begins its bursts again.
            particles->SetEmitting(false);
            particles->SetEmitting(plays);
        }
        else
            renderer->SetEnabled(plays);
}
}    // namespace game
