/*
 * Checks helpers that act on a whole object tree, changing layers, renderer visibility or particle
 * playback, and a component that turns two clicks into one event. The tree tests put components at
 * different depths below the kart, so they also show that the helpers reach grandchildren and
 * leave some objects alone.
 */
#include "engine/input/Input.h"
#include "engine/particles/Trail.h"
#include "engine/physics/BoxCollider.h"
#include "game/core/YxEventManager.h"
#include "game/core/scene/Effects.h"
#include "game/core/scene/HbObjectDoubleClick.h"
#include "game/core/scene/Layers.h"
#include "tests/engine/object/WorldFixture.h"

using namespace engine;
using namespace game;

namespace
{
class Horn : public Component
{
    COMPONENT(Horn, Component)

public:
    void Honk() { ++m_HonkCount; }
    int m_HonkCount = 0;
};
// Honk is listed because the event manager is given only its name as text.
DESCRIBE(Horn, Honk)
}    // namespace

class SceneHelpersTest : public WorldTest
{
protected:
    // Parents are declared before their children, because members are initialised in this order:
    // kart holds body and wheel, and body holds seat.
    SceneObject& m_Kart = Add("kart");
    SceneObject& m_Body = Add("body", &m_Kart);
    SceneObject& m_Seat = Add("seat", &m_Body);
    SceneObject& m_Wheel = Add("wheel", &m_Kart);
};

TEST_F(SceneHelpersTest, CollidersKeepTheirLayer)
{
    m_Body.Add<BoxCollider>();
    const std::vector<LayerBackup> backup = ChangeLayerWithBackup(m_Kart, 24);
    EXPECT_EQ(m_Body.Layer(), 0);
    // The collider protects only its own object; the seat below it still changes.
    EXPECT_EQ(m_Seat.Layer(), 24);
    RestoreLayerWithBackup(backup);
    EXPECT_EQ(m_Seat.Layer(), 0);
    m_Kart.SetActive(false);
    ChangeLayer(m_Kart, 24);
    EXPECT_EQ(m_Kart.Layer(), 0) << "what is switched off keeps its layer";
}

TEST_F(SceneHelpersTest, EachRendererTypeIsHiddenSeparately)
{
    const Renderer& mesh = m_Body.Add<MeshRenderer>();
    const Renderer& skin = m_Seat.Add<SkinnedRenderer>();
    const Renderer& trail = m_Wheel.Add<Trail>();
    MeshRendererVisible(m_Kart, false);
    EXPECT_TRUE(!mesh.IsEnabled() && skin.IsEnabled() && trail.IsEnabled());
    PlayTrailRenderer(m_Kart, false);
    EXPECT_TRUE(skin.IsEnabled() && !trail.IsEnabled());
}

TEST_F(SceneHelpersTest, OnlyClearPlayPSChildrenRemovesLivingParticles)
{
    const auto effect = Template::FromText(
        R"({ "name": "sparks", "components": [{ "type": "ParticleSystem", "m_Burst": 5 }] })",
        "test");
    ParticleSystem& sparks = *Instantiate(effect)->Get<ParticleSystem>();
    // The particles hang two levels below the kart, so ClearPlayPSChildren has to search deeper
    // than its direct children.
    sparks.Object().SetParent(&m_Seat);
    m_World.RunSeconds(0.2);
    const int sparkCount = sparks.Count();
    ASSERT_GT(sparkCount, 0);

    sparks.Stop();
    // The null handle shows that empty entries are skipped.
    const Handle<ParticleSystem> systems[] = {nullptr, sparks};
    PSOneshotParticleArray(systems);
    EXPECT_TRUE(sparks.IsPlaying());
    // No frame runs between stopping and restarting, so the count can't change through ageing or
    // new particles.
    EXPECT_EQ(sparks.Count(), sparkCount);

    sparks.Stop();
    ClearPlayPSChildren(m_Kart);
    EXPECT_TRUE(sparks.IsPlaying());
    EXPECT_EQ(sparks.Count(), 0);
}

TEST_F(SceneHelpersTest, ADoubleClickIsQuickAndAtOnePlace)
{
    Input input(m_World);
    Horn& horn = m_Kart.Add<Horn>();
    YxEventManager::Init().AddListener(horn, "Honk");
    m_Kart.Add<HbObjectDoubleClick>().SetCallFunction("Honk");
    // Clicks after the given pause at the given place and returns the total so far. The pause is
    // the time since the previous click.
    const auto honksAfter = [&](double seconds, float x)
    {
        input.MovePointer({x, 0});
        m_World.RunSeconds(seconds);
        m_Kart.Send("OnMouseClick");
        return horn.m_HonkCount;
    };
    EXPECT_EQ(honksAfter(0.1, 0), 0);
    EXPECT_EQ(honksAfter(0.2, 10), 1);
    EXPECT_EQ(honksAfter(0.1, 10), 1) << "this click starts a new pair";
    // This click, 30 away from the last one, doesn't become the first of a new pair, so the next
    // one at the same place is silent too. A click that comes too late does, which is why the last
    // click honks.
    EXPECT_EQ(honksAfter(0.2, 40), 1) << "the clicks are too far apart";
    EXPECT_EQ(honksAfter(0.1, 40), 1);
    EXPECT_EQ(honksAfter(0.5, 40), 1) << "the second click comes too late";
    EXPECT_EQ(honksAfter(0.1, 40), 2);
}
