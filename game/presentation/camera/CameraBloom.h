// Makes bright areas glow. The glow grows with the strength of the boost.
#pragma once

#include "engine/render/Bloom.h"
#include "game/presentation/camera/CameraTopic.h"

namespace game
{
class CameraBloom : public CameraTopic
{
    GROUP(CameraBloom)

public:
    using CameraTopic::CameraTopic;

    void Follow(int tier, float seconds);    // `tier` comes from CameraZoom::GetBoostTier
    void OnPostSettings();                   // toggles the glow; the HUD has no button for this yet

private:
    std::array<engine::BloomSettings, 2> m_PostFxProfiles;    // settings with the glow off and on
    // If null, OnPostSettings does nothing.
    engine::Handle<engine::Bloom> m_PostFxComponent;
    bool IsPost = false;

    float m_current_booster_blur_t = 1;
    float m_current_booster_blur_i = 1;

    // By boost tier: whether bloom is on, its brightness threshold and its intensity.
    bool m_0tear_booster_blur = true;
    bool m_1tear_booster_blur = true;
    bool m_2tear_booster_blur = true;
    bool m_3tear_booster_blur = true;
    float m_0tear_booster_blur_t = 1;
    float m_1tear_booster_blur_t = 0.3f;
    float m_2tear_booster_blur_t = 0.3f;
    float m_3tear_booster_blur_t = 0.3f;
    float m_0tear_booster_blur_i = 1;
    float m_1tear_booster_blur_i = 1.5f;
    float m_2tear_booster_blur_i = 2;
    float m_3tear_booster_blur_i = 2.5f;
};
}    // namespace game
