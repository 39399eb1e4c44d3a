// Makes the driver live: clips by what the car does, and over them blows, throws and cheers. What
// matters more isn't cut short by what matters less.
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
    enum class StateAnim
    {
        ONCE,
        LOOP,
        DRIVING,
        MISSILE_HIT    // ends whatever he does, and plays nothing: the body does that
    };
    struct Record
    {
        const char* clip = nullptr;    // without one a request is never refused
        int priority = 0;
        float blendTime = 0.2f;    // seconds
    };

    void ReactToItem(YxVehicleEvent::Type type);
    void SetNextState(StateAnim state, const Record& record);
    void PlayOnce(const char* clip);    // a blow or a gesture
    void BackToDriving() { SetNextState(StateAnim::DRIVING, {"DrivingNormal"}); }
    engine::Routine ApproachItem();

    engine::Handle<YxVehicleBase> m_ScriptVehicle;
    engine::Handle<engine::ClipPlayer> m_Animation;
    const char* m_AfterGoal = nullptr;    // the clip from the goal on
    int m_Priority = 0;                   // of the record that plays
    float m_StateLeft = 0;                // seconds until the car's state counts again
};
}    // namespace game
