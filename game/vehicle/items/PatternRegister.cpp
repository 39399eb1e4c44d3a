/*
 * Keeps three lists for a car: patterns by skill code, running routines by effect, and balloons
 * from oldest to newest. Patterns and balloons are held by handles that become null when the
 * object is gone, so the functions drop or skip such entries before they use them. Stopping a
 * pattern can change the list through RemovePattern, which is why entries are taken out or copied
 * before OnStop is called.
 */
#include "game/vehicle/items/PatternRegister.h"

#include "game/vehicle/YxVehicleBase.h"
#include "game/vehicle/items/ItemPattern.h"

namespace game
{
DESCRIBE(PatternRegister)

// --- patterns ---

ItemPattern* PatternRegister::Find(int code) const
{
    const auto found = std::ranges::find(m_DicItemPattern, code, &Entry::code);
    return found == m_DicItemPattern.end() ? nullptr : found->pattern.Get();
}

void PatternRegister::AddPattern(ItemPattern& pattern)
{
    // Find stops at the first entry with a code, so a dead entry would hide a live one behind it.
    std::erase_if(m_DicItemPattern, [](const Entry& entry) { return !entry.pattern; });
    const TagSkill* const skill = pattern.Skill();
    if (skill && !m_Car.m_Progress->m_IsGoal && !Find(skill->Code))
        m_DicItemPattern.push_back({skill->Code, pattern});
}

void PatternRegister::RemovePattern(const ItemPattern& pattern)
{
    // Compares identities, not codes. A pattern that AddPattern turned down because its code was
    // taken must not remove the entry of the other pattern.
    std::erase_if(m_DicItemPattern,
                  [&](const Entry& entry) { return entry.pattern.Id() == pattern.InstanceId(); });
}

bool PatternRegister::IsNowAffectedPattern() const
{
    // Entries of vanished patterns stay until the next AddPattern, so a list that isn't empty
    // proves nothing.
    return std::ranges::any_of(m_DicItemPattern,
                               [](const Entry& entry) { return bool(entry.pattern); });
}

void PatternRegister::StopNowAffectedPattern(const ItemPattern& successor)
{
    if (!IsNowAffectedPattern())
        return;
    // Only a pattern with the successor's code is stopped, and never the successor itself. The
    // stop or slow-down is cancelled below in either case.
    ItemPattern* const older = successor.Skill() ? Find(successor.Skill()->Code) : nullptr;
    if (older && older != &successor)
    {
        RemovePattern(*older);
        older->OnStop();
    }
    CancelStopAndSlowDown();
}

void PatternRegister::StopNowAffectedPatternALL()
{
    if (!IsNowAffectedPattern())
        return;
    CancelItem(true);
    CancelStopAndSlowDown();
}

void PatternRegister::StopNowAffectedPatternGuard()
{
    Stop(m_Car.m_Effects.m_ItemAffectedGuard);
}
void PatternRegister::StopNowAffectedPatternRemover()
{
    Stop(m_Car.m_Effects.m_ItemAffectedRemover);
}
void PatternRegister::StopNowAffectedPatternPaint()
{
    Stop(m_Car.m_Effects.m_ListItemAffectedPaint);
}

// Iterates over a copy, because stopped patterns remove themselves.
void PatternRegister::CancelItem(bool clear)
{
    const std::vector<Entry> entries = m_DicItemPattern;
    // The list is then already empty while the patterns stop, so IsNowAffectedPattern returns
    // false if it is called from OnStop.
    if (clear)
        m_DicItemPattern.clear();
    // One pattern's OnStop may end another one. Stop checks the handle, so that is harmless here.
    for (const Entry& entry : entries)
        Stop(entry.pattern);
}

void PatternRegister::Stop(const engine::Handle<ItemPattern>& pattern)
{
    if (pattern)
        pattern->OnStop();
}

void PatternRegister::CancelStopAndSlowDown()
{
    m_Car.Notify(YxVehicleEvent::Type::ITEM_CANCEL);
    m_Car.m_Stops.CancelStop();
    m_Car.m_SlowDowns.CancelSlowDown();
}

// --- the timed effects of skills ---

void PatternRegister::AddOnlySkillCoroutine(TagSkill::eEffects effect,
                                            engine::RoutineHandle routine)
{
    StopSkillCoroutine(effect);
    // A routine that has already ended isn't stored, because its entry would keep HasItemEffects
    // true.
    if (routine.IsRunning())
        m_DicCoroutine.push_back({effect, std::move(routine)});
}

void PatternRegister::StopSkillCoroutine(TagSkill::eEffects effect)
{
    // The handle is copied before its entry is erased. The effect is thus already unregistered
    // when the routine stops.
    const engine::RoutineHandle routine = SkillCoroutineOf(effect);
    RemoveSkillCoroutine(effect);
    routine.Stop();
}

void PatternRegister::RemoveSkillCoroutine(TagSkill::eEffects effect)
{
    std::erase_if(m_DicCoroutine, [&](const auto& entry) { return entry.effect == effect; });
}

engine::RoutineHandle PatternRegister::SkillCoroutineOf(TagSkill::eEffects effect) const
{
    const auto found = std::ranges::find(m_DicCoroutine, effect, &SkillCoroutineInfo::effect);
    return found == m_DicCoroutine.end() ? engine::RoutineHandle() : found->Cor;
}

bool PatternRegister::HasItemEffects() const
{
    return IsNowAffectedPattern() || !m_DicCoroutine.empty() || !m_ListItemAffectedBallon.empty();
}

// --- balloons ---

void PatternRegister::AddBallon(ItemPattern& balloon)
{
    if (!m_Car.m_Progress->m_IsGoal)
        m_ListItemAffectedBallon.push_back(balloon);
}

void PatternRegister::RemoveBallon(const ItemPattern& balloon)
{
    std::erase_if(m_ListItemAffectedBallon,
                  [&](const auto& each) { return each.Id() == balloon.InstanceId(); });
}

void PatternRegister::LastAddBallonSeed(std::span<const float> outcomes)
{
    // The outcomes go to the newest balloon only, and are dropped if it is gone.
    if (!m_ListItemAffectedBallon.empty() && m_ListItemAffectedBallon.back())
        m_ListItemAffectedBallon.back()->SetSeed(outcomes);
}

void PatternRegister::BallonLocRenewal()
{
    // Vanished balloons are dropped first, so that the indices have no gaps. If the middle one of
    // three is gone, the others get 0 and 1 with a count of 2.
    std::erase(m_ListItemAffectedBallon, nullptr);
    const int count = int(m_ListItemAffectedBallon.size());
    for (int index = 0; index < count; ++index)
        m_ListItemAffectedBallon[size_t(index)]->LocationRenewal(index, count);
}

bool PatternRegister::IsGuardBallonItem(int roll, float destroyDelay)
{
    // Makes sure that front() is a live balloon. The newer balloons aren't asked, even if the
    // oldest doesn't block the attack.
    std::erase(m_ListItemAffectedBallon, nullptr);
    return !m_ListItemAffectedBallon.empty() &&
           m_ListItemAffectedBallon.front()->CheckGuard(roll, destroyDelay);
}
}    // namespace game
