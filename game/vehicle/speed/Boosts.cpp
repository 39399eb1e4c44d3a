#include "game/vehicle/speed/Boosts.h"

#include "engine/object/World.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/YxEventManager.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(Boosts, CommandSpeedUp, CommandSpeedUpStart, CommandSpeedUpDash, CommandSpeedUpFlyDash,
         CommandSpeedUpZone, CommandSpeedUpLastSpurt)

namespace
{
constexpr float c_fLimitMaxSpeed = 111;    // m/s

float Limited(float gain)
{
    return engine::Clamp(gain, -c_fLimitMaxSpeed, c_fLimitMaxSpeed);
}

// The listed types of a family begin behind these; level 0 stands on them.
constexpr int ZoneTypes = 1;
constexpr int DashTypes = 4;
constexpr int GaugeTypes = 9;

eBoostType TypeOf(int family, int level)
{
    return static_cast<eBoostType>(family + level);
}
}    // namespace

// --- gains ---

void Boosts::AddDicMaxSpeed(eAddSpeedID id, float speed)
{
    AddDicMaxSpeedMPS(id, speed * KilometresPerHour);
}
void Boosts::AddDicAccel(eAddSpeedID id, float accel)
{
    AddDicAccelMPS(id, accel * KilometresPerHour);
}

void Boosts::AddDicMaxSpeedMPS(eAddSpeedID id, float speed)
{
    m_DicAddMaxSpeed[id] = Limited(speed);
    SumGains();
}

void Boosts::AddDicAccelMPS(eAddSpeedID id, float accel)
{
    m_DicAddAccel[id] = Limited(accel);
    SumGains();
}

void Boosts::RemoveDicMaxSpeed(eAddSpeedID id)
{
    m_DicAddMaxSpeed.erase(id);
    SumGains();
}

void Boosts::RemoveDicAccel(eAddSpeedID id)
{
    m_DicAddAccel.erase(id);
    SumGains();
}

void Boosts::SumGains()
{
    m_CurrentMaxSpeedIncrease = 0;
    for (const auto& [id, speed] : m_DicAddMaxSpeed)
        m_CurrentMaxSpeedIncrease += speed;
    m_AddAccelVal = 0;
    for (const auto& [id, accel] : m_DicAddAccel)
        m_AddAccelVal += accel;
}

void Boosts::SpeedUp(float metresPerSecond)
{
    const float most = m_Car.m_Drive.m_CurrentMaxSpeedPerSecond;
    glm::vec3 velocity = m_Car.Velocity() + m_Car.Object().ForwardDirection() * metresPerSecond;
    if (m_Car.m_Motion.m_fVelocityMag > most)
        velocity = engine::Normalise(velocity) * most;
    m_Car.SetVelocity(velocity);
}

// --- speed-ups ---

void Boosts::CoroutineSpeedUp(const SpeedUpParameter& request)
{
    m_OnBoostState = true;
    m_HashBooster.insert(BOOST::ON);
    switch (request.BoostType)
    {
    case BOOST::ZONE:
        CancelSpeedUpZone();
        ReMoveZoneBoostType();
        m_HashBooster.insert(BOOST::ZONE);
        List(TypeOf(ZoneTypes, request.InBoostLevel));
        m_Car.Start(&Boosts::CommandSpeedUpZone, request);
        break;
    case BOOST::INSTANT:
    case BOOST::GAUGE:
        ReMoveGaugeBoostType();
        List(TypeOf(GaugeTypes, request.InBoostLevel));
        if (request.InBoostLevel == 3 && m_Car.IsVehicleLocal())
            YxGameGlobals::Camera().Start3rdBoostCameraAction();
        CancelSpeedUp();
        m_HashBooster.insert({BOOST::GAUGE, BOOST::INSTANT});
        m_Car.Start(&Boosts::CommandSpeedUp, request);
        break;
    case BOOST::START:
        CancelSpeedUp();
        m_HashBooster.insert({BOOST::START, BOOST::INSTANT});
        m_boost_type_list.push_back(eBoostType::START);
        m_Car.Start(&Boosts::CommandSpeedUpStart, request);
        break;
    case BOOST::DRIFT:
        CancelSpeedUpDash();
        ReMoveDashBoostType();
        m_HashBooster.insert(BOOST::DRIFT);
        List(TypeOf(DashTypes, request.InBoostLevel));
        m_Car.Start(&Boosts::CommandSpeedUpDash, request);
        break;
    case BOOST::FLY:
        CancelSpeedUpFlyDash();
        m_HashBooster.insert(BOOST::FLY);
        List(eBoostType::DRIFT_1);
        m_Car.Start(&Boosts::CommandSpeedUpFlyDash, request);
        break;
    case BOOST::ON:
    case BOOST::FLYTOROAD:
        break;
    }
}

// From the gauge, from portals and from items.
engine::Routine Boosts::CommandSpeedUp(SpeedUpParameter request)
{
    if (m_Car.m_Progress.m_OnJumpTarget)
        co_return;
    const int turn = ++m_BoosterTurn;
    int level = request.BoostType == BOOST::INSTANT ? m_Car.m_Drift.m_DriftDashBoostLevel
                                                    : m_Car.m_DriftGauge.m_DriftGaugeAcitvatLevel;
    if (request.InBoostLevel >= 1)
        level = request.InBoostLevel;
    if (request.InBoostLevel >= 3 && m_Car.IsVehicleLocal())
    {
        const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
        if (master &&
            (master->IsGameMode(eGameMode::SPEED) || master->IsGameMode(eGameMode::TIMEATTACK)))
            YxGameGlobals::Hud().SetActive3rdBoostEffect(true);
        YxGameGlobals::Camera().ActiveShakeBoost3(true);
        YxGameGlobals::Camera().ShowBoost3Effect(true);
    }
    Announce(YxVehicleEvent::Type::BOOST_ON, level, request.BoostType);
    if (!m_Car.IsMulti_Remote())
    {
        if (m_Car.IsVehicleLocal() && request.BoostType == BOOST::GAUGE)
            YxEventManager::Init().Broadcast("EVENT_UI_TURBO_MESSAGE");
        PlaySound(request.BoostType);
        AddGain(eAddSpeedID::Booster, request);
    }
    co_await Hold(request.InDuration);
    EndBooster(request, level, turn);
}

engine::Routine Boosts::CommandSpeedUpStart(SpeedUpParameter request)
{
    if (m_Car.m_Progress.m_OnJumpTarget)
        co_return;
    const int turn = ++m_BoosterTurn;
    Announce(YxVehicleEvent::Type::BOOST_ON, request.InBoostLevel, request.BoostType);
    if (!m_Car.IsMulti_Remote())
    {
        PlaySound(request.BoostType);
        AddGain(eAddSpeedID::Booster, request);
    }
    co_await Hold(request.InDuration);
    EndBooster(request, request.InBoostLevel, turn);
}

// At the end of a drift.
engine::Routine Boosts::CommandSpeedUpDash(SpeedUpParameter request)
{
    if (m_Car.m_Progress.m_OnJumpTarget)
        co_return;
    const int level = request.InBoostLevel >= 1 ? request.InBoostLevel
                                                : m_Car.m_DriftGauge.m_DriftGaugeAcitvatLevel;
    AddGain(eAddSpeedID::BoosterDash, request);
    Announce(level == 4 ? YxVehicleEvent::Type::TRIGGER_KESTO : YxVehicleEvent::Type::BOOST_ON,
             level, request.BoostType);
    if (!m_Car.IsMulti_Remote())
        PlaySound(request.BoostType);
    co_await Hold(request.InDuration);
    End(request, level, &Boosts::CancelSpeedUpDash);
}

// In the air, or on the landing. Those who watch are told of a drift boost.
engine::Routine Boosts::CommandSpeedUpFlyDash(SpeedUpParameter request)
{
    if (m_Car.m_Progress.m_OnJumpTarget)
        co_return;
    const int level = std::max(1, request.InBoostLevel);
    AddGain(eAddSpeedID::BoosterFlyDash, request);
    Announce(YxVehicleEvent::Type::BOOST_ON, level, BOOST::DRIFT);
    if (!m_Car.IsMulti_Remote())
        PlaySound(request.BoostType);
    co_await Hold(request.InDuration);
    End(request, level, &Boosts::CancelSpeedUpFlyDash);
}

// From speed pads.
engine::Routine Boosts::CommandSpeedUpZone(SpeedUpParameter request)
{
    if (m_Car.m_Progress.m_OnJumpTarget)
        co_return;
    Announce(YxVehicleEvent::Type::BOOST_ON, std::max(0, request.InBoostLevel), request.BoostType);
    if (!m_Car.IsMulti_Remote())
    {
        PlaySound(request.BoostType);
        AddGain(eAddSpeedID::BoosterZone, request);
    }
    co_await Hold(request.InDuration);
    End(request, request.InBoostLevel, &Boosts::CancelSpeedUpZone);
}

engine::Routine Boosts::CommandSpeedUpLastSpurt(SpeedUpParameter request)
{
    constexpr float Delay = 0.75f;
    constexpr float Duration = 3;
    if (m_Car.m_Progress.m_OnJumpTarget)
        co_return;
    co_await engine::Seconds(Delay);
    const int turn = ++m_BoosterTurn;
    Announce(YxVehicleEvent::Type::BOOST_ON, 3, BOOST::GAUGE);
    if (m_Car.IsMulti_Remote())
        co_await engine::Seconds(Duration);
    else
    {
        if (m_Car.IsVehicleLocal())
            YxGameGlobals::Sound().PlaySoundFx(SOUND_FX::BOOSTER);
        AddGain(eAddSpeedID::Booster, request);
        const auto raceIsOver = []
        {
            const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
            return !master || !master->IsGameState(GameState::ON_GAME);
        };
        if (!raceIsOver())
            co_await engine::Until(raceIsOver, Duration);
    }
    EndBooster(request, request.InBoostLevel, turn);
}

void Boosts::ActiveGreenBooster()
{
    CoroutineSpeedUp(Booster{20, 70, 2.6f}.Request(BOOST::GAUGE, 1));
    m_Car.Notify(YxVehicleEvent::Type::BOOST_START);
}

void Boosts::Announce(YxVehicleEvent::Type event, int level, BOOST kind)
{
    m_Car.Notify(event, {level, kind});
}

void Boosts::PlaySound(BOOST kind)
{
    if (!m_Car.IsVehicleLocal())
        return;
    SOUND_FX sound = kind == BOOST::INSTANT ? SOUND_FX::BOOSTER_SHORT
                     : kind == BOOST::START ? SOUND_FX::BOOSTER_START
                                            : SOUND_FX::BOOSTER;
    if (kind == BOOST::INSTANT || kind == BOOST::GAUGE)
    {
        if (m_Car.m_Effects.m_OnSkillEffectDaegyoBoost)
            sound = SOUND_FX::DAEGYO_BOOSTER_USE;
        if (std::exchange(m_Car.m_Effects.m_OnSkillEffectsogoySpeedup, false))
            sound = SOUND_FX::SOGYO_INCRESE_UP;
    }
    YxGameGlobals::Sound().PlaySoundFx(sound);
}

void Boosts::AddGain(eAddSpeedID id, const SpeedUpParameter& request)
{
    AddDicAccelMPS(id, request.InIncreaseMPSAccel);
    AddDicMaxSpeedMPS(id, request.InIncreaseMPSSpeed);
}

// Holds at least a frame, but for a time below 0.
engine::Routine Boosts::Hold(float seconds)
{
    for (float elapsed = 0; elapsed <= seconds; elapsed += engine::World::Get().Time().FrameTime())
        co_await engine::NextFrame();
}

// --- their ends ---

void Boosts::End(const SpeedUpParameter& request, int level, void (Boosts::*cancel)())
{
    (this->*cancel)();
    RemoveBoostType(request);
    SetCancelSpeedUp(request.BoostType, level);
}

// A later boost that shares the gain keeps it, with its routine.
void Boosts::EndBooster(const SpeedUpParameter& request, int level, int turn)
{
    if (turn == m_BoosterTurn)
        CancelSpeedUp();
    else if (request.BoostType == BOOST::START)
        m_HashBooster.erase(BOOST::START);
    RemoveBoostType(request);
    SetCancelSpeedUp(request.BoostType, level);
}

void Boosts::CancelFamily(std::string_view routine, std::initializer_list<BOOST> kinds,
                          eAddSpeedID id)
{
    m_Car.Stop(routine);
    for (const BOOST kind : kinds)
        m_HashBooster.erase(kind);
    if (m_Car.IsMulti_Remote())
        return;
    RemoveDicAccel(id);
    RemoveDicMaxSpeed(id);
    if (m_Car.IsVehicleLocal() && id != eAddSpeedID::BoosterFlyDash)
        YxGameGlobals::Hud().SetNitroBooster(true);
}

void Boosts::CancelSpeedUp()
{
    m_Car.Stop(&GaugeBooster::CoroutineStartBooster);
    if (m_Car.IsVehicleLocal() && !HasBoostType(eBoostType::GAUGE_3))
    {
        YxGameGlobals::Camera().ActiveShakeBoost3(false);
        YxGameGlobals::Camera().ShowBoost3Effect(false);
    }
    CancelFamily("CommandSpeedUp", {BOOST::START, BOOST::GAUGE, BOOST::INSTANT},
                 eAddSpeedID::Booster);
    if (m_Car.IsVehicleLocal())
        YxGameGlobals::Hud().StopNitroBoost();
}

void Boosts::CancelSpeedUpDash()
{
    CancelFamily("CommandSpeedUpDash", {BOOST::DRIFT}, eAddSpeedID::BoosterDash);
}
void Boosts::CancelSpeedUpZone()
{
    CancelFamily("CommandSpeedUpZone", {BOOST::ZONE}, eAddSpeedID::BoosterZone);
}
void Boosts::CancelSpeedUpFlyDash()
{
    CancelFamily("CommandSpeedUpFlyDash", {BOOST::FLY}, eAddSpeedID::BoosterFlyDash);
}

// The list is empty before anybody hears of the end: the camera leaves its boost view only then.
void Boosts::AllCancelSpeedUp()
{
    m_boost_type_list.clear();
    m_Car.Notify(YxVehicleEvent::Type::BOOST_OFF);
    m_Car.Notify(YxVehicleEvent::Type::BOOST_EXCELLENT_OFF);
    CancelSpeedUp();
    CancelSpeedUpDash();
    CancelSpeedUpZone();
    CancelSpeedUpFlyDash();
    DelBoosterAll();
}

void Boosts::DelBoosterAll()
{
    m_OnBoostState = false;
    m_HashBooster.clear();
}

void Boosts::SetCancelSpeedUp(BOOST kind, int level)
{
    switch (kind)
    {
    case BOOST::ZONE:
    case BOOST::DRIFT:
    case BOOST::FLY:
        if (!HasBoostType(TypeOf(ZoneTypes, level)) && !HasBoostType(TypeOf(DashTypes, level)))
            m_Car.Notify(YxVehicleEvent::Type::BOOST_OFF, {level});
        break;
    case BOOST::INSTANT:
    case BOOST::GAUGE:
        m_Car.Notify(YxVehicleEvent::Type::BOOST_EXCELLENT_OFF, {level});
        break;
    case BOOST::START:
        if (!HasBoostType(eBoostType::DRIFT_1) && !HasBoostType(eBoostType::TRIGGER_1))
            m_Car.Notify(YxVehicleEvent::Type::BOOST_OFF, {level});
        break;
    case BOOST::ON:
    case BOOST::FLYTOROAD:
        break;
    }
    if (std::ranges::none_of(m_HashBooster, [](BOOST running) { return running != BOOST::ON; }))
        DelBoosterAll();
    if (m_Car.IsVehicleLocal())
        YxGameGlobals::Hud().SetNitroBooster(true);
}

// --- the list of running types ---

bool Boosts::HasBoostType(eBoostType type) const
{
    return std::ranges::find(m_boost_type_list, type) != m_boost_type_list.end();
}

void Boosts::List(eBoostType type)
{
    if (!HasBoostType(type))
        m_boost_type_list.push_back(type);
}

bool Boosts::Unlist(eBoostType type)
{
    const auto found = std::ranges::find(m_boost_type_list, type);
    if (found == m_boost_type_list.end())
        return false;
    m_boost_type_list.erase(found);
    return true;
}

void Boosts::RemoveBoostType(const SpeedUpParameter& request)
{
    switch (request.BoostType)
    {
    case BOOST::ZONE:
        Unlist(TypeOf(ZoneTypes, request.InBoostLevel));
        break;
    case BOOST::INSTANT:
    case BOOST::GAUGE:
        Unlist(TypeOf(GaugeTypes, request.InBoostLevel));
        break;
    case BOOST::START:
        Unlist(eBoostType::START);
        break;
    case BOOST::DRIFT:
    case BOOST::FLY:
        Unlist(TypeOf(DashTypes, request.InBoostLevel));
        break;
    case BOOST::ON:
    case BOOST::FLYTOROAD:
        break;
    }
}

void Boosts::ReMoveZoneBoostType()
{
    for (int level = 0; level <= 3; ++level)
        if (Unlist(TypeOf(ZoneTypes, level)) &&
            (level == 0 || !HasBoostType(TypeOf(DashTypes, level))))
            m_Car.Notify(YxVehicleEvent::Type::BOOST_OFF, {level});
}

void Boosts::ReMoveDashBoostType()
{
    for (int level = 1; level <= 3; ++level)
        if (Unlist(TypeOf(DashTypes, level)) && !HasBoostType(TypeOf(ZoneTypes, level)))
            m_Car.Notify(YxVehicleEvent::Type::BOOST_OFF, {level});
}

// The end of a level-1 boost is told as one of level 2.
void Boosts::ReMoveGaugeBoostType()
{
    for (int level = 0; level <= 3; ++level)
        if (Unlist(TypeOf(GaugeTypes, level)))
            m_Car.Notify(YxVehicleEvent::Type::BOOST_EXCELLENT_OFF, {level == 1 ? 2 : level});
}

void Boosts::ReMoveAllBoostType()
{
    ReMoveGaugeBoostType();
    ReMoveZoneBoostType();
    ReMoveDashBoostType();
}
}    // namespace game
