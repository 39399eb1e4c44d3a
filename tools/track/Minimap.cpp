/*
 * Makes the minimap in two halves that share names. BuildMinimap describes the scene objects and
 * gives them their materials, while WriteMinimapModel samples the road lines into flat ribbons and
 * stores them as meshes called the same as those objects. A name changed in one half must be
 * changed in the other.
 */
#include "tools/track/Minimap.h"

#include "game/context/RaceLayers.h"
#include "tools/track/GlbFile.h"
#include "tools/track/Surfaces.h"

namespace track
{
namespace
{
// Sizes in metres. Roads are drawn wider than they are, or they would be only a few pixels wide.
constexpr float RibbonHeight = -60;    // below the cars' icons
constexpr float MainRibbonWidth = 27;
constexpr float SideRibbonWidth = 17;
constexpr float RibbonStep = 5;
constexpr float StartLineLength = 12;

// The texture spans the ribbon once across and once along it.
void AddRibbon(engine::MeshData& mesh, const RoadLine& line, float from, float to, float width)
{
    // The mesh may already hold other ribbons, so this one's triangles have to start from its own
    // first vertex.
    const uint32_t first = static_cast<uint32_t>(mesh.positions.size());
    // Rounded up so that no step is longer than RibbonStep: 12 m give 3 steps of 4 m. `to` must be
    // greater than `from`, or `along` would divide by zero.
    const int steps = static_cast<int>(std::ceil((to - from) / RibbonStep));
    for (int step = 0; step <= steps; ++step)
    {
        const float along = static_cast<float>(step) / steps;
        const RoadFrame frame = line.At(std::lerp(from, to, along));
        const glm::vec3 centre{frame.centre.x, RibbonHeight, frame.centre.z};
        // The cross product with the up axis is horizontal even where the road is banked, which
        // keeps the ribbon flat. On a slope it is shorter than 1, hence the normalising.
        const glm::vec3 right = engine::Normalise(glm::cross(engine::Up, frame.forward));
        for (const float across : {0.0f, 1.0f})
        {
            mesh.positions.push_back(centre + right * (across - 0.5f) * width);
            mesh.normals.push_back(engine::Up);
            mesh.uvs.emplace_back(across, along);
        }
    }
    AddRibbonTriangles(mesh, first);
}
}    // namespace

TrackScene BuildMinimap(const std::string& name)
{
    TrackScene scene;
    scene.root = engine::SceneObject::CreateOriginal(name + "_Minimap");
    scene.models[&AddNode(*scene.root, "MinimapRig")] = "Tracks/MinimapRig";
    engine::SceneObject& ribbon = AddNode(*scene.root, "Ribbon");
    scene.models[&ribbon] = "Tracks/" + name + "_Ribbon";
    for (const std::string part : {"MinimapRoad", "MinimapStart"})
    {
        engine::SceneObject& object = AddNode(ribbon, part);
        object.SetLayer(game::m_LayerMinimap);
        // The value is JSON text, an array with one material path.
        scene.members[&object]["m_Materials"] = "[\"Tracks/" + part + "\"]";
    }
    return scene;
}

bool WriteMinimapModel(const TrackPlan& plan, const RoadLine& line, const std::string& path)
{
    // All roads go into one mesh, so they share one material.
    engine::MeshData roads;
    for (const TrackRoad& trackRoad : RoadsOf(plan, line))
        AddRibbon(roads, trackRoad.line, 0, trackRoad.line.Length(),
                  trackRoad.IsMain() ? MainRibbonWidth : SideRibbonWidth);
    engine::MeshData start;
    // The line lies across position 0, from -6 to 6 m, so it is also sampled before the start.
    AddRibbon(start, line, -StartLineLength / 2, StartLineLength / 2, MainRibbonWidth);

    GlbFile file;
    // The meshes get no materials here, since the scene's objects set them.
    file.Add("MinimapRoad", roads, {}, false);
    file.Add("MinimapStart", start, {}, false);
    return file.Write(path + "_Ribbon.glb");
}
}    // namespace track
