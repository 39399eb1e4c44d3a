/*
 * Each splash restarts an age, from which Frame computes the opacity, scale and drift of the
 * picture.
 */
#include "game/presentation/camera/ScreenInk.h"

#include "engine/render/Screen.h"

namespace game
{
DESCRIBE(ScreenInk, m_SplashSeconds, m_CreepSpeed)

void ScreenInk::Splash(float seconds, float thinningDelay)
{
    m_Age = 0;
    m_Duration = seconds;
    m_ThinningDelay = thinningDelay;
    m_IsMirrored = !m_IsMirrored;
    Object().SetActive(true);
    // Draws age 0 at once, with zero opacity, so the faint end of an earlier splash doesn't flash
    // up.
    Frame(0);
}

void ScreenInk::Wipe()
{
    Object().SetActive(false);
}

void ScreenInk::Frame(float seconds)
{
    constexpr float Trace = 0.1f;
    auto* const picture = Get<engine::ScreenPicture>();
    const std::shared_ptr<engine::Material> material = picture ? picture->OwnMaterial() : nullptr;
    if (!material)
        return;
    m_Age += seconds;
    const float splashProgress = std::min(m_Age / m_SplashSeconds, 1.0f);
    // With a duration of 5 and a delay of 2, this is 0 at 2 s and 1 at 5 s. The minimum of 0.01
    // keeps the divisor positive if the delay isn't shorter than the duration.
    const float faded = (m_Age - m_ThinningDelay) / std::max(m_Duration - m_ThinningDelay, 0.01f);
    picture->SetColour(
        {1, 1, 1, splashProgress * engine::Lerp(1.0f, Trace, engine::Clamp(faded, 0.0f, 1.0f))});

    // The fraction of the texture that is shown.
    const float part = engine::Lerp(0.7f, 1.0f, splashProgress);
    const glm::vec2 scale(m_IsMirrored ? -part : part, part);
    material->SetTextureScale("_MainTex", scale);
    // Keeps the texture centred: a mirrored part of 0.8 has scale -0.8 and offset 0.9, and so runs
    // from 0.9 to 0.1.
    material->SetTextureOffset("_MainTex", (glm::vec2(1) - scale) * 0.5f);
    picture->SetArea({0, -m_CreepSpeed * m_Age, 1, 1});
}
}    // namespace game
