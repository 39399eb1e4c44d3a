/*
 * Connects the option toggles and buttons to saved settings and to the race screen. Initialize
 * stores the PopupInfo, registers the listeners and then passes several saved options through the
 * same setters that a player's choice goes through. Those setters save the value and, where an
 * element of the race screen is affected, update it if its handle is set, so the popup also works
 * in the lobby. Which buttons appear depends on isLobby and on the kind of race.
 */
#include "game/hud/options/IngameOptionPopupUI.h"

#include "engine/object/World.h"
#include "engine/widget/control/Button.h"
#include "engine/widget/control/Toggle.h"
#include "engine/widget/text/Label.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/logs/LogManager.h"
#include "game/hud/YxIngameUI.h"
#include "game/hud/pad/RacePad.h"
#include "game/hud/pad/YxIngameUIControl.h"
#include "game/hud/pad/YxIngameUIGauge.h"
#include "game/hud/pad/YxIngameUISkill.h"
#include "game/player/YxUserInfo.h"
#include "game/session/YxApplicationMgr.h"
#include "game/settings/YxInGameOption.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/popups/BasicToastPopupUI.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(IngameOptionPopupUI, lobbyButton, inGameCloseButton, exitButton, lobbyCloseButton,
         accountButton, logoutButton, customerCenterButton, toggleControlNormal, toggleControlEasy,
         toggleBoosterAuto, toggleBoosterManual, toggleLayoutRight, toggleLayoutLeft,
         toggleResolutionOn, toggleResolutionOff, toggleKeypadType, toggleGraphicsQuality,
         graphicsQualityLabels, disabledLabelColor)
REQUIRED(IngameOptionPopupUI, lobbyButton, inGameCloseButton, exitButton, lobbyCloseButton,
         accountButton, logoutButton, customerCenterButton, toggleControlNormal, toggleControlEasy,
         toggleBoosterAuto, toggleBoosterManual, toggleLayoutRight, toggleLayoutLeft,
         toggleResolutionOn, toggleResolutionOff, toggleKeypadType, toggleGraphicsQuality)

// Restarts the game after `seconds`. Doesn't wait for the logout message to close, because a race
// that starts in the meantime removes the message.
static engine::Routine RestartAfter(float seconds)
{
    co_await engine::RealSeconds(seconds);
    YxApplicationMgr::Get()->Restart();
}

// Settings that can't be read as a PopupInfo give the defaults: not in the lobby, and no elements
// of the race screen. m_Info has to be filled before InitUI, whose setters and ShowButtons read
// it.
void IngameOptionPopupUI::Initialize(const BasePopupInfo* settings)
{
    m_Info = Read<PopupInfo>(settings).value_or(PopupInfo());
    RegisterUIEvents();
    InitUI();
    // This popup has no control for the slipstream, so the local car's option is simply turned off
    // here, whatever is saved.
    if (YxVehicleBase* const car = YxGameGlobals::GetVehicleLOCAL())
        car->m_SlipStream.SetOption(false);
    // Set last, because SetBoosterType uses it to tell the first setup from a later choice. It is
    // not reset when the popup is initialized again.
    m_IsInitialized = true;
}

// Back does the same as the close buttons: it hides the popup in a race and destroys it in the
// lobby.
bool IngameOptionPopupUI::HandleBackButton()
{
    OnPressButton_Close();
    return true;
}

// Calls `apply` when the toggle turns on and its value differs from the saved one. The toggle that
// turns off in the same change is ignored, so a switch from Auto to Manual calls SetBoosterType
// once, with Manual. The option is captured by reference and read at the time of the change, so it
// must outlive the toggle's listener; the callers pass members of the shared YxOptions.
template <class Value>
void IngameOptionPopupUI::BindToggle(const ToggleHandle& toggle, Value value,
                                     const SavedOption<Value>& option,
                                     void (IngameOptionPopupUI::*apply)(Value))
{
    toggle->m_OnChange.Add(
        [=, this, &option]
        {
            if (toggle->IsOn() && Value(option) != value)
                (this->*apply)(value);
        });
}

void IngameOptionPopupUI::RegisterUIEvents()
{
    using Self = IngameOptionPopupUI;
    // Both close buttons share a handler, since ShowButtons displays just one of them at a time.
    lobbyButton->m_OnClick.Set({this, &Self::OnPressButton_GoLobby});
    inGameCloseButton->m_OnClick.Set({this, &Self::OnPressButton_Close});
    lobbyCloseButton->m_OnClick.Set({this, &Self::OnPressButton_Close});
    exitButton->m_OnClick.Set({this, &Self::OnPressButton_ExitGame});
    accountButton->m_OnClick.Set({this, &Self::OnPressButton_AccountInfo});
    logoutButton->m_OnClick.Set({this, &Self::OnPressButton_Logout});
    customerCenterButton->m_OnClick.Set({this, &Self::OnPressButton_customerCenter});

    const YxOptions& saved = YxOptions::Get();
    BindToggle(toggleControlNormal, ControlType::Default, saved.ControlTypeOption,
               &Self::SetControlTypeOption);
    BindToggle(toggleControlEasy, ControlType::Simple, saved.ControlTypeOption,
               &Self::SetControlTypeOption);
    BindToggle(toggleBoosterAuto, BoosterType::Auto, saved.BoosterTypeOption,
               &Self::SetBoosterType);
    BindToggle(toggleBoosterManual, BoosterType::Manual, saved.BoosterTypeOption,
               &Self::SetBoosterType);
    BindToggle(toggleLayoutRight, LayoutType::Right, saved.LayoutTypeOption, &Self::SetLayoutType);
    BindToggle(toggleLayoutLeft, LayoutType::Left, saved.LayoutTypeOption, &Self::SetLayoutType);
    BindToggle(toggleResolutionOn, true, saved.ResolutionOption, &Self::SetResolution);
    BindToggle(toggleResolutionOff, false, saved.ResolutionOption, &Self::SetResolution);
    // The position in the list is cast to the enum, so reordering the toggles in the layout would
    // change which value each one saves.
    for (size_t i = 0; i < toggleKeypadType.size(); ++i)
        BindToggle(toggleKeypadType[i], KeyPad(i), saved.KeypadOption, &Self::SetKeypadOption);
    for (size_t i = 0; i < toggleGraphicsQuality.size(); ++i)
        BindToggle(toggleGraphicsQuality[i], GraphicsQuality(i), saved.GraphicsQualityOption,
                   &Self::SetGraphicsQuality);
}

// Each setter runs before its toggle is switched on. By then the saved option equals the toggle's
// value, so the listener from BindToggle finds no difference and doesn't apply the choice a second
// time.
void IngameOptionPopupUI::InitUI()
{
    const YxOptions& saved = YxOptions::Get();
    // Any saved value other than Simple is treated as Default, and the setter saves it as such.
    const bool isEasy = saved.ControlTypeOption == ControlType::Simple;
    SetControlTypeOption(isEasy ? ControlType::Simple : ControlType::Default);
    (isEasy ? toggleControlEasy : toggleControlNormal)->SetOn(true);

    const KeyPad savedPad = saved.KeypadOption;
    // A saved value beyond the last toggle falls back to Type1, which keeps the at() below in
    // range as long as there is a toggle.
    const KeyPad keyPad = size_t(savedPad) < toggleKeypadType.size() ? savedPad : KeyPad::Type1;
    SetKeypadOption(keyPad);
    toggleKeypadType.at(size_t(keyPad))->SetOn(true);

    // As with the control type, whatever isn't Auto becomes Manual.
    const bool isAuto = saved.BoosterTypeOption == BoosterType::Auto;
    SetBoosterType(isAuto ? BoosterType::Auto : BoosterType::Manual);
    (isAuto ? toggleBoosterAuto : toggleBoosterManual)->SetOn(true);

    (saved.LayoutTypeOption == LayoutType::Right ? toggleLayoutRight : toggleLayoutLeft)
        ->SetOn(true);
    (saved.ResolutionOption ? toggleResolutionOn : toggleResolutionOff)->SetOn(true);

    ShowButtons();
    if (!m_Info.isLobby)
        for (const auto& caption : graphicsQualityLabels)
            caption->SetColour(disabledLabelColor);
    // The quality is only displayed, not applied again. A value without a toggle leaves the
    // toggles as they are.
    const GraphicsQuality quality = saved.GraphicsQualityOption;
    if (size_t(quality) < toggleGraphicsQuality.size())
        toggleGraphicsQuality[size_t(quality)]->SetOn(true);
}

// A race against other players can't be left. In the tutorial, players can only quit the game: its
// lessons start again next time, whereas going to the lobby would skip them.
void IngameOptionPopupUI::ShowButtons() const
{
    for (const ButtonHandle& button :
         {lobbyCloseButton, logoutButton, accountButton, customerCenterButton})
        button->Object().SetActive(m_Info.isLobby);
    for (const ButtonHandle& page : {accountButton, customerCenterButton})
        page->SetUsable(LogManager::Get().CanOpenPages());
    inGameCloseButton->Object().SetActive(!m_Info.isLobby);
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    // Without a race master, the race counts as neither a room race nor a tutorial, so both ways
    // out are shown. A room race shows neither, and a tutorial only the exit button.
    const bool canLeaveRace = !m_Info.isLobby && !(master && master->IsRaceOfRoom());
    exitButton->Object().SetActive(canLeaveRace);
    lobbyButton->Object().SetActive(canLeaveRace && !(master && master->IsTutorial()));
}

// --- choices ---

// Saving is enough: the car and the pad read this option whenever they need it.
void IngameOptionPopupUI::SetControlTypeOption(ControlType type)
{
    YxOptions::Get().ControlTypeOption.Save(type);
}

void IngameOptionPopupUI::SetKeypadOption(KeyPad keyPad)
{
    // InitUI relies on this call to apply the saved layout, because it only switches on the
    // layout's toggle and doesn't call SetLayoutType itself.
    SetLayoutType(YxOptions::Get().LayoutTypeOption);
    if (m_Info.controlUI)
        m_Info.controlUI->SetKeyPadType(keyPad);
    if (m_Info.skillUI)
        m_Info.skillUI->SetKeyPadType(keyPad);
    YxOptions::Get().KeypadOption.Save(keyPad);
}

void IngameOptionPopupUI::SetBoosterType(BoosterType type)
{
    if (m_Info.gaugeUI)
    {
        m_Info.gaugeUI->SetMomentBoosterType(type);
        // The cover is removed only during the first setup. Later choices leave it as
        // SetMomentBoosterType left it.
        if (!m_IsInitialized)
            m_Info.gaugeUI->BtnCover->SetActive(false);
    }
    YxOptions::Get().BoosterTypeOption.Save(type);
}

void IngameOptionPopupUI::SetLayoutType(LayoutType layout)
{
    if (m_Info.masterUI)
        m_Info.masterUI->SetUILayout(layout);
    YxOptions::Get().LayoutTypeOption.Save(layout);
}

void IngameOptionPopupUI::SetResolution(bool isHigh)
{
    // SetType takes no argument, so the choice is saved before the call. The same order holds in
    // SetGraphicsQuality.
    YxOptions::Get().ResolutionOption.Save(isHigh);
    YxInGameOption::Get().SetType();
}

void IngameOptionPopupUI::SetGraphicsQuality(GraphicsQuality quality)
{
    YxOptions::Get().GraphicsQualityOption.Save(quality);
    YxInGameOption::Get().SetType();
}

// --- buttons ---

// In a race, the popup is only hidden, because it is reused.
void IngameOptionPopupUI::OnPressButton_Close()
{
    m_Info.isLobby ? DestroyUI() : CloseUI();
}

// Only needed for time attacks: other online races have no button for leaving.
static void NotifyServerOfLeaving()
{
    if (YxGameGlobals::OnMultiPlay())
        YxGameGlobals::Network().RequestLeaveTimeAttackMode();
}

void IngameOptionPopupUI::OnPressButton_GoLobby()
{
    // The request goes out first, while the race still exists. Without a race screen, nothing else
    // happens.
    NotifyServerOfLeaving();
    if (YxIngameUI* const race = YxIngameUI::Get())
        race->OnClickLobby();
}

void IngameOptionPopupUI::OnPressButton_ExitGame()
{
    // Must come before Quit, after which there may be no chance to send the request.
    NotifyServerOfLeaving();
    engine::World::Get().Quit();
}

void IngameOptionPopupUI::OnPressButton_AccountInfo()
{
    LogManager::Get().OpenAccountInfo();
}

void IngameOptionPopupUI::OnPressButton_customerCenter()
{
    LogManager::Get().OpenSubmissionPage(YxUserInfo::Get().Account().Nickname());
}

// Logs the player out, shows a message and restarts the game when the message's time is up. The
// log entry is sent before Logout.
void IngameOptionPopupUI::OnPressButton_Logout()
{
    LogManager::Get().SendLog(eLogIndex::GAME_LOGOUT);
    LogManager::Get().Logout();
    BasicToastPopupUI::ToastPopupInfo toast;
    toast.mainText = "Msg_Logout";
    toast.waitTime = 5;
    // The routine runs on the application, not on this popup, so that the restart doesn't depend
    // on the popup staying open. It waits the same 5 seconds as the message. Without an
    // application, the message still appears but no restart follows.
    if (YxApplicationMgr* const application = YxApplicationMgr::Get())
        application->Run(RestartAfter(toast.waitTime));
    YxUIMgr::Get()->ShowSystemPopup<BasicToastPopupUI>(toast);
}
}    // namespace game
