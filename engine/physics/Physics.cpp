/*
 * Runs the physics step on a Bullet world and answers ray and sphere searches. Simulate pushes the
 * bodies, lets wheels support them, steps Bullet and reads the velocities back, once or in two
 * halves, and moves the objects only at the end. Touches are collected during the step, but their
 * hooks wait for the Contacts phase. Wheels and Raycast share Cast, which needs a direction of
 * unit length and Bullet objects that are already refreshed.
 */
#include "engine/physics/Physics.h"

#include "engine/object/World.h"
#include "engine/physics/Wheel.h"
#include "engine/physics/bullet/Rays.h"
#include "engine/physics/bullet/Solids.h"
#include "engine/physics/bullet/Touches.h"
#include "engine/physics/bullet/WheelSupport.h"

namespace engine
{
namespace
{
Physics* s_Physics = nullptr;

std::pair<int32_t, int32_t> PairOf(const Collider& a, const Collider& b)
{
    // The braces choose the overload of minmax that returns values. The one for two arguments
    // returns references, which would dangle if the ids are temporaries.
    return std::minmax({a.InstanceId(), b.InstanceId()});
}

struct AnyOverlap : btCollisionWorld::ContactResultCallback
{
    btScalar addSingleResult(btManifoldPoint& point, const btCollisionObjectWrapper*, int, int,
                             const btCollisionObjectWrapper*, int, int) override
    {
        // Bullet also reports points that are still slightly apart, with a positive distance.
        // These don't count as an overlap.
        isFound |= point.getDistance() <= 0;
        return 0;
    }

    bool isFound = false;
};
}    // namespace

Physics& Physics::Get()
{
    // The constructor sets s_Physics and the destructor clears it, so the pointer is valid after
    // this block, and a call after the destruction builds a new instance.
    if (!s_Physics)
    {
        World& world = World::Get();
        // The world's frame callbacks own the physics.
        const std::shared_ptr<Physics> physics(new Physics);
        world.AddPhaseCallback(Phase::Simulate, [physics] { physics->Simulate(); });
        world.AddPhaseCallback(Phase::Contacts, [physics] { physics->m_Touches->Notify(); });
    }
    return *s_Physics;
}

Physics* Physics::Find()
{
    // Null before the first Get and after the destruction; unlike Get, this never creates the
    // physics.
    return s_Physics;
}

Physics::Physics() : m_Solids(std::make_unique<Solids>()), m_Touches(std::make_unique<Touches>())
{
    s_Physics = this;
    m_CollidingLayers.fill(~0u);
}

Physics::~Physics()
{
    s_Physics = nullptr;
}

// --- which objects collide ---

void Physics::SetLayersCollide(int a, int b, bool shouldCollide)
{
    // Setting the same value again returns here, so that it doesn't clear any contacts.
    if (shouldCollide == DoLayersCollide(a, b))
        return;
    // Keeps the table symmetric, as it may be read from either side: for layers 3 and 5 this
    // changes bit 5 of entry 3 and bit 3 of entry 5. Layers must be from 0 to 31.
    for (const auto& [one, other] : {std::pair(a, b), std::pair(b, a)})
        m_CollidingLayers[one] =
            (m_CollidingLayers[one] & ~(1u << other)) | (uint32_t(shouldCollide) << other);
    m_Solids->ClearContacts();
}

void Physics::SetIgnored(const Collider& a, const Collider& b, bool ignored)
{
    if (ignored == IsIgnored(a, b))
        return;
    if (ignored)
        m_IgnoredPairs.insert(PairOf(a, b));
    else
        m_IgnoredPairs.erase(PairOf(a, b));
    m_Solids->ClearContacts();
}

bool Physics::IsIgnored(const Collider& a, const Collider& b) const
{
    // The test for an empty set saves building a pair when nothing is ignored.
    return !m_IgnoredPairs.empty() && m_IgnoredPairs.contains(PairOf(a, b));
}

// --- a step ---

void Physics::Simulate()
{
    m_Rays.clear();
    m_Solids->RefreshForStep();

    // Simulates the step in two halves if any body is fast, as it could otherwise pass through a
    // fence.
    constexpr float MaxSpeedForOneStep = 50;
    // Counts the queued impulse, too, as Push is about to add it: a body of 1000 kg at 40 m/s with
    // an impulse of 12000 in the same direction reaches 52 m/s, so the step is halved.
    const bool isAnyBodyFast = std::ranges::any_of(
        m_Solids->Bodies(), [](const RigidBody* body)
        { return Length(body->m_Velocity + body->m_Impulse / body->mass) > MaxSpeedForOneStep; });
    const int parts = isAnyBodyFast ? 2 : 1;
    const float seconds = World::Get().Time().PhysicsStep() / float(parts);
    for (int part = 0; part < parts; ++part)
    {
        // Each half applies half of the impulse, so that both together apply it once. Gravity and
        // drag scale with the seconds instead.
        Push(seconds, 1 / float(parts));
        SupportByWheels(seconds);
        // With 0 substeps Bullet advances by exactly these seconds. Otherwise it would cut the
        // time into fixed steps of its own and interpolate between them.
        m_Solids->World().stepSimulation(seconds, 0);
        // Push starts from these velocities, so the second half needs the results of the first.
        // Bodies that follow their object keep the values they had.
        for (RigidBody* body : m_Solids->Bodies())
            if (!body->m_State->followsObject)
            {
                const btRigidBody& rigid = body->m_State->bullet.Rigid();
                body->m_Velocity = FromBullet(rigid.getLinearVelocity());
                body->m_AngularVelocity = FromBullet(rigid.getAngularVelocity());
            }
        // Collects after each half, so that a touch that is over by the second half still counts.
        m_Touches->Collect(*m_Solids->World().getDispatcher());
    }
    // Not cleared earlier, as both halves read the impulses.
    for (RigidBody* body : m_Solids->Bodies())
        body->m_Impulse = body->m_AngularImpulse = glm::vec3(0);
    m_Solids->MoveObjects();
}

// Applies queued impulses, gravity and drag.
void Physics::Push(float seconds, float impulseFraction)
{
    for (RigidBody* body : m_Solids->Bodies())
    {
        btRigidBody& rigid = body->m_State->bullet.Rigid();
        // These bodies take no impulses, gravity or drag; only their current velocity is noted.
        if (body->m_State->followsObject)
        {
            body->m_State->velocityBefore = FromBullet(rigid.getLinearVelocity());
            continue;
        }
        glm::vec3 velocity =
            body->m_Velocity + body->m_Impulse * (rigid.getInvMass() * impulseFraction);
        if (body->useGravity)
            velocity += m_Gravity * seconds;
        // The limit at 0 lets strong drag stop a body but not reverse it: with 0.02 s, a drag of 5
        // leaves 0.9 of the velocity, and a drag of 60 would give -0.2 without the limit.
        velocity *= std::max(0.0f, 1 - body->drag * seconds);
        // Contacts and wheels push the body freely along x and z, but not along y if it keeps its
        // height.
        const btScalar linearFactor = rigid.getLinearFactor().x();
        // Takes the factor from x because y may still be 0 from an earlier step. This way y
        // recovers when keepsHeight is switched off.
        rigid.setLinearFactor({linearFactor, body->keepsHeight ? 0 : linearFactor, linearFactor});
        if (body->keepsHeight)
            velocity.y = 0;

        // The inverse inertia is in world space and depends on how the body is turned, so the same
        // impulse can cause a different spin about another axis.
        glm::vec3 angularVelocity = body->m_AngularVelocity +
                                    FromBullet(rigid.getInvInertiaTensorWorld() *
                                               ToBullet(body->m_AngularImpulse * impulseFraction));
        angularVelocity *= std::max(0.0f, 1 - body->angularDrag * seconds);
        // Scales the whole vector, which limits the speed but keeps the axis. A speed of 0 never
        // gets here unless the maximum is negative, so the division is sound.
        if (const float speed = Length(angularVelocity); speed > body->maxAngularVelocity)
            angularVelocity *= body->maxAngularVelocity / speed;

        rigid.setLinearVelocity(ToBullet(velocity));
        rigid.setAngularVelocity(ToBullet(angularVelocity));
        // Noted after the forces but before wheels and contacts change the velocity.
        body->m_State->velocityBefore = velocity;
    }
}

void Physics::SupportByWheels(float seconds)
{
    // Comparing objects is faster than searching their components for a body.
    const std::vector<RigidBody*>& bodies = m_Solids->Bodies();
    // Starts at the wheel's own object and goes up, so the nearest body wins when bodies are
    // nested. A wheel without one gets null and matches no body below.
    const auto bodyAbove = [&](const Wheel* wheel) -> const RigidBody*
    {
        for (const SceneObject* object = &wheel->Object(); object; object = object->Parent())
            for (const RigidBody* body : bodies)
                if (&body->Object() == object)
                    return body;
        return nullptr;
    };
    // Runs parallel to m_Wheels: entry i is the body of wheel i.
    std::vector<const RigidBody*> wheelBodies(m_Wheels.size());
    std::ranges::transform(m_Wheels, wheelBodies.begin(), bodyAbove);
    std::vector<Wheel*> bodyWheels;
    for (RigidBody* body : bodies)
    {
        bodyWheels.clear();
        for (size_t i = 0; i < wheelBodies.size(); ++i)
            if (wheelBodies[i] == body)
                bodyWheels.push_back(m_Wheels[i]);
        if (!bodyWheels.empty())
            SupportBody(*body, bodyWheels, seconds);
    }
}

void Physics::SupportBody(RigidBody& body, const std::vector<Wheel*>& wheels, float seconds)
{
    btRigidBody& rigid = body.m_State->bullet.Rigid();
    // Use Bullet's transform of the body: a step may be simulated in two halves, and the object
    // only moves after both.
    const btTransform objectPose(ToBullet(body.Object().Rotation()),
                                 ToBullet(body.Object().PointToWorld(body.centreOfMass)));
    // Leads from the pose that the object still has to the one that Bullet has reached. If the
    // first half moved the body by 0.5 m, this moves each hub by the same 0.5 m.
    const btTransform movement = rigid.getWorldTransform() * objectPose.inverse();
    // Column 1 is the body's own y axis, so on a slope the rays and the fall speed follow the
    // body's tilt, not the world's vertical.
    const glm::vec3 up = FromBullet(rigid.getWorldTransform().getBasis().getColumn(1));
    const float fallSpeed = -glm::dot(FromBullet(rigid.getLinearVelocity()), up);

    WheelSupport support(rigid);
    // Resets the flag and remembers its last value; the loop sets it again as soon as one wheel is
    // grounded.
    const bool wasOnWheels = std::exchange(body.m_State->isOnWheels, false);
    for (Wheel* wheel : wheels)
    {
        const auto canStandOn = [&](const Collider& ground)
        {
            const RigidBody* const other = Solids::StateOf(ground).body;
            // Scenery has no body and passes unless it is touchOnly. A wheel can't stand on its
            // own body or on one that keeps its level.
            return !ground.touchOnly && other != &body && !(other && other->keepsLevel);
        };
        const glm::vec3 hub =
            FromBullet(movement * ToBullet(wheel->Object().PointToWorld(wheel->centre)));
        // Calls Cast rather than Raycast, as Simulate has refreshed the solids and the direction
        // has unit length. The wheel's row of the layer table serves as the mask, and std::cref
        // saves a copy of the lambda.
        const RaycastHit ground =
            Cast(hub + up * WheelSupport::RayStartAboveHub, -up,
                 WheelSupport::RayLength(*wheel, fallSpeed, seconds),
                 m_CollidingLayers[wheel->Object().Layer()], std::cref(canStandOn));
        if (ground)
            support.AddWheel(*wheel, ground, seconds);
        wheel->m_IsGrounded = WheelSupport::IsGrounded(*wheel, ground);
        if (!wheel->m_IsGrounded)
            continue;
        // Reports one landing for each flight: the first grounded wheel sets isOnWheels below,
        // which keeps the other wheels from reporting theirs.
        if (!wasOnWheels && !body.m_State->isOnWheels)
            m_Touches->AddLanding(body, *ground.collider, {ground.point, ground.normal});
        body.m_State->isOnWheels = true;
    }
    // A body that follows its object still gets grounded wheels and landings, but no support
    // forces.
    if (!body.m_State->followsObject)
        support.Solve(seconds);
}

// --- rays ---

RaycastHit Physics::Raycast(const glm::vec3& origin, const glm::vec3& direction, float length,
                            uint32_t layers, const RigidBody* ignored)
{
    m_Solids->RefreshForSearch(layers);    // layers that the ray ignores can wait for the next step
    return Cast(origin, Normalise(direction), length, layers,
                [=](const Collider& collider)
                { return !ignored || Solids::StateOf(collider).body != ignored; });
}

RaycastHit Physics::Cast(const glm::vec3& origin, const glm::vec3& direction, float length,
                         uint32_t layers, const std::function<bool(const Collider&)>& isWanted)
{
    constexpr float MaxRayLength = 1e5f;    // beyond this, distances lose precision
    // The limit also keeps an infinite length out of the product, where a direction component of 0
    // would turn into NaN.
    const glm::vec3 end = origin + direction * std::min(length, MaxRayLength);
    const NearestHit nearest(m_Solids->Targets(), ToBullet(origin), ToBullet(end), layers,
                             isWanted);

    RaycastHit hit;
    hit.point = end;
    // After a miss this stays the full length asked for, even if it is infinite, while the point
    // lies at the shortened end.
    hit.distance = length;
    if (nearest.m_Collider)
    {
        hit.collider = nearest.m_Collider;
        hit.point = FromBullet(nearest.m_hitPointWorld);
        hit.normal = FromBullet(nearest.m_hitNormalWorld);
        // The fraction refers to the shortened ray: a hit at 0.25 of 200 m is 50 m away.
        hit.distance = std::min(length, MaxRayLength) * nearest.m_closestHitFraction;
    }
    if (IsDebugViewOn())
        m_Rays.push_back({origin, nearest.m_Collider ? hit.point : end, bool(hit)});
    return hit;
}

std::vector<Collider*> Physics::OverlapSphere(const glm::vec3& centre, float radius,
                                              uint32_t layers)
{
    m_Solids->RefreshForSearch(layers);
    btSphereShape sphere(radius);
    btCollisionObject probe;
    probe.setCollisionShape(&sphere);
    probe.getWorldTransform().setOrigin(ToBullet(centre));

    std::vector<Collider*> inside;
    // Goes through all colliders in order, and the result keeps that order.
    for (Collider* collider : m_Solids->Colliders())
    {
        const auto& state = Solids::StateOf(*collider);
        // Colliders without a shape have nothing to test and are left out.
        if (!(layers >> collider->Object().Layer() & 1) || !state.bulletShape.shape)
            continue;
        btCollisionObject ownObject;    // to test each part of a body separately
        ownObject.setCollisionShape(state.bulletShape.shape.get());
        // A collider without a Bullet object of its own is part of a body, so its pose is the
        // body's pose times its place within the body.
        ownObject.setWorldTransform(state.ownObject
                                        ? state.ownObject->object->getWorldTransform()
                                        : state.body->m_State->bullet.object->getWorldTransform() *
                                              state.bulletShape.localPose);
        AnyOverlap overlap;
        // Tests just these two objects, neither of which has to be added to the world.
        m_Solids->World().contactPairTest(&probe, &ownObject, overlap);
        if (overlap.isFound)
            inside.push_back(collider);
    }
    return inside;
}
}    // namespace engine
