/*
 * Lists the columns of named values separately for each number type.
 */
#include "game/data/tables/NamedValueTables.h"

namespace game
{
template <>
TABLE_COLUMNS(NamedValue<float>, Name, Value)
template <>
TABLE_COLUMNS(NamedValue<int64_t>, Name, Value)
}    // namespace game
