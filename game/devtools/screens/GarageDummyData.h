// Made-up settings for the garage's popups, and its reward view.
#pragma once

#include "game/garage/chips/CostConfirmPopupUI.h"
#include "game/garage/chips/ItemDetailInfoPopupUI.h"
#include "game/garage/panels/CharacterSkillAssistPopupUI.h"
#include "game/ui/config/BaseDummyData.h"

namespace game
{
class ChipDetailDummyData : public BasePopupDummyData<ItemDetailInfoPopupUI::PopupInfo>
{
    COMPONENT(ChipDetailDummyData, BasePopupDummyData)

public:
    ItemDetailInfoPopupUI::PopupInfo GetDummyPopupInfo() override;

private:
    ItemDetailInfoPopupUI::ITEMDETAIL_POPUI_STATE PopUIState = {};
    int32_t EquipChipID = NoChip;
    int32_t InvenChipID = NoChip;
};

class SkillHelpDummyData : public BasePopupDummyData<CharacterSkillAssistPopupUI::SkillPopupInfo>
{
    COMPONENT(SkillHelpDummyData, BasePopupDummyData)

public:
    CharacterSkillAssistPopupUI::SkillPopupInfo GetDummyPopupInfo() override;

private:
    int32_t skillID = 0;
};

class CostConfirmDummyData : public BasePopupDummyData<CostConfirmPopupUI::CostConfirmInfo>
{
    COMPONENT(CostConfirmDummyData, BasePopupDummyData)

public:
    CostConfirmPopupUI::CostConfirmInfo GetDummyPopupInfo() override;
};

class RewardViewDummyData : public BaseDummyData
{
    COMPONENT(RewardViewDummyData, BaseDummyData)

protected:
    void SetUpMenu(MenuUI& garage) override;
};
}    // namespace game
