#pragma once

namespace game::YxUIConst
{
constexpr int STAT_UI_VAL = 10;         // a part's power and drift are shown multiplied by this
constexpr int SHOP_UI_MIN_COUNT = 6;    // minimum number of cells in a shop's grid
}    // namespace game::YxUIConst
