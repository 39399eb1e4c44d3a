#include "game/presentation/camera/YxPostFx.h"

#include "game/core/YxEventManager.h"
#include "game/settings/YxInGameOption.h"

namespace game
{
DESCRIBE(YxPostFx, settings, SetGraphicsQuality)

void YxPostFx::OnCreate()
{
    YxEventManager::Init().AddListener(*this, "SetGraphicsQuality");
    postprocess = Get<engine::Bloom>() ? Get<engine::Bloom>() : &Object().Add<engine::Bloom>();
    postprocess->settings = settings;
}

void YxPostFx::OnDestroy()
{
    YxEventManager::Init().EventRemove(*this, "SetGraphicsQuality");
}

void YxPostFx::SetBloomEnable(bool on)
{
    m_IsWanted = on;
    SetGraphicsQuality();
}

void YxPostFx::SetGraphicsQuality()
{
    postprocess->settings.isOn = BloomEnable() && YxInGameOption::Get().m_PostFx && m_IsWanted;
}
}    // namespace game
