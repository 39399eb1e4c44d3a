/*
 * Runs tween animations described in JSON and checks the values they leave on objects, widgets,
 * lights and cameras. A fixture builds a node with a component, its animation and a child sprite;
 * the tests then let the world run for a set time and read the result. Many checks depend on
 * whether the tween still exists: a handle to a finished or killed tween is false. The later tests
 * cover restarting, fading whole subtrees and reacting to objects being switched off and on.
 */
#include "game/ui/tweens/YxTweenAnimation.h"

#include "engine/render/Camera.h"
#include "engine/render/Light.h"
#include "engine/render/Renderer.h"
#include "engine/widget/Panel.h"
#include "engine/widget/picture/Sprite.h"
#include "engine/widget/text/Label.h"
#include "engine/widget/tweeners/WidgetTweeners.h"
#include "game/ui/tweens/TweenAlphas.h"
#include "tests/engine/object/WorldFixture.h"

using namespace engine;
using namespace game;

class TweenAnimationTest : public WorldTest
{
protected:
    // Creates a node with a component and its animation, and a sprite below it.
    SceneObject& Make(const std::string& type, const std::string& animation)
    {
        // The component is listed before the animation that works on it. The animation text is
        // pasted in as raw JSON, so it starts with the value of animationType and may go on with
        // further fields.
        const std::string componentJson = type.empty() ? "" : R"({ "type": ")" + type + R"(" },)";
        return *Instantiate(Template::FromText(
            R"({ "name": "Node", "children": [ { "name": "Other", "type": "Sprite" } ],
                 "components": [ )" +
                componentJson + R"({ "type": "YxTweenAnimation", "animationType": )" + animation +
                "} ] }",
            "test"));
    }
    // Gives a false handle if no tween was created, or if it has ended and was removed.
    static Tween TweenOf(const SceneObject& node) { return node.Get<YxTweenAnimation>()->tween; }

    // Each test gets a new fixture and therefore an empty log, which lets a test require that
    // nothing was reported.
    LogCapture m_Log;
};

// The lambda captures nothing, so it converts to the plain function pointer in the table of cases.
// The cast to float turns a comparison into 1 or 0.
#define READ(value) [](SceneObject& node) -> float { return float(node.value); }

TEST_F(TweenAnimationTest, EachTypeAnimatesTheMatchingComponent)
{
    // The cases also cover how end values are adapted. A move to 1.6 with optionalBool0 snaps to
    // 2, while for Scale and UIWidthHeight the same flag applies one number to all axes. A width
    // of 100.9 is cut to 100, a fill of -0.2 stops at 0, and a relative field of view of 5 ends at
    // 65 because the camera starts at 60.
    const struct
    {
        const char* component;
        const char* animation;
        float (*read)(SceneObject&);
        float expected;
    } cases[] = {
        {"", R"("Move", "endValueV3": [1.6, 0, 0], "optionalBool0": true)", READ(Position().x), 2},
        {"RigidBody", R"("Move", "endValueV3": [0, 3, 0])", READ(Position().y), 3},
        {"", R"("LocalMove", "endValueV3": [4, 0, 0], "target": "Other")", READ(Position().x), 4},
        {"", R"("Rotate", "endValueV3": [0, 40, 0], "target": "Other")", READ(Child(0).Euler().y),
         40},
        {"", R"("LocalRotate", "endValueV3": [0, 0, 50])", READ(Euler().z), 50},
        {"", R"("Scale", "endValueFloat": 3, "optionalBool0": true, "target": "Other")",
         READ(LocalScale().z), 3},
        {"Label", R"("Color", "endValueColor": [0.5, 0, 0, 1], "isRelative": true)",
         READ(Get<Label>()->GetColour().r), 0.5f},
        {"Light", R"("Color", "endValueColor": "#000000")", READ(Get<Light>()->GetColour().r), 0},
        {"Panel", R"("Fade", "endValueFloat": 0.5)", READ(Get<Panel>()->Alpha()), 0.5f},
        {"Panel", R"("Fade", "target": "Other")", READ(Child(0).Get<Sprite>()->Alpha()), 0},
        {"Light", R"("Fade", "endValueFloat": 4)", READ(Get<Light>()->Intensity()), 4},
        {"Label", R"("Text", "endValueString": "Go")", READ(Get<Label>()->Text() == "Go"), 1},
        {"Sprite", R"("UIWidthHeight", "endValueV2": [100.9, 50.5])", READ(Get<Sprite>()->Width()),
         100},
        {"Widget", R"("UIWidthHeight", "endValueFloat": 7, "optionalBool0": true)",
         READ(Get<Widget>()->Height()), 7},
        {"Sprite", R"("Fill", "endValueFloat": -0.2)", READ(Get<Sprite>()->FillAmount()), 0},
        {"Camera", R"("CameraAspect", "endValueFloat": 3)", READ(Get<Camera>()->Aspect()), 3},
        {"Camera", R"("CameraBackgroundColor")", READ(Get<Camera>()->BackgroundColour().g), 1},
        {"Camera", R"("CameraFieldOfView", "endValueFloat": 5, "isRelative": true)",
         READ(Get<Camera>()->FieldOfView()), 65},
        {"Camera", R"("CameraOrthoSize", "endValueFloat": 9)", READ(Get<Camera>()->HalfHeight()),
         9},
        {"Camera", R"("CameraPixelRect", "endValueRect": [0, 0, 64, 8])",
         READ(Get<Camera>()->PixelRect().width), 64},
        {"Camera", R"("CameraRect", "endValueRect": [0.5, 0, 0.5, 1])",
         READ(Get<Camera>()->Viewport().x), 0.5f},
    };
    for (const auto& each : cases)
    {
        SceneObject& node = Make(each.component, each.animation);
        m_World.RunSeconds(1);
        EXPECT_NEAR(each.read(node), each.expected, 1e-3) << each.animation;
        // A finished tween is removed by default, so the handle in the component must be false by
        // now.
        EXPECT_FALSE(TweenOf(node));
    }
    EXPECT_EQ(m_Log.Text(), "");
}

TEST_F(TweenAnimationTest, PunchesAndShakesReturnToTheInitialPose)
{
    for (const std::string type : {"PunchPosition", "PunchRotation", "PunchScale", "ShakePosition",
                                   "ShakeRotation", "ShakeScale"})
    {
        const SceneObject& node = Make("", '"' + type + R"(", "endValueV3": [2, 2, 2])");
        m_World.RunSeconds(0.25);
        // Both sides are truth values: a position type must have moved the node by now, and the
        // other types must have left its position alone. The next two lines do the same for
        // rotation and scale.
        EXPECT_EQ(node.LocalPosition() != glm::vec3(0), type.ends_with("Position")) << type;
        EXPECT_EQ(node.LocalRotation() != NoRotation, type.ends_with("Rotation")) << type;
        EXPECT_EQ(node.LocalScale() != glm::vec3(1), type.ends_with("Scale")) << type;
        m_World.RunSeconds(0.75);
        // The comparison is exact, so the node must be put back to its initial pose and not just
        // come close to it.
        EXPECT_EQ(node.WorldMatrix(), glm::mat4(1)) << type;
    }
}

TEST_F(TweenAnimationTest, ARendererFadesItsOwnMaterial)
{
    // The inactive animation creates no tween by itself, which leaves time to assign the material
    // before CreateTween reads it.
    SceneObject& node = Make("MeshRenderer", R"("Fade", "isActive": false)");
    node.Get<Renderer>()->SetMaterial(Material::Standard());
    EXPECT_FALSE(TweenOf(node));
    node.Get<YxTweenAnimation>()->CreateTween();
    m_World.RunSeconds(1);
    EXPECT_EQ(node.Get<Renderer>()->SharedMaterial()->GetColour().a, 0);
    // The standard material is shared, so the fade must work on a copy that belongs to this
    // renderer. Otherwise everything drawn with it would disappear too.
    EXPECT_EQ(Material::Standard()->GetColour().a, 1);
}

TEST_F(TweenAnimationTest, UnsupportedTargetsCreateNoTween)
{
    EXPECT_FALSE(TweenOf(Make("Slider", R"("Fade", "targetType": "Slider")")));
    EXPECT_FALSE(TweenOf(Make("Sprite", R"("Fade", "forcedTargetType": 3)")));
    EXPECT_FALSE(TweenOf(Make("Sprite", "99")));
    // The three cases above are skipped silently. Only the next one, a label that can't be
    // resized, is reported, in one line that names the node and the animation type.
    EXPECT_EQ(m_Log.Text(), "");
    EXPECT_FALSE(TweenOf(Make("Label", R"("UIWidthHeight")")));
    EXPECT_EQ(m_Log.Lines(), 1);
    EXPECT_TRUE(m_Log.Has("Node") && m_Log.Has("UIWidthHeight")) << m_Log.Text();
}

TEST_F(TweenAnimationTest, AMoveToAnObjectWaitsForTheFirstFrame)
{
    SceneObject& node = Make("", R"("Move", "useTargetAsV3": true, "endValueTransform": "Other")");
    EXPECT_FALSE(TweenOf(node));
    // The target moves after the animation was created. A position read at creation would leave
    // the node at 0. It must also be read only once, because the target is a child of the node and
    // moves along with it.
    node.Child(0).SetPosition({0, 6, 0});
    m_World.RunSeconds(1.1);
    EXPECT_EQ(node.Position(), glm::vec3(0, 6, 0));
}

TEST_F(TweenAnimationTest, ATweenWithoutAutoKillWaitsAndIsFoundByItsObjectAndId)
{
    SceneObject& node = Make("Sprite", R"("Fade", "isFrom": true, "delay": 0.5, "id": "True",
        "easeType": "Linear", "autoPlay": false, "autoKill": false, "isIndependentUpdate": true)");
    int ends = 0;
    node.Get<YxTweenAnimation>()->onComplete.Add([&] { ++ends; });
    // Game time stands still from here on; the tween runs anyway because its update is
    // independent.
    m_World.Time().SetTimeScale(0);
    m_World.RunSeconds(1);
    // An animation with isFrom starts at the end value, here 0, and returns to the original 1. The
    // start value is applied at once, even though the tween isn't playing yet.
    EXPECT_EQ(node.Get<Sprite>()->Alpha(), 0);
    for (int run = 1; run <= 2; ++run)
    {
        // Restarting includes the delay: after 1 second, the tween has run for 0.5 and is halfway.
        // The second run works only because the finished tween was kept.
        RestartTweens(node, "True");
        m_World.RunSeconds(1);
        EXPECT_NEAR(node.Get<Sprite>()->Alpha(), 0.5f, 1e-3);
        m_World.RunSeconds(0.5);
        EXPECT_EQ(ends, run);
    }
    const Tween tween = TweenOf(node);
    // The added component has no tween of its own yet, but its list covers all animations of the
    // object, with an empty handle for itself.
    EXPECT_EQ(node.Add<YxTweenAnimation>().GetTweens(), (std::vector{tween, Tween()}));
    node.Get<YxTweenAnimation>()->Destroy();
    // Destruction takes effect during the next frame, and the component takes its waiting tween
    // with it.
    Frame();
    EXPECT_FALSE(tween);
}

TEST_F(TweenAnimationTest, TweenersFadeWhatIsBelowThem)
{
    SceneObject& node = Make("", R"("None")");
    const Sprite& sprite = *node.Child(0).Get<Sprite>();
    TweenAlphas::Begin(node, 1, 0.8f);
    // This sprite is added after the tween began, so it isn't among those being faded and keeps
    // its alpha of 1.
    const Sprite& latecomer = Add("Late", &node).Add<Sprite>();
    m_World.RunSeconds(0.5);
    // Half of the second has passed, and halfway from 0 to 0.8 is 0.4.
    EXPECT_NEAR(sprite.Alpha(), 0.4f, 1e-3) << "a new tween starts at 0";
    // A duration of 0 applies the final value immediately and leaves the tweener disabled.
    EXPECT_FALSE(TweenAlphas::Begin(node, 0, 0.2f).IsEnabled());
    EXPECT_FLOAT_EQ(sprite.Alpha(), 0.2f);
    EXPECT_EQ(latecomer.Alpha(), 1);

    // This fade collects its sprites anew, so the latecomer is included and goes from 1 halfway to
    // 0.
    AlphaTweener::Fade(node, 1, 0);
    m_World.RunSeconds(0.5);
    EXPECT_NEAR(latecomer.Alpha(), 0.5f, 1e-3);
}

TEST_F(TweenAnimationTest, TheVisualManagerControlsTweensOnDisableAndEnable)
{
    // The node moves from x = 0 to 10. At 2, it is disabled, put at -1, and enabled again.
    const struct
    {
        std::string onDisable, onEnable;
        // The node moves 10 units per second. It is at 2 when switched off; 0.1 seconds after
        // being enabled, Play has gone on to 3, Restart has gone from 0 to 1, and
        // RestartFromSpawnPoint has gone from -1 to about 0. A killed tween can't be restarted, so
        // the node stays at -1.
        float xWhileOff, xLater;
    } cases[] = {{"Pause", "None", 2, -1},
                 {"Pause", "Play", 2, 3},
                 {"Pause", "Restart", 2, 1},
                 {"Rewind", "Play", 0, 1},
                 {"Pause", "RestartFromSpawnPoint", 2, 0},
                 {"Kill", "Restart", 2, -1},
                 {"KillAndComplete", "Restart", 10, -1}};
    const auto managed = [&](const std::string& onDisable, const std::string& onEnable)
    {
        // The text closes the animation's object and opens a second component. It stops before the
        // last brace because Make adds that one.
        return Handle(&Make("", R"("LocalMove", "endValueV3": [10, 0, 0], "easeType": "Linear" },
            { "type": "YxTweenVisualManager", "onDisableBehaviour": ")" +
                                    onDisable + R"(", "onEnableBehaviour": ")" + onEnable + '"'));
    };
    for (const auto& each : cases)
    {
        SCOPED_TRACE(each.onDisable + ", " + each.onEnable);
        SceneObject& node = *managed(each.onDisable, each.onEnable);
        m_World.RunSeconds(0.2);
        node.SetActive(false);
        m_World.RunSeconds(0.2);
        EXPECT_NEAR(node.Position().x, each.xWhileOff, 0.4f);
        node.SetPosition({-1, 0, 0});
        node.SetActive(true);
        m_World.RunSeconds(0.1);
        EXPECT_NEAR(node.Position().x, each.xLater, 0.4f);
    }
    // A handle is needed here because the object is gone by the time of the check, and a reference
    // would dangle.
    const Handle<SceneObject> objectToDestroy = managed("DestroyObject", "None");
    objectToDestroy->SetActive(false);
    m_World.RunSeconds(0.1);
    EXPECT_FALSE(objectToDestroy);
}
