// The garage, where the player chooses a car, driver and chips. The inventory stores what is owned
// and selected; this connects the lists, panels, showroom and server.
#pragma once

#include "engine/tween/Sequence.h"
#include "game/garage/chips/YxChipInventoryScrollView.h"
#include "game/garage/chips/YxEquipChipInfo.h"
#include "game/garage/inventory/YxInventoryScrollView.h"
#include "game/garage/panels/YxCarStatUIInfo.h"
#include "game/garage/panels/YxCharacterSkillUIInfoManager.h"
#include "game/screens/ServerWait.h"
#include "game/showroom/ShowroomMenu.h"
#include "game/ui/screens/MenuUI.h"

namespace game
{
class MyRoomMenuUI : public MenuUI, public ShowroomMenu
{
    COMPONENT(MyRoomMenuUI, MenuUI)

public:
    // Type_View and Type_RewardGetView fade out the UI. Type_RewardGetView presents the tutorial's
    // reward until the garage closes.
    DESCRIBED_NESTED_ENUM(RoomType, Type_None, Type_View, Type_RewardGetView)

    static MyRoomMenuUI* Get() { return s_Instance.Get(); }    // can be null
    ViewID ID() const override { return ViewID::MyRoomUI; }

    engine::Handle<YxChipInventoryScrollView> ChipinventoryScrollView;

    void Initialize() override;
    bool HandleBackButton() override;

    RoomType ShowRoomType() const { return m_ViewMode; }
    void SetMyRoomViewMode(RoomType type);
    void ChangeViewMode();
    void ToggleModelView() override { ChangeViewMode(); }

    // Asks the server to make the car or driver the current one, or to put the chip into the
    // equipment set with this index. A car needs the index of its own set.
    void RequestEquip(InvenItem item, int64_t setIndex);
    void OnEquipItemSuccess(eRESOURCE_INDEX slot);

protected:
    void OnCreate() override;
    void OnDisable() override;
    void RegisterEventListeners() override;
    void DoClose() override;

private:
    void MakePanels();
    void OnGarageReloaded();

    void OnInventoryChange(eRESOURCE_INDEX slot);
    void OnInventoryScrollItemSelected();
    void OnMyRoomMenuChipInventory(bool isOpen);
    void MyRoomMenuState(eRESOURCE_INDEX slot);
    void ShowVehicleInfo();
    void ShowCharacterInfo();
    void ShowChipInfo();

    InvenItem ItemToEquip() const;    // null if nothing is selected or the item is already in use
    void UpdateEquipButton() { equipButton->SetUsable(ItemToEquip() != nullptr); }
    void OnPressButton_Equip();
    void OnPressButton_Ride();

    void OnViewFaded();
    void RestoreTaskBar();

    inline static engine::Handle<MyRoomMenuUI> s_Instance;

    engine::Handle<engine::Button> equipButton;
    engine::Handle<engine::Button> rideButton;
    engine::Handle<YxInventoryScrollView> inventoryScrollView;
    engine::Handle<engine::SceneObject> statInfoParent, skillInfoParent, chipInfoParent;
    std::shared_ptr<engine::Template> statInfoPrefab, skillInfoPrefab, chipInfoPrefab;
    std::vector<engine::Handle<engine::Widget>> hideUiList;
    engine::Handle<engine::SceneObject> rewardGetViewTouch;

    engine::Handle<YxCarStatUIInfo> m_StatInfo;
    engine::Handle<YxCharacterSkillUIInfoManager> m_CharacterSkillInfo;
    engine::Handle<YxEquipChipInfo> m_EquipChipInfo;
    bool m_IsInvenInitialized = false;

    RoomType m_ViewMode = RoomType::Type_None;
    engine::Sequence m_ViewFade;
    Subscriptions m_Subscriptions;
    ServerWait m_Wait;
};
}    // namespace game
