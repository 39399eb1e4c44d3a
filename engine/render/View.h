// How a camera sees the world in one frame.
#pragma once

#include "engine/math/Shapes.h"

namespace engine
{
// View space: x right, y up, z away from the viewer.
glm::mat4 PerspectiveProjection(float fieldOfView, float aspect, float near, float far);
glm::mat4 ParallelProjection(float halfHeight, float aspect, float near, float far);

class View
{
public:
    View(const glm::mat4& cameraToWorld, const glm::mat4& projection, uint32_t layers);

    const glm::vec3& Eye() const { return m_Eye; }
    const glm::vec3& RightDirection() const { return m_Right; }
    const glm::vec3& UpDirection() const { return m_Up; }
    const glm::vec3& ForwardDirection() const { return m_Forward; }
    const glm::mat4& WorldToView() const { return m_WorldToView; }
    const glm::mat4& Projection() const { return m_Projection; }
    const glm::mat4& WorldToClip() const { return m_WorldToClip; }

    bool ShowsLayer(int layer) const { return m_Layers >> layer & 1; }
    bool Sees(const Box& box) const;
    float DepthOf(const glm::vec3& point) const { return glm::dot(point - m_Eye, m_Forward); }

private:
    glm::vec3 m_Eye, m_Right, m_Up, m_Forward;
    glm::mat4 m_WorldToView, m_Projection, m_WorldToClip;
    std::array<Plane, 6> m_Sides;    // normals point inward
    uint32_t m_Layers;
};
}    // namespace engine
