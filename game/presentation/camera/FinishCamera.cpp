#include "game/presentation/camera/FinishCamera.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "game/context/RaceLayers.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/presentation/camera/YxVehicleCamera.h"
#include "game/presentation/kart/VehicleVisuals.h"
#include "game/track/YxTrackObject.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(FinishCamera, m_UseRayCastCollision, m_RayCastSubtractionDistance,
         m_RayCastIncreaseYPosCheckDistance, m_RayCastCollisionAddRepositionY, m_FinishCamera,
         m_FinishAnimation)

static bool IsItem(const engine::SceneObject& object)
{
    const auto* const trackObject = object.Get<YxTrackObject>();
    return object.Layer() == m_LayerTrackObject && trackObject && trackObject->m_IsItem;
}

// Returns the distance to the first fence or obstacle along a ray, in metres. Ignores items on the
// track.
static std::optional<float> DistanceToFence(const glm::vec3& from, const glm::vec3& direction,
                                            float length)
{
    // The next ray starts this many metres inside the collider just hit, so that it ignores that
    // collider.
    constexpr float StepIntoCollider = 0.01f;
    for (float begin = 0; begin < length; begin += StepIntoCollider)
    {
        const engine::RaycastHit hit =
            engine::Physics::Get().Raycast(from + direction * begin, direction, length - begin,
                                           FenceMask | MaskOf(m_LayerTrackObject));
        if (!hit)
            break;
        begin += hit.distance;
        if (!IsItem(hit.collider->Object()))
            return begin;
    }
    return std::nullopt;
}

bool FinishCamera::ShouldCircle() const
{
    constexpr float m_ConstFinishCameraSpeedKPH = 10;
    return m_EnableFinishCamera &&
           m_Camera.Car().m_Drive->m_CurrentSpeedPerHour < m_ConstFinishCameraSpeedKPH;
}

CameraPose FinishCamera::Circle(const CameraPose& now, float seconds)
{
    constexpr float CircleRadius = 5;    // metres
    constexpr float DegreesPerSecond = 30;
    constexpr float Lowest = 1.3f;    // metres above the car's position, to see over fences
    const YxVehicleBase& car = m_Camera.Car();
    const glm::vec3 target = m_Camera.TargetObject().Position();
    const glm::vec3 up = car.Object().UpDirection();

    const glm::vec3 targetPosition = InFrontOfFence(
        AboveRoad(now, target + engine::Normalise(now.position - target) * CircleRadius));
    glm::vec3 position =
        engine::RotateAbout(engine::Lerp(now.position, targetPosition, seconds * 2),
                            car.BodyPosition(), up, DegreesPerSecond * seconds);
    position.y = std::max(position.y, car.BodyPosition().y + Lowest);
    return {position, LookPastCar(target - position, up, seconds)};
}

// Looks past the car so that it appears at m_ScreenPosition on the screen. The camera stays
// upright.
glm::quat FinishCamera::LookPastCar(const glm::vec3& toCar, const glm::vec3& up, float seconds)
{
    constexpr float ApproachRate = 8;
    const float fraction = 1 - std::exp(-ApproachRate * seconds);
    m_OnceSmoothedPosition = glm::mix(m_OnceSmoothedPosition, m_WantedScreenPosition, fraction);
    m_ScreenPosition = glm::mix(m_ScreenPosition, m_OnceSmoothedPosition, fraction);
    const engine::Camera& camera = *m_Camera.VehicleCamera();
    // Height of the view at a distance of 1 m.
    const float height = 2 * std::tan(glm::radians(camera.FieldOfView()) / 2);
    const glm::vec2 past =
        (Middle - m_ScreenPosition) * glm::vec2(height * camera.Aspect(), height);
    return engine::LookRotation(engine::LookRotation(toCar, up) * glm::vec3(past, 1), up);
}

// Finished karts pass through each other and stop in the same place, so they would overlap.
void FinishCamera::FadeNearbyKarts() const
{
    constexpr float MaxFadeDistance = 7;    // metres
    constexpr float MaxKartSpeed = 30;      // km/h
    const YxVehicleBase& own = m_Camera.Car();
    const float ownSpeed = own.m_Drive->m_CurrentSpeedPerHour;
    for (const auto& car : YxGameGlobals::m_ScriptGM->Vehicles())
        if (auto* const visuals = car && car.Get() != &own ? car->Get<VehicleVisuals>() : nullptr)
            visuals->FadeAway(
                std::min(ownSpeed, car->m_Drive->m_CurrentSpeedPerHour) < MaxKartSpeed &&
                engine::Distance(car->BodyPosition(), own.BodyPosition()) < MaxFadeDistance);
}

glm::vec3 FinishCamera::AboveRoad(const CameraPose& now, glm::vec3 targetPosition)
{
    // The ray starts this many metres above `targetPosition`, because a banked road may be higher
    // beside the car than below it.
    constexpr float RayStartHeight = 3;
    const glm::vec3 up = now.rotation * engine::Up;
    const engine::RaycastHit road = engine::Physics::Get().Raycast(
        targetPosition + up * RayStartHeight, -up, engine::Infinity, RoadMask);
    if (!road)
    {
        targetPosition.y = now.position.y;
        return targetPosition;
    }
    // Limited, because the kart may be high in the air when the race ends.
    if (m_fFinishDistance == 0)
        m_fFinishDistance = engine::Clamp(road.distance - RayStartHeight, 1.0f, 2.0f);
    return road.point + up * m_fFinishDistance;
}

glm::vec3 FinishCamera::InFrontOfFence(const glm::vec3& targetPosition) const
{
    if (!m_UseRayCastCollision)
        return targetPosition;
    const glm::vec3 from = m_Camera.TargetObject().Position();
    const glm::vec3 direction = engine::Normalise(targetPosition - from);
    const std::optional<float> fence =
        DistanceToFence(from, direction, engine::Distance(from, targetPosition));
    if (!fence)
        return targetPosition;
    glm::vec3 before = from + direction * (*fence - m_RayCastSubtractionDistance);
    if (*fence < m_RayCastIncreaseYPosCheckDistance)
        before.y +=
            m_RayCastCollisionAddRepositionY * (1 - *fence / m_RayCastIncreaseYPosCheckDistance);
    return before;
}

void FinishCamera::ActiveFinishCamera()
{
    if (!m_FinishCamera)
        return;
    m_Camera.SetCameraOnOff(false, glm::vec3(0));
    if (m_FinishAnimation)
    {
        m_FinishAnimation->SetEnabled(true);
        m_FinishAnimation->Play();
    }
    m_FinishCamera->SetEnabled(true);
}
}    // namespace game
