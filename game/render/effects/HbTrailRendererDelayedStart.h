// Keeps the trail beside it short for a while, and then lets it grow.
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

    // All in seconds: the wait, and how long the trail lasts before and after it.
    float m_StartTime = 5;
    float m_PrevLifeTime = 0;
    float m_PostLifeTime = 100;
};
}    // namespace game
