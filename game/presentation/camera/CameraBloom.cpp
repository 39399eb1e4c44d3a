/*
 * Adjusts the glow to the car's boost tier. Follow picks the tier's switch, threshold and
 * intensity and passes them to the camera's YxPostFx, easing the last two from call to call.
 * OnPostSettings works separately, on its own bloom component.
 */
#include "game/presentation/camera/CameraBloom.h"

#include "game/presentation/camera/YxPostFx.h"
#include "game/presentation/camera/YxVehicleCamera.h"

namespace game
{
DESCRIBE(CameraBloom, m_0tear_booster_blur, m_1tear_booster_blur, m_2tear_booster_blur,
         m_3tear_booster_blur, m_0tear_booster_blur_t, m_1tear_booster_blur_t,
         m_2tear_booster_blur_t, m_3tear_booster_blur_t, m_0tear_booster_blur_i,
         m_1tear_booster_blur_i, m_2tear_booster_blur_i, m_3tear_booster_blur_i, m_PostFxProfiles,
         m_PostFxComponent, IsPost, OnPostSettings)

void CameraBloom::OnPostSettings()
{
    if (!m_PostFxComponent)
        return;
    IsPost = !IsPost;
    // The flag serves as the index: false picks profile 0, true picks profile 1.
    m_PostFxComponent->settings = m_PostFxProfiles[IsPost];
    m_PostFxComponent->SetEnabled(IsPost);
}

void CameraBloom::Follow(int tier, float seconds)
{
    constexpr float ChangePerSecond = 5;
    constexpr float MaxVisibleThreshold = 0.95f;    // above this threshold hardly anything glows
    YxPostFx* const effects = m_Camera.Get<YxPostFx>();
    if (!effects)
        return;
    // The tier indexes these arrays unchecked, so it must be from 0 to 3.
    const bool isOn[] = {m_0tear_booster_blur, m_1tear_booster_blur, m_2tear_booster_blur,
                         m_3tear_booster_blur};
    const float threshold[] = {m_0tear_booster_blur_t, m_1tear_booster_blur_t,
                               m_2tear_booster_blur_t, m_3tear_booster_blur_t};
    const float intensity[] = {m_0tear_booster_blur_i, m_1tear_booster_blur_i,
                               m_2tear_booster_blur_i, m_3tear_booster_blur_i};
    // The share of the remaining gap closed in this call: 0.02 s gives 0.1.
    const float fraction = ChangePerSecond * seconds;
    m_current_booster_blur_t = engine::Lerp(m_current_booster_blur_t, threshold[tier], fraction);
    m_current_booster_blur_i = engine::Lerp(m_current_booster_blur_i, intensity[tier], fraction);
    effects->SetBloomEnable(isOn[tier]);
    // Easing toward 1 slows down near the end, so values above 0.95 are rounded up to 1.
    effects->SetBloomThreshold(
        m_current_booster_blur_t > MaxVisibleThreshold ? 1 : m_current_booster_blur_t);
    effects->SetBloomIntensity(std::max(m_current_booster_blur_i, 1.0f));
}
}    // namespace game
