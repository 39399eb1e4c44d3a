// Lets a chain of bones swing: ears, scarves, tails.
//
// The chain starts at m_Root and continues with the first child of each bone; the last bone only
// marks the tip. Each bone is pulled towards its animated pose. Jumps of more than 2 m in one frame
// don't make the bones swing. To keep them from swinging after a shorter jump, disable the
// component during the jump.
#pragma once

#include "engine/object/SceneObject.h"

namespace engine
{
class SpringBones : public Component
{
    COMPONENT(SpringBones, Component)

protected:
    void OnEnable() override;
    void OnDisable() override;
    void LateFrame(float seconds) override;

private:
    struct Joint
    {
        Handle<SceneObject> bone;
        Handle<SceneObject> child;
        glm::quat posedRotation;    // rotation without the spring
        glm::quat written;          // rotation with the spring, as last applied to the bone
        // The tip's movement in world space. `target` is its animated position, null before the
        // first swing.
        std::optional<glm::vec3> target = {};
        glm::vec3 tip{0};
        glm::vec3 velocity{0};
    };

    void Swing(Joint& joint, float seconds) const;
    static void RemoveSwing(Joint& joint);

    Handle<SceneObject> m_Root;
    float m_Stiffness = 160;    // m/s² per metre of displacement; 160 makes two swings a second
    float m_Damping = 9;        // 1/s
    float m_Gravity = 0;        // m/s²
    float m_MaxAngle = 35;      // largest angle between a bone and its animated pose, in degrees

    std::vector<Joint> m_Joints;
};
}    // namespace engine
