/*
 * Creates, finds and destroys the cells of a grid, each made from the layout named by
 * cellTemplate. Single cells are added and removed without a call to RefreshGrid, so callers make
 * all their changes first and then call it once, as ResetGridAssist does.
 */
#include "game/ui/lists/YxUIGridAssist.h"

#include "game/ui/Layouts.h"

namespace game
{
using engine::SceneObject;

DESCRIBE(YxUIGridAssist, parentGrid, parentScrollView, cellTemplate)
REQUIRED(YxUIGridAssist, parentGrid)

SceneObject* YxUIGridAssist::LoadCell()
{
    if (!parentGrid)
        return nullptr;
    SceneObject* const cell = InstantiateLayout(cellTemplate, parentGrid->Object());
    if (!cell)
        engine::WarnOnce(Object().Name() + "::InitData()\nLoadPrefab_GridItemInfo:" + cellTemplate +
                         "is null. ");
    return cell;
}

bool YxUIGridAssist::RemoveGridItem(int index)
{
    SceneObject* const cell = GetItemInfo(index);
    // Also covers a missing grid, for which GetItemInfo returns null, so parentGrid can be used
    // below.
    if (!cell)
        return false;
    parentGrid->RemoveCell(*cell);
    cell->Destroy();
    return true;
}

bool YxUIGridAssist::RemoveAllGridItemInfo()
{
    if (!parentGrid)
        return false;
    for (SceneObject* const cell : parentGrid->Object().Children())    // including hidden ones
        cell->DestroyNow();
    // True means that there is a grid, even if it held no cells.
    return true;
}

void YxUIGridAssist::RefreshGrid()
{
    if (parentGrid)
        parentGrid->LayOut();
    if (parentScrollView)
        parentScrollView->ResetPosition();
}

void YxUIGridAssist::ResetGridAssist()
{
    // Cells go first, so that the layout and the scroll reset work on the emptied grid.
    RemoveAllGridItemInfo();
    RefreshGrid();
}

SceneObject* YxUIGridAssist::GetItemInfo(int index) const
{
    return parentGrid ? parentGrid->Cell(index) : nullptr;
}

std::vector<SceneObject*> YxUIGridAssist::GetItemInfoList() const
{
    return parentGrid ? parentGrid->Cells() : std::vector<SceneObject*>();
}
}    // namespace game
