// Explains one of a driver's skills.
#pragma once

#include "engine/widget/picture/Sprite.h"
#include "game/ui/popups/BasicPopupUI.h"

namespace game
{
// Opened by YxCharacterSkillUIInfo when its row is tapped. The popup looks the skill up itself, so
// the opener passes just an ID.
class CharacterSkillAssistPopupUI : public BasicPopupUI
{
    COMPONENT(CharacterSkillAssistPopupUI, BasicPopupUI)

public:
    // Initialize needs settings of this type: from others it can't read a skill.
    struct SkillPopupInfo : PopupInfo
    {
        int32_t skillID = 0;
    };

    using BasicPopupUI::Initialize;
    void Initialize(const BasePopupInfo* settings) override;
    void OnPressDefaultButtons(ButtonReponse response) override;
    bool HandleBackButton() override;

private:
    engine::Handle<UILocalizedLabel> info;    // the skill's name
    engine::Handle<UILocalizedLabel> desc;
    engine::Handle<engine::Sprite> icon;
};
}    // namespace game
