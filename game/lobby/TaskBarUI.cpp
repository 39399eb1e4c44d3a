/*
 * Keeps one task bar, and adapts it to the menu that is opened. Get loads the bar on demand;
 * OnCreate then registers it in s_Instance and UIServices::taskBar and subscribes to the account's
 * money events, which OnDestroy undoes. Show looks up the menu's row in the configuration,
 * switches the parts of the bar on or off accordingly, and moves the bar in front of the menu.
 * Changes of gold and diamonds arrive as events and are counted up or down by animators, or
 * written directly if there is no animator.
 */
#include "game/lobby/TaskBarUI.h"

#include "engine/widget/Panel.h"
#include "engine/widget/touch/ActionList.h"
#include "game/assets/ResourceLoader.h"
#include "game/context/YxPlayerManager.h"
#include "game/core/GameConstants.h"
#include "game/hud/options/IngameOptionPopupUI.h"
#include "game/player/YxUserInfo.h"
#include "game/results/profile/YxProfileInfo.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/widgets/UILabelNumberAnimator.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
DESCRIBE(TaskBarUI, m_LeftAnchor, m_RightAnchor, m_BackButton, m_ProfileButton, m_TitleObject,
         m_TrackGroup, m_CurrencyGroup, m_TitleText, m_TrackLabel, m_GoldText, m_StarText,
         m_GoldTextAnimator, m_StarTextAnimator, taskbarEffects, OnPressButton_Back,
         OnPressButton_Option)
REQUIRED(TaskBarUI, m_LeftAnchor, m_RightAnchor, m_BackButton, m_ProfileButton, m_TitleObject,
         m_TrackGroup, m_CurrencyGroup, m_TrackLabel, m_GoldText, m_StarText)

static YxAccountInfo& PlayerAccount()
{
    return YxUserInfo::Get().Account();
}

TaskBarUI* TaskBarUI::Get()
{
    // LoadTaskbar returns nothing: OnCreate sets s_Instance during loading. If loading fails, the
    // handle stays null, and the next call tries again.
    if (!s_Instance)
        LoadTaskbar();
    return s_Instance.Get();
}

void TaskBarUI::LoadTaskbar()
{
    if (auto* const bar = YxUIMgr::Get()->LoadUI<TaskBarUI>(GameConstants::UI::TaskBarUI))
        bar->CloseUI();
}

void TaskBarUI::OnCreate()
{
    Super::OnCreate();
    s_Instance = this;
    // The empty deleter means that this pointer doesn't keep the bar alive, so OnDestroy has to
    // replace it before the bar is gone.
    UIServices::taskBar = std::shared_ptr<TaskBar>(this, [](TaskBar*) {});    // the scene owns it
    PlayerAccount().OnSetGold.Add({this, &TaskBarUI::OnGoldChanged});
    PlayerAccount().OnSetDiamond.Add({this, &TaskBarUI::OnDiamondChanged});
}

void TaskBarUI::CheckContent(engine::FieldReader& file) const
{
    Super::CheckContent(file);
    engine::ActionList::RemoveUnresolved(Object(), file);
}

void TaskBarUI::Initialize()
{
    Super::Initialize();
    m_ProfileButton->ResetUI();
    m_TaskbarConfig = ResourceLoader::Load<TaskbarConfig>(std::string("Configs/") +
                                                          GameConstants::Configs::TaskBar);
}

void TaskBarUI::OnDestroy()
{
    // Another bar may have registered itself in the meantime, and its entry must stay. Otherwise a
    // plain TaskBar takes over, so that the pointer is never left null here.
    if (UIServices::taskBar.get() == this)
        UIServices::taskBar = std::make_shared<TaskBar>();
    PlayerAccount().OnSetGold.Remove({this, &TaskBarUI::OnGoldChanged});
    PlayerAccount().OnSetDiamond.Remove({this, &TaskBarUI::OnDiamondChanged});
    Super::OnDestroy();
}

void TaskBarUI::OnShowComplete()
{
    if (m_ProfileButton->Object().IsActive())
        m_ProfileButton->SetUserExp();
    Super::OnShowComplete();
}

void TaskBarUI::ResetUI()
{
    Super::ResetUI();
    if (m_ProfileButton)
        m_ProfileButton->ResetUI();
}

// --- display ---

void TaskBarUI::Show(MenuUI& menu)
{
    // The key is the menu's class name, so renaming a menu class also means renaming its entry.
    // Without a configuration or an entry, the bar keeps its current content, visibility and
    // depth.
    const TaskbarConfigInfo* const row =
        m_TaskbarConfig ? m_TaskbarConfig->Find(menu.Class().Name()) : nullptr;
    if (!row)
        return;
    if (row->CloseBeforeStart)
        CloseUI();
    ShowBackButton(row->ShowBackButton);
    ShowTitle(row->ShowTitle, row->TitleTextKey);
    ShowProfile(row->ShowProfileButton);
    ShowTrackInfo(row->ShowTrackInfo);
    ShowCurrency(row->ShowCurrency);
    ShowUI();

    // Panels of the same depth are drawn in tree order. To be on top, the task bar leaves its layer
    // and rejoins it at the end.
    Object().Get<engine::Panel>()->SetDepth(menu.RootPanelDepth());
    // Must be read before the bar is detached, because Object().Parent() is a different object
    // afterwards.
    engine::SceneObject* const layer = Object().Parent();
    Object().SetParent(layer->Parent(), engine::Keep::LocalPlacement);
    Object().SetParent(layer, engine::Keep::LocalPlacement);
}

void TaskBarUI::ShowBackButton(bool show)
{
    m_BackButton->SetActive(show);
}

void TaskBarUI::ShowProfile(bool show)
{
    m_ProfileButton->Object().SetActive(show);
}

void TaskBarUI::ShowTitle(bool show, const std::string& key)
{
    m_TitleObject->SetActive(show);
    if (show)
        SetTitleText(key);
}

void TaskBarUI::SetTitleText(const std::string& key)
{
    // An empty key leaves the previous title in place.
    if (m_TitleText && !key.empty())
        m_TitleText->SetText(key);
}

void TaskBarUI::ShowTrackInfo(bool show)
{
    // Hiding is treated like having no room, so one condition decides both cases. An active group
    // therefore implies that the room and its track data exist, and the label can use them
    // unchecked.
    const YxRoomData* const room = show ? YxPlayerManager::ActiveRoom() : nullptr;
    m_TrackGroup->SetActive(room && room->TrackData());
    if (m_TrackGroup->IsActive())
        m_TrackLabel->SetUntrustedText(room->TrackData()->Name());
}

void TaskBarUI::OnEquipItemChange()
{
    m_ProfileButton->SetCharacterIcon();
}

void TaskBarUI::EnableTaskbarEffects(bool enable)
{
    for (const auto& effect : taskbarEffects)
        if (effect)
            effect->SetActive(enable);
}

// --- money ---

void TaskBarUI::ShowCurrency(bool show)
{
    m_CurrencyGroup->SetActive(show);
    if (show)
        RefreshCurrency();
}

void TaskBarUI::RefreshCurrency()
{
    // Writes both amounts at once, without counting.
    m_GoldText->SetRawText(std::to_string(PlayerAccount().Gold()));
    m_StarText->SetRawText(std::to_string(PlayerAccount().Diamond()));
}

void TaskBarUI::OnGoldChanged(int32_t previous)
{
    // The event only carries the old amount, so the account must already hold the new one. If gold
    // rises from 500 to 650, `previous` is 500 and the animator plays from 500 to 650.
    Count(m_GoldTextAnimator.Get(), previous, PlayerAccount().Gold());
}

void TaskBarUI::OnDiamondChanged(int32_t previous)
{
    Count(m_StarTextAnimator.Get(), previous, PlayerAccount().Diamond());
}

// Without an animator, the label jumps to the new amount. That refreshes both currencies, which
// does no harm to the one that hasn't changed.
void TaskBarUI::Count(UILabelNumberAnimator* animator, int32_t from, int32_t to)
{
    if (animator)
        animator->Play(from, to);
    else
        RefreshCurrency();
}

// --- buttons ---

void TaskBarUI::OnPressButton_Back()
{
    // The bar doesn't decide what going back means; it leaves that to the UI manager.
    YxUIMgr::Get()->HandleBackButton();
}

void TaskBarUI::OnPressButton_Option()
{
    IngameOptionPopupUI::PopupInfo info;
    info.isLobby = true;
    YxUIMgr::Get()->ShowPopup<IngameOptionPopupUI>(std::move(info));
}
}    // namespace game
