/*
 * Turns the kind of road under the car into flags, and the flags into drag, downforce and camera
 * shake. FixedUpdateCheckCurrentRoadType clears the flags, then ApplyProperties sets them again
 * and runs the effects, so a flag lasts only while the road keeps supplying it. The track segment
 * decides the properties, and the tag of the piece below is used when there is no segment. Slow
 * roads work differently: OnSlowDownAreaEffect is given a level and acts only when that level
 * changes.
 */
#include "game/vehicle/driving/Road.h"

#include "engine/math/Random.h"
#include "engine/physics/RigidBody.h"
#include "game/context/YxGameGlobals.h"
#include "game/data/YxInGameDB.h"
#include "game/track/YxTrackSystem.h"
#include "game/vehicle/YxVehicleBase.h"
#include "game/vehicle/tuning/StatValue.h"

namespace game
{
DESCRIBE(Road, CoroutineInBumpyAreaEffect)

namespace
{
constexpr float MinJumpSpeed = 30;    // m/s
}

void Road::Tune()
{
    m_CornerRoadAngle = ConstFloat("Corner_Road_Angle");
}

void Road::FixedUpdateCheckCurrentRoadType()
{
    // Leaves before the resets, so a car with m_IsRemoteSync keeps the flags it already has.
    if (m_Car.m_IsRemoteSync)
        return;
    // Both resets must come before ApplyProperties, which only ever sets area flags to true and
    // would otherwise leave those of earlier roads standing.
    ResetRoadAreaInfo();
    ResetRoadDriveInfo();
    // Only a null pointer leads to the tag. A segment with an empty list still counts, and sets no
    // flags.
    if (const std::vector<eRoadProperty>* const segmentProperties = CheckRoadProperty())
        ApplyProperties(*segmentProperties);
    else
        ApplyProperties({CheckRoadTag()});
}

void Road::ApplyProperties(const std::vector<eRoadProperty>& properties)
{
    m_RoadProperty = properties;

    EffectFlags& effects = m_Car.m_Effects;
    const bool isJump = IsContainRoadProperty(eRoadProperty::ROAD_WEAKENED_JUMP) ||
                        IsContainRoadProperty(eRoadProperty::ROAD_JUMP_FALL);
    // After a rush has ended, this flag is cleared only on a road without jumps or drops. A rush
    // that ends in the middle of a jump therefore still counts until the car has left it.
    if (!effects.m_OnItemEffectDragonRush && !isJump)
        effects.m_OnPrevPlayedDragonRush = false;

    // Weakened jumps and drops don't affect a car in a dragon rush, unless the car is already in
    // the air.
    const bool isRushing = effects.m_OnItemEffectDragonRush || effects.m_OnPrevPlayedDragonRush;
    const bool isAffected = m_Car.m_Progress.CheckFly() || !isRushing;
    for (const eRoadProperty property : m_RoadProperty)
        switch (property)
        {
        case eRoadProperty::ROAD_PHY_STICK:
        case eRoadProperty::ROAD_CYLINDER:
            m_bOnStickArea = true;
            break;
        // A car that isn't affected treats the piece as a stick area instead, which also switches
        // off OnWeakenedJumpAreaEffect.
        case eRoadProperty::ROAD_WEAKENED_JUMP:
            (isAffected ? m_bOnWeakenedJumpArea : m_bOnStickArea) = true;
            break;
        case eRoadProperty::ROAD_JUMP_FALL:
            (isAffected ? m_bOnJumpFallArea : m_bOnStickArea) = true;
            break;
        case eRoadProperty::ROAD_BUMPY:
            m_bOnBumpyArea = true;
            break;
        default:
            break;
        }

    // The drag is set back to 0 once, in the first step in which neither effect raises it. Without
    // m_HasRaisedDrag, this would overwrite the body's drag in every step on ordinary roads.
    const bool raisesDrag = OnWeakenedJumpAreaEffect() || OnJumpFallAreaEffect();
    if (!raisesDrag && std::exchange(m_HasRaisedDrag, false))
        m_Car.m_Chassis.Body().drag = 0;
    m_HasRaisedDrag = m_HasRaisedDrag || raisesDrag;
    OnBumpyAreaEffect();
}

void Road::ResetRoadAreaInfo()
{
    m_bOnWeakenedJumpArea = false;
    m_bOnJumpFallArea = false;
    m_bOnBumpyArea = false;
    m_bOnSlipArea = false;
    m_bOnStickArea = false;
    EffectFlags& effects = m_Car.m_Effects;
    effects.m_bOnLimitedMaxSpeedZone &= effects.m_bOnLimitedMaxSpeedTrigger;
    effects.m_bOnForcedMaxSpeedZone &= effects.m_bOnForcedMaxSpeedTrigger;
}

void Road::ResetRoadDriveInfo()
{
    m_bOnRoadDriftPrev = false;
    m_bOnDriftCapableArea = false;
    m_bOnForceLeftDriftArea = false;
    m_bOnForceRightDriftArea = false;
}

bool Road::IsContainRoadProperty(eRoadProperty property) const
{
    return std::ranges::find(m_RoadProperty, property) != m_RoadProperty.end();
}

// On weakened jumps, slows a fast car's rise with drag and presses it down. Returns true if it
// raised the drag.
bool Road::OnWeakenedJumpAreaEffect()
{
    if (!m_bOnWeakenedJumpArea || m_bOnJumpFallArea || m_bOnStickArea ||
        m_Car.m_Drive->m_CurrentSpeedPerSecond <= MinJumpSpeed ||
        !m_Car.m_Progress->m_OnArriveJumpTarget)
        return false;
    const glm::vec3 velocity = m_Car.Velocity();
    const glm::vec3 normal = m_Car.m_Ground->m_GroundedNormal;
    const float speed = m_Car.m_Motion->m_fVelocityMag;
    // A car that is level or falling is only pressed down. Returning false lets ApplyProperties
    // remove the drag left from the climb.
    if (velocity.y <= 0)
    {
        ApplyDownforce(speed * 0.0002f);
        return false;
    }
    // The car is rising but not moving away from the road surface, as when it drives up a slope,
    // so nothing holds it back.
    if (glm::dot(normal, velocity) <= 0)
        return false;
    // On a normal with y = 0.7 this is 0.3 * 0.01 = 0.003, so 40 m/s gives a drag of 0.12. Flatter
    // roads, with y above 0.8, all use 0.002.
    const float steepness = std::max(0.2f, 1 - normal.y) * 0.01f;
    m_Car.m_Chassis.Body().drag = steepness * speed;
    ApplyDownforce(steepness * velocity.y);
    return true;
}

bool Road::OnJumpFallAreaEffect()
{
    if (!m_bOnJumpFallArea || m_bOnWeakenedJumpArea || !m_Car.m_Ground->m_OnFlyState ||
        m_Car.m_Drive->m_CurrentSpeedPerSecond <= MinJumpSpeed ||
        !m_Car.m_Progress->m_OnArriveJumpTarget)
        return false;
    const float speed = m_Car.m_Motion->m_fVelocityMag;
    const float verticalSpeed = m_Car.Velocity().y;
    if (verticalSpeed > 0)
        m_Car.m_Chassis.Body().drag = speed * 0.05f;
    // While rising, the strength follows the vertical speed: 10 m/s gives 0.01. While falling, it
    // follows the total speed: 50 m/s gives 0.01 too.
    ApplyDownforce(verticalSpeed > 0 ? verticalSpeed * 0.001f : speed * 0.0002f);
    return verticalSpeed > 0;
}

// Presses along the world's vertical axis, in proportion to mass, speed and strength; the sign of
// strength doesn't matter. At 40 m/s on level ground, a strength of 0.008 gives 15 * 40 * 0.008 =
// 4.8 times the mass.
void Road::ApplyDownforce(float strength)
{
    constexpr float m_ConstGroundNormalForce = 15;
    if (m_Car.m_Effects.m_OnItemEffectDragonRush)
        strength *= DragonRushDownforceFactor();
    engine::RigidBody& body = m_Car.m_Chassis.Body();
    const float force = -m_Car.m_Ground->m_GroundedNormal.y * body.mass * m_ConstGroundNormalForce *
                        m_Car.m_Motion->m_fVelocityMag * std::abs(strength);
    body.AddForce({0, force, 0});
}

// Scales the downforce during a dragon rush. With no segment or an empty road, only a twentieth
// remains. Otherwise it is 1 up to a distance of 5 or with no road below, and beyond that it grows
// with height: 0.3 at 10, 0.6 at 20.
float Road::DragonRushDownforceFactor() const
{
    YxTrackSystem* const track = YxGameGlobals::m_ScriptTrackM.Get();
    const YxRoadPlane* const segment = track ? track->GetCurrentSeg(m_Car.Object()) : nullptr;
    if (!segment || segment->m_EmptyRoad)
        return 0.05f;
    const engine::RaycastHit below = RaycastDown();
    return below && below.distance > 5 ? below.distance * 0.03f : 1;
}

// --- bumps ---

void Road::OnBumpyAreaEffect()
{
    // Acts only when the car enters or leaves a bumpy area. For a car that may not start the
    // shaking, m_bOnBumpyAreaEffect stays false, so leaving the area does nothing either.
    if (m_bOnBumpyArea == m_bOnBumpyAreaEffect || (m_bOnBumpyArea && !m_Car.IsPlayerTypeLocal()))
        return;
    m_bOnBumpyAreaEffect = m_bOnBumpyArea;
    OnTriggerBumpyAreaEffect(m_bOnBumpyArea);
}

void Road::OnTriggerBumpyAreaEffect(bool bumpy)
{
    // While the computer drives the player's car, the shaking can end but not start.
    if (bumpy ? !m_Car.IsPlayerTypeLocal() : !m_Car.IsVehicleLocal())
        return;
    m_bOnBumpyArea = bumpy;
    // Stopping first keeps a repeated call from leaving two shaking loops running side by side.
    m_Car.Stop(&Road::CoroutineInBumpyAreaEffect);
    if (bumpy)
        m_Car.Start(&Road::CoroutineInBumpyAreaEffect);
    else
        YxGameGlobals::Camera().StopShake();
}

engine::Routine Road::CoroutineInBumpyAreaEffect()
{
    static engine::Random random;    // visual effects must not use the race's random numbers
    // The loop has no end of its own and runs until OnTriggerBumpyAreaEffect stops it.
    while (true)
    {
        YxGameGlobals::Camera().Shake(random.Range(0.1f, 0.2f), {-0.1f, -0.3f, -0.2f},
                                      {0.1f, 0.7f, 0.2f});
        const float pause = random.Range(0.05f, 0.15f);
        co_await engine::Seconds(pause);
    }
}

// --- slow roads ---

void Road::OnSlowDownAreaEffect(int level)
{
    // Repeating the same level must not start the slow-down again. All levels below 1 mean the
    // same, so going from 0 to -1 changes nothing.
    if (level == m_nOnSlowDownAreaLevel || (level < 1 && m_nOnSlowDownAreaLevel < 1))
        return;
    m_nOnSlowDownAreaLevel = std::max(0, level);
    if (level < 1)
    {
        m_Car.m_SlowDowns.CancelSlowDown();
        return;
    }
    // The level selects the row of the slow-down table, and the key selects the column.
    const auto value = [level](KEY_INGAMEDB key)
    {
        return YxInGameDB::Instance()
            .GetInGameDB(INGAME_DBTABLE::c_SlowdownRoadSensitivity, level, key)
            .Float();
    };
    m_Car.m_SlowDowns.StartSlowDown(
        CreateSlowDownParameter(value(KEY_INGAMEDB::f_DecreasePercent),
                                value(KEY_INGAMEDB::f_DecreasePerHour), engine::Infinity,
                                value(KEY_INGAMEDB::f_MinSlowDownSpeed)),
        true);
}
}    // namespace game
