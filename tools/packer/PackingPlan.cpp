/*
 * Deals out the content files by the plan's lines. A line names a destination and then patterns;
 * the first pattern that fits a file takes it off the list, so the order of lines decides. A name
 * ending in % is repeated for each scene found among the files still left.
 */
#include "tools/packer/PackingPlan.h"

#include "engine/base/Text.h"
#include "game/core/text/PlainTexts.h"

#include <fnmatch.h>
#include <iterator>
#include <sstream>

namespace packer
{
namespace
{
using Words = std::vector<std::string>;

std::vector<Words> LinesOfSection(std::string_view plan, std::string_view section)
{
    std::vector<Words> lines;
    bool isInside = false;
    for (const std::string_view line : engine::Split(plan, '\n'))
    {
        // Without a #, find returns npos and substr keeps the whole line.
        std::istringstream text(std::string(line.substr(0, line.find('#'))));
        Words words(std::istream_iterator<std::string>(text), {});
        // Any other header ends the section, and a section may resume further down.
        if (!words.empty() && words.front().starts_with('['))
            isInside = words.front() == "[" + std::string(section) + "]";
        else if (!words.empty() && isInside)
            lines.push_back(std::move(words));
    }
    return lines;
}

// Returns the scenes without their variants: "J_01", but not "J_01_Flight". The files are sorted,
// so each scene comes before its variants.
Words ScenesAmong(const Words& files)
{
    Words scenes;
    for (const std::filesystem::path file : files)
    {
        const std::string name = file.stem();
        // The underscore matters: J_010 is a scene of its own beside J_01.
        const auto isVariantOf = [&](const std::string& scene)
        { return name.starts_with(scene + "_"); };
        if (file.parent_path() == "Scenes" && std::ranges::none_of(scenes, isVariantOf))
            scenes.push_back(name);
    }
    return scenes;
}
}    // namespace

std::vector<Destination> SortByDestination(std::string_view plan, std::string_view section,
                                           Words files)
{
    std::ranges::sort(files);
    std::vector<Destination> destinations;
    const auto fill = [&](const Words& line, const std::string& scene)
    {
        // With the scene J_01, "track_%" becomes "track_J_01".
        const std::string name = game::ReplaceAll(line.front(), "%", scene);
        auto destination = std::ranges::find(destinations, name, &Destination::name);
        if (destination == destinations.end())
            destination = destinations.insert(destination, {name, !scene.empty(), {}});
        for (const std::string& word : std::span(line).subspan(1))
            std::erase_if(files,
                          [&, pattern = game::ReplaceAll(word, "%", scene)](const std::string& file)
                          {
                              // With flags 0, * also matches slashes, so a pattern reaches into
                              // subfolders.
                              const bool fits = fnmatch(pattern.c_str(), file.c_str(), 0) == 0;
                              if (fits)
                                  destination->files.push_back(file);
                              return fits;
                          });
    };
    // Words(1) holds one empty string, so a line whose name doesn't end in % runs once, with no
    // scene.
    for (const Words& line : LinesOfSection(plan, section))
        for (const std::string& scene : line.front().ends_with('%') ? ScenesAmong(files) : Words(1))
            fill(line, scene);
    // "nowhere" is dropped only now, because it must first take its files away from later lines.
    std::erase_if(destinations, [](const Destination& destination)
                  { return destination.files.empty() || destination.name == "nowhere"; });
    return destinations;
}
}    // namespace packer
