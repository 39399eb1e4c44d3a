// One magnet flies to a car ahead. A second one on the user's car then pulls the user towards the
// first, for a set time or until the user has passed or touched the target. Every device shows the
// magnets, but only the local player's car is pulled. No item throws them.
#pragma once

#include "game/patterns/YxPatternItemBase.h"
#include "game/patterns/magnetrush/MagnetPull.h"

namespace game
{
class YxPatternMagnetRush : public YxPatternItemBase
{
    COMPONENT(YxPatternMagnetRush, YxPatternItemBase)

public:
    void OnStop() override { DisapearImmedeate(); }
    // Ends the pull, or prevents it if it hasn't begun.
    void DisapearImmedeate() { m_bDisapearImmediate = true; }

    // `acceleration` is in m/s². The distances are how far each car is from the finish line, in
    // metres.
    void FixedUpdateRush(float acceleration, float targetToGoal, float userToGoal, bool isInAir);
    void OnVehicleCollision(YxVehicleBase& car);    // ends the pull if `car` is the target

protected:
    void Begin() override;
    engine::Routine THROW_STATE() override;
    engine::Routine CONNECTION_STATE() override;
    engine::Routine ACTIVATE_STATE() override;
    engine::Routine DISAPEAR_STATE() override;
    void PhysicsStep(float seconds) override;

private:
    bool HasBothCars() const { return FromVehicle() && TargetVehicle(); }
    float LeadOfUser() const;    // metres along the road
    bool Connect();
    void AimMagnets(float seconds);
    void ShowPull(bool shown);
    void EndPull();

    static constexpr float m_ConstTransformLerpRatio = 8;    // how fast the magnets turn
    static constexpr float m_ConstDefaultSpeed = 100;        // km/h per second

    // --- authored ---
    Prefab m_MagnetRushPrefab;    // the user's magnet
    engine::Handle<engine::SceneObject> m_DisapearEffect;
    std::string m_AnimThrow;
    std::string m_AnimConnection;
    std::string m_AnimMagnetRush;       // played on the user's magnet
    float m_DisapearDuration = 0.4f;    // seconds
    float m_fConnectionDelay = 0.2f;
    // Maximum growth of the pull's acceleration: 3 means up to four times the initial one.
    float m_fPecentOfSpeedUp = 3;
    // How much the pull's acceleration grows each second, as a multiple of its initial value.
    float m_fAcceleration = 5;
    // How far past the target the pull ends, in metres. The pull only begins if the cars are
    // farther apart than this.
    float m_fOvertakeDistance = 10;
    float m_fOtherVehiclePushForce = 500;
    MagnetPull m_Pull;

    engine::Handle<YxVehicleBase> m_PulledCar;
    engine::Hold m_RushHold;
    engine::Handle<engine::SceneObject> m_objMagnetRush;
    engine::Handle<engine::SceneObject> m_objBoostEffect;
    engine::Handle<engine::SceneObject> m_objTargetDisapearEffect;
    float m_fCurSpeedUp = 0;
    float m_MaxSpeedPerHourDefault = 0;    // the user's top speed before the pull
    bool m_bDisapearImmediate = false;
    bool m_bSuccess = false;    // the pull has begun
};
}    // namespace game
