// Makes the kart's body live: it trembles with the engine, and boosts and blows move it once.
#pragma once

#include "engine/animation/ClipPlayer.h"
#include "game/vehicle/YxVehicleEvent.h"

namespace game
{
class YxVehicleBase;

class YxVehicleAnimation : public engine::Component
{
    COMPONENT(YxVehicleAnimation, engine::Component)

public:
    void OnVehicleNoti(const YxVehicleNotify& notification);

protected:
    void OnCreate() override;
    void Frame(float seconds) override;

private:
    void ReactToItem(YxVehicleEvent::Type type, const YxVehicleEvent& event);
    void PlayTimedHit(const char* clip, float seconds);

    engine::Handle<YxVehicleBase> m_ScriptVehicle;
    engine::Handle<engine::ClipPlayer> m_Animation;
};
}    // namespace game
