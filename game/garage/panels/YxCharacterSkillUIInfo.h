// One skill of a driver. Holding it shows a tooltip; tapping it opens the skill's help.
#pragma once

#include "engine/widget/picture/Sprite.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
struct TagSkill;

class YxCharacterSkillUIInfo : public engine::Component
{
    COMPONENT(YxCharacterSkillUIInfo, engine::Component)

public:
    int32_t SkillID() const { return m_SkillID; }    // 0 if none
    void SetSkillInfo(int32_t skillCode);            // an unknown skill empties the row
    void SetLabelColor(const engine::Colour& colour);

    void PressBtn_SkillAssistInfo();

protected:
    void OnCreate() override;
    void OnDestroy() override;

private:
    void OnPress(engine::SceneObject& row, bool isPressed);

    engine::Handle<engine::Sprite> icon;
    engine::Handle<UILocalizedLabel> _skillName;
    engine::Handle<UILocalizedLabel> _skillInfo;

    inline static engine::Handle<YxCharacterSkillUIInfo> s_TooltipOwner;

    int32_t m_SkillID = 0;
    const TagSkill* _tagSkillInfo = nullptr;
};
}    // namespace game
