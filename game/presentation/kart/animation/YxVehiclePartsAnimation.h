// Transforms a kart part on some car events, such as a boost, and changes it back on others. Add
// this to the object that has the part's clips.
#pragma once

#include "engine/animation/ClipPlayer.h"
#include "game/vehicle/YxVehicleEvent.h"

namespace game
{
class YxVehicleBase;

class YxVehiclePartsAnimation : public engine::Component
{
    COMPONENT(YxVehiclePartsAnimation, engine::Component)

public:
    // Does nothing if the clip is missing or already playing.
    void CrossFade(std::string_view clip, float seconds);

protected:
    void OnStart() override;

private:
    void OnVehicleNoti(const YxVehicleNotify& notification);
    engine::Routine Change(std::string transition, std::string finalClip);

    std::string m_AnimNameIdle = "idle";
    std::string m_AnimNameStart = "transition";
    std::string m_AnimNameActive = "transition_idle";
    std::string m_AnimNameEnd = "transition_end";
    std::vector<YxVehicleEvent::Type> m_ListConditionStart{YxVehicleEvent::Type::BOOST_ON};
    std::vector<YxVehicleEvent::Type> m_ListConditionEnd{YxVehicleEvent::Type::BOOST_OFF};

    engine::Handle<engine::ClipPlayer> m_Animation;
    engine::Handle<YxVehicleBase> m_VehicleBase;
    engine::RoutineHandle m_ChangeRoutine;
};
}    // namespace game
