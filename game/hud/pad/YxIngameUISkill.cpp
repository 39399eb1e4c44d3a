/*
 * Shows items, driver skills and passive skills. Callers push items and skills in through the
 * setters, while Frame polls the local car for cooldowns and for the seal over the items. An item
 * passes through two objects: its YxIngameUISkillAction times the arrival, and a ShowItem routine
 * for each slot waits for that before it changes the icon. Passive skill icons are hidden again by
 * a timer in Frame.
 */
#include "game/hud/pad/YxIngameUISkill.h"

#include "engine/object/World.h"
#include "engine/widget/picture/Sprite.h"
#include "engine/widget/tweeners/WidgetTweeners.h"
#include "game/data/tables/TagSkill.h"
#include "game/hud/HudEvents.h"
#include "game/items/skills/YxCharSkills.h"
#include "game/ui/tweens/YxTweenAnimation.h"
#include "game/ui/widgets/TableText.h"
#include "game/ui/widgets/UILocalizedLabel.h"
#include "game/vehicle/YxVehicleRemoteController.h"

namespace game
{
DESCRIBE(YxIngameUISkill, m_ActiveObj, m_PositionCharacterSkill1, m_PositionCharacterSkill2,
         m_PositionItemSkill1, m_PositionItemSkill2, m_UISpriteSkill, ItemSkillBg,
         m_ItemSkillAction, m_ItemSeals, m_UISpriteCharSkill, m_UISpriteCharSkill_ex,
         m_UILabelCharSkill_ex, PassiveSkill, PassiveActionTime, PassiveSkill_Start,
         PassiveSkill_Start_Name, PassiveSkill_Start_Do)
REQUIRED(YxIngameUISkill, m_ActiveObj, m_UISpriteSkill, ItemSkillBg, m_ItemSkillAction, m_ItemSeals,
         m_UISpriteCharSkill, m_UISpriteCharSkill_ex, m_UILabelCharSkill_ex)

void YxIngameUISkill::OnCreate()
{
    KeyPadChosen.Subscribe(*this, &YxIngameUISkill::SetKeyPadType);
    for (int slot = 0; slot < int(ItemSlotCount); ++slot)
    {
        // Resetting first marks the slot as arrived, so the empty slot below is shown without
        // waiting.
        m_ItemSkillAction.at(slot)->ResetSkillAction();
        RefreshSlot(slot, nullptr);
    }
    for (int slot = 0; slot < CharSkill::Count; ++slot)
    {
        SetArrCharSkill(slot, nullptr);
        ShowCoolTime(slot, {});
    }
    SetPassiveSkill("");
}

void YxIngameUISkill::OnStart()
{
    // SetAction does nothing on an inactive object, so these have to be active before items
    // arrive.
    for (const auto& action : m_ItemSkillAction)
        action->Object().SetActive(true);
}

void YxIngameUISkill::OnDestroy()
{
    KeyPadChosen.Unsubscribe(*this);
}

void YxIngameUISkill::SetKeyPadType(KeyPad keyPad)
{
    // The indices follow the order of m_ActiveObj, where each of the first two objects holds two
    // skills.
    AttachForKeyPad(*m_ActiveObj.at(0), m_PositionCharacterSkill1, keyPad);
    AttachForKeyPad(*m_ActiveObj.at(1), m_PositionCharacterSkill2, keyPad);
    AttachForKeyPad(*m_ActiveObj.at(2), m_PositionItemSkill1, keyPad);
    AttachForKeyPad(*m_ActiveObj.at(3), m_PositionItemSkill2, keyPad);
}

// --- items ---

void YxIngameUISkill::SetArrSkill(int slot, const TagSkill* item)
{
    // Must come before SetAction, which marks the new item as still arriving. In the reverse
    // order, even an icon for a free slot would wait for its own sparks.
    if (IsRunning())
        RefreshSlot(slot, item);
    YxIngameUISkillAction& action = *m_ItemSkillAction.at(slot);
    item ? action.SetAction() : action.ResetSkillAction();
}

// Shows the item at once or, if the slot's previous item is still arriving, once the new one has
// arrived. Cancels any pending update of the same slot.
void YxIngameUISkill::RefreshSlot(int slot, const TagSkill* item)
{
    // Without this, an older routine that is still waiting could later overwrite the new icon. The
    // checked access also covers the plain index in the next line.
    m_ShowItemRoutines.at(slot).Stop();
    m_ShowItemRoutines[slot] = Start(&YxIngameUISkill::ShowItem, slot, item);
}

engine::Routine YxIngameUISkill::ShowItem(int slot, const TagSkill* item)
{
    // The flag is read again at each step, so an item that is replaced during its arrival waits
    // for the arrival of its successor.
    while (!HasItemArrived(slot))
        co_await engine::PhysicsStep();
    m_UISpriteSkill.at(slot)->SetSpriteName(item ? item->Icon : "");
    // A null item disables the icon and ends the routine after the background has changed, without
    // a blink.
    m_UISpriteSkill[slot]->SetEnabled(item);
    ItemSkillBg.at(slot)->SetSpriteName(item ? "Slot_RacingItemOn" : "Slot_RacingItem");
    if (!item)
        co_return;

    engine::RestartTweens(ItemSkillBg[slot]->Object());
    const engine::Handle<engine::AlphaTweener> blink =
        m_UISpriteSkill[slot]->Get<engine::AlphaTweener>();
    // Blinks twice. The wait lasts as long as one blink, in real time, so the second starts when
    // the first is over.
    blink->Launch();
    co_await engine::RealSeconds(blink->duration);
    blink->Launch();
}

// --- the driver's skills ---

void YxIngameUISkill::SetArrCharSkill(int slot, const TagSkill* skill)
{
    engine::Sprite& icon = *m_UISpriteCharSkill.at(slot);
    // Null hides the icon but leaves the cooldown cover alone, which Frame updates separately.
    icon.SetEnabled(skill);
    icon.Object().SetActive(skill);
    if (skill)
        icon.SetSpriteName(skill->Icon);
}

void YxIngameUISkill::ShowCoolTime(int slot, const Cooldown& cooldown)
{
    engine::Sprite& cover = *m_UISpriteCharSkill_ex.at(slot);
    engine::Label& seconds = *m_UILabelCharSkill_ex.at(slot);
    const bool isOver = cooldown.IsOver();
    // The cover is still enabled from the previous call only when the cooldown has just ended, so
    // the icon's tweens restart once. This test must stay ahead of the SetEnabled calls.
    if (isOver && cover.IsEnabled())
        engine::RestartTweens(m_UISpriteCharSkill[slot]->Object());
    cover.SetEnabled(!isOver);
    seconds.SetEnabled(!isOver);
    if (isOver)
        return;
    cover.SetFillAmount(cooldown.FractionLeft());
    seconds.SetText(engine::Format("{0:0}", cooldown.Left()));
}

// --- passive skills ---

void YxIngameUISkill::SetPassiveSkill(const std::string& icon)
{
    // PassiveSkill isn't in the REQUIRED list, so a pad may lack it.
    if (!PassiveSkill)
        return;
    PassiveSkill->Object().SetActive(!icon.empty());
    if (icon.empty())
        return;
    PassiveSkill->SetSpriteName(icon);
    engine::RestartTweens(PassiveSkill->Object());
    // A further passive skill starts the full time again, by default 2 seconds.
    m_PassiveActionTime = PassiveActionTime;
}

void YxIngameUISkill::Frame(float)
{
    const YxVehicleBase* const car = LocalCar();
    // Without a local car the seals are hidden.
    ShowAll(m_ItemSeals, car && car->m_Effects.m_OnItemEffectSeal);
    if (const YxCharSkills* const skills = YxCharSkills::Of(car))
        for (int slot = 0; slot < CharSkill::Count; ++slot)
            ShowCoolTime(slot, skills->CooldownOf(slot));
    // Counts in unscaled time, so slow motion doesn't keep the icon longer. It is hidden in the
    // frame after the time has run out.
    if (m_PassiveActionTime > 0)
        m_PassiveActionTime -= engine::World::Get().Time().UnscaledFrameTime();
    else if (PassiveSkill)
        PassiveSkill->Object().SetActive(false);
}

void YxIngameUISkill::SetPassiveSkill_Start(const TagSkill* skill)
{
    if (!PassiveSkill_Start)
        return;
    // Hiding comes first, so null needs nothing more, and a new skill's name and icon are set
    // before the announcement becomes visible.
    PassiveSkill_Start->Object().SetActive(false);
    if (!skill)
        return;
    ShowTableText(*PassiveSkill_Start_Name, skill->Name);
    PassiveSkill_Start->SetSpriteName(skill->Icon);
    PassiveSkill_Start->Object().SetActive(true);
    for (const auto& animation : PassiveSkill_Start_Do)
        animation->tween.Restart();
}
}    // namespace game
