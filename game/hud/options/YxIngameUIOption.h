// An older, simpler options panel that no screen opens.
#pragma once

#include "engine/widget/touch/Triggers.h"
#include "game/hud/pad/PadHelpers.h"

namespace game
{
class UILocalizedLabel;

class YxIngameUIOption : public engine::Component
{
    COMPONENT(YxIngameUIOption, engine::Component)

public:
    void Init();    // shows and applies the saved options

    void SetKeyPadType(KeyPad keyPad);
    void SetControlType(ControlType type, bool keepsBoosterState);
    void OnClickSlipStream();

    // Despite the name, active means that the moment booster's button is covered.
    bool BoosterActive() const { return m_BoosterActive; }
    void SetBoosterActive(bool active);

protected:
    void OnCreate() override;

private:
    void InitSlipStream(SlipStream option) const;
    void InitKeyPad(KeyPad keyPad) const;
    void InitControlType(ControlType type) const;
    void PlaceButtons() const;
    void OnClick_KeyPadType(engine::SceneObject& pressed);

    // Indexed by ControlType or KeyPad. Each trigger's object also has a Toggle.
    Handles<engine::CallbackTrigger> ControlTypeEvent, KeyPadTypeEvent;
    Handles<UILocalizedLabel> ControlTypeName, KeyPadTypeName;
    engine::Handle<engine::SceneObject> LobbyButton, CloseButton, ExitButton;
    bool m_BoosterActive = false;
};
}    // namespace game
