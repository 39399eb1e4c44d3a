// A kart on a podium that repeatedly plays effects which races rarely or never use: the auroras, a
// model's own shadow, the parts' transformations, and the showcase cameras. Their code expects a
// race, so this component acts as the race master, with one parked car and a circling camera.
#pragma once

#include "game/context/RaceCamera.h"
#include "game/vehicle/RaceField.h"

namespace game
{
class CarCamAround;
class HbLookAtTarget;
class HbStartCamera;
class YxVehicleShadow;

class KartShowcase : public RaceField, public RaceCamera
{
    COMPONENT(KartShowcase, RaceField)

public:
    engine::Component* AsComponent() override;

protected:
    void OnCreate() override;
    void OnDestroy() override;

private:
    YxVehicleBase* MakeKart();
    engine::Routine Show(engine::Handle<YxVehicleBase> car);

    std::vector<int> m_Parts{2, 2, 2, 0, 0};    // ids: body, spoiler, wheels, 0, paint
    int m_Driver = 1;
    engine::Handle<YxVehicleShadow> m_Shadow;
    engine::Handle<CarCamAround> m_Circling;
    engine::Handle<HbLookAtTarget> m_Looking;
    engine::Handle<HbStartCamera> m_Filming;
};
}    // namespace game
