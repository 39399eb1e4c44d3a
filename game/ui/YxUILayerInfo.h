// One layer of the UI: the parent object of its screens, and the panel depths that they use.
#pragma once

#include "engine/object/SceneObject.h"
#include "game/ui/YxUILayer.h"

namespace game
{
class BaseUI;

struct YxUILayerInfo
{
    RECORD(YxUILayerInfo)

    YxUILayer layer = YxUILayer::None;
    engine::Handle<engine::SceneObject> root;

    // The highest panel depth in use. A screen counts from Push until it is destroyed.
    int CurrentDepth() const;
    void Push(BaseUI& screen);
    void ClearDepths() { depth.clear(); }

    // This layer's value plus or minus 100, clamped to the range from Default to System. Not every
    // result is a layer.
    YxUILayer GetNextLayerInfo() const { return Neighbour(+1); }
    YxUILayer GetPrevLayerInfo() const { return Neighbour(-1); }

private:
    struct Entry
    {
        engine::Handle<BaseUI> screen;
        int depth;
    };

    YxUILayer Neighbour(int direction) const;

    std::vector<Entry> depth;
};
}    // namespace game
