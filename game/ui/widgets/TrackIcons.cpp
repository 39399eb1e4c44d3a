/*
 * Sets sprites for track menus, choosing names that the sprite's atlas contains or else a default.
 */
#include "game/ui/widgets/TrackIcons.h"

#include "game/core/GameConstants.h"

namespace game
{
namespace
{
void Show(engine::Sprite* sprite, const std::string& name, const char* fallback)
{
    // Without a sprite or an atlas, nothing changes.
    if (sprite && sprite->GetAtlas())
        sprite->SetSpriteName(sprite->GetAtlas()->Has(name) ? name : fallback);
}
}    // namespace

void SetTrackDifficultyIcons(int difficulty, std::span<const engine::Handle<engine::Sprite>> stars)
{
    // Each star uses up two half stars. A difficulty of 5 on three stars leaves 5, 3 and 1: two
    // full stars and a half one.
    for (const auto& star : stars)
    {
        star->Object().SetActive(difficulty > 0);
        if (difficulty > 0)
            star->SetFillAmount(difficulty == 1 ? 0.5f : 1);
        difficulty -= 2;
    }
}

void SetTrackIcon(engine::Sprite* sprite, const std::string& name)
{
    Show(sprite, name, GameConstants::Textures::DefaultTrackIcon);
}

void SetMinimapIcon(engine::Sprite* sprite, const std::string& name)
{
    Show(sprite, name, GameConstants::Textures::DefaultTrackMinimapIcon);
}
}    // namespace game
