// Traffic beside the track. From the countdown until the end of the race, copies of an object set
// off at random intervals and follow the path in the object's default clip.
#pragma once

#include "engine/animation/ClipPlayer.h"
#include "engine/math/Random.h"

namespace game
{
class HbVehicleObj : public engine::Component
{
    COMPONENT(HbVehicleObj, engine::Component)

public:
    // Hides vehicles whose clip has stopped, after each physics step. Nothing starts this routine.
    engine::Routine DisableVehicle();

protected:
    void OnStart() override;
    void Frame(float seconds) override;

private:
    struct Vehicle
    {
        engine::Handle<engine::ClipPlayer> player;
        float m_fPlayedTime = 0;
    };

    engine::Routine CreateVehicle();
    void HideStoppedVehicles();
    void StartNextVehicle();

    // The object to copy. It must be inactive; otherwise, it drives along with its copies.
    engine::Handle<engine::SceneObject> vehicleObj;
    float m_RestartTimeMin = 0;    // minimum seconds between departures
    float m_RestartTimeMax = 0;

    std::vector<Vehicle> vehiclePool;
    float m_fAnimationLength = 0;
    float m_fMaxInterval = 0;
    // A separate generator, because scenery must not affect the race's random numbers.
    engine::Random m_Random;
};
}    // namespace game
