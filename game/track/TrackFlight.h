// Attach this to a camera to fly it around the track, close to the road.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class TrackFlight : public engine::Component
{
    COMPONENT(TrackFlight, engine::Component)

protected:
    void LateFrame(float seconds) override;

private:
    float m_Start = 0;     // metres from the start line
    float m_Speed = 35;    // metres per second
    float m_Height = 1.8f;
    float m_LookAheadMetres = 16;

    float m_MetresFlown = 0;
    glm::vec3 m_Up = engine::Up;
};
}    // namespace game
