/*
 * Runs the cloud ride from the first puff to the last. Appear starts the model, UpdateRush reports
 * the idle phase, and Vanish starts the end clip beside DISAPEAR_STATE, which waits for it before
 * leaving.
 */
#include "game/patterns/rush/YxPatternSonCloud.h"

#include "game/core/scene/Effects.h"
#include "game/patterns/Steps.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxPatternSonCloud, m_PrefabExplodePost)

bool YxPatternSonCloud::IsComplete() const
{
    return HasModel() && Needs(m_PrefabExplodePost, "m_PrefabExplodePost");
}

void YxPatternSonCloud::Appear(YxVehicleBase& car)
{
    m_Start_Ani_Time = ShowModel();
    RestartEffects({&m_PrefabExplodePost, 1});
    car.Notify(YxVehicleEvent::Type::ITEM_SON_CLOUD_START);
}

void YxPatternSonCloud::UpdateRush(YxVehicleBase& car, float elapsed)
{
    // Reports 0.1 seconds before the start clip ends: after 1.1 seconds for a clip of 1.2.
    if (elapsed >= m_Start_Ani_Time - 0.1f && !std::exchange(m_IsIdle, true))
        car.Notify(YxVehicleEvent::Type::ITEM_SON_CLOUD_IDLE);
}

void YxPatternSonCloud::Vanish()
{
    PSObjectActive(m_ArrayUnActiveObject, false);
    SwitchEffect(m_PrefabExplodePost, false);
    if (YxVehicleBase* const car = HeldCar())
    {
        car->Notify(YxVehicleEvent::Type::ITEM_SON_CLOUD_END);
        m_EndAnimation = Run(CoroutineEndAnimation());
    }
}

engine::Routine YxPatternSonCloud::CoroutineEndAnimation()
{
    co_await engine::Seconds(PlayEnd());
    ShowCarAgain();
}

engine::Routine YxPatternSonCloud::DISAPEAR_STATE()
{
    constexpr float PuffFadeSeconds = 0.5f;
    // Must come before ReleaseCar, because it needs the held car for the end event and the end
    // clip.
    Vanish();
    RestartEffects({&m_PrefabExplodePost, 1});
    PlayEndSound();
    StopPatternSound(SOUND_FX::CLOUD_BOOSTER_USE);
    ResumeEngineSound();
    RestoreDriverAndCamera();
    co_await engine::Seconds(m_PostChangeTime);
    ReleaseCar();
    co_await engine::Seconds(PuffFadeSeconds);
    // With an end clip of 2 seconds and an m_PostChangeTime of 0.5, the pattern leaves after 2
    // seconds, not after 1, so the car is shown again first.
    co_await m_EndAnimation;
    Leave();
}
}    // namespace game
