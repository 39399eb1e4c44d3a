// The names of the tracks in content/ that players race on.
#pragma once

#include <algorithm>
#include <filesystem>
#include <string>
#include <vector>

inline std::vector<std::string> ShippedTracks()
{
    std::vector<std::string> names;
    for (const auto& file :
         std::filesystem::directory_iterator("content/Prefab/Ingame/Track_SkillBox"))
        if (const std::string name = file.path().stem().string(); name.starts_with("J_"))
            names.push_back(name);
    std::ranges::sort(names);
    return names;
}
