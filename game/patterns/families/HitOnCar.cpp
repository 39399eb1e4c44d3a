/*
 * Keeps a pattern on a struck car from the moment it is attached until the car is released. Begin
 * needs a target and enters the subclass's first state. ACTIVATE_STATE strikes the car and waits,
 * then DISAPEAR_STATE releases it and runs the follow-up skill. SmokingStun puts a hidden phase in
 * front and a smoke phase before the same ending.
 */
#include "game/patterns/families/HitOnCar.h"

#include "game/core/scene/Effects.h"
#include "game/patterns/Steps.h"

namespace game
{
DESCRIBE(HitOnCar)
DESCRIBE(SmokingStun, m_SmokeRoot)

void HitOnCar::PutOn(YxVehicleBase& car, const SharedPatternInfo& info)
{
    // The pattern gets its own copy, so replacing its values doesn't alter the caller's.
    if (info)
        m_PatternInfo = std::make_shared<PatternInfo>(*info);
    SetTargetVehicle(&car);
    AttachTargetVehicle(Object());
}

void HitOnCar::Begin()
{
    if (!TargetVehicle())
        return Leave();
    Register();
    AttachTargetVehicle(Object());
    AddListVehilce(TargetVehicle());
    Enter(FirstState());
}

engine::Routine HitOnCar::ACTIVATE_STATE()
{
    if (YxVehicleBase* const car = TargetVehicle())
        Strike(*car);
    co_await RaceSeconds(Duration());
    Enter(State::DISAPEAR);
}

engine::Routine HitOnCar::DISAPEAR_STATE()
{
    // Looked up again, because the car may have gone during the wait.
    if (YxVehicleBase* const car = TargetVehicle())
        Release(*car);
    Unregister();
    UseFollowUpSkill(Attacker());
    Leave();
    co_return;
}

engine::Routine SmokingStun::ACTIVATE_BEFORE_STATE()
{
    EnableRendererRecursive(Object(), false);
    co_await RaceSeconds(Info().m_ActiveTimes);
    EnableRendererRecursive(Object(), true);
    Enter(State::ACTIVATE);
}

engine::Routine SmokingStun::DISAPEAR_STATE()
{
    if (m_SmokeRoot)
    {
        EnableRendererRecursive(*m_SmokeRoot, true);
        for (engine::ParticleSystem* smoke : m_SmokeRoot->GetAllInSubtree<engine::ParticleSystem>())
            smoke->EmitOnce();
    }
    else
        WarnMissing("m_SmokeRoot");
    co_await RaceSeconds(m_SmokeTime);
    // The base ending calls Release, so the hit lasts 2.5 s longer than Duration().
    co_await HitOnCar::DISAPEAR_STATE();
}
}    // namespace game
