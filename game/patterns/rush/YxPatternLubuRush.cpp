/*
 * Drives the charge and decides which cars it hits. Appear measures the start and end clips, and
 * UpdateRush uses those times to send the idle and end events once each. Hits come in through
 * OnTriggerEnter for contacts and ClaimHit for reported ones; both go through Strike, which has
 * the item spawn a YxPatternLubuRush_Hit.
 */
#include "game/patterns/rush/YxPatternLubuRush.h"

#include "game/core/motion/Speed.h"
#include "game/core/scene/Effects.h"
#include "game/patterns/Steps.h"
#include "game/patterns/rush/RushItems.h"
#include "game/triggers/CarContacts.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxPatternLubuRush, m_idle_effect, m_End_Effect, m_Duration_Time, CroutineHideVehicleDelay)
DESCRIBE(YxPatternLubuRush_Hit)

RushPace YxPatternLubuRush::Pace(const YxVehicleBase& car) const
{
    // The third value of the row is in km/h: 180 becomes 50 m/s. IsComplete makes sure that the
    // row has it.
    const float final_speed = KMHToMPS(Info().m_Value[2]);
    return {final_speed, RushPace::MaxTurnRate};
}

void YxPatternLubuRush::Begin()
{
    // Replaces the row's time before the base class starts, because UpdateRush counts back from
    // this duration.
    Info().m_ActiveDuration = m_Duration_Time;
    Rush::Begin();
}

bool YxPatternLubuRush::IsComplete() const
{
    if (Info().m_Value.size() < 3)
    {
        engine::WarnOnce(Object().Name() +
                         ": its row in cs_Skill needs 3 values, the rush is skipped");
        return false;
    }
    return HasModel() && Needs(m_idle_effect, "m_idle_effect") &&
           Needs(m_End_Effect, "m_End_Effect");
}

void YxPatternLubuRush::Appear(YxVehicleBase& car)
{
    m_Start_Ani_Time = ShowModel();
    m_End_Ani_Time = m_Animator->ClipLength("LubuRush_End");
    SwitchEffect(m_End_Effect, false);
    SwitchEffect(m_idle_effect, true);
    car.Notify(YxVehicleEvent::Type::ITEM_LUBU_RUSH_START);
}

void YxPatternLubuRush::UpdateRush(YxVehicleBase& car, float elapsed)
{
    if (elapsed > m_Start_Ani_Time && !std::exchange(m_IsIdle, true))
        car.Notify(YxVehicleEvent::Type::ITEM_LUBU_RUSH_IDLE);
    // Starts the end clip early enough to finish with the rush: with 3 seconds and an end clip of
    // 0.5, after 2.5 seconds. The flag also tells Vanish that the event has been sent.
    if (elapsed > Info().m_ActiveDuration - m_End_Ani_Time && !std::exchange(m_IsEnding, true))
    {
        car.Notify(YxVehicleEvent::Type::ITEM_LUBU_RUSH_END);
        ShowEndEffect();
        PlayEnd();
    }
}

void YxPatternLubuRush::ShowEndEffect()
{
    SwitchEffect(m_idle_effect, false);
    SwitchEffect(m_End_Effect, true);
}

void YxPatternLubuRush::Vanish()
{
    PSObjectActive(m_ArrayUnActiveObject, false);
    ShowEndEffect();
    if (YxVehicleBase* const car = HeldCar(); car && !std::exchange(m_IsEnding, true))
        // Without this event, the driver would keep galloping.
        car->Notify(YxVehicleEvent::Type::ITEM_LUBU_RUSH_END);
}

engine::Routine YxPatternLubuRush::DISAPEAR_STATE()
{
    constexpr float ReportDelay = 1;    // seconds; hits reported by other devices arrive late
    Vanish();
    StopPatternSound(SOUND_FX::DRAGON_FLY);
    ResumeEngineSound();
    PlayEndSound();
    RestoreDriverAndCamera();
    ShowCarAgain();
    ReleaseCar();
    // The pattern stays alive for late reports. ClaimHit still accepts them, as unlike
    // OnTriggerEnter it doesn't ask for a held car.
    co_await engine::Seconds(ReportDelay);
    Leave();
}

void YxPatternLubuRush::CanelLubuRush()
{
    RestoreDriver();
}

engine::Routine YxPatternLubuRush::CroutineHideVehicleDelay()
{
    co_await engine::Seconds(0.3f);
    // Asks for the car only after the wait, as it may have been released meanwhile.
    if (const YxVehicleBase* const car = HeldCar())
        HideCar(*car, false);
}

// Shields don't protect a car from this rush, but a rush of its own does.
void YxPatternLubuRush::OnTriggerEnter(engine::Collider& other)
{
    YxVehicleBase* const car = CarOf(other);
    if (DecidesHitOn(car) && HeldCar())
        Strike(*car);
}

bool YxPatternLubuRush::ClaimHit(YxVehicleBase& car, YxVehicleEvent::Type shownEvent)
{
    return shownEvent == YxVehicleEvent::Type::ITEM_ANI_MISSILE_HIT2 && Strike(car);
}

bool YxPatternLubuRush::Strike(YxVehicleBase& car)
{
    // Without its item the rush can't hit, because the item spawns the hit pattern.
    auto* const item = dynamic_cast<YxItemLubuRush*>(Info().m_YxItemBase.Get());
    if (!item || &car == TargetVehicle() || IsMateOfUser(car) || car.IsInRush() ||
        car.m_Progress->m_IsGoal)
        return false;
    item->ActiveHit(car, m_PatternInfo);
    return true;
}

// --- the hit ---

void YxPatternLubuRush_Hit::Strike(YxVehicleBase& car)
{
    Hitting(*this, car);
    // The same event that ClaimHit looks for when it accepts a reported hit.
    m_AnimationEvent = YxVehicleEvent::Type::ITEM_ANI_MISSILE_HIT2;
    YxPatternMissileHit::Strike(car);
    car.m_PassThrough.StartIgnoreCollision(car, 0.5f);
}
}    // namespace game
