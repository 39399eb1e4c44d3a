/*
 * Offers the local player a booster button for a short time and fires the boost if it is pressed
 * in time. The two delay routines differ in what they fire: each passes Offer a callback, and
 * Offer polls m_OnBoostDriftOut once per frame until a press or the end of the window. Close then
 * resets the state for the next offer. The Stop methods withdraw an offer from outside.
 */
#include "game/vehicle/MomentBooster.h"

#include "game/core/YxEventManager.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(MomentBooster, CoroutineDriftOutDelay, CoroutineDriftOutDelayFly, CoroutineFlyBooster)

namespace
{
// What the HUD makes of its booster buttons.
enum Buttons
{
    ShowMomentButton = 3,
    HideMomentButton = 4,
    HideAllButtons = 5
};

void TellButtons(Buttons buttons)
{
    YxEventManager::Init().Broadcast("UpdateMomentBooster", int32_t(buttons));
}
}    // namespace

engine::Routine MomentBooster::CoroutineDriftOutDelay(int driftLevel)
{
    if (m_Car.m_Progress.m_OnJumpTarget)
        co_return;
    co_await Offer(
        [this, driftLevel]
        {
            // Stopping first means that firing again restarts the drift boost instead of running
            // two at once.
            m_Car.Stop(&Drift::CoroutineDriftOutDirect);
            m_Car.Start(&Drift::CoroutineDriftOutDirect, driftLevel);
        });
}

engine::Routine MomentBooster::CoroutineDriftOutDelayFly(BOOST kind)
{
    if (m_Car.m_Progress.m_OnJumpTarget)
        co_return;
    TellButtons(HideMomentButton);
    // The button stays hidden during this wait. If the car takes off meanwhile, the check at the
    // top of Offer's loop drops the offer.
    co_await engine::Seconds(m_fFlyBoosterDelay);
    co_await Offer(
        [this, kind]
        {
            m_Car.Stop(&MomentBooster::CoroutineFlyBooster);
            m_Car.Start(&MomentBooster::CoroutineFlyBooster, kind);
        });
}

engine::Routine MomentBooster::Offer(std::function<void()> fire)
{
    // The time is tested before it is advanced, so the last check may come after the limit. With a
    // window of 1 s and frames of 0.4 s, presses are checked at 0.4, 0.8 and 1.2.
    for (float elapsed = 0; elapsed <= m_OnDriftOutTouchDelay;)
    {
        if (m_Car.m_Progress.m_OnJumpTarget)
        {
            TellButtons(HideAllButtons);
            co_return;
        }
        if (m_Car.IsVehicleLocal())
            TellButtons(ShowMomentButton);
        elapsed += m_Car.m_Motion.m_UpdateDelta;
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
    // The kind only selects the values. Both variants are requested as BOOST::FLY at level 1.
    const FlyBooster& booster = kind == BOOST::FLYTOROAD ? m_FlyToRoadBooster : m_FlyBooster;
    SpeedUpParameter request;
    request.BoostType = BOOST::FLY;
    request.InIncreaseMPSSpeed = booster.speed * KilometresPerHour;
    request.InIncreaseMPSAccel = booster.accel * KilometresPerHour;
    request.InDuration = booster.duration;
    request.InBoostLevel = 1;
    m_Car.m_Boosts.CoroutineSpeedUp(request);
    m_Car.m_Drift.m_ElapsedDriftControlTime = 0;
    m_Car.m_Drive.m_CurrentSteer = 0;
    co_return;
}

void MomentBooster::Close()
{
    // During an offer this holds the seconds elapsed, so -1 means that none is open.
    m_OnMomentDriftActionTime = -1;
    // A press left standing would fire the next offer in its first frame.
    m_OnBoostDriftOut = false;
    if (m_Car.IsVehicleLocal())
        TellButtons(HideMomentButton);
}

void MomentBooster::Stop_CoroutineDriftOutDelay()
{
    // A stopped routine doesn't reach its own Close, so the state is reset here.
    Close();
    m_Car.Stop(&MomentBooster::CoroutineDriftOutDelay);
    m_Car.Stop(&MomentBooster::CoroutineDriftOutDelayFly);
}

void MomentBooster::Stop_CoroutineDriftOutDelayFly()
{
    // Both kinds of offer share the same button and flags, so they are withdrawn together.
    Stop_CoroutineDriftOutDelay();
}

void MomentBooster::Stop_AllDriftOutDelay()
{
    Stop_CoroutineDriftOutDelay();
    // Also stops the drift's own routine, which isn't part of this class.
    m_Car.Stop(&Drift::CoroutineDriftOut);
}
}    // namespace game
