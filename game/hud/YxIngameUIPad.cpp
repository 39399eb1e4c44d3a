// The part of the race screen that passes calls on to the pad.
#include "game/hud/YxIngameUI.h"

#include "game/hud/pad/RacePad.h"
#include "game/hud/pad/YxIngameUIControl.h"
#include "game/hud/pad/YxIngameUIGauge.h"
#include "game/hud/pad/YxIngameUISkill.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
// m_Pad and the parts reached through it are used without a check, here and in the methods below,
// so they must be set before the race makes its first call.
void YxIngameUI::SetDrift(DriftControlType button, bool isPressed)
{
    m_Pad->m_UIControl->SetDrift(button, isPressed);
}

void YxIngameUI::SetNitroUI(bool shown, bool isItemMode)
{
    m_Pad->m_UIGauge->SetNitroUI(shown, isItemMode);
}

void YxIngameUI::DriftEndAction()
{
    m_Pad->m_UIGauge->DriftEndAction();
}

void YxIngameUI::SetActiveCrash()
{
    m_Pad->m_UIGauge->SetActiveCrash();
}

void YxIngameUI::SetNitroButtonCoolTime(float cooldown, float boostSeconds, int boostLevel)
{
    m_Pad->m_UIGauge->SetNitroButtonCoolTime(cooldown, boostSeconds, boostLevel);
}

void YxIngameUI::SetActive3rdBoostEffect(bool active)
{
    m_Pad->m_UIGauge->SetActive3rdBoostEffect(active);
}

void YxIngameUI::SetArrSkill(int slot, const TagSkill* item)
{
    // The pointer is passed on as it is, null included, so m_UISkill has to cope with an empty
    // slot.
    m_Pad->m_UISkill->SetArrSkill(slot, item);
}

void YxIngameUI::SetArrCharSkill(int slot, const TagSkill* skill)
{
    m_Pad->m_UISkill->SetArrCharSkill(slot, skill);
}

void YxIngameUI::SetPassiveSkill(const YxVehicleBase&, const std::string& icon)
{
    // The car isn't looked at: the icon reaches the pad whichever car is passed.
    m_Pad->m_UISkill->SetPassiveSkill(icon);
}

void YxIngameUI::SetPassiveSkill_Start(const YxVehicleBase&, const TagSkill& skill)
{
    // The pad takes a pointer, but this one comes from a reference and so is never null.
    m_Pad->m_UISkill->SetPassiveSkill_Start(&skill);
}

void YxIngameUI::HideOptionPopup()
{
    m_Pad->HideOptionPopup();
}
}    // namespace game
