// The glow around bright things that a camera asks for. The renderer doesn't draw it yet.
#pragma once

#include "engine/object/Component.h"

namespace game
{
class YxPostFx : public engine::Component
{
    COMPONENT(YxPostFx, engine::Component)

public:
    void SetBloomEnable(bool on) { m_IsBloomOn = on && m_IsBloomAllowed; }
    void SetBloomThreshold(float brightness) { m_BloomThreshold = brightness; }
    void SetBloomIntensity(float intensity) { m_BloomIntensity = intensity; }

    bool IsBloomOn() const { return m_IsBloomOn; }
    float BloomThreshold() const { return m_BloomThreshold; }
    float BloomIntensity() const { return m_BloomIntensity; }

private:
    bool m_IsBloomAllowed = true;
    bool m_IsBloomOn = false;
    float m_BloomThreshold = 1;
    float m_BloomIntensity = 1;
};
}    // namespace game
