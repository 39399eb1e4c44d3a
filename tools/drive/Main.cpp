// Drives the player's kart around a track using only the steering keys, logs the lap and takes
// screenshots on the way: a tool for track builders.
#include "engine/app/Window.h"
#include "engine/content/Content.h"
#include "engine/input/Input.h"
#include "engine/render/Graphics.h"
#include "engine/render/Texture.h"
#include "engine/render/gl/GlDevice.h"
#include "engine/storage/Files.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/race/IngameScene.h"
#include "game/track/YxTrackSystem.h"
#include "game/vehicle/YxVehicleBase.h"
#include "tools/track/TrackRoad.h"

#include <cstdio>
#include <deque>

namespace
{
using namespace engine;
using namespace game;

// The game advances by this fixed step however long a frame takes to compute, so a slow computer
// doesn't change the drive.
constexpr double Frame = 1.0 / 60;
constexpr int Width = 960;
constexpr int Height = 540;

const char* const Usage = R"(track_drive NAME FOLDER [OPTION...]    run it in the project's folder
  120          saves a screenshot 120 m from the start line: FOLDER/0120.png
  300:-6       from 300 m on, drives 6 m to the left of the centre line
  side1        takes the first side road
  alone        removes the computer drivers
  triangles    counts triangles every 10 m, and prints where most are in view)";

struct Options
{
    // Kept in ascending order, because DriveLap looks only at the front and removes it once the
    // picture is taken.
    std::deque<float> screenshotMetres;
    // Maps the distance where an offset begins to metres right of the centre line, with negative
    // values to the left. The entry at -Infinity ensures that there is one to find for any
    // distance.
    std::map<float, float> sidewaysOffsets{{-Infinity, 0}};
    // Serves as an index into the roads, where 0 is the main road and side roads count from 1.
    size_t sideRoadNumber = 0;
    bool isAlone = false;
    bool countsTriangles = false;

    // Tests the words first, then the colon, and takes what remains as a distance. In "300:-6",
    // atof stops at the colon and gives 300, and the text after it gives -6. An unknown word has
    // no number to read, so it asks for a screenshot at 0 m.
    void Add(const std::string& option)
    {
        if (option.starts_with("side"))
            sideRoadNumber = std::atoi(option.c_str() + 4);
        else if (option == "alone")
            isAlone = true;
        else if (option == "triangles")
            countsTriangles = true;
        else if (const size_t colon = option.find(':'); colon != std::string::npos)
            sidewaysOffsets[std::atof(option.c_str())] = std::atof(option.c_str() + colon + 1);
        else
            screenshotMetres.push_back(std::atof(option.c_str()));
        std::ranges::sort(screenshotMetres);
    }
};

// Picks the point to aim at, 22 m ahead of the kart. For a side road that leaves at 100 m, this
// starts past 78 m: at 90 m, along is -10 and the aim lies 12 m into the side road. After the
// fork, the distance along it comes from the point nearest to the kart. When less than 22 m of it
// remain, the aim returns to the main road.
glm::vec3 SteeringTarget(const YxVehicleBase& car, float metres,
                         const std::vector<track::TrackRoad>& roads, const Options& options)
{
    constexpr float LookAheadMetres = 22;
    const track::TrackRoad& side = roads[options.sideRoadNumber];
    if (!side.IsMain() && metres + LookAheadMetres > side.leaves && metres < side.joins - 5)
    {
        const float along = metres < side.leaves
                                ? metres - side.leaves
                                : side.line.Nearest(car.BodyPosition(), 0, side.line.Length());
        if (along + LookAheadMetres < side.line.Length())
            return side.line.At(along + LookAheadMetres).centre;
    }
    // upper_bound finds the first entry beyond metres, so the one before it applies. With
    // "300:-6", the offset is 0 at 299 m and -6 from 300 m on.
    return roads.front()
        .line.At(metres + LookAheadMetres)
        .Beside(std::prev(options.sidewaysOffsets.upper_bound(metres))->second);
}

// Prints a line every 20 m, and whenever the kart takes off, lands, hits a fence or is reset.
class DriveLog
{
public:
    void Note(const YxVehicleBase& car, float metres, float seconds)
    {
        // If several apply at once, a reset hides flying, and flying hides a fence hit.
        const std::string state = car.m_Stops->m_OnPhysicsDisable        ? "RESET"
                                  : car.m_Progress.CheckFly()            ? "flies"
                                  : car.m_Collisions->m_OnFenceCollision ? "fence"
                                                                         : "";
        const int stretch = static_cast<int>(std::floor(metres / 20));
        // The exchange must stay left of the ||, or a new stretch would skip it and leave the old
        // state stored.
        if (std::exchange(m_State, state) != state || stretch != m_Stretch)
            std::printf("%6.0f m %6.2f s %4.0f km/h  height %5.1f  lean %3.0f  %s\n", metres,
                        seconds, car.m_Drive->m_CurrentSpeedPerHour, car.BodyPosition().y,
                        AngleBetween(car.Object().UpDirection(), Up), state.c_str());
        m_Stretch = stretch;
    }

private:
    std::string m_State;
    int m_Stretch = -1;
};

void TakePicture(const GlDevice& device, const std::string& folder, float metres)
{
    char file[16];
    // Pads to four digits, so 120 gives "/0120.png" and the files sort by distance. The name holds
    // the requested distance, which the kart may have passed by a little.
    std::snprintf(file, sizeof file, "/%04.0f.png", metres);
    WritePng(folder + file, Width, Height, device.ReadPixels());
}

// Holds at most one steering key. An aim 1 m to the right at 22 m ahead is about 2.6 degrees off
// and presses Right, while 0.5 m is about 1.3 degrees and presses neither. This dead zone keeps
// the kart from swinging between the keys on a straight.
void SteerToward(const glm::vec3& target, const YxVehicleBase& car, Input& keys)
{
    constexpr float MaxStraightDegrees = 1.5f;
    const glm::vec3 aim = car.Object().PointToLocal(target);
    const float degreesToTarget = glm::degrees(std::atan2(aim.x, aim.z));
    keys.SetKey(Key::Left, degreesToTarget < -MaxStraightDegrees);
    keys.SetKey(Key::Right, degreesToTarget > MaxStraightDegrees);
}

// Returns 0 only if the kart completes a lap within the time limit. Takes the options by value,
// because it uses up their list of screenshots.
int DriveLap(const std::string& name, const std::string& folder,
             const std::vector<track::TrackRoad>& roads, Options options)
{
    constexpr float MaxRaceSeconds = 120;
    Content::SetFolder("content");
    // Must be open before the GlDevice is made, since OpenGL calls need a current context. As it
    // is declared first, it also outlives the device.
    const std::unique_ptr<Window> window = Window::Open({"", Width, Height, true, 0});
    if (!window)
        return 1;
    GlDevice device;
    World world;
    Input keys(world);
    Graphics graphics(world, device, [] {});
    graphics.SetDrawing(false);
    RaceSettings settings{.track = name, .showsStartFilm = false, .seed = 1};
    if (options.isAlone)
        settings.drivers.clear();
    if (!StartOfflineRace(world, settings))
        return 1;
    // Runs the game until the race is under way, and only then fetches the race, the kart and the
    // track.
    do
        world.RunFrame(Frame);
    while (!YxGameGlobals::m_ScriptGM->IsGameState(GameState::ON_GAME));

    const YxGM& race = *YxGameGlobals::m_ScriptGM;
    const YxVehicleBase& car = *YxGameGlobals::GetVehicleLOCAL();
    YxTrackSystem& trackSystem = *YxGameGlobals::m_ScriptTrackM;
    std::filesystem::create_directories(folder);
    DriveLog log;
    // Infinity switches the counting off, because the kart's distance never reaches it.
    float nextCountMetres = options.countsTriangles ? 0 : Infinity;
    // The frame with the most triangles: their number, and the car's distance from the start line
    // in metres.
    std::pair<size_t, float> fullest;
    while (trackSystem.GetLapCount(car.Object()) == 0 && race.GetRaceTime() < MaxRaceSeconds)
    {
        // Measured before the frame runs, so steering, counting and the log line of one pass all
        // use the same distance.
        const float metres = trackSystem.GetDistanceFromStart(car.Object());
        SteerToward(SteeringTarget(car, metres, roads, options), car, keys);
        const bool isDue =
            !options.screenshotMetres.empty() && metres >= options.screenshotMetres.front();
        // Draws only the frames that are saved or counted.
        graphics.SetDrawing(isDue || metres >= nextCountMetres);
        // The device's count keeps growing, so the triangles of one frame are the difference
        // across it.
        const size_t triangleCountBefore = device.DrawnTriangleCount();
        world.RunFrame(Frame);
        if (metres >= nextCountMetres)
        {
            // Pairs compare by their first member, so the triangle count decides, and the distance
            // matters only for equal counts.
            fullest =
                std::max(fullest, {device.DrawnTriangleCount() - triangleCountBefore, metres});
            nextCountMetres = metres + 10;
        }
        log.Note(car, metres, race.GetRaceTime());
        if (!isDue)
            continue;
        // The frame above also contains the debug lines that accumulated while drawing was off, so
        // the screenshot needs another frame.
        world.RunFrame(0);
        TakePicture(device, folder, options.screenshotMetres.front());
        // Removes one entry a pass, so if two screenshots are due at once, the second is taken in
        // the next pass.
        options.screenshotMetres.pop_front();
    }
    if (options.countsTriangles)
        std::printf("at most %zu triangles in view, at %.0f m\n", fullest.first, fullest.second);
    // The loop also ends when time runs out, so the lap count must be read again.
    const bool hasFinishedLap = trackSystem.GetLapCount(car.Object()) > 0;
    std::printf("%s after %.2f s\n", hasFinishedLap ? "a lap" : "no lap", race.GetRaceTime());
    return hasFinishedLap ? 0 : 1;
}
}    // namespace

int main(int argc, char** argv)
{
    if (argc < 3)
    {
        std::puts(Usage);
        return 2;
    }
    const std::string name = argv[1];
    Options options;
    for (int i = 3; i < argc; ++i)
        options.Add(argv[i]);

    std::vector<std::string> faults;
    // A file that can't be read counts as an empty text, which is left to ReadPlan to judge.
    const track::TrackPlan plan =
        track::ReadPlan(ReadFile("art/tracks/" + name + ".json").value_or(""), faults);
    const track::RoadLine line(plan, faults);
    // Side roads count from 1, so a number equal to their count is valid: with 2 of them, side2
    // passes and side3 is refused. A negative number turns into a huge size_t and is refused too.
    // This check keeps the index in SteeringTarget within the roads.
    if (!faults.empty() || options.sideRoadNumber > plan.sideRoads.size())
    {
        std::printf("%s: %s\n", name.c_str(),
                    faults.empty() ? "no such side road" : faults[0].c_str());
        return 1;
    }
    return DriveLap(name, argv[2], track::RoadsOf(plan, line), options);
}
