// What a kart shows of its events: a row for each, which the driver, the body and the effects read.
// What takes more than a row is in their own reactions.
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
    EffectSwitch effects[4]{};    // in this order
};

// BOOST_ON, by its values.
struct BoostLook
{
    BOOST kind;
    int level;
    AnimationID driver = AnimationID::NONE;
    const BodyClip* body = nullptr;
    int flame = 1;
    bool isExcellent = false;                 // the flame
    const BodyClip* plainerBody = nullptr;    // for a model that lacks the clip
};

// COLLIDE, by its value.
struct CollisionLook
{
    CollisionEvent kind;
    AnimationID driver = AnimationID::NONE;
    const BodyClip* body = nullptr;
    const char* shot = nullptr;    // key of the effect
};

// None for what shows nothing.
const EventLook* LookOf(YxVehicleEvent::Type event);
const BoostLook* LookOf(BOOST kind, int level);
const CollisionLook* LookOf(CollisionEvent kind);
}    // namespace game
