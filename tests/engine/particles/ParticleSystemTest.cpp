/*
 * Runs particle systems and trails in a small world and checks their counts, bounds and drawn
 * vertices. Make() builds an effect from template text, with equal systems on the parent and its
 * child, so that tests can see which calls reach both. Changes take effect when a frame runs, and
 * the expected numbers follow from rates, lifetimes and frames of a sixtieth of a second.
 */
#include "engine/particles/ParticleSystem.h"

#include "engine/particles/Trail.h"
#include "tests/engine/object/WorldFixture.h"

using namespace engine;

class ParticleSystemTest : public WorldTest
{
protected:
    // An effect with one particle system, and another one on its child object; `fields` apply to
    // both.
    ParticleSystem& Make(const std::string& fields)
    {
        const std::string system = R"("components": [{ "type": "ParticleSystem", )" + fields + "}]";
        const auto effect =
            Template::FromText("{ \"name\": \"Effect\", " + system +
                                   ", \"children\": [{ \"name\": \"Below\", " + system + "}] }",
                               "test");
        m_Effect = Instantiate(effect);
        m_ChildSystem = m_Effect->Child(0).Get<ParticleSystem>();
        return *m_Effect->Get<ParticleSystem>();
    }
    DrawList CollectDrawList() const
    {
        DrawList list(View(glm::mat4(1), PerspectiveProjection(60, 1, 0.1f, 100), ~0u));
        Renderer::DrawAll(list);
        list.Sort();
        return list;
    }

    // A handle turns false once its object is destroyed, which the test of finished effects relies
    // on.
    Handle<SceneObject> m_Effect;
    Handle<ParticleSystem> m_ChildSystem;
};

TEST_F(ParticleSystemTest, EmitsFromThePositionSetAfterPlay)
{
    ParticleSystem& system =
        Make(R"("m_Burst": 5, "m_Speed": [0, 0], "m_PlaysAutomatically": false)");
    system.Play();
    // Moved after Play() but before the first frame. The particles have no speed, so their centre
    // shows where they were emitted.
    m_Effect->SetPosition({100, 0, 0});
    Frame();
    EXPECT_EQ(system.Count(), 5);
    EXPECT_FLOAT_EQ(system.Bounds().Centre().x, 100);

    system.EmitOnce();
    m_Effect->SetPosition({300, 0, 0});
    Frame();
    // Particles of the first burst may still be near 100, so the test looks at the upper edge,
    // which lies one unit beyond the new position.
    EXPECT_FLOAT_EQ(system.Bounds().high.x, 301);
}

TEST_F(ParticleSystemTest, StopAndClearReachChildSystemsAndPlayDoesNotRestart)
{
    ParticleSystem& system =
        Make(R"("m_Rate": 60, "m_IsLoop": true, "m_Life": [2, 2], "m_PlaysAutomatically": false)");
    // Reactivating must not start a system that doesn't play automatically.
    m_Effect->SetActive(false);
    m_Effect->SetActive(true);
    EXPECT_FALSE(system.IsAlive());
    // 30 frames are half a second, which at 60 particles per second gives 30. None disappears
    // meanwhile, as they live for 2 seconds.
    for (int frame = 0; frame < 30; ++frame)
    {
        system.Play();
        m_ChildSystem->Play();
        Frame();
    }
    EXPECT_NEAR(system.Count(), 30, 1) << "playing it again changes nothing";
    EXPECT_EQ(m_ChildSystem->Count(), system.Count());

    system.Stop();
    Frame();
    EXPECT_FALSE(system.IsPlaying());
    // Stopping ends the emission, but the system counts as alive while particles remain.
    EXPECT_TRUE(system.IsAlive());
    EXPECT_NEAR(m_ChildSystem->Count(), 30, 1);
    system.Clear();
    EXPECT_FALSE(system.IsAlive());
    EXPECT_EQ(m_ChildSystem->Count(), 0);
}

TEST_F(ParticleSystemTest, IsHiddenWithItsObjectAndRestartsWhenReactivated)
{
    ParticleSystem& system = Make(R"("m_Burst": 10, "m_Life": [9, 9], "m_Duration": 0.1)");
    // The emission ends after 0.1 seconds, but the particles live for 9, so they are still there.
    m_World.RunSeconds(1);
    EXPECT_EQ(system.Count(), 10);
    EXPECT_EQ(CollectDrawList().TransparentItems().size(), 1u);
    m_Effect->SetActive(false);
    EXPECT_EQ(CollectDrawList().TransparentItems().size(), 0u);
    m_Effect->SetActive(true);
    EXPECT_TRUE(system.IsPlaying());
    Frame();
    // Ten and not twenty: the particles from before the deactivation are gone.
    EXPECT_EQ(system.Count(), 10);

    system.Stop();
    m_Effect->SetActive(false);
    EXPECT_FALSE(system.IsAlive());
}

TEST_F(ParticleSystemTest, DestroysItsObjectWhenTheLastParticleDisappears)
{
    Make(
        R"("m_Burst": 10, "m_Life": [0.2, 0.2], "m_Duration": 0.1, "m_DestroysWhenFinished": true)");
    m_ChildSystem->SetEmitting(false);
    // The child's own emission is off, so this burst is its one source of particles.
    m_ChildSystem->EmitOnce();
    // At 0.15 seconds the particles, which live for 0.2, still keep the object. At 0.35 they are
    // gone, and so is the object.
    m_World.RunSeconds(0.15);
    EXPECT_TRUE(m_Effect);
    m_World.RunSeconds(0.2);
    EXPECT_FALSE(m_Effect);
}

TEST_F(ParticleSystemTest, ABurstTakesOnTheVelocityThatItIsGiven)
{
    ParticleSystem& system = Make(
        R"("m_Burst": 3, "m_MaxCount": 2, "m_Speed": [0, 0], "m_Gravity": 10, "m_Life": [5, 5],
           "m_PlaysAutomatically": false)");
    system.SetWorldVelocity({20, 0, 0});
    system.EmitOnce();
    Frame();
    m_World.RunSeconds(1);
    // The limit of 2 cuts the burst of 3. After one second at 20 units per second x is 20, and
    // gravity gives y = -10 / 2 = -5.
    EXPECT_EQ(system.Count(), 2);
    EXPECT_NEAR(system.Bounds().Centre().x, 20, 0.01f);
    EXPECT_NEAR(system.Bounds().Centre().y, -5, 0.1f);
}

TEST_F(ParticleSystemTest, ParticlesAreSpreadEvenlyAlongAFastObjectsPath)
{
    ParticleSystem& system =
        Make(R"("m_Rate": 240, "m_MaxCount": 200, "m_IsLoop": true, "m_Speed": [0, 0])");
    // Four particles are emitted per frame while the object moves one unit, so they should lie
    // 0.25 apart. If they all appeared at the frame's final position, there would be gaps of a
    // whole unit. The 30 moves give about 120 particles, below the limit of 200.
    for (int frame = 0; frame <= 30; ++frame)
    {
        m_Effect->SetPosition({float(frame), 0, 0});
        Frame();
    }
    const DrawList list = CollectDrawList();
    ASSERT_EQ(list.TransparentItems().size(), 1u) << "both systems share a batch";
    std::vector<float> positions;
    for (const Batch::Vertex& vertex : list.TransparentItems()[0].batch->vertices)
        positions.push_back(vertex.position.x);
    std::ranges::sort(positions);
    for (size_t i = 1; i < positions.size(); ++i)
        EXPECT_LT(positions[i] - positions[i - 1], 0.3f);
    EXPECT_NEAR(system.Count(), 120, 4);
}

TEST_F(ParticleSystemTest, ATrailFollowsAndFades)
{
    SceneObject& object = Add("Banana");
    Trail& trail = object.Add<Trail>();
    trail.SetDuration(0.5f);
    trail.SetMinVertexDistance(0.5f);
    trail.SetCapVertexCount(2);
    for (int frame = 0; frame <= 60; ++frame)
    {
        object.SetPosition({frame * 0.1f, 0, 10});
        Frame();
    }
    // The object moves 0.1 per frame, or 6 units per second, so half a second of trail is 3 units
    // long. The tolerance equals the least distance between vertices.
    EXPECT_NEAR(trail.Bounds().Size().x, 3, 0.5f);
    const DrawList list = CollectDrawList();
    ASSERT_EQ(list.TransparentItems().size(), 1u);
    const Batch& batch = *list.TransparentItems()[0].batch;
    for (size_t i = 0; i < batch.triangles.size(); i += 3)
    {
        const auto vertex = [&](size_t c)
        { return batch.vertices[batch.triangles[i + c]].position; };
        const glm::vec3 normal = glm::cross(vertex(1) - vertex(0), vertex(2) - vertex(0));
        // The camera looks along positive z, so faces turned to it have a negative z. Zero is
        // allowed for triangles without an area.
        EXPECT_LE(normal.z, 0) << "the face points away from the camera";
    }
    trail.SetEmitting(false);
    m_World.RunSeconds(0.6);
    EXPECT_TRUE(trail.Bounds().IsEmpty());
}
