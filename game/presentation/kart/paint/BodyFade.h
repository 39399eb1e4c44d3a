// Makes a kart and its driver partly or fully transparent. Rivals also fade while they are so close
// to the player's camera that they would hide the player's kart or the road.
//
// The class changes only the car's own copies of the materials, and restores them afterwards.
// Others can still aim at a faded car, unless its m_bIsInvisible is set.
#pragma once

#include "engine/render/Renderer.h"

namespace game
{
class VehicleVisuals;

class BodyFade
{
public:
    static constexpr float m_fHalfAlphaRatio = 0.2f;

    explicit BodyFade(VehicleVisuals& visuals) : m_Visuals(visuals) {}

    // Objects attached later, such as a shield, don't fade.
    void SetVehicle(const engine::SceneObject& car, const engine::SceneObject* driver);
    void SetCharacter(const engine::SceneObject& driver);

    // Fades to `alpha`, stays there for the car's m_fInvisibleDuration and fades back in. Replaces
    // any earlier fade. Alpha 0 also hides the effects and the shadow.
    void FadeTo(float alpha, float seconds);
    // Ends the current fade, and fades back in from `alpha`.
    void FadeBackIn(float alpha, float seconds);
    void Vanish(float seconds);    // fades out and stays invisible until FadeBackIn is called

    void ApplyToMaterials();    // applies the transparency; called every frame

private:
    using Renderers = std::vector<engine::Handle<engine::Renderer>>;
    struct Backup
    {
        std::shared_ptr<engine::Material> material;
        std::string shader;
        float alpha;
    };

    engine::Routine FadeAndReturn(float alpha, float seconds);
    engine::Routine FadeOut(float alpha, float seconds);
    engine::Routine Return(float alpha, float seconds);
    engine::Routine Blend(float from, float to, float seconds);
    float OpacityNearCamera() const;
    void MakeTransparent();
    void RollBackShaderToOrigin();
    void HideEffects(bool hides);

    VehicleVisuals& m_Visuals;
    Renderers m_listVehicleMeshRenderer;
    Renderers m_listCharacterMeshRenderer;
    std::vector<Backup> m_Backups;    // filled while the car is transparent
    float m_Alpha = 1;                // opacity that the fade has reached
    engine::RoutineHandle m_Fade;
    bool m_HidesEffects = false;
};
}    // namespace game
