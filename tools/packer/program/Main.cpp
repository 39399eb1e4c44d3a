/*
 * Reads the plan, packs, and exits with 0 on success, 1 if packing failed and 2 if the arguments
 * or the plan can't be used.
 */
#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "tools/packer/Packer.h"

int main(int count, char** arguments)
{
    const std::optional<std::string> plan =
        count == 4 ? engine::ReadFile(arguments[2]) : std::nullopt;
    if (!plan)
    {
        engine::Log("packer CONTENT_FOLDER packages.txt FOLDER_TO_FILL");
        return 2;
    }
    const std::optional<int> changeCount = packer::Pack(arguments[1], *plan, {arguments[3]});
    // An empty optional isn't greater than 0.
    if (changeCount > 0)
        engine::Log("Packed: " + std::to_string(*changeCount) + " files added, changed or deleted");
    return changeCount ? 0 : 1;
}
