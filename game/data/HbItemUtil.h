// Classifies items by the digits of their ids and by their rows in the item database, and finds
// their images.
#pragma once

#include "engine/reflect/Enum.h"
#include "game/data/tables/ItemTables.h"
#include "game/data/tables/TagSkill.h"
#include "game/data/tables/YxCSVCarParts.h"
#include "game/records/SkillRecords.h"

namespace game
{
class YxCSVDataPool;

enum class ItemType : int32_t
{
    VEHICLE = 1,
    COSTUME = 2,
    GOODS = 3,
    PAINT = 4,
    ACTIVE = 5,
    COUPON = 6,
    PRODUCT = 7,
    SPECIAL = 9,
    PARTS_SKILL = 10,
    NONE = 11
};

enum class ItemGrade : int32_t
{
    NONE,
    N,
    HN,
    R,
    HR,
    SR,
    UR,
    END
};

enum class ItemClass : int32_t
{
    None,
    B,
    A,
    S,
    SS,
    SSP,
    SSS,
    TSSS,
    END
};

// The type of a kart part: two digits of its i_Index in the item database (see GetPartsID).
enum class VEHICLE_PARTS : int32_t
{
    BODY = 0,
    SPOILER = 3,
    WHEEL = 6,
    PAINT = 9,
    CAVREL = 10,
    END = 11
};
DESCRIBE_ENUM(VEHICLE_PARTS, BODY, SPOILER, WHEEL, PAINT, CAVREL, END)

enum class ProductType : int32_t
{
    NONE,
    RECIPE,
    INGREDIENT,
    PUZZLE,
    EVOLUTION_KITS
};

enum class DqAvatarClass : int32_t
{
    RIO = 1,
    VANILLA,
    TOTO,
    CAVREL,
    END
};

enum class TexturePath : int32_t
{
    PROFILE,
    CAREERMODE_CUTSCENE,
    REWARDBOX,
    NONE
};

enum class LwGoodsType : int32_t
{
    NONE,
    ENERGY,
    GAMEMONEY,
    CASH,
    MAGICPOINT,
    PREMIUMPOINT,
    COUPON,
    BILLING_CASH,
    TOTAL_ACQ_GAMEMONEY,
    TOTAL_USE_CASH,
    MAX
};

using LwNetClass::LwPropertyInfo;

namespace HbItemUtil
{
ItemType GetItemType(int32_t item);
ProductType GetProductType(int32_t item);
bool IsAvatar(int32_t item);
bool IsCoupon(int32_t item);
bool IsPaint(int32_t item);
DqAvatarClass GetAvatarType(int32_t item);    // always END: ids don't include the class

bool IsRecipe(int32_t item);
bool IsElement(int32_t item);
bool IsPuzzle(int32_t item);
bool IsEvolutionKits(int32_t item);

int32_t GetPartsID(int32_t item);    // the item's VEHICLE_PARTS value
VEHICLE_PARTS GetPartsType(int32_t item);
bool IsCarParts(int32_t item);
bool IsBikeParts(int32_t item);
bool IsBike(int32_t item);    // same as IsBikeParts
bool IsCarPartitem(int32_t item);
ItemClass GetItemClass(int32_t item);

// Finds a row in the table of sets: the item's if `isItemSet`, otherwise the one with the id 0.
// Null if there is no such row.
const tagSetItemInfo* GetSetItemInfo(int32_t item, bool isItemSet);
// Ignores `item`. Returns the row with the id 0 in the table of sets, or null if that set isn't a
// single piece.
const tagSetItemInfo* GetAllInOneInfo(int32_t item);
bool IsAllInOneParts(int32_t item);

int GetSkilMaxCount();
// The skills that a driver has at a level, at most GetSkilMaxCount() of them.
std::vector<LwPropertyInfo> GetAvatarSkillList(int32_t character, int level);
std::vector<LwPropertyInfo> GetAvatarSkillList(int32_t character, int level,
                                               const YxCSVDataPool& tables);

std::string GetItemResourcePath(ItemType type);
std::string GetItemResourcePath(int32_t item);
std::string GetDailyTrackItemResourcePath(ItemType type);
std::string GetDailyTrackItemResourcePath(int32_t item);
std::string GetTexturePath(TexturePath type);
std::string GetLeagueTexturePath();
std::string GetVIPIconResourcePath();
std::string GetIconPathWithType(LwGoodsType type);
std::string GetProfileImageURL(int32_t costume);
std::string GetItemSpriteClassName(ItemClass itemClass, bool isBackground);
std::string GetItemGradeName(ItemGrade grade, bool isBackground, bool isGarageBackground);
std::string GetCarPartsName(eVehicleParts part);
std::string GetCharacterPropertyTypeSpriteIcon(int32_t skill, bool isBackground);
std::string GetItemClassImgName(int itemClass, bool isRating, bool isNumber);

// Subtracts the clock difference stored in the preference `differenceKey` from a date in ticks.
int64_t SyncServerTimeTick(int64_t ticks, const std::string& differenceKey);
}    // namespace HbItemUtil
}    // namespace game
