/*
 * Shows one cell of a sheet by shrinking the texture's scale to a cell's size and moving its
 * offset to that cell. Call Show only if Check returns true, because Show divides by the column
 * and row counts.
 */
#include "game/render/surfaces/SpriteSheet.h"

#include "engine/base/Log.h"
#include "game/render/surfaces/OwnMaterial.h"

namespace game
{
bool SpriteSheet::Check(const engine::SceneObject& owner) const
{
    const bool hasCells = columns > 0 && rows > 0 && cells > 0;
    if (!hasCells)
        engine::WarnOnce(owner.Name() +
                         ": its sprite sheet has no cells, the image isn't animated");
    return hasCells;
}

void SpriteSheet::Show(const engine::SceneObject& owner, int cell) const
{
    const auto material = OwnMaterialOf(owner);
    if (!material)
        return;
    const glm::vec2 size(1.0f / float(columns), 1.0f / float(rows));
    const auto column = float(cell % columns + firstColumn);
    const auto row = float(cell / columns + firstRow);
    // Offsets count from the bottom, but rows from the top. In a 4 by 4 sheet that starts at its
    // first cell, cell 5 is in column 1 and row 1, which gives (0.25, 0.5).
    material->SetTextureOffset("_MainTex", {column * size.x, 1 - size.y - row * size.y});
    material->SetTextureScale("_MainTex", size);
}
}    // namespace game
