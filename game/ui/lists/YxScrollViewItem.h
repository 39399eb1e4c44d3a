// An item of a YxUIScrollView. As the list scrolls, items that leave the view are reused for other
// entries.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class YxScrollViewItem : public engine::Thing
{
public:
    explicit YxScrollViewItem(engine::SceneObject& target) : m_Target(target) {}

    engine::SceneObject* Target() const { return m_Target.Get(); }
    int Index() const { return m_Index; }    // index of the item's cell

    // Binds the item to an entry. Returns false if the item already shows that entry.
    bool SetIndex(int index);
    // Assigns a cell but keeps the old contents; the next SetIndex refills the item.
    void AssignCell(int index);

private:
    engine::Handle<engine::SceneObject> m_Target;
    int m_Index = -1;
    bool m_IsFilled = false;
};

// The component on the root of an item's template.
class YxScrollViewItemContents : public engine::Component
{
    COMPONENT(YxScrollViewItemContents, engine::Component)

public:
    engine::Handle<YxScrollViewItem> item;

    virtual void Init() {}    // called each time before the item is filled
    virtual void Refresh() {}
};

// Item contents that show one record. Overrides of SetInfo must call the base version first.
template <class Record> class YxScrollViewItemContentsOf : public YxScrollViewItemContents
{
public:
    using InfoType = Record;

    virtual void SetInfo(std::optional<Record> info) { m_Info = std::move(info); }
    const std::optional<Record>& Info() const { return m_Info; }    // empty in a padding cell
    void Refresh() override { SetInfo(m_Info); }

private:
    std::optional<Record> m_Info;
};
}    // namespace game
