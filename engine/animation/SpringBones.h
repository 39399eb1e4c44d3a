// Lets a chain of bones swing behind what it hangs on: ears, scarves, tails.
//
// The chain is a bone and its line of first children, of which the last only marks the tip. Each
// is drawn toward where the clips put it. Switched off, it rests there; switch it off around a
// move that it shall not feel.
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
        glm::quat posed;                         // its rotation without the spring
        glm::quat written;                       // and with it
        std::optional<glm::vec3> target = {};    // of the tip, in the world; none before it swings
        glm::vec3 tip{0};
        glm::vec3 velocity{0};
    };

    void Swing(Joint& joint, float seconds) const;
    static void TakeBack(Joint& joint);

    Handle<SceneObject> m_Root;
    float m_Stiffness =
        160;                // m/s² for each metre that a tip lies off; 160 swings twice a second
    float m_Damping = 9;    // 1/s
    float m_Gravity = 0;    // m/s²
    float m_MostAngle = 35;    // degrees by which one bone may lie off

    std::vector<Joint> m_Joints;
};
}    // namespace engine
