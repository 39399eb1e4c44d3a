/*
 * Keeps a local transform and derives the world transform from it on demand. Setters store local
 * values and mark the subtree as stale; the next read recomputes the object and, through its
 * parent's getters, any stale ancestors. World setters convert into the parent's space and then
 * use the local setters. For drawing, an optional DrawnPose holds the last two physics poses:
 * RecordStep fills it and InterpolateSteps blends them.
 */
#include "engine/object/Placement.h"

#include "engine/object/SceneObject.h"

namespace engine
{
Placement::~Placement() = default;

void Placement::SetLocalPosition(const glm::vec3& position)
{
    m_LocalPosition = position;
    MarkAsStale();
}

void Placement::SetLocalRotation(const glm::quat& rotation)
{
    const float length = glm::dot(rotation, rotation);
    // `length` is the squared length, so (0, 0, 0, 2) gives 4 and is scaled by 1/2. Rotations must
    // stay of unit length, because other methods use the conjugate as the inverse.
    m_LocalRotation = length > 1e-10f ? rotation * (1 / std::sqrt(length)) : NoRotation;
    MarkAsStale();
}

void Placement::SetLocalScale(const glm::vec3& scale)
{
    m_LocalScale = scale;
    MarkAsStale();
}

void Placement::MarkAsStale()
{
    // The early exit relies on a stale object having only stale descendants. Recompute keeps this
    // true by refreshing the parent whenever a child is refreshed.
    if (m_IsStale)
        return;
    m_IsStale = true;
    for (const auto& child : static_cast<SceneObject*>(this)->m_Children)
        child->MarkAsStale();
}

void Placement::Recompute() const
{
    m_IsStale = false;
    // Several changes between two reads raise the version only once.
    ++m_Version;
    const glm::mat3 axes = glm::mat3_cast(m_LocalRotation);
    // The columns are the rotated axes times their scale, then the position. With a parent at x =
    // 10 and scale 2, local x = 3 becomes world x = 16.
    m_WorldMatrix =
        glm::mat4(glm::vec4(axes[0] * m_LocalScale.x, 0), glm::vec4(axes[1] * m_LocalScale.y, 0),
                  glm::vec4(axes[2] * m_LocalScale.z, 0), glm::vec4(m_LocalPosition, 1));
    m_WorldRotation = m_LocalRotation;
    if (m_Parent)
    {
        m_WorldMatrix = m_Parent->WorldMatrix() * m_WorldMatrix;
        m_WorldRotation = glm::normalize(m_Parent->Rotation() * m_LocalRotation);
    }
}

glm::vec3 Placement::WorldScale() const
{
    const glm::mat4& world = WorldMatrix();
    // Column lengths carry no sign, so a mirrored axis reports a positive scale.
    return {Length(glm::vec3(world[0])), Length(glm::vec3(world[1])), Length(glm::vec3(world[2]))};
}

void Placement::SetPosition(const glm::vec3& position)
{
    SetLocalPosition(m_Parent ? m_Parent->PointToLocal(position) : position);
}

void Placement::SetRotation(const glm::quat& rotation)
{
    SetLocalRotation(m_Parent ? glm::conjugate(m_Parent->Rotation()) * rotation : rotation);
}

void Placement::SetPose(const glm::vec3& position, const glm::quat& rotation)
{
    SetPosition(position);
    SetRotation(rotation);
}

glm::vec3 Placement::PointToLocal(const glm::vec3& world) const
{
    const glm::mat4& matrix = WorldMatrix();
    const float size = glm::determinant(glm::mat3(matrix));
    if (std::abs(size) < 1e-12f)    // scaled to zero: no inverse
        return glm::vec3(0);
    return glm::inverse(glm::mat3(matrix)) * (world - glm::vec3(matrix[3]));
}

glm::vec3 Placement::ScaleToLocal(const glm::vec3& world) const
{
    // A world scale of 6 under a scale of 2 gives 3. If an axis is zero, the division is skipped
    // and the world scale is returned unchanged.
    const glm::vec3 currentScale = WorldScale();
    return currentScale.x != 0 && currentScale.y != 0 && currentScale.z != 0 ? world / currentScale
                                                                             : world;
}

void Placement::LookAt(const glm::vec3& point, const glm::vec3& up)
{
    const glm::vec3 direction = point - Position();
    if (Normalise(direction) != glm::vec3(0))
        SetRotation(LookRotation(direction, up));
}

void Placement::RotateAround(const glm::vec3& pivot, const glm::vec3& axis, float degrees)
{
    SetPose(RotateAbout(Position(), pivot, axis, degrees), AngleAxis(degrees, axis) * Rotation());
}

void Placement::SetParentTransform(const Placement* parent)
{
    m_Parent = parent;
    MarkAsStale();
}

// --- drawing ---

void Placement::StartInterpolation()
{
    if (!m_DrawnPose)
        m_DrawnPose = std::make_unique<DrawnPose>();
}

void Placement::SkipInterpolation()
{
    if (!m_DrawnPose)
        return;
    m_DrawnPose->steps = 0;
    m_DrawnPose->blendedMatrix = WorldMatrix();    // for later reads in this frame
}

void Placement::RecordStep()
{
    m_DrawnPose->position[0] = m_DrawnPose->position[1];
    m_DrawnPose->rotation[0] = m_DrawnPose->rotation[1];
    m_DrawnPose->position[1] = Position();
    m_DrawnPose->rotation[1] = Rotation();
    constexpr float TeleportDistance = 4;
    const bool hasJumped =
        Distance(m_DrawnPose->position[0], m_DrawnPose->position[1]) > TeleportDistance;
    // Blending needs two recorded poses. After a jump of more than 4 units only the new one
    // counts, so the object is drawn at its real place until the next step.
    m_DrawnPose->steps = hasJumped ? 1 : m_DrawnPose->steps + 1;
}

void Placement::InterpolateSteps(float stepFraction)
{
    if (m_DrawnPose->steps < 2)
    {
        m_DrawnPose->blendedMatrix = WorldMatrix();
        return;
    }
    const glm::vec3 position =
        Lerp(m_DrawnPose->position[0], m_DrawnPose->position[1], stepFraction);
    // The turn from the current rotation to the blended one. Applied to the world matrix, it keeps
    // the scale; the translation it also turns is overwritten below.
    const glm::mat3 rotation =
        glm::mat3_cast(Nlerp(m_DrawnPose->rotation[0], m_DrawnPose->rotation[1], stepFraction) *
                       glm::conjugate(Rotation()));
    // The scale isn't interpolated.
    m_DrawnPose->blendedMatrix = glm::mat4(rotation) * WorldMatrix();
    m_DrawnPose->blendedMatrix[3] = glm::vec4(position, 1);
}

glm::mat4 Placement::InterpolatedMatrix() const
{
    if (m_DrawnPose)
        return m_DrawnPose->blendedMatrix;
    if (!m_Parent)
        return WorldMatrix();
    const glm::mat3 axes = glm::mat3_cast(m_LocalRotation);
    // Without a pose of its own, the object follows its parent's drawn pose, so children of an
    // interpolated object move smoothly with it.
    return m_Parent->InterpolatedMatrix() *
           glm::mat4(glm::vec4(axes[0] * m_LocalScale.x, 0), glm::vec4(axes[1] * m_LocalScale.y, 0),
                     glm::vec4(axes[2] * m_LocalScale.z, 0), glm::vec4(m_LocalPosition, 1));
}
}    // namespace engine
