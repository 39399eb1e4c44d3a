/*
 * Gives cars a boost whose strength follows the pad's current level, and moves that level on in an
 * endless loop. CoroutineChange sets m_CurrentIndex once the race begins; the boosts, the panel
 * and the effect colours all read it. Speeds, accelerations and distance bonuses come from
 * s_Tuning, one table shared by all these pads: OnStart resets or adjusts it, and TuneFor replaces
 * it whole. Entering the trigger volume can earn a bonus for being behind the leader, while a
 * physical contact gives just the plain boost.
 */
#include "game/triggers/YxTriggerRandomSpeedUp.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/math/Random.h"
#include "engine/render/Material.h"
#include "engine/render/Renderer.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/HbNotificationCenter.h"
#include "game/core/motion/Speed.h"
#include "game/data/tables/tagCarPartsInfo.h"
#include "game/render/YxCullingCheck.h"
#include "game/triggers/YxTriggerSpeedUp.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxTriggerRandomSpeedUp, m_AnimationName, m_IsDirectional, m_ChangeTime, m_IsRandomChange,
         m_ArrayRandomRate, m_ArrayPanelRenderer, m_ArrayPanelTexture, m_ArrayEffectRenderer,
         m_ArrayEffectColor, m_ArrayBoostEffectIndex, m_DurationTime, m_strBoostZoneInFrame,
         CoroutineChange)

const std::array<YxTriggerRandomSpeedUp::Tuning, YxTriggerRandomSpeedUp::Levels>
    YxTriggerRandomSpeedUp::DefaultTuning{Tuning{20, 20, 50, {0.1f, 0.15f, 0.2f}},
                                          Tuning{35, 35, 80, {0.15f, 0.2f, 0.25f}},
                                          Tuning{50, 50, 120, {0.2f, 0.25f, 0.3f}}};
std::array<YxTriggerRandomSpeedUp::Tuning, YxTriggerRandomSpeedUp::Levels>
    YxTriggerRandomSpeedUp::s_Tuning = DefaultTuning;

void YxTriggerRandomSpeedUp::TuneFor(const tagCarPartsInfo& body)
{
    // Tuning is filled by position, so the table's _time value becomes the distance in metres that
    // CheckDistance compares. How long a boost lasts still comes from m_DurationTime.
    s_Tuning = {Tuning{body.f_boostzone_1tear_speed,
                       body.f_boostzone_1tear_aceel,
                       body.f_boostzone_1tear_time,
                       {body.f_boostzone_1tear_add_speed_1st_near,
                        body.f_boostzone_1tear_add_speed_1st_middle,
                        body.f_boostzone_1tear_add_speed_1st_far}},
                Tuning{body.f_boostzone_2tear_speed,
                       body.f_boostzone_2tear_aceel,
                       body.f_boostzone_2tear_time,
                       {body.f_boostzone_2tear_add_speed_1st_near,
                        body.f_boostzone_2tear_add_speed_1st_middle,
                        body.f_boostzone_2tear_add_speed_1st_far}},
                Tuning{body.f_boostzone_3tear_speed,
                       body.f_boostzone_3tear_aceel,
                       body.f_boostzone_3tear_time,
                       {body.f_boostzone_3tear_add_speed_1st_near,
                        body.f_boostzone_3tear_add_speed_1st_middle,
                        body.f_boostzone_3tear_add_speed_1st_far}}};
}

void YxTriggerRandomSpeedUp::OnCreate()
{
    m_TriggerType = TriggerType::TRIGGER_RANDOMSPEEDUP;
    // Must run before the culling check is set up below, which receives this pointer. Without a
    // clip player the pad still changes level, but shows no clips.
    if (!m_Animation)
        m_Animation = Get<engine::ClipPlayer>();
    if (engine::SceneObject* const frame = Object().FindPath(m_strBoostZoneInFrame))
        frame->Add<YxCullingCheck>().Init(m_Animation.Get());
}

void YxTriggerRandomSpeedUp::OnStart()
{
    // Once the local car exists, the table may already hold its tuning, so a pad that starts later
    // keeps the speeds it finds.
    if (!YxGameGlobals::GetVehicleLOCAL())
        s_Tuning = DefaultTuning;    // discards the tuning of an earlier race's player
    // By default, cars reach a boost's extra speed within the boost's duration. TuneFor can replace
    // this acceleration later.
    for (int level = 0; level < Levels; ++level)
        if (m_DurationTime[level] > 0)
            s_Tuning[level].accel = s_Tuning[level].speed / m_DurationTime[level];
    if (m_Animation)
        m_Animation->SetOnlyWhileSeen(false);
    Object().SetStatic(true);
    Start(&YxTriggerRandomSpeedUp::CoroutineChange);
}

// --- boosts ---

void YxTriggerRandomSpeedUp::OnTriggerEnter(engine::Collider& other)
{
    // A car whose booster zone timer is running is ignored. LockBoosterZone comes before the rush
    // check, so it is also called for a car in a rush, which then gets no boost.
    YxVehicleBase* const car = SimulatedCarOf(other);
    if (!car || car->m_GaugeBooster->m_IsBoosterZoneTimer)
        return;
    car->m_GaugeBooster.LockBoosterZone();
    if (car->IsInRush())
        return;
    const float bonus = CheckDistance(*car);
    Boost(*car, bonus);
    if (bonus > 0 && car->IsVehicleLocal())
        HbNotificationCenter::instance().PostNotification("UI_SHOW_PLUSBOOSTER", m_CurrentIndex);
    YxTrigger::OnTriggerEnter(other);
}

void YxTriggerRandomSpeedUp::OnContactBegin(const engine::Contact& contact)
{
    YxVehicleBase* const car = SimulatedCarOf(contact);
    if (!car || car->IsInRush())
        return;
    // This path doesn't look at the booster zone timer, so it ends a running zone boost itself
    // before starting the new one.
    car->m_Boosts.CancelSpeedUpZone();
    Boost(*car, 0);
    YxTrigger::OnContactBegin(contact);
}

// Returns the extra speed for a car far behind the leader. It depends on the car's distance and on
// the pad's level.
float YxTriggerRandomSpeedUp::CheckDistance(const YxVehicleBase& car) const
{
    const float behind = DistanceBehindLeader(car);
    // Tries the farthest band first, so the distances must rise from band 0 to band 2. With the
    // default tuning, a car 90 m behind a pad at index 1 misses 120 m and matches 80 m, which
    // gives 0.2 * 35 = 7 km/h extra.
    for (int band = Levels - 1; band >= 0; --band)
        if (behind >= s_Tuning[band].distance)
            return s_Tuning[band].bonusFactors[m_CurrentIndex] * s_Tuning[m_CurrentIndex].speed;
    return 0;
}

void YxTriggerRandomSpeedUp::Boost(YxVehicleBase& car, float bonus) const
{
    // The bonus is in km/h and is added before the conversion: 35 + 7 = 42 km/h is about 11.7 m/s.
    // The acceleration isn't raised with it.
    const Tuning& tuning = s_Tuning[m_CurrentIndex];
    SpeedUpParameter request;
    request.BoostType = BOOST::ZONE;
    request.InIncreaseMPSSpeed = KMHToMPS(tuning.speed + bonus);
    request.InIncreaseMPSAccel = KMHToMPS(tuning.accel);
    request.InDuration = m_DurationTime[m_CurrentIndex];
    request.InDirection = m_IsDirectional ? Object().ForwardDirection() : glm::vec3(0);
    // The list comes from the scene and may be shorter than the number of levels; a level without
    // an entry uses boost level 1.
    request.InBoostLevel = m_CurrentIndex < std::ssize(m_ArrayBoostEffectIndex)
                               ? m_ArrayBoostEffectIndex[m_CurrentIndex]
                               : 1;
    car.m_Boosts.CoroutineSpeedUp(request);
}

// --- levels ---

engine::Routine YxTriggerRandomSpeedUp::CoroutineChange()
{
    const auto raceBegins = []
    {
        // Looked up again on each check, because the game master may not exist yet when the pad
        // starts. Until it does, the race counts as not begun.
        const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
        return master && master->GetGameState() >= GameState::START_COUNT;
    };
    co_await engine::Until(raceBegins);
    const auto length = [this](int clip)
    { return m_Animation ? m_Animation->Length(m_AnimationName[clip]) : 0; };
    const auto show = [this](int clip)
    {
        if (m_Animation)
            m_Animation->CrossFade(m_AnimationName[clip], 0);
    };

    // Extend the idle time so that the idle clip plays complete loops.
    float idle = m_ChangeTime - length(0) - length(2);
    // For example, 5 s per level with start and end clips of 0.5 s leaves 4 s. An idle clip of 1.5
    // s has a remainder of 1 s, so 0.5 s is added and the clip plays three full loops. The length
    // check keeps fmod from dividing by zero.
    if (const float remainder = length(1) > 0 ? std::fmod(idle, length(1)) : 0; remainder != 0)
        idle += length(1) - remainder;
    while (true)
    {
        // The panel changes only here, at the start of a pass. Empty renderer handles and levels
        // without a texture are skipped.
        for (const auto& panel : m_ArrayPanelRenderer)
            if (const auto material = panel ? panel->OwnMaterial() : nullptr;
                material && size_t(m_CurrentIndex) < m_ArrayPanelTexture.size())
                material->SetTexture("_MainTex", m_ArrayPanelTexture[m_CurrentIndex]);
        ShowColour();
        show(0);
        co_await engine::Seconds(length(0));
        show(1);
        co_await engine::Seconds(idle);
        // From here on cars get the new level's boost, and the effects take its colour. The panel
        // keeps the old texture until the end clip has played.
        m_CurrentIndex = GetNextIndex();
        ShowColour();
        show(2);
        // The extra 0.1 s lets the end clip finish before the start clip cuts in without a fade.
        // It also makes a pass longer than m_ChangeTime: 0.5 + 4.5 + 0.6 = 5.6 s in the example
        // above.
        co_await engine::Seconds(length(2) + 0.1f);
    }
}

void YxTriggerRandomSpeedUp::ShowColour()
{
    // A level without a colour leaves the effects in the colour they had.
    if (size_t(m_CurrentIndex) >= m_ArrayEffectColor.size())
        return;
    for (const auto& effect : m_ArrayEffectRenderer)
        if (const auto material = effect ? effect->OwnMaterial() : nullptr)
            material->SetColour("_TintColor", m_ArrayEffectColor[m_CurrentIndex]);
}

int YxTriggerRandomSpeedUp::GetNextIndex() const
{
    engine::Random& random = engine::Random::Shared();
    // In fixed order the levels run 0, 1, 2 and back to 0. A random choice may pick the current
    // level again.
    if (!m_IsRandomChange)
        return (m_CurrentIndex + 1) % Levels;
    if (m_ArrayRandomRate.empty())
        return random.Range(0, Levels - 1);
    const int draw = random.Range(0, 99);
    // Entries beyond the third are ignored. The last level is never compared with the draw but
    // takes whatever is left, so rates that add up to less than 100 still give a valid level. With
    // rates 50, 30 and 20, a draw of 65 passes 50, stops at 80 and returns level 1.
    const int last = std::min(Levels, static_cast<int>(m_ArrayRandomRate.size())) - 1;
    int sum = 0;
    for (int level = 0; level < last; ++level)
        if ((sum += m_ArrayRandomRate[level]) > draw)
            return level;
    return last;
}
}    // namespace game
