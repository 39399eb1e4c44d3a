/*
 * Fills a popup with the name, comment and icon of the skill whose ID its settings carry. The back
 * button is passed on as Cancel, so it closes the popup by the same path as the buttons.
 */
#include "game/garage/panels/CharacterSkillAssistPopupUI.h"

#include "game/data/YxCSVDataPool.h"
#include "game/garage/ItemIcons.h"
#include "game/ui/widgets/TableText.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
DESCRIBE(CharacterSkillAssistPopupUI, info, desc, icon)

void CharacterSkillAssistPopupUI::Initialize(const BasePopupInfo* settings)
{
    Super::Initialize(settings);
    const std::optional<SkillPopupInfo> popupInfo = Read<SkillPopupInfo>(settings);
    const TagSkill* const skill =
        popupInfo ? YxCSVDataPool::Init().IfSkill.GetSkillTag(popupInfo->skillID) : nullptr;
    // Other settings or an unknown ID leave the texts and icon untouched.
    if (!skill)
        return;
    if (info)
        ShowTableText(*info, skill->Name);
    if (desc)
        ShowTableText(*desc, skill->s_Comment);
    ShowItemIcon(icon.Get(), skill->Icon);
}

void CharacterSkillAssistPopupUI::OnPressDefaultButtons(ButtonReponse response)
{
    // Once closing, a further press doesn't call DestroyUI again.
    if (response != ButtonReponse::OK && !IsClosing())
        DestroyUI();
}

bool CharacterSkillAssistPopupUI::HandleBackButton()
{
    OnPressDefaultButtons(ButtonReponse::Cancel);
    return true;
}
}    // namespace game
