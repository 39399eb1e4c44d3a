// The menu where three chips of one grade and kind become one. Its list and its panel don't know
// each other: they send event messages, which the menu passes on.
#pragma once

#include "game/garage/enchant/YxEnchantChipInventoryScrollView.h"
#include "game/garage/enchant/YxEnchantItemInfo.h"
#include "game/screens/Subscriptions.h"
#include "game/ui/screens/MenuUI.h"

namespace game
{
class EnchantMenuUI : public MenuUI
{
    COMPONENT(EnchantMenuUI, MenuUI)

public:
    static EnchantMenuUI* Get() { return s_Instance.Get(); }    // can be null
    ViewID ID() const override { return ViewID::EnchantUI; }

    void Initialize() override;
    void ShowSocket(eRESOURCE_INDEX socket)
    {
        m_EnchantChipinventoryScrollView->ShowSocket(socket);
    }
    bool HandleBackButton() override;    // ignored while an upgrade is running

    void OnEnchantSuccess(int32_t chipId) { m_EnchantItemInfo->PreEnchantEndAnimation(chipId); }
    void OnEnchantFailed() { m_EnchantItemInfo->EndEnchant(); }

protected:
    void OnCreate() override;
    void RegisterEventListeners() override;

private:
    void OnGarageReloaded();
    void FilterListByGrade();

    void OnResetEnchantItemInfo() { m_EnchantItemInfo->ResetItemSlot(); }
    void OnAutoSelectEnchantItem(InvenItems chips);
    void OnSelectEnchantInventoryScrollItem(InvenItem chip);
    void OnCancelEnchantInventoryScrollItem(InvenItem chip);

    void OnResetEnchantInventoryScrollView();
    void OnRefreshEnchantInvenotry() { m_EnchantChipinventoryScrollView->Refresh(); }

    inline static engine::Handle<EnchantMenuUI> s_Instance;

    engine::Handle<YxEnchantChipInventoryScrollView> m_EnchantChipinventoryScrollView;
    engine::Handle<YxEnchantItemInfo> m_EnchantItemInfo;
    bool m_IsInitialized = false;
    Subscriptions m_Subscriptions;
};
}    // namespace game
