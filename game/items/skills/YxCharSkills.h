// A driver's skills: one active, the others passive.
#pragma once

#include "engine/reflect/Enum.h"
#include "game/data/tables/TagSkill.h"
#include "game/vehicle/items/CarSkills.h"

#include <array>
#include <vector>

namespace game
{
class YxSkillItem;
class YxVehicleBase;
struct tagCharacter;
struct YxVehicleNotify;

struct CharSkill
{
    static constexpr int Count = 4;

    static CharSkill Create(const tagCharacter& driver);
    void SetSkillCoolTime(int index, int reductionSeconds);
    static bool IsUpgradedFromTableID(int32_t item);    // according to the item database

    std::array<int, Count> m_SkillID{};          // less than 1 means none
    std::array<int, Count> m_SkillCoolTime{};    // seconds
};

// A skill's cooldown. It runs in real time, even during a pause.
class Cooldown
{
public:
    void Begin(float seconds);
    float Left() const;    // the remaining seconds
    float FractionLeft() const { return Left() / m_Duration; }
    bool IsOver() const { return Left() <= 0; }

private:
    float m_Duration = 0;
    double m_End = 0;
};

class YxCharSkills : public DriverSkills
{
    COMPONENT(YxCharSkills, DriverSkills)

public:
    // Bonuses for EVENT_CONSUME_ITEM_APPLY, which ignores all but LAST_SPURT and LAP_BOOSTER.
    DESCRIBED_NESTED_ENUM(TYPE, START_BOOST, STAT_UP, INSTANT_BOOST, LAST_SPURT, RARA_BONUS,
                          SLIP_STREAM, LAP_BOOSTER, END)

    // One effect per skill, in the order in which they were applied.
    using Passives = std::vector<const TagSkill::EffectInfo*>;

    // Null if the car is null or has no skills.
    static YxCharSkills* Of(const YxVehicleBase* car);

    void Set(YxVehicleBase& car, std::optional<CharSkill> skills);
    void SetCharSkill();    // call once, when all cars are on the grid
    void AddPassiveItem(const TagSkill::EffectInfo& effect);
    bool HasPassive(int code) const;    // looks only at the driver's own skills

    void EVENT_USE_SKILL(int index) override;
    void EVENT_USE_SKILL_FIRST() { EVENT_USE_SKILL(0); }
    void EVENT_USE_SKILL_SECOND() { EVENT_USE_SKILL(1); }
    void EVENT_USE_SKILL_THIRD() { EVENT_USE_SKILL(2); }
    void EVENT_USE_SKILL_FOURTH() { EVENT_USE_SKILL(3); }
    void EVENT_USE_SKILL_AI() override;
    YxSkillItem* ExecuteConsumeItem(int index);    // returns the skill, or null if there is none
    static void PostUIEventRaceItemExecuted(std::string_view event);

    // Starts the cooldown of the player's skill.
    void SetCharSkillDuring(int index, float seconds) { m_Cooldowns.at(index).Begin(seconds); }
    // True if the skill is ready.
    bool OnSkillDuring(int index) const { return CooldownOf(index).IsOver(); }
    const Cooldown& CooldownOf(int index) const { return m_Cooldowns.at(index); }

    void EVENT_CONSUME_ITEM_APPLY(TYPE bonus);
    engine::Routine CoroutineCheckLastSpurt(float metresToGoal);

    Passives m_DicPassiveChar;     // the driver's own skills
    Passives m_DicPassiveLocal;    // all skills that act on this car, including teammates' skills
    engine::Handle<YxSkillItem> m_RaceSkill;

    static inline bool ms_BanUseConsumeOnTutorial = false;

protected:
    void OnCreate() override;

private:
    bool AddActiveSkill(const TagSkill& row, int slot);
    void AddPassiveSkill(const TagSkill& row, int slot);
    void ApplyPassive(const TagSkill::EffectInfo& effect);
    void ShowInSlot(int slot, const TagSkill* row) const;
    void WarnAboutSkill(int code, const std::string& what) const;
    engine::Routine AI_SkillTimer(float seconds);
    void GiveLastSpurt();
    void GiveLapBooster();
    void OnVehicleNoti(const YxVehicleNotify& notification);

    engine::Handle<YxVehicleBase> m_Vehicle;
    std::optional<CharSkill> m_SkillInfo;
    std::array<Cooldown, CharSkill::Count> m_Cooldowns;
    bool IsLap_Booster = false;
    int IsLap_Booster_Ratio = 0;    // percent
};
}    // namespace game
