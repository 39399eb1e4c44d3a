/*
 * Collects the renderers once at creation. Each physics step then compares the widget's queue in
 * its camera's drawing order with the one applied last, and touches the materials only when it
 * differs.
 */
#include "game/ui/effects/YxRenderQueueModifier.h"

#include "engine/widget/DrawingOrder.h"

namespace game
{
DESCRIBE(YxRenderQueueModifier, target, placement)

void YxRenderQueueModifier::OnCreate()
{
    // Includes inactive renderers because the list is built only here; one that is switched on
    // later already has its queue.
    const auto all = Object().GetAllInSubtree<engine::Renderer>(engine::Search::WithInactive);
    m_Renderers.assign(all.begin(), all.end());
}

void YxRenderQueueModifier::PhysicsStep(float seconds)
{
    const auto* const camera =
        target ? engine::InterfaceCamera::Showing(target->Object()) : nullptr;
    if (!camera || m_Renderers.empty())
        return;
    const std::optional<int> widgetQueue = engine::DrawingOrder(*camera).QueueOf(*target);
    if (!widgetQueue)
        return;
    // For a widget at queue 3000, Front gives 3001 and Back gives 2999.
    const int queue = *widgetQueue + (placement == Placement::Front ? 1 : -1);
    if (std::exchange(m_CurrentQueue, queue) == queue)
        return;
    for (const auto& renderer : m_Renderers)
        for (size_t slot = 0; renderer && slot < renderer->MaterialCount(); ++slot)
            if (const auto material = renderer->OwnMaterial(slot))
                material->SetQueue(queue);
}
}    // namespace game
