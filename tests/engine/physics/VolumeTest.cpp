/*
 * Checks that trigger volumes report a kart once when it enters and once when it leaves, whether
 * it drives fast, is teleported or is moved as a kinematic body. `AddVolume` puts a recorder on
 * the volume itself, and the steps fill its lists of names. Lists are compared as a whole, so a
 * repeated report fails a test just as a missing one does.
 */
#include "engine/physics/TriggerListener.h"
#include "tests/engine/physics/TestTrack.h"

using namespace engine;

class VolumeTest : public TrackTest
{
protected:
    VolumeTest() { BuildRoad(600); }

    // Adds a trigger volume across the road. The result records what enters and leaves it.
    ContactRecorder& AddVolume(float z, float depth)
    {
        // The box is centred at height 1 and 2 m high, so it stands on the flat road.
        BoxCollider& volume = AddBox("Volume", {0, 1, z}, {16, 2, depth});
        volume.trigger = true;
        return volume.Object().Add<ContactRecorder>();
    }
    using Names = std::vector<std::string>;
};

TEST_F(VolumeTest, ACarAt60MetresASecondEntersAndLeavesEachOnce)
{
    std::vector<ContactRecorder*> volumes;
    // Every second volume is just 0.2 m deep. To pass 400 m within 350 steps, the kart must cover
    // more than 1.1 m a step, so it could jump over these.
    for (int i = 0; i < 20; ++i)
        volumes.push_back(&AddVolume(30 + float(i) * 17.3f, i % 2 ? 0.2f : 4.0f));
    Kart kart({0, 0, 10});
    kart.m_Body.SetVelocity({0, 0, 60});
    Steps(350);
    // The last volume is at 30 + 19 * 17.3 = 358.7, so the kart must have left them all.
    ASSERT_GT(kart.m_Object.Position().z, 400);
    for (const ContactRecorder* volume : volumes)
    {
        EXPECT_EQ(volume->m_EnteredNames, Names{"Kart"});
        EXPECT_EQ(volume->m_ExitedNames, Names{"Kart"});
    }
    EXPECT_TRUE(kart.m_Contacts.m_EnteredNames.empty());    // only the volume is notified
}

TEST_F(VolumeTest, IgnoresLayersThatAreHiddenFromTriggers)
{
    for (const bool isHidden : {false, true})
    {
        // The flag becomes a mask of layers: false gives 0, which hides none, and true gives 1 <<
        // 8, the road's bit.
        m_Physics.HideFromTriggers(isHidden << RoadLayer);
        ContactRecorder& trap = AddVolume(isHidden ? 100 : 200, 4);
        trap.Object().Add<RigidBody>().SetKinematic(true);
        // Lowered by 1 m, the box reaches from -1 to 1 and cuts through the road at height 0.
        trap.Object().SetPosition(trap.Object().Position() - Up);
        Steps(3);
        EXPECT_EQ(trap.m_EnteredNames.empty(), isHidden);
    }
}

TEST_F(VolumeTest, TeleportedAndKinematicCarsEnterAndLeaveOnce)
{
    ContactRecorder& far = AddVolume(200, 4);
    ContactRecorder& around = AddVolume(20, 4);
    around.Object().Get<Collider>()->SetEnabled(false);
    Kart kart({0, 0, 20});
    Steps(10);
    EXPECT_TRUE(around.m_EnteredNames.empty());
    // The kart already stands inside, so switching the collider on must count as entering.
    around.Object().Get<Collider>()->SetEnabled(true);
    Steps(10);
    EXPECT_EQ(around.m_EnteredNames, Names{"Kart"});

    kart.m_Body.SetKinematic(true);    // this must not count as entering again
    Steps(5);
    kart.m_Body.SetKinematic(false);
    Steps(5);
    EXPECT_EQ(around.m_EnteredNames, Names{"Kart"});
    EXPECT_TRUE(around.m_ExitedNames.empty());

    // One jump leaves the first volume and ends inside the other, without touching what lies
    // between.
    kart.m_Object.SetPosition({0, 0, 200});
    Steps(3);
    EXPECT_EQ(around.m_ExitedNames, Names{"Kart"});
    EXPECT_EQ(far.m_EnteredNames, Names{"Kart"});
    kart.m_Object.SetPosition({0, 0, 100});
    Steps(3);
    EXPECT_EQ(far.m_ExitedNames, Names{"Kart"});

    // A remote car is kinematic: it is moved by setting its position.
    kart.m_Body.SetKinematic(true);
    // Moves 1 m a step from 100 to 300 and so passes the volume at 200 a second time, hence two
    // names in each list.
    Steps(200, [&] { kart.m_Object.SetPosition(kart.m_Object.Position() + Forward); });
    EXPECT_EQ(far.m_EnteredNames, (Names{"Kart", "Kart"}));
    EXPECT_EQ(far.m_ExitedNames, (Names{"Kart", "Kart"}));
}

TEST_F(VolumeTest, TriggerListenerReportsOtherKartsButNotItsCarrier)
{
    Kart carrier({0, 0, 20});
    Kart other({0, 0, 60});
    SceneObject& pattern = SceneObject::Create("Pattern", &carrier.m_Object);
    pattern.SetLocalPosition({0, 0.5f, 0});
    TriggerListener& listener = pattern.Add<TriggerListener>();
    BoxCollider& field = SceneObject::Create("Field", &pattern).Add<BoxCollider>();
    field.trigger = true;
    // The cube reaches 3 m to each side. At x 2.5 the other kart's hull begins at 1.9, well
    // inside.
    field.size = glm::vec3(6);
    Names caught;
    const auto note = [&](Collider& who)
    {
        if (who.Object().Layer() == CarLayer)    // ignores the road, which also touches the trigger
            caught.push_back(who.AttachedBody()->Object().Name());
    };
    listener.Entered.Add(note);
    // Both karts are created as "Kart", and the list of names couldn't tell them apart.
    other.m_Object.SetName("Other");
    Steps(5);
    EXPECT_TRUE(caught.empty());
    other.m_Object.SetPosition({2.5f, 0, 20});
    Steps(5);
    EXPECT_EQ(caught, Names{"Other"});
    EXPECT_TRUE(carrier.m_Contacts.m_EnteredNames.empty());
}
