// Rows with numeric ids, each with values for some keys of an enumeration. Missing values take no
// memory.
#pragma once

#include "engine/reflect/Enum.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <unordered_map>
#include <variant>
#include <vector>

namespace game
{
// An integer, a float, a string or nothing.
class CellValue
{
public:
    CellValue() = default;
    CellValue(int32_t number) : m_Value(number) {}
    CellValue(float number) : m_Value(number) {}
    CellValue(std::string text) : m_Value(std::move(text)) {}

    // 0 or an empty string if the value has another type.
    int32_t Int() const { return Get<int32_t>(); }
    float Float() const { return Get<float>(); }
    const std::string& Text() const { return Get<std::string>(); }
    bool IsNone() const { return m_Value.index() == 0; }

    bool operator==(const CellValue&) const = default;

private:
    template <class T> const T& Get() const
    {
        static const T none{};
        const T* const held = std::get_if<T>(&m_Value);
        return held ? *held : none;
    }

    std::variant<std::monostate, int32_t, float, std::string> m_Value;
};

class KeyedCells
{
public:
    // Which value is kept if an id has two for the same key.
    enum DuplicatePolicy
    {
        KeepFirst,
        KeepLast
    };
    KeyedCells(const engine::EnumNames& keys, DuplicatePolicy duplicatePolicy)
        : m_Keys(&keys), m_DuplicatePolicy(duplicatePolicy)
    {
    }

    // Adds the rows of a table: TAB-separated cells, keys in the header, ids in column 0. The cells
    // "", "-1" and "null" mean no value. Unreadable lines and cells are logged and skipped; rows
    // with a negative id are skipped silently. Reading stops at an empty line.
    void Read(const std::string& name, std::string_view text);

    bool Contains(int32_t id) const { return m_Rows.contains(id); }
    const CellValue* Find(int32_t id, int32_t key) const;
    const std::vector<int32_t>& Ids() const { return m_Ids; }    // in file order

    // The default for a missing value, by the key's name.
    static const CellValue& DefaultFor(std::string_view key);
    template <engine::DescribedEnum Key> static const CellValue& DefaultFor(Key key)
    {
        const std::vector<engine::EnumMember>& keys = NamesOfEnum(key).Members();
        const auto keyIndex = static_cast<size_t>(key);    // keys are numbered from 0
        return DefaultFor(keyIndex < keys.size() ? keys[keyIndex].name : "");
    }

private:
    struct Cell
    {
        int32_t key;
        CellValue value;
    };

    bool Store(int32_t id, int32_t key, CellValue value);

    const engine::EnumNames* m_Keys;
    DuplicatePolicy m_DuplicatePolicy;
    std::unordered_map<int32_t, std::vector<Cell>> m_Rows;
    std::vector<int32_t> m_Ids;
};
}    // namespace game
