// The parts of a car. Each number is the index of the part's row in its table.
#pragma once

#include <array>
#include <cstdint>
#include <functional>

namespace game
{
struct VehicleParts
{
    VehicleParts() = default;
    VehicleParts(int32_t body, int32_t spoiler, int32_t wheel, int32_t paint)
        : Body(body), Spoiler(spoiler), Wheel(wheel), Paint(paint)
    {
    }
    explicit VehicleParts(const std::array<int32_t, 4>& ids)
        : VehicleParts(ids[0], ids[1], ids[2], ids[3])
    {
    }

    bool operator==(const VehicleParts&) const = default;

    int32_t Body = 0;
    int32_t Spoiler = 0;
    int32_t Wheel = 0;
    int32_t Paint = 0;
};
}    // namespace game

template <> struct std::hash<game::VehicleParts>
{
    size_t operator()(const game::VehicleParts& parts) const
    {
        uint32_t sum = 0;
        for (const int32_t id : {parts.Body, parts.Spoiler, parts.Wheel, parts.Paint})
            sum = sum * uint32_t(-1521134295) + uint32_t(id);
        return sum - 64737371u;
    }
};
