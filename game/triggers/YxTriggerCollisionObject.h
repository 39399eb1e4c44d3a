// An item on the track that hits every car that drives into it.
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
    SOUND_FX sound_type = SOUND_FX::NONE;    // played on a hit; only the local player hears it

protected:
    void OnTriggerEnter(engine::Collider& other) override;
};
}    // namespace game
