// Emits particles: smoke, sparks, confetti. Particles of the same material and order are drawn
// together.
//
// Play, Stop and Clear also apply to the systems below this one. Playing a system twice is
// harmless. Particles are created after most other LateFrame hooks, so an effect that is moved
// right after its start begins at its new position.
#pragma once

#include "engine/math/Random.h"
#include "engine/particles/ParticleLook.h"
#include "engine/particles/ParticleShape.h"
#include "engine/render/Renderer.h"

namespace engine
{
class ParticleSystem : public Renderer
{
    COMPONENT(ParticleSystem, Renderer)

public:
    ParticleSystem() { SetHookOrder(1000); }

    void Play();
    void Stop();    // stops emitting; existing particles live on
    void Clear();
    bool IsPlaying() const;    // true if this system or one below it emits
    bool IsAlive() const;      // true if this system or one below it emits or still has particles

    // These don't affect the particle systems below this one.
    void EmitOnce();    // one burst or, without bursts, one second's particles
    void SetEmitting(bool emits);
    bool IsEmitting() const { return m_IsEmitting; }

    // Added to the velocity of particles created from now on, unless they move along with the
    // object.
    void SetWorldVelocity(const glm::vec3& metresPerSecond) { m_WorldVelocity = metresPerSecond; }

    float Duration() const { return m_Duration; }    // cycle length in seconds
    int MaxCount() const { return m_MaxCount; }
    void SetMaxCount(int count) { m_MaxCount = count; }
    int Count() const { return static_cast<int>(m_Particles.size()); }

    // Systems with a higher order cover those with a lower one, whatever their distance.
    void SetOrder(int order) { m_Look.SetOrder(order); }

    Box Bounds() const override { return m_Bounds; }
    void Draw(DrawList& list) const override;

protected:
    void OnEnable() override;
    void OnDisable() override;
    void LateFrame(float seconds) override;

private:
    void Move(float seconds);
    void CollideParticles(float seconds);
    void Emit(float seconds);
    void EmitParticle(const glm::mat4& toWorld, float age);
    void UpdateBounds();
    float Pick(const glm::vec2& range);

    // --- authored: times in seconds; a vec2 is a range ---
    float m_Duration = 1;
    float m_Delay = 0;
    bool m_IsLoop = false;
    bool m_PlaysAutomatically = true;    // starts each time its object becomes active
    // Destroys its object when emission has ended and all particles are gone.
    bool m_DestroysWhenFinished = false;
    int m_MaxCount = 100;
    float m_Rate = 0;    // particles per second
    int m_Burst = 0;     // particles at the start of each emission
    glm::vec2 m_Life{1, 1};
    glm::vec2 m_Speed{1, 1};      // metres per second
    glm::vec2 m_Size{1, 1};       // metres
    glm::vec2 m_Angle{0, 0};      // degrees
    glm::vec2 m_Spin{0, 0};       // degrees per second
    float m_Gravity = 0;          // metres per second squared, downward
    float m_Drag = 0;             // fraction of the speed lost per second
    bool m_MovesAlong = false;    // emitted particles move with the object
    // One bit per layer. Particles that hit a solid collider on one of these layers are removed,
    // and this object gets the message "OnParticleCollision" with each object hit, once a frame.
    uint32_t m_HitsLayers = 0;
    ParticleShape m_Shape;
    ParticleLook m_Look;

    std::vector<Particle> m_Particles;
    Box m_Bounds;
    glm::vec3 m_WorldVelocity{0};
    glm::mat4 m_LastMatrix{1};
    bool m_HasLastMatrix = false;
    bool m_IsEmitting = false;
    bool m_HasBegun = false;    // has been started since the object became active
    // Seconds since the current emission began; negative during m_Delay.
    float m_Time = 0;
    float m_EmissionRemainder = 0;     // the fraction of a particle left over from the steady rate
    int m_PendingParticleCount = 0;    // burst particles still to be created
};
}    // namespace engine
