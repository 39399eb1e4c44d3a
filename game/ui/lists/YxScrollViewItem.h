// One of the few objects through which a recycling list shows its entries, and the component that
// fills it.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class YxScrollViewItem : public engine::Thing
{
public:
    explicit YxScrollViewItem(engine::SceneObject& target) : m_Target(target) {}

    engine::SceneObject* Target() const { return m_Target.Get(); }
    int Index() const { return m_Index; }    // of the entry in whose cell it lies

    // Binds it to an entry; false if it shows that one already.
    bool SetIndex(int index);
    // Moves it to a cell out of sight, with the contents that it has.
    void Park(int index);

private:
    engine::Handle<engine::SceneObject> m_Target;
    int m_Index = -1;
    bool m_IsBound = false;
};

// On the root of an item's template.
class YxScrollViewItemContents : public engine::Component
{
    COMPONENT(YxScrollViewItemContents, engine::Component)

public:
    engine::Handle<YxScrollViewItem> item;

    virtual void Init() {}    // it has a new index; the entry follows
    virtual void Refresh() {}
};

// Contents that show a record. Who overrides SetInfo calls this one first.
template <class Record> class YxScrollViewItemContentsOf : public YxScrollViewItemContents
{
public:
    using InfoType = Record;

    virtual void SetInfo(std::optional<Record> info) { m_Info = std::move(info); }
    const std::optional<Record>& Info() const { return m_Info; }    // none in a filler cell
    void Refresh() override { SetInfo(m_Info); }

private:
    std::optional<Record> m_Info;
};
}    // namespace game
