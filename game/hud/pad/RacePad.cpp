/*
 * Connects the buttons of the race HUD to the player's car and to the options popup. OnCreate
 * binds the buttons, OnStart creates the popup and closes it again, and OnDestroy destroys it. The
 * handlers for items, skills and reset look up the car at every press and ignore the press if
 * there is no car or its state forbids the action. A pause request opens the popup and pauses the
 * race; Frame then watches the popup and resumes the race once it is gone. SetUILayout flips the
 * HUD for the chosen hand.
 */
#include "game/hud/pad/RacePad.h"

#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/hud/options/IngameOptionPopupUI.h"
#include "game/hud/pad/YxIngameUIControl.h"
#include "game/hud/pad/YxIngameUIDrift.h"
#include "game/hud/pad/YxIngameUIGauge.h"
#include "game/hud/pad/YxIngameUISkill.h"
#include "game/race/RaceEvents.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/widgets/UIFlipAnchor.h"
#include "game/vehicle/YxVehicleRemoteController.h"
#include "game/vehicle/items/CarSkills.h"

namespace game
{
DESCRIBE(RacePad, m_UIControl, m_UIGauge, m_UISkill, m_UIDrift, m_ListUIEventItem1,
         m_ListUIEventItem2, m_ListUIEventSkill1, m_ListUIEventSkill2, m_ListUIEventSkill3,
         m_ListUIEventSkill4, m_ListUIEventReset, m_ListUIEventOption, m_FlipTargets, m_LeftControl,
         m_RightControl)
REQUIRED(RacePad, m_UIControl, m_UIGauge, m_UISkill, m_ListUIEventItem1, m_ListUIEventItem2,
         m_ListUIEventSkill1, m_ListUIEventSkill2, m_ListUIEventSkill3, m_ListUIEventSkill4,
         m_ListUIEventReset, m_ListUIEventOption, m_LeftControl, m_RightControl)

std::vector<std::pair<std::string, engine::Key>> RacePad::GamePadKeys()
{
    using enum engine::Key;
    return {{"lefttrigger", LeftShift},
            {"righttrigger", RightShift},
            {"a", Space},
            {"b", V},
            {"leftshoulder", Z},
            {"rightshoulder", X},
            {"x", A},
            {"righty-", S},
            {"rightx+", D},
            {"righty+", F},
            {"y", R},
            {"back", O}};
}

void RacePad::OnCreate()
{
    // A thumb that slides onto a button presses it, too.
    const auto bind = [](const Trigger& trigger, engine::ActionList engine::ActionTrigger::*when,
                         const engine::Callback<>& action)
    {
        (*trigger.*when).Set(action);
        trigger->m_OnDragOver.Set(action);
    };
    bind(m_ListUIEventItem1, &engine::ActionTrigger::m_OnPress, [this] { OnClickItem(0); });
    bind(m_ListUIEventItem2, &engine::ActionTrigger::m_OnRelease, [this] { OnClickItem(1); });
    int slot = 0;
    // The init capture copies the counter before it is increased, so the four buttons pass the
    // slots 0, 1, 2 and 3. Capturing the counter by reference would leave a dangling reference
    // after OnCreate.
    for (const Trigger& skill :
         {m_ListUIEventSkill1, m_ListUIEventSkill2, m_ListUIEventSkill3, m_ListUIEventSkill4})
        bind(skill, &engine::ActionTrigger::m_OnPress,
             [this, slot = slot++] { OnClickSkillUse(slot); });
    // Reset and options skip the helper above, so a thumb that merely slides over them doesn't
    // trigger them.
    m_ListUIEventReset->m_OnPress.Set([this] { OnClickReset(); });
    m_ListUIEventOption->m_OnPress.Set({this, &RacePad::ShowOptionPopup});
    PauseRequested.Subscribe(*this, &RacePad::PressButton_Pause);
}

// Creates the options popup, which applies the saved options.
void RacePad::OnStart()
{
    IngameOptionPopupUI::PopupInfo info;
    info.masterUI = this;
    info.gaugeUI = m_UIGauge;
    info.controlUI = m_UIControl;
    info.skillUI = m_UISkill;
    // Without a UI manager, m_OptionPopup stays null, which is why every use of it is checked.
    if (YxUIMgr* const screens = YxUIMgr::Get())
        m_OptionPopup = screens->ShowPopup<IngameOptionPopupUI>(info);
    HideOptionPopup();
}

void RacePad::OnDestroy()
{
    if (m_OptionPopup)
        m_OptionPopup->Object().Destroy();
}

void RacePad::ShowItems(bool isVisible)
{
    m_UISkill->SetActive(isVisible);
}

// --- buttons ---

void RacePad::OnClickItem(int slot) const
{
    // A press has no effect until m_UISkill reports that the item has arrived in this slot.
    if (YxVehicleRemoteController* const car = LocalCar(); car && m_UISkill->HasItemArrived(slot))
        car->m_Slots.UseRaceItem(slot);
}

void RacePad::OnClickSkillUse(int slot) const
{
    // m_CharSkill can be null, and a car in a rush ignores its skill buttons.
    const YxVehicleBase* const car = YxGameGlobals::GetVehicleLOCAL();
    if (car && car->m_CharSkill && !car->IsInRush())
        car->m_CharSkill->EVENT_USE_SKILL(slot);
}

void RacePad::OnClickReset() const
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    if (YxVehicleBase* const car = YxGameGlobals::GetVehicleLOCAL();
        car && master && master->IsOnGame())
        car->m_Respawn.ForceReset();
}

void RacePad::ShowOptionPopup()
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    if (m_OptionPopup && master && master->IsGameState(GameState::ON_GAME))
        m_OptionPopup->ShowUI();
}

void RacePad::HideOptionPopup()
{
    if (m_OptionPopup)
        m_OptionPopup->CloseUI();
}

// Called when the player has switched to another app. Opens the options, and pauses the race until
// they are closed.
void RacePad::PressButton_Pause()
{
    ShowOptionPopup();
    // ShowOptionPopup refuses outside of GameState::ON_GAME. The race is paused only if the popup
    // is really open, since closing it is what resumes the race.
    if (m_OptionPopup && m_OptionPopup->Object().IsActiveInTree())
        PauseRace(true);
}

void RacePad::Frame(float)
{
    // Polling covers every way in which the popup can disappear, including its destruction. The
    // flag is set only by PressButton_Pause, so closing options that were opened with the button
    // sends no resume.
    if (m_HasPausedRace && !(m_OptionPopup && m_OptionPopup->Object().IsActiveInTree()))
        PauseRace(false);
}

void RacePad::PauseRace(bool isPaused)
{
    m_HasPausedRace = isPaused;
    if (YxGM* const master = YxGameGlobals::m_ScriptGM.Get())
        master->Object().Send("OnPause", std::array{engine::Value(isPaused)});
}

// --- left-handed layout ---

void RacePad::SetUILayout(LayoutType layout)
{
    for (const auto& target : m_FlipTargets)
        target->Flip(layout);
    // The exchange returns the old flag, so the anchors are swapped on the first call only. Later
    // calls just flip the targets.
    if (!std::exchange(m_IsSwapped, true))
        SwapLeftLayout(layout);
}

// Keeps the left arrow on the left, although the layout is mirrored.
void RacePad::SwapLeftLayout(LayoutType layout)
{
    // Both sets of anchors are copied before either holder is overwritten. Otherwise the second
    // holder would be given its own anchors back.
    const UIFlipAnchor::AnchorData left = m_LeftControl->LeftLayout();
    const UIFlipAnchor::AnchorData right = m_RightControl->LeftLayout();
    const auto assignLayout =
        [layout](UIFlipAnchor& holder, const UIFlipAnchor::AnchorData& anchors)
    {
        holder.Overwrite(anchors.leftAnchor.relative, anchors.leftAnchor.absolute,
                         anchors.rightAnchor.relative, anchors.rightAnchor.absolute, layout);
    };
    assignLayout(*m_LeftControl, right);
    assignLayout(*m_RightControl, left);
}
}    // namespace game
