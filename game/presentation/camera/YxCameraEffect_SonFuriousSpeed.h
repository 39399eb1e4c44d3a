// A driver's skill: the further behind the player is, the faster the kart accelerates and the more
// intense the streaks across the view are. The leader gets neither.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class YxVehicleBase;

class YxCameraEffect_SonFuriousSpeed : public engine::Component
{
    COMPONENT(YxCameraEffect_SonFuriousSpeed, engine::Component)

public:
    void Init(float accelPerRank);    // km/h per second

protected:
    void Frame(float seconds) override;

private:
    std::vector<engine::Handle<engine::SceneObject>> m_ObjEffect;    // for ranks 1 to 6

    engine::Handle<YxVehicleBase> m_Local;
    float m_Accel = 0;
    int CurRank = 0;
};
}    // namespace game
