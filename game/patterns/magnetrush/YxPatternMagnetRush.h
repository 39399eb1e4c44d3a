// One magnet flies to a car ahead, and a second one on the user's car pulls that car along, at most
// until it passes or touches the target. Every device shows this, but only the local player's car
// is pulled.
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

    // `speed` is in m/s, the distances are the metres that each car has left to the goal.
    void FixedUpdateRush(float speed, float targetToGoal, float userToGoal, bool isInAir);
    void OnVehicleCollision(YxVehicleBase& car);    // on touching the target: ends the pull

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
    void LetGo();

    static constexpr float m_ConstTransformLerpRatio = 8;    // how fast the magnets turn
    static constexpr float m_ConstDefaultSpeed = 100;        // km/h

    // --- authored ---
    Prefab m_MagnetRushPrefab;    // the user's magnet
    engine::Handle<engine::SceneObject> m_DisapearEffect;
    std::string m_AnimThrow;
    std::string m_AnimConnection;
    std::string m_AnimMagnetRush;       // played on the user's magnet
    float m_DisapearDuration = 0.4f;    // seconds
    float m_fConnectionDelay = 0.2f;
    // Maximum growth of the pull's speed: 3 means up to four times the initial speed.
    float m_fPecentOfSpeedUp = 3;
    float m_fAcceleration = 5;    // growth per second
    // Metres past the target at which the pull ends; also the least distance at which it connects.
    float m_fOvertakeDistance = 10;
    float m_fOtherVehiclePushForce = 500;
    MagnetPull m_Pull;

    engine::Handle<YxVehicleBase> m_Pulled;
    engine::Hold m_Rushing;
    engine::Handle<engine::SceneObject> m_objMagnetRush;
    engine::Handle<engine::SceneObject> m_objBoostEffect;
    engine::Handle<engine::SceneObject> m_objTargetDisapearEffect;
    float m_fCurSpeedUp = 0;
    float m_MaxSpeedPerHourDefault = 0;    // the user's value before the pull
    bool m_bDisapearImmediate = false;
    bool m_bSuccess = false;    // the pull has begun
};
}    // namespace game
