/*
 * Detects when the car drives in the space behind another one and rewards it after a while.
 * UpdateSlipStreamBase runs the states: m_InSlipStreamSpace while the time behind a car is
 * counted, then m_OnSlipStreamActive for a fixed time. Entering, activating and leaving each raise
 * an event, and the local player also hears sounds. All times are compared with the real-time
 * clock.
 */
#include "game/vehicle/speed/SlipStreaming.h"

#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/vehicle/CarEvents.h"
#include "game/vehicle/YxVehicleBase.h"
#include "game/vehicle/tuning/PartsFunc.h"

namespace game
{
DESCRIBE(SlipStreaming, m_OnOptionSlipSteam, m_PassiveValueSlipStreamDurationRatio)

void SlipStreaming::InitMastery()
{
    // Starts from the base duration, so repeated calls don't add up bonuses.
    m_SlipStreamDurationMastery = m_Car.m_Performance.SetSpeedPartsProperty(
        PARTS_FUNC::SLIPSTREAM_MASTER, m_SlipStreamDuration);
}

void SlipStreaming::UpdateSlipStreamBase()
{
    const float now = YxGameGlobals::GetRealTime();
    if (!m_Car.m_Drive->m_OnDriving)
    {
        Leave();
        if (std::exchange(m_OnSlipStreamActive, false))
            Notify(YxVehicleEvent::Type::SLIP_STREAM_OFF);
        m_SlipStreamTarget = nullptr;
        m_SlipStreamInTime = now;
        return;
    }

    // While the slipstream is active, the car doesn't look for another one. Afterwards, its time
    // behind a car starts again from zero.
    const bool wasInSlipstream = m_InSlipStreamSpace;
    const bool isFast = m_Car.m_Drive->m_CurrentSpeedPerHour > m_SlipStreamActiveSpeedCondition;
    // While active, the target stays as it was, and losing it doesn't end the slipstream: only the
    // timer or the end of driving does.
    if (!m_OnSlipStreamActive)
        m_SlipStreamTarget = isFast ? FindCarAhead() : nullptr;
    const bool isInSlipstream = !m_OnSlipStreamActive && m_SlipStreamTarget;
    if (!isInSlipstream)
        Leave();
    else if (!wasInSlipstream)
    {
        m_InSlipStreamSpace = true;
        // Set only on entry, so changing from one car ahead to another keeps the time counted so
        // far. A single update without a car ahead restarts it.
        m_SlipStreamInTime = now;
        Notify(YxVehicleEvent::Type::SLIP_STREAM_EFFECT_ON);
        if (m_Car.IsVehicleLocal())
            YxGameGlobals::Sound().PlaySoundFxLoop(SOUND_FX::SLIPSTREAM_AREA);
    }

    // With the default values, a car that enters at 10 s activates just after 12 s and ends just
    // after 15 s. The next update after activation calls Leave(), which ends the entry effect.
    if (isInSlipstream && now - m_SlipStreamInTime > m_SlipStreamActiveTimeCondition)
        Activate(now);
    else if (m_OnSlipStreamActive && now - m_SlipStreamStartTime > m_SlipStreamDurationMastery)
    {
        m_SlipStreamTarget = nullptr;
        m_OnSlipStreamActive = false;
        Notify(YxVehicleEvent::Type::SLIP_STREAM_OFF);
        if (m_Car.IsVehicleLocal() && m_PassiveValueSlipStreamDurationRatio > 1)
            SlipStreamMessage.Send();
    }
}

YxVehicleBase* SlipStreaming::FindCarAhead() const
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    if (!master)
        return nullptr;
    const glm::vec3 forward = m_Car.Object().ForwardDirection();
    // Returns the first match in the list, which isn't necessarily the nearest car. The directions
    // must differ by less than 90 degrees, so oncoming cars don't count.
    for (const engine::Handle<YxVehicleBase>& other : master->Vehicles())
        if (other && other.Get() != &m_Car &&
            glm::dot(forward, other->Object().ForwardDirection()) > 0 &&
            other->m_SlipStream.IsInSlipStreamCondition(m_Car.BodyPosition()))
            return other.Get();
    return nullptr;
}

bool SlipStreaming::IsInSlipStreamCondition(const glm::vec3& position) const
{
    // Behind the car, local z is negative. A point 2 m to the side and 12 m behind, (2, 0, -12),
    // is inside; (2, 0, -21) is too far back.
    const glm::vec3 local = m_Car.Object().PointToLocal(position);
    return local.z <= 0 && local.z >= -m_SlipStreamSpaceCondition.z &&
           std::abs(local.x) <= m_SlipStreamSpaceCondition.x &&
           std::abs(local.y) <= m_SlipStreamSpaceCondition.y &&
           m_Car.m_Drive->m_CurrentSpeedPerHour >= m_SlipStreamActiveSpeedCondition;
}

void SlipStreaming::Activate(float now)
{
    m_OnSlipStreamActive = true;
    m_SlipStreamStartTime = now;
    Notify(YxVehicleEvent::Type::SLIP_STREAM_ON);
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    if (master && master->NeedDriftSystem())
        m_Car.m_DriftGauge.PlusDriftGauge(m_SlipStreamGaugeCompensation_Speed);
    m_Car.m_DriftGauge.CalcDriftGaugeLevel(false, false);
    if (m_Car.m_SkillVariables.m_fFastStreamRatio > 0)
        m_Car.m_Performance.AddToSkillDialogList(PARTS_FUNC::FAST_STREAM_PASSIVE);
    // Names the skill only if it really extended the duration; the margin absorbs rounding.
    if (m_SlipStreamDurationMastery - m_SlipStreamDuration > 0.01f)
        m_Car.m_Performance.AddToSkillDialogList(PARTS_FUNC::SLIPSTREAM_MASTER);
    if (m_Car.IsVehicleLocal())
    {
        YxGameGlobals::Sound().PlaySoundFx(SOUND_FX::SLIPSTREAM_GET);
        YxGameGlobals::Sound().PlaySoundFx(SOUND_FX::GAUGE_GET);
    }
}

void SlipStreaming::Leave()
{
    // Leave() runs in every update outside a slipstream, so the exchange makes sure that the event
    // is sent once.
    if (std::exchange(m_InSlipStreamSpace, false))
        Notify(YxVehicleEvent::Type::SLIP_STREAM_EFFECT_OFF);
    if (m_Car.IsVehicleLocal())
        YxGameGlobals::Sound().StopSoundFx(SOUND_FX::SLIPSTREAM_AREA);
}

void SlipStreaming::Notify(YxVehicleEvent::Type type)
{
    if (m_Car.IsLocalSimulate())
        m_Car.Notify(type);
}
}    // namespace game
