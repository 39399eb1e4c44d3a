// The parts that karts are made of. Bodies, spoilers and wheels are numbered separately, so a code
// only identifies a part together with its type.
#pragma once

#include "game/data/reading/YxCSVLoadBase.h"
#include "game/data/tables/tagCarPartsInfo.h"

namespace game
{
enum class eVehicleParts : int32_t
{
    BODY,
    SPOILER,
    WHEEL,
    Sets,
    PAINT,
    END,
    HANDLE,
    CHAIR,
    MUFFLER,
    SUSPENSION,
    ENGINE,
    OIL,
    SUSPENSION_BASELINK
};

class YxCSVCarParts : public YxCSVLoadBase<tagCarPartsInfo, &tagCarPartsInfo::i_code>
{
public:
    YxCSVCarParts() : YxCSVLoadBase("cs_CarParts") {}

    // Log and return null if there is no such part of this type.
    const tagCarPartsInfo* GetValue(eVehicleParts type, int32_t code) const;
    const std::string* GetValueModel(eVehicleParts type, int32_t code) const;
    const Rows* GetDicType(eVehicleParts type) const;    // all parts of a type

protected:
    void ReadRows(const HbCSVParser& table) override;
    bool Store(tagCarPartsInfo row) override;

private:
    Rows m_dataS;    // spoilers; bodies are in m_data
    Rows m_dataW;    // wheels
};
}    // namespace game
