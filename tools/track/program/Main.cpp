// Builds a track from its plan, art/tracks/NAME.json: the scene and its models below content/, and
// the road in short pieces for the scripts that make the scenery.
#include "engine/storage/Files.h"
#include "tools/track/GlbFile.h"
#include "tools/track/RoadCheck.h"
#include "tools/track/RoadSamples.h"
#include "tools/track/SceneFile.h"
#include "tools/track/StartFilm.h"

#include <cstdio>

namespace
{
using namespace track;
namespace files = std::filesystem;

constexpr int RowsPerStep = 3;    // the surface is finer than the steps

Stretch Finer(const Stretch& segment)
{
    return {segment.from, segment.to, segment.steps * RowsPerStep};
}

bool WriteModels(const TrackPlan& plan, const RoadLine& line, const std::string& path)
{
    GlbFile road;
    const int paintings[] = {road.AddMaterial("Road", "RoadSurface.png"),
                             road.AddMaterial("StartLine", "RoadStart.png"),
                             road.AddMaterial("Jump", "RoadJump.png")};
    GlbFile barriers;
    const int painting = barriers.AddMaterial("Barrier", "Barrier.png");
    GlbFile fences;
    const std::vector<Stretch> segments = CutIntoSegments(plan, line);
    for (size_t i = 0; i < segments.size(); ++i)
    {
        const Stretch fine = Finer(segments[i]);
        std::vector<Paint> paints;
        const engine::MeshData surface = RoadSurface(plan, line, fine, paints);
        std::vector<int> materials;
        for (const Paint paint : paints)
            materials.push_back(paintings[static_cast<int>(paint)]);
        road.Add(NameOf("Road", i), surface, materials, true);
        barriers.Add(NameOf("Barrier", i), Barriers(line, fine), {painting}, false);
        fences.Add(NameOf("Fence", i), Fences(line, fine), {}, true, true);
    }
    return road.Write(path + "_Road.glb") && barriers.Write(path + "_Barriers.glb") &&
           fences.Write(path + "_Fences.glb");
}

int Build(const files::path& file, const files::path& content)
{
    const std::optional<TrackPlan> plan =
        engine::ReadRecord<TrackPlan>(engine::ReadFile(file).value_or(""), file.string());
    if (!plan)
        return 1;
    std::vector<std::string> faults;
    const RoadLine line(*plan, faults);
    if (faults.empty())
        faults = CheckRoad(*plan, line);
    for (const std::string& fault : faults)
        std::printf("%s: %s\n", file.c_str(), fault.c_str());
    if (!faults.empty())
        return 1;

    const std::string name = file.stem().string();
    files::path samples = file;
    samples.replace_extension(".road.json");
    const bool isWritten =
        engine::WriteFile(samples, DescribeRoad(*plan, line)) &&
        engine::WriteFile(content / "Scenes" / (name + ".json"),
                          WriteScene(BuildScene(*plan, line, name))) &&
        engine::WriteFile(content / "Prefab/Ingame/Track_SkillBox" / (name + ".json"),
                          WriteScene(BuildItemBoxes(*plan, line, name))) &&
        engine::WriteFile(content / "Tracks" / (name + "_Flight.clips.json"),
                          WriteFlight(*plan, line)) &&
        WriteModels(*plan, line, (content / "Tracks" / name).string());
    std::printf("%s: %s\n", name.c_str(),
                isWritten
                    ? ("a lap of " + std::to_string(static_cast<int>(line.Length())) + " m").c_str()
                    : "its files can't be written");
    return isWritten ? 0 : 1;
}
}    // namespace

int main(int argc, char** argv)
{
    if (argc != 3)
    {
        std::puts("Usage: track_builder art/tracks/NAME.json content");
        return 2;
    }
    return Build(argv[1], argv[2]);
}
