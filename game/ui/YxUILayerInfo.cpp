/*
 * Works out the highest panel depth in use in a layer from the screens pushed to it, so that a new
 * screen can be placed above them.
 */
#include "game/ui/YxUILayerInfo.h"

#include "game/ui/screens/BaseUI.h"

namespace game
{
DESCRIBE(YxUILayerInfo, layer, root)

int YxUILayerInfo::CurrentDepth() const
{
    int highest = static_cast<int>(layer);
    for (const Entry& entry : depth)
        if (entry.screen)
            highest = std::max(highest, entry.depth);
    return highest;
}

void YxUILayerInfo::Push(BaseUI& screen)
{
    // Drops the entries of destroyed screens, so the list doesn't grow as screens come and go.
    std::erase_if(depth, [](const Entry& entry) { return !entry.screen; });
    depth.push_back({screen, screen.MaxPanelDepth()});
}

YxUILayer YxUILayerInfo::Neighbour(int direction) const
{
    if (layer == YxUILayer::None)
        return layer;
    // From Default, +1 gives 200, which is no listed layer; from System, 800 is clamped to 700.
    const auto neighbour = static_cast<YxUILayer>(static_cast<int>(layer) + direction * 100);
    return std::clamp(neighbour, YxUILayer::Default, YxUILayer::System);
}
}    // namespace game
