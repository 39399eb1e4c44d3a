/*
 * Offers a boost for a limited time and fires it if the player presses the button in that window.
 * OfferForDrift and OfferForFlight stop a pending offer and start a routine that hands Offer the
 * action to run. Offer polls m_OnBoostDriftOut once per frame, and Close resets the press and the
 * timer. Both kinds of offer share these two fields, so one has to be stopped before the other
 * starts.
 */
#include "game/vehicle/speed/MomentBooster.h"

#include "game/data/tables/tagCarPartsInfo.h"
#include "game/vehicle/YxVehicleBase.h"
#include "game/vehicle/tuning/StatValue.h"

namespace game
{
DESCRIBE(MomentBooster, m_OnDriftOutTouchDelay, CoroutineDriftOutDelay, CoroutineDriftOutDelayFly,
         CoroutineFlyBooster)

void MomentBooster::Tune(const tagCarPartsInfo& part)
{
    const YxVehicleEquipItem& equipment = m_Car.m_EquipItem;
    m_fFlyBoosterDelay = StatValue("공중착지 UI 버튼 딜레이s");
    m_FlyBooster =
        Booster{part.f_Fly_Booster_speed, part.f_Fly_Booster_accel, part.f_Fly_Booster_time} +
        equipment.GetBoosterEffects(eEquipEffect::FLY_BOOSTER_MAXSPEED);
    m_FlyToRoadBooster = Booster{part.f_FlyToRoad_Booster_speed, part.f_FlyToRoad_Booster_accel,
                                 part.f_FlyToRoad_Booster_time} +
                         equipment.GetBoosterEffects(eEquipEffect::FLYTOROAD_BOOSTER_MAXSPEED);
}

void MomentBooster::OfferForDrift(int driftLevel)
{
    Stop_CoroutineDriftOutDelay();
    m_Car.Start(&MomentBooster::CoroutineDriftOutDelay, driftLevel);
}

void MomentBooster::OfferForFlight(BOOST kind)
{
    Stop_CoroutineDriftOutDelayFly();
    m_Car.Start(&MomentBooster::CoroutineDriftOutDelayFly, kind);
}

engine::Routine MomentBooster::CoroutineDriftOutDelay(int driftLevel)
{
    if (m_Car.m_Progress->m_OnJumpTarget)
        co_return;
    co_await Offer([this, driftLevel]
                   { m_Car.Restart(&Drift::CoroutineDriftOutDirect, driftLevel); });
}

engine::Routine MomentBooster::CoroutineDriftOutDelayFly(BOOST kind)
{
    if (m_Car.m_Progress->m_OnJumpTarget)
        co_return;
    co_await engine::Seconds(m_fFlyBoosterDelay);
    co_await Offer([this, kind] { m_Car.Restart(&MomentBooster::CoroutineFlyBooster, kind); });
}

engine::Routine MomentBooster::Offer(std::function<void()> fire)
{
    // IsOffered() becomes true in the first pass, because the timer leaves -1 there. A scripted
    // jump ends the offer early.
    for (float elapsed = 0; elapsed <= m_OnDriftOutTouchDelay && !m_Car.m_Progress->m_OnJumpTarget;)
    {
        elapsed += m_Car.m_Motion->m_UpdateDelta;
        m_OnMomentDriftActionTime = elapsed;
        if (m_OnBoostDriftOut)
        {
            fire();
            break;
        }
        co_await engine::EndOfFrame();
    }
    Close();
}

engine::Routine MomentBooster::CoroutineFlyBooster(BOOST kind)
{
    // Any kind but FLYTOROAD gets the boost for the air. Both are requested as BOOST::FLY.
    const Booster& booster = kind == BOOST::FLYTOROAD ? m_FlyToRoadBooster : m_FlyBooster;
    m_Car.m_Boosts.CoroutineSpeedUp(booster.Request(BOOST::FLY, 1));
    m_Car.m_Drift.Straighten();
    co_return;
}

void MomentBooster::Close()
{
    m_OnMomentDriftActionTime = -1;
    m_OnBoostDriftOut = false;
}

void MomentBooster::Stop_CoroutineDriftOutDelay()
{
    // A routine that is stopped from outside doesn't reach the Close() at the end of Offer, so the
    // state is reset here.
    Close();
    m_Car.Stop(&MomentBooster::CoroutineDriftOutDelay);
    m_Car.Stop(&MomentBooster::CoroutineDriftOutDelayFly);
}

void MomentBooster::Stop_CoroutineDriftOutDelayFly()
{
    // Drift and flight offers share their state, so stopping one kind stops both.
    Stop_CoroutineDriftOutDelay();
}

void MomentBooster::Stop_AllDriftOutDelay()
{
    Stop_CoroutineDriftOutDelay();
    m_Car.Stop(&Drift::CoroutineDriftOut);
}
}    // namespace game
