/*
 * Shows the chosen item in a label and, on a click, builds the open list as separate objects below
 * the interface root. Open computes the layout, and AddRow gives each row an action that closes
 * the list and calls SetIndex, which updates the label and raises m_OnChange. m_OpenList alone
 * tells whether the list is open.
 */
#include "engine/widget/control/PickList.h"

#include "engine/widget/InterfaceRoot.h"
#include "engine/widget/Panel.h"
#include "engine/widget/layout/ScrollView.h"
#include "engine/widget/picture/Sprite.h"
#include "engine/widget/touch/TouchArea.h"
#include "engine/widget/touch/Triggers.h"

namespace engine
{
DESCRIBE(PickList, m_OnChange, m_Items, m_Index, m_Label, m_ListAtlas, m_BackgroundSprite,
         m_HighlightSprite, m_RowHeight, m_Padding)

void PickList::CheckContent(FieldReader& file) const
{
    for (const std::string& name : {m_BackgroundSprite, m_HighlightSprite})
        CheckSprite(m_ListAtlas, name, file);
}

void PickList::OnCreate()
{
    TouchArea::Ensure(Object());
    ShowValue();
}

void PickList::OnStart()
{
    DragForwarder::AddInsideScrollView(Object());
}

void PickList::SetItems(std::vector<std::string> items)
{
    // The open rows refer to the old items by index, so they must go first. The index itself is
    // kept, and m_OnChange doesn't run even if the value is now different.
    Close();
    m_Items = std::move(items);
    ShowValue();
}

void PickList::SetIndex(int index)
{
    if (std::exchange(m_Index, index) == index)
        return;
    ShowValue();
    Raise(m_OnChange);
}

std::string PickList::Value() const
{
    // The cast turns -1 into a huge number, so one comparison covers both ends of the range.
    return size_t(m_Index) < m_Items.size() ? m_Items[size_t(m_Index)] : "";
}

void PickList::SetValue(const std::string& item)
{
    const auto found = std::ranges::find(m_Items, item);
    // Of equal items, the first is chosen. An unknown item gives -1, for which Value is empty.
    SetIndex(found == m_Items.end() ? -1 : int(found - m_Items.begin()));
}

void PickList::ShowValue()
{
    if (m_Label)
        m_Label->SetText(Value());
}

// --- the open list ---

void PickList::Open()
{
    constexpr int DepthAboveScreens = 10000;
    const InterfaceRoot* const root = Object().GetAtOrAbove<InterfaceRoot>();
    if (m_OpenList || m_Items.empty() || !root)
        return;
    // The open list is directly below the root, so that no scroll view clips it. It takes all taps
    // until it closes.
    m_OpenList = SceneObject::Create("OpenList", &root->Object());
    m_OpenList->Add<Panel>().SetDepth(DepthAboveScreens);
    m_OpenList->Add<ActionTrigger>().m_OnClick.Add({this, &PickList::Close});

    // Measured in the space of the new list object, as are all the positions below.
    const Box controlBounds = WidgetBounds(Object(), *m_OpenList);
    const glm::vec2 half = root->Size() / 2.0f;
    const auto padding = float(m_Padding);
    // A row height of at least 1 also prevents a division by zero below.
    const glm::vec2 rowSize(std::max(controlBounds.Size().x - 2 * padding, 72.0f),
                            std::max(m_RowHeight, 1));
    const int count = int(m_Items.size());
    // Rows per column. With a half height of 360, padding of 12 and rows of 56, 696 / 56 gives 12
    // rows. 30 items then need (30 + 11) / 12 = 3 columns, rounded up by the integer division.
    const int rows = Clamp(int(2 * (half.y - padding) / rowSize.y), 1, count);
    const glm::vec2 size = rowSize * glm::vec2((count + rows - 1) / rows, rows) + 2 * padding;
    // Opens below the control if there is room, otherwise above it, and always on the screen.
    glm::vec2 corner = controlBounds.IsEmpty() ? glm::vec2(0) : glm::vec2(controlBounds.low);
    // The corner is the list's upper left one and y points up, so corner.y - size.y is the lower
    // edge. When opened above, that edge lies on the control's top.
    if (corner.y - size.y < -half.y)
        corner.y = controlBounds.high.y + size.y;
    corner = {Clamp(corner.x, -half.x, half.x - size.x), Clamp(corner.y, size.y - half.y, half.y)};

    AddSpriteObject("Background", m_BackgroundSprite,
                    RectAround(corner + glm::vec2(size.x, -size.y) / 2.0f, size));
    for (int i = 0; i < count; ++i)
    {
        // Fills one column after another. With 12 rows, item 14 is in column 1, row 2, both
        // counted from 0. The 0.5 leads to the row's centre, and y is negated below because rows
        // go downwards.
        const glm::vec2 fromCorner = padding + (glm::vec2(i / rows, i % rows) + 0.5f) * rowSize;
        AddRow(i, RectAround(corner + glm::vec2(fromCorner.x, -fromCorner.y), rowSize));
    }
}

SceneObject& PickList::AddSpriteObject(const std::string& name, const std::string& sprite,
                                       const Rect& rect)
{
    SceneObject& object = SceneObject::Create(name, m_OpenList.Get());
    object.SetLocalPosition({CentreOf(rect), 0});
    auto& plate = object.Add<Sprite>();
    plate.SetSize(SizeOf(rect));
    plate.SetAtlas(m_ListAtlas);
    plate.SetSpriteName(sprite);
    return object;
}

void PickList::AddRow(int index, const Rect& rect)
{
    SceneObject& row = AddSpriteObject("Item" + std::to_string(index),
                                       index == m_Index ? m_HighlightSprite : "", rect);
    row.Add<ActionTrigger>().m_OnClick.Add(
        [self = Handle(this), index]
        {
            // Closing first means that the actions of m_OnChange find the list closed and may open
            // it again.
            self->Close();
            self->SetIndex(index);
        });
    auto& label = SceneObject::Create("Text", &row).Add<Label>();
    label.SetSize(SizeOf(rect) - glm::vec2(2 * m_Padding, 0));
    label.SetMaxLines(1);
    label.SetText(m_Items[size_t(index)]);
    if (!m_Label)
        return;
    // The style is copied when the list opens, so later changes to the label don't reach open
    // rows.
    label.SetFont(m_Label->GetFont());
    label.SetFontSize(m_Label->FontSize());
    label.SetColour(m_Label->GetColour());
    label.SetEffects(m_Label->Effects());
    label.SetMarkup(m_Label->HasMarkup());
}

void PickList::Close()
{
    // m_OpenList is emptied before the object is touched, so a nested call to Close does nothing.
    if (const Handle<SceneObject> open = std::exchange(m_OpenList, nullptr))
    {
        open->SetActive(false);
        open->Destroy();
    }
}
}    // namespace engine
