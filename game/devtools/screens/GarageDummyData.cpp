#include "game/devtools/screens/GarageDummyData.h"

#include "game/garage/MyRoomMenuUI.h"

namespace game
{
DESCRIBE(ChipDetailDummyData, PopUIState, EquipChipID, InvenChipID)
DESCRIBE(SkillHelpDummyData, skillID)
DESCRIBE(CostConfirmDummyData)
DESCRIBE(RewardViewDummyData)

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
    dynamic_cast<MyRoomMenuUI&>(garage).SetMyRoomViewMode(
        MyRoomMenuUI::RoomType::Type_RewardGetView);
}
}    // namespace game
