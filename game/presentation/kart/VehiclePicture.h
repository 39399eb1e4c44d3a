// What one sees of a race car: its driver, wheels, shadow, marks and effects. Add it to the car's
// object after the car itself; it brings the rest.
#pragma once

#include "game/presentation/kart/DriftMarks.h"
#include "game/presentation/kart/HiddenObjects.h"
#include "game/presentation/kart/WheelGraphics.h"
#include "game/presentation/kart/YxVehicleEffect.h"
#include "game/vehicle/VehicleLooks.h"

namespace engine
{
class Projector;
}

namespace game
{
class VehiclePicture : public engine::Component, public VehicleLooks
{
    COMPONENT(VehiclePicture, engine::Component)

public:
    // Seats a driver in the place of whoever sat there. One who sits there at the start is taken as
    // he is.
    void SetupChratacter(engine::SceneObject& driver);

    // --- VehicleLooks ---
    void UpdateWheelGraphicsBase() override;
    void ShowVehicle() override;
    void HideVehicle() override;    // all but the driver
    void HideAvatar() override;
    void ShowAvatar() override { m_HiddenAvatar.Show(); }
    bool IsHidden() const override { return m_HiddenVehicle.IsHidden(); }
    engine::SceneObject* Avatar() const override { return m_ObjectAvatar.Get(); }
    engine::SceneObject* AvatarRoot() const override { return m_ObjectAvatarRoot.Get(); }
    bool IsBodyVisible() const override;
    void SetShadowAlpha(float alpha) override;
    void EndDriftMarks() override { m_Marks.End(); }
    void OnCollisionFenceEffect(const glm::vec3& point) override;
    void ResetEffect() override;

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnDestroy() override;
    void LateFrame(float seconds) override;

private:
    void SetupShadowProjector();

    engine::Handle<YxVehicleBase> m_Car;
    engine::Handle<YxVehicleEffect> m_VehicleEffect;
    engine::Handle<engine::SceneObject> m_ObjectAvatar;        // the driver
    engine::Handle<engine::SceneObject> m_ObjectAvatarRoot;    // his seat
    engine::Handle<engine::Projector> m_ProjectorShadow;
    engine::Handle<engine::Renderer> m_BodyRenderer;
    WheelGraphics m_Wheels;
    DriftMarks m_Marks;
    HiddenObjects m_HiddenVehicle;
    HiddenObjects m_HiddenAvatar;
};
}    // namespace game
