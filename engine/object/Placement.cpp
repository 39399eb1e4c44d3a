#include "engine/object/Placement.h"

#include "engine/object/SceneObject.h"

namespace engine
{
Placement::~Placement() = default;

void Placement::SetLocalPosition(const glm::vec3& position)
{
    m_LocalPosition = position;
    Changed();
}

void Placement::SetLocalRotation(const glm::quat& rotation)
{
    const float length = glm::dot(rotation, rotation);
    m_LocalRotation = length > 1e-10f ? rotation * (1 / std::sqrt(length)) : NoRotation;
    Changed();
}

void Placement::SetLocalScale(const glm::vec3& scale)
{
    m_LocalScale = scale;
    Changed();
}

void Placement::Changed()
{
    if (m_IsStale)
        return;
    m_IsStale = true;
    for (const auto& child : static_cast<SceneObject*>(this)->m_Children)
        child->Changed();
}

void Placement::WorkOut() const
{
    m_IsStale = false;
    ++m_Version;
    const glm::mat3 axes = glm::mat3_cast(m_LocalRotation);
    m_World =
        glm::mat4(glm::vec4(axes[0] * m_LocalScale.x, 0), glm::vec4(axes[1] * m_LocalScale.y, 0),
                  glm::vec4(axes[2] * m_LocalScale.z, 0), glm::vec4(m_LocalPosition, 1));
    m_WorldRotation = m_LocalRotation;
    if (m_Parent)
    {
        m_World = m_Parent->WorldMatrix() * m_World;
        m_WorldRotation = glm::normalize(m_Parent->Rotation() * m_LocalRotation);
    }
}

glm::vec3 Placement::WorldScale() const
{
    const glm::mat4& world = WorldMatrix();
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
    const glm::vec3 own = WorldScale();
    return own.x != 0 && own.y != 0 && own.z != 0 ? world / own : world;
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

void Placement::HangUnder(const Placement* parent)
{
    m_Parent = parent;
    Changed();
}

// --- drawing ---

void Placement::KeepSteps()
{
    if (!m_Drawn)
        m_Drawn = std::make_unique<DrawnPose>();
}

void Placement::JumpInPicture()
{
    if (!m_Drawn)
        return;
    m_Drawn->steps = 0;
    m_Drawn->blended = WorldMatrix();    // for reads later in this frame
}

void Placement::RememberStep()
{
    m_Drawn->position[0] = m_Drawn->position[1];
    m_Drawn->rotation[0] = m_Drawn->rotation[1];
    m_Drawn->position[1] = Position();
    m_Drawn->rotation[1] = Rotation();
    constexpr float FurtherThanAnybodyDrives = 4;
    const bool hasJumped =
        Distance(m_Drawn->position[0], m_Drawn->position[1]) > FurtherThanAnybodyDrives;
    m_Drawn->steps = hasJumped ? 1 : m_Drawn->steps + 1;
}

void Placement::BlendSteps(float shareOfStep)
{
    if (m_Drawn->steps < 2)
    {
        m_Drawn->blended = WorldMatrix();
        return;
    }
    const glm::vec3 position = Lerp(m_Drawn->position[0], m_Drawn->position[1], shareOfStep);
    const glm::mat3 turn =
        glm::mat3_cast(Nlerp(m_Drawn->rotation[0], m_Drawn->rotation[1], shareOfStep) *
                       glm::conjugate(Rotation()));
    m_Drawn->blended = glm::mat4(turn) * WorldMatrix();    // with the current scale
    m_Drawn->blended[3] = glm::vec4(position, 1);
}

glm::mat4 Placement::DrawnWorld() const
{
    if (m_Drawn)
        return m_Drawn->blended;
    if (!m_Parent)
        return WorldMatrix();
    const glm::mat3 axes = glm::mat3_cast(m_LocalRotation);
    return m_Parent->DrawnWorld() *
           glm::mat4(glm::vec4(axes[0] * m_LocalScale.x, 0), glm::vec4(axes[1] * m_LocalScale.y, 0),
                     glm::vec4(axes[2] * m_LocalScale.z, 0), glm::vec4(m_LocalPosition, 1));
}
}    // namespace engine
