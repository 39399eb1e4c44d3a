#pragma once

namespace game::YxUIConst
{
constexpr int STAT_UI_VAL = 10;         // factor for showing a part's power and drift
constexpr int SHOP_UI_MIN_COUNT = 6;    // minimum cells in a shop's grid; unused
}    // namespace game::YxUIConst
