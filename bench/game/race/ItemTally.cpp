// The effect of items in twenty ordinary team races on J_02: how often each is used, hits and is
// blocked, and how long they hold back the worst-affected car.
#include "engine/content/Content.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/YxEventManager.h"
#include "game/data/YxCSVDataPool.h"
#include "game/patterns/YxPatternItemBase.h"
#include "game/race/IngameScene.h"
#include "game/race/YxGameMaster.h"
#include "game/vehicle/YxVehicleRemoteController.h"

#include <benchmark/benchmark.h>

#include <set>

using namespace game;

namespace
{
constexpr int Races = 20;

// One row of the table of items. An item without a pattern has its hits counted by skill code in
// ShowAttack; an item with one has them counted in CountHits, when an effect of that class becomes
// active.
struct TrackedItem
{
    const char* name;
    int code;
    // The class of the item's effect on a car. If set, each activation counts as a hit, even if the
    // effect helps the car.
    std::string_view pattern = {};
    // If true, Tally::blocked counts the attacks that this item blocks. Otherwise, it counts how
    // often this item is blocked.
    bool isShield = false;
};

// These codes have names because ItemWatcher has special rules for them; the other codes appear
// only in the table.
constexpr int Hammer = 2, GoldenBomb = 3, IceBall = 4, Balloon = 12, Warp = 13;
constexpr TrackedItem Items[] = {{"banana", 1},
                                 {"hammer", Hammer},
                                 {"golden_bomb", GoldenBomb},
                                 {"ice_ball", IceBall, "YxPatternIcePoly"},
                                 {"shield", 5, "YxPatternGuard_Hit", true},
                                 {"missile", 7},
                                 {"paint", 8, "YxPatternPaint"},
                                 {"thunder", 9},
                                 {"ufo", 10},
                                 {"golden_ufo", 11},
                                 {"balloon", Balloon, "YxPatternBallon", true},
                                 {"warp", Warp},
                                 {"turtle", 14},
                                 {"magnet", 16, "YxPatternMagnetic"},
                                 {"remover", 17, "YxPatternRemover_Hit", true},
                                 {"seal", 18, "YxPatternSeal"},
                                 {"god_shield", 19, "YxPatternGodShield", true},
                                 {"dragon", 20, "YxPatternDragonRush", true},
                                 {"cloud_ride", 22, "YxPatternSonCloud", true},
                                 {"rush", 23, "YxPatternLubuRush_Hit"},
                                 {"piggy_shield", 24, "YxPatternPigShield", true},
                                 {"team_shield", 26, "HbPatternTeamShield", true},
                                 {"skull_curse", 27, "yxPatternSkullCurse"},
                                 {"skull_bomb", 28, "yxPatternSkullBombActive"},
                                 {"spike_missile", 29, "YxPatternSpikeMissile_Hit"},
                                 {"daqiao_booster", 30, "YxPatternDaqiaoBooster"}};

struct Tally
{
    int used = 0;
    int hit = 0;
    int blocked = 0;
};

// Collects the results of all races: each race's watcher adds to the same object.
struct Tallies
{
    std::map<int, Tally> tallyByCode;
    // The largest fraction of a race that any car spent stopped or slowed.
    double maxHeldFraction = 0;
};

// Finds the table row for an effect by the name of its class. Returns null for effects that the
// table doesn't list, so callers must test the result.
const TrackedItem* FindTrackedItem(const YxPatternItemBase& pattern)
{
    const auto found = std::ranges::find(Items, pattern.Class().Name(), &TrackedItem::pattern);
    return found == std::end(Items) ? nullptr : found;
}

// Counts the items of one race from three sources: it looks at the world in each LateFrame, is
// told of attacks as the race HUD, and listens to the events of each car. The results go into the
// caller's Tallies, which must outlive this component.
class ItemWatcher : public engine::Component, RaceHud
{
    COMPONENT(ItemWatcher, engine::Component)

public:
    void Watch(const YxGameMaster& master, Tallies& tallies)
    {
        m_Master = master;
        m_Tallies = &tallies;
        YxGameGlobals::Use(static_cast<RaceHud*>(this));
        // Subscribes to the cars that exist now, so Watch must be called after the karts are made.
        for (const YxVehicleBase* car : master.Cars())
            YxEventManager::Init().AddListenerVehicle(car->Object(), *this,
                                                      &ItemWatcher::OnItemEvent);
    }

protected:
    void LateFrame(float seconds) override
    {
        CountUses();
        CountHits();
        for (const YxVehicleBase* car : m_Master->Cars())
        {
            Car& seen = m_Cars[car->m_PlayerSlot];
            // Counts a warp in the frame in which it begins. std::exchange returns the previous
            // value and stores the new one, so the states off, on, on, off, on count as two hits.
            if (!std::exchange(seen.isWarped, car->m_Effects.m_OnWarp) && seen.isWarped)
                ++m_Tallies->tallyByCode[Warp].hit;
            // Frames after the finish are left out, so the fraction covers just the time that the
            // car was racing.
            if (car->m_Progress->m_IsGoal)
                continue;
            ++seen.frames;
            // Adds 1 if the car is stopped or slowed, and also just 1 if it is both.
            seen.heldFrameCount +=
                car->m_Stops->m_OnStopState || car->m_SlowDowns->m_OnSlowDownState;
        }
    }

    // Withdraws this object as the HUD and works out the held fraction, which needs the complete
    // frame counts. The maximum is taken over the cars and over earlier races. A car held for 540
    // of 5400 frames gives 0.1. A car without frames gives 0/0, a NaN, which std::max ignores as
    // its second argument.
    void OnDestroy() override
    {
        YxGameGlobals::Use(static_cast<RaceHud*>(nullptr));
        for (const auto& [slot, car] : m_Cars)
            m_Tallies->maxHeldFraction =
                std::max(m_Tallies->maxHeldFraction, double(car.heldFrameCount) / car.frames);
    }

private:
    struct Car
    {
        int frames = 0;
        int heldFrameCount = 0;
        bool isWarped = false;
    };

    // Counts each item once. A driver's skill is a single object that is reused, so it is counted
    // again after it was inactive.
    void CountUses()
    {
        // Forgetting the ID of an inactive skill is what lets its next use count. For other items
        // the ID stays in the set, so `insert` succeeds once and later frames add nothing.
        for (const YxItemBase* item : engine::World::Get().FindComponents<YxItemBase>())
            if (item->m_IsSkill && !item->m_Active)
                m_CountedIds.erase(item->InstanceId());
            else if (item->IsUse && m_CountedIds.insert(item->InstanceId()).second)
                ++m_Tallies->tallyByCode[item->m_EffectInfo->tagSkill->Code].used;
    }

    // Counts an effect in the first frame in which it is seen active. The ID is inserted as the
    // last condition, so an effect that isn't active yet isn't marked as counted too early.
    void CountHits()
    {
        for (const YxPatternItemBase* pattern : Patterns())
            if (const TrackedItem* const item = FindTrackedItem(*pattern);
                item && pattern->CurrentState() == YxPatternItemBase::State::ACTIVATE &&
                m_CountedIds.insert(pattern->InstanceId()).second)
                ++m_Tallies->tallyByCode[item->code].hit;
    }

    // Counts blocked attacks for any item, but hits only for items without a pattern. The others
    // are already counted by CountHits and would otherwise count twice.
    void ShowAttack(const YxVehicleBase* user, const YxVehicleBase& target, const TagSkill& skill,
                    bool isWardedOff) override
    {
        const auto item = std::ranges::find(Items, skill.Code, &TrackedItem::code);
        if (isWardedOff)
            CountBlock(skill.Code, target);
        else if (item != std::end(Items) && item->pattern.empty())
            ++m_Tallies->tallyByCode[skill.Code].hit;
    }

    // Counts the golden bombs and ice balls that a car blocks. ShowAttack isn't called for these.
    void OnItemEvent(const YxVehicleNotify& notice)
    {
        if (notice.m_Type != YxVehicleEvent::Type::ITEM_HIT_DEFENSE_EFFECT)
            return;
        const YxVehicleBase& car = *notice.m_VehicleObject->Get<YxVehicleBase>();
        // The notice names the car but not the attack, so the attack is taken to be the first
        // golden bomb or ice ball found near the car.
        for (const YxPatternItemBase* trap : Patterns())
        {
            const glm::vec3 offset = trap->Object().Position() - car.BodyPosition();
            // An effect without a skill, or one attached to a parent object, gets code 0, which
            // matches neither trap.
            const int code = trap->Skill() && !trap->Object().Parent() ? trap->Skill()->Code : 0;
            // Compares the horizontal distance and ignores height: an offset of 9 and 11 is about
            // 14.2 and counts, while 9 and 12 is exactly 15 and doesn't.
            if ((code == GoldenBomb || code == IceBall) && std::hypot(offset.x, offset.z) < 15)
                return CountBlock(code, car);
        }
    }

    // A block counts for both sides: once for the attack and once for each shield effect on the
    // car. The balloon only gets credit against the hammer. If a car with a shield and a balloon
    // blocks a missile, the missile and the shield gain a block, but the balloon doesn't.
    void CountBlock(int attack, const YxVehicleBase& car)
    {
        ++m_Tallies->tallyByCode[attack].blocked;
        for (const YxPatternItemBase* worn : car.Object().GetAllInSubtree<YxPatternItemBase>())
            if (const TrackedItem* const item = FindTrackedItem(*worn);
                item && item->isShield && (item->code != Balloon || attack == Hammer))
                ++m_Tallies->tallyByCode[item->code].blocked;
    }

    static std::vector<YxPatternItemBase*> Patterns()
    {
        return engine::World::Get().FindComponents<YxPatternItemBase>();
    }

    engine::Handle<const YxGameMaster> m_Master;
    Tallies* m_Tallies = nullptr;
    // Both kinds share one set, so this relies on an item and a pattern never having the same
    // instance ID.
    std::set<int32_t> m_CountedIds;    // IDs of items and patterns
    std::map<int, Car> m_Cars;         // by slot
};
DESCRIBE(ItemWatcher)

void Race(int seed, Tallies& tallies)
{
    // The watcher lives in this world and adds the held fraction in OnDestroy, so the tallies are
    // complete only once the world is gone.
    engine::World world;
    engine::Content::SetFolder("content");
    StartOfflineRace(world, {.mode = eGameMode::ITEMTEAM,
                             .isPlayerComputerDriven = true,
                             .isShown = false,
                             .showsStartFilm = false,
                             .seed = seed});
    // Runs frames until the race reaches the state or a later one. The game master may still be
    // null while the race loads. The time limit is on the world's game time, so both calls below
    // share the 600 s.
    const auto runUntil = [&](GameState state)
    {
        constexpr double MaxRaceSeconds = 600;
        while (world.Time().GameTime() < MaxRaceSeconds &&
               (!YxGameGlobals::m_ScriptGM || YxGameGlobals::m_ScriptGM->GetGameState() < state))
            world.RunFrame(1.0 / 60);
    };
    // Watch dereferences the game master and goes through its cars, so the race must have begun by
    // then.
    runUntil(GameState::ON_GAME);
    engine::SceneObject::Create("Watcher").Add<ItemWatcher>().Watch(
        static_cast<const YxGameMaster&>(*YxGameGlobals::m_ScriptGM), tallies);
    runUntil(GameState::ENDING);
}

// Runs the races on the first call and returns the stored result afterwards, so the first item
// benchmark to run pays for all twenty. An empty map means that they haven't run yet.
Tallies& TalliesOfAllRaces()
{
    static Tallies tallies;
    if (tallies.tallyByCode.empty())
        for (int seed = 1; seed <= Races; ++seed)
            Race(seed, tallies);
    return tallies;
}

void ShowTally(benchmark::State& state, int code)
{
    // An item that was never used has no entry yet. The index operator then adds one with zeros,
    // so the benchmark shows 0 uses.
    const Tally& tally = TalliesOfAllRaces().tallyByCode[code];
    // The library expects the loop to run, but there is nothing to time: the result is the counter
    // set below.
    for (auto _ : state)
        ;
    state.counters["value"] = tally.used;
    state.SetLabel("uses, " + std::to_string(tally.hit) + " hits, " +
                   std::to_string(tally.blocked) + " blocks");
}

// The lambda runs while static variables are initialised, so the benchmarks are registered before
// main. The table's first row becomes "item_banana".
const bool s_AreItemsListed = []
{
    for (const TrackedItem& item : Items)
        benchmark::RegisterBenchmark(("item_" + std::string(item.name)).c_str(), ShowTally,
                                     item.code)
            ->Iterations(1);
    return true;
}();

void item_race_held_percent(benchmark::State& state)
{
    for (auto _ : state)
        ;
    state.counters["value"] = TalliesOfAllRaces().maxHeldFraction * 100;
    state.SetLabel("% of the race for which the most affected car is stopped or slowed");
}
BENCHMARK(item_race_held_percent)->Iterations(1);
}    // namespace
