// Makes a kart and its driver partly or fully transparent: for a while, or as long as a rival is so
// close to the player's camera that it would hide the player's kart or the road. Only changes the
// car's own copies of its materials, and restores them afterwards. Items themselves make sure that
// nobody can aim at an invisible car.
#pragma once

#include "engine/render/Renderer.h"

namespace game
{
class VehicleVisuals;

class BodyFade
{
public:
    static constexpr float m_fHalfAlphaRatio = 0.2f;

    explicit BodyFade(VehicleVisuals& picture) : m_Picture(picture) {}

    // Objects attached later, such as a shield, don't fade.
    void SetVehicle(const engine::SceneObject& car, const engine::SceneObject* driver);
    void SetCharacter(const engine::SceneObject& driver);

    // Fades out, stays faded for the car's m_fInvisibleDuration and fades back in. Replaces any
    // earlier fade. Alpha 0 also hides the effects and the shadow.
    void FadeTo(float alpha, float seconds);
    void FadeBackIn(float alpha,
                    float seconds);    // fades back in from this alpha, without waiting
    void Vanish(float seconds);        // fades out until FadeBackIn is called

    void Show();    // applies the transparency; called in each late frame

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

    VehicleVisuals& m_Picture;
    Renderers m_listVehicleMeshRenderer;
    Renderers m_listCharacterMeshRenderer;
    std::vector<Backup> m_Backups;    // filled while the car is transparent
    float m_Alpha = 1;                // the current value of the fade
    engine::RoutineHandle m_Fade;
    bool m_HidesEffects = false;
};
}    // namespace game
