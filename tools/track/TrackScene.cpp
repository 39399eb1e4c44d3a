#include "tools/track/TrackScene.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/MeshCollider.h"
#include "engine/render/Light.h"
#include "game/context/RaceLayers.h"
#include "game/track/YxWayPointManager.h"
#include "tools/track/DriverLine.h"

#include <cmath>

namespace track
{
using engine::SceneObject;

namespace
{
constexpr int Lines = static_cast<int>(game::YxWayPointManager::SET::S_MAX);
constexpr float BetweenLines = 2;
constexpr float BetweenWayPoints = 5;
constexpr int StartPoints = 6;

SceneObject& AddNode(SceneObject& parent, const std::string& name)
{
    return parent.AdoptOriginal(SceneObject::CreateOriginal(name));
}

glm::vec3 Rounded(const glm::vec3& position)
{
    return glm::round(position * 100.0f) / 100.0f;
}

void Place(SceneObject& object, const RoadFrame& frame, float beside)
{
    object.SetLocalPosition(Rounded(frame.Beside(beside)));
    object.SetLocalRotation(engine::LookRotation(frame.forward, frame.up));
}

class SceneBuilder
{
public:
    SceneBuilder(const TrackPlan& plan, const RoadLine& line, const std::string& name)
        : m_Plan(plan),
          m_Line(line),
          m_Segments(CutIntoSegments(plan, line)),
          m_Models("Tracks/" + name + "_")
    {
        m_Scene.root = SceneObject::CreateOriginal(name);
    }

    TrackScene Build()
    {
        AddRoad();
        AddFences();
        AddResetFloor();
        AddPads();
        AddWayPoints();
        AddStartGrid();
        AddSun();
        for (const std::string& scenery : m_Plan.scenery)
            m_Scene.models[&AddNode(*m_Scene.root, scenery.substr(scenery.rfind('/') + 1))] =
                scenery;
        return std::move(m_Scene);
    }

private:
    void AddRoad()
    {
        SceneObject& track = AddNode(*m_Scene.root, "Track");
        SceneObject& object = AddNode(track, "Road");
        m_Scene.models[&object] = m_Models + "Road";
        auto& road = object.Add<game::YxRoadInfo>();
        road.m_MainRoad = true;
        for (size_t i = 0; i < m_Segments.size(); ++i)
            road.m_RoadPlanes.emplace_back(AddSegment(object, i));
        track.Add<game::YxTrackSystem>().MakeTrackData();
    }

    game::YxRoadPlane& AddSegment(SceneObject& road, size_t index)
    {
        const Stretch& stretch = m_Segments[index];
        SceneObject& object = AddNode(road, NameOf("Road", index));
        object.SetLayer(game::m_LayerRoad);
        std::vector<Paint> paints;
        AddCollider(object, RoadSurface(m_Plan, m_Line, stretch, paints));

        auto& segment = object.Add<game::YxRoadPlane>();
        segment.m_SegNum = static_cast<int>(index) + 1;
        segment.m_SegLength = stretch.to - stretch.from;
        segment.m_AccLength = stretch.to;
        segment.m_NumberOfSplit = 3;
        for (int step = 0; step <= stretch.steps; ++step)
        {
            const RoadFrame frame = m_Line.At(stretch.At(step));
            for (const int side : {-1, 0, 1})
            {
                segment.m_ArrayPosition.push_back(
                    frame.Beside(side * (frame.width / 2 + RoadBeyondFence)));
                segment.m_ArrayNoramlVector.push_back(frame.up);
            }
        }
        return segment;
    }

    void AddFences()
    {
        SceneObject& fences = AddNode(*m_Scene.root, "Fences");
        m_Scene.models[&fences] = m_Models + "Fences";
        for (size_t i = 0; i < m_Segments.size(); ++i)
        {
            SceneObject& fence = AddNode(fences, NameOf("Fence", i));
            fence.SetLayer(game::m_LayerFence);
            AddCollider(fence, Fences(m_Line, m_Segments[i])).sheet = true;
        }
        m_Scene.models[&AddNode(*m_Scene.root, "Barriers")] = m_Models + "Barriers";
    }

    static engine::MeshCollider& AddCollider(SceneObject& object, const engine::MeshData& mesh)
    {
        auto& collider = object.Add<engine::MeshCollider>();
        collider.SetTriangles({mesh.positions, mesh.triangles});
        return collider;
    }

    // Below everything, for whoever leaves the road.
    void AddResetFloor()
    {
        constexpr float beyond = 100;
        constexpr float below = 3;
        constexpr float thickness = 2;
        engine::Box box;
        for (const Stretch& segment : m_Segments)
            box.Grow(m_Line.At(segment.from).centre);
        SceneObject& floor = AddNode(*m_Scene.root, "ResetFloor");
        floor.SetLayer(game::m_LayerReset);
        floor.SetLocalPosition(
            Rounded({box.Centre().x, box.low.y - below - thickness / 2, box.Centre().z}));
        auto& collider = floor.Add<engine::BoxCollider>();
        collider.size =
            glm::round(glm::vec3(box.Size().x + 2 * beyond, thickness, box.Size().z + 2 * beyond));
        collider.touchOnly = true;
    }

    void AddPads()
    {
        SceneObject& pads = AddNode(*m_Scene.root, "Pads");
        for (size_t i = 0; i < m_Plan.pads.size(); ++i)
        {
            const Pad& pad = m_Plan.pads[i];
            SceneObject& object = AddNode(pads, NameOf("Pad", i));
            m_Scene.models[&object] = pad.model;
            Place(object, m_Line.At(pad.at), pad.beside);
        }
    }

    void AddWayPoints()
    {
        SceneObject& object = AddNode(*m_Scene.root, "WayPoints");
        auto& pool = object.Add<game::HbTrackObjectPool>();
        pool.m_MaterialBouncy = std::make_shared<engine::PhysicsMaterial>();
        pool.m_MaterialBouncy->SetName("Tracks/Bouncy");
        object.Add<game::YxWayPointManager>().m_TrackObjPool = pool;
        for (int set = 0; set < Lines; ++set)
        {
            SceneObject& line = AddNode(object, "WP_Road_0_S_" + std::to_string(set));
            const float beside = (set - Lines / 2) * BetweenLines;
            for (size_t i = 0; i < m_Segments.size(); ++i)
                AddMarkers(line, i, beside);
        }
    }

    // Up to the segment's very end: drivers measure from there.
    void AddMarkers(SceneObject& line, size_t index, float beside)
    {
        const Stretch& segment = m_Segments[index];
        const int count =
            static_cast<int>(std::ceil((segment.to - segment.from) / BetweenWayPoints));
        for (int i = 1; i <= count; ++i)
        {
            const float metres = std::lerp(segment.from, segment.to, static_cast<float>(i) / count);
            AddNode(line, NameOf("Road", index) + "." + std::to_string(i))
                .SetLocalPosition(
                    Rounded(m_Line.At(metres).Beside(LeadDriver(m_Line, metres, beside))));
        }
    }

    // In two files behind the line, each place with the cameras that film it.
    void AddStartGrid()
    {
        SceneObject& root = AddNode(*m_Scene.root, "@StartPointRoot");
        m_Scene.models[&root] = "Tracks/StartFilm";
        const auto flight = std::make_shared<engine::ClipSet>(std::vector<engine::Clip>());
        flight->SetName(m_Models + "Flight");
        AddNode(root, "Flight").Add<engine::ClipPlayer>().AddClips(flight);

        SceneObject& points = AddNode(root, "StartPoint");
        for (int slot = 0; slot < StartPoints; ++slot)
        {
            const RoadFrame frame = m_Line.At(-6.0f - 4.5f * slot);
            const float beside = slot % 2 == 0 ? -2.5f : 2.5f;
            const std::string number = std::to_string(slot);
            Place(AddNode(points, "@StartPoint" + number), frame, beside);
            Place(AddNode(root, "Slot" + number), frame, beside);
        }
    }

    void AddSun()
    {
        SceneObject& sun = AddNode(*m_Scene.root, "Sun");
        sun.SetLocalEuler({45, 65, 0});
        sun.Add<engine::Light>();
    }

    const TrackPlan& m_Plan;
    const RoadLine& m_Line;
    std::vector<Stretch> m_Segments;
    std::string m_Models;
    TrackScene m_Scene;
};
}    // namespace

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
        const float spacing = std::max(plan.boxes[row].spacing, BoxWidth);
        const int count = static_cast<int>(frame.width / spacing);
        for (int i = 0; i < count; ++i)
        {
            SceneObject& box = AddNode(boxes, NameOf("Box", i));
            scene.models[&box] = "Tracks/ItemBox";
            Place(box, frame, (i - (count - 1) / 2.0f) * spacing);
        }
    }
    return scene;
}
}    // namespace track
