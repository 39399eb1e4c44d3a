// The garage's drawer of spare chips, a socket at a time. Its parent object moves by the animations
// "Open" and "Shut"; the button that opens it has two of the same names, which follow them.
#pragma once

#include "engine/tween/Tween.h"
#include "engine/widget/control/Toggle.h"
#include "game/garage/chips/YxChipSlotScrollViewInvenItemContents.h"
#include "game/ui/lists/YxScrollViewController.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
// The tab of one socket.
class YxChipInventoryToggle : public engine::Component
{
    COMPONENT(YxChipInventoryToggle, engine::Component)

public:
    engine::Handle<engine::Toggle> m_Toggle;

    void SetToggle(bool value) { m_Toggle->SetOn(value); }
    void SetNewImage(bool value);

private:
    engine::Handle<engine::Sprite> m_NewImage;    // may be absent
};

class YxChipInventoryScrollView
    : public YxScrollViewController<YxChipSlotScrollViewInvenItemContents>
{
    COMPONENT(YxChipInventoryScrollView, YxScrollViewController)

public:
    void InitScrollView();
    void RefreshChipInventory();                                  // marks and rows
    void SetChipInventoryShowState(eRESOURCE_INDEX inventory);    // only cars have chips

    void SetChipInventory(eRESOURCE_INDEX socket);

protected:
    void OnCreate() override;
    void RegisterEventListeners() override;
    InvenItems GetScrollListData() override;

private:
    void SetNewImage();
    void OnPressButton_ChipFilter(eRESOURCE_INDEX socket);
    void OnPressButton_Enchant();

    // Event messages.
    void OnAnmationChipInventory(bool bForceClose, bool bForceOpen);    // neither: the other way
    void OnFilterChipInventory(eRESOURCE_INDEX socket);
    void OnItemDetailInfoPopup(InvenItem chip);

    void PlayInventoryAnimation();
    void OnInventoryAnimationEnd();
    engine::Tween TurnTweensOf(const engine::SceneObject& object) const;

    engine::Handle<engine::Sprite> m_NewImage;    // on the button that opens it
    engine::Handle<engine::Button> m_BtnShow;
    engine::Handle<engine::Button> m_BtnClose;
    engine::Handle<engine::Button> m_BtnEnChant;
    engine::Handle<UILocalizedLabel> m_LableEmpty;
    std::vector<engine::Handle<YxChipInventoryToggle>> m_ChipInvenFilter;    // as ChipSockets

    eRESOURCE_INDEX m_CurrentChipInventory = eRESOURCE_INDEX::NONE;
    bool m_bInvenOpen = false;
};
}    // namespace game
