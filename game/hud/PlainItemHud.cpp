/*
 * Keeps what an item race tells the HUD and draws it as text: items, skill, warnings, attacks, the
 * field and the lock on a target. The setters store pointers to skills and end times, and the
 * drawing methods compare those times with Now(). PlainHud calls FollowAim in each driving frame,
 * then ShowItems if the race uses items. FollowAim does more than draw, for it also sets the car's
 * target count and runs the lock sound. Skills are held by pointer, so they must outlive their use
 * here.
 */
#include "game/hud/PlainItemHud.h"

#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"
#include "engine/widget/InterfaceRoot.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/hud/PlainText.h"
#include "game/patterns/aim/YxPatternCrossHairs.h"
#include "game/vehicle/YxVehicleBase.h"
#include "game/vehicle/items/HeldItem.h"

namespace game
{
using namespace plain;

namespace
{
constexpr engine::Colour Red{1, 0.5f, 0.45f, 1};
constexpr engine::Colour Blue{0.45f, 0.85f, 1, 1};
constexpr engine::Colour Idle{0.75f, 0.75f, 0.8f, 1};
constexpr float AttackShown = 4;    // seconds

float Now()
{
    return YxGameGlobals::GetRealTime();
}

// Builds the text key without spaces, so "Ice Bomb" looks for "Text_Skill_IceBomb". If there is no
// such text, the name from the table is shown as it is, spaces included.
std::string NameOfSkill(const std::string& nameInTable)
{
    std::string key = "Text_Skill_" + nameInTable;
    std::erase(key, ' ');
    const std::string* const name = YxLocalization::Get().GetText(key);
    return name ? *name : nameInTable;
}

// "Icon_Item_Missile" stands for a missile.
std::string NameOfIcon(const std::string& icon)
{
    // Without an underscore rfind gives npos, and npos + 1 wraps to 0, so the whole name is used.
    return NameOfSkill(icon.substr(icon.rfind('_') + 1));
}

// Centred on a point so high above the car, if that is in the picture.
void WriteAt(const YxVehicleBase& car, float metres, const std::string& text, float size,
             const engine::Colour& colour)
{
    const engine::Camera* const camera = YxGameGlobals::Camera().VehicleCamera();
    if (!camera)
        return;
    // A point behind the camera can still have an x and y within the picture, so its depth must be
    // positive. The viewport counts y upwards and Write counts down: y 0.7 at size 0.028 lands at
    // 0.2832, a little above the point.
    const glm::vec3 seen = camera->WorldToViewport(car.BodyPosition() + engine::Up * metres);
    if (seen.z > 0)
        Write(text, seen.x, 1 - seen.y - size * 0.6f, size, colour, 0.5f);
}
}    // namespace

// Without a car the text stays empty and the colour white, so an attack without a known user can
// still be listed.
PlainItemHud::Name::Name(const YxVehicleBase* car) : colour(White)
{
    if (!car)
        return;
    text = car->IsVehicleLocal() ? Text("Text_HudYou") : car->m_NickName;
    if (car->m_Team != DqTeamColor::NONE)
        colour = car->m_Team == DqTeamColor::RED ? Red : Blue;
}

// --- what it is told ---

void PlainItemHud::SetArrSkill(int slot, const TagSkill* item)
{
    // Null empties the place. A slot out of range, negative ones included, makes at() throw.
    m_ArrSkillInfo.at(size_t(slot)) = item;
}

void PlainItemHud::SetItemUseIcon(int playerSlot, int itemSlot, const TagSkill* item)
{
    // The first item told for a car creates its entry, with the other places null.
    m_Held[playerSlot].at(size_t(itemSlot)) = item;
}

void PlainItemHud::SetArrCharSkill(int slot, const TagSkill* skill)
{
    // Slot 0 alone counts here. A passive skill, or null, clears m_ActiveSkill, and ShowButtons
    // then leaves out its line.
    if (slot == 0)
        m_ActiveSkill =
            skill && skill->Skill_Type == TagSkill::eOPERATION::ACTIVE ? skill : nullptr;
}

void PlainItemHud::SetCharSkillDuring(int slot, float seconds)
{
    // Stores the end and not the rest: 5 seconds told at 100 give 105, and at 103 CoolTimeLeft
    // returns 2. Once the skill is ready, that value is 0 or negative.
    if (slot == 0)
        m_SkillReadyTime = Now() + seconds;
}

float PlainItemHud::CoolTimeLeft() const
{
    return m_SkillReadyTime - Now();
}

void PlainItemHud::SetPassiveSkill(const YxVehicleBase&, const std::string& icon)
{
    m_Passive = NameOfIcon(icon);
    m_PassiveEndTime = Now() + 2;
}

void PlainItemHud::SetPassiveSkill_Start(const YxVehicleBase& car, const TagSkill& skill)
{
    // This sets the end time and a name taken from the icon; the next line must follow it to put
    // the skill's own name in place.
    SetPassiveSkill(car, skill.Icon);
    m_Passive = NameOfSkill(skill.Name);
}

int PlainItemHud::AddWarningUI(const std::string& icon)
{
    // Markers start at 1 and are not used twice. The warning stays hidden until UpdateWarningUI
    // first shows it.
    m_Warnings[++m_LastMarker] = {NameOfIcon(icon)};
    return m_LastMarker;
}

void PlainItemHud::UpdateWarningUI(int marker, const glm::vec3&, float, bool shown)
{
    // Not shown means over: the entry is removed, and later updates with its marker find nothing
    // and are ignored.
    if (!shown)
        m_Warnings.erase(marker);
    else if (const auto found = m_Warnings.find(marker); found != m_Warnings.end())
        found->second.isShown = true;
}

void PlainItemHud::SetAttackState(const YxVehicleBase& target, const TagSkill& skill)
{
    ShowAttack(YxGameGlobals::GetVehicleLOCAL(), target, skill, false);
}

// One attack may be told by the struck car, by its skill and by the player's car: it gets one line.
void PlainItemHud::ShowAttack(const YxVehicleBase* user, const YxVehicleBase& target,
                              const TagSkill& skill, bool isWardedOff)
{
    constexpr size_t Lines = 4;
    constexpr float SameAttack = 1;    // seconds
    const Attack attack{Name(user), Name(&target), &skill, isWardedOff, Now()};
    // Whether the attack was warded off is not compared, so the first telling decides how the line
    // reads. Told at 10.0, the same attack is dropped at 10.4 and gets a new line at 11.2.
    const auto isSame = [&](const Attack& told)
    {
        return told.user == attack.user && told.target == attack.target && told.skill == &skill &&
               attack.time - told.time < SameAttack;
    };
    if (std::ranges::any_of(m_Attacks, isSame))
        return;
    // Adding at the front keeps the list newest first, which ShowAttacks relies on to stop early.
    m_Attacks.push_front(attack);
    if (m_Attacks.size() > Lines)
        m_Attacks.pop_back();
}

void PlainItemHud::FollowAim(YxVehicleBase& car, bool isRacing)
{
    const bool isAiming = isRacing && car.GetUseCrossHairsItem() && !car.m_Aim.m_TargetList.empty();
    YxVehicleBase* const target = isAiming ? car.m_Aim.m_TargetList.front().Get() : nullptr;
    // Must be read before m_Locked is set anew: the sound is stopped in the frame in which a lock
    // turns into none.
    const bool wasLocked = m_Locked.Id() != 0;
    // A car that has reached the goal is no longer a target, even if it still heads the list.
    m_Locked = target && !target->IsGoal() ? target : nullptr;
    car.SetItemTargetCount(m_Locked ? 1 : 0);
    if (m_Locked && !YxGameGlobals::m_ScriptGM->IsPause())
        YxGameGlobals::Sound().PlaySoundFxCheck(SOUND_FX::MISSILE_TARGET);
    else if (!m_Locked && wasLocked)
        YxGameGlobals::Sound().StopSoundFx(SOUND_FX::MISSILE_TARGET);
    // The reticle is wanted as soon as an aimed item is in use, with or without a lock;
    // GuideReticle shows it idle when there is none.
    GuideReticle(isRacing && car.GetUseCrossHairsItem());
}

// Its interface, with a camera of its own, is switched on only while the player aims.
void PlainItemHud::GuideReticle(bool isAiming) const
{
    using State = YxPatternCrossHairs::State;
    if (!m_Reticle)
        return;
    engine::SceneObject& corner = *m_Reticle->Object().Parent();
    corner.Parent()->SetActive(isAiming);
    if (!isAiming)
        return m_Reticle->SetNextState(State::DISABLE);

    // Worked out in each aiming frame, so it follows a change of size: 1280 by 720 gives -640 and
    // -360.
    corner.SetLocalPosition({engine::InterfaceRoot::SizeAt(corner) / -2.0f, 0});
    const engine::Collider* const hull =
        m_Locked ? m_Locked->m_Chassis.m_ColliderBody.Get() : nullptr;
    m_Reticle->m_TargetVehicle = m_Locked;
    m_Reticle->m_TargetObject = hull ? &hull->Object() : nullptr;
    m_Reticle->m_IsValid = hull != nullptr;
    // RUN_AFTER is set just when the target differs from the reticle's previous one, so a steady
    // lock does not ask for it again and again.
    if (!hull)
        m_Reticle->SetNextState(State::IDLE);
    else if (m_Reticle->m_TargetPrevious != m_Reticle->m_TargetObject)
        m_Reticle->SetNextState(State::RUN_AFTER);
}

// --- the picture ---

void PlainItemHud::ShowItems(const YxVehicleBase& car) const
{
    ShowButtons(car);
    ShowField();
    ShowWarnings();
    ShowAttacks();
}

void PlainItemHud::ShowButtons(const YxVehicleBase& car) const
{
    // Indexed by item slot, so it needs an entry for each of the ItemSlots::SlotCount places.
    constexpr const char* Keys[] = {"Z   ", "X   "};
    constexpr float Size = 0.055f;
    float down = 0.76f;
    for (size_t slot = 0; slot < m_ArrSkillInfo.size(); ++slot, down += 0.07f)
    {
        // The empty place must be tested first, as the other cases read the item's name. A seal
        // comes before aiming, so a sealed item doesn't offer to fire.
        const TagSkill* const item = m_ArrSkillInfo[slot];
        if (!item)
            Write(Keys[slot] + std::string("-"), 0.02f, down, Size, Idle, 0);
        else if (car.m_Effects.m_OnItemEffectSeal)
            Write(Keys[slot] + Text("FText_HudSealed", NameOfSkill(item->Name)), 0.02f, down, Size,
                  Idle, 0);
        else if (car.GetUseCrossHairsItem() == car.GetRaceItemNum(int(slot)))
            Write(Keys[slot] + Text("FText_HudFire", NameOfSkill(item->Name)), 0.02f, down, Size,
                  Warning, 0);
        else
            Write(Keys[slot] + NameOfSkill(item->Name), 0.02f, down, Size, Gold, 0);
    }
    if (!m_ActiveSkill)
        return;
    // Rounded up, so 0.2 seconds still show as 1 and the skill looks ready no sooner than it is.
    const int wait = int(std::ceil(CoolTimeLeft()));
    const std::string skill = NameOfSkill(m_ActiveSkill->Name);
    Write("A   " + (wait > 0 ? Text("FText_HudWait", skill, wait) : skill), 0.02f, down + 0.01f,
          0.045f, wait > 0 ? Idle : White, 0);
}

// The order of the race, and a name over each car that is near.
void PlainItemHud::ShowField() const
{
    constexpr float NamedWithin = 80;    // metres
    const YxVehicleBase& player = *YxGameGlobals::m_ScriptVL;
    float down = 0.16f;
    int place = 0;
    for (const engine::Handle<YxVehicleBase>& car : YxGameGlobals::m_ScriptGM->GetCurrentRankList())
    {
        // Skipped before the place is counted, so the numbers have no gap.
        if (!car)
            continue;
        const Name name(car.Get());
        std::string row = std::to_string(++place) + "  " + name.text;
        // The player's own items are left out, since ShowButtons lists them. A rival's row may
        // read "2  Rival  [Missile]".
        if (const auto held = m_Held.find(car->m_PlayerSlot);
            held != m_Held.end() && car != &player)
            for (const TagSkill* item : held->second)
                if (item)
                    row += "  [" + NameOfSkill(item->Name) + "]";
        Write(row, 0.02f, down, 0.035f, name.colour, 0);
        down += 0.042f;
        // No name over the player's own car, nor over an invisible one, which the name would give
        // away.
        if (car.Get() != &player && !car->m_Effects.m_bIsInvisible &&
            glm::distance(car->BodyPosition(), player.BodyPosition()) < NamedWithin)
            WriteAt(*car, 2.4f, name.text, 0.028f, name.colour);
    }
}

void PlainItemHud::ShowWarnings() const
{
    constexpr float Beat = 0.15f;    // seconds
    // The colour changes every 0.15 seconds: time 1.0 falls into beat 6 and is bright, 1.1 into
    // beat 7 and is not.
    const bool isBright = int(Now() / Beat) % 2 == 0;
    float down = 0.14f;
    for (const auto& [marker, incoming] : m_Warnings)
        if (incoming.isShown)
        {
            Write("!!  " + incoming.name + "  !!", 0.5f, down, 0.068f, isBright ? Warning : Gold);
            down += 0.09f;
        }
}

void PlainItemHud::ShowAttacks() const
{
    constexpr float Size = 0.038f;
    float down = 0.22f;
    for (const Attack& attack : m_Attacks)
    {
        // The rest are older still, so the loop can end here.
        if (Now() - attack.time > AttackShown)
            return;
        const std::string item = "  " +
                                 Text(attack.isWardedOff ? "FText_HudBlocked" : "FText_HudHits",
                                      NameOfSkill(attack.skill->Name)) +
                                 "  ";
        // The line is built from the right edge leftwards, in three parts because each has its own
        // colour. With a target 0.1 wide and an item text 0.2 wide, the item ends at 0.88 and the
        // user at 0.68.
        const float itemEnd = 0.98f - WidthOf(attack.target.text, Size);
        Write(attack.target.text, 0.98f, down, Size, attack.target.colour, 1);
        Write(item, itemEnd, down, Size, attack.isWardedOff ? Idle : White, 1);
        Write(attack.user.text + ":", itemEnd - WidthOf(item, Size), down, Size, attack.user.colour,
              1);
        down += 0.046f;
    }
}

// Kept apart from ShowItems, because LateFrame calls it in races without items as well.
void PlainItemHud::ShowPassiveSkill() const
{
    if (Now() < m_PassiveEndTime)
        Write(m_Passive, 0.5f, 0.48f, 0.05f, Gold);
}
}    // namespace game
