// The base of the rows in all lists of owned items.
#pragma once

#include "game/player/YxInvenItem.h"
#include "game/ui/lists/YxScrollViewItem.h"

namespace game
{
class InvenItemRow : public YxScrollViewItemContentsOf<InvenItem>
{
public:
    InvenItem Item() const { return Info().value_or(nullptr); }    // null in a padding cell

protected:
    // Shows or hides a part, which the row's template can leave out.
    static void ShowPart(const auto& part, bool isShown)
    {
        if (part)
            part->Object().SetActive(isShown);
    }
};
}    // namespace game
