// A drop-down list. A click shows its items, and a tap elsewhere hides them.
#pragma once

#include "engine/widget/picture/Atlas.h"
#include "engine/widget/text/Label.h"
#include "engine/widget/touch/ActionList.h"
#include "engine/widget/touch/TouchListener.h"

namespace engine
{
class PickList : public Component, public TouchListener, public ActionRaiser<PickList>
{
    COMPONENT(PickList, Component)

public:
    ActionList m_OnChange;    // runs for changes by the player and by code

    const std::vector<std::string>& Items() const { return m_Items; }
    void SetItems(std::vector<std::string> items);
    int Index() const { return m_Index; }
    void SetIndex(int index);
    std::string Value() const;    // empty if the index is out of range
    void SetValue(const std::string& item);

    // While open, the list is an object named "OpenList" directly below the UI root. Its rows are
    // named "Item0", "Item1" and so on.
    bool IsOpen() const { return bool(m_OpenList); }
    void Open();
    void Close();

    void CheckContent(FieldReader& file) const override;

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnDisable() override { Close(); }
    void OnClick() override { Open(); }

private:
    SceneObject& AddSpriteObject(const std::string& name, const std::string& sprite,
                                 const Rect& rect);
    void AddRow(int index, const Rect& rect);
    void ShowValue();

    std::vector<std::string> m_Items;
    int m_Index = 0;
    Handle<Label> m_Label;                 // shows the value; rows use its style
    std::shared_ptr<Atlas> m_ListAtlas;    // null: the standard one
    std::string m_BackgroundSprite;
    std::string m_HighlightSprite;
    int m_RowHeight = 56;
    int m_Padding = 12;
    Handle<SceneObject> m_OpenList;
};
}    // namespace engine
