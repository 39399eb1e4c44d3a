// Features that no race uses: auroras, the model's own shadow and the showcase cameras.
#include "engine/render/DrawList.h"
#include "game/data/YxCSVDataPool.h"
#include "game/items/SkillCodes.h"
#include "game/presentation/kart/effects/HbVehicleAurora.h"
#include "game/presentation/kart/effects/YxVehicleShadow.h"
#include "game/presentation/showcase/CarCamAround.h"
#include "game/presentation/showcase/HbLookAtTarget.h"
#include "game/presentation/showcase/HbStartCamera.h"
#include "game/presentation/showcase/YxLootAtCamera.h"
#include "game/vehicle/items/ItemPattern.h"
#include "tests/game/presentation/KartWithVisuals.h"

using namespace engine;
using namespace game;

using Showcase = KartWithVisuals;

namespace
{
// Stands in for a running item whose only knowledge is its skill row. Set m_Row before handing the
// pattern to AddPattern, because until then Skill() returns null.
class FakeItemPattern : public ItemPattern
{
    COMPONENT(FakeItemPattern, ItemPattern)

public:
    const TagSkill* Skill() const override { return m_Row; }
    const Packet_SkillUse* PacketSkillUse() const override { return nullptr; }
    YxVehicleBase* FromVehicle() const override { return nullptr; }
    YxVehicleBase* TargetVehicle() const override { return nullptr; }
    void OnStop() override {}
    void SetIsItemDeffence(Packet_SkillUse::eRecievePass) override {}

    const TagSkill* m_Row = nullptr;
};
DESCRIBE(FakeItemPattern)
}    // namespace

// Steps through levels 1 to 10 to catch both ends of the range: level 1 shows no aurora object,
// and level 10 shares Aurora9 with level 9.
TEST_F(Showcase, AuroraRemovesItselfWhenItEnds)
{
    SceneObject& kart = m_Kart.Object();
    const LogCapture log;
    for (int level = 1; level <= 10; ++level)
    {
        // A Handle can still be tested after its component is gone, which a plain reference could
        // not.
        const Handle aurora(&kart.Add<HbVehicleAurora>());
        aurora->Play(level, kart);
        EXPECT_EQ(bool(kart.FindBelow("Aurora" + std::to_string(std::min(level, 9)))), level >= 2);
        aurora->Stop();
        Drive(0.6f);
        // From level 2 on, the component has removed itself within 0.6 s of Stop. At level 1
        // nothing was shown, and the component stays on the kart.
        EXPECT_EQ(bool(aurora), level < 2);
    }
    EXPECT_EQ(log.Text(), "");
    kart.Add<HbVehicleAurora>().PlayOnce(4, kart);
    EXPECT_NEAR(DriveUntil([&] { return !kart.FindBelow("Aurora4"); }), 6.5f, 0.1f);

    const Handle stoppedAurora(&kart.Add<HbVehicleAurora>());
    stoppedAurora->PlayOnce(4, kart);
    stoppedAurora->Stop();
    Drive(0.3f);
    // This stop comes 0.3 s into the ending. The check follows 0.6 s after the first stop but only
    // 0.3 s after this one, so an ending that began anew would still be running.
    stoppedAurora->Stop();
    Drive(0.3f);
    EXPECT_FALSE(stoppedAurora || kart.FindBelow("Aurora4"))
        << "a second stop must not restart the ending";
}

TEST_F(Showcase, ShadowStaysOnTheGroundDuringCrashesAndMissileOrIceHits)
{
    SceneObject& object = SceneObject::Create("OwnShadow", &Part("BodyRoot"));
    const Projector& projector = object.Add<Projector>();
    YxVehicleShadow& shadow = object.Add<YxVehicleShadow>();
    shadow.VehicleShadowInit(Part("BodyRoot"));
    shadow.Start("FollowCar");
    StartRace();
    Drive(1);
    EXPECT_EQ(object.Parent(), &Part("KeyRoot"));
    // The reach follows the measured distance to the ground with 1 to spare, so the projection
    // gets past the surface.
    EXPECT_NEAR(projector.Reach(), m_Kart.m_Ground->m_GroundHitData.distance + 1, 0.05f);
    // A fence crash moves the shadow from KeyRoot to MainRoot within one short frame. It returns
    // once the Collide4 clip has run its length, plus about 0.1 s.
    m_Kart.Notify(Event::COLLIDE, {CollisionEvent::C4_FENCE});
    m_World.RunFrame(0.01);
    EXPECT_EQ(object.Parent(), &Part("MainRoot"));
    EXPECT_NEAR(DriveUntil([&] { return object.Parent() == &Part("KeyRoot"); }),
                m_Kart.Get<ClipPlayer>()->Length("Collide4") + 0.1f, 0.05f);

    // The UFO is the counterexample: its pattern is added in the same way, but the shadow must
    // stay under KeyRoot. The missile and the ice ball move it to MainRoot until their pattern is
    // removed.
    for (const int skill : {SkillCode::Missile, SkillCode::IceBall, SkillCode::UFO})
    {
        FakeItemPattern& pattern = SceneObject::Create("Pattern").Add<FakeItemPattern>();
        pattern.m_Row = YxCSVDataPool::Init().IfSkill.GetSkillTag(skill);
        m_Kart.m_Patterns.AddPattern(pattern);
        Drive(0.1f);
        EXPECT_EQ(object.Parent(), &Part(skill == SkillCode::UFO ? "KeyRoot" : "MainRoot"));
        m_Kart.m_Patterns.RemovePattern(pattern);
        Drive(0.1f);
        EXPECT_EQ(object.Parent(), &Part("KeyRoot"));
    }
}

TEST_F(Showcase, ShadowFadesWithHeightByItsFalloffTexture)
{
    SceneObject& object = SceneObject::Create("Shadow");
    Projector& projector = object.Add<Projector>();
    projector.SetReach(4);
    projector.SetAlpha(1);
    const auto material = std::make_shared<Material>("Projector/Multiply");
    projector.SetMaterial(material);
    // Draws the projector from the given height and returns the alpha, 0 to 255, of the first
    // vertex it puts into the batch of this material. A new list for each call keeps earlier
    // vertices out of the result.
    const auto alphaAt = [&](float height)
    {
        object.SetPose({20, height, 0}, FromEuler({90, 0, 0}));
        const View view(glm::mat4(1), PerspectiveProjection(60, 1, 1, 100), ~0u);
        DrawList list(view);
        projector.Draw(list);
        return int(list.BatchFor(material, 0, Projector::OrderBelowOthers).vertices.at(0).colour.w);
    };
    // Without a falloff texture and with a reach of 4, height 1 still gives full alpha, while
    // height 3 gives about half, 128 of 255.
    EXPECT_EQ(alphaAt(1), 255);
    EXPECT_NEAR(alphaAt(3), 128, 2);
    // The two texels hold the alphas 200 and 40. Heights 1 and 3 are 0.25 and 0.75 of the reach,
    // the centres of the two texels, so each alpha is read without blending.
    material->Add("_FalloffTex",
                  std::make_shared<Texture>(2, 1, std::vector<uint8_t>{0, 0, 0, 200, 0, 0, 0, 40}));
    EXPECT_NEAR(alphaAt(1), 200, 1);
    EXPECT_NEAR(alphaAt(3), 40, 1);
}

TEST_F(Showcase, CameraTurnsToItsTargetAndBack)
{
    SceneObject& rig = *Instantiate(Template::FromText(R"({ "name": "Rig", "children": [
        { "name": "Target", "position": [10, 0, 0] },
        { "name": "Eye", "components": [ { "type": "Camera" },
          { "type": "HbLookAtTarget", "LookAtTarget": "Target", "mMyCamera": "Eye",
            "mField_of_View": 20, "mIsBackup": true } ] } ] })",
                                                       "Rig"));
    const SceneObject& eye = *rig.FindBelow("Eye");
    eye.Get<HbLookAtTarget>()->IsActive(true);
    m_World.RunFrame(1.0 / 60);
    // The target lies 90 degrees to the right. After one frame of 1/60 s, seven eighths of that
    // angle remain, 78.75 degrees, so the camera eases towards the target instead of jumping.
    EXPECT_NEAR(AngleBetween(eye.ForwardDirection(), Right), 90 * 0.875f, 0.1f);
    Drive(2);
    EXPECT_NEAR(eye.Get<Camera>()->FieldOfView(), 20, 0.1f);
    // Switching off must undo both changes: the view turns forward again and the field of view
    // goes from 20 back to 60.
    eye.Get<HbLookAtTarget>()->IsActive(false);
    Drive(2);
    EXPECT_LT(AngleBetween(eye.ForwardDirection(), Forward), 0.1f);
    EXPECT_NEAR(eye.Get<Camera>()->FieldOfView(), 60, 0.1f);
}

TEST_F(Showcase, CameraCirclesItsTarget)
{
    SceneObject& eye = SceneObject::Create("Eye");
    eye.Add<CarCamAround>().target = m_Kart.Object();
    Drive(3);
    EXPECT_NEAR(SignedAngle(Forward, ProjectOnPlane(eye.ForwardDirection(), Up), Up), -135, 4);
    // Measured from the world origin, so this is the distance to the kart only as long as the kart
    // stands there; the race is not started for that reason.
    EXPECT_NEAR(Length(ProjectOnPlane(eye.Position(), Up)), 5, 0.1f);
    EXPECT_NEAR(eye.Position().y, 1.25f, 0.6f);
}

TEST_F(Showcase, CamerasWithoutWhatTheyNeedDoNothing)
{
    SceneObject& object = SceneObject::Create("Eye");
    const YxLootAtCamera& turner = object.Add<YxLootAtCamera>();
    // With nothing to play, the start camera reports a length of 0, while the turning camera
    // disables itself once frames run.
    EXPECT_EQ(object.Add<HbStartCamera>().Play(), 0);
    Drive(0.1f);
    EXPECT_FALSE(turner.IsEnabled());
}
