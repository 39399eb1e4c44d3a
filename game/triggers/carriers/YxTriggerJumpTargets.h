// Lifts a car to a high point and carries it on to a landing point by setting its velocity. A car
// that comes down below the landing point is put back on the track. Place these jumps at a height
// of 0 to 20 m: the higher a rising car is above the world's zero level, the more its nose tilts
// up.
#pragma once

#include "game/triggers/YxTrigger.h"

namespace game
{
class YxTriggerJumpTargets : public YxTrigger
{
    COMPONENT(YxTriggerJumpTargets, YxTrigger)

public:
    struct JumpInfo
    {
        engine::Handle<YxVehicleBase> m_FlyObject;
    };

    // Notifies each car in m_CheckArriveJumpTargetList when the car has stopped rising, and removes
    // the car from the list. Nothing starts this routine.
    engine::Routine CoroutineCheckArriveJumpTarget();
    std::vector<JumpInfo> m_CheckArriveJumpTargetList;

protected:
    void OnStart() override;
    void OnTriggerEnter(engine::Collider& other) override;

private:
    engine::Routine CoroutineUpdateJumpTarget(JumpInfo jump);    // the car runs this routine
    // One physics step of the flight: up to the high point, or down to the landing point.
    void Rise(YxVehicleBase& car, float seconds) const;
    void Fall(YxVehicleBase& car, float seconds) const;

    bool IsComplete() const { return m_TargetTransform_Up && m_TargetTransform_Finish; }
    float ArcHeight() const { return m_TargetTransform_Up->LocalPosition().y; }

    engine::Handle<engine::SceneObject> m_TargetTransform_Up;
    engine::Handle<engine::SceneObject> m_TargetTransform_Finish;
};
}    // namespace game
