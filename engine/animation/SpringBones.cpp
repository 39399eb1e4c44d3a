/*
 * Simulates a springy tip for each bone and turns the bone towards it after the animation. Each
 * frame, a joint first drops the swing of the previous frame, then moves its tip towards the
 * child's animated position and stores the rotation it applied. Joints run from the root outwards,
 * so each target already includes the swing of the bones above.
 */
#include "engine/animation/SpringBones.h"

namespace engine
{
DESCRIBE(SpringBones, m_Root, m_Stiffness, m_Damping, m_Gravity, m_MaxAngle)
REQUIRED(SpringBones, m_Root)

void SpringBones::OnEnable()
{
    for (SceneObject* bone = m_Root.Get(); bone && bone->ChildCount() > 0; bone = &bone->Child(0))
        m_Joints.push_back({bone, bone->Child(0), bone->LocalRotation(), bone->LocalRotation()});
}

void SpringBones::OnDisable()
{
    for (Joint& joint : std::exchange(m_Joints, {}))
        if (joint.bone)
            RemoveSwing(joint);
}

// Removes the spring's rotation, unless a clip has already overwritten it.
void SpringBones::RemoveSwing(Joint& joint)
{
    if (joint.bone->LocalRotation() == joint.written)
        joint.bone->SetLocalRotation(joint.posedRotation);
    else
        joint.posedRotation = joint.bone->LocalRotation();
}

void SpringBones::LateFrame(float seconds)
{
    constexpr float MaxFrameTime = 0.1f;
    for (Joint& joint : m_Joints)
    {
        if (!joint.bone || !joint.child)
            return;
        RemoveSwing(joint);
        Swing(joint, std::min(seconds, MaxFrameTime));
        // Reads the rotation back, so that the exact comparison in RemoveSwing matches what the
        // bone really stores.
        joint.written = joint.bone->LocalRotation();
    }
}

void SpringBones::Swing(Joint& joint, float seconds) const
{
    constexpr float MaxStepSeconds = 1 / 120.0f;
    constexpr float MinTeleportDistance = 2;    // metres in one frame

    const glm::vec3 pivot = joint.bone->Position();
    const glm::vec3 target = joint.child->Position();
    if (!joint.target || Distance(*joint.target, target) > MinTeleportDistance)
    {
        joint.target = joint.tip = target;
        joint.velocity = {};
    }

    // Moves the target evenly through the frame, so that the swing doesn't depend on the frame
    // rate.
    const int steps = int(std::ceil(seconds / MaxStepSeconds));
    // A frame of 1/60 s takes 2 steps, the first towards a target halfway along. With 0 seconds
    // there are no steps, hence no division by zero.
    for (int done = 1; done <= steps; ++done)
    {
        const float step = seconds / float(steps);
        const glm::vec3 pull = Lerp(*joint.target, target, float(done) / float(steps)) - joint.tip;
        joint.velocity += (pull * m_Stiffness - Up * m_Gravity) * step;
        joint.velocity *= std::exp(-m_Damping * step);
        joint.tip += joint.velocity * step;
    }
    joint.target = target;

    const glm::quat swing =
        RotateTowards(NoRotation, FromToRotation(target - pivot, joint.tip - pivot), m_MaxAngle);
    joint.bone->SetRotation(swing * joint.bone->Rotation());
    // The bone can't stretch and its angle is limited, so the tip continues from where the child
    // actually ended up.
    joint.tip = joint.child->Position();
}
}    // namespace engine
