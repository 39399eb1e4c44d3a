// The types of items that a player can own, each created from a row of a shared table.
#pragma once

#include "game/player/VehicleParts.h"
#include "game/protocol/web/SharedTableRecords.h"

namespace game
{
using YxNetwork::eSHARE_INDEX;

// Each value of Type and StatType has two strings (UtilEnum::GetString): the key of its name, and
// its icon. In a filter, None means all.
struct YxCommonCarInfo
{
    DESCRIBED_NESTED_ENUM(Type, None, Speed, Accel, Power, Drive)
    DESCRIBED_NESTED_ENUM(StatType, None, MaxSpeed, Accel, Power, Drift)
    DESCRIBED_NESTED_ENUM(Grade, None, Common, Uncommon, Rare, Epic, Legendray)

    static constexpr std::array arrType{Type::None, Type::Speed, Type::Accel, Type::Power,
                                        Type::Drive};
    static constexpr std::array arrGrade{Grade::None, Grade::Common, Grade::Uncommon,
                                         Grade::Rare, Grade::Epic,   Grade::Legendray};
    static constexpr std::array arrAllStatType{StatType::None, StatType::MaxSpeed, StatType::Accel,
                                               StatType::Power, StatType::Drift};
    static constexpr std::array arrStatType{StatType::MaxSpeed, StatType::Accel, StatType::Power,
                                            StatType::Drift};
};
ENUM_DESCRIPTIONS(YxCommonCarInfo::Type, {None, "Text_All", "Icon_CarType_All"},
                  {Speed, "Text_SpeedCarType", "Icon_CarType_Speed"},
                  {Accel, "Text_AccelCarType", "Icon_CarType_Accel"},
                  {Power, "Text_PowerCarType", "Icon_CarType_Power"},
                  {Drive, "Text_DriftCarType", "Icon_CarType_Drift"})
ENUM_DESCRIPTIONS(YxCommonCarInfo::StatType, {None, "Text_All", "Icon_CarType_All"},
                  {MaxSpeed, "Text_MaxSpeedStat", "Icon_CarType_Speed"},
                  {Accel, "Text_AccelStat", "Icon_CarType_Accel"},
                  {Power, "Text_PowerStat", "Icon_CarType_Power"},
                  {Drift, "Text_DriftStat", "Icon_CarType_Drift"})
ENUM_DESCRIPTIONS(YxCommonCarInfo::Grade, {None, "", ""}, {Common, "", ""}, {Uncommon, "", ""},
                  {Rare, "", ""}, {Epic, "", ""}, {Legendray, "", ""})

struct YxCommonCharacterInfo
{
    DESCRIBED_NESTED_ENUM(Type, None, Sprinter, Supporter, Tanker, Attacker)

    static constexpr std::array arrAllType{Type::None, Type::Sprinter, Type::Supporter,
                                           Type::Tanker, Type::Attacker};
};
// The text keys of Supporter and Attacker only look swapped: Text_AttackerCharacterType reads
// "Support", and Text_SupporterCharacterType reads "Attacker".
ENUM_DESCRIPTIONS(YxCommonCharacterInfo::Type, {None, "Text_All", "Icon_CharType_All"},
                  {Sprinter, "Text_SprinterCharacterType", "Icon_CharType_Sprinter"},
                  {Supporter, "Text_AttackerCharacterType", "Icon_CharType_Supporter"},
                  {Tanker, "Text_TankerCharacterType", "Icon_CharType_Tanker"},
                  {Attacker, "Text_SupporterCharacterType", "Icon_CharType_Attacker"})

struct YxCommonChipInfo
{
    DESCRIBED_NESTED_ENUM(Grade, None, D_GRADE, C_GRADE, B_GRADE, A_GRADE, S_GRADE, SR_GRADE)
};

class YxItemData
{
public:
    static constexpr int32_t NoType = -1;

    YxItemData(int32_t index, std::string name, std::string comment, std::string icon,
               int32_t type);
    virtual ~YxItemData() = default;

    int32_t Index() const { return m_Index; }
    // Name and description, both in English. ShowTableText shows their translations.
    const std::string& Name() const { return m_Name; }
    const std::string& Comment() const { return m_Comment; }
    const std::string& Icon() const { return m_Icon; }    // can be empty
    int32_t Type() const { return m_Type; }               // its meaning depends on the class

private:
    int32_t m_Index;
    std::string m_Name;
    std::string m_Comment;
    std::string m_Icon;
    int32_t m_Type;
};

class YxBodyItemData : public YxItemData
{
public:
    explicit YxBodyItemData(const YxNetwork::S_CAR& row);

    YxCommonCarInfo::Type BodyType() const { return YxCommonCarInfo::Type(Type()); }
};

// Base of spoilers and tyres.
class YxGradedPartData : public YxItemData
{
public:
    explicit YxGradedPartData(const YxNetwork::S_SPOILER& row);

    YxCommonCarInfo::Grade Grade() const { return m_Grade; }

private:
    YxCommonCarInfo::Grade m_Grade;
};

class YxSpoilerItemData : public YxGradedPartData
{
public:
    using YxGradedPartData::YxGradedPartData;
};

class YxWheelItemData : public YxGradedPartData
{
public:
    using YxGradedPartData::YxGradedPartData;
};

class YxPaintItemData : public YxItemData
{
public:
    explicit YxPaintItemData(const YxNetwork::S_PAINT& row);
};

class YxCharacterItemData : public YxItemData
{
public:
    // Throws std::invalid_argument if the skills aren't numbers.
    explicit YxCharacterItemData(const YxNetwork::S_CHARACTER& row);

    YxCommonCharacterInfo::Type CharacterType() const
    {
        return YxCommonCharacterInfo::Type(Type());
    }
    const std::vector<int32_t>& SkillList() const { return m_SkillList; }

    std::string ProfileIcon() const { return Icon() + "_Profile"; }
    std::string RewardIcon() const { return Icon() + "_Reward"; }
    std::string IngameIcon() const { return Icon() + "_Ingame"; }

private:
    std::vector<int32_t> m_SkillList;
};

// A complete car, as sold in the shop.
class YxCarSetItemData : public YxItemData
{
public:
    explicit YxCarSetItemData(const YxNetwork::S_CARSET& row);

    const VehicleParts& Parts() const { return m_Parts; }
    int32_t BodyIndex() const { return m_Parts.Body; }
    int32_t SpoilerIndex() const { return m_Parts.Spoiler; }
    int32_t WheelIndex() const { return m_Parts.Wheel; }
    int32_t PaintIndex() const { return m_Parts.Paint; }

private:
    VehicleParts m_Parts;
};

// A type of chip. Its effect on a car is the row with the same index in the table cs_EquipMent.
class YxChipItemData : public YxItemData
{
public:
    explicit YxChipItemData(const YxNetwork::S_CHIP& row);

    int32_t Slot() const { return m_Slot; }    // number of the socket that the chip fits, 1 to 4
    YxCommonChipInfo::Grade Grade() const { return m_Grade; }

private:
    int32_t m_Slot;
    YxCommonChipInfo::Grade m_Grade;
};

class YxChestItemData : public YxItemData
{
public:
    // Type of chests from coupons. They open immediately and aren't put on a shelf.
    static constexpr int32_t CouponType = 9;

    explicit YxChestItemData(const YxNetwork::S_CHEST& row);

    int32_t Price() const { return m_Price; }    // gold for skipping the whole waiting time
    int32_t Timer() const { return m_Timer; }    // waiting time in seconds until the chest unlocks

    std::string OpenIcon() const { return Icon() + "_Open"; }
    std::string CloseIcon() const { return Icon() + "_Close"; }

private:
    int32_t m_Price;
    int32_t m_Timer;
};
}    // namespace game
