/*
 * Plays tweens in a small world with simulated time and compares the values they write with ones
 * worked out by hand. Most helpers produce linear tweens, so a value follows directly from the
 * elapsed share of the duration. A tween is used through a handle that turns false once the tween
 * has ended, and callbacks add words to one string, so a test can compare the whole order of
 * events. Sequences, texts, rotations, jolts, paths and the tweener component build on the same
 * scheme.
 */
#include "engine/tween/ObjectTweens.h"
#include "engine/tween/Sequence.h"
#include "engine/tween/Tweener.h"
#include "engine/tween/ValueTweens.h"
#include "tests/engine/object/WorldFixture.h"

using namespace engine;

class TweenTest : public WorldTest
{
protected:
    // The tween keeps a reference to the value, which must therefore outlive it. The start value
    // is read through the getter when the tween begins, not here.
    Tween Move(float& value, float end, float seconds)
    {
        return TweenValue(
                   m_Object, [&value] { return value; }, [&value](float now) { value = now; }, end,
                   seconds)
            .With(Ease::Linear);
    }
    Tween Write(std::string end, TextReveal reveal = {})
    {
        return TweenText(
                   m_Object, [this] { return m_Text; },
                   [this](const std::string& text) { m_Text = text; }, std::move(end), 1, reveal)
            .With(Ease::Linear);
    }
    Callback<> Note(std::string word)
    {
        return [this, word] { m_Events += word + " "; };
    }
    void Run(double seconds) { m_World.RunSeconds(seconds); }

    static constexpr float Tolerance = 1e-3f;
    // Tests that destroy this object may use only the plain fields afterwards, because the
    // reference then points to nothing.
    SceneObject& m_Object = Add("Moved");
    float m_A = 0, m_B = 0;
    std::string m_Text, m_Events;
};

TEST(Ease, EveryEasingRunsFromZeroToOneWithoutJumps)
{
    for (int number = 0; number < EnumCount<Ease>(); ++number)
    {
        SCOPED_TRACE(EnumName(Ease(number)));
        // Neighbouring samples are 0.001 apart and may differ by at most 0.05, which catches a gap
        // between the pieces of an easing.
        for (float t = 0; t < 1; t += 0.001f)
            ASSERT_NEAR(Eased(Ease(number), t), Eased(Ease(number), t + 0.001f), 0.05f) << t;
    }
    // Worked values: 1 - 0.5² = 0.75 and 4 * 0.25³ = 0.0625. BackOut overshoots its end by a tenth
    // near 0.58, and BounceOut is at the low point of its first rebound.
    EXPECT_FLOAT_EQ(Eased(Ease::QuadOut, 0.5f), 0.75f);
    EXPECT_FLOAT_EQ(Eased(Ease::CubicInOut, 0.25f), 0.0625f);
    EXPECT_NEAR(Eased(Ease::BackOut, 0.58f), 1.1f, 0.001f);
    EXPECT_NEAR(Eased(Ease::BounceOut, 1.5f / 2.75f), 0.75f, 0.001f);
}

TEST_F(TweenTest, ReadsItsStartValueAfterTheDelayAndReportsEvents)
{
    const Tween tween = Move(m_A, 20, 1).After(0.5f).Repeat(2);
    for (const auto& [event, word] : {std::pair(TweenEvent::Start, "start"),
                                      {TweenEvent::Play, "play"},
                                      {TweenEvent::Step, "step"},
                                      {TweenEvent::Complete, "complete"},
                                      {TweenEvent::Rewind, "rewind"},
                                      {TweenEvent::Kill, "kill"}})
        tween.When(event, Note(word));
    Run(0.25);
    // Still inside the delay of half a second, so this becomes the start value. At 1 s the tween
    // is halfway from 10 to 20.
    m_A = 10;
    Run(0.75);
    EXPECT_NEAR(m_A, 15, Tolerance);
    tween.Pause();
    Run(1);
    EXPECT_NEAR(m_A, 15, Tolerance);
    tween.Restart();
    Run(0.4);
    EXPECT_EQ(m_A, 10) << "a restart repeats the delay";
    // 0.4 + 2.1 s is the delay plus two laps of one second. The finished tween is killed, which
    // clears the handle.
    Run(2.1);
    EXPECT_EQ(m_A, 20);
    EXPECT_FALSE(tween);
    // Start is reported once, even across the restart, while play follows each beginning. Both
    // laps report a step, the last one just before complete.
    EXPECT_EQ(m_Events, "start play rewind play step step complete kill ");
}

TEST_F(TweenTest, SettingsChangeHowTheValueMoves)
{
    const struct
    {
        std::function<void(Tween)> set;
        // Each case goes from 2 towards 10 in one second. The values are those before any frame,
        // at 0.25 s and at 1.25 s.
        float valueAtOnce, valueAfterAQuarter, valueAfterOneAndAQuarter;
    } cases[] = {
        {[](Tween t) { t.Relative(); }, 2, 4.5f, 12},
        {[](Tween t) { t.From().After(1); }, 10, 10, 8},
        {[](Tween t) { t.Relative().From(); }, 12, 9.5f, 2},
        {[](Tween t) { t.Repeat(Tween::Endless); }, 2, 4, 4},
        {[](Tween t) { t.Repeat(2, Loop::BackAndForth); }, 2, 4, 8},
        {[](Tween t) { t.Repeat(3, Loop::Incremental); }, 2, 4, 12},
        {[](Tween t) { t.BySpeed(); }, 2, 2.25f, 3.25f},
        {[](Tween t) { t.BySpeed().Snapped(); }, 2, 2, 3},
        {[](Tween t) {
             // The curve's four seconds are squeezed into the tween's one, so 0.25 s is the peak
             // at 10. The curve ends at 0.5, which leaves the value at 2 + 0.5 * 8 = 6.
             t.With(Curve::Through({{0, 0}, {1, 1}, {4, 0.5f}}));
         },
         2, 10, 6},
    };
    for (const auto& each : cases)
    {
        SCOPED_TRACE(&each - cases);
        m_A = 2;
        // The handle is passed by value, but the settings reach the same tween. From writes its
        // first value at once, and BySpeed reads the 1 as units per second, so 0.25 s moves the
        // value by 0.25. The incremental loop starts its second lap at 10 and is at 12 after a
        // quarter of it.
        each.set(Move(m_A, 10, 1));
        EXPECT_EQ(m_A, each.valueAtOnce);
        Run(0.25);
        EXPECT_NEAR(m_A, each.valueAfterAQuarter, Tolerance);
        Run(1);
        EXPECT_NEAR(m_A, each.valueAfterOneAndAQuarter, Tolerance);
        // The endless case would otherwise go on writing the value during the cases after it.
        KillTweens(m_Object);
    }
}

TEST_F(TweenTest, PauseStopsAllButRealTimeAndZeroLengthTweens)
{
    m_World.Time().SetTimeScale(0);
    // A float cannot hold this number exactly, so the exact result below shows that integers are
    // not tweened through floats.
    int64_t gold = 2'000'000'001;
    TweenValue(
        m_Object, [&] { return gold; }, [&](int64_t now) { gold = now; }, 2'000'000'003, 0);
    // Even a tween of zero length does not write when it is made. It waits for the next frame, and
    // then runs although time stands still.
    EXPECT_EQ(gold, 2'000'000'001);
    Move(m_A, 1, 1);
    Move(m_B, 1, 1).InRealTime();
    Run(1);
    EXPECT_EQ(gold, 2'000'000'003);
    EXPECT_EQ(m_A, 0);
    EXPECT_EQ(m_B, 1);
}

TEST_F(TweenTest, CanBeFoundAndEndsWithoutEventsWhenItsTargetIsDestroyed)
{
    SceneObject& other = Add("Other");
    const Tween mine = Move(m_A, 1, 1).Named("Glow").WhenComplete(Note("complete"));
    // The tween is made for the first object but handed to the other, under which FindTweens then
    // lists it.
    const Tween others = Move(m_B, 1, 1).Named("Glow").BelongingTo(other);
    EXPECT_EQ(FindTweens("Glow"), (std::vector{mine, others}));
    EXPECT_EQ(FindTweens(other, "Glow"), std::vector{others});
    EXPECT_TRUE(FindTweens(other, "Blink").empty());
    Run(0.5);
    m_Object.DestroyNow();
    Run(1);
    // The tween stopped at the half it had reached, without jumping to its end and without a
    // complete event.
    EXPECT_NEAR(m_A, 0.5f, Tolerance);
    EXPECT_FALSE(others) << "its target has been destroyed";
    EXPECT_EQ(m_Events, "");
}

TEST_F(TweenTest, CallbacksMayRestartKillAndDestroy)
{
    int ends = 0;
    Tween again = Move(m_A, 1, 0.5f);
    // The first two ends restart the tween from inside its own callback, and the third drops the
    // handle that the callback is running for.
    again.WhenComplete([&] { ++ends < 3 ? again.Restart() : void(again = {}); });
    Run(2);
    EXPECT_EQ(ends, 3);

    const Sequence sequence = Sequence::Make();
    // Killing the sequence from its first tween must stop the second one, so m_B stays 0 and
    // complete is never noted.
    sequence.Append(Move(m_A, 5, 0).WhenComplete([=] { sequence.Kill(); }))
        .Append(Move(m_B, 5, 0))
        .WhenComplete(Note("complete"));
    Run(0.1);
    EXPECT_EQ(m_B, 0);

    // The object is destroyed before the tween's first write, so the value stays at 5.
    Move(m_A, 9, 0.1f).When(TweenEvent::Start, [this] { m_Object.DestroyNow(); });
    Run(0.2);
    EXPECT_EQ(m_A, 5);
    EXPECT_EQ(m_Events, "");
}

TEST_F(TweenTest, JoinedDelaysAddUpAndARestartReplaysTheFirstValues)
{
    const Tween first = Move(m_A, 1, 1).After(0.2f);
    // A joined delay counts from the start of the tween before it: the first starts at 0.2, the
    // second at 0.2 + 0.3 = 0.5 and ends at 1.5. The wait lasts until 2 and the last tween until
    // 3. An endless repeat counts as a single lap here, and joining an empty tween changes
    // nothing.
    const Sequence sequence = Sequence::Make()
                                  .Join(first)
                                  .Join(Move(m_B, 1, 1).After(0.3f).Relative().Repeat(-1))
                                  .Join({})
                                  .AppendWait(0.5f)
                                  .Append(Move(m_A, 3, 1));
    // Persistent keeps the sequence after its end, which the restarts below need.
    sequence.Persistent().WhenComplete(Note("complete"));
    EXPECT_EQ(Sequence::Make().Join(first).Seconds(), 0)
        << "the tween already belongs to another sequence";
    EXPECT_NEAR(sequence.Seconds(), 3, Tolerance);
    // The sequence drives its tweens itself, so pausing one of them has no effect.
    first.Pause();
    for (int run = 0; run < 2; ++run)
    {
        Run(1);
        EXPECT_NEAR(m_A, 0.8f, Tolerance);
        EXPECT_NEAR(m_B, 0.5f, Tolerance);
        Run(1.5);
        EXPECT_NEAR(m_A, 2, Tolerance);
        Run(0.5);
        EXPECT_TRUE(sequence.IsComplete());
        // A restart must go back to the values read in the first run, so this change is not taken
        // as a new start value.
        m_B = 7;
        sequence.Restart();
        EXPECT_EQ(std::pair(m_A, m_B), std::pair(0.0f, 0.0f));
    }
    EXPECT_EQ(m_Events, "complete complete ");
    sequence.Complete();
    EXPECT_EQ(std::pair(m_A, m_B), std::pair(3.0f, 1.0f));
    sequence.Kill();
    EXPECT_FALSE(first);
}

TEST_F(TweenTest, BackAndForthSequencePlaysInReverse)
{
    Sequence::Make().Append(Move(m_A, 1, 1)).Append(Move(m_A, 5, 1)).Repeat(2, Loop::BackAndForth);
    Run(2.5);
    // The second lap starts at 2 s and runs backwards, so at 2.5 s the value is halfway from 5
    // back to 1.
    EXPECT_NEAR(m_A, 3, Tolerance);
    Run(1);
    EXPECT_NEAR(m_A, 0.5f, Tolerance);
    Run(1);
    EXPECT_EQ(m_A, 0);
}

TEST_F(TweenTest, TextsAreWrittenByCharactersAndTagsStayWhole)
{
    m_Text = "abcdef";
    Write("[FF0000]안녕[-]하세", {.hasMarkup = true});
    Run(0.25);
    // A tag does not count as a character and is written whole. A quarter of the four letters is
    // one, and the end of the old text still follows it.
    EXPECT_EQ(m_Text, "[FF0000]안cdef");
    Run(0.75);
    EXPECT_EQ(m_Text, "[FF0000]안녕[-]하세");

    // With a single character to choose from, the scrambled part can be predicted.
    const Tween scrambled = Write("GOAL", {.scramble = Scramble::Custom, .characters = "星"});
    Run(0.5);
    EXPECT_EQ(m_Text, "GO星星");
    scrambled.Complete();
    Write("!!").Relative();
    Run(0.5);
    EXPECT_EQ(m_Text, "GOAL!");
}

TEST_F(TweenTest, EachRotationModeTurnsAlongItsOwnPath)
{
    const glm::quat start = FromEuler({30, 0, 0});
    // Halfway to 270 degrees is 135, but the shortest way there is -90, which gives -45. The two
    // adding modes keep the start rotation and put the turn before it, in the world's axes, or
    // after it, in the object's own.
    for (const auto& [mode, halfWay] : {std::pair(RotationMode::Shortest, FromEuler({15, -45, 0})),
                                        {RotationMode::Full, FromEuler({15, 135, 0})},
                                        {RotationMode::AddInWorld, AngleAxis(135, Up) * start},
                                        {RotationMode::AddInOwnAxes, start * AngleAxis(135, Up)}})
    {
        m_Object.SetRotation(start);
        TurnTo(m_Object, {0, 270, 0}, 1, mode).With(Ease::Linear);
        Run(0.5);
        EXPECT_LT(AngleBetween(m_Object.Rotation(), halfWay), 0.1f) << EnumName(mode);
        KillTweens(m_Object);
    }
}

TEST_F(TweenTest, JoltsSwingWithinTheirStrengthAndEndWhereTheyBegan)
{
    const auto reach = [this](const Tween& tween)
    {
        glm::vec2 lowAndHigh(0);
        // Runs frame by frame until the tween ends and records how far x strays from 5 to either
        // side. Rounding hides that a frame rarely hits the exact peak.
        for (; tween; Frame())
        {
            const glm::vec3 offset = m_Object.LocalPosition() - glm::vec3(5);
            lowAndHigh = {std::min(lowAndHigh.x, offset.x), std::max(lowAndHigh.y, offset.x)};
            EXPECT_EQ(offset.y, 0);
        }
        EXPECT_EQ(m_Object.LocalPosition(), glm::vec3(5));
        return glm::round(lowAndHigh);
    };
    m_Object.SetLocalPosition(glm::vec3(5));
    // With 0 as the last argument the punch never crosses its starting point. With 1 it swings
    // back almost as far.
    EXPECT_EQ(reach(Punch(m_Object, JoltTarget::Position, {10, 0, 0}, 1, 10, 0)), glm::vec2(0, 10));
    EXPECT_EQ(reach(Punch(m_Object, JoltTarget::Position, {10, 0, 0}, 1, 10, 1)),
              glm::vec2(-9, 10));
    const glm::vec2 shakeRange = reach(Shake(m_Object, JoltTarget::Position, {10, 0, 0}, 1, 10, 0));
    EXPECT_EQ(shakeRange.y - shakeRange.x, 19);
}

TEST_F(TweenTest, PathIsFollowedAtConstantSpeedAndReportsWaypointsOncePerLap)
{
    FollowPath(m_Object,
               {{{0, 0, 0}, {3, 0, 0}, {3, 1, 0}, {0, 1, 0}},
                true,
                [this](int waypoint) { m_Events += std::to_string(waypoint); }},
               2)
        .With(Ease::Linear)
        .Repeat(2);
    // The closed path is 3 + 1 + 3 + 1 = 8 long and takes 2 s, so after 1.25 s the object has gone
    // 5 and is one unit into the third side.
    Run(1.25);
    EXPECT_LT(Distance(m_Object.LocalPosition(), {2, 1, 0}), Tolerance);
    Run(3);
    // The end of the first lap is also the start of the second, and its waypoint 0 is reported
    // once. The final 0 is the return to the start.
    EXPECT_EQ(m_Events, "012301230");
}

TEST_F(TweenTest, ATweenerPlaysWhileEnabledAndTakesANewDurationAtOnce)
{
    auto& tweener = Tweener::Prepare<PositionTweener>(m_Object, 1);
    tweener.to = {8, 0, 0};
    tweener.style = PlayStyle::PingPong;
    tweener.Launch();
    Run(1.25);
    EXPECT_NEAR(m_Object.LocalPosition().x, 6, Tolerance);
    // The change keeps the place reached: at 6 on the way back, a quarter of a second is now half
    // a lap of 8, which leads to 2.
    tweener.duration = 0.5f;
    Run(0.25);
    EXPECT_NEAR(m_Object.LocalPosition().x, 2, Tolerance);

    tweener.style = PlayStyle::Once;
    tweener.delay = 0.5f;
    tweener.ResetToBeginning();
    // The delay and the duration end together at 1 s. At 0.9 s the tweener is still playing, and
    // it disables itself when it is done.
    Run(0.9);
    EXPECT_TRUE(tweener.IsEnabled());
    Run(0.1);
    EXPECT_FALSE(tweener.IsEnabled());
    EXPECT_EQ(m_Object.LocalPosition().x, 8);
}
