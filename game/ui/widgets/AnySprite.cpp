/*
 * Looks an icon up in the sprite's current atlas first, and only then in the UI manager's sprite
 * table, which maps a sprite name to an atlas name.
 */
#include "game/ui/widgets/AnySprite.h"

#include "game/assets/packages/ResourceMgr.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/config/SpriteAtlasConfig.h"

namespace game
{
static std::shared_ptr<engine::Atlas> LoadAtlasWith(const std::string& spriteName)
{
    YxUIMgr* const screens = YxUIMgr::Get();
    if (!screens)
        return nullptr;
    screens->LoadSpriteAtlasConfig();    // not loaded yet if a scene was opened directly
    const SpriteAtlasConfig* const atlases = screens->SpriteAtlasDB();
    const std::string* const name = atlases ? atlases->GetAtlas(spriteName) : nullptr;
    return name ? ResourceMgr::LoadAtlas("Atlas/" + *name) : nullptr;
}

bool SetSpriteFromAnyAtlas(engine::Sprite& sprite, const std::string& name)
{
    // Keeping an atlas that already has the icon avoids a table lookup and a load.
    if (!sprite.GetAtlas() || !sprite.GetAtlas()->Has(name))
    {
        // Loads before touching the sprite, so that a failure leaves the old icon in place.
        const std::shared_ptr<engine::Atlas> atlas = LoadAtlasWith(name);
        if (!atlas)
            return false;
        sprite.SetAtlas(atlas);
    }
    sprite.SetSpriteName(name);
    return true;
}
}    // namespace game
