/*
 * Creates, moves and removes the particles of a system. Each frame, LateFrame marks those about to
 * hit something, moves the rest in small steps, emits new ones and then measures the bounds.
 * Bursts are queued in m_PendingParticleCount and created by the next Emit, while the steady rate
 * goes through m_EmissionRemainder. Particles are stored in the object's space if m_MovesAlong is
 * set and in world space otherwise, so code that places them in the world must check that flag.
 */
#include "engine/particles/ParticleSystem.h"

#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/render/Quality.h"

#include <cmath>

namespace engine
{
DESCRIBE(ParticleSystem, m_Duration, m_Delay, m_IsLoop, m_PlaysAutomatically,
         m_DestroysWhenFinished, m_MaxCount, m_Rate, m_Burst, m_Life, m_Speed, m_Size, m_Angle,
         m_Spin, m_Gravity, m_Drag, m_MovesAlong, m_HitsLayers, m_Shape, m_Look)

// Separate from the game's random numbers, so that particles can't change a race.
static Random s_Random;

// --- this system and those below it ---

void ParticleSystem::Play()
{
    for (ParticleSystem* system : Object().GetAllInSubtree<ParticleSystem>())
        system->SetEmitting(true);
}

void ParticleSystem::Stop()
{
    for (ParticleSystem* system : Object().GetAllInSubtree<ParticleSystem>())
        system->SetEmitting(false);
}

void ParticleSystem::Clear()
{
    for (ParticleSystem* system : Object().GetAllInSubtree<ParticleSystem>())
    {
        // m_IsEmitting stays as it is, so a system that is emitting goes on with new particles.
        system->m_Particles.clear();
        system->m_PendingParticleCount = 0;
    }
}

bool ParticleSystem::IsPlaying() const
{
    return std::ranges::any_of(Object().GetAllInSubtree<ParticleSystem>(),
                               &ParticleSystem::m_IsEmitting);
}

bool ParticleSystem::IsAlive() const
{
    return std::ranges::any_of(Object().GetAllInSubtree<ParticleSystem>(),
                               [](const ParticleSystem* system)
                               {
                                   // A queued burst counts as alive; otherwise a system could be
                                   // taken for finished before its first particle exists.
                                   return system->m_IsEmitting ||
                                          system->m_PendingParticleCount > 0 ||
                                          !system->m_Particles.empty();
                               });
}

// --- this system alone ---

void ParticleSystem::SetEmitting(bool emits)
{
    // The state is reset only on the change from off to on, so a repeated call neither restarts
    // the cycle nor adds a burst.
    if (emits && !m_IsEmitting)
    {
        // With a delay of 2, time starts at -2 and Emit queues the burst on reaching 0. Without a
        // delay, Emit never sees a negative time, so the burst is queued below.
        m_Time = -m_Delay;
        m_EmissionRemainder = 0;
        m_HasBegun = true;
        if (m_Delay <= 0)
            m_PendingParticleCount += m_Burst;
    }
    m_IsEmitting = emits;
}

void ParticleSystem::EmitOnce()
{
    // Without a burst, emits as many particles as in one second.
    m_PendingParticleCount += m_Burst > 0 ? m_Burst : ToInt(m_Rate);
    // Keeps OnEnable from starting steady emission later, and lets m_DestroysWhenFinished take
    // effect after a single burst.
    m_HasBegun = true;
}

void ParticleSystem::OnEnable()
{
    Renderer::OnEnable();
    // m_HasBegun survives when only the component is disabled, so a system that was stopped on
    // purpose stays stopped.
    if (m_PlaysAutomatically && !m_HasBegun)
        SetEmitting(true);
}

// A disabled system continues when it is enabled again. If its object becomes inactive, the system
// is reset instead.
void ParticleSystem::OnDisable()
{
    Renderer::OnDisable();
    // The object may move while the system is off; the next particles must not be spread along
    // that gap.
    m_HasLastMatrix = false;
    if (Object().IsActiveInTree())
        return;
    m_Particles.clear();
    m_PendingParticleCount = 0;
    m_IsEmitting = false;
    m_HasBegun = false;
}

// --- each frame ---

void ParticleSystem::LateFrame(float seconds)
{
    if (!m_IsEmitting && m_PendingParticleCount == 0 && m_Particles.empty())
    {
        // Emit doesn't run while idle, so the last matrix would be out of date when emission
        // resumes.
        m_HasLastMatrix = false;
        // A system that was never started doesn't destroy its object, and one that has ended waits
        // for the systems below it.
        if (m_DestroysWhenFinished && m_HasBegun && !IsAlive())
            Object().Destroy();
        return;
    }
    // Must run before Move, because the rays start at the current positions and cover the path of
    // the coming frame.
    if (m_HitsLayers != 0 && seconds > 0)
        CollideParticles(seconds);
    // If the longest step were 0.02 s, a frame of 0.05 s would take 3 steps. The cap of 10 limits
    // the work in a very long frame, whose steps then become longer.
    const int steps = Clamp(ToInt(std::ceil(seconds / Quality::Now().maxParticleStep)), 1, 10);
    for (int i = 0; i < steps && !m_Particles.empty(); ++i)
        Move(seconds / float(steps));
    Emit(seconds);
    UpdateBounds();
}

void ParticleSystem::Move(float seconds)
{
    const glm::vec3 fall(0, -m_Gravity * seconds, 0);
    // Without the lower limit, a drag of 50 in a step of 0.03 s would give -0.5 and turn the
    // particles round.
    const float dragFactor = std::max(0.0f, 1 - m_Drag * seconds);
    for (Particle& particle : m_Particles)
    {
        particle.age += seconds;
        particle.velocity = (particle.velocity + fall) * dragFactor;
        particle.position += particle.velocity * seconds;
        particle.angle += particle.spin * seconds;
    }
    std::erase_if(m_Particles, [](const Particle& each) { return each.age >= each.life; });
}

// Removes particles that are about to hit a collider, and sends "OnParticleCollision" for each
// object hit. Ignores the body that carries the system.
void ParticleSystem::CollideParticles(float seconds)
{
    // How far each ray reaches beyond the particle's next position, in metres. A ray that starts
    // inside a collider doesn't hit it, so the collider must be found before the particle enters
    // it.
    constexpr float Margin = 0.02f;
    // Rays are cast in world space, so particles stored in the object's space are converted first.
    const glm::mat4 toWorld = m_MovesAlong ? Object().WorldMatrix() : glm::mat4(1);
    const RigidBody* const carrier = Object().GetAtOrAbove<RigidBody>();
    // Messages are sent after the loop, because a hook may call Clear or otherwise change
    // m_Particles while it is being walked.
    std::vector<Handle<SceneObject>> hitObjects;
    for (Particle& particle : m_Particles)
    {
        const glm::vec3 movement = glm::mat3(toWorld) * particle.velocity * seconds;
        const RaycastHit hit =
            Physics::Get().Raycast(toWorld * glm::vec4(particle.position, 1), Normalise(movement),
                                   Length(movement) + Margin, m_HitsLayers, carrier);
        if (!hit)
            continue;
        // Marks the particle as expired; the first step of Move then erases it.
        particle.age = particle.life;
        // Colliders of one body count as a single object, so hitting several of them still sends
        // one message.
        const RigidBody* const body = hit.collider->AttachedBody();
        const Handle<SceneObject> object = body ? body->Object() : hit.collider->Object();
        if (std::ranges::find(hitObjects, object) == hitObjects.end())
            hitObjects.push_back(object);
    }
    for (const Handle<SceneObject>& object : hitObjects)
    {
        const Value argument[] = {object};
        Object().Send("OnParticleCollision", argument);
    }
}

void ParticleSystem::Emit(float seconds)
{
    const glm::mat4 toWorld = Object().InterpolatedMatrix();
    // Runs before the clock advances, so a burst queued further down, after a delay or at the
    // start of a new cycle, is created in the next frame.
    for (; m_PendingParticleCount > 0; --m_PendingParticleCount)
        EmitParticle(toWorld, 0);

    // Continuously emitted particles are spread along the object's path since the last frame,
    // unless the object was teleported.
    constexpr float TeleportDistance = 4;
    const glm::vec3 movement = glm::vec3(toWorld[3]) - glm::vec3(m_LastMatrix[3]);
    const bool spreadsAlongPath = m_HasLastMatrix && Length(movement) < TeleportDistance;
    if (m_IsEmitting)
    {
        const bool wasWaiting = m_Time < 0;
        m_Time += seconds;
        if (wasWaiting && m_Time >= 0)
            m_PendingParticleCount += m_Burst;
        // Carrying the fraction keeps the rate independent of the frame rate: 50 per second in
        // frames of 0.03 s adds 1.5, which gives 1 particle, then 2.
        if (m_Time >= 0)
            m_EmissionRemainder += m_Rate * seconds;
        const int count = ToInt(m_EmissionRemainder);
        m_EmissionRemainder -= float(count);
        for (int i = 0; i < count; ++i)
        {
            // Spaces the particles evenly within the frame: two of them are 0.25 and 0.75 of a
            // frame old, and start where the object was at those moments.
            const float ago = (float(i) + 0.5f) / float(count);
            glm::mat4 pastToWorld = toWorld;
            if (spreadsAlongPath)
                pastToWorld[3] -= glm::vec4(movement * ago, 0);
            EmitParticle(pastToWorld, ago * seconds);
        }
        if (m_Time >= m_Duration && m_IsLoop)
        {
            // Keeps the overshoot, so 1.02 s in a cycle of 1 s becomes 0.02 s. If a frame is
            // longer than the cycle, the whole frame is taken off, so that time can't pile up.
            m_Time -= std::max(m_Duration, seconds);
            m_PendingParticleCount += m_Burst;
        }
        else if (m_Time >= m_Duration)
            m_IsEmitting = false;
    }
    m_LastMatrix = toWorld;
    m_HasLastMatrix = true;
}

void ParticleSystem::EmitParticle(const glm::mat4& toWorld, float age)
{
    // At the limit, the particle is dropped rather than postponed, since the callers count it off
    // in any case.
    if (Count() >= m_MaxCount)
        return;
    glm::vec3 position, direction;
    m_Shape.PickStart(s_Random, position, direction);
    Particle particle;
    particle.position = position;
    particle.velocity = direction * Pick(m_Speed);
    if (!m_MovesAlong)
    {
        // The matrix includes the object's scale, so a larger object also throws its particles
        // faster.
        particle.position = glm::vec3(toWorld * glm::vec4(position, 1));
        particle.velocity = glm::mat3(toWorld) * particle.velocity + m_WorldVelocity;
    }
    // Catches up on the part of the frame that has passed since the particle's birth, in a
    // straight line.
    particle.position += particle.velocity * age;
    particle.age = age;
    particle.life = std::max(0.001f, Pick(m_Life));
    particle.size = Pick(m_Size);
    particle.angle = Pick(m_Angle);
    particle.spin = Pick(m_Spin);
    particle.colour = m_Look.StartColour(s_Random.Fraction());
    m_Particles.push_back(particle);
}

float ParticleSystem::Pick(const glm::vec2& range)
{
    // A range with equal ends uses up no random number.
    return range.x == range.y ? range.x : s_Random.Range(range.x, range.y);
}

void ParticleSystem::UpdateBounds()
{
    m_Bounds = {};
    for (const Particle& particle : m_Particles)
        m_Bounds.Grow(particle.position);
    if (m_Particles.empty())
        return;
    // Positions are only the centres, so the box grows by the largest start size. This happens
    // before the transform, so that the margin is scaled along with the object.
    m_Bounds.low -= glm::vec3(m_Size.y);
    m_Bounds.high += glm::vec3(m_Size.y);
    if (m_MovesAlong)
        m_Bounds = m_Bounds.Transformed(Object().WorldMatrix());
}

void ParticleSystem::Draw(DrawList& list) const
{
    if (m_Particles.empty())
        return;
    // Made on the first draw that gets here, then shared by the systems without a material of
    // their own.
    static const auto defaultMaterial = []
    {
        const auto material = std::make_shared<Material>("Particle");
        material->SetTexture("_MainTex", Content::Find<Texture>("Effects/Dot"));
        return material;
    }();
    const glm::mat4 toWorld = Object().InterpolatedMatrix();
    m_Look.Draw(list, m_Materials.empty() ? defaultMaterial : SharedMaterial(), m_Particles,
                m_MovesAlong ? &toWorld : nullptr);
}
}    // namespace engine
