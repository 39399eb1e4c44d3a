// Switches, background vehicles, and the marker components that a scene can contain.
#include "engine/object/Template.h"
#include "game/track/marks/HbGroundProp.h"
#include "game/track/marks/HbPassPlane.h"
#include "game/track/scenery/HbVehicleObj.h"
#include "tests/game/vehicle/KartTest.h"

using namespace engine;
using namespace game;

class Scenery : public KartTest
{
protected:
    Scenery()
    {
        // Without gravity, the car stays where a test puts it. The body and the collider let it
        // set off triggers.
        m_Car.SetLayer(m_LayerVehicle);
        m_Car.Add<RigidBody>().useGravity = false;
        m_Car.Add<BoxCollider>();
    }

    // An object with the clips Start and End, half a second or less each, and Idle, a loop.
    static std::string MovingObjectJson(const std::string& name, const std::string& more = "")
    {
        // The extra text goes before the closing brace, so it must begin with a comma.
        return R"({ "name": ")" + name + R"(", "model": "Effects/RandomPad", "components": [
            { "type": "ClipPlayer", "m_Clips": ["Tracks/RandomPad"], "m_Default": "Idle" }])" +
               more + "}";
    }
    SceneObject& Add(const std::string& fields, const std::string& children)
    {
        // The trigger reaches from 45.5 to 54.5 m along z, so the car at 0 is outside. The fields
        // complete the second component, whose brace is already open.
        return *Instantiate(Template::FromText(
            R"({ "name": "Thing", "position": [0, 0, 50], "components": [
                { "type": "BoxCollider", "size": [9, 9, 9], "trigger": true }, { )" +
                fields + R"( }], "children": [)" + children + "] }",
            "a test"));
    }
    // The target has a child with the same clips, so a test can see whether a switch plays the
    // clip on its target alone or on the child too.
    SceneObject& AddSwitch(const std::string& fields, const char* type = "HbTargetAnimationSwitch")
    {
        return Add(R"("m_TargetObject": "Gate", "CrossFadeTime": 0, "type": ")" +
                       std::string(type) + R"(", )" + fields,
                   MovingObjectJson("Gate", R"(, "children": [)" + MovingObjectJson("Fan") + "]"));
    }
    static ClipPlayer& PlayerOf(const SceneObject& thing, const char* name)
    {
        return *thing.FindBelow(name)->Get<ClipPlayer>();
    }
    void DriveThrough()
    {
        // Jumps into the trigger and out again, with 0.05 s in each place: one pass takes 0.1 s.
        for (const float z : {50.0f, 0.0f})
        {
            m_Car.SetPosition({0, 0, z});
            Drive(0.05f);
        }
    }

    SceneObject& m_Car = SceneObject::Create("Car");
};

TEST_F(Scenery, SwitchPlaysItsClipAndGoesBackToIdle)
{
    const std::pair<std::string, bool> kinds[] = {
        {"PlayOnce", false}, {"PlayIdleOlny", false}, {"PlayAnitime", true}};
    for (const auto& [kind, restarts] : kinds)
    {
        SCOPED_TRACE(kind);
        SceneObject& thing = AddSwitch(
            R"("m_AnimationName": "Start", "m_IdleAnimationName": "Idle", "TriggerAnimationType": ")" +
            kind + '"');
        const ClipPlayer& gate = PlayerOf(thing, "Gate");
        for (int round = 0; round < 2; ++round)
        {
            DriveThrough();
            // The second pass begins 0.1 s after the first. If it restarts the clip, the clip has
            // run for about 0.1 s when it is checked, otherwise for about 0.2 s; 0.12 separates
            // the two.
            DriveThrough();
            EXPECT_TRUE(gate.IsPlaying("Start"));
            EXPECT_EQ(gate.Time("Start") < 0.12f, restarts);
            EXPECT_FALSE(PlayerOf(thing, "Fan").IsPlaying("Start"));
            Drive(1.5f);
            EXPECT_TRUE(gate.IsPlaying("Idle"));
        }
        // The next kind builds a switch and a target with the same names in the same place, so
        // these have to be gone by then.
        thing.DestroyNow();
    }
}

TEST_F(Scenery, SwitchWaitsForARaceMasterAndItsCountdown)
{
    YxGameGlobals::m_ScriptGM = nullptr;
    const SceneObject& thing =
        AddSwitch(R"("m_StartAnimationName": "Start", "m_StateUpdateTime": 0.05)",
                  "HbTargetAnimationSwitchChilds");
    // Covers several of the switch's checks, 0.05 s apart, first without a race master and then
    // with one that hasn't begun its countdown. Neither may start the clips or stop the switch
    // from trying again.
    Drive(0.5f);
    YxGameGlobals::m_ScriptGM = m_Master;
    Drive(0.5f);
    EXPECT_FALSE(PlayerOf(thing, "Gate").IsPlaying("Start"));
    m_Master.Enter(GameState::START_COUNT);
    Drive(0.1f);
    EXPECT_TRUE(PlayerOf(thing, "Gate").IsPlaying("Start") &&
                PlayerOf(thing, "Fan").IsPlaying("Start"));
}

TEST_F(Scenery, SwitchWithoutItsClipIsLoggedOnceAndStaysUsable)
{
    const LogCapture log;
    const SceneObject& thing =
        AddSwitch(R"("m_AnimationName": "Fly", "m_IdleAnimationName": "Idle")");
    DriveThrough();
    DriveThrough();
    // The missing clip is reported on the first pass and not again on the second.
    EXPECT_EQ(log.Lines(), 1) << log.Text();
    EXPECT_TRUE(thing.Get<Collider>()->IsEnabled());
}

TEST_F(Scenery, VehiclesStartDuringTheRaceAndAlwaysFinishTheirRoute)
{
    const SceneObject& thing = Add(
        R"("type": "HbVehicleObj", "vehicleObj": "Bus", "m_RestartTimeMin": 0.3, "m_RestartTimeMax": 0.3)",
        MovingObjectJson("Bus", R"(, "active": false)"));
    const auto countMovingBuses = [&]
    { return std::ranges::count_if(thing.Children(), &SceneObject::IsActive); };
    const float length = PlayerOf(thing, "Bus").Length("Idle");
    Drive(1);
    // The template, and enough copies for a start every 0.3 s while earlier ones are still on
    // their way. A route of 2 s needs 6 + 1 copies, which makes 8 children.
    EXPECT_EQ(thing.ChildCount(), 1 + size_t(length / 0.3f) + 1);
    EXPECT_EQ(countMovingBuses(), 0);

    // A copy of the shared generator. Both must still give the same number at the end, which shows
    // that the vehicles didn't take any from the sequence that the race uses.
    const Random before = Random::Shared();
    m_Master.Enter(GameState::START_COUNT);
    Drive(length + 1);
    // The first vehicles have finished by now, so starts and finishes must balance. The divisor
    // 0.33 allows for a start that waits for the next frame: with a route of 2 s, at least 6 buses
    // must be moving in each of the 30 looks.
    for (int look = 0; look < 30; ++look, Drive(0.13f))
        EXPECT_GE(countMovingBuses(), int(length / 0.33f));
    EXPECT_EQ(Random(before).Fraction(), Random::Shared().Fraction());

    m_Master.Enter(GameState::RETIRED);
    // Nothing new may start after the race, and this is long enough for the last vehicle to reach
    // the end of its route.
    Drive(length + 0.1f);
    for (const ClipPlayer* player : thing.GetAllInSubtree<ClipPlayer>())
        EXPECT_FALSE(player->IsPlaying());
}

TEST_F(Scenery, VehiclesWithoutIntervalsOrTemplateAreLogged)
{
    m_Master.Enter(GameState::START_COUNT);
    // The first case has a template but no intervals, the second an interval but no template. Each
    // must be logged once, without making copies.
    for (const char* fields : {R"("vehicleObj": "Bus")", R"("m_RestartTimeMax": 3)"})
    {
        const LogCapture log;
        const SceneObject& thing =
            Add(R"("type": "HbVehicleObj", )" + std::string(fields), MovingObjectJson("Bus"));
        Drive(0.5f);
        EXPECT_EQ(log.Lines(), 1) << log.Text();
        EXPECT_EQ(thing.ChildCount(), 1u);
    }
}

TEST_F(Scenery, GroundTakesTheFirstPropertyThatATagNamesAndEachOnce)
{
    using enum HbGroundProp::Property;
    SceneObject& object = SceneObject::Create("Ground");
    EXPECT_FALSE(HbGroundProp::HasProperty(object, GRASS));
    auto& ground = object.Add<HbGroundProp>();
    for (const char* tag :
         {"ROAD_MAT_FIRE ROAD_MAT_GRASS", "ROAD_MAT_ASPHALT", "x_ROAD_PHY_STICK", "ROAD_MAT_GRASS"})
        ground.AddGroundProp(tag);
    // The first tag gives GRASS although FIRE comes before it, ASPHALT gives nothing, and the
    // third matches in spite of its prefix. The last tag would add GRASS again, so it is left out.
    EXPECT_EQ(HbGroundProp::GetProperties(object), (std::vector{GRASS, STICKY}));
}

TEST_F(Scenery, PassPlanesNoteCrossingsAndMeasureALoopOnce)
{
    std::vector<HbPassPlane*> gates;
    for (const float z : {0.0f, 50.0f, 100.0f})
    {
        HbPassPlane& gate = *gates.emplace_back(&SceneObject::Create("Gate").Add<HbPassPlane>());
        gate.m_PPVerts = {{-5, 0, z}, {5, 0, z}, {-5, 4, z}, {5, 4, z}};
        gate.m_SegLength = 50;
        gate.InitPlane();
    }
    // Closes the ring: the gate after index 2 is index 0.
    for (size_t i = 0; i < gates.size(); ++i)
        gates[i]->m_NextPPs = {gates[(i + 1) % gates.size()]};
    // Passes the length on from gate to gate: 0, 50, 100. It must stop when it gets back to the
    // first one, which would otherwise get 150 and never come to an end.
    gates[0]->SetAccmulatedLength(0);
    EXPECT_EQ(gates[0]->m_AccLength, 0);
    EXPECT_EQ(gates[2]->m_AccLength, 100);

    HbPassPlane& gate = *gates[1];
    // The point is 3 m in front of the plane at z = 50, and the result is that distance.
    EXPECT_FLOAT_EQ(gate.PassPlanePassProcess({0, 1, 53}), 3);
    EXPECT_TRUE(gate.m_BackToFront && !gate.m_FrontToBack);
    gate.PassPlanePassProcess({0, 1, 50});
    EXPECT_TRUE(gate.m_FrontToBack) << "a point on the plane counts as behind it";
    gate.m_PrevPPs = {gates[2], gates[0]};
    // The first gate is 10 m away and the last one 90 m. At z = 50, both are 50 m away, and
    // gates[2] comes first in the list.
    EXPECT_EQ(gate.GetClosestPrevPP({0, 0, 10}), gates[0]);
    EXPECT_EQ(gate.GetClosestPrevPP({0, 0, 50}), gates[2])
        << "if two are equally near, the first one counts";
}
