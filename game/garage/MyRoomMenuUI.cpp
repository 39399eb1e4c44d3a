/*
 * Keeps the garage's panels, showroom and task bar in step with the inventory. A new selection or
 * another list leads to MyRoomMenuState, which chooses the visible panel and fills it from the
 * selected or equipped item. Equipping goes to the server through RequestEquip, and the widgets
 * are refreshed when OnEquipItemSuccess is called. Separately, m_ViewMode and m_ViewFade control
 * the views that fade out the interface; whatever they change on the shared task bar is undone in
 * RestoreTaskBar.
 */
#include "game/garage/MyRoomMenuUI.h"

#include "engine/widget/touch/Triggers.h"
#include "game/core/logs/LogManager.h"
#include "game/data/YxGlobals.h"
#include "game/garage/GarageEvents.h"
#include "game/garage/LayoutTweens.h"
#include "game/garage/MyRoomRewardGetUI.h"
#include "game/player/YxDataManager.h"
#include "game/player/YxInventory.h"
#include "game/showroom/YxDisplayModelController.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/tweens/YxWidgetTweenShortcuts.h"

namespace game
{
namespace
{
constexpr float ViewFadeSeconds = 0.35f;

YxDisplayModelController* Showroom()
{
    return YxGlobals::DisplayModelController.Get();
}

// The selection comes first, so the panels and showroom can preview an item that isn't equipped
// yet. Returns null if the slot has neither.
InvenItem SelectedOrEquipped(eRESOURCE_INDEX slot)
{
    const InvenItem selected = YxInventory::Get().GetSelectedItem(slot);
    return selected ? selected : YxInventory::Get().GetEquippedItem(slot);
}

// Returns null if the layout wasn't created or has no such component. The prefabs aren't in the
// REQUIRED list, so users of the panels test them for null.
template <class Panel>
Panel* MakePanel(const std::shared_ptr<engine::Template>& prefab, engine::SceneObject& parent)
{
    const engine::SceneObject* const object = InstantiateLayout(prefab, parent);
    return object ? object->Get<Panel>() : nullptr;
}
}    // namespace

DESCRIBE(MyRoomMenuUI, equipButton, rideButton, inventoryScrollView, ChipinventoryScrollView,
         statInfoParent, statInfoPrefab, skillInfoParent, skillInfoPrefab, chipInfoParent,
         chipInfoPrefab, hideUiList, rewardGetViewTouch)
REQUIRED(MyRoomMenuUI, equipButton, rideButton, inventoryScrollView, ChipinventoryScrollView,
         statInfoParent, skillInfoParent, chipInfoParent, rewardGetViewTouch)

void MyRoomMenuUI::OnCreate()
{
    Super::OnCreate();
    s_Instance = this;
    equipButton->m_OnClick.Set({this, &MyRoomMenuUI::OnPressButton_Equip});
    rideButton->m_OnClick.Set({this, &MyRoomMenuUI::OnPressButton_Ride});
    // A press on this area acts like the back button. It stays inactive until OnViewFaded presents
    // the reward.
    rewardGetViewTouch->Get<engine::ActionTrigger>()->m_OnPress.Set([this] { HandleBackButton(); });
    rewardGetViewTouch->SetActive(false);
    m_Subscriptions.Add(ServerWait::WebClient(), &Web::OnGarageReloadedListeners,
                        {this, &MyRoomMenuUI::OnGarageReloaded});
}

void MyRoomMenuUI::RegisterEventListeners()
{
    ItemSelected.Subscribe(*this, &MyRoomMenuUI::OnInventoryScrollItemSelected);
    ChipListOpenChanged.Subscribe(*this, &MyRoomMenuUI::OnMyRoomMenuChipInventory);
    EquipRequested.Subscribe(*this, &MyRoomMenuUI::RequestEquip);
}

void MyRoomMenuUI::OnDisable()
{
    RestoreTaskBar();
    Super::OnDisable();
}

void MyRoomMenuUI::Initialize()
{
    Super::Initialize();
    m_ViewMode = RoomType::Type_None;
    YxUIMgr::Get()->SetBackground(YxBackground::MyRoom);
    LogManager::Get().SendLog(eLogIndex::ENTER_MY_ROOM);

    // The exchange returns false only in the first call, which builds the panels and lists. Later
    // calls keep them and refresh the chips.
    if (std::exchange(m_IsInvenInitialized, true))
        ChipinventoryScrollView->RefreshChipInventory();
    else
    {
        // The panels must exist first, because ShowCharacterInfo and the callback given to the
        // list fill them and skip any that is still null.
        MakePanels();
        inventoryScrollView->Initialize({this, &MyRoomMenuUI::OnInventoryChange});
        ShowCharacterInfo();
        ChipinventoryScrollView->InitScrollView();
    }
    // A driver who is already sitting keeps that pose when the garage is shown again.
    if (YxDisplayModelController* const showroom = Showroom())
        showroom->OnUpdateDisplayModels(showroom->Character()->IsSitting()
                                            ? YxDisplayModelInfo::MyRoomSit
                                            : YxDisplayModelInfo::MyRoom);
}

void MyRoomMenuUI::MakePanels()
{
    m_StatInfo = MakePanel<YxCarStatUIInfo>(statInfoPrefab, *statInfoParent);
    m_CharacterSkillInfo =
        MakePanel<YxCharacterSkillUIInfoManager>(skillInfoPrefab, *skillInfoParent);
    m_EquipChipInfo = MakePanel<YxEquipChipInfo>(chipInfoPrefab, *chipInfoParent);
}

// After a lost server reply, all items are loaded again. The new items aren't selected yet, so this
// selects the equipped ones.
void MyRoomMenuUI::OnGarageReloaded()
{
    // Must come before the refreshes, which read the selection.
    YxInventory::Get().SelectEquippedItems();
    inventoryScrollView->SetScrollView();
    ChipinventoryScrollView->RefreshChipInventory();
    // MyRoomMenuState below only handles the list that is open. Updating both here also replaces
    // the car and the driver in the showroom.
    ShowCharacterInfo();
    ShowVehicleInfo();
    MyRoomMenuState(inventoryScrollView->CurrentInventory());
    UIServices::taskBar->OnEquipItemChange();
}

// --- what is selected ---

void MyRoomMenuUI::OnInventoryChange(eRESOURCE_INDEX slot)
{
    MyRoomMenuState(slot);
    ChipinventoryScrollView->SetChipInventoryShowState(slot);
}

void MyRoomMenuUI::OnInventoryScrollItemSelected()
{
    inventoryScrollView->Refresh();
    MyRoomMenuState(inventoryScrollView->CurrentInventory());
}

void MyRoomMenuUI::MyRoomMenuState(eRESOURCE_INDEX slot)
{
    // The button depends on the selection in whichever list is open, so it is updated before the
    // slots without a panel return.
    UpdateEquipButton();
    if (slot != eRESOURCE_INDEX::CAR && slot != eRESOURCE_INDEX::CHARACTER)
        return;

    // The panels for stats and skills occupy the same place, so only one is shown. Neither is shown
    // if nothing is selected or equipped, which is the case offline.
    const bool isCar = slot == eRESOURCE_INDEX::CAR;
    const bool hasItem = SelectedOrEquipped(slot) != nullptr;
    statInfoParent->SetActive(hasItem && isCar);
    skillInfoParent->SetActive(hasItem && !isCar);
    if (m_EquipChipInfo)
        m_EquipChipInfo->SetActiveInfo(isCar);
    if (!isCar)
        return ShowCharacterInfo();
    ShowVehicleInfo();
    ShowChipInfo();
}

// Finds the car set through the item's body index, then passes the set's own index to the stat
// panel. Without a car or a set, the panel and the showroom keep what they showed before.
void MyRoomMenuUI::ShowVehicleInfo()
{
    const InvenItem car = SelectedOrEquipped(eRESOURCE_INDEX::CAR);
    const auto set =
        car ? YxDataManager::Get().GetCarSetDataWithBodyIndex(car->ItemDataIndex()) : nullptr;
    if (!set)
        return;
    if (m_StatInfo)
        m_StatInfo->SetCarPartsStatInfo(eSHARE_INDEX::CAR_SET, set->Index());
    if (Showroom())
        Showroom()->OnChangeDisplayVehicle(car);
}

void MyRoomMenuUI::ShowCharacterInfo()
{
    const InvenItem driver = SelectedOrEquipped(eRESOURCE_INDEX::CHARACTER);
    if (!driver)
        return;
    if (m_CharacterSkillInfo)
        m_CharacterSkillInfo->SetSkillInfo(driver->ItemDataIndex(), false);
    // The skill panel only needs the index, but a driver without table data isn't passed to the
    // showroom.
    if (Showroom() && driver->ItemData())
        Showroom()->OnChangeDisplayCharacter(driver->ItemDataIndex());
}

void MyRoomMenuUI::ShowChipInfo()
{
    const Equipments* const set = YxInventory::Get().GetSelectedEquipments();
    if (m_EquipChipInfo && set)
        m_EquipChipInfo->SetChipInfo(set->GetChipEquipmentData());
}

// Hides the equip button while the list of chips is open. A layout can add tweens that hide the
// panel with the driver's skills, too.
void MyRoomMenuUI::OnMyRoomMenuChipInventory(bool isOpen)
{
    // The tween "True" shows and "False" hides. Opening the list pauses "True" and plays "False",
    // and closing it does the reverse.
    for (const engine::SceneObject* const object : {&equipButton->Object(), skillInfoParent.Get()})
        SwitchTweens(*object, isOpen ? "True" : "False", isOpen ? "False" : "True");
}

// --- equipping ---

InvenItem MyRoomMenuUI::ItemToEquip() const
{
    const YxInventory& inventory = YxInventory::Get();
    const InvenItem item = inventory.GetSelectedItem(inventoryScrollView->CurrentInventory());
    return inventory.IsEquippedItem(item) ? nullptr : item;
}

void MyRoomMenuUI::OnPressButton_Equip()
{
    if (const InvenItem item = ItemToEquip())
        RequestEquip(item, YxInventory::Get().GetEquipmentIndex(item));
}

// Dereferences the item, so callers must not pass null. Returns without sending anything if no web
// client is available from the wait.
void MyRoomMenuUI::RequestEquip(InvenItem item, int64_t setIndex)
{
    Web* const web =
        m_Wait.ForWeb(&Web::OnEquipItemSuccess, {this, &MyRoomMenuUI::OnEquipItemSuccess});
    if (!web)
        return;
    // A failed request only ends the wait. Nothing was changed in advance, so no widget has to be
    // restored.
    m_Wait.AlsoEndOn(&Web::OnEquipItemFailed, {});
    const bool isCar = item->Slot() == eRESOURCE_INDEX::CAR;
    // A car is sent with the slot INVENTORY and its set's index, so a car of set 3 sends 3 and
    // INVENTORY. Drivers and chips send their own slot.
    web->ReqChangeParts(setIndex, isCar ? eRESOURCE_INDEX::INVENTORY : item->Slot(), item->Index());
}

void MyRoomMenuUI::OnEquipItemSuccess(eRESOURCE_INDEX slot)
{
    // Relies on the chip slots being consecutive from CHIP to CHIP_4. Chips don't affect the equip
    // button or the task bar, so they return early.
    if (slot >= eRESOURCE_INDEX::CHIP && slot <= eRESOURCE_INDEX::CHIP_4)
    {
        ShowChipInfo();
        ChipinventoryScrollView->RefreshChipInventory();
        return;
    }
    inventoryScrollView->Refresh();
    UpdateEquipButton();
    UIServices::taskBar->OnEquipItemChange();
}

void MyRoomMenuUI::OnPressButton_Ride()
{
    if (Showroom())
        Showroom()->OnDisplayMyRoomCharacterSit();
}

// --- the views ---

void MyRoomMenuUI::ChangeViewMode()
{
    // The reward view matches neither branch, so toggling can't leave it.
    if (m_ViewMode == RoomType::Type_None)
        SetMyRoomViewMode(RoomType::Type_View);
    else if (m_ViewMode == RoomType::Type_View)
        SetMyRoomViewMode(RoomType::Type_None);
}

void MyRoomMenuUI::SetMyRoomViewMode(RoomType type)
{
    // Indexed by RoomType in its declared order: Type_None is 0 and gives "Text_MyRoom",
    // Type_RewardGetView is 2 and gives "Text_Lobby". A new view needs a key here, or at() throws.
    static constexpr std::array TitleKeys = {"Text_MyRoom", "Text_GoBack", "Text_Lobby"};
    m_ViewMode = type;
    const bool showsInterface = type == RoomType::Type_None;
    TaskBar& taskBar = *UIServices::taskBar;
    taskBar.SetTitleText(TitleKeys.at(size_t(type)));
    taskBar.EnableTaskbarEffects(showsInterface);

    // Ends a fade that is still running, so that two sequences don't set opposite alphas on the
    // same widgets after a quick toggle.
    m_ViewFade.Kill();
    m_ViewFade = engine::Sequence::Make();
    // A copy, so that the task bar's widget isn't added to hideUiList again with each change of
    // view.
    auto faded = hideUiList;
    faded.emplace_back(taskBar.RightAnchor());
    for (const auto& widget : faded)
        if (widget)
            m_ViewFade.Join(
                YxWidgetTweenShortcuts::Fade(*widget, showsInterface ? 1 : 0, ViewFadeSeconds));
    m_ViewFade.WhenComplete({this, &MyRoomMenuUI::OnViewFaded});
}

void MyRoomMenuUI::OnViewFaded()
{
    // This is called after fades in either direction, but only the reward view has more to show
    // once the interface is gone.
    if (m_ViewMode != RoomType::Type_RewardGetView)
        return;
    if (Showroom())
        Showroom()->StartMyroomTutorialView();
    YxUIMgr::Get()->LoadUI<MyRoomRewardGetUI>("UI_Prefabs/Tutorial/Tutorial_RewardGet", &Object());
    rideButton->Object().SetActive(false);
    rewardGetViewTouch->SetActive(true);
}

// The task bar outlives the garage, so restore it however the garage closes.
void MyRoomMenuUI::RestoreTaskBar()
{
    m_ViewFade.Kill();
    // The fade may have been stopped halfway, so the alpha is set directly instead of being
    // animated back.
    if (engine::Widget* const taskBarRight = UIServices::taskBar->RightAnchor())
        taskBarRight->SetAlpha(1);
    // Only the other two views turn the effects off. m_ViewMode isn't reset, so closing the reward
    // view can run this twice, from HandleBackButton and OnDisable, with the same result.
    if (m_ViewMode != RoomType::Type_None)
        UIServices::taskBar->EnableTaskbarEffects(true);
}

bool MyRoomMenuUI::HandleBackButton()
{
    if (m_ViewMode == RoomType::Type_View)
    {
        SetMyRoomViewMode(RoomType::Type_None);
        return true;
    }
    // Unlike the plain view, the reward view doesn't return to the interface: it restores the
    // buttons and goes on to close the garage.
    if (m_ViewMode == RoomType::Type_RewardGetView)
    {
        RestoreTaskBar();
        rideButton->Object().SetActive(true);
        rewardGetViewTouch->SetActive(false);
    }
    DestroyUI();
    return true;
}

void MyRoomMenuUI::DoClose()
{
    // Closing from the plain view only brings the interface back. If the garage is already
    // inactive, nobody would see that, so it really closes.
    if (m_ViewMode == RoomType::Type_View && Object().IsActiveInTree())
    {
        BaseUI::ResetUI();    // cancels the close, so that the garage takes input again
        return SetMyRoomViewMode(RoomType::Type_None);
    }
    YxInventory::Get().ResetStateForInventoryItemList(eRESOURCE_INDEX::CHIP);
    Super::DoClose();
}
}    // namespace game
