/*
 * Works out what an item is from two numbers: its id, whose leading digits give the item and
 * product type, and its i_Index in HbItemDB, whose digits describe the kart part. GetItemType
 * combines both, and the product checks and item image paths build on it. HbItemDB must be loaded
 * beforehand, because nothing here loads it. The skill functions read YxCSVDataPool instead.
 */
#include "game/data/HbItemUtil.h"

#include "engine/base/Format.h"
#include "game/core/YxPrefs.h"
#include "game/data/HbItemDB.h"
#include "game/data/YxCSVDataPool.h"

namespace game::HbItemUtil
{
namespace
{
// The digits of the index identify a kart part's type. -1 for items without an index.
int32_t IndexColumnOf(int32_t item)
{
    return HbItemDB::Instance().GetItemDB(item, KEY_ITEMDB::i_Index).Int();
}

ItemType TypeByFirstDigit(int32_t item)
{
    // The position is the id's first digit, not the enumerator's value: 10'203'000 has the digit 1
    // and is a COSTUME, although COSTUME is 2. Digits without a type are NONE.
    constexpr ItemType types[] = {
        ItemType::NONE,   ItemType::COSTUME, ItemType::VEHICLE, ItemType::GOODS, ItemType::NONE,
        ItemType::ACTIVE, ItemType::GOODS,   ItemType::PRODUCT, ItemType::NONE,  ItemType::SPECIAL};
    const int32_t digit = item / 10'000'000;
    // Negative ids and ids with more than eight digits can fall outside the table.
    return digit >= 0 && digit <= 9 ? types[digit] : ItemType::NONE;
}

int32_t MillionsDigit(int32_t item)
{
    return item / 1'000'000 % 10;
}

int MaxSkillCount(const YxCSVDataPool& tables)
{
    const HbCSVConstValueInfo& constants = tables.IfConstValueInfo;
    // Until the constants are registered, the limit is one skill.
    return constants.IsRegistered() ? int(constants.GetValue("Skill_Count_Max")) : 1;
}
}    // namespace

ItemType GetItemType(int32_t item)
{
    // Coupons have to be tested first, since their first digit 3 would make them GOODS.
    if (IsCoupon(item))
        return ItemType::COUPON;
    // Paints are known by their index, not by their id, so this check must come before the first
    // digit decides.
    return IsPaint(item) ? ItemType::PAINT : TypeByFirstDigit(item);
}

ProductType GetProductType(int32_t item)
{
    // ProductType starts with NONE, so the digit is shifted by one: 70'000'000 has the digit 0 and
    // is a RECIPE, 72'000'000 has 2 and is a PUZZLE.
    return GetItemType(item) == ItemType::PRODUCT
               ? static_cast<ProductType>(MillionsDigit(item) + 1)
               : ProductType::NONE;
}

bool IsAvatar(int32_t item)
{
    return GetItemType(item) == ItemType::COSTUME;
}

bool IsCoupon(int32_t item)
{
    return item >= 38'000'000 && item <= 38'999'999;
}

bool IsPaint(int32_t item)
{
    return GetPartsType(item) == VEHICLE_PARTS::PAINT;
}

DqAvatarClass GetAvatarType(int32_t)
{
    return DqAvatarClass::END;
}

bool IsRecipe(int32_t item)
{
    return GetProductType(item) == ProductType::RECIPE;
}

bool IsElement(int32_t item)
{
    return GetProductType(item) == ProductType::INGREDIENT;
}

bool IsPuzzle(int32_t item)
{
    return GetProductType(item) == ProductType::PUZZLE;
}

bool IsEvolutionKits(int32_t item)
{
    return GetProductType(item) == ProductType::EVOLUTION_KITS;
}

int32_t GetPartsID(int32_t item)
{
    // The index 20'320'000 gives 203 and then 3, a SPOILER. A missing index, -1, is divided to 0,
    // which is also the value of BODY; IsCarPartitem tells whether there is an index.
    return IndexColumnOf(item) / 100'000 % 100;
}

VEHICLE_PARTS GetPartsType(int32_t item)
{
    return static_cast<VEHICLE_PARTS>(GetPartsID(item));
}

bool IsCarParts(int32_t item)
{
    // The index is classified as if it were an id, so it has to begin with 2.
    return GetItemType(IndexColumnOf(item)) == ItemType::VEHICLE;
}

bool IsBikeParts(int32_t item)
{
    // The digit after the part's type marks bikes: 20'320'000 gives 2032 and then 2.
    return IsCarParts(item) && IndexColumnOf(item) / 10'000 % 10 == 2;
}

bool IsBike(int32_t item)
{
    return IsBikeParts(item);
}

bool IsCarPartitem(int32_t item)
{
    return IndexColumnOf(item) > 0;
}

ItemClass GetItemClass(int32_t item)
{
    // An item without a class gets -1, which isn't ItemClass::None. GetItemSpriteClassName shows
    // both as "B".
    return static_cast<ItemClass>(HbItemDB::Instance().GetItemDB(item, KEY_ITEMDB::i_Class).Int());
}

const tagSetItemInfo* GetSetItemInfo(int32_t item, bool isItemSet)
{
    YxCSVDataPool& tables = YxCSVDataPool::Init();
    // Costs next to nothing after the first call, because the pool remembers that it is loaded.
    tables.LoadAllData();
    return tables.IfSetItemInfo.GetValue(isItemSet ? item : 0);
}

const tagSetItemInfo* GetAllInOneInfo(int32_t item)
{
    const tagSetItemInfo* const set = GetSetItemInfo(item, false);
    return set && set->SetType == 1 ? set : nullptr;
}

bool IsAllInOneParts(int32_t item)
{
    return GetAllInOneInfo(item) != nullptr;
}

int GetSkilMaxCount()
{
    // Doesn't load the tables, unlike GetSetItemInfo, so an early call returns 1.
    return MaxSkillCount(YxCSVDataPool::Init());
}

std::vector<LwPropertyInfo> GetAvatarSkillList(int32_t character, int level)
{
    return GetAvatarSkillList(character, level, YxCSVDataPool::Init());
}

std::vector<LwPropertyInfo> GetAvatarSkillList(int32_t character, int level,
                                               const YxCSVDataPool& tables)
{
    std::vector<LwPropertyInfo> skills;
    const tagCharacter* const driver = tables.IfCharacter.GetValue(character);
    // An unknown driver has no skills. The second limit keeps the slot below c_Skillcount even if
    // the constant in the table is higher.
    const int count = driver ? std::min(MaxSkillCount(tables), tagCharacter::c_Skillcount) : 0;
    for (int slot = 0; slot < count; ++slot)
    {
        // The table's level and code are meant to be increased by the slot's number.
        const int openLevel = driver->m_SkillInfo[slot].i_SkillOpenLevel + slot;
        // If slot 2 holds the level 10 and the id 500, it opens at level 12 with the skill 502.
        const int32_t code = driver->m_SkillInfo[slot].i_SkillID + slot;
        // Slots are tested one by one, so a locked or unknown skill doesn't hide later ones.
        if (level >= openLevel && tables.IfSkill.IsContainSkillID(code))
            skills.push_back({code, 0, static_cast<uint8_t>(level), false});
    }
    return skills;
}

std::string GetItemResourcePath(ItemType type)
{
    switch (type)
    {
    case ItemType::COSTUME:
        return "Icon/AvatarImage/";
    case ItemType::GOODS:
        return "Icon/Goods/";
    case ItemType::PAINT:
        return "Icon/Paint/Icon/";
    case ItemType::ACTIVE:
        return "Icon/ActiveItems/";
    case ItemType::COUPON:
        return "Icon/Coupon/";
    case ItemType::PRODUCT:
        return "Icon/Ingredient/";
    case ItemType::SPECIAL:
        return "Icon/Special/";
    case ItemType::PARTS_SKILL:
        return "Icon/ExpertSkill/";
    default:
        // Kart parts end up here, as do items whose type is NONE.
        return "Icon/Vehicle/";
    }
}

std::string GetDailyTrackItemResourcePath(ItemType type)
{
    switch (type)
    {
    case ItemType::COSTUME:
        return "Icon/Costume/";
    case ItemType::ACTIVE:
        return "Icon/ActiveItems/JP/";
    default:
        // Only costumes and active items have their own folders for daily tracks.
        return GetItemResourcePath(type);
    }
}

std::string GetItemResourcePath(int32_t item)
{
    return GetItemResourcePath(GetItemType(item));
}

std::string GetDailyTrackItemResourcePath(int32_t item)
{
    return GetDailyTrackItemResourcePath(GetItemType(item));
}

std::string GetTexturePath(TexturePath type)
{
    switch (type)
    {
    case TexturePath::PROFILE:
        return "Icon/Picture/";
    case TexturePath::CAREERMODE_CUTSCENE:
        return "Icon/CareerModeCutScene/";
    case TexturePath::REWARDBOX:
        return "Icon/RewardBox/";
    default:
        return {};
    }
}

std::string GetLeagueTexturePath()
{
    return "Icon/League/";
}

std::string GetVIPIconResourcePath()
{
    return "Icon/VipIcon/";
}

std::string GetIconPathWithType(LwGoodsType type)
{
    switch (type)
    {
    case LwGoodsType::ENERGY:
        return "Icon/Goods/GOODS_FLOWER";
    case LwGoodsType::GAMEMONEY:
        return "Icon/Goods/GOODS_GOLD";
    case LwGoodsType::CASH:
        return "Icon/Goods/GOODS_STAR";
    case LwGoodsType::MAGICPOINT:
        return "Icon/Goods/GOODS_MAGICPOINT";
    case LwGoodsType::PREMIUMPOINT:
        return "Icon/Goods/GOODS_POINT";
    default:
        // Empty for goods without an icon here, such as coupons.
        return {};
    }
}

std::string GetProfileImageURL(int32_t costume)
{
    // A costume without an icon gives "noText", the database's default for text keys, so don't
    // test for an empty string.
    return HbItemDB::Instance().GetItemDB(costume, KEY_ITEMDB::s_Icon).Text();
}

std::string GetItemSpriteClassName(ItemClass itemClass, bool isBackground)
{
    constexpr const char* names[] = {"B", "B", "A", "S", "SS", "SSP", "SSS", "TSSS"};
    const auto number = static_cast<size_t>(itemClass);
    // Negative classes turn into huge numbers in the cast, so one comparison catches them along
    // with END; both show as "B". SSP with a background gives "Class_SSP_Bg".
    return std::string("Class_") + names[number < std::size(names) ? number : 0] +
           (isBackground ? "_Bg" : "");
}

std::string GetItemGradeName(ItemGrade grade, bool isBackground, bool isGarageBackground)
{
    // If both flags are set, `isBackground` wins.
    const std::string kind = isBackground ? "bg_" : isGarageBackground ? "bg_class" : "icon_grade_";
    switch (grade)
    {
    case ItemGrade::N:
        return kind + "D";
    case ItemGrade::HN:
        return kind + "C";
    case ItemGrade::R:
        return kind + "B";
    // HR and all higher grades share the best image, as does NONE.
    default:
        return kind + "A";
    }
}

std::string GetCarPartsName(eVehicleParts part)
{
    switch (part)
    {
    case eVehicleParts::BODY:
        return "icon_small_car";
    case eVehicleParts::SPOILER:
        return "icon_small_wing";
    case eVehicleParts::WHEEL:
        return "icon_small_wheel";
    default:
        return {};
    }
}

std::string GetCharacterPropertyTypeSpriteIcon(int32_t skill, bool isBackground)
{
    // The skill's game mode picks the image. Backgrounds borrow those of the item classes B, SS
    // and A.
    switch (YxCSVDataPool::Init().IfSkill.GetGameMode(skill))
    {
    case eGAME_MODE::ITEM:
        return isBackground ? "Class_B_Bg" : "Class_Item";
    case eGAME_MODE::SPEED:
        return isBackground ? "Class_SS_Bg" : "Class_Speed";
    default:
        return isBackground ? "Class_A_Bg" : "Class_All";
    }
}

std::string GetItemClassImgName(int itemClass, bool isRating, bool isNumber)
{
    // `isNumber` takes precedence over `isRating`. Class 3 gives "rating_m_03", "rating_G_03" or
    // "rating_03".
    return engine::Format(isNumber   ? "rating_m_{0:D2}"
                          : isRating ? "rating_G_{0:D2}"
                                     : "rating_{0:D2}",
                          itemClass);
}

int64_t SyncServerTimeTick(int64_t ticks, const std::string& differenceKey)
{
    // A positive difference moves the date back: 1'000 ticks with 300 stored give 700.
    return ticks - YxPrefs::GetInt64(differenceKey);
}
}    // namespace game::HbItemUtil
