// The base of the rows in lists of owned cars, drivers and chips.
#pragma once

#include "game/player/YxInvenItem.h"
#include "game/ui/lists/YxScrollViewItem.h"

namespace game
{
class InvenItemRow : public YxScrollViewItemContentsOf<InvenItem>
{
public:
    InvenItem Item() const { return Info().value_or(nullptr); }    // null in an empty cell

protected:
    // Shows or hides a part of the row, unless the template has left it out.
    static void ShowPart(const auto& part, bool isShown)
    {
        if (part)
            part->Object().SetActive(isShown);
    }
};
}    // namespace game
