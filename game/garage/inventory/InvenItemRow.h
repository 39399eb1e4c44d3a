// What the rows of all lists of owned things share.
#pragma once

#include "game/player/YxInvenItem.h"
#include "game/ui/lists/YxScrollViewItem.h"

namespace game
{
class InvenItemRow : public YxScrollViewItemContentsOf<InvenItem>
{
public:
    InvenItem Item() const { return Info().value_or(nullptr); }    // none in a filler cell

protected:
    // Of a part that the row's template may lack.
    static void ShowPart(const auto& part, bool isShown)
    {
        if (part)
            part->Object().SetActive(isShown);
    }
};
}    // namespace game
