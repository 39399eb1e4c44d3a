/*
 * Turns a type's number into its text key or icon name: the list decides which enum the number
 * belongs to, and GetString's flag decides between key and icon.
 */
#include "game/garage/filters/YxCommonUIDefine.h"

#include "game/core/text/UtilEnum.h"

namespace game
{
static UtilEnum::Member TypeMember(YxCommonUIDefine::UIScrollViewListType list, int32_t type)
{
    // Every list other than Character is treated as one of cars.
    if (list == YxCommonUIDefine::UIScrollViewListType::Character)
        return YxCommonCharacterInfo::Type(type);
    return YxCommonCarInfo::Type(type);
}

std::string TypeKey(YxCommonUIDefine::UIScrollViewListType list, int32_t type)
{
    return UtilEnum::GetString(TypeMember(list, type), true);
}

std::string TypeIcon(YxCommonUIDefine::UIScrollViewListType list, int32_t type)
{
    return UtilEnum::GetString(TypeMember(list, type), false);
}
}    // namespace game
