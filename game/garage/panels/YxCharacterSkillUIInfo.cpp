/*
 * Shows one skill in a row and explains it on request. SetSkillInfo keeps both the ID and the
 * table entry: the tooltip takes its texts from the entry, while the popup gets the ID. The rows
 * share one tooltip, and the static s_TooltipOwner records which row's press it belongs to.
 */
#include "game/garage/panels/YxCharacterSkillUIInfo.h"

#include "engine/widget/control/Button.h"
#include "engine/widget/touch/Triggers.h"
#include "game/data/YxCSVDataPool.h"
#include "game/data/YxLocalization.h"
#include "game/garage/ItemIcons.h"
#include "game/garage/panels/CharacterSkillAssistPopupUI.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/overlays/YxToolTip.h"
#include "game/ui/widgets/TableText.h"

namespace game
{
// The operation's number is the index into Keys, so their order must follow the enum. From 3 on
// the result is "END"; a negative number becomes a huge size_t and ends up there too.
static std::string NameOfOperation(TagSkill::eOPERATION operation)
{
    static constexpr std::array Keys = {"Text_SkillActive", "Text_SkillPassive",
                                        "Text_SkillActing"};
    const size_t index = size_t(operation);
    return index < Keys.size() ? YxLocalization::Get().GetFormattedText(Keys[index]) : "END";
}

DESCRIBE(YxCharacterSkillUIInfo, icon, _skillName, _skillInfo)

void YxCharacterSkillUIInfo::OnCreate()
{
    if (engine::Button* const button = Get<engine::Button>())
        button->m_OnClick.Set({this, &YxCharacterSkillUIInfo::PressBtn_SkillAssistInfo});
    if (engine::CallbackTrigger* const trigger = Get<engine::CallbackTrigger>())
        trigger->Pressed.Add({this, &YxCharacterSkillUIInfo::OnPress});
}

void YxCharacterSkillUIInfo::OnDestroy()
{
    // A row destroyed while held may get no release, and that is what would otherwise hide the
    // tooltip.
    YxToolTip::DestroyToolTip();
}

void YxCharacterSkillUIInfo::SetSkillInfo(int32_t skillCode)
{
    m_SkillID = skillCode;
    // Points into the skill table, which the row doesn't own. It is null for an unknown code,
    // hence the empty strings below.
    _tagSkillInfo = YxCSVDataPool::Init().IfSkill.GetSkillTag(skillCode);
    ShowItemIcon(icon.Get(), _tagSkillInfo ? _tagSkillInfo->Icon : "");
    if (_skillName)
        ShowTableText(*_skillName, _tagSkillInfo ? _tagSkillInfo->Name : "");
    if (_skillInfo)
        ShowTableText(*_skillInfo, _tagSkillInfo ? _tagSkillInfo->s_Comment : "");
}

void YxCharacterSkillUIInfo::SetLabelColor(const engine::Colour& colour)
{
    for (UILocalizedLabel* const label : {_skillName.Get(), _skillInfo.Get()})
        if (label)
            label->SetColour(colour);
}

void YxCharacterSkillUIInfo::OnPress(engine::SceneObject&, bool isPressed)
{
    if (!isPressed && s_TooltipOwner != this)    // another finger already holds another skill
        return;
    // The latest press wins. Hold row A, then B: B becomes the owner, letting go of A is ignored
    // above, and letting go of B hides the tooltip.
    s_TooltipOwner = isPressed ? this : nullptr;
    // Pressing an empty row also hides a tooltip that another row had opened.
    if (!isPressed || !_tagSkillInfo)
        return YxToolTip::ActiveTooltip(false);
    YxToolTip::ShowToolTip(TableText(_tagSkillInfo->Name),
                           engine::Format("({0})", NameOfOperation(_tagSkillInfo->Skill_Type)),
                           TableText(_tagSkillInfo->s_Comment), {100, 0});
}

void YxCharacterSkillUIInfo::PressBtn_SkillAssistInfo()
{
    // The manager gives unused rows the ID 0, so tapping one opens nothing.
    if (m_SkillID == 0)
        return;
    CharacterSkillAssistPopupUI::SkillPopupInfo settings;
    settings.skillID = m_SkillID;
    settings.buttonLayout = PopupUI::ButtonLayout::Close;
    YxUIMgr::Get()->ShowPopup<CharacterSkillAssistPopupUI>(settings);
}
}    // namespace game
