// A driver's name, type and skills.
#pragma once

#include "game/garage/panels/YxCharacterSkillUIInfo.h"

namespace game
{
class YxCharacterSkillUIInfoManager : public engine::Component
{
    COMPONENT(YxCharacterSkillUIInfoManager, engine::Component)

public:
    void SetActiveInfo(bool state);    // shows or hides the contents, but not the frame

    // If there is no such driver, logs a warning and changes nothing.
    void SetSkillInfo(int32_t characterIndex, bool isUseAnimation);
    void SetCharacterName(const std::string& text);
    void SetType(int32_t type);
    void SetLabelColor(const engine::Colour& colour);    // colours the driver's name and skills

protected:
    void OnStart() override { ShowTitle(); }

private:
    void ShowTitle();

    engine::Handle<UILocalizedLabel> characterName;
    engine::Handle<engine::Sprite> characterType;
    std::vector<engine::Handle<YxCharacterSkillUIInfo>> skillUIInfoArr;
    bool m_Active = true;
};
}    // namespace game
