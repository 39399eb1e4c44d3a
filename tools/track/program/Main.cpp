// Builds a track from its plan, art/tracks/NAME.json: the scene and its models below content/, and
// samples of the road for the scripts that build its scenery.
#include "engine/content/Content.h"
#include "engine/object/World.h"
#include "engine/storage/Files.h"
#include "tools/track/Minimap.h"
#include "tools/track/Models.h"
#include "tools/track/RoadCheck.h"
#include "tools/track/RoadSamples.h"
#include "tools/track/SceneFile.h"
#include "tools/track/StartFilm.h"

#include <cstdio>

namespace
{
using namespace track;
namespace files = std::filesystem;

// Returns the exit code: 1 if the plan has faults or a file can't be written, otherwise 0. No
// output is written before the plan has passed every check.
int Build(const files::path& file, const files::path& content)
{
    engine::Content::SetFolder(content);
    const engine::World templateWorld;
    std::vector<std::string> faults;
    // A file that can't be read is passed on as empty text, so it is up to ReadPlan to report it.
    const TrackPlan plan = ReadPlan(engine::ReadFile(file).value_or(""), faults);
    std::optional<RoadLine> line;
    if (faults.empty())
        line.emplace(plan, faults);
    // Tested again because building the line can add faults too. An empty list also means that the
    // line has a value, which CheckRoad and the code after the return below rely on.
    if (faults.empty())
        faults = CheckRoad(plan, *line);
    for (const std::string& fault : faults)
        std::printf("%s: %s\n", file.c_str(), fault.c_str());
    if (!faults.empty())
        return 1;

    const std::string name = file.stem().string();
    // The samples go beside the plan, as art/tracks/NAME.road.json, while the other files go below
    // the content folder.
    files::path samples = file;
    samples.replace_extension(".road.json");
    // The chain stops at the first failure: files written before it stay, and later ones aren't
    // attempted.
    const bool isWritten =
        engine::WriteFile(samples, DescribeRoad(plan, *line)) &&
        engine::WriteFile(content / "Scenes" / (name + ".json"),
                          WriteScene(BuildScene(plan, *line, name))) &&
        engine::WriteFile(content / "Scenes" / (name + "_Flight.json"),
                          WriteScene(BuildCameraFlight(name))) &&
        engine::WriteFile(content / "Scenes" / (name + "_View.json"),
                          WriteScene(BuildPreview(plan, *line, name))) &&
        engine::WriteFile(content / "Prefab/Ingame/Track_SkillBox" / (name + ".json"),
                          WriteScene(BuildItemBoxes(plan, *line, name))) &&
        engine::WriteFile(content / "Tracks" / (name + "_Flight.clips.json"),
                          WriteStartFilm(plan, *line)) &&
        engine::WriteFile(content / "Tracks" / (name + "_Minimap.json"),
                          WriteScene(BuildMinimap(name))) &&
        WriteMinimapModel(plan, *line, (content / "Tracks" / name).string()) &&
        WriteModels(plan, *line, (content / "Tracks" / name).string());
    // The length is cut to whole metres, so 1234.9 prints as 1234.
    std::printf(
        "%s: %s\n", name.c_str(),
        isWritten ? ("a lap of " + std::to_string(static_cast<int>(line->Length())) + " m").c_str()
                  : "its files can't be written");
    return isWritten ? 0 : 1;
}
}    // namespace

int main(int argc, char** argv)
{
    // The program's name counts too, so 3 means two arguments. Exit code 2 tells wrong usage apart
    // from a failed build.
    if (argc != 3)
    {
        std::puts("Usage: track_builder art/tracks/NAME.json content");
        return 2;
    }
    return Build(argv[1], argv[2]);
}
