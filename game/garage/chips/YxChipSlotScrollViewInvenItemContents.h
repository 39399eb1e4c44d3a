// A spare chip in the garage's list. Tapping it sends ChipTapped.
#pragma once

#include "engine/widget/control/Button.h"
#include "engine/widget/picture/Sprite.h"
#include "game/garage/inventory/InvenItemRow.h"

namespace game
{
class YxChipSlotScrollViewInvenItemContents : public InvenItemRow
{
    COMPONENT(YxChipSlotScrollViewInvenItemContents, InvenItemRow)

public:
    void SetInfo(std::optional<InvenItem> info) override;

protected:
    void OnCreate() override;

private:
    void OnPressButton_ChipSelect();

    engine::Handle<engine::Button> m_Button;    // hidden in an empty cell
    engine::Handle<engine::Sprite> m_IconImage;
    engine::Handle<engine::Sprite> m_NewImage;
};
}    // namespace game
