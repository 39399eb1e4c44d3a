// The card of an owned car or driver. Tapping it selects the item and sends ItemSelected, unless
// the item is selected already.
#pragma once

#include "engine/widget/control/Button.h"
#include "engine/widget/picture/Sprite.h"
#include "game/garage/inventory/InvenItemRow.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
class YxScrollViewInvenItemContents : public InvenItemRow
{
    COMPONENT(YxScrollViewInvenItemContents, InvenItemRow)

public:
    void SetInfo(std::optional<InvenItem> info) override;
    void OnPressButton_Select();

protected:
    void OnCreate() override;

private:
    void SetIconName(const YxItemData* kind);
    void SetTypeIconImage(const YxItemData* kind);

    engine::Handle<engine::Button> button;    // hidden in an empty cell
    engine::Handle<engine::Sprite> iconImage;
    engine::Handle<engine::Sprite> typeIconImage;
    engine::Handle<engine::Sprite> selectedImage;
    engine::Handle<engine::Sprite> equippedImage;
    engine::Handle<UILocalizedLabel> itemText;
};
}    // namespace game
