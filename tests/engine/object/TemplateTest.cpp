/*
 * Checks that JSON files become objects, scenes and records, and that mistakes in them are
 * reported without losing the rest. The fixture points Content at a folder of its own, tests write
 * files there and load them by name, and the folder is deleted afterwards. Pad has a field of each
 * kind under test: numbers, an enum, references to objects and components, records, a curve, a
 * template and a colour. Tests compare the loaded objects and the captured log, which must be
 * empty for valid content.
 */
#include "engine/object/Configuration.h"
#include "engine/storage/Files.h"
#include "tests/engine/object/WorldFixture.h"

using namespace engine;

namespace
{
DESCRIBED_ENUM(Side, Left, Right)

struct Price
{
    RECORD(Price)
    int m_Gold = 5;
    std::vector<std::string> m_Tags;
};
DESCRIBE(Price, m_Gold, m_Tags)

class Pad : public Component
{
    COMPONENT(Pad, Component)

public:
    // The defaults stay when the content leaves a field out or gives a bad value; the test of
    // invalid content expects this 30.
    float m_Gain = 30;
    int m_Count = 3;
    Side m_Side = Side::Left;
    Handle<SceneObject> m_Arrow;
    // Written as paths to objects; loading looks up the Pad on the object found.
    std::vector<Handle<Pad>> m_Others;
    std::vector<Price> m_Prices;
    Curve m_Curve;
    std::shared_ptr<Template> m_Effect;
    Colour m_Paint;

    // A check of the component's own, beyond what the field types can tell. It reports through the
    // reader, which adds the file, object and component to the message.
    void CheckContent(FieldReader& file) const override
    {
        if (m_Count == 0)
            file.ReportProblem("m_Count is 0");
    }
};
DESCRIBE(Pad, m_Gain, m_Count, m_Side, m_Arrow, m_Others, m_Prices, m_Curve, m_Effect, m_Paint)
REQUIRED(Pad, m_Gain)

class TemplateTest : public WorldTest
{
protected:
    // m_Folder is declared last but is already initialised here, as members are set up before the
    // constructor's body runs.
    TemplateTest() { Content::SetFolder(m_Folder); }
    ~TemplateTest() override { DeleteFile(m_Folder); }

    // The name leaves out the extension, as Content::Load does, and may contain a folder, as in
    // "Scenes/Lobby".
    void Write(const std::string& name, const std::string& text)
    {
        WriteFile(m_Folder / (name + ".json"), text);
    }

    const std::filesystem::path m_Folder = PersistentFolder() / "content";
};
}    // namespace

TEST_F(TemplateTest, ReferencesInsideACopyPointIntoTheCopy)
{
    Write("Arrow", R"({ "name": "Arrow", "components": [{ "type": "Pad", "m_Gain": 1,
                        "m_Arrow": "Tip" }], "children": [{ "name": "Tip" }] })");
    // Paths start at the object that has the component: "First/Tip" leads to a grandchild and "."
    // is the object itself.
    Write("Pads", R"({ "name": "Pads", "components":
            [ { "type": "Pad", "m_Gain": 40.5, "m_Side": "Right", "m_Arrow": "First/Tip",
                "m_Others": ["First", "Second", "."], "m_Curve": [[0, 0], [2, 1]],
                "m_Prices": [{}, { "m_Gold": 7, "m_Tags": ["a", "b"] }] },
              { "type": "Pad", "m_Gain": 2, "m_Effect": "Arrow" } ],
        "children": [ { "template": "Arrow", "name": "First", "position": [1, 2, 3] },
                      { "template": "Arrow", "name": "Second", "children":
                            [{ "name": "Tip", "layer": 12 }, { "name": "Tip" }],
                        "components": [{ "type": "Pad", "m_Count": 9 }, { "type": "Pad", "m_Gain": 4 }] } ] })");
    const LogCapture log;
    const auto original = Content::Load<Template>("Pads");
    SceneObject* const first = Instantiate(original);
    // Copies a live object rather than a template. The first copy is then destroyed, so a
    // reference still pointing into it would not match the objects compared below.
    SceneObject* const second = Instantiate(first);
    EXPECT_EQ(log.Text(), "");
    first->DestroyNow();

    const Pad& pad = *second->Get<Pad>();
    EXPECT_EQ(pad.m_Gain, 40.5f);
    EXPECT_EQ(pad.m_Side, Side::Right);
    // Halfway between the points (0, 0) and (2, 1).
    EXPECT_EQ(pad.m_Curve.At(1), 0.5f);
    ASSERT_EQ(pad.m_Prices.size(), 2u);
    // The empty record keeps its default of 5.
    EXPECT_EQ(pad.m_Prices[0].m_Gold, 5);
    EXPECT_EQ(pad.m_Prices[1].m_Tags.back(), "b");
    EXPECT_EQ(pad.m_Arrow, second->FindPath("First/Tip"));
    ASSERT_EQ(pad.m_Others.size(), 3u);
    // The object has two Pads, and a reference to a Pad on it gives the first.
    EXPECT_EQ(pad.m_Others[2], &pad);
    EXPECT_EQ(pad.m_Others[1]->m_Arrow, second->FindPath("Second/Tip"));
    EXPECT_EQ(second->FindPath("First")->Position(), glm::vec3(1, 2, 3));

    // Members next to a template reference override the template's; new ones are added.
    const SceneObject& changed = *second->FindPath("Second");
    EXPECT_EQ(changed.ChildCount(), 2u);
    // The first "Tip" is merged with the template's child of that name and gets the layer; the
    // second finds none left to match and becomes a new child.
    EXPECT_EQ(changed.Child(0).Layer(), 12);
    ASSERT_EQ(changed.Components().size(), 2u);
    // The first Pad is merged with the template's: m_Count becomes 9 and m_Gain stays 1, which
    // also satisfies the required field. The second Pad is added.
    EXPECT_EQ(changed.Get<Pad>()->m_Count, 9);
    EXPECT_EQ(changed.Get<Pad>()->m_Gain, 1);
    ASSERT_EQ(second->Components().size(), 2u);
    EXPECT_TRUE(static_cast<Pad*>(second->Components()[1])->m_Effect);
}

TEST_F(TemplateTest, StylesAndShortFormsAreExpanded)
{
    // Loud builds on Plain, which in turn brings in the template Arrow. Echo adds a component of
    // its own.
    Write("Styles", R"({ "colours": { "Red": "#FF0000" }, "pads": {
        "Plain": { "template": "Arrow", "type": "Pad", "m_Gain": 5, "m_Count": 1 },
        "Loud": { "style": "Plain", "m_Paint": "Red", "m_Count": 2 },
        "Echo": { "components": [{ "type": "Pad", "m_Gain": 9 }] } } })");
    Write("Arrow", R"({ "children": [{ "name": "Shaft", "children": [{ "name": "Tip" }] }] })");
    // "type" and the fields written directly in a node are short for a single component. The
    // references leave out "Row", so a path need not begin at a direct child. The member "Tip"
    // changes an object below by its name, here two levels down.
    Write("Pads", R"({ "name": "Pads", "type": "Pad", "m_Gain": 1, "m_Arrow": "B/Shaft/Tip",
        "m_Others": ["A"], "children": [{ "name": "Row", "children": [
            { "name": "A", "style": ["Loud", "Echo"], "m_Gain": 6, "Tip": { "position": [3, 4] } },
            { "name": "B", "style": "Plain", "scale": 2 }] }] })");
    const LogCapture log;
    const SceneObject& pads = *Instantiate(Content::Load<Template>("Pads"));
    EXPECT_EQ(log.Text(), "");

    const SceneObject& a = *pads.FindPath("Row/A");
    EXPECT_EQ(pads.Get<Pad>()->m_Others.at(0), a.Get<Pad>());
    EXPECT_EQ(pads.Get<Pad>()->m_Arrow, pads.FindPath("Row/B/Shaft/Tip"));
    // The node's own value wins over the styles: 6 instead of Plain's 5. In the same way Loud's
    // count of 2 replaces Plain's 1.
    EXPECT_EQ(a.Get<Pad>()->m_Gain, 6);
    EXPECT_EQ(a.Get<Pad>()->m_Count, 2);
    EXPECT_EQ(a.Get<Pad>()->m_Paint.g, 0);
    ASSERT_EQ(a.Components().size(), 2u);
    // A style's components are added after those of the node itself.
    EXPECT_EQ(static_cast<Pad*>(a.Components()[1])->m_Gain, 9);
    // The missing third coordinate becomes 0.
    EXPECT_EQ(a.FindBelow("Tip")->LocalPosition(), glm::vec3(3, 4, 0));
    // A single number scales all three axes.
    EXPECT_EQ(pads.FindPath("Row/B")->LocalScale(), glm::vec3(2));
}

TEST_F(TemplateTest, InvalidContentIsLoggedOnceAndTheRestLoads)
{
    Write("Damaged", R"({ "name": )");
    Write("Styles", R"({ "all": { "Loop": { "style": "Loop" } } })");
    Write("Twins", R"({ "children": [{ "name": "L", "children": [{ "name": "Tip" }] },
                                     { "name": "R", "children": [{ "name": "Tip" }] }] })");
    // A and B contain each other, so loading either has to notice the circle instead of going
    // round forever.
    Write("A", R"({ "name": "A", "children": [{ "template": "B" }, { "name": "rest" }] })");
    Write("B", R"({ "name": "B", "children": [{ "template": "A" }] })");
    const struct
    {
        // Members placed between the name and the children of the object A.
        const char* json;
        // Part of the one line that must be logged. It names the place of the mistake as well as
        // its kind.
        const char* line;
    } cases[] = {
        {R"("components": [{ "type": "Nothing" }])",
         "x.json: A: Nothing: there is no such component"},
        {R"("components": [{ "m_Gain": 2 }])", "x.json: A: component: there is no such component"},
        {R"("components": [{ "type": "Pad", "m_Gain": 2, "m_Gian": 2 }])",
         "x.json: A: Pad: m_Gian: there is no such field"},
        {R"("components": [{ "type": "Pad", "m_Gain": "fast" }])",
         "x.json: A: Pad: m_Gain: invalid value \"fast\""},
        {R"("components": [{ "type": "Pad", "m_Gain": 2, "m_Count": 1.5 }])",
         "m_Count: invalid value 1.5"},
        {R"("components": [{ "type": "Pad", "m_Gain": 2, "m_Side": "Up" }])",
         "m_Side: invalid value \"Up\""},
        {R"("components": [{ "type": "Pad" }])", "x.json: A: Pad: m_Gain is missing"},
        {R"("components": [{ "type": "Pad", "m_Gain": 2, "m_Arrow": "Nobody" }])",
         "x.json: A: Pad: m_Arrow: there is no Nobody"},
        {R"("components": [{ "type": "Pad", "m_Gain": 2, "m_Others": ["rest"] }])",
         "x.json: A: Pad: m_Others: rest has the wrong type"},
        {R"("components": [{ "type": "Pad", "m_Gain": 2, "m_Effect": "../A" }])",
         "x.json: A: Pad: m_Effect: there is no template ../A"},
        {R"("components": 5)", "components: invalid value 5"},
        {R"("position": [1])", "position: invalid value [1]"},
        {R"("style": "Loud")", "x.json: A: there is no style Loud"},
        {R"("style": "Loop")", "x.json: A: the style Loop contains itself"},
        {R"("type": "Pad")", "x.json: A: Pad: m_Gain is missing"},
        {R"("type": "Pad", "m_Gain": 2, "m_Paint": "Pink")", "m_Paint: invalid value"},
        {R"("type": "Pad", "m_Gain": 2, "m_Count": 0)", "x.json: A: Pad: m_Count is 0"},
        {R"("template": "Twins", "type": "Pad", "m_Gain": 2, "m_Arrow": "Tip")",
         "x.json: A: Pad: m_Arrow: there are several Tip"},
        {R"("template": "Twins", "Tip": { "layer": 2 })", "x.json: A: there are several Tip"},
        {R"("layer": 32)", "layer: invalid value 32"},
        {R"("colour": 32)", "there is no member colour"},
        {R"("template": "None")", "there is no template None, A is created without it"},
        {R"("template": "/etc/passwd")", "there is no template /etc/passwd"},
        {R"("template": "Damaged")", "Damaged.json: parse error at line 1, column"},
        {R"("template": "A")", "A.json: contains itself through"},
    };
    for (const auto& each : cases)
    {
        Content::SetFolder(m_Folder);
        const LogCapture log;
        // Wraps the case's members into a whole object, for example { "name": "A", "layer": 32,
        // "children": [...] }. The child "rest" is there to show that loading went on after the
        // mistake.
        const auto original = Template::FromText(std::string(R"({ "name": "A", )") + each.json +
                                                     R"(, "children": [{ "name": "rest" }] })",
                                                 "x.json");
        EXPECT_TRUE(log.Has(each.line)) << log.Text() << "has no " << each.line;
        // One mistake must give one line, without follow-up messages.
        EXPECT_EQ(log.Lines(), 1) << log.Text();
        ASSERT_TRUE(original);
        EXPECT_TRUE(original->Root().FindPath("rest"));
        const Pad* const pad = original->Root().Get<Pad>();
        // There may be no Pad at all. Otherwise m_Gain is 2 as written, or the default of 30 where
        // it was missing or invalid.
        EXPECT_TRUE(!pad || pad->m_Gain == 2 || pad->m_Gain == 30);
    }
    const LogCapture log;
    // Without an object at the root nothing can be kept, so no template is returned. The second
    // call runs only because the first gives nothing, and both are needed for the two lines.
    EXPECT_FALSE(Template::FromText("[1]", "x.json") || Template::FromText("", "x.json"));
    EXPECT_EQ(log.Lines(), 2);
}

TEST_F(TemplateTest, ScenesLoadInTheNextFrameAndReplaceEachOther)
{
    Write("Scenes/Lobby", R"({ "children": [{ "name": "Door" }] })");
    Write("Scenes/Race", R"({ "children": [{ "name": "Flag" }] })");
    std::string loaded;
    m_World.SceneLoaded.Add([&](Scene& scene) { loaded += scene.Name(); });
    // Neither a scene without a file nor the unloading of a scene that is not loaded is accepted.
    EXPECT_FALSE(m_World.LoadScene("Nowhere") || m_World.UnloadScene("Lobby"));

    const auto lobby = m_World.LoadScene("Lobby");
    // The scene is only requested at this point; the next frame loads it and sets isDone.
    EXPECT_FALSE(lobby->isDone);
    Frame();
    EXPECT_TRUE(lobby->isDone);
    EXPECT_EQ(m_World.ActiveScene().Name(), "Lobby");
    // The object would otherwise go with Lobby when Race replaces it, as Door does.
    m_World.KeepAcrossScenes(Add("Manager"));
    m_World.ReplaceScenes("Race");
    Frame();
    EXPECT_EQ(loaded, "LobbyRace");
    EXPECT_FALSE(SceneObject::Find("Door") || m_World.FindScene("Lobby"));
    EXPECT_TRUE(SceneObject::Find("Flag") && SceneObject::Find("Manager"));
    m_World.UnloadScene("Race");
    Frame();
    EXPECT_FALSE(SceneObject::Find("Flag"));
    // With Race unloaded, new objects go into the scene "Main".
    Add("new");
    EXPECT_EQ(m_World.ActiveScene().Name(), "Main");
}

TEST_F(TemplateTest, ConfigurationsKeepTheirOrder)
{
    Write(
        "Prices",
        "\xEF\xBB\xBF{ \"b\": { \"m_Gold\": 1 }, \"a\": {}, \"\": {}, \"b\": { \"m_Gold\": 2 } }");
    const auto prices = Content::Load<Configuration<Price>>("Prices");
    ASSERT_TRUE(prices);
    // A repeated key keeps the place of its first appearance but takes the last value: "b" stays
    // in front with 2 gold.
    EXPECT_EQ(prices->Records().front().first, "b");
    EXPECT_EQ(prices->Find("b")->m_Gold, 2);
    EXPECT_EQ(prices->Find("a")->m_Gold, 5);
    EXPECT_FALSE(prices->Find("") || prices->Find("c"));
}
