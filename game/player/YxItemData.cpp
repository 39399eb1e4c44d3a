/*
 * Turns rows of the shared tables into item descriptions that have no setters. Each constructor
 * passes the common columns to YxItemData, with NoType or an empty icon where none is supplied,
 * and then stores its own extras.
 */
#include "game/player/YxItemData.h"

#include "game/player/IdList.h"

#include <stdexcept>

namespace game
{
YxItemData::YxItemData(int32_t index, std::string name, std::string comment, std::string icon,
                       int32_t type)
    : m_Index(index),
      m_Name(std::move(name)),
      m_Comment(std::move(comment)),
      m_Icon(std::move(icon)),
      m_Type(type)
{
}

YxBodyItemData::YxBodyItemData(const YxNetwork::S_CAR& row)
    : YxItemData(row.index, row.name, row.comment, row.icon, row.type)
{
}

// Tyres inherit this constructor, so their rows must come as S_SPOILER too. The grade is cast
// without a range check.
YxGradedPartData::YxGradedPartData(const YxNetwork::S_SPOILER& row)
    : YxItemData(row.index, row.name, row.comment, row.icon, NoType),
      m_Grade(YxCommonCarInfo::Grade(row.grade))
{
}

YxPaintItemData::YxPaintItemData(const YxNetwork::S_PAINT& row)
    : YxItemData(row.index, row.name, row.comment, "", NoType)
{
}

// The icon is derived from the index: character 3 gets Icon_Character_3, and ProfileIcon then
// gives Icon_Character_3_Profile.
YxCharacterItemData::YxCharacterItemData(const YxNetwork::S_CHARACTER& row)
    : YxItemData(row.index, row.name, row.comment, "Icon_Character_" + std::to_string(row.index),
                 row.type)
{
    std::optional<std::vector<int32_t>> skills = ParseIdList(row.csk_index);
    // Throwing here means that no character with an incomplete skill list is ever created.
    if (!skills)
        throw std::invalid_argument("csk_index isn't a list of numbers");
    m_SkillList = std::move(*skills);
}

YxCarSetItemData::YxCarSetItemData(const YxNetwork::S_CARSET& row)
    : YxItemData(row.index, row.name, row.comment, row.icon, NoType),
      m_Parts(row.cle_index, row.csp_index, row.cti_index, row.cpa_index)
{
}

YxChipItemData::YxChipItemData(const YxNetwork::S_CHIP& row)
    : YxItemData(row.index, row.name, row.comment, "", NoType),
      m_Slot(row.slot_type),
      m_Grade(YxCommonChipInfo::Grade(row.grade))
{
}

YxChestItemData::YxChestItemData(const YxNetwork::S_CHEST& row)
    : YxItemData(row.index, row.name, row.comment, row.icon, row.type),
      m_Price(row.open_cost),
      m_Timer(row.timer)
{
}
}    // namespace game
