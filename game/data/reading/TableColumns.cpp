#include "game/data/reading/TableColumns.h"

namespace game
{
bool ReadCell(std::string_view cell, bool& value)
{
    int32_t number = 0;
    const bool fits = ReadCell(cell, number);
    value = number != 0;
    return fits;
}

bool ReadCell(std::string_view cell, glm::vec3& value)
{
    const std::vector<std::string_view> parts = engine::Split(cell, '_');
    return parts.size() >= 3 && ReadCell(parts[0], value.x) && ReadCell(parts[1], value.y) &&
           ReadCell(parts[2], value.z);
}

bool ReadCell(std::string_view cell, std::string& value)
{
    value = cell;
    return true;
}
}    // namespace game
