// A chip in the list of the EnchantMenuUI. Tapping it adds the chip to the upgrade panel or removes
// it from there.
#pragma once

#include "engine/widget/control/Button.h"
#include "engine/widget/picture/Sprite.h"
#include "game/garage/inventory/InvenItemRow.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
class YxEnchantChipInventoryScrollViewInvenItemContents : public InvenItemRow
{
    COMPONENT(YxEnchantChipInventoryScrollViewInvenItemContents, InvenItemRow)

public:
    void SetInfo(std::optional<InvenItem> info) override;

protected:
    void OnCreate() override;

private:
    void OnPressRow();

    engine::Handle<engine::Button> m_Button;    // hidden in an empty cell
    engine::Handle<engine::Sprite> m_IconImage;
    engine::Handle<engine::Sprite> m_SelectedImage;
    engine::Handle<UILocalizedLabel> m_IconText;
};
}    // namespace game
