// How a car and its shields react to each attack. They find an attack's row by the event that they
// receive. A new attack also needs a row in game/presentation/kart/EventLooks.cpp; without it, the
// code doesn't compile.
#pragma once

#include "game/vehicle/YxVehicleEvent.h"
#include "game/vehicle/items/ItemHits.h"
#include "game/vehicle/items/ItemValues.h"

#include <algorithm>
#include <array>

namespace game
{
// Some shields survive an attack by chance. An item sends a random number for each of its targets,
// and ShieldRoll says whose number decides.
enum class ShieldRoll
{
    None,    // uses no random number: such a shield always survives
    OfFirstTarget,
    OfStruckCar
};

struct AttackRow
{
    YxVehicleEvent::Type event;
    ShieldRoll shieldRoll = ShieldRoll::None;
    // Uses up one block of a shield that only stops a limited number of attacks.
    bool usesUpShieldBlock = false;
    bool endsBoosts = false;    // also ends the drift
    // Duration of the item's effect; the hit lasts a second longer.
    const float* effectSeconds = nullptr;
    ItemHits::Reaction reaction = nullptr;
};

inline constexpr auto Attacks = []
{
    using enum YxVehicleEvent::Type;
    using enum ShieldRoll;
    using Hits = ItemHits;
    constexpr bool UsesUpShieldBlock = true, EndsBoosts = true, No = false;
    return std::to_array<AttackRow>({
        {ITEM_MONEYBOMB_HITTED, OfFirstTarget},
        {ITEM_MISSILE_HITTED, OfStruckCar, UsesUpShieldBlock, EndsBoosts,
         &MissileValues::m_DurationStop, &Hits::ITEM_MISSILE_HITTED},
        {ITEM_MISSILE_UPGRADE_HITTED, OfStruckCar, UsesUpShieldBlock},
        {ITEM_HAMMER_HITTED, None, UsesUpShieldBlock, No, nullptr, &Hits::ITEM_HAMMER_HITTED},
        {ITEM_HAMMER_UPGRADE_HITTED, None, UsesUpShieldBlock, No, nullptr,
         &Hits::ITEM_HAMMER_UPGRADE_HITTED},
        {ITEM_TURTLE_HITTED, None, UsesUpShieldBlock, EndsBoosts},
        {ITEM_TURTLE_UPGRADE_HITTED, None, UsesUpShieldBlock},
        {ITEM_TURTLE_UPGRADE_RADIUS, None, UsesUpShieldBlock},
        {ITEM_UFO_HITTED, OfStruckCar, No, EndsBoosts},
        {ITEM_UFO_GOLD_HITTED, OfStruckCar, No, EndsBoosts},
        {ITEM_BANANA_COLLIDE, OfFirstTarget, UsesUpShieldBlock, EndsBoosts,
         &BananaValues::m_DurationDeAcceleration, &Hits::ITEM_BANANA_COLLIDE},
        {ITEM_BANANA_UPGRADE_COLLIDE, None, UsesUpShieldBlock},
        {ITEM_ICE_FIELD_COLLIDE, None, UsesUpShieldBlock},
        {ITEM_ICE_BALL_COLLIDE, None, UsesUpShieldBlock},
        {ITEM_THUNDER_HITTED, OfStruckCar, UsesUpShieldBlock, EndsBoosts,
         &ThunderValues::m_ThunderTime, &Hits::ITEM_THUNDER_HITTED},
        {ITEM_THUNDER_UPGRADE_HITTED, None, UsesUpShieldBlock, EndsBoosts,
         &ThunderValues::m_ThunderTimeUpgade, &Hits::ITEM_THUNDER_UPGRADE_HITTED},
        {ITEM_MAGENTICFIELD_HITTED},
        {ITEM_MAGENTICFIELD_UPGRADE_HITTED},
        {ITEM_BIND_TARGET_HITTED, None, UsesUpShieldBlock},
        {ITEM_SLIPSTREAM_SPIN_HITTED, None, No, No, nullptr, &Hits::ITEM_SLIPSTREAM_SPIN_HITTED},
        {ITEM_SKULL_BOMB_HIT, OfFirstTarget},
        {ITEM_MAGNETIC_HIT, OfFirstTarget},
    });
}();

// Null if the event isn't an attack.
constexpr const AttackRow* AttackOf(YxVehicleEvent::Type event)
{
    const auto found = std::ranges::find(Attacks, event, &AttackRow::event);
    return found == Attacks.end() ? nullptr : &*found;
}
}    // namespace game
