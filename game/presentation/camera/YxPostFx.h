// A camera's bloom switch. Bloom is on only if the authored settings, the quality profile and
// SetBloomEnable all allow it.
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

    // The settings as loaded. The setters above don't change them.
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
    engine::Handle<engine::Bloom> postprocess;    // uses a copy of `settings`
    bool m_IsBloomEnabled = true;
};
}    // namespace game
