// Shows the player's two items, four skills with their cooldowns, and passive skills. RacePad
// handles the buttons.
#pragma once

#include "game/hud/pad/YxIngameUISkillAction.h"

namespace engine
{
class Label;
class Sprite;
}    // namespace engine

namespace game
{
class UILocalizedLabel;
class Cooldown;
class YxTweenAnimation;
struct TagSkill;

class YxIngameUISkill : public engine::Component
{
    COMPONENT(YxIngameUISkill, engine::Component)

public:
    static constexpr size_t ItemSlotCount = 2;

    // Null empties the slot.
    void SetArrSkill(int slot, const TagSkill* item);
    void SetArrCharSkill(int slot, const TagSkill* skill);
    bool HasItemArrived(int slot) const { return m_ItemSkillAction.at(slot)->ActionEnd(); }

    void SetPassiveSkill(const std::string& icon);    // shows that a passive skill has taken effect
    // Announces a passive skill around the start of the race. Null hides the announcement.
    void SetPassiveSkill_Start(const TagSkill* skill);

    void SetKeyPadType(KeyPad keyPad);
    void SetActive(bool shown) { ShowAll(m_ActiveObj, shown); }

protected:
    void OnCreate() override;
    void OnStart() override;
    void Frame(float seconds) override;
    void OnDestroy() override;

private:
    void RefreshSlot(int slot, const TagSkill* item);
    engine::Routine ShowItem(int slot, const TagSkill* item);
    void ShowCoolTime(int slot, const Cooldown& cooldown);

    // --- authored ---
    Handles<engine::SceneObject> m_ActiveObj;    // skills 1 and 3, skills 2 and 4, item 1, item 2
    // The parents of the objects in m_ActiveObj, one for each key pad.
    Handles<engine::SceneObject> m_PositionCharacterSkill1, m_PositionCharacterSkill2;
    Handles<engine::SceneObject> m_PositionItemSkill1, m_PositionItemSkill2;

    Handles<engine::Sprite> m_UISpriteSkill;    // icons, each with an AlphaTweener
    Handles<engine::Sprite> ItemSkillBg;
    Handles<YxIngameUISkillAction> m_ItemSkillAction;
    Handles<engine::SceneObject> m_ItemSeals;    // cover the items while the player can't use any

    Handles<engine::Sprite> m_UISpriteCharSkill;
    Handles<engine::Sprite> m_UISpriteCharSkill_ex;    // cover the icons during a cooldown
    Handles<engine::Label> m_UILabelCharSkill_ex;

    engine::Handle<engine::Sprite> PassiveSkill;
    float PassiveActionTime = 2;    // how long PassiveSkill is shown, in seconds
    engine::Handle<engine::Sprite> PassiveSkill_Start;
    engine::Handle<UILocalizedLabel> PassiveSkill_Start_Name;
    Handles<YxTweenAnimation> PassiveSkill_Start_Do;

    // --- state ---
    std::array<engine::RoutineHandle, ItemSlotCount> m_ShowItemRoutines;
    float m_PassiveActionTime = 1;    // seconds until PassiveSkill is hidden
};
}    // namespace game
