// A patch of ice that briefly freezes the cars that drive onto it. Its object is high above the
// road and faces down. The visible ice and the trigger volume are child objects on the road.
#pragma once

#include "game/patterns/YxPatternItemBase.h"

namespace game
{
class YxItemIceBall;
struct RoadPoint;

class YxPatternIceField : public YxPatternItemBase
{
    COMPONENT(YxPatternIceField, YxPatternItemBase)

public:
    static YxPatternIceField* Spawn(const Prefab& prefab, YxItemIceBall& item,
                                    const RoadPoint& point, float lifeTime, bool isUpgraded);

protected:
    void Begin() override;
    engine::Routine ACTIVATE_STATE() override;
    engine::Routine DISAPEAR_STATE() override;
    void OnTriggerEnter(engine::Collider& other) override;

private:
    static void ShowDefence(YxVehicleBase& car);

    static constexpr float Height = 16.5f;    // metres above the road

    float m_CaptureRadius = 3;    // metres
    engine::Handle<engine::SceneObject> m_IceObject;

    bool m_IsCaptureState = false;    // true while hits are reported
};
}    // namespace game
