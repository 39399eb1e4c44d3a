// The panel of the EnchantMenuUI: three slots, the cost and the chance of an upgrade, and the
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
    YxCommonChipInfo::Grade m_CurrentItemGrade = YxCommonChipInfo::Grade::None;    // of its chips

    void InitEnchantItemInfo();

    // --- the slots ---
    void ResetItemSlot();
    void SetEnchantItemInfo(const InvenItem& chip);    // into the first free one, if any is
    void SetEnchantItemInfoList(const InvenItems& chips);
    void CancelEnchantItemSlot(const InvenItem& chip);

    // --- the upgrade. Its first animation lasts until one of the two answers comes ---
    bool IsEnchanting() const { return m_BlockEnchant->IsActive(); }
    void EnchantStartAnimation();
    void PreEnchantEndAnimation(int32_t chipId);
    void EndEnchant();    // at once, with empty slots: for a failure

private:
    void OnPressButton_CancelEnchantItemSlot(size_t slotNum);
    void RefreshItemSlot();
    void SetEtcItemInfo();
    const tagEquipSettingList* Setting() const;    // of the first slot's grade; may be none

    bool CheckEnchantCostValue() const;
    void OnPressButton_Enchant();
    engine::Routine WaitForResult();
    void PostEnchantEndAnimation();
    void ShowResult();
    void HideAnimations();

    engine::Handle<engine::Button> m_BtnEnchant;
    engine::Handle<UILocalizedLabel> m_LabelSuccess;    // the caption of the rate
    engine::Handle<UILocalizedLabel> m_LabelRate;
    engine::Handle<UILocalizedLabel> m_LabelCost;
    std::vector<engine::Handle<YxEnchantItemSlot>> m_ArrItemSlot;

    float m_fAniForceTime = 1.6f;    // seconds that the first animation runs at least
    engine::Handle<engine::SceneObject> m_BlockEnchant;
    engine::Handle<engine::SceneObject> m_AniStart;
    engine::Handle<engine::SceneObject> m_AniEnd;    // lasts as long as its first tween
    // In m_AniEnd: the new chip, and what shows if its grade is higher, or else.
    engine::Handle<engine::Sprite> m_ResultImage;
    engine::Handle<engine::SceneObject> m_GradeUp;
    engine::Handle<engine::SceneObject> m_SameGrade;

    bool m_bAniPlaying = false;    // the result isn't known yet
    int32_t m_iResultChipId = 0;
    YxCommonChipInfo::Grade m_SpentGrade = YxCommonChipInfo::Grade::None;
};
}    // namespace game
