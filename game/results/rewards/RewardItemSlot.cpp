/*
 * Fills one reward card with gold, a chest or an item. Each setter uses ShowIcon to choose between
 * two icon widgets, then fills the chosen one with its label and opens the card with ShowUI. Gold
 * and chests use the texture widget, items the sprite widget. Because ShowIcon sets the visibility
 * of both icons, the effect and the notice each time, a card can be filled again with another kind
 * of reward.
 */
#include "game/results/rewards/RewardItemSlot.h"

#include "engine/widget/picture/TextureWidget.h"
#include "game/assets/ResourceLoader.h"
#include "game/data/YxCSVDataPool.h"
#include "game/player/YxDataManager.h"
#include "game/player/YxInventory.h"
#include "game/screens/ChestTextures.h"
#include "game/ui/widgets/AnySprite.h"
#include "game/ui/widgets/TableText.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
DESCRIBE(RewardItemSlot, iconImage, iconName, iconImage2, iconName2, effectParent, noRewardParent,
         noRewardLabel)
REQUIRED(RewardItemSlot, iconImage, iconName, iconImage2, iconName2, effectParent, noRewardParent,
         noRewardLabel)

static std::string IconOfReward(eSHARE_INDEX category, const YxItemData& item)
{
    // Chips take their icon from the equipment table, found by the item's index. An index without
    // a row gives an empty name.
    if (category != eSHARE_INDEX::CHIP)
        return item.Icon();
    const tagEquipMent* const chip = YxCSVDataPool::Init().IfEquipMent.GetValue(item.Index());
    return chip ? chip->s_Icon : std::string();
}

// Shows at most one icon, and the effect only together with an icon. It also hides the notice, so
// ShowNoChest has to switch the notice on after this call.
void RewardItemSlot::ShowIcon(Icon icon)
{
    iconImage->Object().SetActive(icon == Icon::Texture);
    iconImage2->Object().SetActive(icon == Icon::Sprite);
    effectParent->SetActive(icon != Icon::None);
    noRewardParent->SetActive(false);
}

void RewardItemSlot::SetGoldRewardSlotUI(int amount)
{
    // Passing -1 only clears the icon, effect and notice. The card itself is neither opened nor
    // closed here.
    if (amount == Nothing)
        return ShowIcon(Icon::None);
    ShowIcon(Icon::Texture);
    iconImage->SetTexture(ResourceLoader::Load<engine::Texture>("Sprites/Icon_RewardCoin"));
    iconName->SetText("FText_Gold", amount);
    ShowUI();
}

void RewardItemSlot::SetChestRewardSlotUI(eGameMode mode, int chestSlot)
{
    const auto chest = YxInventory::Get().GetChestInvenItem(mode, chestSlot);
    if (!chest)
        return ShowNoChest(mode);
    // Null if the chest has no chest data, so the name is read only after a check.
    const auto* const kind = chest->GetItemData<YxChestItemData>();
    ShowIcon(Icon::Texture);
    iconImage->SetTexture(ClosedChestTexture(kind));
    iconName->SetUntrustedTextOr(kind ? TableText(kind->Name()) : std::string(), "Text_Chest");
    ShowUI();
}

void RewardItemSlot::ShowNoChest(eGameMode mode)
{
    if (!YxInventory::Get().IsChestInventoryFull(mode))
        return CloseUI();
    ShowIcon(Icon::None);
    noRewardParent->SetActive(true);
    noRewardLabel->SetText("Msg_ChestSlotFull");
    ShowUI();
}

void RewardItemSlot::SetItemRewardSlotUI(eSHARE_INDEX category, int32_t dataIndex)
{
    ShowIcon(Icon::Sprite);
    const auto item = YxDataManager::Get().GetItemData(category, dataIndex);
    // The test also sets the sprite. It must check the item first, because IconOfReward
    // dereferences it. An unknown item or a failed sprite lookup closes the card.
    if (!item || !SetSpriteFromAnyAtlas(*iconImage2, IconOfReward(category, *item)))
        return CloseUI();
    ShowTableText(*iconName2, item->Name());
    ShowUI();
}
}    // namespace game
