/*
 * Builds the matrices from world to clip space, and derives from them the six planes that Sees
 * tests boxes against. In clip space, depth runs from -1 at the near distance to 1 at the far one.
 */
#include "engine/render/View.h"

namespace engine
{
glm::mat4 PerspectiveProjection(float fieldOfView, float aspect, float near, float far)
{
    const float height = 1 / std::tan(glm::radians(fieldOfView) / 2);
    glm::mat4 projection(0);
    projection[0][0] = height / aspect;
    projection[1][1] = height;
    // With near = 1 and far = 3, the depth is (2z - 3) / z, which is -1 at z = 1 and 1 at z = 3.
    // The division comes from the next line, which copies z to w.
    projection[2][2] = (far + near) / (far - near);
    projection[2][3] = 1;
    projection[3][2] = -2 * far * near / (far - near);
    return projection;
}

glm::mat4 ParallelProjection(float halfHeight, float aspect, float near, float far)
{
    glm::mat4 projection(1);
    projection[0][0] = 1 / (halfHeight * aspect);
    projection[1][1] = 1 / halfHeight;
    projection[2][2] = 2 / (far - near);
    projection[3][2] = -(far + near) / (far - near);
    return projection;
}

View::View(const glm::mat4& cameraToWorld, const glm::mat4& projection, uint32_t layers)
    : m_Eye(cameraToWorld[3]),
      m_Right(Normalise(glm::vec3(cameraToWorld[0]))),
      m_Up(Normalise(glm::vec3(cameraToWorld[1]))),
      m_Forward(Normalise(glm::vec3(cameraToWorld[2]))),
      m_Projection(projection),
      m_Layers(layers)
{
    // Ignores the camera's scale.
    const glm::mat3 rotation = glm::transpose(glm::mat3(m_Right, m_Up, m_Forward));
    // The axes have unit length and are perpendicular, so the transposed matrix is the inverse.
    m_WorldToView = glm::mat4(rotation);
    m_WorldToView[3] = glm::vec4(rotation * -m_Eye, 1);
    m_WorldToClip = projection * m_WorldToView;

    const glm::mat4 rows = glm::transpose(m_WorldToClip);
    for (int i = 0; i < 6; ++i)
    {
        // A point is in view if -w <= x <= w, and likewise for y and z. Even indices give the
        // planes for w + x >= 0, odd ones those for w - x >= 0.
        const glm::vec4 side = i % 2 ? rows[3] - rows[i / 2] : rows[3] + rows[i / 2];
        const float length = glm::length(glm::vec3(side));
        m_Sides[size_t(i)] = {glm::vec3(side) / length, side.w / length};
    }
}

bool View::Sees(const Box& box) const
{
    const glm::vec3 centre = box.Centre();
    const glm::vec3 half = box.Size() * 0.5f;
    return std::ranges::all_of(m_Sides,
                               [&](const Plane& side)
                               {
                                   // How far the box reaches along the normal: half sides of 1 and
                                   // a normal of (0.6, 0.8, 0) give 1.4. A box is rejected only if
                                   // it's entirely outside one plane, so some boxes near the
                                   // view's corners pass although they can't be seen.
                                   const float extent = glm::dot(glm::abs(side.normal), half);
                                   return side.DistanceTo(centre) >= -extent;
                               });
}
}    // namespace engine
