// The effects that act on a car just now, one for each skill: so that a new one replaces the old
// one, and all can be cancelled at once.
#pragma once

#include "game/data/tables/TagSkill.h"
#include "game/vehicle/VehicleTopic.h"

#include <vector>

namespace game
{
class ItemPattern;

struct PatternRegisterState
{
    std::vector<engine::Handle<ItemPattern>> m_ListItemAffectedBallon;
};

class PatternRegister : public VehicleTopic<PatternRegisterState>
{
    GROUP(PatternRegister)

public:
    using VehicleTopic::VehicleTopic;

    // --- patterns, by the code of their skill ---
    void AddPattern(ItemPattern& pattern);             // of two with one code the first stays
    void RemovePattern(const ItemPattern& pattern);    // its own entry, and only that
    bool IsNowAffectedPattern() const;
    bool EnableStop(int code) const { return Find(code) != nullptr; }
    // These two also end the car's stop and slow-down, unless no pattern is on it.
    void StopNowAffectedPattern(const ItemPattern& successor);
    void StopNowAffectedPatternALL();
    void CancelItem(bool clear);
    void StopNowAffectedPatternGuard();
    void StopNowAffectedPatternRemover();
    void StopNowAffectedPatternPaint();
    static void Stop(const engine::Handle<ItemPattern>& pattern);    // if it is still there

    // --- the timed effects of skills, one of each kind ---
    void AddOnlySkillCoroutine(TagSkill::eEffects effect,
                               engine::RoutineHandle routine);    // stops the one before
    void StopSkillCoroutine(TagSkill::eEffects effect);
    void RemoveSkillCoroutine(TagSkill::eEffects effect);    // forgets it, and lets it run
    engine::RoutineHandle SkillCoroutineOf(TagSkill::eEffects effect) const;

    bool HasItemEffects() const;    // a pattern, a timed effect or a balloon

    // --- balloons ---
    void AddBallon(ItemPattern& balloon);
    void RemoveBallon(const ItemPattern& balloon);
    void LastAddBallonSeed(std::span<const float> outcomes);
    void BallonLocRenewal();
    bool IsGuardBallonItem(int roll, float destroyDelay);    // the oldest decides

    // --- for the car and its other topics ---
    void CancelAllItem() { CancelItem(true); }

private:
    struct Entry
    {
        int code;
        engine::Handle<ItemPattern> pattern;
    };
    struct SkillCoroutineInfo
    {
        TagSkill::eEffects effect;
        engine::RoutineHandle Cor;
    };

    ItemPattern* Find(int code) const;
    void Release();

    std::vector<Entry> m_DicItemPattern;    // oldest first
    std::vector<SkillCoroutineInfo> m_DicCoroutine;
};
}    // namespace game
