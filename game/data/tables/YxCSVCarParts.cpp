/*
 * Splits one table into bodies, spoilers and wheels, because a code may occur once in each. Store
 * chooses the container while rows are read, and lookups find the same one through GetDicType.
 */
#include "game/data/tables/YxCSVCarParts.h"

#include "game/core/logs/YxLog.h"

namespace game
{
void YxCSVCarParts::ReadRows(const HbCSVParser& table)
{
    // The base class doesn't know these two containers, so they are emptied here, before new rows
    // arrive.
    m_dataS = m_dataW = {};
    YxCSVLoadBase::ReadRows(table);
}

// Type 1 is a body, 2 a spoiler and 3 a set of wheels. Rows of other types are ignored.
bool YxCSVCarParts::Store(tagCarPartsInfo row)
{
    switch (row.i_car_type)
    {
    // These numbers start at 1 but eVehicleParts starts at 0, so one can't be cast to the other.
    case 1:
        return m_data.Add(std::move(row));
    case 2:
        return m_dataS.Add(std::move(row));
    case 3:
        return m_dataW.Add(std::move(row));
    default:
        return true;
    }
}

const YxCSVCarParts::Rows* YxCSVCarParts::GetDicType(eVehicleParts type) const
{
    switch (type)
    {
    case eVehicleParts::BODY:
        return &m_data;
    case eVehicleParts::SPOILER:
        return &m_dataS;
    case eVehicleParts::WHEEL:
        return &m_dataW;
    default:
        YxLog::Err("YxCSVCarParts eVehicleParts Type 못찾음!");
        return nullptr;
    }
}

const tagCarPartsInfo* YxCSVCarParts::GetValue(eVehicleParts type, int32_t code) const
{
    const Rows* const parts = GetDicType(type);
    // GetDicType has logged this already.
    if (!parts)
        return nullptr;
    const tagCarPartsInfo* const part = parts->Find(code);
    if (!part)
        YxLog::Err("YxCSVCarParts 값 못찾음!");
    return part;
}

const std::string* YxCSVCarParts::GetValueModel(eVehicleParts type, int32_t code) const
{
    const tagCarPartsInfo* const part = GetValue(type, code);
    // The pointer leads into the stored row and is valid only as long as that row.
    return part ? &part->s_Model : nullptr;
}
}    // namespace game
