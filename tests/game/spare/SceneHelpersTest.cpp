/*
 * Tests helper functions that work on trees of scene objects: positions, active flags, searches,
 * copying, colliders, transparency, animation and pooling. Each test starts from the same small
 * kart tree, applies helpers to its root or a part, and reads the result back from the objects.
 * The log is captured as well, because some helpers are expected to cope silently with odd input.
 */
#include "engine/physics/BoxCollider.h"
#include "engine/render/Camera.h"
#include "game/spare/scene/Animations.h"
#include "game/spare/scene/Colliders.h"
#include "game/spare/scene/Components.h"
#include "game/spare/scene/Hierarchy.h"
#include "game/spare/scene/ObjectPool.h"
#include "game/spare/scene/Transparency.h"
#include "game/spare/scene/YxExtensions.h"
#include "tests/game/core/LoggingFixture.h"

using namespace engine;
using namespace game;

namespace
{
class Horn : public Component
{
    COMPONENT(Horn, Component)

public:
    int m_HonkCount = 0;
};
DESCRIBE(Horn, m_HonkCount)
}    // namespace

class SceneHelpersTest : public LoggingTest
{
protected:
    // The names of the objects whose own active flag is set.
    std::string Active()
    {
        std::string names;
        for (const SceneObject* object : m_Kart.Subtree())
            names += object->IsActive() ? object->Name() + " " : "";
        return names;
    }

    // The tree is kart over body and wheel, with seat below body; Subtree() lists it as kart,
    // body, seat, wheel.
    SceneObject& m_Kart = Add("kart");
    SceneObject& m_Body = Add("body", &m_Kart);
    SceneObject& m_Seat = Add("seat", &m_Body);
    SceneObject& m_Wheel = Add("wheel", &m_Kart);
};

TEST_F(SceneHelpersTest, SettersChangeSingleAxesInLocalOrWorldSpace)
{
    m_Kart.SetPosition({10, 20, 30});
    m_Body.SetLocalPosition({1, 2, 3});
    EXPECT_EQ(SetLocalPosY(m_Body, 5), glm::vec3(1, 5, 3));
    // The y of 25 is the parent's 20 plus the local 5. In local terms x and z become 0 - 10 and 1
    // - 30.
    EXPECT_EQ(SetPosXZ(m_Body, 0, 1), glm::vec3(0, 25, 1));
    EXPECT_EQ(m_Body.LocalPosition(), glm::vec3(-10, 5, -29));
    SetScaleYZ(m_Body, 2, 3);
    EXPECT_EQ(m_Body.LocalScale(), glm::vec3(1, 2, 3));
}

TEST_F(SceneHelpersTest, SetActiveActivatesChildrenOnlyIfAllWereInactive)
{
    for (SceneObject* object : m_Kart.Subtree())
        object->SetActive(false);
    SetActive(&m_Kart, true);
    EXPECT_EQ(Active(), "kart body seat wheel ");

    m_Seat.SetActive(false);
    m_Wheel.SetActive(false);
    SetActive(&m_Body, true);    // changes no children, because the body is already active
    SetActive(&m_Kart, false);
    // The body kept its own active flag while the kart was off. One active child is enough for the
    // seat and wheel to be left inactive.
    SetActive(&m_Kart, true);
    EXPECT_EQ(Active(), "kart body ");
    SetActiveChildren(&m_Kart, true);
    EXPECT_EQ(Active(), "kart body seat wheel ");
}

TEST_F(SceneHelpersTest, InactiveChildrenAreOnlyRemovedByDestroyAllChildren)
{
    m_Wheel.SetActive(false);
    EXPECT_EQ(GetObjectsInChildren(m_Kart), (std::vector{&m_Body, &m_Seat}));
    DestoryObjectsForChildren(&m_Kart);
    Frame();
    EXPECT_EQ(m_Kart.Children(), std::vector{&m_Wheel});
    DestroyAllChildren(m_Kart);
    Frame();
    EXPECT_EQ(m_Kart.ChildCount(), 0u);
}

TEST_F(SceneHelpersTest, ComponentSearchDoesNotChangeActiveFlags)
{
    // The list already holds the seat's horn. The search from the body meets it again and must add
    // only the body's.
    std::vector<Component*> found{&m_Seat.Add<Horn>()};
    Component& second = m_Body.Add<Horn>();
    m_Kart.SetActive(false);
    FindComponentRecursive(m_Body, "Horn", found);
    ASSERT_EQ(found.size(), 2u);
    EXPECT_EQ(found.back(), &second);
    EXPECT_EQ(Active(), "body seat wheel ");
}

TEST_F(SceneHelpersTest, TheCameraIsLookedForFromTheGrandparentOn)
{
    Camera& camera = m_Wheel.Add<Camera>();
    // The seat's grandparent is the kart, which has the wheel's camera below it. The body has no
    // grandparent, so its search finds nothing.
    EXPECT_EQ(FindSameLayerCameraInParentsInChildren(&m_Seat), &camera);
    EXPECT_EQ(FindSameLayerCameraInParentsInChildren(&m_Body), nullptr);
    m_Seat.SetLayer(24);
    EXPECT_EQ(FindSameLayerCameraInParentsInChildren(&m_Seat), nullptr);
}

TEST_F(SceneHelpersTest, AComponentIsCopiedIntoItsOwnClassOnly)
{
    Horn& horn = m_Body.Add<Horn>();
    horn.m_HonkCount = 3;
    Horn* const copy = CopyComponent(horn, m_Seat);
    EXPECT_EQ(copy->m_HonkCount, 3);
    // A second copy reuses the horn already on the seat. A given target of another class yields
    // null.
    EXPECT_EQ(CopyComponent(horn, m_Seat), copy);
    EXPECT_EQ(CopyComponent(horn, m_Seat, &m_Seat.Add<Camera>()), nullptr);
}

TEST_F(SceneHelpersTest, CollidersAreSwitchedByName)
{
    const Collider& body = m_Body.Add<BoxCollider>();
    const Collider& wheel = m_Wheel.Add<BoxCollider>();
    EXPECT_EQ(DisableAllCollidersExcept(m_Kart, {"body"}), std::vector{&m_Body});
    EXPECT_TRUE(body.IsEnabled() && !wheel.IsEnabled());
    m_Wheel.SetActive(false);
    // Plain enabling skips inactive objects, so the wheel's collider stays off until the search
    // includes them.
    EnableAllColliders(m_Kart);
    EXPECT_FALSE(wheel.IsEnabled());
    EXPECT_EQ(SetEnableChildsCollider(&m_Kart, true, Search::WithInactive).size(), 2u);
    EXPECT_TRUE(wheel.IsEnabled());
}

TEST_F(SceneHelpersTest, TransparencyIsReversibleAndNeverChangesSharedMaterials)
{
    const Colour red{1, 0, 0, 1};
    const auto paint = std::make_shared<Material>("Gloss");
    paint->SetColour(red);
    Renderer& renderer = m_Seat.Add<MeshRenderer>();
    renderer.SetMaterial(paint);

    // The renderer gets a material of its own, and the backup is what leads back to the first
    // look. Only alpha changes here; SetTransparentObjectWithChildren further down sets all four
    // channels.
    const AlphaBackup backup = SetAlphaBlend(m_Kart, 0.5f);
    EXPECT_EQ(renderer.SharedMaterial()->Appearance().blending, Blending::Alpha);
    EXPECT_EQ(renderer.SharedMaterial()->GetColour(), (Colour{1, 0, 0, 0.5f}));
    RestoreAlphaBlend(m_Kart, backup);
    EXPECT_EQ(renderer.SharedMaterial()->Shader(), "Gloss");
    EXPECT_EQ(renderer.SharedMaterial()->GetColour(), red);

    SetTransparentObjectWithChildren(m_Kart, 0.25f);
    EXPECT_EQ(renderer.SharedMaterial()->GetColour(), (Colour{0.25f, 0.25f, 0.25f, 0.25f}));
    EXPECT_EQ(paint->GetColour(), red);
}

TEST_F(SceneHelpersTest, ClipsAndStatesPlayAtTheSpeedThatWasAskedFor)
{
    const auto clips =
        ClipSet::FromText(R"({"Idle": {"length": 4}, "Hit": {"length": 2}})", "test");
    ClipPlayer& player = m_Kart.Add<ClipPlayer>();
    player.AddClips(clips);
    player.SetDefaultClip("Idle");
    PlayAnimation(&player, true, "Unknown", 2);
    // An unknown clip falls back to the default Idle. The repeated call shows that the speed stays
    // 2 instead of growing to 4.
    PlayAnimation(&player, true, "Unknown", 2);
    CrossFadeWithForcedAniSpeed(player, "Unknown", 9);
    EXPECT_TRUE(player.IsPlaying("Idle"));
    EXPECT_EQ(player.Speed("Idle"), 2) << "set, not multiplied";
    PlayAnimation(&player, true, "Hit", -1);
    // Playing backwards starts at the end of the 2 s clip.
    EXPECT_EQ(player.Time("Hit"), 2);
    PlayAnimation(&player, false, "", 1);
    EXPECT_FALSE(player.IsPlaying());

    StatePlayer& animator = m_Kart.Add<StatePlayer>();
    EXPECT_EQ(GetAnimatorLength(&animator), 4);
    animator.SetClips(clips);
    animator.Play("Hit");
    PlayAnimator(&animator, true, 3, 0.5f);
    EXPECT_EQ(GetAnimatorLength(&animator), 2);
    EXPECT_EQ(animator.Speed(), 3);
    EXPECT_EQ(m_Log.Lines(), 0);
}

TEST_F(SceneHelpersTest, APoolGrowsWhenItRunsDry)
{
    ObjectPool<Horn> pool(m_Seat.Add<Horn>(), "horn", &m_Wheel, 2, 3);
    Horn* const first = pool.Pop(true);
    // The pool starts with horn0 and horn1 below the wheel, and the first one taken is horn1,
    // which becomes active.
    EXPECT_EQ(Active(), "kart body seat wheel horn1 ");
    pool.Push(*first);
    EXPECT_EQ(pool.Pop(false), first);
    EXPECT_EQ(m_Log.Lines(), 0);

    // horn1 is in use and horn0 is destroyed, so the pool is dry. Pop logs this and makes more,
    // with the numbers going on from horn2.
    m_Wheel.FindBelow("horn0")->DestroyNow();
    EXPECT_EQ(pool.Pop(true)->Object().Name(), "horn2");
    EXPECT_EQ(m_Log.Text(), "ObjPool : Over Count Object Pop\n");
    EXPECT_EQ(ObjectPool<Horn>(*first, "none", nullptr, 0, 0).Pop(true), nullptr);
}
