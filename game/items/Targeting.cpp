/*
 * Turns a targeting rule into a list of cars, and that list into a packet. The rules filter the
 * ranked list and keep its order; only the search for the fastest opponent sorts. DescribeUse then
 * draws a random number and decides on reflection for each target, and stores both in the packet.
 */
#include "game/items/Targeting.h"

#include "game/items/YxSkillManager.h"
#include "game/items/skills/CharSkillRate.h"
#include "game/items/skills/YxCharSkills.h"
#include "game/vehicle/RaceField.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
namespace
{
using Car = engine::Handle<YxVehicleBase>;

// Null and finished cars are dropped first, so `fits` only sees cars that are still racing.
template <class Test> CarList RacingCarsWhere(const CarList& ranked, Test fits)
{
    CarList found;
    for (const Car& car : ranked)
        if (car && !car->m_Progress->m_IsGoal && fits(*car))
            found.push_back(car);
    return found;
}

CarList FirstOf(CarList cars)
{
    cars.resize(std::min<size_t>(cars.size(), 1));
    return cars;
}

bool Reflects(const YxVehicleBase& target)
{
    const YxCharSkills* const skills = YxCharSkills::Of(&target);
    if (!skills)
        return false;
    for (const TagSkill::EffectInfo* effect : skills->m_DicPassiveChar)
    {
        const TagSkill& row = *effect->tagSkill;
        // The number is drawn only for When_hit rows, and a draw equal to the rate passes: with a
        // rate of 30, 30 passes and 31 doesn't.
        if (row.ExeSkill_Condition == TagSkill::eExeSkill_Condition::When_hit &&
            row.ExeSkill_Rate >= CharSkillRate::Range() &&
            effect->EffectType == TagSkill::eEffects::reflect)
            return true;
    }
    return false;
}
}    // namespace

CarList ChooseTargets(TagSkill::eTargeting rule, YxVehicleBase& user, const CarList& ranked)
{
    // Lower ranks are further ahead: for a user ranked 3, ranks 1 and 2 pass.
    const auto isAhead = [&](const YxVehicleBase& car)
    { return car.m_Progress->m_RankCurrent < user.m_Progress->m_RankCurrent; };
    const auto isMate = [&](const YxVehicleBase& car) { return car.m_Team == user.m_Team; };
    const auto isOpponent = std::not_fn(isMate);

    switch (rule)
    {
        using enum TagSkill::eTargeting;
    case Myself:
        return {user};
    case All_players_above_you:
        return RacingCarsWhere(ranked, isAhead);
    case Just_above_you_on_your_own:
        return FirstOf(RacingCarsWhere(ranked, isAhead));
    case First_place:
        // Cuts before filtering, so a leader who has finished leaves the list empty instead of
        // making second place the target.
        return RacingCarsWhere(FirstOf(ranked), [](const YxVehicleBase&) { return true; });
    case All_players_except_yourself:
        return RacingCarsWhere(ranked, [&](const YxVehicleBase& car) { return &car != &user; });
    case All_of_the_same_team:
        return RacingCarsWhere(ranked, isMate);
    case All_opponents:
    {
        const CarList opponents = RacingCarsWhere(ranked, isOpponent);
        const CarList decoy = FirstOf(RacingCarsWhere(opponents, YxSkillManager::CheckRemover));
        // One opponent that passes CheckRemover draws the use away from all the others.
        return decoy.empty() ? opponents : decoy;
    }
    case The_fastest_player_on_the_opponents_team:
    {
        CarList opponents = RacingCarsWhere(ranked, isOpponent);
        // Cars that compare as equal stay in race order, so the better-placed one is chosen.
        std::ranges::stable_sort(opponents, [](const Car& one, const Car& other)
                                 { return MaxSpeedComparer(*one, *other); });
        return FirstOf(opponents);
    }
    case Opponent_team_1st_place:
        return FirstOf(RacingCarsWhere(ranked, isOpponent));
    default:
        return {};
    }
}

Packet_SkillUse DescribeUse(TagSkill::eEffects effect, const YxVehicleBase& user,
                            const CarList& targets)
{
    using Pass = Packet_SkillUse::eRecievePass;
    Packet_SkillUse use;
    use.EffectID = uint8_t(effect);
    use.FromSlotID = uint8_t(user.m_PlayerSlot);
    for (const Car& car : targets)
        use.m_TargetInfo.push_back({uint8_t(car->m_PlayerSlot), uint8_t(CharSkillRate::Range()),
                                    Reflects(*car) ? Pass::Reflect : Pass::None});
    // Without targets, one entry still carries a random number.
    if (targets.empty())
        use.m_TargetInfo.push_back({.Rate = uint8_t(CharSkillRate::Range())});
    return use;
}
}    // namespace game
