// Sorts the files of the content folder into packages, as packages.txt says.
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

// Returns the packages that one section of the plan defines, in its order. Leaves out empty
// packages, and the files marked "nowhere".
std::vector<Destination> SortByDestination(std::string_view plan, std::string_view section,
                                           std::vector<std::string> files);
}    // namespace packer
