// The visible parts of a car: driver, wheels, shadow, lights, skid marks and effects. The factory
// adds this component after YxVehicleBase, and then sets the fields for what it has attached.
#pragma once

#include "game/presentation/kart/HiddenObjects.h"
#include "game/presentation/kart/VehicleLight.h"
#include "game/presentation/kart/WheelGraphics.h"
#include "game/presentation/kart/YxVehicleItemObjectContainer.h"
#include "game/presentation/kart/effects/DriftMarks.h"
#include "game/presentation/kart/effects/YxVehicleEffect.h"
#include "game/presentation/kart/paint/BodyFade.h"
#include "game/presentation/kart/paint/MirrorLook.h"
#include "game/presentation/kart/paint/TeamColour.h"
#include "game/vehicle/VehicleLooks.h"

namespace engine
{
class Projector;
}

namespace game
{
class VehicleVisuals : public engine::Component, public VehicleLooks
{
    COMPONENT(VehicleVisuals, engine::Component)

public:
    // --- from the factory; a car may lack any of them ---
    engine::Handle<YxVehicleItemObjectContainer> m_ItemObjectCtrl;    // attachment points
    engine::Handle<engine::Renderer> m_BodyRenderer;
    std::vector<std::shared_ptr<engine::Material>> m_ListModelMaterial;    // the car's own copies
    engine::Handle<YxVehicleEffect> m_VehicleEffect;    // without it, the car leaves no skid marks
    engine::Handle<engine::SceneObject> m_ObjVehicleEffect;    // the body's effects
    std::vector<engine::Handle<engine::SceneObject>> m_ListObjEffectMuffler;

    YxVehicleBase& Car() const { return *m_Car; }

    // --- the driver ---
    void SetupChratacter(engine::SceneObject& driver);    // replaces the current driver
    // Seats `racer` in place of the current driver.
    void AttachRacerObject(engine::SceneObject& racer);
    static void ChangeCharacterShader_TRACK(const engine::SceneObject& driver);
    engine::SceneObject* Avatar() const override { return m_ObjectAvatar.Get(); }
    engine::SceneObject* AvatarRoot() const override { return m_ObjectAvatarRoot.Get(); }

    // --- the model ---
    void ClearLODGroupComponent();    // shows full detail at any distance
    // Despite its name, animates a locally driven car only while the car is visible.
    void SetAnimationAlways();
    void DeleteVehicleCamera();    // deletes only the first camera in the model
    bool IsBodyVisible() const override;
    void UpdateWheelGraphicsBase() override;
    void CompulsionRotateWheel(int degrees);    // rolls all tyres, regardless of speed

    // --- the shadow ---
    void UpdateShadowProjector();    // turns the shadow with the body in a drift
    void SetShadowAlpha(float alpha) override;

    // --- lights ---
    void SetFrontLightMesh(engine::MeshRenderer* renderer) { m_FrontLight.SetMesh(renderer); }
    void SetBackLightMesh(engine::MeshRenderer* renderer) { m_BackLight.SetMesh(renderer); }
    void EnableFrontLight(bool lit) { m_FrontLight.Enable(lit); }
    void EnableBackLight(bool lit) { m_BackLight.Enable(lit); }
    void SaveLightMesh();

    // --- hiding ---
    void HideVehicle() override;
    void HideAvatar() override;
    void ShowVehicle() override;
    void ShowAvatar() override { m_HiddenAvatar.Show(); }
    bool IsHidden() const override { return m_OnHideState; }
    void FadeAway(bool isFadedAway);    // fades the car out and hides its items, or shows both
    bool IsFadedAway() const { return m_IsFadedAway; }

    // --- paint ---
    void ApplyHalfTransparency(float seconds) override;
    void ApplyTransparency(float seconds) override { m_Fade.FadeTo(0, seconds); }
    void RollBackHalfTransparency(float seconds);    // ends ApplyHalfTransparency early
    void RollBackTransparency(float seconds) { m_Fade.FadeBackIn(0, seconds); }
    void StartReflectShader() override { m_MirrorLook.StartReflectShader(); }
    void ApplyTeamColor() override;

    // --- the clips of body and driver ---
    int BodyAnimationId() const override;
    int DriverAnimationId() const override;
    void PlayCheck_NET(int body, int driver) override;

    // --- effects ---
    void TurnOnOffEffects(bool isOn) override;
    void EndDriftMarks() override { m_Marks.End(); }
    void OnCollisionFenceEffect(const glm::vec3& point) override;
    void ResetEffect() override;
    // HbParticleCollision calls this by name.
    void ReceiveParticleCollision(engine::Handle<engine::SceneObject> hit);
    engine::Routine ShowWaterStreamEffect();    // runs until stopped

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnDestroy() override;
    void LateFrame(float seconds) override;

private:
    void SetupShadowProjector();
    void PointShadowDown(float yaw);
    void UpdateShadowVisibility();
    void UpdateItemVisibility();

    engine::Handle<YxVehicleBase> m_Car;
    std::string m_NameAvatarRoot = "CockpitRoot";
    engine::Handle<engine::SceneObject> m_ObjectAvatar;        // the driver
    engine::Handle<engine::SceneObject> m_ObjectAvatarRoot;    // the driver's seat
    engine::Handle<engine::Projector> m_ProjectorShadow;
    VehicleLight m_FrontLight;
    VehicleLight m_BackLight;
    WheelGraphics m_Wheels;
    DriftMarks m_Marks;
    HiddenObjects m_HiddenVehicle;
    HiddenObjects m_HiddenAvatar;
    std::vector<LayerBackup> m_HiddenItems;
    BodyFade m_Fade{*this};
    MirrorLook m_MirrorLook{*this};
    TeamColour m_TeamColour;
    bool m_OnHideState = false;
    bool m_IsFadedAway = false;
    bool m_AreEffectsOn = true;
};
}    // namespace game
