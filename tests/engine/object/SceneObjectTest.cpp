/*
 * Checks how positions, rotations and scales pass from parent to child, and how objects and
 * components are searched for in a tree. The first test moves a wheel and its parent car and
 * compares world and local values worked out by hand. The second builds a small tree with repeated
 * names, searches it, then hides a branch and searches again.
 */
#include "tests/engine/object/WorldFixture.h"

using namespace engine;

namespace
{
// Rotations leave rounding errors, so points count as equal when they are less than 0.0001 apart.
void ExpectNear(const glm::vec3& found, const glm::vec3& expected)
{
    EXPECT_LT(Distance(found, expected), 1e-4f)
        << found.x << ' ' << found.y << ' ' << found.z << " is not " << expected.x << ' '
        << expected.y << ' ' << expected.z;
}

class Mark : public Component
{
    COMPONENT(Mark, Component)
};
DESCRIBE(Mark)
}    // namespace

class SceneObjectTest : public WorldTest
{
};

TEST_F(SceneObjectTest, AChildMovesWithItsParentAndMayKeepItsPlaceWhenItLeaves)
{
    SceneObject& car = Add("Car");
    SceneObject& wheel = Add("Wheel", &car);
    wheel.SetLocalPosition({1, 0, 2});
    car.SetPose({10, 0, 0}, AngleAxis(90, Up));
    car.SetLocalScale({2, 2, 2});
    // Scale comes first, then rotation, then position: (1, 0, 2) doubles to (2, 0, 4), turns by 90
    // degrees to (4, 0, -2) and moves by 10 to (14, 0, -2).
    ExpectNear(wheel.Position(), {14, 0, -2});
    ExpectNear(wheel.ForwardDirection(), Right);
    ExpectNear(wheel.PointToLocal(wheel.PointToWorld({1, 2, 3})), {1, 2, 3});

    // By default the place in the world is kept, so the car's scale of 2 passes into the wheel's
    // own.
    wheel.SetParent(nullptr);
    ExpectNear(wheel.Position(), {14, 0, -2});
    ExpectNear(wheel.WorldScale(), {2, 2, 2});
    // Keeps the local numbers instead, so the wheel moves in the world.
    wheel.SetParent(&car, Keep::LocalPlacement);
    ExpectNear(wheel.LocalPosition(), {14, 0, -2});
    wheel.SetPosition({0, 5, 0});
    wheel.SetRotation(NoRotation);
    car.RotateAround({0, 0, 0}, Up, -90);
    ExpectNear(car.Position(), {0, 0, 10});
    // The wheel lies on the axis of the turn, so it only changes direction.
    ExpectNear(wheel.Position(), {0, 5, 0});
    ExpectNear(wheel.ForwardDirection(), -Right);
}

TEST_F(SceneObjectTest, SearchesAreDepthFirstAndCanIncludeInactiveObjects)
{
    SceneObject& root = Add("Root");
    SceneObject& menu = Add("Menu", &root);
    SceneObject& button = Add("Button_1", &menu);
    SceneObject& below = Add("Button_1_Icon", &button);
    SceneObject& last = Add("Button_1", &root);
    below.Add<Mark>();
    last.Add<Mark>();

    // The deeper button comes before the last one because its branch is searched first.
    EXPECT_EQ(root.FindBelow("Button_1"), &button);
    EXPECT_EQ(root.FindBelow("Root"), nullptr);
    EXPECT_EQ(root.FindBelowContaining("Icon"), &below);
    // The icon's name matches too but is not listed: the search does not go below a match.
    EXPECT_EQ(root.FindAllBelowContaining("Button"), (std::vector{&button, &last}));
    EXPECT_EQ(root.FindPath("Menu/Button_1"), &button);
    EXPECT_EQ(SceneObject::Find("Menu/Button_1"), &button);
    EXPECT_EQ(below.GetAtOrAbove<Mark>(), below.Get<Mark>());
    EXPECT_EQ(button.GetAtOrAbove<Mark>(), nullptr);

    menu.SetActive(false);
    EXPECT_EQ(SceneObject::Find("Menu/Button_1"), nullptr);
    EXPECT_EQ(SceneObject::Find("Button_1"), &last);
    // A path from a given object also reaches inactive ones, while SceneObject::Find skips them.
    EXPECT_EQ(root.FindPath("Menu/Button_1"), &button);
    EXPECT_EQ(root.Subtree(Search::ActiveOnly), (std::vector{&root, &last}));
    // Subtree includes inactive objects unless told otherwise; GetInSubtree leaves them out unless
    // told otherwise.
    EXPECT_EQ(root.Subtree().size(), 5u);
    EXPECT_EQ(root.GetInSubtree<Mark>(), last.Get<Mark>());
    EXPECT_EQ(button.GetInSubtree<Mark>(), nullptr) << "it is hidden with what lies above it";
    EXPECT_TRUE(button.Subtree(Search::ActiveOnly).empty());
    EXPECT_EQ(root.GetInSubtree<Mark>(Search::WithInactive), below.Get<Mark>());
    EXPECT_EQ(m_World.FindComponents<Mark>().size(), 1u);
}
