// An item on the track that hits cars driving into it, except those in a rush.
#pragma once

#include "engine/object/SceneObject.h"
#include "game/context/SoundFx.h"

namespace game
{
class YxTriggerCollisionObject : public engine::Component
{
    COMPONENT(YxTriggerCollisionObject, engine::Component)

public:
    DESCRIBED_NESTED_ENUM(ObjectType, NONE, BANANA, HAMMER, HAMMERUP, MISSILE, COLLIDE2R, COLLIDE2L)

    ObjectType Type = ObjectType::NONE;
    SOUND_FX sound_type = SOUND_FX::NONE;    // played when it hits the local player's car

protected:
    void OnTriggerEnter(engine::Collider& other) override;
};
}    // namespace game
