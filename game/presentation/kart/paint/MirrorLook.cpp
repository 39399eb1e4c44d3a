/*
 * Blends the kart's materials to a mirror and back, while the "ACTING" effect is on.
 * StartReflectShader first undoes any mirror still showing and then runs Show, which copies each
 * material before changing it. Those copies are what Show and ReChangeReflectShader restore from.
 */
#include "game/presentation/kart/paint/MirrorLook.h"

#include "engine/object/World.h"
#include "game/assets/ResourceLoader.h"
#include "game/presentation/kart/VehicleVisuals.h"

namespace game
{
// Blends the material towards `look`. If `fraction` is at least 1, also copies the textures and
// keywords. Keeps the alpha, which BodyFade controls.
static void BlendMaterial(engine::Material& material, const engine::Material& look, float fraction)
{
    const float alpha = material.GetColour().a;
    fraction < 1 ? material.Blend(look, fraction) : material.CopyValues(look);
    const engine::Colour colour = material.GetColour();
    material.SetColour({colour.r, colour.g, colour.b, alpha});
}

void MirrorLook::LoadMaterial()
{
    m_TestReflectMat = ResourceLoader::Load<engine::Material>("VehicleEffect/Mirror");
}

void MirrorLook::StartReflectShader()
{
    // Without this, Show would copy half-mirrored materials and take them for the original paint.
    ReChangeReflectShader();
    m_MirrorRoutine = m_Visuals.Run(Show());
}

void MirrorLook::ReChangeReflectShader()
{
    // The routine must stop before the paint is restored, or its next step would blend the mirror
    // in again.
    m_MirrorRoutine.Stop();
    SwitchActingEffect(false);
    for (const MirroredMaterial& each : std::exchange(m_MirroredMaterials, {}))
        BlendMaterial(*each.current, *each.origin, 1);
}

engine::Routine MirrorLook::Show()
{
    constexpr float durationIn = 0.2f, durationOut = 0.3f;    // seconds
    SwitchActingEffect(true);
    // Without the mirror material the list stays empty, so the blends below only pass the time and
    // never dereference it.
    if (m_TestReflectMat)
        for (const auto& material : m_Visuals.m_ListModelMaterial)
            m_MirroredMaterials.push_back({material, material->Copy()});
    co_await Blend(true, durationIn);
    // Holds the mirror for 0.5 seconds, so that both blends and the hold take about 1 second
    // together.
    co_await engine::Seconds(1 - (durationIn + durationOut));

    // Partial blends leave textures and keywords alone. Without this step the mirror's would stay
    // until the last frame of the blend and then jump.
    for (const MirroredMaterial& each : m_MirroredMaterials)
    {
        for (const char* keyword : {"_NORMALMAP_ON", "_SPECULAR_ON", "_REFLECTTEX_ON"})
            each.current->SetKeyword(keyword, each.origin->HasKeyword(keyword));
        for (const char* texture : {"_NormalTex", "_ReflectTex", "_MainTex"})
            each.current->SetTexture(texture, each.origin->GetTexture(texture));
    }
    co_await Blend(false, durationOut);
    // The last blend step has copied the originals back. Emptying the list keeps a later
    // ReChangeReflectShader from overwriting newer paint.
    m_MirroredMaterials.clear();
    co_await engine::Seconds(1);
    SwitchActingEffect(false);
}

// Each frame blends a growing fraction of the remaining difference.
engine::Routine MirrorLook::Blend(bool toMirror, float seconds)
{
    for (float elapsed = 0;;)
    {
        // With a blend of 0.2 seconds and frames of 0.05, the fractions are 0.25, 0.5, 0.75 and 1.
        // They leave 75%, 37.5%, about 9% and none of the difference.
        elapsed += engine::World::Get().Time().FrameTime();
        for (const MirroredMaterial& each : m_MirroredMaterials)
            BlendMaterial(*each.current, toMirror ? *m_TestReflectMat : *each.origin,
                          elapsed / seconds);
        if (elapsed >= seconds)
            co_return;
        co_await engine::NextFrame();
    }
}

void MirrorLook::SwitchActingEffect(bool isOn) const
{
    if (m_Visuals.m_VehicleEffect)
        m_Visuals.m_VehicleEffect->ProceedEffect("ACTING", isOn);
}
}    // namespace game
