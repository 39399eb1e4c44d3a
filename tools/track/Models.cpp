/*
 * Cuts each road into its segments, builds the surfaces of each and sorts them into files. A
 * road's own file is written as soon as its segments are done, but barriers and fences collect
 * meshes from all roads, and the barriers' file also takes the markings, so these two are written
 * last. The first file that fails ends the work, and files written before it remain.
 */
#include "tools/track/Models.h"

#include "tools/track/GlbFile.h"
#include "tools/track/Surfaces.h"

#include <map>

namespace track
{
namespace
{
// Each step of a `Stretch` gets this many rows of triangles, for a smoother surface.
constexpr int RowsPerStep = 3;

// A model with one material per texture.
class ModelFile
{
public:
    void Add(const std::string& name, const PaintedMesh& painted, bool isCollider)
    {
        std::vector<int> materials;
        for (const std::string& texture : painted.textures)
        {
            // A texture gets its material the first time it appears; later meshes in the same file
            // reuse the index.
            if (!m_Materials.contains(texture))
                m_Materials[texture] = m_File.AddMaterial(texture, texture + ".png");
            materials.push_back(m_Materials[texture]);
        }
        // A mesh without textures has nothing to show and is left out.
        if (!materials.empty())
            m_File.Add(name, painted.mesh, materials, isCollider);
    }
    bool Write(const std::string& file) const { return m_File.Write(file); }

private:
    GlbFile m_File;
    std::map<std::string, int> m_Materials;
};
}    // namespace

bool WriteModels(const TrackPlan& plan, const RoadLine& line, const std::string& path)
{
    const std::vector<TrackRoad> roads = RoadsOf(plan, line);
    ModelFile barriers;
    // Fences are hidden colliders, so they need no textures and use GlbFile directly.
    GlbFile fences;
    for (const TrackRoad& trackRoad : roads)
    {
        ModelFile road;
        for (size_t i = 0; i < trackRoad.segments.size(); ++i)
        {
            // A copy, so that the road keeps its own steps: a segment of 4 steps is built with 12
            // rows.
            Stretch fineStretch = trackRoad.segments[i];
            fineStretch.steps *= RowsPerStep;
            road.Add(NameOf(trackRoad.name, i), RoadSurface(plan, trackRoad, fineStretch), true);
            for (const int side : {-1, 1})
                road.Add(NameOfStrip(trackRoad, i, side), Strip(trackRoad, fineStretch, side),
                         true);
            // Barriers are only seen. What karts hit is the invisible fence added below.
            barriers.Add(NameOf(trackRoad.Prefix() + "Barrier", i),
                         Barriers(plan, roads, trackRoad, fineStretch), false);
            if (const engine::MeshData fence = Fences(roads, trackRoad, fineStretch);
                !fence.triangles.empty())
                fences.Add(NameOf(trackRoad.Prefix() + "Fence", i), fence, {}, true, true);
        }
        if (!road.Write(path + "_" + trackRoad.name + ".glb"))
            return false;
    }
    // `volume.road` is used as an index without a test, so it must name an existing road.
    for (size_t i = 0; i < plan.volumes.size(); ++i)
        if (const Volume& volume = plan.volumes[i]; !volume.paint.empty())
            barriers.Add(NameOf("Marking", i), Marking(roads[volume.road], volume), false);
    return barriers.Write(path + "_Barriers.glb") && fences.Write(path + "_Fences.glb");
}
}    // namespace track
