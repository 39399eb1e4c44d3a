#pragma once

namespace game::YxUIConst
{
constexpr int STAT_UI_VAL = 10;         // a part's power and drift are shown this much larger
constexpr int SHOP_UI_MIN_COUNT = 6;    // cells of a shop's grid, filled or not
}    // namespace game::YxUIConst
