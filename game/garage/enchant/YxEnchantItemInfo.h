// The panel of the EnchantMenuUI: three slots, the cost and success rate of an upgrade, and the
// upgrade itself, from the request to the popup with the new chip.
#pragma once

#include "engine/widget/control/Button.h"
#include "game/data/tables/EquipmentTables.h"
#include "game/garage/enchant/YxEnchantItemSlot.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
class YxEnchantItemInfo : public engine::Component
{
    COMPONENT(YxEnchantItemInfo, engine::Component)

public:
    // The grade of the chips in the slots.
    YxCommonChipInfo::Grade m_CurrentItemGrade = YxCommonChipInfo::Grade::None;

    void InitEnchantItemInfo();

    // --- the slots ---
    void ResetItemSlot();
    // Puts the chip into the first free slot, if any.
    void SetEnchantItemInfo(const InvenItem& chip);
    void SetEnchantItemInfoList(const InvenItems& chips);
    void CancelEnchantItemSlot(const InvenItem& chip);

    // --- the upgrade; its first animation runs at least until the server responds ---

    bool IsEnchanting() const { return m_BlockEnchant->IsActive(); }
    void EnchantStartAnimation();
    void PreEnchantEndAnimation(int32_t chipId);
    void EndEnchant();    // ends the animations immediately and empties the slots

private:
    void OnPressButton_CancelEnchantItemSlot(size_t slotNum);
    void RefreshItemSlot();
    void SetEtcItemInfo();
    // The settings for the grade of the chip in the first slot. Null if the slot is empty.
    const tagEquipSettingList* Setting() const;

    bool CheckEnchantCostValue() const;
    void OnPressButton_Enchant();
    engine::Routine WaitForResult();
    void PostEnchantEndAnimation();
    void ShowResult();
    void HideAnimations();

    engine::Handle<engine::Button> m_BtnEnchant;
    engine::Handle<UILocalizedLabel> m_LabelSuccess;    // the caption of the success rate
    engine::Handle<UILocalizedLabel> m_LabelRate;
    engine::Handle<UILocalizedLabel> m_LabelCost;
    std::vector<engine::Handle<YxEnchantItemSlot>> m_ArrItemSlot;

    float m_fAniForceTime = 1.6f;    // minimum duration of the first animation, in seconds
    engine::Handle<engine::SceneObject> m_BlockEnchant;
    engine::Handle<engine::SceneObject> m_AniStart;
    engine::Handle<engine::SceneObject> m_AniEnd;    // shown until its first tween ends
    // Parts of m_AniEnd: the new chip's icon, and the objects for a higher and for an unchanged
    // grade.
    engine::Handle<engine::Sprite> m_ResultImage;
    engine::Handle<engine::SceneObject> m_GradeUp;
    engine::Handle<engine::SceneObject> m_SameGrade;

    // True from the start of an upgrade until the new chip's id arrives.
    bool m_bAniPlaying = false;
    int32_t m_iResultChipId = 0;
    YxCommonChipInfo::Grade m_SpentGrade = YxCommonChipInfo::Grade::None;
};
}    // namespace game
