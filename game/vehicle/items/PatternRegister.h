// The patterns, timed skill effects and balloons that currently act on a car. All patterns can be
// cancelled together.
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
    // Does nothing if the pattern's code is already registered or the car has finished.
    void AddPattern(ItemPattern& pattern);
    void RemovePattern(const ItemPattern& pattern);
    bool IsNowAffectedPattern() const;
    bool EnableStop(int code) const { return Find(code) != nullptr; }
    // The next two functions also cancel any stop or slow-down of the car, but only if a pattern is
    // active.
    void StopNowAffectedPattern(const ItemPattern& successor);
    void StopNowAffectedPatternALL();
    void CancelItem(bool clear);
    void StopNowAffectedPatternGuard();
    void StopNowAffectedPatternRemover();
    void StopNowAffectedPatternPaint();
    // Does nothing if the pattern is gone.
    static void Stop(const engine::Handle<ItemPattern>& pattern);

    // --- the timed effects of skills, one of each kind ---
    // Registers the routine that runs an effect, and stops the effect's previous routine.
    void AddOnlySkillCoroutine(TagSkill::eEffects effect, engine::RoutineHandle routine);
    void StopSkillCoroutine(TagSkill::eEffects effect);
    // Forgets the routine without stopping it.
    void RemoveSkillCoroutine(TagSkill::eEffects effect);
    engine::RoutineHandle SkillCoroutineOf(TagSkill::eEffects effect) const;

    bool HasItemEffects() const;    // a pattern, a timed effect or a balloon

    // --- balloons ---
    void AddBallon(ItemPattern& balloon);
    void RemoveBallon(const ItemPattern& balloon);
    void LastAddBallonSeed(std::span<const float> outcomes);
    void BallonLocRenewal();
    // True if the oldest balloon blocks the attack.
    bool IsGuardBallonItem(int roll, float destroyDelay);

    // --- for the car and its other VehicleTopics ---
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
    void CancelStopAndSlowDown();

    std::vector<Entry> m_DicItemPattern;    // oldest first
    std::vector<SkillCoroutineInfo> m_DicCoroutine;
};
}    // namespace game
