/*
 * Checks the parts of a kart that change shape while it has a GAUGE and a ZONE boost at the same
 * time. The tests start boosts directly or send a request, drive until the change is complete, and
 * then look at the clips of the parts and at which TRANS objects are active. The Classic and Wedge
 * models have different moving parts, and using both shows whether one kart reacts to the boosts
 * of another.
 */
#include "game/presentation/kart/animation/PartEvents.h"
#include "game/presentation/kart/animation/YxVehicleTransferPartsAnimation.h"
#include "tests/game/presentation/KartWithVisuals.h"

using namespace engine;
using namespace game;

class MovingParts : public KartWithVisuals
{
protected:
    static const ClipPlayer& ClipsOf(const YxVehicleBase& car, const char* part)
    {
        return *car.Object().FindBelow(part)->Get<ClipPlayer>();
    }
    // Starts a boost of the given kind without the driving or input that would normally lead to
    // it. Calling it twice with different kinds gives the kart both boosts.
    static void Boost(YxVehicleBase& car, BOOST kind, float seconds)
    {
        car.m_Boosts.CoroutineSpeedUp(Booster{10, 10, seconds}.Request(kind, 1));
    }
};

TEST_F(MovingParts, ChangeOnlyWhileTheirOwnKartHasBothBoosts)
{
    YxVehicleBase& wedge = AddKartWithVisuals(DqPlayerType::AI, Wedge);
    const auto wings = {&ClipsOf(wedge, "BodyWedge"), &ClipsOf(wedge, "SpoilerWedge")};
    Drive(0.1f);
    // The wedge gets one boost and the player's kart both, so the wedge may not change although a
    // change takes place beside it.
    Boost(wedge, BOOST::GAUGE, 4);
    Boost(m_Kart, BOOST::GAUGE, 1);
    Boost(m_Kart, BOOST::ZONE, 1);
    Drive(0.6f);
    EXPECT_TRUE(Part("TRANS_3_L").IsActive() && Part("TRANS_3_R").IsActive());
    EXPECT_FALSE(Part("TRANS_1_L").IsActive() || Part("TRANS_2_R").IsActive());
    EXPECT_TRUE(ClipsOf(m_Kart, "AirScoop").IsPlaying("transition_idle"));
    EXPECT_TRUE(ClipsOf(m_Kart, "SpoilerClassic").IsPlaying("Idle"));
    for (const ClipPlayer* wing : wings)
        EXPECT_TRUE(wing->IsPlaying("Base"));

    Drive(1);
    // The wedge's first boost runs for 4 seconds and is still on at 1.6, so this one completes the
    // pair. The boosts of the player's kart have ended by now, and its parts are back.
    Boost(wedge, BOOST::ZONE, 1);
    Drive(0.6f);
    for (const ClipPlayer* wing : wings)
        EXPECT_TRUE(wing->IsPlaying("ChangeIdle"));
    EXPECT_TRUE(Part("TRANS_1_L").IsActive());
    EXPECT_FALSE(Part("TRANS_3_L").IsActive());
    EXPECT_TRUE(ClipsOf(m_Kart, "AirScoop").IsPlaying("idle"));
    // At 3.4 seconds only the second boost has ended. Losing one of the two is enough to change
    // the wings back.
    Drive(1.2f);
    for (const ClipPlayer* wing : wings)
        EXPECT_TRUE(wing->IsPlaying("Base") && !wing->IsPlaying("ChangeIdle"));
}

TEST_F(MovingParts, ChangeBackAtTheFinishWithoutABoostEvent)
{
    Boost(m_Kart, BOOST::GAUGE, 4);
    Boost(m_Kart, BOOST::ZONE, 4);
    Drive(0.6f);
    EXPECT_TRUE(Part("TRANS_3_L").IsActive());
    m_Kart.m_Progress.SetFinished();
    // Both boosts would last for 4 seconds, so 1.6 seconds after their start only this cancelling
    // can have changed the parts back.
    m_Kart.m_Boosts.AllCancelSpeedUp();
    Drive(1);
    EXPECT_FALSE(Part("TRANS_3_L").IsActive());
    EXPECT_TRUE(Part("TRANS_1_L").IsActive());
}

TEST_F(MovingParts, PlayTheirTransformationOnceOnRequest)
{
    const YxVehicleBase& wedge = AddKartWithVisuals(DqPlayerType::AI, Wedge);
    // The request names no kart, so both models respond to it. It needs no boost, moves the body
    // but not the wedge's spoiler, and is undone by itself within 2.5 seconds.
    PlayBodyAnimation.Send();
    Drive(1);
    EXPECT_TRUE(ClipsOf(wedge, "BodyWedge").IsPlaying("ChangeIdle"));
    EXPECT_TRUE(ClipsOf(wedge, "SpoilerWedge").IsPlaying("Base"));
    EXPECT_TRUE(Part("TRANS_3_L").IsActive());
    Drive(1.5f);
    EXPECT_TRUE(ClipsOf(wedge, "BodyWedge").IsPlaying("Base"));
    EXPECT_TRUE(Part("TRANS_1_L").IsActive());
}

TEST_F(MovingParts, HiddenKartAlsoHidesMovingPartsAndFlames)
{
    // The kart is hidden before the boosts begin, so parts and flames that are switched on later
    // must be put on the hidden layer as well.
    m_Kart.Looks().HideVehicle();
    Boost(m_Kart, BOOST::GAUGE, 1);
    Boost(m_Kart, BOOST::ZONE, 1);
    Drive(0.6f);
    // Disabled renderers draw nothing and don't matter here. The driver is left out of this check.
    for (const Renderer* part : m_Kart.Object().GetAllInSubtree<Renderer>())
        if (part->IsEnabled() && !part->Object().IsBelow(*m_Kart.Looks().Avatar()))
        {
            EXPECT_EQ(part->Object().Layer(), m_LayerHide) << part->Object().Name();
        }
}

TEST_F(MovingParts, MissingStepIsLoggedAndSkipped)
{
    SceneObject& model = SceneObject::Create("Gappy");
    // Steps 2 and 3 don't exist, and the last name has no number at all. A boost must therefore go
    // from step 1 straight to step 4, and TRANS_x must simply stay active.
    for (const char* name : {"TRANS_1", "Fin_TRANS_4_L", "Fin_TRANS_4_R", "TRANS_x"})
        SceneObject::Create(name, &model);
    model.Add<YxVehicleTransferPartsAnimation>();
    // Capturing starts before the first drive, so a message logged when the component starts is
    // counted.
    const LogCapture log;
    Drive(0.1f);
    EXPECT_EQ(log.Lines(), 1);
    EXPECT_FALSE(model.FindBelow("Fin_TRANS_4_R")->IsActive());
    MovePartsForBoost.Send(true, model);
    Drive(0.3f);
    for (const SceneObject* part : model.Children())
        EXPECT_EQ(part->IsActive(), part->Name() != "TRANS_1") << part->Name();
}
