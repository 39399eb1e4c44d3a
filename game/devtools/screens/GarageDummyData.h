// Sample data for the garage's popups, and menu states that can't be reached by tapping.
#pragma once

#include "game/devtools/screens/BaseDummyData.h"
#include "game/garage/chips/CostConfirmPopupUI.h"
#include "game/garage/chips/ItemDetailInfoPopupUI.h"
#include "game/garage/panels/CharacterSkillAssistPopupUI.h"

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

// Empties the sample account's inventory until the game exits.
class EmptyGarageDummyData : public BaseDummyData
{
    COMPONENT(EmptyGarageDummyData, BaseDummyData)

public:
    void Initialize() override;
};

// Plays the animation for upgrading chips, without a server.
class UpgradeDummyData : public BaseDummyData
{
    COMPONENT(UpgradeDummyData, BaseDummyData)

protected:
    void SetUpMenu(MenuUI& menu) override;

private:
    int32_t resultChipId = NoChip;
};
}    // namespace game
