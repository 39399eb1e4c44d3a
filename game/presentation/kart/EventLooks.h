// How a kart shows its events: one row per event, with the driver's clip, the body's clip and the
// effects. Reactions that don't fit into a row are coded in YxCharacterAnimation,
// YxVehicleAnimation and YxVehicleEffect.
#pragma once

#include "game/presentation/kart/animation/BodyClips.h"
#include "game/presentation/kart/animation/DriverClips.h"
#include "game/vehicle/Boost.h"
#include "game/vehicle/YxVehicleEvent.h"

#include <optional>

namespace game
{
struct DriverLook
{
    StateAnim state;
    AnimationID id;
    bool force = false;
};

struct EffectSwitch
{
    const char* key = nullptr;
    bool isOn = true;
};

struct EventLook
{
    YxVehicleEvent::Type event;
    std::optional<DriverLook> driver{};
    const BodyClip* body = nullptr;
    EffectSwitch effects[4]{};    // switched in the order of the array
};

// How a kart shows the event BOOST_ON, by the boost's kind and level.
struct BoostLook
{
    BOOST kind;
    int level;
    AnimationID driver = AnimationID::NONE;
    const BodyClip* body = nullptr;
    int flameLevel = 1;
    bool isExcellent = false;                  // whether to show the flame's "excellent" variant
    const BodyClip* fallbackBody = nullptr;    // for models that lack the clip `body`
};

// How a kart shows the event COLLIDE, by the kind of collision.
struct CollisionLook
{
    CollisionEvent kind;
    AnimationID driver = AnimationID::NONE;
    const BodyClip* body = nullptr;
    const char* shot = nullptr;    // key of the effect to play
};

// Return null if there is no row.
const EventLook* LookOf(YxVehicleEvent::Type event);
const BoostLook* LookOf(BOOST kind, int level);
const CollisionLook* LookOf(CollisionEvent kind);
}    // namespace game
