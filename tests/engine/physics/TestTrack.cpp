/*
 * Provides what the physics tests share: roads, fences, boxes, karts and a recorder of contacts.
 * Tests build the track first, then create a `Kart`, which assembles its body, hull, recorder and
 * four wheels, and then call `Steps`. While the world runs, the recorder appends names to its
 * lists, and the tests compare these afterwards.
 */
#include "tests/engine/physics/TestTrack.h"

using namespace engine;

DESCRIBE(ContactRecorder)

void ContactRecorder::OnContactBegin(const Contact& contact)
{
    m_TouchedObjects.push_back(contact.object->Name());
    m_LastContact = contact;
    // Called last, so that the callback already finds the contact recorded.
    if (m_OnBegin)
        m_OnBegin(contact);
}

void ContactRecorder::OnContactEnd(const Contact& contact)
{
    // The object may no longer exist when a contact ends.
    m_SeparatedObjects.push_back(contact.object ? contact.object->Name() : "gone");
}

// Prefers the object that carries the body: a kart's collider sits on its child "Hull", but is to
// be recorded as "Kart".
static std::string OwnersName(const Collider& collider)
{
    return (collider.AttachedBody() ? collider.AttachedBody()->Object() : collider.Object()).Name();
}

void ContactRecorder::OnTriggerEnter(Collider& other)
{
    m_EnteredNames.push_back(OwnersName(other));
}

void ContactRecorder::OnTriggerExit(Collider& other)
{
    m_ExitedNames.push_back(OwnersName(other));
}

// The object has to be the first member, since the others are added to it during initialisation. A
// kart owns nothing: its object stays in the world when the `Kart` goes out of scope.
Kart::Kart(const glm::vec3& position, float yaw)
    : m_Object(SceneObject::Create("Kart")),
      m_Body(m_Object.Add<RigidBody>()),
      m_Hull(SceneObject::Create("Hull", &m_Object).Add<ConvexCollider>()),
      m_Contacts(m_Object.Add<ContactRecorder>())
{
    m_Object.SetPose(position, FromEuler({0, yaw, 0}));
    // Comes after the hull was created, but before the wheels, which get a layer of their own.
    m_Object.SetLayerOfAll(CarLayer);
    m_Body.mass = 1000;
    m_Body.inertia = {919.5505f, 458.4f, 919.5505f};
    m_Body.angularDrag = 10;
    m_Body.keepsLevel = true;

    std::vector<glm::vec3> corners;
    // The eight corners of a box 1.2 m wide, 0.7 m high and 2 m long, whose underside is 0.15 m
    // above the kart's origin.
    for (const float x : {-0.6f, 0.6f})
        for (const float y : {0.15f, 0.85f})
            for (const float z : {-1.0f, 1.0f})
                corners.emplace_back(x, y, z);
    m_Hull.SetPoints(corners);
    m_Hull.material = std::make_shared<PhysicsMaterial>();
    m_Hull.material->friction = 0;

    // The wheel at x 0.64 and z -0.69 is added last; a driving test relies on finding it with
    // `back()`.
    for (const float x : {-0.64f, 0.64f})
        for (const float z : {0.71f, -0.69f})
        {
            SceneObject& hub = SceneObject::Create("Wheel", &m_Object);
            hub.SetLayer(WheelLayer);
            hub.SetLocalPosition({x, 0.26f, z});
            m_Wheels.push_back(&hub.Add<Wheel>());
        }
}

int Kart::CountGroundedWheels() const
{
    return static_cast<int>(std::ranges::count_if(m_Wheels, &Wheel::IsGrounded));
}

TrackTest::TrackTest()
{
    m_Physics.SetLayersCollide(CarLayer, RoadLayer, false);    // only the wheels carry karts
}

void TrackTest::BuildRoad(float length, std::function<float(float z)> height)
{
    constexpr float Strip = 6;
    constexpr int StripsPerCollider = 10;
    // Whole colliders are built, so the road may become longer than asked: 700 m gives 12 pieces,
    // or 720 m.
    for (float start = 0; start < length; start += Strip * StripsPerCollider)
    {
        Triangles road;
        // Ten strips need eleven rows of points. The last row equals the first one of the next
        // piece, which leaves no gap.
        for (int i = 0; i <= StripsPerCollider; ++i)
        {
            const float z = start + float(i) * Strip;
            road.points.emplace_back(-20, height(z), z);
            road.points.emplace_back(20, height(z), z);
        }
        // Even points are at x -20, odd ones at x 20. The first strip becomes 0, 2, 1 and 1, 2, 3,
        // both wound to face upwards.
        for (uint32_t i = 0; i < 2 * StripsPerCollider; i += 2)
            road.corners.insert(road.corners.end(), {i, i + 2, i + 1, i + 1, i + 2, i + 3});
        SceneObject& piece = SceneObject::Create("Road");
        piece.SetLayer(RoadLayer);
        piece.Add<MeshCollider>().SetTriangles(road);
    }
}

void TrackTest::BuildFences(float length, float halfWidth)
{
    constexpr float FencePieceLength = 30;
    for (const float side : {-1.0f, 1.0f})
        for (float z = 0; z < length; z += FencePieceLength)
        {
            const float x = side * halfWidth;
            Triangles sheet;
            sheet.points = {{x, -0.5f, z},
                            {x, 2, z},
                            {x, -0.5f, z + FencePieceLength},
                            {x, 2, z + FencePieceLength}};
            // The winding is mirrored so that both fences face the road.
            if (side > 0)
                sheet.corners = {0, 2, 1, 1, 2, 3};
            else
                sheet.corners = {0, 1, 2, 1, 3, 2};
            // The names differ along z, but the two fences share them: there are two pieces called
            // "Fence 30".
            SceneObject& fence = SceneObject::Create("Fence " + std::to_string(int(z)));
            fence.SetLayer(FenceLayer);
            MeshCollider& collider = fence.Add<MeshCollider>();
            collider.sheet = true;
            collider.SetTriangles(sheet);
        }
}

BoxCollider& TrackTest::AddBox(const std::string& name, const glm::vec3& position,
                               const glm::vec3& size)
{
    SceneObject& object = SceneObject::Create(name);
    object.SetPosition(position);
    BoxCollider& box = object.Add<BoxCollider>();
    box.size = size;
    return box;
}

void TrackTest::Steps(int count, const std::function<void()>& beforeEach)
{
    for (int i = 0; i < count; ++i)
    {
        // Calling an empty `std::function` would throw.
        if (beforeEach)
            beforeEach();
        m_World.RunFrame(Clock::StandardStep);
    }
}
