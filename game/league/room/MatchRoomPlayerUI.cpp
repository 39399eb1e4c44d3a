/*
 * Draws a card for either state of a slot. With a player, SetInfo shows the icons, the name and
 * the joined background; with null, it shows the waiting image and hides the name and the status
 * icons. SetReadyIcon can also be called alone, so a ready notice needs no full redraw.
 */
#include "game/league/room/MatchRoomPlayerUI.h"

#include "game/context/YxRoomPlayer.h"
#include "game/player/YxDataManager.h"
#include "game/ui/widgets/AnySprite.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
DESCRIBE(MatchRoomPlayerUI, bgImage, waitingImage, characterIconImage, vehicleIconImage, readyImage,
         hostImage, nameLabel, joinedBgColor, waitingBgColor)
REQUIRED(MatchRoomPlayerUI, waitingImage, characterIconImage, vehicleIconImage, readyImage,
         hostImage, nameLabel)

// Shows the icon of this kind of item, or hides the sprite if there is none.
static void ShowIconOfKind(engine::Sprite& icon, eSHARE_INDEX category, int32_t index)
{
    const auto kind = YxDataManager::Get().GetItemData(category, index);
    // The && keeps a null entry's icon from being read.
    icon.Object().SetActive(kind && SetSpriteFromAnyAtlas(icon, kind->Icon()));
}

void MatchRoomPlayerUI::SetInfo(const YxRoomPlayer* player)
{
    waitingImage->Object().SetActive(!player);
    if (bgImage)
        bgImage->SetColour(player ? joinedBgColor : waitingBgColor);
    SetCharacterIcon(player);
    SetVehicleIcon(player);
    hostImage->Object().SetActive(player && player->m_IsHost);
    nameLabel->Object().SetActive(player != nullptr);
    // A free slot leaves the old name in the hidden label, and the next player's name replaces it.
    if (player)
        nameLabel->SetUntrustedText(player->m_Nickname);
    SetReadyIcon(player && player->m_IsReadyInRoom);
}

void MatchRoomPlayerUI::SetCharacterIcon(const YxRoomPlayer* player)
{
    ShowIconOfKind(*characterIconImage, eSHARE_INDEX::CHARACTER,
                   player ? player->m_CharacterTopID : 0);
}

void MatchRoomPlayerUI::SetVehicleIcon(const YxRoomPlayer* player)
{
    // The first part is the car's body, as in RoomEquipment::Of. Without parts, index 0 is looked
    // up.
    const bool hasCar = player && !player->m_ArrayVehicleParts.empty();
    ShowIconOfKind(*vehicleIconImage, eSHARE_INDEX::CAR,
                   hasCar ? player->m_ArrayVehicleParts.front() : 0);
}
}    // namespace game
