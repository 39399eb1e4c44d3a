// Lifts a car to a high point and carries it on to a landing point, by its velocity alone. Who
// comes down below that is put back. On the way up the car looks as far above the horizon as it is
// above the world's zero: such a jump belongs at a height of 0 to 20 m.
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

    // Tells each car of the list when it has stopped rising, and takes it off the list.
    engine::Routine CoroutineCheckArriveJumpTarget();
    std::vector<JumpInfo> m_CheckArriveJumpTargetList;

protected:
    void OnStart() override;
    void OnTriggerEnter(engine::Collider& other) override;

private:
    engine::Routine CoroutineUpdateJumpTarget(JumpInfo jump);    // runs on the car
    // One physics step of each half of the flight.
    void Rise(YxVehicleBase& car, float seconds) const;
    void Fall(YxVehicleBase& car, float seconds) const;

    bool IsComplete() const { return m_TargetTransform_Up && m_TargetTransform_Finish; }
    float ArcHeight() const { return m_TargetTransform_Up->LocalPosition().y; }

    engine::Handle<engine::SceneObject> m_TargetTransform_Up;
    engine::Handle<engine::SceneObject> m_TargetTransform_Finish;
};
}    // namespace game
