/*
 * Drives karts and loose bodies into walls, boxes and each other and checks their movement and the
 * contacts reported to them. Steps() can run a function along with the steps, which the tests use
 * to keep up a speed or to record the highest value on the way. The fixture builds the road first,
 * so karts list "Road" among the objects they touched.
 */
#include "engine/physics/SphereCollider.h"
#include "tests/engine/physics/TestTrack.h"

using namespace engine;

class ContactTest : public TrackTest
{
protected:
    ContactTest() { BuildRoad(120); }
    using Names = std::vector<std::string>;
};

TEST_F(ContactTest, CollisionsCanBeDisabledForLayersAndPairsDuringContact)
{
    BoxCollider& wall = AddBox("Wall", {0, 1, 30}, {10, 2, 1});
    wall.Object().SetLayer(12);
    Kart kart({0, 0, 27});
    const auto press = [&] { kart.m_Body.SetVelocity({0, 0, 3}); };
    const auto positionZ = [&] { return kart.m_Object.Position().z; };
    // The speed is set again and again, as the wall would otherwise stop the kart for good. The
    // wall's near side is at z = 29.5, which keeps the kart's centre before 28.6.
    Steps(50, press);
    EXPECT_LT(positionZ(), 28.6f);
    EXPECT_EQ(kart.m_Contacts.m_TouchedObjects, (Names{"Road", "Wall"}));

    m_Physics.SetLayersCollide(CarLayer, 12, false);
    Steps(5, press);
    EXPECT_GT(positionZ(), 28.7f);
    // Disabling the layers in the middle of a contact must also report its end.
    EXPECT_EQ(kart.m_Contacts.m_SeparatedObjects, Names{"Wall"});

    // When contacts are enabled again, the overlapping bodies separate gently.
    m_Physics.SetLayersCollide(CarLayer, 12, true);
    float fastest = 0;
    Steps(100, [&] { fastest = std::max(fastest, kart.Speed()); });
    // The kart was pressed forward at 3, so the limit of 3.1 leaves no room for being thrown out
    // of the wall.
    EXPECT_LT(fastest, 3.1f);
    EXPECT_LT(positionZ(), 28.6f);

    // Now only this pair is ignored, while the layers still collide. Passing 32 means that the
    // kart is through the wall, which ends at 30.5.
    m_Physics.SetIgnored(wall, kart.m_Hull, true);
    Steps(100, press);
    EXPECT_GT(positionZ(), 32);
}

TEST_F(ContactTest, KartsPushEachOtherSidewaysAndStayOnTheRoad)
{
    Kart left({0, 0, 30});
    Kart right({3, 0, 30});
    Steps(5);
    left.m_Body.SetVelocity({20, 0, 0});
    float highest = 0;
    Steps(
        30,
        [&]
        {
            // Tracks the peak over the steps, since a short hop would be over by the time of the
            // checks below.
            highest = std::max({highest, left.m_Object.Position().y, right.m_Object.Position().y});
            EXPECT_GT(right.m_Object.UpDirection().y, 0.999f);
        });
    EXPECT_GT(right.m_Object.Position().x, 3.2f);
    EXPECT_LT(highest, 0.02f);
    EXPECT_EQ(right.m_Contacts.m_TouchedObjects, (Names{"Road", "Kart"}));
    // The normal points towards the kart that receives the contact, here along x away from the
    // left one.
    EXPECT_GT(right.m_Contacts.m_LastContact.points.at(0).normal.x, 0.99f);
    EXPECT_GT(right.m_Contacts.m_LastContact.relativeVelocity.x, 10);
}

TEST_F(ContactTest, OverlappingKartsSeparateGently)
{
    Kart one({0, 0, 30});
    Kart other({0.5f, 0, 30.5f});
    // The karts start inside each other. Ignoring the pair lets them settle without being pushed,
    // so that the separation starts from rest.
    m_Physics.SetIgnored(one.m_Hull, other.m_Hull, true);
    Steps(20);
    EXPECT_NEAR(other.m_Object.Position().x, 0.5f, 0.01f);
    m_Physics.SetIgnored(one.m_Hull, other.m_Hull, false);
    float fastest = 0;
    Steps(100, [&] { fastest = std::max({fastest, one.Speed(), other.Speed()}); });
    EXPECT_LT(fastest, 0.5f);
    EXPECT_GT(Distance(one.m_Object.Position(), other.m_Object.Position()), 1.15f);
    EXPECT_NEAR(one.m_Object.Position().y, other.m_Object.Position().y, 0.02f);
}

TEST_F(ContactTest, HandlersMayChangeAnything)
{
    for (int i = 0; i < 4; ++i)
        AddBox("Box " + std::to_string(i), {float(i) - 1.5f, 0.5f, 30}, {0.9f, 1, 0.5f});
    Kart kart({0, 0, 20});
    kart.m_Contacts.m_OnBegin = [&](const Contact& contact)
    {
        // The road must stay, so its contact is left out.
        if (contact.layer == RoadLayer)
            return;
        contact.object->DestroyNow();
        // This kart has no name and ends with the statement, so one is created and given up within
        // the handler.
        Kart(kart.m_Object.Position() + glm::vec3(0, 5, 0));
        kart.m_Hull.SetEnabled(false);
        kart.m_Hull.SetEnabled(true);
        kart.m_Object.SetParent(&SceneObject::Create("Carrier"));
        m_Physics.SetLayersCollide(CarLayer, CarLayer, false);
        // Restores the speed that the impact took, so that the kart gets past z = 40.
        kart.m_Body.SetVelocity({0, 0, 15});
    };
    kart.m_Body.SetVelocity({0, 0, 15});
    Steps(100);
    EXPECT_GT(kart.m_Object.Position().z, 40);
    EXPECT_GE(kart.m_Contacts.m_TouchedObjects.size(), 2u);
}

TEST_F(ContactTest, TouchOnlyCollidersReportContactsWithoutPushing)
{
    BoxCollider& zone = AddBox("Zone", {0, 1, 40}, {10, 4, 2});
    zone.touchOnly = true;
    ContactRecorder& zoneContacts = zone.Object().Add<ContactRecorder>();
    Kart kart({0, 0, 20});
    kart.m_Body.SetVelocity({0, 0, 30});
    Steps(100);
    // The kart passes the zone with its speed unchanged, yet both sides record the beginning of
    // the contact, and the zone its end too.
    EXPECT_NEAR(kart.m_Body.Velocity().z, 30, 0.01f);
    EXPECT_EQ(kart.m_Contacts.m_TouchedObjects, (Names{"Road", "Zone"}));
    EXPECT_EQ(zoneContacts.m_TouchedObjects, Names{"Kart"});
    EXPECT_EQ(zoneContacts.m_SeparatedObjects, Names{"Kart"});
}

TEST_F(ContactTest, LooseBodiesRestOnTheRoadAndSlideOverItsSeams)
{
    SceneObject& crate = SceneObject::Create("Crate");
    crate.SetPosition({0, 3, 20});
    crate.Add<RigidBody>();
    crate.Add<BoxCollider>();
    SceneObject& ball = SceneObject::Create("Ball");
    ball.SetPosition({5, 3, 20});
    ball.Add<RigidBody>();
    ball.Add<SphereCollider>().material = std::make_shared<PhysicsMaterial>();
    ball.Get<SphereCollider>()->material->bounce = 0.8f;
    Steps(100);
    // The crate's centre rests half its height above the road, while the ball, with its bounce of
    // 0.8, is still in the air.
    EXPECT_NEAR(crate.Position().y, 0.5f, 0.02f);
    EXPECT_GT(ball.Position().y, 0.7f);

    crate.Get<BoxCollider>()->material = std::make_shared<PhysicsMaterial>();
    // Without friction the crate should keep its speed of 20, so any loss or hop would come from
    // catching on a seam.
    crate.Get<BoxCollider>()->material->friction = 0;
    crate.Get<RigidBody>()->SetVelocity({0, 0, 20});
    float highest = 0;
    Steps(150, [&] { highest = std::max(highest, crate.Position().y); });
    EXPECT_LT(highest, 0.55f);
    EXPECT_NEAR(crate.Get<RigidBody>()->Velocity().z, 20, 0.5f);
}
