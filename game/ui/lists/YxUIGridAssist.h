// Fills a grid with one cell per record. For short lists, because all cells are created at once.
#pragma once

#include "engine/widget/layout/Grid.h"
#include "engine/widget/layout/ScrollView.h"

namespace game
{
// The base class of the component on a cell's root.
template <class Info> class YxUIGridItemInfo : public engine::Component
{
public:
    bool isEmpty = false;    // the cell only pads the grid

    void InitItemInfo(Info itemInfo) { m_ItemInfo = std::move(itemInfo); }
    const std::optional<Info>& GetItemInfo() const { return m_ItemInfo; }

private:
    std::optional<Info> m_ItemInfo;
};

class YxUIGridAssist : public engine::Component
{
    COMPONENT(YxUIGridAssist, engine::Component)

public:
    engine::Handle<engine::Grid> parentGrid;
    engine::Handle<engine::ScrollView> parentScrollView;
    std::string cellTemplate = "UIGridShopItemInfo";

    // Adds a cell for each record, then empty ones up to `childMinCount`. Returns the filled cells.
    template <class Cell, class Info>
    std::vector<engine::Handle<engine::SceneObject>> InitData(const std::vector<Info>& records,
                                                              int childMinCount)
    {
        std::vector<engine::Handle<engine::SceneObject>> filled;
        for (int i = 0; i < std::max<int>(std::ssize(records), childMinCount); ++i)
        {
            const engine::SceneObject* const object = LoadCell();
            Cell* const cell = object ? object->Get<Cell>() : nullptr;
            if (!cell)
                continue;
            cell->isEmpty = i >= std::ssize(records);
            if (cell->isEmpty)
                continue;
            cell->InitItemInfo(records[i]);
            filled.emplace_back(cell->Object());
        }
        RefreshGrid();
        return filled;
    }

    // These return false if the grid or the cell is missing.
    bool AddGridItem() { return LoadCell() != nullptr; }
    bool RemoveGridItem(int index);
    bool RemoveAllGridItemInfo();

    void RefreshGrid();    // lays out the cells and scrolls back to the start
    void ResetGridAssist();

    engine::SceneObject* GetItemInfo(int index) const;
    std::vector<engine::SceneObject*> GetItemInfoList() const;

private:
    engine::SceneObject* LoadCell();
};
}    // namespace game
