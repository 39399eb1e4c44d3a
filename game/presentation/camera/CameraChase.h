// Makes the camera follow the car from behind.
#pragma once

#include "game/presentation/camera/CameraTopic.h"

namespace game
{
class CameraChase : public CameraTopic
{
    GROUP(CameraChase)

public:
    using CameraTopic::CameraTopic;

    // Returns the camera's pose `seconds` after `now`. If `seconds` is infinite, returns the pose
    // in which the camera comes to rest.
    CameraPose Follow(const CameraPose& now, float seconds);

    // How closely a camera should follow the car along the X, Y and Z axes, from 0 to 1. Nothing
    // calls these functions.
    float GetFollowRatioX() const;
    float GetFollowRatioY() const;
    float GetFollowRatioZ() const;

    float Height = 0;    // metres above m_LocalPosDriftCameraTarget

private:
    float FollowRatio(float flying, float drifting, float otherwise) const;
    void SetState(float seconds);
    glm::vec3 Move(const glm::vec3& from, float seconds);
    void Roll(float seconds);
    glm::quat Look(const CameraPose& from, float seconds);

    // The distance behind the car in metres, as a negative number. Move adds another 2.3 m.
    float dis = 0;
    // From the car to the point that the car drives toward.
    glm::vec3 DirectNor{0};
    // From the car toward the point that the camera looks at. Straight ahead while the car is slow.
    glm::vec3 m_vAim{0};
    glm::quat m_qSlerp = engine::NoRotation;    // the direction of m_vAim, smoothed
    glm::vec3 m_vVehicleUp{0, 1, 0};
    glm::vec3 m_transUpPrev{0, 1, 0};
    glm::vec3 m_vCameraForward{0, 0, 1};
    float m_ZAxisRot = 0;    // degrees by which the camera leans into a drift

    float m_RatioFollowNormalX = 0.0775f;
    float m_RatioFollowNormalY = 0.1f;
    float m_RatioFollowNormalZ = 1;
    float m_RatioFollowDriftX = 0.13f;
    // Replaces m_RatioFollowDriftX if the player has chosen the difficult controls.
    float m_fRatioFollowManualDriftX = 0.13f;
    float m_RatioFollowDriftY = 0.1f;
    float m_RatioFollowDriftZ = 1;
    float m_RatioFollowFlyX = 0.1f;
    float m_RatioFollowFlyY = 0.5f;
    float m_RatioFollowFlyZ = 1;
};
}    // namespace game
