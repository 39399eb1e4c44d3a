/*
 * Fades a kart by separating the wanted opacity from the materials. The routines change only
 * m_Alpha; ApplyToMaterials multiplies it each frame by the opacity for the camera distance and
 * writes the result. Transparent shaders are put on when the product first drops below 1, and the
 * saved ones return when it is exactly 1. One routine handle holds the current fade, so a new fade
 * first stops the old one.
 */
#include "game/presentation/kart/paint/BodyFade.h"

#include "engine/render/Camera.h"
#include "game/context/YxGameGlobals.h"
#include "game/presentation/kart/VehicleVisuals.h"
#include "game/presentation/kart/effects/YxNewEffect.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
// Returns the model's meshes, including coarser detail levels and inactive parts, but neither
// effects nor anything in `excluded`.
static std::vector<engine::Handle<engine::Renderer>> MeshesOf(const engine::SceneObject& model,
                                                              const engine::SceneObject* excluded)
{
    std::vector<engine::Handle<engine::Renderer>> meshes;
    for (engine::Renderer* mesh :
         model.GetAllInSubtree<engine::MeshRenderer>(engine::Search::WithInactive))
        if (!mesh->Object().GetAtOrAbove<YxNewEffect>() &&
            !(excluded && mesh->Object().IsBelow(*excluded)))
            meshes.push_back(mesh);
    return meshes;
}

void BodyFade::SetVehicle(const engine::SceneObject& car, const engine::SceneObject* driver)
{
    // The driver must be left out if SetCharacter lists it too. A mesh in both lists would be
    // backed up twice, the second time with its "/Fade" shader, and that shader would remain after
    // the restore.
    m_listVehicleMeshRenderer = MeshesOf(car, driver);
}

void BodyFade::SetCharacter(const engine::SceneObject& driver)
{
    m_listCharacterMeshRenderer = MeshesOf(driver, nullptr);
}

void BodyFade::FadeTo(float alpha, float seconds)
{
    // Two running fades would both write m_Alpha, so the earlier one stops first.
    m_Fade.Stop();
    m_Fade = m_Visuals.Run(FadeAndReturn(alpha, seconds));
}

void BodyFade::FadeBackIn(float alpha, float seconds)
{
    m_Fade.Stop();
    m_Fade = m_Visuals.Run(Return(alpha, seconds));
}

void BodyFade::Vanish(float seconds)
{
    m_Fade.Stop();
    m_Fade = m_Visuals.Run(FadeOut(0, seconds));
}

engine::Routine BodyFade::FadeOut(float alpha, float seconds)
{
    // The effects vanish at the start of the fade, and only for alpha 0. A fade to 0.2 keeps them,
    // and shows them again if an earlier fade had hidden them.
    HideEffects(alpha == 0);
    co_await Blend(1, alpha, seconds);
}

engine::Routine BodyFade::FadeAndReturn(float alpha, float seconds)
{
    constexpr float m_fTimeRollbackAlpha = 0.5f;    // seconds
    co_await FadeOut(alpha, seconds);
    // The wait begins after the fade, so the whole sequence lasts `seconds`, plus this duration,
    // plus 0.5 seconds.
    co_await engine::Seconds(m_Visuals.Car().m_Effects.m_fInvisibleDuration);
    co_await Return(alpha, m_fTimeRollbackAlpha);
}

engine::Routine BodyFade::Return(float alpha, float seconds)
{
    co_await Blend(alpha, 1, seconds);
    // The effects come back only after the body is opaque again.
    HideEffects(false);
    if (m_Visuals.Car().IsVehicleLocal())
        YxGameGlobals::Sound().PlaySoundFx(SOUND_FX::GUARD);
}

// Uses the race clock, which stops during a pause.
engine::Routine BodyFade::Blend(float from, float to, float seconds)
{
    const float start = YxGameGlobals::GetRealTime();
    // With `seconds` at 0 the loop is skipped, so nothing is divided by zero.
    for (float elapsed = 0; elapsed < seconds; elapsed = YxGameGlobals::GetRealTime() - start)
    {
        m_Alpha = engine::Lerp(from, to, elapsed / seconds);
        co_await engine::NextFrame();
    }
    // Sets the exact target, which the last frame of the loop doesn't reach. ApplyToMaterials
    // restores the shaders only at exactly 1.
    m_Alpha = to;
}

void BodyFade::ApplyToMaterials()
{
    const float alpha = m_Alpha * OpacityNearCamera();
    // An existing backup means the shaders are already changed. Saving again would record the
    // faded state as the original.
    if (alpha < 1 && m_Backups.empty())
        MakeTransparent();
    for (const Backup& each : m_Backups)
    {
        // The alpha is computed from the backup, so it doesn't shrink from frame to frame: 0.8 at
        // half opacity stays 0.4. The other channels are read afresh, which keeps colour changes
        // made by MirrorLook.
        const engine::Colour colour = each.material->GetColour();
        each.material->SetColour({colour.r, colour.g, colour.b, each.alpha * alpha});
    }
    if (alpha == 1)
        RollBackShaderToOrigin();
}

// Returns how opaque a rival is at its distance from the camera. Always 1 for the player's kart,
// and while the race camera is off, as in the start film.
float BodyFade::OpacityNearCamera() const
{
    constexpr float InvisibleDistance = 2;    // metres
    constexpr float OpaqueDistance = 4.8f;    // the camera's usual distance from the player's kart
    const engine::Camera* const camera = YxGameGlobals::Camera().VehicleCamera();
    if (m_Visuals.Car().IsVehicleLocal() || !camera || !camera->IsRunning())
        return 1;
    // At 3.4 m the result is 0.5, as 1.4 of the 2.8 m between the limits are covered.
    return engine::InverseLerp(
        InvisibleDistance, OpaqueDistance,
        engine::Distance(camera->Object().Position(), m_Visuals.Object().Position()));
}

void BodyFade::MakeTransparent()
{
    for (const Renderers* list : {&m_listVehicleMeshRenderer, &m_listCharacterMeshRenderer})
        for (const auto& renderer : *list)
            for (size_t slot = 0; renderer && slot < renderer->MaterialCount(); ++slot)
                if (const auto material = renderer->OwnMaterial(slot))
                {
                    // The backup must be taken before the shader changes in the next line.
                    m_Backups.push_back({material, material->Shader(), material->GetColour().a});
                    material->SetShader(material->Shader() + "/Fade");
                }
}

void BodyFade::RollBackShaderToOrigin()
{
    for (const Backup& each : m_Backups)
        each.material->SetShader(each.shader);
    m_Backups.clear();
}

void BodyFade::HideEffects(bool hides)
{
    // The visuals are told only when the value changes, so repeated calls do nothing.
    if (std::exchange(m_HidesEffects, hides) != hides)
        m_Visuals.TurnOnOffEffects(!hides);
}
}    // namespace game
