/*
 * Checks what items do to the look of a kart in motion: the spin of its body, the animation of its
 * driver and the camera effect that depends on its rank. The fixture provides a bare kart that is
 * already racing at speed. Each test then adds just the visual components it needs, sends item
 * events and looks at clips, transforms or effect objects after a short drive.
 */
#include "game/assets/ResourceLoader.h"
#include "game/core/motion/Speed.h"
#include "game/presentation/camera/YxVehicleCamera.h"
#include "game/presentation/kart/VehicleVisuals.h"
#include "game/presentation/kart/animation/YxCharacterAnimation.h"
#include "game/presentation/kart/animation/YxVehicleAnimation.h"
#include "tests/game/vehicle/KartTest.h"

using namespace engine;
using namespace game;

class ItemVisuals : public KartTest
{
protected:
    using Type = YxVehicleEvent::Type;

    ItemVisuals()
    {
        AddFlatGround();
        StartRace();
        Drive(4);    // gets the kart up to speed
    }

    // Members are initialised before the constructor's body, so the kart already exists when the
    // race starts and the drive begins.
    YxVehicleBase& m_Kart = AddKart({0, 0.1f, 0});
};

TEST_F(ItemVisuals, BodySpinsWhenItIsHitAndRightsItselfWhenThatIsCancelled)
{
    ClipPlayer& body = m_Kart.Object().Add<ClipPlayer>();
    body.AddClips(Content::Load<ClipSet>("Actors/Vehicles/Models/Skeleton"));
    m_Kart.Object().Add<YxVehicleAnimation>();
    m_Kart.Object().Add<VehicleVisuals>();
    Drive(0.02f);
    body.SetOnlyWhileSeen(false);    // animates the kart even though it is off screen
    const SceneObject& wheel = *m_Kart.Object().FindBelow("DiscBrakeFL");
    const glm::vec3 hub = wheel.LocalPosition();
    const SceneObject& spun = *m_Kart.Object().FindBelow("KeyRoot");
    for (const Type hit : {Type::ITEM_ANI_BANANA_HIT1, Type::ITEM_ANI_MISSILE_HIT1})
    {
        // The second value is the length of the spin in seconds. With 2.5, the body is still
        // turning 0.2 seconds later, so only the cancelling below can have righted it.
        m_Kart.Notify(hit, {0.0f, 2.5f});
        Drive(0.2f);
        EXPECT_GT(AngleBetween(spun.LocalRotation(), NoRotation), 90);
        // The wheel's position is measured in the coordinates of the turning body. It stays near
        // its hub there only if the wheel is carried along.
        EXPECT_LT(Distance(spun.PointToLocal(wheel.Position()), hub), 0.2f)
            << "the wheels must spin with the body";
        m_Kart.Notify(Type::ITEM_CANCEL);
        Drive(0.2f);
        EXPECT_LT(AngleBetween(spun.LocalRotation(), NoRotation), 1);
        EXPECT_LT(Distance(wheel.LocalPosition(), hub), 0.2f);
    }

    // A length of 0.5 must end the clip after half a second without any cancelling.
    m_Kart.Notify(Type::ITEM_ANI_MISSILE_HIT2, {0.0f, 0.5f});
    EXPECT_NEAR(DriveUntil([&] { return !body.IsPlaying("MissileHit2"); }), 0.5f, 0.05f);
}

TEST_F(ItemVisuals, DriverAnimationIgnoresEventsOfLowerPriority)
{
    SceneObject& driver = *ResourceLoader::Instantiate("Actors/Characters/Play/Prefabs/C00100");
    driver.Add<YxCharacterAnimation>().Initialize(m_Kart);
    const ClipPlayer& clips = *driver.Get<ClipPlayer>();

    m_Kart.Notify(Type::ITEM_ANI_RESULT_SUCCESS1);
    m_Kart.Notify(Type::ITEM_ANI_RESULT_FAIL1);
    EXPECT_FALSE(clips.IsPlaying("ItemFail1"));
    m_Kart.Notify(Type::ITEM_ANI_APPROACH);
    // The approach keeps this throw out, but the missile hit, which replaces the approach, lets
    // the same throw through below.
    m_Kart.Notify(Type::ITEM_ANI_THROW_FORWARD1);
    EXPECT_FALSE(clips.IsPlaying("ThrowF1"));
    m_Kart.Notify(Type::ITEM_ANI_MISSILE_HIT1);
    m_Kart.Notify(Type::ITEM_ANI_THROW_FORWARD1);
    EXPECT_TRUE(clips.IsPlaying("ThrowF1"));
    Drive(1.5f);
    EXPECT_TRUE(clips.IsPlaying("DrivingNormal"));
}

TEST_F(ItemVisuals, FuriousSpeedGrowsWithTheRank)
{
    YxVehicleCamera& camera = *ResourceLoader::Instantiate<YxVehicleCamera>("Prefab/RaceCamera");
    camera.AddFuriousSpeedEffect("Prefab/Ingame/Effects/@Son_FuriousSpeed_CameraEffect", 25);
    // Taken before any rank is set, so the checks see only what the effect adds.
    const float usual = m_Kart.m_Boosts->m_AddAccelVal;
    // Each pair is a rank and the step it should give. A step is worth 10 km/h, so rank 8 with
    // step 6 adds 60, while the leader gets nothing and sees none of the six effect objects. The
    // step falls from 3 to 0 and rises again, so the previous one must be taken away each time.
    for (const auto& [rank, step] : {std::pair{3, 3}, {1, 0}, {8, 6}})
    {
        m_Kart.m_Progress.SetRankCurrent(rank);
        Drive(0.1f);
        EXPECT_NEAR(MPSToKPH(m_Kart.m_Boosts->m_AddAccelVal - usual), 10 * step, 0.01f);
        for (int each = 1; each <= 6; ++each)
            EXPECT_EQ(camera.Object().FindBelow("Rank" + std::to_string(each))->IsActive(),
                      each == step);
    }
}
