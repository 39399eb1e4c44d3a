/*
 * Converts cells to flags, vectors and strings, on top of the number templates in the header.
 */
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
    // "1_2" fails for lack of a third number, but x and y are already written.
    return ReadVector(cell, '_', value);
}

bool ReadCell(std::string_view cell, glm::vec2& value)
{
    return ReadVector(cell, ';', value);
}

bool ReadCell(std::string_view cell, std::string& value)
{
    value = cell;
    return true;
}
}    // namespace game
