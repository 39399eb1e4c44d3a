/*
 * Reads and changes panel depths, and switches panels on or off around the race screen. The
 * functions keep no state of their own: each call searches the world or a subtree afresh.
 */
#include "game/ui/widgets/WidgetHelpers.h"

#include "engine/object/World.h"
#include "engine/widget/Panel.h"

namespace game
{
using engine::Panel;

int GetNextUnusedPanelDepth()
{
    // An empty optional compares lower than any number, so the first matching panel counts even if
    // its depth is negative.
    std::optional<int> highest;
    for (const Panel* const panel : engine::World::Get().FindComponents<Panel>())
        if (panel->IsRunning() && panel->Depth() != 10000 &&
            panel->Object().Name().find("TaskBar") == std::string::npos)
            highest = std::max(highest, std::optional(panel->Depth()));
    return highest.value_or(0);
}

int AdjustPanelDepth(const engine::SceneObject* object, int amount)
{
    if (!object)
        return -1;
    const std::vector<Panel*> panels = object->GetAllInSubtree<Panel>(engine::Search::WithInactive);
    // The same shift for all keeps their order: depths 3 and 5 with an amount of 10 become 13 and
    // 15.
    for (Panel* const panel : panels)
        panel->SetDepth(panel->Depth() + amount);
    return static_cast<int>(panels.size());
}

int GetHighestPanelDepth(const engine::SceneObject* object)
{
    const auto panels = object ? object->GetAllInSubtree<Panel>() : std::vector<Panel*>();
    return panels.empty() ? -1 : std::ranges::max(panels, {}, &Panel::Depth)->Depth();
}

void CheckUIPanel(bool on)
{
    const engine::SceneObject* const raceScreen = engine::SceneObject::Find("@UIIngame");
    for (Panel* const panel : engine::World::Get().FindComponents<Panel>())
        if (!raceScreen || !raceScreen->IsBelow(panel->Object()))
            panel->SetEnabled(on);
}
}    // namespace game
