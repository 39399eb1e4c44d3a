/*
 * Maps kinds of boost and collision to clip names, so that several kinds can share one clip.
 */
#include "game/presentation/kart/VehicleClips.h"

namespace game
{
// Never returns null: a kind without a case of its own gets "Boost1". START and DRIFT_1 share
// "BoostInstant", while DRIFT_2 and DRIFT_3 have their own clips.
const char* ClipOfBoost(eBoostType boost)
{
    switch (boost)
    {
    case eBoostType::START:
    case eBoostType::DRIFT_1:
        return "BoostInstant";
    case eBoostType::DRIFT_2:
        return "DriftBoost2";
    case eBoostType::DRIFT_3:
        return "DriftBoost3";
    case eBoostType::ITEM_NITRO_2:
    case eBoostType::GAUGE_2:
        return "Boost2";
    case eBoostType::GAUGE_3:
        return "Boost3";
    default:
        return "Boost1";
    }
}

// What was hit makes no difference: C1L_FENCE and C1L_VEHICLE both give "Collide1L". Callers must
// expect null for kinds not listed here.
const char* ClipOfCollision(CollisionEvent kind)
{
    switch (kind)
    {
    case CollisionEvent::C1L_FENCE:
    case CollisionEvent::C1L_OBJECT:
    case CollisionEvent::C1L_VEHICLE:
        return "Collide1L";
    case CollisionEvent::C1R_FENCE:
    case CollisionEvent::C1R_OBJECT:
    case CollisionEvent::C1R_VEHICLE:
        return "Collide1R";
    case CollisionEvent::C1B_FENCE:
    case CollisionEvent::C1B_OBJECT:
    case CollisionEvent::C1B_VEHICLE:
        return "Collide1B";
    case CollisionEvent::C_DROP1:
        return "CollideDrop1";
    default:
        return nullptr;
    }
}
}    // namespace game
