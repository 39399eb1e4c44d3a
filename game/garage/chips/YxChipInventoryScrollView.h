// The garage's drawer with the spare chips for one socket at a time. The parent object slides open
// and shut with the tweens "Open" and "Shut". The button that opens the drawer can have tweens with
// the same names, which are played after the slide.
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
    engine::Handle<engine::Sprite> m_NewImage;    // can be null
};

class YxChipInventoryScrollView
    : public YxScrollViewController<YxChipSlotScrollViewInvenItemContents>
{
    COMPONENT(YxChipInventoryScrollView, YxScrollViewController)

public:
    void InitScrollView();
    void RefreshChipInventory();    // updates "new" marks and rows
    // Shows the button of the chip drawer only for cars, because drivers have no chips.
    void SetChipInventoryShowState(eRESOURCE_INDEX inventory);

    void SetChipInventory(eRESOURCE_INDEX socket);

protected:
    void OnCreate() override;
    void RegisterEventListeners() override;
    InvenItems GetScrollListData() override;

private:
    void SetNewImage();
    void OnPressButton_ChipFilter(eRESOURCE_INDEX socket);
    void OnPressButton_Enchant();

    // --- event messages ---
    void OnAnmationChipInventory(bool bForceClose, bool bForceOpen);    // toggles if both are false
    void OnFilterChipInventory(eRESOURCE_INDEX socket);
    void OnItemDetailInfoPopup(InvenItem chip);

    void PlayInventoryAnimation();
    void OnInventoryAnimationEnd();
    engine::Tween SwitchDrawerTweens(const engine::SceneObject& object) const;

    engine::Handle<engine::Sprite> m_NewImage;    // on the button that opens the chip drawer
    engine::Handle<engine::Button> m_BtnShow;
    engine::Handle<engine::Button> m_BtnClose;
    engine::Handle<engine::Button> m_BtnEnChant;
    engine::Handle<UILocalizedLabel> m_LableEmpty;
    // In the order of ChipSockets.
    std::vector<engine::Handle<YxChipInventoryToggle>> m_ChipInvenFilter;

    eRESOURCE_INDEX m_CurrentChipInventory = eRESOURCE_INDEX::NONE;
    bool m_bInvenOpen = false;
};
}    // namespace game
