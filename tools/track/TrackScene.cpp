/*
 * Builds the scenes of a track from its plan and centre line: the track itself, a camera flight, a
 * preview and the item boxes. SceneBuilder has RoadsOf cut the roads into segments, then adds
 * nodes for surfaces, fences, reset zones, triggers, waypoints and the start grid. All of these
 * steps measure places in metres along a road and turn them into positions with RoadLine::At. A
 * TrackScene holds the tree of nodes, plus tables of models and members whose keys are the nodes'
 * addresses, so a node has to stay alive as long as its entries are used.
 */
#include "tools/track/TrackScene.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/MeshCollider.h"
#include "engine/render/Camera.h"
#include "engine/render/Light.h"
#include "game/context/RaceLayers.h"
#include "game/render/lights/HbMainLightControl.h"
#include "game/track/TrackFlight.h"
#include "game/track/YxWayPointManager.h"
#include "tools/track/DriverLine.h"
#include "tools/track/Surfaces.h"
#include "tools/track/Triggers.h"

#include <cmath>

namespace track
{
using engine::SceneObject;

namespace
{
constexpr int LineCount = static_cast<int>(game::YxWayPointManager::SET::S_MAX);
constexpr float LineSpacing = 2;
constexpr float WayPointSpacing = 5;
constexpr int StartPointCount = 6;
constexpr float ResetZoneThickness = 2;

// Keeps references to the plan and the line, so both must outlive the builder. All steps share
// m_Roads, in which the main road comes first, and add their nodes to m_Scene. The root is created
// in the constructor because each step hangs its nodes below it.
class SceneBuilder
{
public:
    SceneBuilder(const TrackPlan& plan, const RoadLine& line, const std::string& name)
        : m_Plan(plan),
          m_Line(line),
          m_Roads(RoadsOf(plan, line)),
          m_ModelPrefix("Tracks/" + name + "_")
    {
        m_Scene.root = SceneObject::CreateOriginal(name);
    }

    // Can be called only once per builder, since it hands over the scene.
    TrackScene Build()
    {
        AddRoads();
        AddFences();
        AddResetZones();
        AddTriggers(m_Plan, m_Roads, m_Scene);
        AddWayPoints();
        AddStartGrid();
        AddSun();
        // The node is named after the part behind the last slash: "Scenery/Hills" becomes "Hills".
        // Without a slash, rfind returns npos, and adding 1 wraps round to 0, so the whole name is
        // used.
        for (const std::string& scenery : m_Plan.scenery)
            m_Scene.models[&AddNode(*m_Scene.root, scenery.substr(scenery.rfind('/') + 1))] =
                scenery;
        // A member isn't moved automatically on return. The keys in the tables remain valid,
        // because moving the scene passes on the pointer to the root and leaves the nodes where
        // they are.
        return std::move(m_Scene);
    }

private:
    // Relies on the main road being the first in m_Roads: side roads link to its segments, which
    // must exist by then.
    void AddRoads()
    {
        SceneObject& track = AddNode(*m_Scene.root, "Track");
        std::vector<game::YxRoadInfo*> roads;
        for (const TrackRoad& trackRoad : m_Roads)
        {
            SceneObject& object = AddNode(track, trackRoad.name);
            m_Scene.models[&object] = m_ModelPrefix + trackRoad.name;
            auto& road = *roads.emplace_back(&object.Add<game::YxRoadInfo>());
            road.m_MainRoad = road.m_ClosedRoad = trackRoad.IsMain();
            for (size_t i = 0; i < trackRoad.segments.size(); ++i)
                road.m_RoadPlanes.emplace_back(AddSegment(object, trackRoad, i));
            if (trackRoad.IsMain())
                continue;
            // RoadsOf cuts the main road where side roads leave and join, so looking one metre
            // before or after a junction finds the segment on the correct side of the cut. If a
            // side road leaves at 300 and joins at 500, its first segment follows the main segment
            // that ends at 300, and its last leads to the one that begins at 500.
            const auto& main = roads.front()->m_RoadPlanes;
            road.m_RoadPlanes.front()->m_PrevRoad = main[SegmentBefore(trackRoad)];
            road.m_RoadPlanes.back()->m_NextRoad =
                main[m_Roads.front().SegmentAt(trackRoad.joins + 1)];
        }
        // Must stay behind the loop, when all roads have their segments and links.
        track.Add<game::YxTrackSystem>().MakeTrackData();
    }

    // Shared by AddRoads and AddWayPoints, so that the segment linked to a side road is also the
    // one that its first markers are named after.
    size_t SegmentBefore(const TrackRoad& side) const
    {
        return m_Roads.front().SegmentAt(side.leaves - 1);
    }

    // Looks up the sections at the segment's middle only. That is enough because roads are cut
    // where sections begin and end, so a section normally covers either the whole segment or none
    // of it. The middle also avoids rounding errors at the cuts.
    game::YxRoadPlane& AddSegment(SceneObject& road, const TrackRoad& trackRoad, size_t index)
    {
        const Stretch& stretch = trackRoad.segments[index];
        const Section section = trackRoad.SectionAt(stretch.Middle());
        SceneObject& object = AddNode(road, NameOf(trackRoad.name, index));
        object.SetLayer(game::m_LayerRoad);
        // A gap has no collider, so nothing holds cars up there, but it still gets its YxRoadPlane
        // and rows below.
        if (!section.gap)
            AddCollider(object, RoadSurface(m_Plan, trackRoad, stretch).mesh);

        auto& segment = object.Add<game::YxRoadPlane>();
        // Counts from 1, like the number that NameOf puts into the node's name.
        segment.m_SegNum = static_cast<int>(index) + 1;
        segment.m_SegLength = stretch.to - stretch.from;
        // The distance along the lap at the segment's end. On a side road, the start is converted
        // to the lap and the segment's real length is added. Take a side road of 120 metres that
        // leaves at 300 and joins at 400: its segment from 60 to 80 starts at 350 in the lap and
        // gets 370, although 80 itself would convert to 366.7.
        segment.m_AccLength =
            trackRoad.IsMain() ? stretch.to : trackRoad.InLap(stretch.from) + segment.m_SegLength;
        segment.m_PropertyList = section.properties;
        segment.m_EmptyRoad = section.gap;
        segment.m_Height = trackRoad.HeightOfCells(stretch.Middle());
        // Where cars may fall or the surface is twisted, the game must look for cars further below
        // the road.
        if (section.gap || section.wall != 0)
            segment.m_Depth = section.gap ? 8 : 2;
        if (section.gap || section.fences != Sides::Both)
            segment.m_Width = 4;
        AddRows(segment, trackRoad, stretch, section.pipe > 0);

        if (const std::optional<float> metres = trackRoad.ResetPosition(stretch))
        {
            // The node belongs to this segment but can lie far outside it. For a wall that begins
            // at 200 and sets no `reset`, each segment on the wall has its reset point at 190.
            segment.m_ResetPoints = AddNode(object, "Reset");
            Place(*segment.m_ResetPoints, trackRoad.line.At(*metres), 0);
        }
        // The comparison serves as an index: 0 is the left strip, 1 the right. Strips become
        // children of the road, beside the segments, not of the segment itself.
        for (const int side : {-1, 1})
            if (section.strips[side > 0] > 0 && !section.gap)
                segment.m_NewRoadSides.emplace_back(AddStrip(road, trackRoad, index, side));
        return segment;
    }

    // The game builds a segment's cells from the first and last vertex of each row. In a pipe, both
    // are level with the floor, not on the curved wall, so that the centre line stays on the floor.
    // The normals of the other vertices say which way is up on the pipe's walls.
    static void AddRows(game::YxRoadPlane& segment, const TrackRoad& trackRoad,
                        const Stretch& stretch, bool isPipe)
    {
        // Vertices between the two edges of a row. Odd numbers put one of them exactly on the
        // centre line.
        const int innerCount = isPipe ? 7 : 1;
        // Has to match the number of vertices that the loop adds per row: 3 on an ordinary road, 9
        // in a pipe.
        segment.m_NumberOfSplit = innerCount + 2;
        // There is one more row than there are steps. The last row lies at the segment's end,
        // where the next segment has its first, so the two meet without a hole.
        for (int step = 0; step <= stretch.steps; ++step)
        {
            const RoadFrame frame = trackRoad.line.At(stretch.At(step));
            const auto add = [&](const glm::vec3& position, const glm::vec3& normal)
            {
                segment.m_ArrayPosition.push_back(position);
                segment.m_ArrayNoramlVector.push_back(normal);
            };
            // Follows the straight `right` vector rather than Beside(), which would climb the
            // pipe's wall.
            const glm::vec3 toEdge = frame.right * (frame.width / 2 + RoadWidthBeyondFence);
            add(frame.centre - toEdge, frame.up);
            for (int i = 0; i < innerCount; ++i)
            {
                // Spreads the inner vertices evenly, leaving out the edges. In a pipe 16 metres
                // wide they lie at -6, -4, -2, 0, 2, 4 and 6. With a single one, the integer
                // division gives 0 and the vertex lies on the centre line.
                const float beside = frame.width * (i - innerCount / 2) / (innerCount + 1);
                add(frame.Beside(beside), frame.UpAt(beside));
            }
            add(frame.centre + toEdge, frame.up);
        }
    }

    // The strip gets as many steps as its segment: for a missing step, the game would treat every
    // point as inside the strip.
    game::YxRoadSidePlane& AddStrip(SceneObject& road, const TrackRoad& trackRoad, size_t index,
                                    int side)
    {
        const Stretch& stretch = trackRoad.segments[index];
        SceneObject& object = AddNode(road, NameOfStrip(trackRoad, index, side));
        object.SetLayer(game::m_LayerRoadSide);
        AddCollider(object, Strip(trackRoad, stretch, side).mesh);
        auto& strip = object.Add<game::YxRoadSidePlane>();
        strip.m_PropertyList = trackRoad.SectionAt(stretch.Middle()).stripProperties;
        for (int step = 0; step <= stretch.steps; ++step)
        {
            const RoadFrame frame = trackRoad.line.At(stretch.At(step));
            const float inner = side * frame.width / 2;
            // Continues past the fence, so that the strip's outer border is out of reach behind
            // it.
            const float outer = frame.Fence(side) + side * 2 * RoadWidthBeyondFence;
            // Each row runs from left to right on both sides of the road. On the left, the outer
            // border has the smaller offset, so the two must be swapped.
            for (const float beside : {std::min(inner, outer), std::max(inner, outer)})
            {
                strip.m_ArrayPosition.push_back(frame.Beside(beside));
                strip.m_ArrayNoramlVector.push_back(frame.up);
            }
        }
        return strip;
    }

    // Segments whose fence mesh is empty get no node, but the others keep their segment's number,
    // so numbers can be skipped. The main road has an empty prefix: its nodes are called
    // "Fence-001", those of the first side road "Side1Fence-001".
    void AddFences()
    {
        SceneObject& fences = AddNode(*m_Scene.root, "Fences");
        m_Scene.models[&fences] = m_ModelPrefix + "Fences";
        for (const TrackRoad& trackRoad : m_Roads)
            for (size_t i = 0; i < trackRoad.segments.size(); ++i)
                if (const engine::MeshData mesh = Fences(m_Roads, trackRoad, trackRoad.segments[i]);
                    !mesh.triangles.empty())
                {
                    SceneObject& fence = AddNode(fences, NameOf(trackRoad.Prefix() + "Fence", i));
                    fence.SetLayer(game::m_LayerFence);
                    AddCollider(fence, mesh).sheet = true;
                }
        // This node only shows the model of the barriers. The colliders are on the fence nodes
        // above.
        m_Scene.models[&AddNode(*m_Scene.root, "Barriers")] = m_ModelPrefix + "Barriers";
    }

    static engine::MeshCollider& AddCollider(SceneObject& object, const engine::MeshData& mesh)
    {
        auto& collider = object.Add<engine::MeshCollider>();
        collider.SetTriangles({mesh.positions, mesh.triangles});
        return collider;
    }

    // Resets cars that leave the road: a zone below everything and, if the track has a pipe,
    // another above everything, since cars that leave a pipe from its ceiling are pulled upward.
    void AddResetZones()
    {
        constexpr float below = 3;
        constexpr float above = 30;    // metres, to leave room for pipes and jumps
        engine::Box box;
        bool hasPipe = false;
        for (const TrackRoad& trackRoad : m_Roads)
            for (const Stretch& segment : trackRoad.segments)
            {
                // Measures each segment at its start only. Whatever dips lower between two starts
                // has to fit into the margin `below`.
                const RoadFrame frame = trackRoad.line.At(segment.from);
                const Section section = trackRoad.SectionAt(segment.from);
                box.Grow(frame.centre);
                // On a wall, one edge of the road is below its centre. The box must include that
                // edge, too.
                if (section.wall != 0)
                    box.Grow(frame.centre -
                             engine::Up * std::abs(frame.right.y) * frame.width / 2.0f);
                hasPipe |= section.pipe > 0;
            }
        // The height is that of the zone's middle, hence half the thickness. If the lowest point
        // is at 10, the middle is at 6 and the zone's top at 7, which is 3 metres below the track.
        AddResetZone("ResetFloor", box, box.low.y - below - ResetZoneThickness / 2);
        if (hasPipe)
            AddResetZone("ResetCeiling", box, box.high.y + above + ResetZoneThickness / 2);
    }

    void AddResetZone(const std::string& name, const engine::Box& track, float height)
    {
        // Metres added on every side, for cars that fly far off the track. A track of 400 by 300
        // metres gets a zone of 600 by 500.
        constexpr float beyond = 100;
        SceneObject& zone = AddNode(*m_Scene.root, name);
        zone.SetLayer(game::m_LayerReset);
        zone.SetLocalPosition(Rounded({track.Centre().x, height, track.Centre().z}));
        auto& collider = zone.Add<engine::BoxCollider>();
        collider.size = glm::round(glm::vec3(track.Size().x + 2 * beyond, ResetZoneThickness,
                                             track.Size().z + 2 * beyond));
        collider.touchOnly = true;
    }

    // Adds a line of markers for each pair of road and waypoint set. The lines' names come from
    // the game's own function, so that both agree on them.
    void AddWayPoints()
    {
        SceneObject& object = AddNode(*m_Scene.root, "WayPoints");
        auto& pool = object.Add<game::HbTrackObjectPool>();
        pool.m_MaterialBouncy = std::make_shared<engine::PhysicsMaterial>();
        pool.m_MaterialBouncy->SetName("Tracks/Bouncy");
        object.Add<game::YxWayPointManager>().m_TrackObjPool = pool;
        for (size_t road = 0; road < m_Roads.size(); ++road)
            for (int set = 0; set < LineCount; ++set)
            {
                const TrackRoad& trackRoad = m_Roads[road];
                SceneObject& line =
                    AddNode(object, game::YxWayPointManager::GetWayPointObjectName(
                                        static_cast<int>(road), game::YxWayPointManager::SET(set)));
                // The integer division gives one set an offset of exactly 0, and AddMarker
                // recognises the middle line by that. With five sets, the offsets would be -4, -2,
                // 0, 2 and 4.
                const float beside = (set - LineCount / 2) * LineSpacing;
                // The first marker of a side road's line belongs to the segment of the main road
                // where the side road branches off.
                if (!trackRoad.IsMain())
                    AddMarker(line, NameOf(m_Roads.front().name, SegmentBefore(trackRoad)),
                              trackRoad, 0, beside);
                for (size_t i = 0; i < trackRoad.segments.size(); ++i)
                    AddMarkers(line, trackRoad, i, beside);
            }
    }

    // The last marker must be exactly at the segment's end, because distances in the next segment
    // are measured from it.
    static void AddMarkers(SceneObject& line, const TrackRoad& trackRoad, size_t index,
                           float beside)
    {
        const Stretch& segment = trackRoad.segments[index];
        // Rounds up, so markers are at most WayPointSpacing apart. A segment of 38 metres gets 8
        // of them, 4.75 metres apart.
        const int count =
            static_cast<int>(std::ceil((segment.to - segment.from) / WayPointSpacing));
        // Starts at 1 because the segment's start already has a marker: the last one of the
        // segment before or, on a side road, the extra first one. At i == count, std::lerp returns
        // segment.to exactly.
        for (int i = 1; i <= count; ++i)
            AddMarker(line, NameOf(trackRoad.name, index) + "." + std::to_string(i), trackRoad,
                      std::lerp(segment.from, segment.to, static_cast<float>(i) / count), beside);
    }

    // Sections change `beside` one after the other, so where two overlap, the later one starts
    // from the result of the earlier. With an offset of 4, `drivers` at 1 and a weight of 0.5, the
    // marker moves to 2.5. Sections elsewhere on the road need no check, since their weight is 0.
    static void AddMarker(SceneObject& line, const std::string& name, const TrackRoad& trackRoad,
                          float metres, float beside)
    {
        // On walls, Section::drivers doesn't move the middle line, because the player's steering
        // help follows it, too.
        for (const Section& section : trackRoad.sections)
            if (section.drivers && (beside != 0 || section.wall == 0))
                beside = std::lerp(beside, *section.drivers, section.WeightAt(metres));
        AddNode(line, name)
            .SetLocalPosition(Rounded(
                trackRoad.line.At(metres).Beside(AimOffset(trackRoad.line, metres, beside))));
    }

    // Places the start points in two staggered columns behind the start line. Each has a camera for
    // the start film.
    void AddStartGrid()
    {
        SceneObject& root = AddNode(*m_Scene.root, "@StartPointRoot");
        m_Scene.models[&root] = "Tracks/StartFilm";
        const auto flight = std::make_shared<engine::ClipSet>(std::vector<engine::Clip>());
        flight->SetName(m_ModelPrefix + "Flight");
        AddNode(root, "Flight").Add<engine::ClipPlayer>().AddClips(flight);

        SceneObject& points = AddNode(root, "StartPoint");
        for (int slot = 0; slot < StartPointCount; ++slot)
        {
            // Negative distances lie behind the start line. The slots are at -6, -10.5 and so on
            // to -28.5, with even slots on the left.
            const RoadFrame frame = m_Line.At(-6.0f - 4.5f * slot);
            const float beside = slot % 2 == 0 ? -2.5f : 2.5f;
            const std::string number = std::to_string(slot);
            // Each slot has two nodes in the same pose, which must be changed together: one below
            // "StartPoint" and one directly below the root, which has the film's model.
            Place(AddNode(points, "@StartPoint" + number), frame, beside);
            Place(AddNode(root, "Slot" + number), frame, beside);
        }
    }

    void AddSun()
    {
        SceneObject& sun = AddNode(*m_Scene.root, "Sun");
        // The pitch equals the sun's height above the horizon, because light from a sun at 45
        // degrees falls at 45 degrees. The yaw is the direction in which the light travels, not
        // the one it comes from.
        sun.SetLocalEuler({m_Plan.sun.height, m_Plan.sun.heading, 0});
        auto& light = sun.Add<engine::Light>();
        light.SetColour(m_Plan.sun.colour);
        light.SetIntensity(m_Plan.sun.intensity);
        sun.Add<game::HbMainLightControl>();

        SceneObject& sky = AddNode(*m_Scene.root, "Sky");
        sky.Add<engine::Sky>();
        m_Scene.Set(sky, m_Plan.sky);
    }

    const TrackPlan& m_Plan;
    const RoadLine& m_Line;
    std::vector<TrackRoad> m_Roads;
    // Start of the names of this track's own models. For a track called "Oval", the main road's
    // model is "Tracks/Oval_Road".
    std::string m_ModelPrefix;
    TrackScene m_Scene;
};

// Fills the scene with the track and a camera, and returns the camera.
SceneObject& AddCameraTo(const std::string& track, const std::string& kind, TrackScene& scene)
{
    // Replaces the scene's root, so it has to come before anything else is added. The camera
    // belongs to this root, and the returned reference is valid only as long as the root is.
    scene.root = SceneObject::CreateOriginal(track + kind);
    scene.models[&AddNode(*scene.root, "Place")] = "Scenes/" + track;
    SceneObject& camera = AddNode(*scene.root, "Camera");
    camera.Add<engine::Camera>().SetFieldOfView(62);
    return camera;
}
}    // namespace

// Members are stored as JSON, so the text goes through the writer, which adds quotes and escapes
// special characters. Setting the same member again replaces it.
void TrackScene::Set(const SceneObject& object, const std::string& member, const std::string& text)
{
    engine::JsonWriter json;
    json.Value(std::string_view(text));
    members[&object][member] = json.Text();
}

// Merges the settings into what the object already has: members of the same name are replaced,
// others stay.
void TrackScene::Set(const SceneObject& object, const Settings& settings)
{
    for (const auto& [name, value] : settings.json.Members())
        members[&object][name] = value.Write();
}

// The parent takes ownership of the new node. The reference stays usable while the parent keeps
// it, and its address can serve as a key in the scene's tables.
SceneObject& AddNode(SceneObject& parent, const std::string& name)
{
    return parent.AdoptOriginal(SceneObject::CreateOriginal(name));
}

// Rounds to whole centimetres: 12.3456 becomes 12.35.
glm::vec3 Rounded(const glm::vec3& position)
{
    return glm::round(position * 100.0f) / 100.0f;
}

// Both the height and the object's upward direction follow the surface at this offset, so on a
// pipe's wall the object stands off the wall instead of leaning like the centre line. Position and
// rotation are relative to the parent. They match the track's coordinates only if the parent
// itself hasn't been moved.
void Place(SceneObject& object, const RoadFrame& frame, float beside, float height)
{
    object.SetLocalPosition(Rounded(frame.Beside(beside) + frame.UpAt(beside) * height));
    object.SetLocalRotation(engine::LookRotation(frame.forward, frame.UpAt(beside)));
}

TrackScene BuildCameraFlight(const std::string& name)
{
    TrackScene scene;
    AddCameraTo(name, "_Flight", scene).Add<game::TrackFlight>();
    return scene;
}

TrackScene BuildPreview(const TrackPlan& plan, const RoadLine& line, const std::string& name)
{
    TrackScene scene;
    SceneObject& camera = AddCameraTo(name, "_View", scene);
    const View& view = plan.view;
    // The height is measured straight up, not along the road's own up vector, so a banked road
    // doesn't push the camera sideways.
    camera.SetLocalPosition(
        Rounded(line.At(view.at).Beside(view.beside) + engine::Up * view.height));
    // Aims at a point above the centre line at half the camera's height. With the default view on
    // a level road, the camera is 9 metres up at -40 and looks at a point 4.5 metres up at 20, so
    // slightly downward.
    const glm::vec3 seen = line.At(view.at + view.sight).centre + engine::Up * (view.height / 2);
    // Needs the position set above, since the direction is taken from it.
    camera.SetLocalRotation(engine::LookRotation(seen - camera.LocalPosition()));
    return scene;
}

TrackScene BuildScene(const TrackPlan& plan, const RoadLine& line, const std::string& name)
{
    return SceneBuilder(plan, line, name).Build();
}

TrackScene BuildItemBoxes(const TrackPlan& plan, const RoadLine& line, const std::string& name)
{
    constexpr float BoxWidth = 2;
    TrackScene scene;
    scene.root = SceneObject::CreateOriginal(name);
    for (size_t row = 0; row < plan.boxes.size(); ++row)
    {
        SceneObject& boxes = AddNode(*scene.root, NameOf("Row", row));
        const RoadFrame frame = line.At(plan.boxes[row].at);
        // Keeps neighbouring boxes from overlapping and avoids a division by zero if the plan's
        // spacing is 0.
        const float spacing = std::max(plan.boxes[row].spacing, BoxWidth);
        // Rounds down: a road of 17 metres with a spacing of 3 gets 5 boxes. If the road is
        // narrower than the spacing, the row stays empty.
        const int count = static_cast<int>(frame.width / spacing);
        for (int i = 0; i < count; ++i)
        {
            SceneObject& box = AddNode(boxes, NameOf("Box", i));
            scene.models[&box] = "Tracks/ItemBox";
            // Centres the row on the road. Five boxes at a spacing of 3 lie at -6, -3, 0, 3 and 6,
            // four at -4.5, -1.5, 1.5 and 4.5.
            Place(box, frame, (i - (count - 1) / 2.0f) * spacing);
        }
    }
    return scene;
}
}    // namespace track
