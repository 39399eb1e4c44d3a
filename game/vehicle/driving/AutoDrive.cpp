/*
 * Drives a car to a target by overwriting its velocity in each physics step, with the driver's
 * steering disabled. A coroutine first turns the car, then adjusts its speed. Arrival and
 * interruption both end in CancelAutoDrive, which stops the coroutine and gives the steering back.
 */
#include "game/vehicle/driving/AutoDrive.h"

#include "game/context/YxGameGlobals.h"
#include "game/core/motion/Speed.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(AutoDrive, CommandAutoDrive)

void AutoDrive::CoroutineAutoDrive(const AutoDriveParameter& request)
{
    // The coroutine takes its parameter by value, so it keeps its own copy while it is suspended.
    m_Car.Start(&AutoDrive::CommandAutoDrive, request);
}

// Turns the car toward the target, then brings it to the requested speed.
engine::Routine AutoDrive::CommandAutoDrive(AutoDriveParameter request)
{
    engine::SceneObject& car = m_Car.Object();
    const float start = YxGameGlobals::GetRealTime();
    // Progress is measured along this fixed line, so a car that passes beside the target also ends
    // the drive.
    const glm::vec3 direction = engine::Normalise(request.InTarget - request.InStart);
    float speed = m_Car.m_Motion->m_fVelocityMag;
    bool isTurning = true;
    m_Car.m_Drive.EnableSteer(false);
    m_OnAutoDrive = true;
    m_Car.Notify(YxVehicleEvent::Type::AUTODRIVE_ON);
    while (true)
    {
        const float elapsed = YxGameGlobals::GetRealTime() - start;
        const glm::vec3 remaining = request.InTarget - m_Car.BodyPosition();
        // Ends one step early: very close to the target, the direction to it could be anything,
        // even upward.
        const float nextStepMetres = m_Car.m_Motion->m_fVelocityMag * m_Car.m_Motion->m_FixedDelta;
        if (glm::dot(direction, remaining) < nextStepMetres)
            break;
        const glm::vec3 toTarget = engine::Normalise(remaining);
        if (isTurning)
        {
            // The weight for the velocity reaches 1 after half a second, the one for the rotation
            // after a second.
            m_Car.SetVelocity(
                engine::Lerp(engine::Normalise(m_Car.Velocity()), toTarget, elapsed * 2) * speed);
            car.SetRotation(engine::LookRotation(
                engine::Lerp(car.ForwardDirection(), toTarget, elapsed), car.UpDirection()));
        }
        // Compares with the requested direction, not with the target's. Turning resumes if the car
        // strays by a degree or more.
        isTurning = engine::AngleBetween(car.ForwardDirection(), request.InStartDiretion) >= 1;
        if (!isTurning)
        {
            const float side = glm::dot(toTarget, car.RightDirection());
            if (side != 0)
                m_Car.m_Drive.Steer(side > 0 ? 0.1f : -0.1f);
            // The weight counts from the start of the drive, including the turn, and reaches 1
            // after two seconds.
            speed = engine::Lerp(speed, KMHToMPS(request.InSpeed), elapsed * 0.5f);
            m_Car.SetVelocity(engine::Normalise(m_Car.Velocity()) * speed);
        }
        co_await engine::PhysicsStep();
    }
    CancelAutoDrive();
}

void AutoDrive::CancelAutoDrive()
{
    m_Car.Stop(&AutoDrive::CommandAutoDrive);
    m_Car.m_Drive.EnableSteer(true);
    // AUTODRIVE_OFF is sent only if a drive was on, so cancelling twice notifies once.
    if (std::exchange(m_OnAutoDrive, false))
        m_Car.Notify(YxVehicleEvent::Type::AUTODRIVE_OFF);
}
}    // namespace game
