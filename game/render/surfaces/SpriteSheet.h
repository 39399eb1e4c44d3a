// A texture of equal cells that are shown one after another, row by row from the top.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
struct SpriteSheet
{
    int columns;
    int rows;
    int firstColumn;
    int firstRow;
    int cells;    // number of cells in the animation

    // Returns false if the sheet has no cells, and logs the object's name once.
    bool Check(const engine::SceneObject& owner) const;
    // Shows a cell on the object's own material.
    void Show(const engine::SceneObject& owner, int cell) const;
};
}    // namespace game
