/*
 * Fills slots of a parts map; a new body also overwrites the paint, so a chosen paint must be
 * placed after it.
 */
#include "game/legacy/UserItem.h"

namespace game
{
void PlacePart(PartsMap& parts, VEHICLE_PARTS slot, const UserItem& item)
{
    parts.Set(slot, item);
    if (slot == VEHICLE_PARTS::BODY)
        parts.Set(VEHICLE_PARTS::PAINT, CreatePaintItem(item->itemId));
}

UserItem CreatePaintItem(int32_t itemId)
{
    const auto paint = std::make_shared<LwNetClass::LwUserItem>();
    paint->itemId = itemId;
    return paint;
}
}    // namespace game
