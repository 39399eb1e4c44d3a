// Named numbers for tuning the game. Names missing from the table give 0.
#pragma once

#include "game/data/reading/YxCSVLoadBase.h"

namespace game
{
template <class T> struct NamedValue
{
    std::string Name;
    T Value = 0;

    static std::span<const TableColumn> Columns();
};

template <class T> class NamedValueTable : public YxCSVLoadBase<NamedValue<T>, &NamedValue<T>::Name>
{
public:
    using YxCSVLoadBase<NamedValue<T>, &NamedValue<T>::Name>::YxCSVLoadBase;

    T GetValue(std::string_view name) const
    {
        const NamedValue<T>* const found = this->m_data.Find(name);
        return found ? found->Value : T(0);
    }
    bool TryGetValue(std::string_view name, T& value) const
    {
        value = GetValue(name);
        return this->m_data.Contains(name);
    }
};

// Tuning of how karts drive. Korean names may end with a unit: a for degrees, s for seconds, m for
// metres, % for percent.
class HbCSVVehicleStatValues : public NamedValueTable<float>
{
public:
    HbCSVVehicleStatValues() : NamedValueTable("c_VehicleStatValues") {}
};

// Tuning of the camera, the drift gauge, the crosshairs and the bars in menus.
class HbCSVConstFloatInfo : public NamedValueTable<float>
{
public:
    HbCSVConstFloatInfo() : NamedValueTable("cs_ConstFloatTable") {}
};

// Limits, times and exchange rates for the menus and the inventory.
class HbCSVConstValueInfo : public NamedValueTable<int64_t>
{
public:
    HbCSVConstValueInfo() : NamedValueTable("cs_ConstvalueTable") {}
};
}    // namespace game
