/*
 * Simulates whole races in which a script presses the keys of the player's car, and remembers
 * their results. OutcomesOf runs RunRace for the seeds that it doesn't know yet. RunRace builds a
 * world, chooses kart and driver while the scene loads, and then alternates between Player::Play,
 * which sets the keys, and one frame of the world, which reacts to them. Each race has its own
 * world, but code reaches its track and race through the shared pointers in YxGameGlobals, so
 * these must only be read after the world's first frames.
 */
#include "bench/game/vehicle/KeyRace.h"

#include "engine/content/Content.h"
#include "engine/input/Input.h"
#include "game/context/YxGameGlobals.h"
#include "game/devtools/Thumbs.h"
#include "game/race/IngameScene.h"
#include "game/race/YxGameMaster.h"
#include "game/track/YxTrackSystem.h"
#include "game/vehicle/YxVehicleBase.h"

using namespace engine;
using namespace game;

namespace
{
constexpr double Frame = 1.0 / 60;

// Returns the segment where a reset moves a car furthest forward.
const YxRoadPlane* FindResetSegment()
{
    const YxTrackSystem& track = *YxGameGlobals::m_ScriptTrackM;
    const auto gain = [&](const Handle<YxRoadPlane>& segment)
    {
        // A segment without a reset point gains nothing, so it loses to any segment that moves the
        // car forward.
        if (!segment->m_ResetPoints)
            return 0.0f;
        const float distance = track.CalcDistanceFromStart(segment->m_ResetPoints->Position());
        // The remainder keeps the gain right across the start line: with a lap of 1000 m, a
        // segment at 990 and a reset point at 10, the difference of -980 becomes 20.
        return std::remainder(distance - segment->m_CalcAccLen, track.GetLapDistance());
    };
    return std::ranges::max(track.GetMainRoadInfo()->m_RoadPlanes, {}, gain).Get();
}

// Presses the keys for one car, following the DrivingAdvice for it. The track must exist when it
// is constructed, because m_ResetSegment is looked up then.
class Player
{
public:
    Player(Input& keys, YxVehicleBase& car, DrivingStyle drivingStyle)
        : m_Keys(keys), m_Car(car), m_DrivingStyle(drivingStyle)
    {
    }

    // Must run once before each frame, since Tap relies on a frame between a press and its
    // release.
    void Play(const YxGM& race)
    {
        const bool isRacing = race.IsGameState(GameState::ON_GAME);
        const DrivingAdvice advice(m_Car);
        m_Keys.SetKey(Key::Left, isRacing && advice.steersLeft);
        m_Keys.SetKey(Key::Right, isRacing && advice.steersRight);
        // Each style beyond this one adds keys: all others drift and use the booster after a
        // drift, and only Boosts also presses Space.
        if (m_DrivingStyle == DrivingStyle::Steers)
            return;
        Tap(Key::LeftShift, advice.beginsDrift);
        Tap(Key::V, advice.takesMomentBooster);
        // Before the start Space is tapped continually, whatever the advice; during the race only
        // where there is room.
        if (m_DrivingStyle == DrivingStyle::Boosts)
            Tap(Key::Space, !isRacing || advice.hasRoomToBoost);
        if (m_DrivingStyle == DrivingStyle::Resets && isRacing)
            ResetOnceALap();
    }

private:
    // Releases the key if it is already held, so a wish that lasts for several frames gives
    // separate presses (down, up, down) rather than one long one.
    void Tap(Key key, bool wants) { m_Keys.SetKey(key, wants && !m_Keys.IsHeld(key)); }

    void ResetOnceALap()
    {
        const YxRoadPlane* const segment =
            YxGameGlobals::m_ScriptTrackM->GetCurrentSeg(m_Car.Object());
        // The exchange comes first so that it runs in every frame and m_Segment stays current. A
        // reset happens only on entering the segment, and then not again for half a lap, even if
        // the car enters it once more. On a lap of 1000 m, a reset at 300 m blocks others until
        // 800 m, and the next follows at about 1300 m.
        if (std::exchange(m_Segment, segment) != segment && segment == m_ResetSegment &&
            m_Car.m_Progress->m_CurrentDistance > m_NextResetDistance)
        {
            m_NextResetDistance = m_Car.m_Progress->m_CurrentDistance +
                                  YxGameGlobals::m_ScriptTrackM->GetLapDistance() / 2;
            m_Car.m_Respawn.ForceReset();
        }
    }

    Input& m_Keys;
    YxVehicleBase& m_Car;
    DrivingStyle m_DrivingStyle;
    const YxRoadPlane* m_ResetSegment = FindResetSegment();
    const YxRoadPlane* m_Segment = nullptr;
    float m_NextResetDistance = 0;    // metres from the start of the race
};

// Whether another car is up to 60 m ahead, and in the chase camera's view.
bool HasRivalInView(const YxGM& race, const YxVehicleBase& car)
{
    return std::ranges::any_of(race.Vehicles(),
                               [&](const Handle<YxVehicleBase>& other)
                               {
                                   const glm::vec3 localPosition =
                                       car.Object().PointToLocal(other->BodyPosition());
                                   // The view widens with distance: a rival 10 m ahead may be up
                                   // to 14 m to either side. Cars alongside or behind don't count.
                                   return localPosition.z > 1 && localPosition.z < 60 &&
                                          std::abs(localPosition.x) < localPosition.z + 4;
                               });
}
}    // namespace

Outcome RunRace(const KeyRace& settings)
{
    constexpr float FirstBendEnd = 400;    // metres
    constexpr double MaxRaceSeconds = 300;
    World world;
    Input keys(world);
    Content::SetFolder("content");
    StartOfflineRace(world,
                     {.track = settings.track, .showsStartFilm = false, .seed = settings.seed});
    // This listener runs after the race's own listener, and before the karts are created.
    const Callback<Scene&> choose(
        [&](Scene&)
        {
            StartGrid& grid = world.FindComponents<IngameScene>().front()->Master().m_Grid;
            // Body, spoiler and wheels all get the same id, so a kart is always compared as a
            // complete set.
            grid.m_BODY_ID = grid.m_SPOILER_ID = grid.m_WHEEL_ID = settings.kart;
            grid.m_Character_ID = settings.driver;
        });
    world.SceneLoaded.Add(choose);
    // The scene loads and the karts are created during these frames. The references below need
    // both.
    world.RunFrame(Frame);
    world.RunFrame(Frame);
    const YxGM& race = *YxGameGlobals::m_ScriptGM;
    YxVehicleBase& car = *YxGameGlobals::GetVehicleLOCAL();

    Player player(keys, car, settings.drivingStyle);
    int frames = 0;
    int framesWithRivals = 0;
    Outcome outcome;
    // The states before ON_GAME are included, so the player already presses keys before the start.
    while (race.GetGameState() <= GameState::ON_GAME && world.Time().GameTime() < MaxRaceSeconds)
    {
        const int stored = car.m_DriftGauge->m_DriftGaugeLevel;
        player.Play(race);
        world.RunFrame(Frame);
        // Counts the frames in which the gauge's level rises. A level that drops when a boost is
        // fired isn't subtracted, so this is the number earned, not the number left.
        outcome.boosts += car.m_DriftGauge->m_DriftGaugeLevel > stored;
        if (race.IsGameState(GameState::ON_GAME) &&
            car.m_Progress->m_CurrentDistance < FirstBendEnd)
        {
            ++frames;
            framesWithRivals += HasRivalInView(race, car);
        }
    }
    // If the race ends before the player finishes, extrapolates the time from their average speed.
    outcome.seconds = race.GetRaceTime() * race.m_TotalDistance /
                      std::min(race.m_TotalDistance, car.m_Progress->m_CurrentDistance);
    outcome.rank =
        car.m_Progress->m_IsGoal ? car.m_Progress->m_FinalRank : car.m_Progress->m_RankCurrent;
    outcome.rivalInViewFraction = float(framesWithRivals) / float(frames);
    return outcome;
}

const std::vector<Outcome>& OutcomesOf(KeyRace race, int races)
{
    // The seed isn't part of the key, because the position implies it: outcome i always has the
    // seed i + 1, and a seed set by the caller is ignored. Asking for two races and later for five
    // only runs the seeds 3, 4 and 5. References to a map's values stay valid when other entries
    // are added, so callers may keep the result.
    static std::map<std::tuple<std::string, DrivingStyle, int, int>, std::vector<Outcome>> known;
    std::vector<Outcome>& outcomes = known[{race.track, race.drivingStyle, race.kart, race.driver}];
    while (std::ssize(outcomes) < races)
    {
        race.seed = outcomes.size() + 1;
        outcomes.push_back(RunRace(race));
    }
    return outcomes;
}

// Text that isn't a number, zero and negative numbers all count as 1, so callers can divide by the
// result.
int RaceCountOr(int defaultCount)
{
    const char* const races = std::getenv("RACES");
    return races ? std::max(1, std::atoi(races)) : defaultCount;
}
