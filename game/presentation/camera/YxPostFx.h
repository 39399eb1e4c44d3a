// The bloom switch of a camera. Bloom is on only while the authored settings, the quality profile
// and whoever steers the camera all say so.
#pragma once

#include "engine/render/Bloom.h"

namespace game
{
class YxPostFx : public engine::Component
{
    COMPONENT(YxPostFx, engine::Component)

public:
    void SetBloomEnable(bool on);
    void SetBloomThreshold(float brightness) { postprocess->settings.threshold = brightness; }
    void SetBloomIntensity(float intensity) { postprocess->settings.intensity = intensity; }

    // As authored.
    bool BloomEnable() const { return settings.isOn; }
    float BloomThreshold() const { return settings.threshold; }
    float BloomIntensity() const { return settings.intensity; }

protected:
    void OnCreate() override;
    void OnStart() override { SetGraphicsQuality(); }
    void OnDestroy() override;

private:
    void SetGraphicsQuality();

    engine::BloomSettings settings;
    engine::Handle<engine::Bloom> postprocess;    // works on a copy of them
    bool m_IsWanted = true;
};
}    // namespace game
