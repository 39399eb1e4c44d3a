/*
 * Checks that what a player sees of a kart follows its events, its layers and its drifting. The
 * fixture puts one kart on flat ground, gives it an effect body, a driver and VehicleVisuals, and
 * starts the race. The kart tests then notify the kart, call its visuals or looks, or press inputs
 * and drive, and read back layers, emitting particles, materials or mesh data. The last three
 * tests need no kart: they feed a drift ribbon, a skid mark mesh and a wheel container directly in
 * a bare World.
 */
#include "game/presentation/kart/VehicleVisuals.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/render/Camera.h"
#include "engine/render/Projector.h"
#include "game/assets/EffectFactory.h"
#include "tests/game/vehicle/KartTest.h"

using namespace engine;
using namespace game;
using Event = YxVehicleEvent::Type;

class VehicleVisualsTest : public KartTest
{
protected:
    // The member initializers have run before this body, so the kart already exists when its parts
    // are looked up. The effect body is hung below MainRoot before VehicleVisuals is added, and
    // InitEffects follows once the driver is set up.
    VehicleVisualsTest()
    {
        AddFlatGround();
        SceneObject::Create("CockpitRoot", Part("MainRoot"));
        EffectFactory::InstantiateBodyEffect(true)->SetParent(Part("MainRoot"));
        m_Visuals = m_Kart.Object().Add<VehicleVisuals>();
        m_Visuals->m_VehicleEffect = m_Kart.Object().Add<YxVehicleEffect>();
        m_Visuals->SetupChratacter(SceneObject::Create("Driver"));
        m_Visuals->m_VehicleEffect->InitEffects();
        StartRace();
    }

    // Gives null if no object below the kart has the name, which is how a test sees that a driver
    // is gone. LayerOf and Emits dereference the result, so they need the name of an existing
    // part.
    SceneObject* Part(const char* name) { return m_Kart.Object().FindBelow(name); }
    int LayerOf(const char* name) { return Part(name)->Layer(); }
    // Inactive objects are searched too, so an effect that is switched off answers false instead
    // of yielding no particle system.
    bool Emits(const char* effect)
    {
        return Part(effect)->GetInSubtree<ParticleSystem>(Search::WithInactive)->IsEmitting();
    }

    YxVehicleRemoteController& m_Kart = AddKart({0, 0.1f, 0});
    Handle<VehicleVisuals> m_Visuals;
};

TEST_F(VehicleVisualsTest, EventsSwitchEffectsByTheirNames)
{
    m_Kart.Notify(Event::DRIFT_ON1);
    EXPECT_TRUE(Emits("DRIFT1_SPARKS_L"));
    EXPECT_TRUE(Emits("DRIFT1_SPARKS_R"));
    // The second drift level replaces the first: its sparks start and those of level 1 stop,
    // without a DRIFT_OFF in between.
    m_Kart.Notify(Event::DRIFT_ON2);
    EXPECT_FALSE(Emits("DRIFT1_SPARKS_L"));
    EXPECT_TRUE(Emits("DRIFT2_SPARKS_L"));
    m_Kart.Notify(Event::DRIFT_OFF);
    EXPECT_FALSE(Emits("DRIFT2_SPARKS_L"));
    // Silent before the collision, so the check after it proves that C_DROP1 started the dust.
    EXPECT_FALSE(Emits("LANDING_ONESHOT_DUST"));
    m_Kart.Notify(Event::COLLIDE, {CollisionEvent::C_DROP1});
    EXPECT_TRUE(Emits("LANDING_ONESHOT_DUST"));
}

TEST_F(VehicleVisualsTest, HidingLeavesThePhysicsAlone)
{
    const int body = LayerOf("MainRoot");
    m_Visuals->HideVehicle();
    EXPECT_EQ(LayerOf("MainRoot"), m_LayerHide);
    // The collision object keeps its layer while the body is hidden. The wheels must still find
    // the ground after 0.2 seconds of simulation, which the test checks further down.
    EXPECT_EQ(LayerOf("Collision"), m_LayerVehicle);
    EXPECT_EQ(LayerOf("Driver"), m_LayerCharacter);
    // Hiding twice must not make the hidden layer the one to return to. The last line of the test
    // would then find the driver still on m_LayerHide.
    m_Visuals->HideAvatar();
    m_Visuals->HideAvatar();
    EXPECT_EQ(LayerOf("Driver"), m_LayerHide);
    m_World.RunSeconds(0.2);
    EXPECT_TRUE(m_Kart.m_Ground->m_IsWheelGroundedAny);
    // Showing a hidden vehicle brings the driver back as well, though ShowAvatar is not called.
    m_Visuals->ShowVehicle();
    EXPECT_EQ(LayerOf("MainRoot"), body);
    EXPECT_EQ(LayerOf("Driver"), m_LayerCharacter);
}

TEST_F(VehicleVisualsTest, ObjectsAttachedAfterTheFirstHideStayVisible)
{
    VehicleLooks& looks = m_Kart.Looks();
    looks.HideAvatar();
    looks.ShowVehicle();
    EXPECT_EQ(LayerOf("Driver"), m_LayerHide) << "the kart wasn't hidden";
    looks.ShowAvatar();
    EXPECT_EQ(LayerOf("Driver"), m_LayerCharacter);

    looks.HideVehicle();
    // Arrives while the kart is hidden. The next HideVehicle moves MainRoot to the hidden layer
    // but not this child of it, so hiding must not be taken to cover whatever is below the root at
    // that moment.
    SceneObject::Create("Dragon", Part("MainRoot"));
    looks.ShowVehicle();
    EXPECT_FALSE(looks.IsHidden());
    // The shadow is switched by activating its object, not by its layer.
    EXPECT_TRUE(Part("EFFECT_SHADOW")->IsActive());
    looks.HideVehicle();
    EXPECT_TRUE(looks.IsHidden());
    EXPECT_FALSE(Part("EFFECT_SHADOW")->IsActive());
    EXPECT_EQ(LayerOf("MainRoot"), m_LayerHide);
    EXPECT_NE(LayerOf("Dragon"), m_LayerHide);
}

TEST_F(VehicleVisualsTest, NewDriverTakesTheSeat)
{
    VehicleLooks& looks = m_Kart.Looks();
    // The first driver is hidden when the second one comes. The HideAvatar at the end must still
    // work on the newcomer instead of taking the avatar for hidden already.
    looks.HideAvatar();
    SceneObject& second = SceneObject::Create("Second");
    // Starts away from the origin, so that a local position of 0 proves that the driver was moved
    // to the seat.
    second.SetPosition({5, 5, 5});
    m_Visuals->SetupChratacter(second);
    Drive(0.1f);
    EXPECT_FALSE(Part("Driver"));
    EXPECT_EQ(looks.Avatar(), &second);
    EXPECT_EQ(looks.AvatarRoot(), second.Parent());
    EXPECT_EQ(second.LocalPosition(), glm::vec3(0));
    looks.HideAvatar();
    EXPECT_EQ(second.Layer(), m_LayerHide);
}

TEST_F(VehicleVisualsTest, BikesHaveAShadowOfTheirOwn)
{
    YxVehicleBase& bike = AddKart({9, 0.1f, 0}, 0, DqPlayerType::AI);
    // Set before VehicleVisuals is added, so that the bike is known as one when its shadow is set
    // up.
    bike.m_IsBike = true;
    bike.Object().Add<VehicleVisuals>();
    Drive(0.02f);
    const SceneObject& shadow = bike.Object().GetInSubtree<Projector>()->Object();
    EXPECT_EQ(shadow.Name(), "EFFECT_SHADOW_BIKE");
    // The projector must point almost straight down: a y below -0.99 allows a tilt of about 8
    // degrees.
    EXPECT_LT(shadow.ForwardDirection().y, -0.99f);
}

TEST_F(VehicleVisualsTest, LightsSwitchBetweenTheirTwoMaterials)
{
    MeshRenderer& lamp = SceneObject::Create("Lamp").Add<MeshRenderer>();
    // The order matters: the first material is for the light switched off, the second for the
    // light switched on.
    lamp.SetMaterials({std::make_shared<Material>("Lit"), std::make_shared<Material>("Unlit")});
    m_Visuals->SetBackLightMesh(&lamp);
    m_Visuals->EnableFrontLight(true);    // ignored, because this kart has no front lights
    // Handing over the lamp leaves it with one material, the one for off. Switching then exchanges
    // that single material.
    EXPECT_EQ(lamp.MaterialCount(), 1u);
    EXPECT_EQ(lamp.SharedMaterial()->Shader(), "Lit");
    m_Visuals->EnableBackLight(true);
    EXPECT_EQ(lamp.SharedMaterial()->Shader(), "Unlit");
    // Puts both materials back in their first order, even though the light is on at this moment.
    m_Visuals->SaveLightMesh();
    EXPECT_EQ(lamp.SharedMaterial(0)->Shader(), "Lit");
    EXPECT_EQ(lamp.SharedMaterial(1)->Shader(), "Unlit");
}

TEST_F(VehicleVisualsTest, WaterEffectsNotifyTheKartsListeners)
{
    // The message carries the object that was hit. It is sent from the driver upwards and has to
    // reach a component on the kart, which turns it into WATER_DROP.
    const Value hit[] = {Handle(Part("Collision"))};
    Part("Driver")->SendUpward("ReceiveParticleCollision", hit);
    EXPECT_EQ(m_Master.CountOf(Event::WATER_DROP), 1);
    // Runs over several frames, and 1.2 seconds are enough for exactly three notifications. A
    // change to the drive time or to the effect's pace changes the count.
    m_Visuals->Start("ShowWaterStreamEffect");
    Drive(1.2f);
    EXPECT_EQ(m_Master.CountOf(Event::SLIP_STREAM_ON), 3);
}

TEST_F(VehicleVisualsTest, DriftsLeaveMarksAndFillTheGauge)
{
    // Gathers speed first, so that the inputs below start a drift.
    Drive(6);
    m_Kart.m_Input.OnLeftPress(true);
    m_Kart.m_Input.OnDriftRightPress(true);
    Drive(0.4f);
    const auto indexCount = [&](const char* name)
    { return SceneObject::Find(name)->Get<DynamicMesh>()->Data().triangles.size(); };
    EXPECT_GT(m_Kart.m_DriftGauge->m_DriftGaugeXSpeedCurrent, 0);
    EXPECT_GT(indexCount("SkidMark"), 0u);

    // A car that is teleported while drifting leaves no skid mark in between.
    const size_t before = indexCount("SkidMark");
    // The drift goes on across the jump. The index count must therefore still grow, while no quad
    // may span the 60 units.
    m_Kart.Object().SetPosition(m_Kart.BodyPosition() + Right * 60.0f);
    Drive(0.1f);
    EXPECT_GT(indexCount("SkidMark"), before);
    const auto& positions = SceneObject::Find("SkidMark")->Get<DynamicMesh>()->Data().positions;
    // Four positions make a quad, and the first and third lie at its two ends. A quad across the
    // jump would be about 60 long, far above the limit of 10.
    for (size_t quad = 0; quad < positions.size(); quad += 4)
        EXPECT_LT(Distance(positions[quad], positions[quad + 2]), 10);
}

TEST_F(VehicleVisualsTest, RibbonsVanishWithTheirDrift)
{
    const auto isSeen = []
    { return !SceneObject::Find("EFFECT_DRIFT")->Get<DynamicMesh>()->Data().triangles.empty(); };
    Drive(6);
    m_Kart.m_Input.OnRightPress(true);
    m_Kart.m_Input.OnDriftRightPress(true);
    Drive(1);
    EXPECT_TRUE(isSeen());
    // Lifts the kart by one unit in the middle of the drift.
    m_Kart.Object().SetPosition(m_Kart.BodyPosition() + Up);
    Drive(0.05f);
    EXPECT_TRUE(isSeen()) << "a short hop doesn't hide them";
    // Changes nothing but the player type in mid-air, so the same hop now counts as that of
    // another player's kart.
    m_Kart.m_PlayerType = DqPlayerType::REMOTE;
    Drive(0.02f);
    EXPECT_FALSE(isSeen()) << "a hop hides them for other players' karts";
    m_Kart.m_PlayerType = DqPlayerType::LOCAL;
    Drive(0.5f);
    EXPECT_TRUE(isSeen());
    // Clears the mesh at once: no frame runs before the check.
    m_Kart.m_Drift.ResetDrift();
    EXPECT_FALSE(isSeen());
}

TEST(DriftRibbon, FadesOutWhenSeenEdgeOn)
{
    World world;
    // The eye is at x = 0. A ribbon along z with beside = 0 lies in the same upright plane and is
    // seen edge-on, so its alpha is 0; two units to the side it is fully opaque.
    SceneObject::Create("Eye").Add<Camera>().Object().SetPosition({0, 1, -5});
    for (const float beside : {0.0f, 2.0f})
    {
        YxDriftEffect& ribbon = SceneObject::Create("Ribbon").Add<YxDriftEffect>();
        // Two points make one segment, which has the four vertices counted below.
        for (const float along : {0.0f, 1.0f})
            ribbon.AddDriftEffect({beside, 0, along}, Up, 1);
        world.RunFrame(0.01);
        const auto& colours = ribbon.Get<DynamicMesh>()->Data().colours;
        ASSERT_EQ(colours.size(), 4u);
        for (const PackedColour& colour : colours)
            EXPECT_EQ(colour[3], beside > 0 ? 255 : 0);
    }
}

TEST(SkidMark, StoresConnectedPointsInARingBuffer)
{
    World world;
    YxSkidMark& marks = SceneObject::Create("Marks").Add<YxSkidMark>();
    // Takes the index of the point to connect to, or NewMark to begin a mark, and returns the
    // index for the next call.
    const auto add = [&](float along, int last) {
        return marks.AddSkidMark({0, 0, along}, Up, 1, last);
    };
    const int first = add(0, YxSkidMark::NewMark);
    EXPECT_EQ(add(0.4f, first), first) << "the point is too close for a new segment";
    int last = add(1, first);
    EXPECT_NE(last, first);
    world.RunFrame(1.0 / 60);
    // Each index owns four positions. Both ends of the first segment coincide, so it has no length
    // and draws nothing.
    const auto& positions = marks.Get<DynamicMesh>()->Data().positions;
    EXPECT_EQ(positions[size_t(last) * 4], positions[size_t(last) * 4 + 2])
        << "a mark begins at its second point";
    // Adds 4998 more points, more than the 2048 places of the buffer, so the indices must wrap
    // round instead of growing.
    for (int i = 2; i < 5000; ++i)
        last = add(float(i), last);
    // A negative strength adds no point and returns NewMark, which ends the mark.
    EXPECT_EQ(marks.AddSkidMark({0, 0, 9999}, Up, -1, last), YxSkidMark::NewMark);
    world.RunFrame(1.0 / 60);
    EXPECT_LT(last, 2048);
    EXPECT_GT(marks.Get<DynamicMesh>()->Data().positions.size(), 4u * last);
}

TEST(ObjectContainer, BrakeDiscNamesMapToTheWheelOnTheirSide)
{
    World world;
    auto& body = SceneObject::Create("Body").Add<YxVehicleItemObjectContainer>();
    body.WFL = SceneObject::Create("WFL");
    body.WRL = SceneObject::Create("WRL");
    body.WRR = SceneObject::Create("WRR");
    // The last two letters choose the wheel: FL in DiscBrakeFFL gives WFL. A name that isn't a
    // brake disc gives null, and so does an index past the four wheels.
    EXPECT_EQ(body.GetWheelPositionObj("DiscBrakeFFL"), body.WFL.Get());
    EXPECT_EQ(body.GetWheelPositionObj("DiscBrakeRRL"), body.WRL.Get());
    EXPECT_EQ(body.GetWheelPositionObj("DiscBrakeRRR"), body.WRR.Get());
    EXPECT_EQ(body.GetWheelPositionObj("Spoiler"), nullptr);
    EXPECT_EQ(body.GetWheelPositionObjByIndex(4), nullptr);
    // Points to the same object as WFL. After Clear it shows that the wheels are forgotten while
    // the cockpit is kept and the object itself lives on.
    body.Cockpit = body.WFL;
    body.Clear();
    EXPECT_EQ(body.GetWheelPositionObjByIndex(0), nullptr);
    EXPECT_TRUE(body.Cockpit);
}
