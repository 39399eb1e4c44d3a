/*
 * Takes a driver's icon name from the item data or else builds one from the index, such as
 * "Icon_Character_7" for 7, and puts the icon on a sprite, with a second attempt if the name isn't
 * found.
 */
#include "game/results/ProfileIcon.h"

#include "game/player/YxDataManager.h"
#include "game/ui/widgets/AnySprite.h"

namespace game
{
std::string CharacterIconName(int characterIndex)
{
    const auto driver = YxDataManager::Get().GetItemData(eSHARE_INDEX::CHARACTER, characterIndex);
    return driver ? driver->Icon() : "Icon_Character_" + std::to_string(characterIndex);
}

void ShowCharacterIcon(engine::Sprite& sprite, const std::string& iconName)
{
    if (!SetSpriteFromAnyAtlas(sprite, iconName))
        SetSpriteFromAnyAtlas(sprite, "Icon_Character");
}
}    // namespace game
