// Lighting of a scene: sun, sky and haze.
#pragma once

#include "engine/object/SceneObject.h"

namespace engine
{
// Converts from sRGB to linear, because light must be added in linear space.
glm::vec3 ToLinear(const Colour& colour);

// The sun, shining along its object's forward axis.
class Light : public Component
{
    COMPONENT(Light, Component)

public:
    const Colour& GetColour() const { return m_Colour; }
    float Intensity() const { return m_Intensity; }
    void SetColour(const Colour& colour) { m_Colour = colour; }
    void SetIntensity(float intensity) { m_Intensity = intensity; }

    static Light* Main();    // the first enabled light, or null

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    Colour m_Colour{1, 0.97f, 0.9f, 1};
    float m_Intensity = 1;
};

// The surroundings of a scene. The default is a clear summer's day.
class Ambience
{
    GROUP(Ambience)

public:
    Colour m_SkyTop{0.184f, 0.576f, 0.949f, 1};
    Colour m_SkyHorizon{0.824f, 0.945f, 1, 1};
    Colour m_SkyLight{0.66f, 0.73f, 0.85f, 1};       // on surfaces facing up
    Colour m_GroundLight{0.42f, 0.42f, 0.46f, 1};    // on surfaces facing down
    Colour m_Haze{0.812f, 0.918f, 1, 1};
    float m_HazeFrom = 60;       // distance at which the haze begins, in metres
    float m_HazeTo = 900;        // distance at which the haze is densest
    float m_HazeMost = 0.75f;    // greatest density of the haze, 0 to 1
};

class Sky : public Component
{
    COMPONENT(Sky, Component)

public:
    Ambience& Change() { return m_Ambience; }

    static const Ambience& Now();    // of the first enabled sky, or the default

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    Ambience m_Ambience;
};
}    // namespace engine
