// Traffic beside the track. From the countdown to the end of the race, copies of one object set off
// at random intervals on the way that its default clip describes.
#pragma once

#include "engine/animation/ClipPlayer.h"
#include "engine/math/Random.h"

namespace game
{
class HbVehicleObj : public engine::Component
{
    COMPONENT(HbVehicleObj, engine::Component)

public:
    // For whoever can't wait for the next departure: puts away those that have stopped, after each
    // physics step.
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
    void PutAwayStopped();
    void SendOneOff();

    engine::Handle<engine::SceneObject> vehicleObj;    // keep it inactive, or it drives, too
    float m_RestartTimeMin = 0;                        // seconds between departures
    float m_RestartTimeMax = 0;

    std::vector<Vehicle> vehiclePool;
    float m_fAnimationLength = 0;
    float m_fMaxInterval = 0;
    engine::Random m_Random;    // not the race's: scenery must not change how a race goes
};
}    // namespace game
