/*
 * Looks up a chest's own icon under Sprites/Chests/ and falls back to a plain one.
 */
#include "game/screens/ChestTextures.h"

#include "game/assets/ResourceLoader.h"
#include "game/player/YxItemData.h"

namespace game
{
static std::shared_ptr<engine::Texture> ChestTexture(const std::string& name, const char* plain)
{
    const std::string folder = "Sprites/Chests/";
    // An empty name is caught first, since the folder alone names no texture. A null kind, for
    // instance, ends up with Sprites/Chests/Icon_Chest_6_Close or its open counterpart.
    const auto own = name.empty() ? nullptr : ResourceLoader::Find<engine::Texture>(folder + name);
    return own ? own : ResourceLoader::Load<engine::Texture>(folder + plain);
}

std::shared_ptr<engine::Texture> ClosedChestTexture(const YxChestItemData* kind)
{
    return ChestTexture(kind ? kind->CloseIcon() : "", "Icon_Chest_6_Close");
}

std::shared_ptr<engine::Texture> OpenChestTexture(const YxChestItemData* kind)
{
    return ChestTexture(kind ? kind->OpenIcon() : "", "Icon_Chest_6_Open");
}
}    // namespace game
