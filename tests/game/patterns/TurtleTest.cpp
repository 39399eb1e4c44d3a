/*
 * Fires saucer attacks between the cars of a simulated race and checks what the victim's driver,
 * speed, sounds and events do while the turtle lasts and once it ends. A test usually starts the
 * attack with Curse or Use, drives until the driver is hidden, disturbs the effect in some way and
 * then calls ExpectUnaffectedCar. That last check compares the car with its normal state, so
 * whatever could hold the effect up, such as a guard or a rush, has to be released before it.
 */
#include "engine/particles/LightningLink.h"
#include "game/patterns/turtle/YxPatternTurtle.h"
#include "game/patterns/turtle/YxPatternTurtleThrow.h"
#include "tests/game/patterns/StrikeRace.h"

using namespace engine;
using namespace game;

class TurtleTest : public StrikeRace
{
protected:
    // Leaves the response at None for an attack that should land. Passing Reflect makes the player
    // answer it, which is how the reflection test keeps the turtle away.
    void Curse(TargetResponse response = TargetResponse::None)
    {
        Use(Attack("Turtle"), m_Chaser, {At(m_Player, 50, response)});
    }
    void DriveUntilTurtle()
    {
        DriveUntil([&] { return m_IsHidden; }, 4);
    }
    void ExpectUnaffectedCar()
    {
        ExpectCleanEnd();
        EXPECT_FALSE(m_IsHidden);
        EXPECT_EQ(m_Driver.LocalPosition(), glm::vec3(0));
        // Comparing the two counts, instead of expecting a fixed number, lets this check serve
        // after no turtle (0 and 0) as well as after several. It fails if a turtle ends without
        // its end event or sends that event twice.
        EXPECT_EQ(EventCount(Event::ITEM_ANI_DRIVE_TURTLE_END),
                  EventCount(Event::ITEM_ANI_DRIVE_TURTLE));
        for (SOUND_FX lasting :
             {SOUND_FX::TURTLES_ING, SOUND_FX::TURTLES_UP_ING, SOUND_FX::TURTLES_UP_LINK})
            EXPECT_FALSE(m_Sounds.contains(lasting));
    }
};

TEST_F(TurtleTest, EachSaucerCursesItsOwnTargetForTheSkillsDuration)
{
    GiveFollowUpCurse(m_Chaser);
    Use(Attack("Turtle"), m_Chaser, {At(m_Player), At(m_Mate)});
    DriveUntilTurtle();
    // One second of the turtle is used up by driving, then the race is paused for five. About one
    // second must still be left afterwards, so the curse lasts two seconds of driving and the
    // pause doesn't count.
    Drive(1);
    Pause(5);
    EXPECT_EQ(Count<YxPatternTurtle>(), 2);
    EXPECT_LT(SpeedOf(m_Player), 40);
    EXPECT_GT(m_Driver.LocalPosition().y, 0.5f) << "he sits on the shell";
    EXPECT_NEAR(DriveUntil([&] { return !m_IsHidden; }), 1, 0.1f);
    ExpectUnaffectedCar();
    // The follow-up curse given to the chaser is recorded once per victim, so two targets leave
    // two entries.
    EXPECT_EQ(CurseRecorder::s_TargetSlots.size(), 2u);
}

TEST_F(TurtleTest, NoTurtleAppearsAfterAReflectionOrACancel)
{
    Curse(TargetResponse::Reflect);
    const auto isAudible = [&] { return m_Sounds.contains(SOUND_FX::GODGUARD_SUCCESS_TURTLES); };
    // Waits for the flight sound first, so that the 2.1 seconds below are measured from the
    // take-off and not from the use of the item.
    DriveUntil([&] { return m_Sounds.contains(SOUND_FX::TURTLES_FLY); }, 2);
    EXPECT_NEAR(DriveUntil(isAudible, 4), 2.1f, 0.05f);
    ExpectUnaffectedCar();
    EXPECT_EQ(EventCount(Event::ITEM_ANI_RESULT_SUCCESS1), 0);
    for (const float seconds : {0.3f, 1.5f, 2.5f})    // 2.5 s is after the saucer has fired
    {
        Curse();
        Drive(seconds);
        m_Player.m_Patterns.StopNowAffectedPatternALL();
        ExpectUnaffectedCar();
    }
    // ExpectUnaffectedCar would also accept a turtle that came and went, since its start and end
    // events would balance. A count of zero after the reflection and the three cancelled attacks
    // rules that out.
    EXPECT_EQ(EventCount(Event::ITEM_ANI_DRIVE_TURTLE), 0);
}

TEST_F(TurtleTest, SecondTurtleReplacesTheFirst)
{
    Curse();
    Drive(1);
    Curse();
    DriveUntilTurtle();
    // The second attack starts one second after the first, so its turtle takes over when the first
    // has had one of its two seconds. The driver is then hidden for 1 + 2 = 3 seconds: 1.5 driven
    // here and 1.5 measured below.
    Drive(1.5f);
    EXPECT_EQ(Count<YxPatternTurtle>(), 1);
    // The end of the first turtle must not silence the sound that the second one still needs.
    EXPECT_TRUE(m_Sounds.contains(SOUND_FX::TURTLES_ING));
    EXPECT_NEAR(DriveUntil([&] { return !m_IsHidden; }), 1.5f, 0.1f);
    ExpectUnaffectedCar();
}

TEST_F(TurtleTest, BlinkingDoesNotShowTheKartTooEarly)
{
    // The hide-and-show effect is already running when the turtle hides the kart. If it switched
    // the kart back on by itself, the wait below would end before the turtle's three seconds.
    m_Player.m_Respawn.PlayVehicleHideShow();
    HbPatternTurtleUpgrade::Spawn(LoadPattern("TurtleUpgrade"), &m_Player, 3, 1);
    EXPECT_NEAR(DriveUntil([&] { return !m_IsHidden; }), 3, 0.1f);
    ExpectUnaffectedCar();
}

TEST_F(TurtleTest, CarIsRestoredHoweverTheTurtleEnds)
{
    // Declared outside the lambdas so that the rush taken by the second one is still held while
    // the race drives on. It is released before the car is checked.
    Hold rush;
    const std::function<void()> ends[] = {
        [&] { Find<YxPatternTurtle>()->OnStop(); },
        [&] { rush = m_Player.m_Effects.m_OnItemEffectDragonRush.Take(); },
        [&] { m_Player.m_Progress.SetFinished(); }};
    // SetFinished has to be the last way to end the turtle, because nothing in the loop undoes it
    // and a later round would begin with a finished player.
    for (const auto& end : ends)
    {
        Curse();
        DriveUntilTurtle();
        Drive(0.3f);
        end();
        Drive(0.1f);
        EXPECT_FALSE(Find<YxPatternTurtle>());
        rush = {};
        ExpectUnaffectedCar();
    }
    Use(Attack("Turtle"), m_Chaser, {At(m_Mate)});
    Drive(3);
    m_Mate.Object().SetActive(false);
    ExpectCleanEnd();
}

TEST_F(TurtleTest, UpgradedTurtleSlowsItsCarAndUnguardedCarsNearby)
{
    const glm::vec3 position = m_Player.BodyPosition();
    m_Leader.Object().SetPosition(position + glm::vec3(4, 0, 0));
    m_Chaser.Object().SetPosition(position - glm::vec3(4, 0, 0));
    Use(Row(5, "Guard", Effect::shield, 3), m_Chaser, {At(m_Chaser)});
    Drive(0.05f);
    HbPatternTurtleUpgrade::Spawn(LoadPattern("TurtleUpgrade"), &m_Player, 2, 9);
    Drive(0.5f);
    EXPECT_EQ(Count<LightningLink>(), 2);
    EXPECT_NEAR(SpeedOf(m_Player), 47, 8);
    EXPECT_NEAR(SpeedOf(m_Leader), 47, 8);
    EXPECT_GT(SpeedOf(m_Chaser), 70);

    // At a distance of 4 the leader was linked and slowed. Another 30 takes it out of reach, and
    // its link must go while the turtle is still there.
    m_Leader.Object().SetPosition(m_Leader.BodyPosition() + glm::vec3(30, 0, 0));
    Drive(0.1f);
    EXPECT_EQ(Count<LightningLink>(), 1);
    ExpectUnaffectedCar();
}

TEST_F(TurtleTest, UpgradedSaucerIsStoppedByAGuard)
{
    GiveFollowUpCurse(m_Chaser);
    // The guarded round comes first, so its expected counts of 0 can't be spoiled by the hit of
    // the unguarded round, which raises both to 1.
    for (const bool isGuarded : {true, false})
    {
        const Hold guard = isGuarded ? m_Player.m_Effects.m_OnItemEffectGuard.Take() : Hold();
        YxItemBase& item = ItemOf(Attack("Turtle"), m_Chaser);
        YxPatternItemBase::Spawn<HbPatternTurtleUFOUpgrade>(LoadPattern("TurtleSaucerUpgrade"),
                                                            &m_Chaser, &m_Player, item, {});
        item.ClearWhenDone();
        Drive(4);
        EXPECT_EQ(EventCount(Event::ITEM_ANI_RESULT_SUCCESS1), !isGuarded);
        EXPECT_EQ(CurseRecorder::s_TargetSlots.size(), size_t(!isGuarded));
    }
    ExpectCleanEnd();
}
