/*
 * Gives the Bloom component a copy of the authored settings and works out its switch again at the
 * start, when graphics quality is applied and after SetBloomEnable.
 */
#include "game/presentation/camera/YxPostFx.h"

#include "game/settings/SettingsEvents.h"
#include "game/settings/YxInGameOption.h"

namespace game
{
DESCRIBE(YxPostFx, settings)

void YxPostFx::OnCreate()
{
    GraphicsQualityApplied.Subscribe(*this, &YxPostFx::SetGraphicsQuality);
    postprocess = Get<engine::Bloom>() ? Get<engine::Bloom>() : &Object().Add<engine::Bloom>();
    postprocess->settings = settings;
}

void YxPostFx::OnDestroy()
{
    GraphicsQualityApplied.Unsubscribe(*this);
}

void YxPostFx::SetBloomEnable(bool on)
{
    m_IsBloomEnabled = on;
    SetGraphicsQuality();
}

void YxPostFx::SetGraphicsQuality()
{
    // Changes only Bloom's copy, so BloomEnable keeps returning the authored value.
    postprocess->settings.isOn =
        BloomEnable() && YxInGameOption::Get().m_PostFx && m_IsBloomEnabled;
}
}    // namespace game
