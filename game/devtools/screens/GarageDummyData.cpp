/*
 * Supplies popups with settings taken from the template's fields, and brings garage menus into
 * special states. Popup data just fills an info record before the popup opens. Menu data works on
 * the open menu, except for the class that clears the shared inventory beforehand.
 */
#include "game/devtools/screens/GarageDummyData.h"

#include "game/garage/MyRoomMenuUI.h"
#include "game/garage/enchant/YxEnchantItemInfo.h"
#include "game/player/YxInventory.h"

namespace game
{
DESCRIBE(ChipDetailDummyData, PopUIState, EquipChipID, InvenChipID)
DESCRIBE(SkillHelpDummyData, skillID)
DESCRIBE(CostConfirmDummyData)
DESCRIBE(RewardViewDummyData)
DESCRIBE(EmptyGarageDummyData)
DESCRIBE(UpgradeDummyData, resultChipId)

ItemDetailInfoPopupUI::PopupInfo ChipDetailDummyData::GetDummyPopupInfo()
{
    ItemDetailInfoPopupUI::PopupInfo info;
    info.PopUIState = PopUIState;
    info.EquipChipID = EquipChipID;
    info.InvenChipID = InvenChipID;
    return info;
}

CharacterSkillAssistPopupUI::SkillPopupInfo SkillHelpDummyData::GetDummyPopupInfo()
{
    CharacterSkillAssistPopupUI::SkillPopupInfo info;
    info.buttonLayout = PopupUI::ButtonLayout::Close;
    info.skillID = skillID;
    return info;
}

CostConfirmPopupUI::CostConfirmInfo CostConfirmDummyData::GetDummyPopupInfo()
{
    CostConfirmPopupUI::CostConfirmInfo info;
    info.buttonLayout = PopupUI::ButtonLayout::OK_Cancel;
    return info;
}

void RewardViewDummyData::SetUpMenu(MenuUI& garage)
{
    // The cast throws std::bad_cast for any other menu, so this data belongs only in a template
    // for MyRoomMenuUI.
    dynamic_cast<MyRoomMenuUI&>(garage).SetMyRoomViewMode(
        MyRoomMenuUI::RoomType::Type_RewardGetView);
}

void EmptyGarageDummyData::Initialize()
{
    YxInventory::Get().ClearInventory();
}

void UpgradeDummyData::SetUpMenu(MenuUI& menu)
{
    // The menu must contain this panel, since the result is dereferenced directly.
    YxEnchantItemInfo& panel = *menu.Object().GetInSubtree<YxEnchantItemInfo>();
    panel.m_CurrentItemGrade = YxCommonChipInfo::Grade::D_GRADE;
    panel.SetEnchantItemInfoList(
        YxInventory::Get().GetInventoryItemListExceptEquipped(eRESOURCE_INDEX::CHIP_2));
    // The end of the animation is requested right after its start, with resultChipId as the
    // outcome, so no reply is awaited.
    panel.EnchantStartAnimation();
    panel.PreEnchantEndAnimation(resultChipId);
}
}    // namespace game
