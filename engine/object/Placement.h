// An object's transform, relative to its parent and in the world.
#pragma once

#include "engine/math/Math.h"

#include <cstdint>
#include <memory>

namespace engine
{
class Placement
{
public:
    const glm::vec3& LocalPosition() const { return m_LocalPosition; }
    const glm::quat& LocalRotation() const { return m_LocalRotation; }
    const glm::vec3& LocalScale() const { return m_LocalScale; }
    void SetLocalPosition(const glm::vec3& position);
    void SetLocalRotation(const glm::quat& rotation);
    void SetLocalScale(const glm::vec3& scale);
    glm::vec3 LocalEuler() const { return ToEuler(m_LocalRotation); }
    void SetLocalEuler(const glm::vec3& degrees) { SetLocalRotation(FromEuler(degrees)); }

    glm::vec3 Position() const { return glm::vec3(WorldMatrix()[3]); }
    const glm::quat& Rotation() const
    {
        Refresh();
        return m_WorldRotation;
    }
    glm::vec3 WorldScale() const;
    glm::vec3 Euler() const { return ToEuler(Rotation()); }
    void SetPosition(const glm::vec3& position);
    void SetRotation(const glm::quat& rotation);
    void SetEuler(const glm::vec3& degrees) { SetRotation(FromEuler(degrees)); }
    void SetPose(const glm::vec3& position, const glm::quat& rotation);

    glm::vec3 RightDirection() const { return Rotation() * Right; }
    glm::vec3 UpDirection() const { return Rotation() * Up; }
    glm::vec3 ForwardDirection() const { return Rotation() * Forward; }

    const glm::mat4& WorldMatrix() const    // local to world
    {
        Refresh();
        return m_WorldMatrix;
    }
    glm::vec3 PointToWorld(const glm::vec3& local) const
    {
        return glm::vec3(WorldMatrix() * glm::vec4(local, 1));
    }
    glm::vec3 PointToLocal(const glm::vec3& world) const;
    glm::vec3 DirectionToWorld(const glm::vec3& local) const { return Rotation() * local; }
    glm::vec3 DirectionToLocal(const glm::vec3& world) const
    {
        return glm::conjugate(Rotation()) * world;
    }

    // The local scale that gives a child this world scale.
    glm::vec3 ScaleToLocal(const glm::vec3& world) const;

    void LookAt(const glm::vec3& point, const glm::vec3& up = Up);
    void RotateAround(const glm::vec3& pivot, const glm::vec3& axis, float degrees);

    // Changes whenever the world transform does, even if only a parent has moved.
    uint32_t Version() const
    {
        Refresh();
        return m_Version;
    }

    // --- drawing ---
    // The pose to draw. After SceneObject::EnableInterpolation, it lies between those of the last
    // two physics steps, because 50 steps a second would judder on a 60 Hz display. Use it only for
    // what players see.
    glm::mat4 InterpolatedMatrix() const;
    // Call this after a short teleport, or the object is drawn gliding to its new place. Long
    // teleports are detected automatically.
    void SkipInterpolation();

protected:
    Placement() = default;
    ~Placement();
    void SetParentTransform(const Placement* parent);    // keeps the local values

    bool IsInterpolated() const { return m_DrawnPose != nullptr; }
    void StartInterpolation();
    void RecordStep();                            // called after each physics step
    void InterpolateSteps(float stepFraction);    // called before drawing

private:
    // Marks the world transforms of this object and its subtree as stale. They are recomputed when
    // read.
    void MarkAsStale();
    void Refresh() const
    {
        if (m_IsStale)
            Recompute();
    }
    void Recompute() const;

    struct DrawnPose
    {
        glm::vec3 position[2];
        glm::quat rotation[2];
        glm::mat4 blendedMatrix;
        int steps = 0;
    };

    const Placement* m_Parent = nullptr;
    glm::vec3 m_LocalPosition{0};
    glm::quat m_LocalRotation = NoRotation;
    glm::vec3 m_LocalScale{1};

    mutable bool m_IsStale = true;
    mutable uint32_t m_Version = 0;
    mutable glm::mat4 m_WorldMatrix{1};
    mutable glm::quat m_WorldRotation = NoRotation;
    std::unique_ptr<DrawnPose> m_DrawnPose;
};
}    // namespace engine
