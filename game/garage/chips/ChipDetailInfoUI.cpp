/*
 * Fills one chip panel from the chip's table row and adapts its title and buttons to the popup's
 * state. SetInfo is the entry point and calls SetUIState only for a chip that exists.
 */
#include "game/garage/chips/ChipDetailInfoUI.h"

#include "game/data/YxCSVDataPool.h"
#include "game/ui/widgets/TableText.h"

namespace game
{
DESCRIBE(ChipDetailInfoUI, m_ChipOptionDescriptionScrollView, m_BtnClose, m_BtnEquip, m_BtnOK,
         m_TitleLabel, m_ItemText, m_IconImage)
REQUIRED(ChipDetailInfoUI, m_ChipOptionDescriptionScrollView, m_BtnClose, m_TitleLabel, m_ItemText)

void ChipDetailInfoUI::SetInfo(int32_t chipId, State state)
{
    // NoChip is tested first, so an empty socket causes no table lookup.
    const tagEquipMent* const row =
        chipId == NoChip ? nullptr : YxCSVDataPool::Init().IfEquipMent.GetValue(chipId);
    // Also activates a panel that an earlier call with an unknown chip had hidden.
    Object().SetActive(row != nullptr);
    if (!row)
        return;
    SetUIState(state);
    ShowItemIcon(m_IconImage.Get(), row->s_Icon);
    ShowTableText(*m_ItemText, row->s_Name);
    m_ChipOptionDescriptionScrollView->SetOptionDescriptionScrollView(row->s_Comment,
                                                                      row->iVal_Main_Effect.size());
}

void ChipDetailInfoUI::SetUIState(State state)
{
    // ENCHANT_STATE offers OK instead of Equip; other states do the opposite.
    const bool isUpgradeResult = state == State::ENCHANT_STATE;
    m_TitleLabel->SetText(isUpgradeResult ? "Text_EnChantInfo" : "Text_DetailInfo");
    if (m_BtnOK)
        m_BtnOK->Object().SetActive(isUpgradeResult);
    if (m_BtnEquip)
        m_BtnEquip->Object().SetActive(!isUpgradeResult);
}
}    // namespace game
