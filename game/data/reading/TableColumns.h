// The columns of a table in file order, listed once beside the record that holds a row.
//
//     struct tagWheelRadiusInfo                                              // in the header
//     {
//         int32_t m_BodyId = 0;
//         float m_RadiusF = 0;
//         static std::span<const TableColumn> Columns();
//     };
//     TABLE_COLUMNS(tagWheelRadiusInfo, m_BodyId, m_RadiusF)                 // in the source file
#pragma once

#include "engine/base/Text.h"
#include "engine/math/Math.h"
#include "engine/reflect/ForEach.h"

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace game
{
struct TableColumn
{
    const char* title;                                 // the field's name, as in the file's header
    bool (*read)(std::string_view cell, void* row);    // false if the cell is invalid
};

// --- reading cells; false if the cell is invalid ---

bool ReadCell(std::string_view cell, bool& value);         // an integer; true unless 0
bool ReadCell(std::string_view cell, glm::vec3& value);    // in the format x_y_z
bool ReadCell(std::string_view cell, glm::vec2& value);    // in the format x;y
bool ReadCell(std::string_view cell, std::string& value);

// Spaces around the number are allowed.
template <class T>
requires std::is_arithmetic_v<T>
bool ReadCell(std::string_view cell, T& value)
{
    const engine::ParsedNumber<T> number = engine::ParseNumber<T>(cell);
    value = number.value;
    return static_cast<bool>(number);
}

// Reads the numbers of a vector, separated by `separator`. Extra numbers are ignored.
template <int Length>
bool ReadVector(std::string_view cell, char separator, glm::vec<Length, float>& value)
{
    const std::vector<std::string_view> pieces = engine::Split(cell, separator);
    for (int i = 0; i < Length; ++i)
        if (size_t(i) >= pieces.size() || !ReadCell(pieces[i], value[i]))
            return false;
    return true;
}

// Enumerations are stored as numbers.
template <class T>
requires std::is_enum_v<T>
bool ReadCell(std::string_view cell, T& value)
{
    std::underlying_type_t<T> number = 0;
    const bool fits = ReadCell(cell, number);
    value = static_cast<T>(number);
    return fits;
}

// Several values in one cell. Invalid ones read as 0.
template <class T, char Separator> struct CellList : std::vector<T>
{
    using std::vector<T>::vector;
};

template <class T, char Separator>
bool ReadCell(std::string_view cell, CellList<T, Separator>& values)
{
    for (const std::string_view piece : engine::Split(cell, Separator))
        if (!ReadCell(piece, values.emplace_back()))
            values.back() = T();
    return true;
}
}    // namespace game

#define GAME_TABLE_COLUMN(field)                                                                   \
    {#field, [](std::string_view cell, void* row)                                                  \
     { return ReadCell(cell, static_cast<ThisRow*>(row)->field); }},

#define TABLE_COLUMNS(Row, ...)                                                                    \
    std::span<const TableColumn> Row::Columns()                                                    \
    {                                                                                              \
        using ThisRow = Row;                                                                       \
        static constexpr TableColumn columns[] = {                                                 \
            ENGINE_FOR_EACH(GAME_TABLE_COLUMN, __VA_ARGS__)};                                      \
        return columns;                                                                            \
    }
