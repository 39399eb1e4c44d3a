/*
 * Collects chips in slots and runs an upgrade with them. Every change of the slots is followed by
 * SetEtcItemInfo, which enables the button only if all slots are filled and the first chip's grade
 * has settings. An upgrade starts the first animation and sends the request; a routine then waits
 * until PreEnchantEndAnimation has delivered the new chip's id, and goes on to the end animation
 * and the popup. m_BlockEnchant doubles as the busy flag, so it has to stay active from the start
 * of an upgrade until HideAnimations.
 */
#include "game/garage/enchant/YxEnchantItemInfo.h"

#include "game/data/YxCSVDataPool.h"
#include "game/garage/LayoutTweens.h"
#include "game/garage/chips/ChipOrder.h"
#include "game/garage/chips/ItemDetailInfoPopupUI.h"
#include "game/garage/enchant/EnchantEvents.h"
#include "game/player/YxInventory.h"
#include "game/player/YxUserInfo.h"
#include "game/screens/ServerWait.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/popups/BasicPopupUI.h"
#include "game/ui/tweens/YxTweenAnimation.h"

namespace game
{
DESCRIBE(YxEnchantItemInfo, m_BtnEnchant, m_LabelSuccess, m_LabelRate, m_LabelCost, m_ArrItemSlot,
         m_fAniForceTime, m_BlockEnchant, m_AniStart, m_AniEnd, m_ResultImage, m_GradeUp,
         m_SameGrade, WaitForResult)
REQUIRED(YxEnchantItemInfo, m_BtnEnchant, m_LabelSuccess, m_LabelRate, m_LabelCost, m_ArrItemSlot,
         m_BlockEnchant, m_AniStart, m_AniEnd, m_GradeUp, m_SameGrade)

void YxEnchantItemInfo::InitEnchantItemInfo()
{
    // Has to hide m_BlockEnchant in particular: while it is active, IsEnchanting is true and the
    // upgrade button does nothing.
    HideAnimations();
    m_BtnEnchant->m_OnClick.Set({this, &YxEnchantItemInfo::OnPressButton_Enchant});
    for (size_t i = 0; i < m_ArrItemSlot.size(); ++i)
        m_ArrItemSlot[i]->Get<engine::Button>()->m_OnClick.Set(
            [this, i] { OnPressButton_CancelEnchantItemSlot(i); });
    ResetItemSlot();
}

// --- the slots ---

static bool IsSlotFilled(const engine::Handle<YxEnchantItemSlot>& slot)
{
    return slot->Info() != nullptr;
}

void YxEnchantItemInfo::ResetItemSlot()
{
    // This class only resets and reads the grade. Putting chips into the slots doesn't set it.
    m_CurrentItemGrade = YxCommonChipInfo::Grade::None;
    for (const auto& slot : m_ArrItemSlot)
        slot->UnSelectSlot();
    YxInventory::Get().UnselectAllChipItems();
    SetEtcItemInfo();
}

void YxEnchantItemInfo::SetEnchantItemInfo(const InvenItem& chip)
{
    const auto free = std::ranges::find_if_not(m_ArrItemSlot, IsSlotFilled);
    if (free == m_ArrItemSlot.end())
        return;
    (*free)->SetInfo(chip);
    SetEtcItemInfo();
}

void YxEnchantItemInfo::SetEnchantItemInfoList(const InvenItems& chips)
{
    // Fills from the first slot on. Of three slots, a list of two chips sets the first two and
    // leaves the third as it is; a list of four loses its last chip.
    for (size_t i = 0; i < std::min(m_ArrItemSlot.size(), chips.size()); ++i)
        m_ArrItemSlot[i]->SetInfo(chips[i]);
    SetEtcItemInfo();
}

void YxEnchantItemInfo::CancelEnchantItemSlot(const InvenItem& chip)
{
    for (size_t i = 0; i < m_ArrItemSlot.size(); ++i)
        if (m_ArrItemSlot[i]->Info() == chip)
            return OnPressButton_CancelEnchantItemSlot(i);
}

void YxEnchantItemInfo::OnPressButton_CancelEnchantItemSlot(size_t slotNum)
{
    // A tap on an empty slot must not make the list refresh.
    if (!IsSlotFilled(m_ArrItemSlot[slotNum]))
        return;
    m_ArrItemSlot[slotNum]->UnSelectSlot();
    SetEtcItemInfo();
    RefreshItemSlot();
}

void YxEnchantItemInfo::RefreshItemSlot()
{
    // As long as one chip is left, the list is only refreshed. Removing the last one clears the
    // selection and resets the list.
    if (std::ranges::any_of(m_ArrItemSlot, IsSlotFilled))
        return EnchantListRefreshRequested.Send();
    YxInventory::Get().UnselectAllChipItems();
    EnchantListResetRequested.Send();
}

const tagEquipSettingList* YxEnchantItemInfo::Setting() const
{
    // Looks at the first slot only, which relies on all chips in the panel having the same grade.
    // The first slot can be empty while later ones are filled, because removing a chip doesn't
    // move the others up.
    const InvenItem& chip = m_ArrItemSlot.front()->Info();
    return chip ? YxCSVDataPool::Init().IfEquipSetting.GetValue(int32_t(GradeOfChip(*chip)))
                : nullptr;
}

void YxEnchantItemInfo::SetEtcItemInfo()
{
    const tagEquipSettingList* const setting =
        std::ranges::all_of(m_ArrItemSlot, IsSlotFilled) ? Setting() : nullptr;
    m_BtnEnchant->SetUsable(setting != nullptr);
    m_LabelCost->SetRawText(std::to_string(setting ? setting->i_UpgradeCostValue : 0));
    m_LabelSuccess->Object().SetActive(setting != nullptr);
    m_LabelRate->Object().SetActive(setting != nullptr);
    if (!setting)
        return;
    m_LabelSuccess->SetText("Text_EnchantRate");
    m_LabelRate->SetText("FText_Percentage", setting->f_UpgradeRate);
}

// --- the upgrade ---

bool YxEnchantItemInfo::CheckEnchantCostValue() const
{
    const tagEquipSettingList* const setting = Setting();
    if (!setting)
        return false;
    // Gold equal to the cost is enough: 500 pays for an upgrade that costs 500. Only a lack of
    // gold shows the notice; missing settings fail silently.
    if (YxUserInfo::Get().Account().Gold() >= setting->i_UpgradeCostValue)
        return true;
    BasicPopupUI::PopupInfo notice;
    notice.mainText = "Text_EquipChipFail";
    YxUIMgr::Get()->ShowPopup<BasicPopupUI>(notice);
    return false;
}

void YxEnchantItemInfo::OnPressButton_Enchant()
{
    if (IsEnchanting() || !CheckEnchantCostValue())
        return;
    std::vector<int64_t> chips;
    for (const auto& slot : m_ArrItemSlot)
    {
        // Stricter than IsSlotFilled: the chip must also still be selected in the inventory.
        // Otherwise nothing is sent and no animation starts.
        if (!slot->IsExistItem())
            return;
        chips.push_back(slot->Info()->Index());
    }
    Web* const web = ServerWait::WebClient();
    if (!web)
        return engine::Warn("Can't upgrade chips, because nobody is signed in");
    // Comes before the request, because it sets m_bAniPlaying. Set after a response had already
    // cleared it, the flag would keep WaitForResult waiting forever.
    EnchantStartAnimation();
    web->RequestEnchantChipIdList(chips);
}

void YxEnchantItemInfo::EnchantStartAnimation()
{
    // Kept separately, because m_CurrentItemGrade is public and ResetItemSlot clears it, while
    // PostEnchantEndAnimation needs the grade that was spent.
    m_SpentGrade = m_CurrentItemGrade;
    m_bAniPlaying = true;
    ShowWithTweens(*m_BlockEnchant);
    ShowWithTweens(*m_AniStart);
    Start(&YxEnchantItemInfo::WaitForResult);
}

engine::Routine YxEnchantItemInfo::WaitForResult()
{
    constexpr float Step = 0.1f;
    // Ends when the minimum time is over and the id has arrived, checked every 0.1 s. With the
    // default of 1.6 s, a response after 0.5 s still waits until about 1.6 s, and one after 2.05 s
    // is noticed at about 2.1 s.
    for (float elapsed = 0; elapsed < m_fAniForceTime || m_bAniPlaying; elapsed += Step)
        co_await engine::Seconds(Step);
    PostEnchantEndAnimation();
}

void YxEnchantItemInfo::PreEnchantEndAnimation(int32_t chipId)
{
    m_bAniPlaying = false;
    m_iResultChipId = chipId;
}

void YxEnchantItemInfo::PostEnchantEndAnimation()
{
    const tagEquipMent* const result = FindChipRow(m_iResultChipId);
    // If grade 3 was spent, a result of grade 4 counts as higher and one of grade 3 doesn't. An id
    // without a data row also counts as not higher.
    const bool isHigher = result && result->i_Grade > int32_t(m_SpentGrade);
    ShowChipIcon(m_ResultImage.Get(), m_iResultChipId);
    m_GradeUp->SetActive(isHigher);
    m_SameGrade->SetActive(!isHigher);

    m_AniStart->SetActive(false);
    ShowWithTweens(*m_AniEnd);
    m_AniEnd->GetInSubtree<YxTweenAnimation>()->tween.WhenComplete(
        {this, &YxEnchantItemInfo::ShowResult});
}

void YxEnchantItemInfo::ShowResult()
{
    // Clears the panel before the popup opens. The result's id survives this, so it can still be
    // passed on below.
    EndEnchant();
    ItemDetailInfoPopupUI::PopupInfo settings;
    settings.PopUIState = ItemDetailInfoPopupUI::ITEMDETAIL_POPUI_STATE::ENCHANT_STATE;
    settings.InvenChipID = m_iResultChipId;
    YxUIMgr::Get()->ShowPopup<ItemDetailInfoPopupUI>(settings);
}

void YxEnchantItemInfo::EndEnchant()
{
    // Without this, a routine that is still waiting would later play the end animation on a panel
    // that has already been reset.
    Stop(&YxEnchantItemInfo::WaitForResult);
    HideAnimations();
    ResetItemSlot();
    EnchantListResetRequested.Send();
}

void YxEnchantItemInfo::HideAnimations()
{
    for (const auto& object : {m_BlockEnchant, m_AniStart, m_AniEnd})
        object->SetActive(false);
}
}    // namespace game
