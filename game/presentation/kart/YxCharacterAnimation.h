// Makes the driver live: clips by what the car does, blows and landings once.
#pragma once

#include "engine/animation/ClipPlayer.h"
#include "game/vehicle/YxVehicleEvent.h"

namespace game
{
class YxVehicleBase;

class YxCharacterAnimation : public engine::Component
{
    COMPONENT(YxCharacterAnimation, engine::Component)

public:
    void Initialize(YxVehicleBase& car);    // seated in it

    void OnVehicleNoti(const YxVehicleNotify& notification);

protected:
    void Frame(float seconds) override;

private:
    void PlayOnce(const char* clip);

    engine::Handle<YxVehicleBase> m_ScriptVehicle;
    engine::Handle<engine::ClipPlayer> m_Animation;
    const char* m_AfterGoal = nullptr;    // the clip from the goal on
    float m_OnceLeft = 0;                 // seconds until the car's state counts again
};
}    // namespace game
