// Takes over a car and drives it to a point, which should be straight ahead of the trigger.
#pragma once

#include "game/triggers/YxTrigger.h"
#include "game/vehicle/driving/AutoDrive.h"

namespace game
{
class HbTriggerAutoDrive : public YxTrigger
{
    COMPONENT(HbTriggerAutoDrive, YxTrigger)

public:
    using Parameter = AutoDriveParameter;

protected:
    void OnStart() override;
    void OnTriggerEnter(engine::Collider& other) override;

private:
    float m_Speed = 100;    // km/h
    engine::Handle<engine::SceneObject> m_TargetTransform;
};
}    // namespace game
