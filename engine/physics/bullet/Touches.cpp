/*
 * Turns Bullet's contact manifolds into begin, stay and end calls on the components of the objects
 * involved. Collect runs after a simulation step and appends to a list of found touches, and
 * AddLanding queues wheel landings beside it. Notify then compares the found touches with those of
 * the previous call, which are kept sorted by key, and the difference decides which hook each pair
 * gets. Handlers may disable or destroy colliders, so handles are tested again before use.
 */
#include "engine/physics/bullet/Touches.h"

#include "engine/object/World.h"
#include "engine/physics/bullet/Solids.h"

namespace engine
{
namespace
{
// Indexed by Moment, so the order must stay Begin, Stay, End. The same holds for the trigger table
// and for the tables of hook methods further down.
constexpr unsigned ContactHooks[] = {ContactBeginHook, ContactStayHook, ContactEndHook};
constexpr unsigned TriggerHooks[] = {TriggerEnterHook, TriggerStayHook, TriggerExitHook};
constexpr unsigned AnyTriggerHook = TriggerEnterHook | TriggerStayHook | TriggerExitHook;

bool HasHook(const SceneObject& object, unsigned hooks)
{
    return std::ranges::any_of(object.Components(), [=](const Component* component)
                               { return component->Class().Hooks() & hooks; });
}

template <class Parameter, class Argument>
void CallHooks(const SceneObject& object, unsigned bit, void (Component::*hook)(Parameter),
               Argument& argument)
{
    for (Component* component : object.Components())
        if (component->Class().Hooks() & bit && component->ReceivesContacts())
            World::CallHook(*component, hook, argument);
}

// Without a body a collider counts as standing still.
glm::vec3 VelocityBefore(const RigidBody* body)
{
    return body ? Solids::StateOf(*body).velocityBefore : glm::vec3(0);
}

// The object that receives a collider's contacts, and that appears in the contacts of others.
SceneObject& OwnerOf(const Collider& collider)
{
    const RigidBody* const body = collider.AttachedBody();
    return body ? body->Object() : collider.Object();
}
}    // namespace

void Touches::Collect(btDispatcher& dispatcher)
{
    for (int i = 0; i < dispatcher.getNumManifolds(); ++i)
    {
        const btPersistentManifold& manifold = *dispatcher.getManifoldByIndexInternal(i);
        const btCollisionObject* const first = manifold.getBody0();
        const btCollisionObject* const second = manifold.getBody1();
        // Bullet keeps the old contact points of pairs that no longer collide.
        if (manifold.getNumContacts() == 0 || !dispatcher.needsCollision(first, second))
            continue;

        // The indices of the first contact choose the colliders for the whole manifold, as a body
        // can have several.
        const btManifoldPoint& firstContact = manifold.getContactPoint(0);
        Collider* a = BulletObject::Of(*first).colliders[firstContact.m_index0];
        Collider* b = BulletObject::Of(*second).colliders[firstContact.m_index1];
        // A trigger goes first. Two solids are ordered by id, so the key is the same whichever way
        // round Bullet reports them: ids 12 and 7 are swapped to 7 and 12.
        const bool isSwapped = b->trigger || (!a->trigger && b->InstanceId() < a->InstanceId());
        if (isSwapped)
            std::swap(a, b);

        Touch touch;
        touch.a = a;
        touch.b = b;
        // Layers are copied because the End call still reports them when the collider itself has
        // gone.
        touch.layerA = a->Object().Layer();
        touch.layerB = b->Object().Layer();
        touch.isTriggerVolume = a->trigger;
        const RigidBody* const bodyA = Solids::StateOf(*a).body;
        const RigidBody* const bodyB = Solids::StateOf(*b).body;
        // For triggers the key holds the trigger's object and the other collider's body. Colliders
        // 20 and 21 of body 9 inside a trigger on object 5 both give {5, 9}, and so merge into one
        // touch.
        touch.key = {touch.isTriggerVolume ? a->Object().InstanceId() : a->InstanceId(),
                     touch.isTriggerVolume && bodyB ? bodyB->InstanceId() : b->InstanceId()};
        touch.velocity = VelocityBefore(bodyB) - VelocityBefore(bodyA);
        touch.distance = Infinity;
        // Bullet keeps at most four points per manifold, which is the size of the points array.
        touch.count = manifold.getNumContacts();
        for (int each = 0; each < touch.count; ++each)
        {
            const btManifoldPoint& point = manifold.getContactPoint(each);
            // Bullet's normal points towards its first object. After a swap that is `b`, so the
            // normal is reversed to point towards `a`.
            const glm::vec3 normal = FromBullet(point.m_normalWorldOnB);
            touch.points[each] = {FromBullet(point.getPositionWorldOnB()),
                                  isSwapped ? -normal : normal};
            touch.distance = std::min(touch.distance, point.getDistance());
        }
        m_Found.push_back(std::move(touch));
    }
}

void Touches::AddLanding(RigidBody& body, Collider& ground, const ContactPoint& point)
{
    // The velocity is stored now, as the body's state may have changed by the time Notify runs.
    m_Landings.push_back({&body, &ground, point, VelocityBefore(&body)});
}

void Touches::Notify()
{
    // Binary search needs both lists sorted by key. Sorting by key and then distance satisfies
    // this too.
    const auto isIn = [](const std::vector<Touch>& sorted, const Touch& touch)
    { return std::ranges::binary_search(sorted, touch.key, {}, &Touch::key); };

    // A touch begins when the colliders meet, but only ends when Bullet no longer reports them as
    // close. With the same threshold for both, touches could begin and end again and again.
    std::vector<Touch> found = std::exchange(m_Found, {});
    // Must run while m_Touching still holds the previous touches. A solid pair 0.01 apart is
    // dropped if it is new, but stays if it was already touching.
    std::erase_if(found,
                  [&](const Touch& touch) {
                      return touch.distance > (touch.isTriggerVolume ? 0 : 0.005f) &&
                             !isIn(m_Touching, touch);
                  });
    // If a pair was found several times, only its closest contact is kept.
    std::ranges::sort(found, {},
                      [](const Touch& touch) { return std::make_pair(touch.key, touch.distance); });
    // Keeps the first of each run of equal keys. With distances -0.02 and 0.001 for one key, the
    // sort has put -0.02 first.
    const auto repeated = std::ranges::unique(found, {}, &Touch::key);
    found.erase(repeated.begin(), repeated.end());

    // The new state is stored before any hook runs, so a handler that asks for Points gets the
    // current contacts. The loops below use local lists, which handlers can't change.
    const std::vector<Touch> before = std::exchange(m_Touching, found);
    for (const Touch& touch : before)
        if (!isIn(found, touch))
            Notify(touch, Moment::End);
    for (const Touch& touch : found)
        if (!isIn(before, touch))
            Notify(touch, Moment::Begin);
    // The queue is emptied first, so a landing added by a handler waits for the next call.
    for (const Landing& landing : std::exchange(m_Landings, {}))
        Notify(landing);
    for (const Touch& touch : found)
        if (isIn(before, touch))
            Notify(touch, Moment::Stay);
}

void Touches::Notify(const Touch& touch, Moment moment)
{
    // An earlier handler may have disabled one of the colliders.
    const bool areCollidersRunning =
        touch.a && touch.b && touch.a->IsRunning() && touch.b->IsRunning();
    // End is let through even if a collider was disabled or destroyed, so that receivers can drop
    // what they track.
    if (moment != Moment::End && !areCollidersRunning)
        return;
    if (touch.isTriggerVolume)
    {
        // Trigger hooks take a reference to the other collider, so both must still exist, even for
        // End.
        if (touch.a && touch.b)
            NotifyTrigger(*touch.a, *touch.b, moment);
        return;
    }
    if (touch.a)
        NotifyContact(*touch.a, touch, moment);
    // Tested only now, because the hooks called for `a` may have destroyed `b`.
    if (touch.b)
        NotifyContact(*touch.b, touch, moment);
}

void Touches::NotifyTrigger(Collider& volume, Collider& other, Moment moment)
{
    constexpr void (Component::*Hooks[])(Collider&) = {Component::Hooks::TriggerEnter,
                                                       Component::Hooks::TriggerStay,
                                                       Component::Hooks::TriggerExit};
    const SceneObject& last = OwnerOf(volume);
    const SceneObject* listener = &volume.Object();
    // Climbs from the volume's object to the nearest one with any trigger hook, but not beyond the
    // object of its body. Testing for any hook, not just this moment's, keeps one listener for all
    // moments: if a child only handles enter, its parent doesn't get the exit.
    while (listener && !HasHook(*listener, AnyTriggerHook))
        listener = volume.AttachedBody() && listener == &last ? nullptr : listener->Parent();
    if (listener)
        CallHooks(*listener, TriggerHooks[int(moment)], Hooks[int(moment)], other);
}

void Touches::NotifyContact(const Collider& receiver, const Touch& touch, Moment moment)
{
    const SceneObject& object = OwnerOf(receiver);
    // Returns before the contact points are copied for nobody.
    if (!HasHook(object, ContactHooks[int(moment)]))
        return;
    const bool isReceiverA = touch.a == &receiver;
    Contact contact;
    contact.collider = isReceiverA ? touch.b : touch.a;
    contact.layer = isReceiverA ? touch.layerB : touch.layerA;
    // The object stays unset if the other collider has gone. Only the layer is known then.
    if (contact.collider)
        contact.object = OwnerOf(*contact.collider);
    // An End contact carries neither points nor velocity.
    if (moment != Moment::End)
    {
        contact.points.assign(touch.points.begin(), touch.points.begin() + touch.count);
        contact.relativeVelocity = touch.velocity;
        // The touch is stored from the view of `a`. For `b` both signs flip, so each receiver gets
        // normals towards itself and the other's velocity relative to its own.
        if (!isReceiverA)
        {
            contact.relativeVelocity = -touch.velocity;
            for (ContactPoint& point : contact.points)
                point.normal = -point.normal;
        }
    }
    CallContactHooks(object, contact, moment);
}

void Touches::CallContactHooks(const SceneObject& receiver, const Contact& contact, Moment moment)
{
    constexpr void (Component::*Hooks[])(const Contact&) = {Component::Hooks::ContactBegin,
                                                            Component::Hooks::ContactStay,
                                                            Component::Hooks::ContactEnd};
    CallHooks(receiver, ContactHooks[int(moment)], Hooks[int(moment)], contact);
}

// Sends Begin to both sides. A landing never enters m_Touching, so it causes no Stay or End.
void Touches::Notify(const Landing& landing)
{
    const auto areBothRunning = [&]
    {
        return landing.body && landing.ground && landing.body->IsRunning() &&
               landing.ground->IsRunning();
    };
    if (!areBothRunning())
        return;
    SceneObject& ground = OwnerOf(*landing.ground);
    // The ground is treated as at rest, so relative to the body it moves at the body's reversed
    // velocity.
    CallContactHooks(landing.body->Object(),
                     {ground,
                      landing.ground,
                      landing.ground->Object().Layer(),
                      {landing.point},
                      -landing.velocity},
                     Moment::Begin);
    // The body's handlers may have disabled or destroyed either side.
    if (!areBothRunning())
        return;
    // A landing doesn't say which of the body's colliders is involved, so the first one is
    // reported, or null if there are none.
    const auto& colliders = Solids::StateOf(*landing.body).bullet.colliders;
    Collider* const firstCollider = colliders.empty() ? nullptr : colliders.front();
    CallContactHooks(ground,
                     {landing.body->Object(),
                      firstCollider,
                      landing.body->Object().Layer(),
                      {{landing.point.position, -landing.point.normal}},
                      landing.velocity},
                     Moment::Begin);
}

std::vector<ContactPoint> Touches::Points() const
{
    std::vector<ContactPoint> points;
    for (const Touch& touch : m_Touching)
        for (int i = 0; i < touch.count; ++i)
        {
            // Stored normals point towards `a`. They are kept if `a` has a body, also when both
            // have one, and reversed otherwise to point towards `b`.
            const bool isPushed = touch.a && touch.a->AttachedBody();
            const ContactPoint& point = touch.points[i];
            points.push_back({point.position, isPushed ? point.normal : -point.normal});
        }
    return points;
}
}    // namespace engine
