// Sorts the files of the content folder into packages and folders, as packages.txt says.
#pragma once

#include <string>
#include <vector>

namespace packer
{
struct Destination
{
    std::string name;
    bool isScene = false;
    std::vector<std::string> files;
};

// Returns the packages and folders that one section of the plan fills, in its order. Leaves out
// empty ones, and the files marked "nowhere".
std::vector<Destination> SortByDestination(std::string_view plan, std::string_view section,
                                           std::vector<std::string> files);
}    // namespace packer
