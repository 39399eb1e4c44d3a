// Drives a kart off the racing line, everywhere on each track: over jumps at an angle, against
// fences and over open edges.
#include "bench/game/track/ShippedTracks.h"
#include "engine/base/Format.h"
#include "engine/content/Content.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/Physics.h"
#include "engine/render/Renderer.h"
#include "engine/storage/Files.h"
#include "game/context/RaceLayers.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/motion/Speed.h"
#include "game/race/IngameScene.h"
#include "game/vehicle/YxVehicleBase.h"
#include "tools/track/TrackRoad.h"

#include <gtest/gtest.h>

using namespace engine;
using namespace game;

namespace
{
constexpr double Frame = 1.0 / 60;
constexpr int SceneryLayer = 30;    // not used by the game

// The longest time for which a kart was below the ground, and where it was at the end.
struct Fall
{
    // Stays 0 if the kart was never below the ground; the position then has no meaning.
    float seconds = 0;
    glm::vec3 position{0};
};

// One race serves all drives of a track, so a drive must first clear what the previous one left
// behind. The track's name is the test parameter, from which the plan is read and the race
// started.
class Falls : public testing::TestWithParam<std::string>
{
protected:
    Falls()
    {
        Content::SetFolder("content");
        StartOfflineRace(m_World, {.track = GetParam(),
                                   .mode = eGameMode::SPEED,
                                   .laps = 99,
                                   .drivers = {},
                                   .isShown = false,
                                   .showsStartFilm = false,
                                   .seed = 1});
        // The kart is fetched only when the race is on, after at least one frame has run.
        do
            m_World.RunFrame(Frame);
        while (!YxGameGlobals::m_ScriptGM->IsGameState(GameState::ON_GAME));
        m_Kart = YxGameGlobals::GetVehicleLOCAL();
        AddSceneryColliders();
    }

    // Ground is a single layer of triangles, while everything else also has an underside. So a kart
    // is below the ground if the first triangle above it faces up. Water doesn't count.
    void AddSceneryColliders()
    {
        Triangles facingUp, facingDown;
        // The part after the last slash is the object's name: "Tracks/Ground/Grass" gives "Grass".
        // Without a slash, rfind returns npos, and adding 1 wraps to 0, so the whole text is used.
        for (const std::string& scenery : m_Plan.scenery)
            for (const MeshRenderer* shown :
                 SceneObject::Find(scenery.substr(scenery.rfind('/') + 1))
                     ->GetAllInSubtree<MeshRenderer>())
            {
                if (shown->Object().Name() == "Water")
                    continue;
                const Triangles triangles = shown->GetTriangles();
                for (size_t i = 0; i < triangles.corners.size(); i += 3)
                {
                    const auto corner = [&](size_t n) {
                        return shown->Object().PointToWorld(
                            triangles.points[triangles.corners[i + n]]);
                    };
                    const glm::vec3 a = corner(0), b = corner(1), c = corner(2);
                    // The corners are in world space, so the object's rotation counts. For a = (0,
                    // 0, 0), b = (0, 0, 1) and c = (1, 0, 0), the cross product is (0, 1, 0): the
                    // triangle faces up. A vertical one has y = 0 and goes to the other side.
                    Triangles& side = glm::cross(b - a, c - a).y > 0 ? facingUp : facingDown;
                    for (const glm::vec3& point : {a, b, c})
                    {
                        // The index must be taken before the point is added. Triangles don't share
                        // points here, so three are added for each.
                        side.corners.push_back(uint32_t(side.points.size()));
                        side.points.push_back(point);
                    }
                }
            }
        // The copies of the scenery must not touch the kart, or they would change the drives that
        // they observe. Rays still find them through the layer mask.
        for (int layer = 0; layer < 32; ++layer)
            Physics::Get().SetLayersCollide(SceneryLayer, layer, false);
        // Only this collider is remembered, because a hit on the other one means that the kart is
        // under something with an underside, such as a bridge.
        m_Ground = AddCollider(std::move(facingUp));
        AddCollider(std::move(facingDown));
    }

    static MeshCollider& AddCollider(Triangles triangles)
    {
        SceneObject& object = SceneObject::Create("Scenery");
        object.SetLayer(SceneryLayer);
        auto& collider = object.Add<MeshCollider>();
        collider.SetTriangles(std::move(triangles));
        return collider;
    }

    bool IsBelowGround() const
    {
        constexpr float KartHeight = 0.5f;
        constexpr float MaxDepth = 40;
        // Starts 0.5 m above the body's position, so that the ground on which the kart stands
        // isn't hit. If there is nothing within 40 m, the kart counts as not below the ground.
        const RaycastHit above = Physics::Get().Raycast(m_Kart->BodyPosition() + Up * KartHeight,
                                                        Up, MaxDepth, MaskOf(SceneryLayer));
        return above && above.collider == m_Ground;
    }

    bool IsInGap(const glm::vec3& position) const
    {
        // Looks for the nearest place along the whole first road, so a kart far from its start is
        // still judged by where it ended up.
        const track::TrackRoad& road = m_Roads.front();
        return road.SectionAt(road.line.Nearest(position, 0, road.line.Length())).gap;
    }

    // Drives without steering until the kart has been on its wheels for a second.
    Fall Drive(const glm::vec3& from, const glm::vec3& forward, const glm::vec3& up, float speed)
    {
        constexpr float MaxSeconds = 12;
        // A reset that is still pending from the previous drive would move the kart during this
        // one. The speed is set last, because Halt would remove it, and after two frames in the
        // new place.
        m_Kart->CancelAllDriveReset();
        m_Kart->Teleport(from + up * 0.1f, LookRotation(forward, up));
        m_Kart->Halt();
        m_World.RunFrame(Frame);
        m_World.RunFrame(Frame);
        m_Kart->SetVelocity(forward * speed);

        Fall longest;
        float secondsBelow = 0;    // includes the moment for which a reset freezes the kart
        float secondsOnWheels = 0;
        // Ends after 12 s, or sooner once the kart has had its wheels on something for a whole
        // second; a single frame without contact starts that second again.
        for (float seconds = 0; seconds < MaxSeconds && secondsOnWheels < 1; seconds += Frame)
        {
            m_World.RunFrame(Frame);
            const bool isOnWheels =
                m_Kart->m_Ground->m_IsWheelGroundedAny && !m_Kart->m_Stops->m_OnPhysicsDisable;
            secondsOnWheels = isOnWheels ? secondsOnWheels + float(Frame) : 0;
            // Wheels on a surface rule out a fall, even if there is ground overhead. Any such
            // frame sets the time back to 0, so separate short falls don't add up.
            secondsBelow = !isOnWheels && IsBelowGround() ? secondsBelow + float(Frame) : 0;
            // Each longer time replaces the record together with the position, so the result is
            // where the longest fall ended. At 60 frames per second, 30 frames in a row give 0.5
            // s.
            if (secondsBelow > longest.seconds)
                longest = {secondsBelow, m_Kart->BodyPosition()};
        }
        return longest;
    }

    // Drives from here in several directions and at several speeds. Returns "" if no kart was below
    // the ground for long.
    std::string DescribeFallFrom(const track::TrackRoad& road, float metres)
    {
        constexpr float MaxSecondsBelow = 0.5f;
        constexpr float RunUp = 15;    // metres before a gap, to include the pad that helps across
        if (road.SectionAt(metres).gap || road.SectionAt(metres + RunUp).gap)
            return "";
        const track::RoadFrame frame = road.line.At(metres);
        // Up to 2 * 4 * 3 = 24 drives from one place, ending at the first fault. On a road 20 m
        // wide, they start 4 m to either side of the centre line.
        for (const float beside : {-0.2f * frame.width, 0.2f * frame.width})
            for (const float degrees : {-12.0f, -6.0f, 6.0f, 12.0f})
                for (const float speed : {110.0f, 160.0f, 230.0f})
                {
                    // Taken at the start position instead of the centre line, because the surface
                    // can be tilted differently there. The direction is turned about this axis and
                    // so stays along the surface.
                    const glm::vec3 up = frame.UpAt(beside);
                    const Fall fall =
                        Drive(frame.Beside(beside), AngleAxis(degrees, up) * frame.forward, up,
                              KMHToMPS(speed));
                    // Falling into a gap is expected, so a long fall that ends there is no fault.
                    if (fall.seconds > MaxSecondsBelow && !IsInGap(fall.position))
                        return Format(
                            "{0}, {1:F0} m: a kart that starts {2:F1} m beside the centre line, at "
                            "{3:F0} km/h and an angle of {4:F0} degrees, is below the ground for "
                            "{5:F2} s, at [{6:F0}, {7:F0}, {8:F0}]. Add a high fence or a reset "
                            "zone there: see Scenery in art/tracks/README.md.",
                            road.name, metres, beside, speed, degrees, fall.seconds,
                            fall.position.x, fall.position.y, fall.position.z);
                }
        return "";
    }

    // Must stay above m_Plan and m_Roads: members are initialised in the order of their
    // declaration, and both write their faults into it. For the same reason, m_Plan must come
    // before m_Roads, which is built from it.
    std::vector<std::string> m_Faults;
    track::TrackPlan m_Plan =
        track::ReadPlan(ReadFile("art/tracks/" + GetParam() + ".json").value_or(""), m_Faults);
    std::vector<track::TrackRoad> m_Roads =
        track::RoadsOf(m_Plan, track::RoadLine(m_Plan, m_Faults));
    World m_World;
    Handle<YxVehicleBase> m_Kart;
    Handle<Collider> m_Ground;
};
}    // namespace

TEST_P(Falls, KartThatLeavesTheRoadIsNotBelowTheGroundForLong)
{
    // A road of 1,000 m has 100 starts and so up to 2,400 drives. A fault doesn't end the loop, so
    // one run reports the faulty places of the whole track.
    constexpr float MetresBetweenStarts = 10;
    for (const track::TrackRoad& road : m_Roads)
        for (float metres = 0; metres < road.line.Length(); metres += MetresBetweenStarts)
            EXPECT_EQ(DescribeFallFrom(road, metres), "");
}

// Makes one test per track and names it after the track, so these names may contain only letters,
// digits and underscores, as GoogleTest demands.
INSTANTIATE_TEST_SUITE_P(Each, Falls, testing::ValuesIn(ShippedTracks()),
                         [](const auto& info) { return info.param; });
