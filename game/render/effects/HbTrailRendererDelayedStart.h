// Keeps the trail on the same object short for a while, and then lets it grow.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class HbTrailRendererDelayedStart : public engine::Component
{
    COMPONENT(HbTrailRendererDelayedStart, engine::Component)

public:
    void Play();

private:
    engine::Routine ChangeTrailLifeTime();

    // In seconds: the delay, the trail's duration during the delay, and its duration afterwards.
    float m_StartTime = 5;
    float m_PrevLifeTime = 0;
    float m_PostLifeTime = 100;
};
}    // namespace game
