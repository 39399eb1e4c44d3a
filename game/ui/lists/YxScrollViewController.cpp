/*
 * Tracks which entry is centred: when a CentreOnChild begins to centre an object, the index is
 * read from the list item that the object's contents belong to.
 */
#include "game/ui/lists/YxScrollViewController.h"

#include "engine/object/Template.h"
#include "engine/widget/layout/CentreOnChild.h"

namespace game
{
DESCRIBE(ScrollListUI, scrollView, itemTemplate)
REQUIRED(ScrollListUI, scrollView, itemTemplate)

void ScrollListUI::OnCreate()
{
    Super::OnCreate();
    if (auto* const centring = scrollView ? scrollView->Get<engine::CentreOnChild>() : nullptr)
        centring->CentringBegan.Add({this, &ScrollListUI::OnChildCentered});
}

void ScrollListUI::OnChildCentered(engine::SceneObject& centeredObject)
{
    // An object without contents, or with contents not yet bound to an item, leaves the last index
    // in place.
    const auto* const contents = centeredObject.Get<YxScrollViewItemContents>();
    if (contents && contents->item)
        m_CenteredObjectIndex = contents->item->Index();
}
}    // namespace game
