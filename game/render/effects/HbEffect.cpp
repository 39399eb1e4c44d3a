/*
 * Shows and plays a clip and a particle system together, and hides both by deactivating their
 * objects. Either part may be absent; the other still works.
 */
#include "game/render/effects/HbEffect.h"

namespace game
{
DESCRIBE(HbEffect, _AnimObject, _EffectObject, EffectPlay, EffectStop, EffectClear)

void HbEffect::OnCreate()
{
    _Anim = _AnimObject ? _AnimObject->Get<engine::ClipPlayer>() : nullptr;
    if (!_Anim || !_EffectObject)
        engine::WarnOnce(Object().Name() + ": HbEffect lacks its clips or its particle system");
    // Keeps the effect hidden until the first EffectPlay.
    Show(false);
}

void HbEffect::Show(bool isShown)
{
    if (_AnimObject)
        _AnimObject->SetActive(isShown);
    if (_EffectObject)
        _EffectObject->Object().SetActive(isShown);
}

void HbEffect::EffectPlay()
{
    // Activation comes first, because clips and particles don't run on an inactive object.
    Show(true);
    if (_Anim)
        _Anim->Play();
    if (_EffectObject)
        _EffectObject->Play();
}

// Deactivating the objects stops the clips, and stops and clears the particles.
void HbEffect::EffectStop()
{
    Show(false);
}

void HbEffect::EffectClear()
{
    Show(false);
}
}    // namespace game
