// Hides the car, and lets its driver ride on a cloud.
#pragma once

#include "game/patterns/families/Rush.h"

namespace game
{
class YxPatternSonCloud : public Rush
{
    COMPONENT(YxPatternSonCloud, Rush)

protected:
    Traits RushTraits() const override
    {
        return {.camera = eVehicleState::SON_CLOUD,
                .startSound = SOUND_FX::CLOUD_BOOSTER_USE,
                .endSound = SOUND_FX::CLOUD_BOOSTER_OVER};
    }
    bool IsComplete() const override;
    void Appear(YxVehicleBase& car) override;
    void UpdateRush(YxVehicleBase& car, float elapsed) override;
    void Vanish() override;
    engine::Routine DISAPEAR_STATE() override;

private:
    engine::Routine CoroutineEndAnimation();

    // Seconds from the end of the rush until ReleaseCar is called.
    static constexpr float m_PostChangeTime = 0.1f;

    engine::Handle<engine::SceneObject> m_PrefabExplodePost;    // a puff at start and end
    float m_Start_Ani_Time = 0;                                 // seconds
    bool m_IsIdle = false;    // ITEM_SON_CLOUD_IDLE has been sent to the car
    engine::RoutineHandle m_EndAnimation;
};
}    // namespace game
