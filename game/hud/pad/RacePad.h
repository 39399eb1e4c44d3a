// The controls of a race: steering, boosters, and the buttons for items, skills, reset and options.
// Left-handed players get a mirrored layout.
//
// Keys act as fingers on these buttons: each button names its key in the layouts of
// UI_Prefabs/Hud/Pad.
#pragma once

#include "engine/input/Key.h"
#include "engine/widget/touch/Triggers.h"
#include "game/hud/pad/PadHelpers.h"

namespace game
{
class IngameOptionPopupUI;
class UIFlipAnchor;
class YxIngameUIControl;
class YxIngameUIDrift;
class YxIngameUIGauge;
class YxIngameUISkill;

class RacePad : public engine::Component
{
    COMPONENT(RacePad, engine::Component)

public:
    engine::Handle<YxIngameUIControl> m_UIControl;
    engine::Handle<YxIngameUIGauge> m_UIGauge;
    engine::Handle<YxIngameUISkill> m_UISkill;
    engine::Handle<YxIngameUIDrift> m_UIDrift;

    // Maps gamepad controls to keys. The arrow keys and Escape are missing because WindowInput maps
    // them by default.
    static std::vector<std::pair<std::string, engine::Key>> GamePadKeys();

    void ShowItems(bool isVisible);    // shows or hides items and skills
    void SetUILayout(LayoutType layout);
    void ShowOptionPopup();
    void HideOptionPopup();

protected:
    void OnCreate() override;
    void OnStart() override;
    void Frame(float seconds) override;
    void OnDestroy() override;

private:
    using Trigger = engine::Handle<engine::ActionTrigger>;

    void OnClickItem(int slot) const;
    void OnClickSkillUse(int slot) const;
    void OnClickReset() const;
    void PressButton_Pause();
    void PauseRace(bool isPaused);
    void SwapLeftLayout(LayoutType layout);

    Trigger m_ListUIEventItem1, m_ListUIEventItem2;
    Trigger m_ListUIEventSkill1, m_ListUIEventSkill2, m_ListUIEventSkill3, m_ListUIEventSkill4;
    Trigger m_ListUIEventReset, m_ListUIEventOption;

    Handles<UIFlipAnchor> m_FlipTargets;
    // These objects hold the left and the right steering button, except on the third key pad. They
    // are also in m_FlipTargets.
    engine::Handle<UIFlipAnchor> m_LeftControl, m_RightControl;
    bool m_IsSwapped = false;

    engine::Handle<IngameOptionPopupUI> m_OptionPopup;
    // If true, closing the options resumes the race.
    bool m_HasPausedRace = false;
};
}    // namespace game
