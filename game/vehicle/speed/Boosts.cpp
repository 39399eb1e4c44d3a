/*
 * Keeps a car's active boosts and turns them into one top-speed gain and one acceleration gain. A
 * request passes through CoroutineSpeedUp or StartSpeedUp, which drop an earlier boost of the same
 * source and start a routine. The routine registers its boost with Begin, announces it, waits for
 * its duration and hands its id to Finish. The published kinds, types and gains are rebuilt from
 * m_ActiveBoosts by UpdateState, which therefore has to run after a change to that list and before
 * listeners are told.
 */
#include "game/vehicle/speed/Boosts.h"

#include "engine/object/World.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/motion/Speed.h"
#include "game/vehicle/CarEvents.h"
#include "game/vehicle/YxVehicleBase.h"
#include "game/vehicle/items/ItemValues.h"

namespace game
{
DESCRIBE(Boosts, CommandSpeedUp, CommandSpeedUpStart, CommandSpeedUpDash, CommandSpeedUpFlyDash,
         CommandSpeedUpZone, CommandSpeedUpLastSpurt)

namespace
{
// Limits a single entry, not the total: two entries of 80 m/s each pass unchanged and add up to
// 160. Negative gains are allowed down to the same limit, so an entry can also slow the car.
float ClampGain(float gain)
{
    return engine::Clamp(gain, -Boosts::c_fLimitMaxSpeed, Boosts::c_fLimitMaxSpeed);
}

// A boost's eBoostType is the constant of its family plus its level.
constexpr int ZoneTypeBase = 1;
constexpr int DashTypeBase = 4;
// The families stay apart only while zone levels are 0 to 3 and drift levels 1 to 5: zone 3 gives
// 4, drift 1 gives 5, drift 5 gives 9 and gauge 1 gives 10. A higher level would run into the next
// family.
constexpr int GaugeTypeBase = 9;

eBoostType TypeOf(int family, int level)
{
    return static_cast<eBoostType>(family + level);
}

// Returns the type under which m_boost_type_list lists a boost. Flight boosts are listed as
// DRIFT_1, and level-0 speed pad boosts as START.
eBoostType TypeOf(const SpeedUpParameter& request)
{
    switch (request.BoostType)
    {
    case BOOST::ZONE:
        return TypeOf(ZoneTypeBase, request.InBoostLevel);
    case BOOST::INSTANT:
    case BOOST::GAUGE:
        return TypeOf(GaugeTypeBase, request.InBoostLevel);
    case BOOST::START:
        return eBoostType::START;
    case BOOST::DRIFT:
        return TypeOf(DashTypeBase, request.InBoostLevel);
    case BOOST::FLY:
        return eBoostType::DRIFT_1;
    case BOOST::ON:
    case BOOST::FLYTOROAD:
        break;
    }
    return eBoostType::NONE;
}

// Returns GAUGE for INSTANT boosts. UpdateState adds the INSTANT flag itself.
BOOST KindOf(const SpeedUpParameter& request)
{
    return request.BoostType == BOOST::INSTANT ? BOOST::GAUGE : request.BoostType;
}

// Levels other than 2 and 3 share flame 1, so a level-4 drift boost and a level-0 speed pad count
// as the same flame in EndFlame.
int FlameLevelOf(int level)
{
    return level == 2 || level == 3 ? level : 1;
}
}    // namespace

// --- gains ---

void Boosts::AddDicMaxSpeed(eAddSpeedID id, float kilometresPerHour)
{
    // The clamp comes after the conversion, so a gain is cut at 111 m/s, which is about 400 km/h.
    AddDicMaxSpeedMPS(id, KMHToMPS(kilometresPerHour));
}

void Boosts::AddDicAccel(eAddSpeedID id, float kilometresPerHourPerSecond)
{
    AddDicAccelMPS(id, KMHToMPS(kilometresPerHourPerSecond));
}

// Sets the gain of an id and doesn't add to it: 5 followed by 8 under one id leaves 8. The four
// booster ids belong to UpdateState, which erases them at each rebuild, so a gain stored here
// under one of them doesn't last.
void Boosts::AddDicMaxSpeedMPS(eAddSpeedID id, float metresPerSecond)
{
    m_DicAddMaxSpeed[id] = ClampGain(metresPerSecond);
    SumGains();
}

void Boosts::AddDicAccelMPS(eAddSpeedID id, float metresPerSecondPerSecond)
{
    m_DicAddAccel[id] = ClampGain(metresPerSecondPerSecond);
    SumGains();
}

// Erasing an id that has no entry does nothing, so callers needn't check first.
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

// Adds up from zero instead of adjusting the old totals, so rounding errors can't build up as
// gains come and go. It has to follow each change to the two maps.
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
    const float maxSpeed = m_Car.m_Drive->m_CurrentMaxSpeedPerSecond;
    // The push is added as a vector, so while the car slides sideways it also turns the direction
    // of travel toward the car's nose.
    glm::vec3 velocity = m_Car.Velocity() + m_Car.Object().ForwardDirection() * metresPerSecond;
    if (m_Car.m_Motion->m_fVelocityMag > maxSpeed)
        velocity = engine::Normalise(velocity) * maxSpeed;
    m_Car.SetVelocity(velocity);
}

// --- speed-ups ---

void Boosts::CoroutineSpeedUp(const SpeedUpParameter& request)
{
    // The old boost of the source is removed before the new routine starts, so its end event
    // reaches listeners before the new BOOST_ON.
    switch (request.BoostType)
    {
    case BOOST::ZONE:
        ReMoveZoneBoostType();
        m_Car.Start(&Boosts::CommandSpeedUpZone, request);
        break;
    // Instant and gauge boosts share one source and one routine, so each replaces the other.
    case BOOST::INSTANT:
    case BOOST::GAUGE:
        ReMoveGaugeBoostType();
        m_Car.Start(&Boosts::CommandSpeedUp, request);
        break;
    case BOOST::START:
        ReMoveGaugeBoostType();
        m_Car.Start(&Boosts::CommandSpeedUpStart, request);
        break;
    case BOOST::DRIFT:
        ReMoveDashBoostType();
        m_Car.Start(&Boosts::CommandSpeedUpDash, request);
        break;
    case BOOST::FLY:    // sends no BOOST_OFF event, so the flame continues
        RemoveSilently(Source::FlyDash);
        m_Car.Start(&Boosts::CommandSpeedUpFlyDash, request);
        break;
    case BOOST::ON:
    case BOOST::FLYTOROAD:
        break;
    }
    // Runs after the switch, when the new boost is already listed. Going from one level-3 gauge
    // boost to another thus keeps the camera effects on, while going from level 3 to level 1 ends
    // them.
    StopUnusedCameraEffects();
}

void Boosts::StartSpeedUp(const SpeedUpParameter& request)
{
    const bool isZone = request.BoostType == BOOST::ZONE;
    // Every kind other than ZONE runs as a gauge boost here, so it replaces the active gauge
    // boost. RemoveSilently sends no end event for the old one.
    RemoveSilently(isZone ? Source::Zone : Source::Gauge);
    // Begin numbers boosts by counting up, so the new id is known in advance. The lookup relies on
    // Start running the routine up to its first wait. It goes by id because a listener of BOOST_ON
    // may already have added another boost, and it finds nothing if the routine gave up because of
    // m_OnJumpTarget.
    const int id = m_LastBoostId + 1;
    m_Car.Start(isZone ? &Boosts::CommandSpeedUpZone : &Boosts::CommandSpeedUp, request);
    if (const auto activeBoost = std::ranges::find(m_ActiveBoosts, id, &ActiveBoost::id);
        activeBoost != m_ActiveBoosts.end())
        activeBoost->isListed = false;
    // Begin has already listed the boost, so a second rebuild is needed to take it out of the
    // published kinds and types.
    UpdateState();
}

// Runs boosts from the gauge, portals, items and skills.
engine::Routine Boosts::CommandSpeedUp(SpeedUpParameter request)
{
    if (m_Car.m_Progress->m_OnJumpTarget)    // no boost for a car that is carried through the air
        co_return;
    // The car's own level is only a fallback. With an active gauge level of 2, a request of level
    // 0 runs at level 2, and a request of level 3 runs at level 3.
    int level = request.BoostType == BOOST::INSTANT ? m_Car.m_Drift->m_DriftDashBoostLevel
                                                    : m_Car.m_DriftGauge->m_DriftGaugeAcitvatLevel;
    if (request.InBoostLevel >= 1)
        level = request.InBoostLevel;
    const int activeBoost = Begin(Source::Gauge, request, level);
    // Tests the level in the request, as TypeOf does, and not the fallback level.
    if (request.InBoostLevel >= 3 && m_Car.IsVehicleLocal())
    {
        const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
        if (master &&
            (master->IsGameMode(eGameMode::SPEED) || master->IsGameMode(eGameMode::TIMEATTACK)))
            YxGameGlobals::Hud().SetActive3rdBoostEffect(true);
        YxGameGlobals::Camera().ActiveShakeBoost3(true);
        YxGameGlobals::Camera().ShowBoost3Effect(true);
        if (request.InBoostLevel == 3)
            YxGameGlobals::Camera().Start3rdBoostCameraAction();
    }
    Announce(YxVehicleEvent::Type::BOOST_ON, level, request.BoostType);
    if (m_Car.IsVehicleLocal() && request.BoostType == BOOST::GAUGE)
        TurboMessage.Send();
    PlaySound(request.BoostType);
    // If the routine is stopped during this wait, Finish is never reached. Code that stops it must
    // therefore remove the list entry too, as RemoveSilently and Cancel do.
    co_await WaitSeconds(request.InDuration);
    Finish(activeBoost);
}

// Isn't a coroutine itself but hands on the routine that RunBoost creates. The separate functions
// give each source its own address, by which StopRoutine can stop one source and leave the others
// running.
engine::Routine Boosts::CommandSpeedUpStart(SpeedUpParameter request)
{
    return RunBoost(Source::Start, request, request.InBoostLevel);
}

// Runs the boost that a drift earns.
engine::Routine Boosts::CommandSpeedUpDash(SpeedUpParameter request)
{
    const int level = request.InBoostLevel >= 1 ? request.InBoostLevel
                                                : m_Car.m_DriftGauge->m_DriftGaugeAcitvatLevel;
    return RunBoost(Source::Dash, request, level);
}

// Runs the boosts that are offered during a flight and on landing.
engine::Routine Boosts::CommandSpeedUpFlyDash(SpeedUpParameter request)
{
    // A flight boost has at least level 1 for listeners, even if the request says 0.
    return RunBoost(Source::FlyDash, request, std::max(1, request.InBoostLevel));
}

// Runs the boosts of speed pads.
engine::Routine Boosts::CommandSpeedUpZone(SpeedUpParameter request)
{
    // Level 0 is valid for speed pads, so only negative levels are raised.
    return RunBoost(Source::Zone, request, std::max(0, request.InBoostLevel));
}

// Takes the request by value, because the coroutine continues after its caller has returned and a
// reference could then dangle.
engine::Routine Boosts::RunBoost(Source source, SpeedUpParameter request, int level)
{
    if (m_Car.m_Progress->m_OnJumpTarget)
        co_return;
    const int activeBoost = Begin(source, request, level);
    const bool isLevel4Dash = source == Source::Dash && level == 4;
    // A level-4 drift boost starts with its own event but ends like the others, through EndFlame
    // with flame 1. Flight boosts are announced as DRIFT, in line with their listing as DRIFT_1.
    Announce(isLevel4Dash ? YxVehicleEvent::Type::TRIGGER_KESTO : YxVehicleEvent::Type::BOOST_ON,
             level, source == Source::FlyDash ? BOOST::DRIFT : request.BoostType);
    PlaySound(request.BoostType);
    co_await WaitSeconds(request.InDuration);
    Finish(activeBoost);
}

engine::Routine Boosts::CommandSpeedUpLastSpurt(SpeedUpParameter request)
{
    constexpr float Delay = 0.75f;
    constexpr float Duration = 3;
    if (m_Car.m_Progress->m_OnJumpTarget)
        co_return;
    // The boost is registered only after this delay, so the car gains nothing during the first
    // 0.75 seconds, and the gain ends at most 3 seconds later.
    co_await engine::Seconds(Delay);
    const int activeBoost = Begin(Source::LastSpurt, request, request.InBoostLevel);
    Announce(YxVehicleEvent::Type::BOOST_ON, 3, BOOST::GAUGE);
    if (m_Car.IsVehicleLocal())
        YxGameGlobals::Sound().PlaySoundFx(SOUND_FX::BOOSTER);
    // On a remote car the last spurt keeps its full duration whatever the local game state is. On
    // other cars it ends as soon as the game is no longer running or there is no game master.
    const auto isCutShort = [this]
    {
        const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
        return !m_Car.IsMulti_Remote() && (!master || !master->IsGameState(GameState::ON_GAME));
    };
    // The game may have ended during the delay. In that case the boost is finished without another
    // wait.
    if (!isCutShort())
        co_await engine::Until(isCutShort, Duration);
    Finish(activeBoost);
}

// Runs as a level-1 gauge boost, so it replaces an active gauge boost even of a higher level.
void Boosts::ActiveGreenBooster()
{
    const Booster nitro{NitroValues::m_SpeedUp, NitroValues::m_SpeedUpRatioPerHour,
                        NitroValues::m_SpeedUpDuration};
    CoroutineSpeedUp(nitro.Request(BOOST::GAUGE, 1));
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
        // Tested last, so this sound wins if both skill flags are set. The exchange clears the
        // flag, so it changes one sound only.
        if (std::exchange(m_Car.m_Effects.m_OnSkillEffectsogoySpeedup, false))
            sound = SOUND_FX::SOGYO_INCRESE_UP;
    }
    YxGameGlobals::Sound().PlaySoundFx(sound);
}

eAddSpeedID Boosts::KeyOf(Source source)
{
    return source == Source::Dash      ? eAddSpeedID::BoosterDash
           : source == Source::FlyDash ? eAddSpeedID::BoosterFlyDash
           : source == Source::Zone    ? eAddSpeedID::BoosterZone
                                       : eAddSpeedID::Booster;
}

// Stores the level that the routine settled on, which Finish later passes to listeners. Ids count
// up and aren't reused, so a late Finish can't end a newer boost by mistake. A last spurt isn't
// listed: it adds speed, but CheckBooster and m_OnBoostState don't reflect it.
int Boosts::Begin(Source source, const SpeedUpParameter& request, int level)
{
    m_ActiveBoosts.push_back(
        {++m_LastBoostId, source, request, level, source != Source::LastSpurt});
    UpdateState();
    return m_LastBoostId;
}

void Boosts::UpdateState()
{
    m_HashBooster.clear();
    m_boost_type_list.clear();
    // Clears only the keys that boosts use, so gains stored under other ids, such as RoadUp,
    // survive the rebuild.
    for (const eAddSpeedID key : {eAddSpeedID::Booster, eAddSpeedID::BoosterDash,
                                  eAddSpeedID::BoosterFlyDash, eAddSpeedID::BoosterZone})
    {
        m_DicAddMaxSpeed.erase(key);
        m_DicAddAccel.erase(key);
    }
    for (const ActiveBoost& activeBoost : m_ActiveBoosts)
    {
        const eAddSpeedID key = KeyOf(activeBoost.source);
        const bool isDash = key == eAddSpeedID::BoosterDash || key == eAddSpeedID::BoosterFlyDash;
        if (!m_Car.IsMulti_Remote() || isDash)    // on remote cars, only dashes add speed
        {
            // Assigns instead of adding, and the list runs from oldest to newest, so the newest
            // boost of a key wins. If a start boost of 10 m/s is joined by a last spurt of 6, the
            // gain is 6. It returns to 10 if the start boost outlasts the spurt.
            m_DicAddMaxSpeed[key] = ClampGain(activeBoost.request.InIncreaseMPSSpeed);
            m_DicAddAccel[key] = ClampGain(activeBoost.request.InIncreaseMPSAccel);
        }
        // Comes after the gains are stored, so an unlisted boost still makes the car faster.
        if (!activeBoost.isListed)
            continue;
        m_HashBooster.insert(BOOST::ON);
        m_HashBooster.insert(KindOf(activeBoost.request));
        // Start boosts share this key, so CheckBooster(BOOST::INSTANT) is also true during them.
        if (key == eAddSpeedID::Booster)
            m_HashBooster.insert(BOOST::INSTANT);
        // Different boosts can have the same type, since all flight boosts are listed as DRIFT_1.
        // The type appears once.
        if (!HasBoostType(TypeOf(activeBoost.request)))
            m_boost_type_list.push_back(TypeOf(activeBoost.request));
    }
    m_OnBoostState = m_HasRemoteBoost || !m_HashBooster.empty();
    // The maps were changed directly above, so the totals are brought up to date here, once for
    // the whole rebuild.
    SumGains();
}

// Waits at least one frame, unless `seconds` is negative.
engine::Routine Boosts::WaitSeconds(float seconds)
{
    // With 0.05 seconds and frames of 0.02, the loop waits at elapsed times 0, 0.02 and 0.04 and
    // stops at 0.06, after three frames.
    for (float elapsed = 0; elapsed <= seconds; elapsed += engine::World::Get().Time().FrameTime())
        co_await engine::NextFrame();
}

// --- ending speed-ups ---

void Boosts::Finish(int id)
{
    const auto found = std::ranges::find(m_ActiveBoosts, id, &ActiveBoost::id);
    if (found == m_ActiveBoosts.end())
        return;
    // Copied because erasing the entry invalidates the iterator, while its kind and level are
    // still needed for the event.
    const ActiveBoost activeBoost = *found;
    m_ActiveBoosts.erase(found);
    UpdateState();
    StopUnusedCameraEffects();
    SetCancelSpeedUp(activeBoost.request.BoostType, activeBoost.level);
}

// Matches entries by key and not by source. Routines of start boosts and last spurts continue
// after their entries are gone, and their own Finish then finds no id and does nothing.
void Boosts::Cancel(Source source)
{
    StopRoutine(source);
    StopUnusedCameraEffects();
    // Iterates over a copy, because listeners may start new boosts.
    for (const ActiveBoost& activeBoost : std::vector(m_ActiveBoosts))
        if (KeyOf(activeBoost.source) == KeyOf(source))
            Finish(activeBoost.id);
}

void Boosts::ReMoveZoneBoostType()
{
    // The zone boosts have already left the list here, so EndFlame looks only at boosts that
    // remain.
    for (const ActiveBoost& activeBoost : RemoveSilently(Source::Zone))
        EndFlame(FlameLevelOf(activeBoost.level));
}

void Boosts::ReMoveDashBoostType()
{
    for (const ActiveBoost& activeBoost : RemoveSilently(Source::Dash))
        EndFlame(FlameLevelOf(activeBoost.level));
}

// BOOST_EXCELLENT_OFF is sent with level 2 for boosts of level 1. This makes no difference, because
// its listeners ignore the level.
void Boosts::ReMoveGaugeBoostType()
{
    // Boosts from StartSpeedUp are unlisted, so no event is sent when they are replaced.
    for (const ActiveBoost& activeBoost : RemoveSilently(Source::Gauge))
        if (activeBoost.isListed)
            m_Car.Notify(
                YxVehicleEvent::Type::BOOST_EXCELLENT_OFF,
                {activeBoost.request.InBoostLevel == 1 ? 2 : activeBoost.request.InBoostLevel});
}

std::vector<Boosts::ActiveBoost> Boosts::RemoveSilently(Source source)
{
    StopRoutine(source);
    std::vector<ActiveBoost> ended;
    // The predicate also collects the entries it removes. This works because erase_if applies it
    // exactly once to each element.
    std::erase_if(m_ActiveBoosts,
                  [&](const ActiveBoost& activeBoost)
                  {
                      if (activeBoost.source == source)
                          ended.push_back(activeBoost);
                      return activeBoost.source == source;
                  });
    UpdateState();
    return ended;
}

// Never stops the routines of start boosts and last spurts. They run until their time is up, even
// if the boost has been removed from the list.
void Boosts::StopRoutine(Source source)
{
    m_Car.Stop(source == Source::Dash      ? &Boosts::CommandSpeedUpDash
               : source == Source::FlyDash ? &Boosts::CommandSpeedUpFlyDash
               : source == Source::Zone    ? &Boosts::CommandSpeedUpZone
                                           : &Boosts::CommandSpeedUp);
}

void Boosts::StopUnusedCameraEffects()
{
    // Reads m_boost_type_list, so UpdateState has to run first.
    if (m_Car.IsVehicleLocal() && !HasBoostType(eBoostType::GAUGE_3))
    {
        YxGameGlobals::Camera().ActiveShakeBoost3(false);
        YxGameGlobals::Camera().ShowBoost3Effect(false);
    }
}

void Boosts::CancelSpeedUp()
{
    Cancel(Source::Gauge);
}
void Boosts::CancelSpeedUpDash()
{
    Cancel(Source::Dash);
}
void Boosts::CancelSpeedUpZone()
{
    Cancel(Source::Zone);
}
void Boosts::CancelSpeedUpFlyDash()
{
    Cancel(Source::FlyDash);
}

// Removes all boosts before it notifies the listeners, because the camera leaves its boost view
// only if no boost is active.
void Boosts::AllCancelSpeedUp()
{
    for (const Source source : {Source::Gauge, Source::Dash, Source::Zone, Source::FlyDash})
        StopRoutine(source);
    DelBoosterAll();
    StopUnusedCameraEffects();
    // Both events are sent once, however many boosts were active, and even if there were none.
    m_Car.Notify(YxVehicleEvent::Type::BOOST_OFF);
    m_Car.Notify(YxVehicleEvent::Type::BOOST_EXCELLENT_OFF);
}

// Covers gauge, speed pad and drift boosts. Flight boosts, start boosts and last spurts stay
// active.
void Boosts::ReMoveAllBoostType()
{
    ReMoveGaugeBoostType();
    ReMoveZoneBoostType();
    ReMoveDashBoostType();
    StopUnusedCameraEffects();
}

// Leaves the routines running. Each later calls Finish with an id that is no longer in the list,
// which has no effect.
void Boosts::DelBoosterAll()
{
    m_ActiveBoosts.clear();
    m_HasRemoteBoost = false;
    UpdateState();
}

void Boosts::ShowBoost(bool isOn)
{
    // Rebuilds the state only if the value changes, so repeating the same value costs nothing.
    if (std::exchange(m_HasRemoteBoost, isOn) != isOn)
        UpdateState();
}

void Boosts::SetCancelSpeedUp(BOOST kind, int level)
{
    switch (kind)
    {
    case BOOST::ZONE:
    case BOOST::DRIFT:
    case BOOST::FLY:
    // Start boosts end with a flame event, although they share their speed key with gauge boosts.
    case BOOST::START:
        EndFlame(FlameLevelOf(level));
        break;
    case BOOST::INSTANT:
    case BOOST::GAUGE:
        m_Car.Notify(YxVehicleEvent::Type::BOOST_EXCELLENT_OFF, {level});
        break;
    case BOOST::ON:
    case BOOST::FLYTOROAD:
        break;
    }
}

void Boosts::EndFlame(int flame)
{
    const auto shows = [flame](const ActiveBoost& activeBoost)
    {
        // Gauge boosts and last spurts don't keep a shared flame alive. If a level-1 speed pad
        // boost ends during a level-4 drift boost, both use flame 1, so BOOST_OFF waits until the
        // drift boost ends too.
        const bool hasOwnFlame =
            activeBoost.source == Source::Gauge || activeBoost.source == Source::LastSpurt;
        return !hasOwnFlame && FlameLevelOf(activeBoost.level) == flame;
    };
    if (std::ranges::none_of(m_ActiveBoosts, shows))
        m_Car.Notify(YxVehicleEvent::Type::BOOST_OFF, {flame});
}

bool Boosts::HasBoostType(eBoostType type) const
{
    return std::ranges::find(m_boost_type_list, type) != m_boost_type_list.end();
}
}    // namespace game
