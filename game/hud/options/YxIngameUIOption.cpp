/*
 * Displays saved options and passes them on as events. Init marks the matching toggles, sets the
 * local car's slipstream and sends the key pad and booster types to whoever listens. A click on a
 * key pad choice is turned into its index, saved, and sent through InitKeyPad again, so a saved
 * and a new choice take the same path.
 */
#include "game/hud/options/YxIngameUIOption.h"

#include "engine/object/World.h"
#include "engine/widget/control/Toggle.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/hud/HudEvents.h"
#include "game/hud/pad/YxIngameUIGauge.h"
#include "game/ui/widgets/UILocalizedLabel.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxIngameUIOption, ControlTypeEvent, KeyPadTypeEvent, ControlTypeName, KeyPadTypeName,
         LobbyButton, CloseButton, ExitButton, m_BoosterActive)
REQUIRED(YxIngameUIOption, KeyPadTypeEvent, LobbyButton, CloseButton, ExitButton)

namespace
{
// An index without a trigger marks nothing.
void MarkChoice(const Handles<engine::CallbackTrigger>& choices, size_t chosen)
{
    if (chosen < choices.size())
        choices[chosen]->Get<engine::Toggle>()->SetOn(true);
}
}    // namespace

void YxIngameUIOption::OnCreate()
{
    for (const auto& choice : KeyPadTypeEvent)
        choice->Clicked.Add({this, &YxIngameUIOption::OnClick_KeyPadType});
}

void YxIngameUIOption::Init()
{
    for (const auto& names : {ControlTypeName, KeyPadTypeName})
        for (size_t i = 0; i < names.size(); ++i)
            names[i]->SetParameters({int(i + 1)});
    const YxOptions& saved = YxOptions::Get();
    InitSlipStream(saved.SlipStreamOption);
    InitKeyPad(saved.KeypadOption);
    InitControlType(saved.ControlTypeOption);
    PlaceButtons();
}

void YxIngameUIOption::InitSlipStream(SlipStream option) const
{
    if (YxVehicleBase* const car = YxGameGlobals::GetVehicleLOCAL())
        car->m_SlipStream.SetOption(option == SlipStream::On);
}

void YxIngameUIOption::InitKeyPad(KeyPad keyPad) const
{
    // A saved value out of range is shown and sent as the nearest valid type, but the saved option
    // itself isn't corrected.
    const KeyPad known = std::clamp(keyPad, KeyPad::Type1, KeyPad::Type3);
    MarkChoice(KeyPadTypeEvent, size_t(known));
    KeyPadChosen.Send(known);
}

// In this older panel, the control type also selects the booster type.
void YxIngameUIOption::InitControlType(ControlType type) const
{
    MarkChoice(ControlTypeEvent, size_t(type));
    // The number is carried over unchanged, so the values of ControlType and BoosterType have to
    // correspond.
    BoosterTypeChosen.Send(BoosterType(type));
}

void YxIngameUIOption::PlaceButtons() const
{
    constexpr float Row = -248;
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    const bool showsLobbyButton = !master || !master->IsRaceOfRoom();
    LobbyButton->SetActive(showsLobbyButton);
    LobbyButton->SetLocalPosition({-275, Row, 0});
    // Three buttons stand at -275, 0 and 275. Without the lobby button, the other two move to -150
    // and 150 to stay centred.
    CloseButton->SetLocalPosition({showsLobbyButton ? 0 : -150, Row, 0});
    ExitButton->SetLocalPosition({showsLobbyButton ? 275 : 150, Row, 0});
}

void YxIngameUIOption::OnClick_KeyPadType(engine::SceneObject& pressed)
{
    // The trigger reports only its object, so the choice is found by comparing addresses.
    const auto choice = std::ranges::find_if(KeyPadTypeEvent, [&](const auto& each)
                                             { return &each->Object() == &pressed; });
    SetKeyPadType(KeyPad(choice - KeyPadTypeEvent.begin()));
}

void YxIngameUIOption::SetKeyPadType(KeyPad keyPad)
{
    // Unlike InitKeyPad, this rejects a value out of range instead of clamping it, so the saved
    // option stays untouched.
    if (keyPad < KeyPad::Type1 || keyPad > KeyPad::Type3)
        return;
    YxOptions::Get().KeypadOption.Save(keyPad);
    InitKeyPad(keyPad);
}

void YxIngameUIOption::SetControlType(ControlType type, bool keepsBoosterState)
{
    YxOptions::Get().ControlTypeOption.Save(type);
    if (!keepsBoosterState)
        SetBoosterActive(true);
}

void YxIngameUIOption::OnClickSlipStream()
{
    InitSlipStream(YxOptions::Get().SlipStreamOption);
}

void YxIngameUIOption::SetBoosterActive(bool active)
{
    m_BoosterActive = active;
    // The state is remembered even if there is no gauge to show it.
    if (const auto* const gauge = engine::World::Get().FindComponent<YxIngameUIGauge>())
        gauge->BtnCover->SetActive(active);
}
}    // namespace game
