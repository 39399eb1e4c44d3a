// Bright things glow, the more the stronger the boost.
#pragma once

#include "game/presentation/camera/CameraTopic.h"

namespace game
{
class CameraBloom : public CameraTopic
{
    GROUP(CameraBloom)

public:
    using CameraTopic::CameraTopic;

    void Follow(int tier, float seconds);    // once a physics step; 0 without a strong boost

private:
    float m_current_booster_blur_t = 1;
    float m_current_booster_blur_i = 1;

    // For each tier: whether anything glows, from which brightness on, and how strongly.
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
