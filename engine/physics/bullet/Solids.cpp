/*
 * Keeps a Bullet world in step with the scene's bodies and colliders. Adding a collider only lists
 * it; a later Refresh compares its current values with those last synced, then creates, moves or
 * rebuilds its shape. Colliders of a running body are joined into that body's shape, while
 * triggers, touch-only colliders and those without a body get a static object of their own.
 * RefreshForStep brings everything up to date, and MoveObjects copies the simulated poses back to
 * the scene. Rays use a cached list of targets, which is dropped when objects come, go or
 * invalidate its trees.
 */
#include "engine/physics/bullet/Solids.h"

namespace engine
{
namespace
{
btTransform PoseOf(const SceneObject& object, const glm::vec3& centre = glm::vec3(0))
{
    return btTransform(ToBullet(object.Rotation()), ToBullet(object.PointToWorld(centre)));
}

// The object's scale. Bullet's objects can't be scaled, so it must be applied to their shapes.
glm::mat3 ScaleOf(const SceneObject& owner)
{
    // The world matrix is rotation times scale, so undoing the rotation on the left leaves the
    // scale.
    return glm::mat3_cast(glm::conjugate(owner.Rotation())) * glm::mat3(owner.WorldMatrix());
}

// Multiplies local transforms, as world matrices are too imprecise far from the origin.
glm::mat4 ToBulletObject(const SceneObject& object, const SceneObject& owner,
                         const glm::vec3& centre)
{
    // Walks up from object to owner, which must be the object itself or one of its ancestors, as
    // the loop ends only there. If both are the same, only scale and centre remain. Example: a
    // child at x = 2 in an owner with its centre at 0.5 and a scale of 2 ends up at (2 - 0.5) * 2
    // = 3.
    glm::mat4 matrix(1);
    for (const SceneObject* each = &object; each != &owner; each = each->Parent())
    {
        glm::mat4 local(glm::mat3_cast(each->LocalRotation()));
        for (int i = 0; i < 3; ++i)
            local[i] *= each->LocalScale()[i];
        local[3] = glm::vec4(each->LocalPosition(), 1);
        matrix = local * matrix;
    }
    matrix[3] -= glm::vec4(centre, 0);
    return glm::mat4(ScaleOf(owner)) * matrix;
}

bool IsSame(const glm::mat4& a, const glm::mat4& b)
{
    // The tolerance absorbs rounding when an unchanged matrix is computed again, which would
    // otherwise rebuild the shape. The bottom row is the same in all these matrices and is not
    // compared.
    constexpr float MaxDifference = 1e-4f;
    for (int i = 0; i < 4; ++i)
        for (int j = 0; j < 3; ++j)
            if (std::abs(a[i][j] - b[i][j]) > MaxDifference)
                return false;
    return true;
}

// True if rays can use the object's triangles directly: it is a mesh with its vertices in world
// space.
bool IsSceneryMesh(const BulletObject& solid)
{
    return solid.object->getCollisionShape()->getShapeType() == TRIANGLE_MESH_SHAPE_PROXYTYPE &&
           solid.object->getWorldTransform() == btTransform::getIdentity();
}

// By default, Bullet's pools take 4 MB, which delays the start. A race has fewer than 50 pairs of
// objects close to each other, and if a pool is full, Bullet uses the heap.
btDefaultCollisionConstructionInfo PoolSizes()
{
    btDefaultCollisionConstructionInfo sizes;
    sizes.m_defaultMaxPersistentManifoldPoolSize = 256;
    sizes.m_defaultMaxCollisionAlgorithmPoolSize = 256;
    return sizes;
}
}    // namespace

Solids::Solids() : m_Configuration(PoolSizes())
{
    InstallContactRules();
    m_World.setGravity({0, 0, 0});    // Physics applies gravity itself
    // Bullet then updates only the boxes of active objects during a step. Static colliders sleep,
    // so whoever moves one must call updateSingleAabb.
    m_World.setForceUpdateAllAabbs(false);
    m_World.getPairCache()->setOverlapFilterCallback(&m_PairFilter);
    // Processes colliding pairs in a fixed order. Otherwise, objects that no longer exist could
    // affect the result of collisions.
    m_World.getDispatchInfo().m_deterministicOverlappingPairs = true;
}

Solids::~Solids()
{
    // Remove erases its argument from the list, which ends both loops. Colliders go first, so the
    // bodies have no shapes left to detach.
    while (!m_Colliders.empty())
        Remove(*m_Colliders.back());
    while (!m_Bodies.empty())
        Remove(*m_Bodies.back());
}

// --- bodies ---

void Solids::Add(RigidBody& body)
{
    BulletObject& bullet = body.m_State->bullet;
    bullet.body = &body;
    // Bullet needs a shape from the start, so the body gets an empty compound until JoinShapes
    // replaces it.
    bullet.compound = std::make_unique<btCompoundShape>(false);
    // Bullet would treat a body with a mass of 0 as static. SetMass replaces these values later.
    btRigidBody::btRigidBodyConstructionInfo info(1, nullptr, bullet.compound.get(), {1, 1, 1});
    info.m_friction = 1;
    info.m_startWorldTransform = PoseOf(body.Object(), body.centreOfMass);
    auto rigid = std::make_unique<btRigidBody>(info);
    rigid->setUserPointer(&bullet);
    rigid->setFlags(BT_DISABLE_WORLD_GRAVITY);
    rigid->setActivationState(DISABLE_DEACTIVATION);
    // Without this flag, Bullet doesn't call the contact-added callback for the body.
    rigid->setCollisionFlags(btCollisionObject::CF_CUSTOM_MATERIAL_CALLBACK);
    m_World.addRigidBody(rigid.get(), -1, -1);
    bullet.object = std::move(rigid);
    body.m_State->synced = {};
    body.m_State->followsObject = false;
    body.m_State->isOnWheels = false;
    m_Bodies.push_back(&body);
    m_Targets.reset();
    // The count is part of each collider's synced state, so a change makes every collider look up
    // its body again at its next refresh. That is how existing colliders join a new body.
    ++m_BodyChangeCount;
}

void Solids::Remove(RigidBody& body)
{
    BulletObject& bullet = body.m_State->bullet;
    // Each Detach rebuilds the body's shape, so this must happen while the rigid body still
    // exists.
    while (!bullet.colliders.empty())
        Detach(*bullet.colliders.back());
    m_World.removeRigidBody(&bullet.Rigid());
    bullet.object.reset();
    bullet.compound.reset();
    m_Targets.reset();
    std::erase(m_Bodies, &body);
    // A pointer left in this list would be used by the next refresh.
    std::erase(m_ReshapedBodies, &body);
    // Also detaches triggers and touch-only colliders, which aren't in the body's own list.
    for (Collider* collider : m_Colliders)
        if (collider->m_State->body == &body)
            Detach(*collider);
    ++m_BodyChangeCount;
}

void Solids::Refresh(RigidBody& body)
{
    RigidBody::State& state = *body.m_State;
    btRigidBody& rigid = state.bullet.Rigid();
    // A body that follows its object is kinematic: the scene moves it and Bullet only reads its
    // pose. Otherwise Bullet moves it and MoveObjects writes to the scene.
    if (const bool followsObject = body.FollowsObject(); followsObject != state.followsObject)
    {
        state.followsObject = followsObject;
        const int flags = rigid.getCollisionFlags() & ~btCollisionObject::CF_KINEMATIC_OBJECT;
        rigid.setCollisionFlags(flags |
                                (followsObject ? btCollisionObject::CF_KINEMATIC_OBJECT : 0));
        const float pushFactor = followsObject ? 0 : 1;    // with 0, nothing can push the body
        rigid.setLinearFactor({pushFactor, pushFactor, pushFactor});
        rigid.setAngularFactor(pushFactor);
    }

    const uint32_t version = body.Object().Version();
    if (version == state.synced.version && body.centreOfMass == state.synced.centreOfMass)
        return;
    const btTransform pose = PoseOf(body.Object(), body.centreOfMass);
    constexpr float TeleportDistance = 4;
    // Must be measured before the pose is overwritten below. Bullet derives a kinematic body's
    // speed from its last two poses, so a jump of 5 m in a step of 1/60 s would count as 300 m/s.
    const bool hasJumped =
        pose.getOrigin().distance(rigid.getWorldTransform().getOrigin()) > TeleportDistance;
    rigid.setCenterOfMassTransform(pose);
    if (hasJumped)    // otherwise a teleported kinematic body would seem to move at high speed
        rigid.setInterpolationWorldTransform(pose);
    m_World.updateSingleAabb(&rigid);
    // Shapes are placed relative to the centre of mass, so all of the body's colliders must be
    // placed again.
    if (body.centreOfMass != state.synced.centreOfMass)
        ++m_BodyChangeCount;
    state.synced.version = version;
    state.synced.centreOfMass = body.centreOfMass;
}

void Solids::SetMass(RigidBody& body)
{
    RigidBody::State& state = *body.m_State;
    btRigidBody& rigid = state.bullet.Rigid();
    // A mass of 0 would turn the body into a static one.
    const float mass = std::max(body.mass, 0.001f);
    btVector3 inertia = ToBullet(body.inertia);
    if (body.inertia == glm::vec3(0))
    {
        const btCollisionShape& shape = *rigid.getCollisionShape();
        inertia = btVector3(mass, mass, mass) / 6;    // as for a 1 m cube
        // Bullet can't compute the inertia of a concave shape such as a triangle mesh, so that
        // case keeps the cube's.
        if (!state.bullet.colliders.empty() && !shape.isConcave())
            shape.calculateLocalInertia(mass, inertia);
    }
    rigid.setMassProps(mass, inertia);
    // setMassProps only stores the local inertia; this derives the one in world space from it.
    rigid.updateInertiaTensor();
    // Stores the value as set, not the limited one. Otherwise a mass of 0 would differ at every
    // refresh and be applied again each time.
    state.synced.mass = body.mass;
    state.synced.inertia = body.inertia;
}

void Solids::MoveObjects()
{
    for (RigidBody* body : m_Bodies)
    {
        RigidBody::State& state = *body->m_State;
        if (state.followsObject)
            continue;
        const btTransform& pose = state.bullet.Rigid().getWorldTransform();
        SceneObject& object = body->Object();
        // Bullet's origin is the centre of mass, so this first puts the object's origin there. The
        // correction below then moves it back by the rotated and scaled offset. Example without
        // rotation or scale: with the centre of mass at (10, 0, 0) and an offset of (0, 1, 0),
        // PointToWorld gives (10, 1, 0), and the object ends up at (10, -1, 0).
        object.SetPose(FromBullet(pose.getOrigin()), FromBullet(pose.getRotation()));
        if (body->centreOfMass != glm::vec3(0))
            object.SetPosition(2.0f * object.Position() - object.PointToWorld(body->centreOfMass));
        // Marks the move as known, or the next refresh would write the same pose back to Bullet.
        state.synced.version = object.Version();
    }
}

// --- colliders ---

void Solids::Add(Collider& collider)
{
    m_Colliders.push_back(&collider);
    // Listed as active too, so that a search before the next step already finds it.
    m_ActiveColliders.push_back(&collider);
    collider.m_State->synced = {};
}

void Solids::Remove(Collider& collider)
{
    Detach(collider);
    std::erase(m_Colliders, &collider);
    std::erase(m_ActiveColliders, &collider);
}

void Solids::Refresh()
{
    Refresh(m_Colliders, ~0u);
}

void Solids::RefreshForStep()
{
    // A collider without a body leaves the active list after 50 steps without a change, and
    // searches no longer check it. If it moves later, the next full Refresh notices and makes it
    // active again. The counter stops at the limit, so it can't overflow.
    constexpr int StepsToSettle = 50;
    Refresh();
    m_ActiveColliders.clear();
    for (Collider* collider : m_Colliders)
    {
        Collider::State& state = *collider->m_State;
        if (state.body || state.unchangedStepCount < StepsToSettle)
            m_ActiveColliders.push_back(collider);
        state.unchangedStepCount = std::min(state.unchangedStepCount + 1, StepsToSettle);
    }
}

void Solids::RefreshForSearch(uint32_t layers)
{
    Refresh(m_ActiveColliders, layers);
}

void Solids::Refresh(const std::vector<Collider*>& colliders, uint32_t layers)
{
    const auto isOnLayers = [=](const Collider* collider)
    { return layers >> collider->Object().Layer() & 1; };
    // Refreshes moved bodies on all layers, because Bullet derives the speed of kinematic bodies
    // from their positions, and must notice when a body leaves a trigger.
    for (RigidBody* body : m_Bodies)
        if (layers == ~0u || body->Object().Version() != body->m_State->synced.version)
            Refresh(*body);
    for (Collider* collider : colliders)
        if (isOnLayers(collider))
            Refresh(*collider);
    // Several colliders added to one body cause a single rebuild here. The body is refreshed
    // first, as the loop above may have skipped one whose centre of mass changed while its object
    // stood still; its new shapes are already placed around the new centre.
    for (RigidBody* body : std::exchange(m_ReshapedBodies, {}))
    {
        Refresh(*body);
        JoinShapes(*body);
    }
    for (RigidBody* body : m_Bodies)
        if (body->mass != body->m_State->synced.mass ||
            body->inertia != body->m_State->synced.inertia)
            SetMass(*body);
}

void Solids::Refresh(Collider& collider)
{
    const SceneObject& object = collider.Object();
    Collider::State& state = *collider.m_State;
    const Collider::State::SyncedState now{object.Version(), m_BodyChangeCount,  object.Layer(),
                                           collider.trigger, collider.touchOnly, collider.Values()};
    if (now == state.synced)
        return;

    RigidBody* body = collider.AttachedBody();
    // Colliders of a body that isn't running are treated as if they had none, and become static
    // objects.
    if (body && !body->IsRunning())
        body = nullptr;
    const bool isPartOfBody = body && !collider.trigger && !collider.touchOnly;
    const glm::mat4 toBulletObject =
        ToBulletObject(object, isPartOfBody ? body->Object() : object,
                       isPartOfBody ? body->centreOfMass : glm::vec3(0));
    // Copies the two counters that may differ without needing a new shape. If the rest is equal,
    // and so are the body and the matrix relative to it, the shape can stay. Moving a whole kart
    // changes the version but not that matrix, while moving a collider within the kart changes
    // both.
    Collider::State::SyncedState moved = state.synced;
    moved.version = now.version;
    moved.bodyChangeCount = now.bodyChangeCount;
    const bool hasOnlyMoved =
        now == moved && body == state.body && IsSame(toBulletObject, state.toBulletObject);
    if (!hasOnlyMoved)
    {
        // Detach clears the state, so it must come before the new values are stored. If MakeShape
        // returns no shape, the collider stays out of the world and is tried again only after a
        // change.
        Detach(collider);
        state.toBulletObject = toBulletObject;
        state.body = body;
        state.bulletShape = collider.MakeShape(toBulletObject);
        if (state.bulletShape.shape)
            AddToWorld(collider);
    }
    else if (state.ownObject)
    {
        // Clips often set the same pose again in every frame.
        const btTransform pose = PoseOf(object) * state.bulletShape.localPose;
        if (pose != state.ownObject->object->getWorldTransform())
        {
            // Checked before the pose changes, since a mesh counts as scenery only while its pose
            // is the identity. The ray trees would keep its old place. Other targets are read
            // through their objects, so moving them doesn't invalidate the list.
            if (IsSceneryMesh(*state.ownObject))
                m_Targets.reset();
            state.ownObject->object->setWorldTransform(pose);
            m_World.updateSingleAabb(state.ownObject->object.get());
        }
    }
    if (!hasOnlyMoved || now.version != state.synced.version)
        state.unchangedStepCount = 0;
    state.synced = now;
}

void Solids::AddToWorld(Collider& collider)
{
    Collider::State& state = *collider.m_State;
    state.bulletShape.shape->setUserPointer(&collider);
    state.bulletShape.shape->setUserIndex(0);
    if (state.body && !collider.trigger && !collider.touchOnly)
    {
        state.body->m_State->bullet.colliders.push_back(&collider);
        // Only queues the body; Refresh rebuilds its shape once all colliders have been handled.
        if (std::ranges::find(m_ReshapedBodies, state.body) == m_ReshapedBodies.end())
            m_ReshapedBodies.push_back(state.body);
        return;
    }
    state.ownObject = std::make_unique<BulletObject>();
    state.ownObject->body = state.body;
    state.ownObject->isTriggerVolume = collider.trigger;
    state.ownObject->colliders = {&collider};
    state.ownObject->object = std::make_unique<btCollisionObject>();
    btCollisionObject& object = *state.ownObject->object;
    object.setUserPointer(state.ownObject.get());
    object.setCollisionShape(state.bulletShape.shape.get());
    object.setWorldTransform(PoseOf(collider.Object()) * state.bulletShape.localPose);
    // With CF_NO_CONTACT_RESPONSE, contacts are still found but push nothing.
    object.setCollisionFlags(
        btCollisionObject::CF_STATIC_OBJECT | btCollisionObject::CF_CUSTOM_MATERIAL_CALLBACK |
        (collider.trigger || collider.touchOnly ? btCollisionObject::CF_NO_CONTACT_RESPONSE : 0));
    object.forceActivationState(ISLAND_SLEEPING);
    m_World.addCollisionObject(&object, -1, -1);
    if (!state.ownObject->isTriggerVolume)
        m_Targets.reset();
}

void Solids::Detach(Collider& collider)
{
    Collider::State& state = *collider.m_State;
    if (state.ownObject)
    {
        m_World.removeCollisionObject(state.ownObject->object.get());
        if (!state.ownObject->isTriggerVolume)
            m_Targets.reset();
    }
    else if (state.body && std::erase(state.body->m_State->bullet.colliders, &collider) > 0)
        JoinShapes(*state.body);
    state.ownObject.reset();
    state.body = nullptr;
    state.bulletShape = {};
    state.synced = {};
    state.toBulletObject = glm::mat4(0);    // so that the next Refresh recreates the shape
}

void Solids::JoinShapes(RigidBody& body)
{
    BulletObject& bullet = body.m_State->bullet;
    btRigidBody& rigid = bullet.Rigid();
    // Cached contacts and algorithms refer to the old child shapes, so they must go before the
    // shape changes.
    m_World.getPairCache()->cleanProxyFromPairs(rigid.getBroadphaseHandle(), &m_Dispatcher);

    auto joined = std::make_unique<btCompoundShape>(false);
    for (size_t i = 0; i < bullet.colliders.size(); ++i)
    {
        BulletShape& bulletShape = bullet.colliders[i]->m_State->bulletShape;
        // The index equals the position in the collider list, which NearestHit relies on to find
        // the collider that was hit.
        bulletShape.shape->setUserIndex(static_cast<int>(i));
        joined->addChildShape(bulletShape.localPose, bulletShape.shape.get());
    }
    // A single shape without an offset is used directly, which spares Bullet the detour through a
    // compound.
    const bool isOneShape =
        bullet.colliders.size() == 1 && joined->getChildTransform(0) == btTransform::getIdentity();
    // The body must refer to the new shape before the assignment below destroys the old compound.
    rigid.setCollisionShape(isOneShape ? joined->getChildShape(0) : joined.get());
    bullet.compound = std::move(joined);
    m_World.updateSingleAabb(&rigid);
    // An inertia that isn't set by hand is computed from the shape, so it must follow each
    // rebuild.
    SetMass(body);
}

const RayTargets& Solids::Targets()
{
    // Built on first use after a change. The list holds plain pointers, so code that adds or
    // removes a target must reset it.
    if (m_Targets)
        return *m_Targets;
    m_Targets.emplace();
    // A layer gets an entry only with its first mesh, so no SceneryTree is built from an empty
    // list. The trees keep the order in which the colliders were added.
    std::map<int, std::vector<const btCollisionObject*>> scenery;
    for (const Collider* collider : m_Colliders)
        if (const auto& ownObject = collider->m_State->ownObject;
            ownObject && !ownObject->isTriggerVolume)
        {
            if (IsSceneryMesh(*ownObject))
                scenery[collider->Object().Layer()].push_back(ownObject->object.get());
            else
                m_Targets->others.push_back(ownObject->object.get());
        }
    for (const RigidBody* body : m_Bodies)
        m_Targets->others.push_back(body->m_State->bullet.object.get());
    for (const auto& [layer, meshes] : scenery)
        m_Targets->scenery.emplace(layer, meshes);
    return *m_Targets;
}

void Solids::ClearContacts()
{
    // Discards the cached contacts of bodies with several colliders. The pairs themselves stay, so
    // Bullet finds the contacts anew in the next step.
    for (RigidBody* body : m_Bodies)
        if (BulletObject& bullet = body->m_State->bullet; bullet.colliders.size() > 1)
            m_World.getPairCache()->cleanProxyFromPairs(bullet.object->getBroadphaseHandle(),
                                                        &m_Dispatcher);
}
}    // namespace engine
