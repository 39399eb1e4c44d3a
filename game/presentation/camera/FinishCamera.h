// Makes the camera circle the player's car after the finish, when the car has slowed down.
#pragma once

#include "game/presentation/camera/CameraTopic.h"

namespace engine
{
class Camera;
class ClipPlayer;
}    // namespace engine

namespace game
{
class FinishCamera : public CameraTopic
{
    GROUP(FinishCamera)

public:
    using CameraTopic::CameraTopic;

    void EnableFinishCamera(bool enable) { m_EnableFinishCamera = enable; }
    bool IsEnabled() const { return m_EnableFinishCamera; }
    bool ShouldCircle() const;
    CameraPose Circle(const CameraPose& now, float seconds);
    // Fades out rivals near the player's kart while either kart is slow.
    void FadeNearbyKarts() const;
    // Makes the car glide to about `screenPosition`. (0, 0) is the lower left corner of the screen,
    // (1, 1) the upper right.
    void KeepCarAt(const glm::vec2& screenPosition) { m_WantedScreenPosition = screenPosition; }

    // Switches to the scene's finish camera, if there is one, and plays its clip.
    void ActiveFinishCamera();

private:
    glm::vec3 AboveRoad(const CameraPose& now, glm::vec3 targetPosition);
    glm::vec3 InFrontOfFence(const glm::vec3& targetPosition) const;
    glm::quat LookPastCar(const glm::vec3& toCar, const glm::vec3& up, float seconds);

    static constexpr glm::vec2 Middle{0.5f, 0.5f};
    glm::vec2 m_ScreenPosition = Middle;
    // This position follows m_WantedScreenPosition, and m_ScreenPosition follows this one.
    // Smoothing twice makes the glide start softly.
    glm::vec2 m_OnceSmoothedPosition = Middle;
    glm::vec2 m_WantedScreenPosition = Middle;
    bool m_EnableFinishCamera = false;
    float m_fFinishDistance = 0;    // height of the circling camera above the road, in metres

    // If set, the camera stays in front of fences and obstacles.
    bool m_UseRayCastCollision = false;
    float m_RayCastSubtractionDistance = 0.2f;    // metres from the camera to the fence
    // If a fence is closer to the car than the first value, the camera rises by up to the second
    // value. Both are in metres.
    float m_RayCastIncreaseYPosCheckDistance = 5;
    float m_RayCastCollisionAddRepositionY = 0;

    engine::Handle<engine::Camera> m_FinishCamera;
    engine::Handle<engine::ClipPlayer> m_FinishAnimation;
};
}    // namespace game
