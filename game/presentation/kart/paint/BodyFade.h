// Makes a kart and its driver hard or impossible to see: for a while, and a rival as long as he is
// so close to the player's camera that he would hide the player's kart or the road. Only the car's
// own copies of its materials change, and they are as before afterwards. That nobody can aim at the
// car meanwhile is the item's business.
#pragma once

#include "engine/render/Renderer.h"

namespace game
{
class VehiclePicture;

class BodyFade
{
public:
    static constexpr float m_fHalfAlphaRatio = 0.2f;

    explicit BodyFade(VehiclePicture& picture) : m_Picture(picture) {}

    // What is hung onto them later, such as a shield, doesn't fade.
    void SetVehicle(const engine::SceneObject& car, const engine::SceneObject* driver);
    void SetCharacter(const engine::SceneObject& driver);

    // Fades out, stays so for the car's m_fInvisibleDuration and comes back, in the place of any
    // fade before. At alpha 0 the effects and the shadow go, too.
    void FadeTo(float alpha, float seconds);
    void ComeBack(float alpha, float seconds);    // at once, from this alpha
    void Vanish(float seconds);                   // until it comes back

    void Show();    // in each late frame: whatever is seen through is so from here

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
    float ShareNearCamera() const;
    void MakeTransparent();
    void RollBackShaderToOrigin();
    void HideEffects(bool hides);

    VehiclePicture& m_Picture;
    Renderers m_listVehicleMeshRenderer;
    Renderers m_listCharacterMeshRenderer;
    std::vector<Backup> m_Backups;    // while it is seen through
    float m_Alpha = 1;                // as the fade wants it
    engine::RoutineHandle m_Fade;
    bool m_HidesEffects = false;
};
}    // namespace game
