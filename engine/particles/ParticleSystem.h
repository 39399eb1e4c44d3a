// Throws out particles: smoke, sparks, confetti. Those of one material are drawn together.
//
// Play, Stop and Clear act on the systems below it, too. Playing one that plays is harmless. New
// particles come into being after all late hooks: an effect that is moved after its start begins
// where it was moved to.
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
    void Stop();               // emission ends, living particles live on
    void Clear();              // removes the living ones
    bool IsPlaying() const;    // it or one below it emits
    bool IsAlive() const;      // emits, or has any particle left, here or below

    // Of this system alone.
    void EmitOnce();    // one burst, whether it plays or not
    void SetEmitting(bool emits);
    bool IsEmitting() const { return m_IsEmitting; }

    // Added to the velocity of particles that come into being from now on.
    void SetWorldVelocity(const glm::vec3& metresPerSecond) { m_WorldVelocity = metresPerSecond; }

    float Duration() const { return m_Duration; }    // of one emission, in seconds
    int MaxCount() const { return m_MaxCount; }
    void SetMaxCount(int count) { m_MaxCount = count; }
    int Count() const { return static_cast<int>(m_Particles.size()); }    // its own living ones

    // Later ones cover earlier ones, whatever lies farther away: between widgets it decides.
    void SetOrder(int order) { m_Look.SetOrder(order); }

    Box Bounds() const override { return m_Bounds; }
    void Draw(DrawList& list) const override;

protected:
    void OnEnable() override;
    void OnDisable() override;
    void LateFrame(float seconds) override;

private:
    void Move(float seconds);
    void HitThings(float seconds);
    void Emit(float seconds);
    void EmitOne(const glm::mat4& place, float age);
    void GrowBounds();
    float Pick(const glm::vec2& range);

    // --- authored: times in seconds, from and to where they vary ---
    float m_Duration = 1;
    float m_Delay = 0;
    bool m_IsLoop = false;
    bool m_PlaysAutomatically = true;       // whenever its object becomes active
    bool m_DestroysWhenFinished = false;    // its object, once nothing is alive here and below
    int m_MaxCount = 100;
    float m_Rate = 0;    // particles a second
    int m_Burst = 0;     // particles at the start of each emission
    glm::vec2 m_Life{1, 1};
    glm::vec2 m_Speed{1, 1};      // metres a second
    glm::vec2 m_Size{1, 1};       // metres
    glm::vec2 m_Angle{0, 0};      // degrees
    glm::vec2 m_Spin{0, 0};       // degrees a second
    float m_Gravity = 0;          // metres a second squared, downward
    float m_Drag = 0;             // share of the speed lost in a second
    bool m_MovesAlong = false;    // with the object, after they were thrown
    // One bit for each layer. A particle that flies into a solid collider there ends, and this
    // object gets the message "OnParticleCollision" with the one that was hit, once a frame.
    uint32_t m_HitsLayers = 0;
    ParticleShape m_Shape;
    ParticleLook m_Look;

    std::vector<Particle> m_Particles;
    Box m_Bounds;
    glm::vec3 m_WorldVelocity{0};
    glm::mat4 m_LastPlace{1};
    bool m_HasLastPlace = false;
    bool m_IsEmitting = false;
    bool m_HasBegun = false;    // anything, since the object became active
    float m_Time = 0;           // of the present emission
    float m_Owed = 0;           // less than one particle of the steady rate
    int m_Due = 0;              // particles of bursts that are still to come into being
};
}    // namespace engine
