#include "game/presentation/camera/FinishCamera.h"

#include "engine/physics/Physics.h"
#include "game/context/RaceLayers.h"
#include "game/presentation/camera/YxVehicleCamera.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(FinishCamera, m_UseRayCastCollision, m_RayCastSubtractionDistance)

bool FinishCamera::IsItsTurn() const
{
    constexpr float m_ConstFinishCameraSpeedKPH = 10;
    return m_EnableFinishCamera &&
           m_Camera.Car().m_Drive.m_CurrentSpeedPerHour < m_ConstFinishCameraSpeedKPH;
}

void FinishCamera::Circle(float seconds)
{
    constexpr float Away = 5;            // metres
    constexpr float TurnASecond = 30;    // degrees
    constexpr float Lowest = 1.3f;       // metres above the car's wheels: sees over fences
    engine::SceneObject& camera = m_Camera.Object();
    const YxVehicleBase& car = m_Camera.Car();
    const glm::vec3 target = car.m_Chassis.m_CameraTarget->Position();
    const glm::vec3 up = car.Object().UpDirection();

    const glm::vec3 wanted =
        BeforeFence(AboveRoad(target + engine::Normalise(camera.Position() - target) * Away));
    camera.SetPosition(engine::Lerp(camera.Position(), wanted, seconds * 2));
    camera.RotateAround(car.BodyPosition(), up, TurnASecond * seconds);
    glm::vec3 position = camera.Position();
    position.y = std::max(position.y, car.BodyPosition().y + Lowest);
    camera.SetPosition(position);
    camera.LookAt(target, up);
}

glm::vec3 FinishCamera::AboveRoad(glm::vec3 wanted)
{
    constexpr float Above = 3;    // metres: beside a car on a bank the road may be higher than it
    const engine::SceneObject& camera = m_Camera.Object();
    const glm::vec3 up = camera.UpDirection();
    const engine::RaycastHit road =
        engine::Physics::Get().Raycast(wanted + up * Above, -up, engine::Infinity, RoadMask);
    if (!road)
    {
        wanted.y = camera.Position().y;
        return wanted;
    }
    if (m_fFinishDistance == 0)
        m_fFinishDistance = std::max(road.distance - Above, 1.0f);
    return road.point + up * m_fFinishDistance;
}

glm::vec3 FinishCamera::BeforeFence(const glm::vec3& wanted) const
{
    if (!m_UseRayCastCollision)
        return wanted;
    const glm::vec3 from = m_Camera.Car().m_Chassis.m_CameraTarget->Position();
    const glm::vec3 way = engine::Normalise(wanted - from);
    const engine::RaycastHit fence =
        engine::Physics::Get().Raycast(from, way, engine::Distance(from, wanted), FenceMask);
    return fence ? from + way * (fence.distance - m_RayCastSubtractionDistance) : wanted;
}
}    // namespace game
