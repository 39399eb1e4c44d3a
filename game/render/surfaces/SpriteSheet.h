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
    int cells;    // that the animation has

    // False, after one line that names the object, for a sheet without cells.
    bool Check(const engine::SceneObject& owner) const;
    // On the object's own material.
    void Show(const engine::SceneObject& owner, int cell) const;
};
}    // namespace game
