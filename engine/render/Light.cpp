/*
 * Keeps the enabled lights and skies in two lists, in the order of enabling. OnEnable appends and
 * OnDisable removes, while Main and Now take the front entry, so when that is disabled the next
 * one takes over.
 */
#include "engine/render/Light.h"

namespace engine
{
DESCRIBE(Light, m_Colour, m_Intensity)
DESCRIBE(Ambience, m_SkyTop, m_SkyHorizon, m_SkyLight, m_GroundLight, m_Haze, m_HazeFrom, m_HazeTo,
         m_HazeMost)
DESCRIBE(Sky, m_Ambience)

glm::vec3 ToLinear(const Colour& colour)
{
    // A power of 2.2 approximates the sRGB curve: 0.5 becomes about 0.22. Alpha is dropped.
    return glm::pow(glm::vec3(colour.r, colour.g, colour.b), glm::vec3(2.2f));
}

static std::vector<Light*> s_Lights;
static std::vector<Sky*> s_Skies;

void Light::OnEnable()
{
    s_Lights.push_back(this);
}

void Light::OnDisable()
{
    std::erase(s_Lights, this);
}

Light* Light::Main()
{
    return s_Lights.empty() ? nullptr : s_Lights.front();
}

void Sky::OnEnable()
{
    s_Skies.push_back(this);
}

void Sky::OnDisable()
{
    std::erase(s_Skies, this);
}

const Ambience& Sky::Now()
{
    // Static, because Now returns a reference that must outlive the call.
    static const Ambience summerDay;
    return s_Skies.empty() ? summerDay : s_Skies.front()->m_Ambience;
}
}    // namespace engine
