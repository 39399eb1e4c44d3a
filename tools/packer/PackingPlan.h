// Sorts the files of the content folder into packages, as packages.txt says.
#pragma once

#include <string>
#include <vector>

namespace packer
{
struct Place
{
    std::string name;
    bool isScene = false;
    std::vector<std::string> files;
};

// The places of one section that receive any files, in the order of their first lines.
std::vector<Place> SortIntoPlaces(std::string_view plan, std::string_view section,
                                  std::vector<std::string> files);
}    // namespace packer
