#include "game/devtools/Thumbs.h"

#include "engine/input/Input.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/script/WidgetQuery.h"
#include "game/settings/YxOptions.h"
#include "game/track/YxTrackSystem.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(Thumbs)

namespace
{
std::string DriftButton(bool toLeft)
{
    switch (YxOptions::Get().KeypadOption)
    {
    case KeyPad::Type2:
        return toLeft ? "SteerDriftLeft" : "SteerDriftRight";
    case KeyPad::Type3:
        // Uses the drift button on the side of the free thumb, the one that isn't steering.
        return toLeft ? "DriftRight" : "DriftLeft";
    default:
        return "Drift";
    }
}
}    // namespace

DrivingAdvice::DrivingAdvice(const YxVehicleBase& car)
{
    const auto roadAhead = [&](float metres)
    { return YxGameGlobals::m_ScriptTrackM->GetForwardPosition(car.Object(), metres); };
    // Left and right are as seen from the car, even on a wall or in a pipe.
    const glm::vec3 up = car.Object().UpDirection();
    const auto signedAngle = [up](const glm::vec3& from, const glm::vec3& to)
    {
        return engine::SignedAngle(engine::ProjectOnPlane(from, up), engine::ProjectOnPlane(to, up),
                                   up);
    };

    const bool drifts = car.m_Drift->m_OnDriftState;
    const glm::vec3 nose = car.Object().ForwardDirection();
    // In a drift, the nose points further into the bend than the car moves, so the course lies
    // between the two.
    const glm::vec3 course =
        drifts ? glm::mix(engine::Normalise(car.Velocity()), nose, 0.3f) : nose;
    const float courseError =
        signedAngle(course, roadAhead(drifts ? 35 : 25).position - car.BodyPosition());
    steersLeft = courseError < -1.5f;
    steersRight = courseError > 1.5f;

    const float bend = signedAngle(car.m_Progress->m_DriveDirection,
                                   roadAhead(45).position - roadAhead(40).position);
    // Doesn't drift on steeply banked road, because the car would leave the road.
    const bool isLevel = std::min(up.y, roadAhead(45).normal.y) > 0.85f;
    const bool entersBend = isLevel && ((bend < -20 && steersLeft) || (bend > 20 && steersRight));
    takesMomentBooster = car.m_MomentBooster->m_OnMomentDriftActionTime > 0;
    beginsDrift =
        entersBend && !drifts && !takesMomentBooster && !car.m_Boosts.CheckBooster(BOOST::DRIFT);
    hasRoomToBoost = std::abs(bend) < 10 && !car.m_Ground->m_OnFlyState &&
                     !car.m_Boosts.CheckBooster(BOOST::GAUGE);
}

// Slides to another button. Lifts the thumb if `other` is empty or that button can't be touched.
void Thumbs::Thumb::MoveToButton(const std::string& other)
{
    if (other == button)
        return;
    engine::Input& input = engine::Input::Get();
    WidgetQuery query;
    query.path = "Pad/" + other;
    glm::vec2 pixel;
    const bool isTouchable = !other.empty() && query.WhyNotTouchable(finger, pixel).empty();
    if (!isTouchable)
        input.EndTouch(finger);
    else if (button.empty())
        input.BeginTouch(finger, pixel);
    else
        input.MoveTouch(finger, pixel);
    button = isTouchable ? other : "";
}

void Thumbs::Frame(float seconds)
{
    const YxGM* const race = YxGameGlobals::m_ScriptGM.Get();
    const YxVehicleBase* const car = YxGameGlobals::GetVehicleLOCAL();
    if (!car || !race || !race->IsGameState(GameState::ON_GAME) || race->IsPause())
        return LiftThumbs();

    const DrivingAdvice advice(*car);
    m_SteeringThumb.MoveToButton(advice.steersLeft    ? "SteerLeft"
                                 : advice.steersRight ? "SteerRight"
                                                      : "");

    m_SecondsStuck = car->m_Drive->m_CurrentSpeedPerHour < 20 ? m_SecondsStuck + seconds : 0;
    if (m_SecondsStuck > 4)
    {
        m_SecondsStuck = 0;
        m_TappingThumb.Tap("Reset");
    }
    else if (advice.takesMomentBooster)
        m_TappingThumb.Tap("Moment");
    else if (advice.beginsDrift)
        m_TappingThumb.Tap(DriftButton(advice.steersLeft));
    else if (!m_TappingThumb.button.starts_with("SteerDrift") ||
             m_TappingThumb.button != DriftButton(advice.steersLeft) ||
             m_SteeringThumb.button.empty())
        // Releases the button, unless it is a "SteerDrift" button that still steers in the wanted
        // direction.
        m_TappingThumb.MoveToButton("");
}

void Thumbs::LiftThumbs()
{
    m_SteeringThumb.MoveToButton("");
    m_TappingThumb.MoveToButton("");
}
}    // namespace game
