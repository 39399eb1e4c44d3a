/*
 * Checks how ClipPlayer and StatePlayer pose a small object tree, using clips whose position at a
 * time is easy to work out. The tests start clips, let the world run for some frames or seconds,
 * and read the nodes' transforms. Since Idle and Drive keep Body in separate ranges of x, a value
 * between them shows how far a fade has come. The last test loads a real model instead.
 */
#include "engine/animation/ClipPlayer.h"

#include "engine/animation/StatePlayer.h"
#include "tests/engine/object/WorldFixture.h"

using namespace engine;

namespace
{
// Idle, Drive and Hit move Body along x, so that its position shows which of them is visible.
constexpr const char* Clips = R"({
    "Idle":   { "loop": true, "nodes": { "Body": { "position": [[0, 0, 0, 0], [1, 1, 0, 0]] } } },
    "Drive":  { "loop": true, "nodes": { "Body": { "position": [[0, 10, 0, 0], [2, 12, 0, 0]] } } },
    "Hit":    { "layer": 2, "nodes": { "Body": { "position": [[0, 100, 0, 0], [0.5, 100, 0, 0]] } } },
    "Nod":    { "loop": true, "nodes": { "Body/Head": { "rotation": [[0, 0, 0, 0], [1, 90, 0, 0]] } } },
    "Leap":   { "nodes": { ".": { "position": [[0, 0, 0, 0], [1, 0, 8, 0]] } } },
    "Nothing": { "length": 1.5 }
})";
}    // namespace

class ClipPlayerTest : public WorldTest
{
protected:
    ClipPlayerTest() { m_Player.AddClips(ClipSet::FromText(Clips, "test")); }

    float X() const { return m_Body.LocalPosition().x; }

    SceneObject& m_Kart = Add("Kart");
    SceneObject& m_Body = Add("Body", &m_Kart);
    SceneObject& m_Head = Add("Head", &m_Body);
    ClipPlayer& m_Player = m_Kart.Add<ClipPlayer>();
};

TEST_F(ClipPlayerTest, PlaysAndLoops)
{
    // Drive moves x from 10 to 12 in 2 s, so x is 10 plus the clip's time: 10.5 after 0.5 s, and
    // again after 2.5 s, one loop later.
    m_Player.Play("Drive");
    m_World.RunSeconds(0.5);
    EXPECT_NEAR(X(), 10.5f, 0.001f);
    m_World.RunSeconds(2);
    EXPECT_NEAR(X(), 10.5f, 0.001f);
    m_Player.Stop();
    m_World.RunSeconds(0.5);
    EXPECT_NEAR(X(), 10.5f, 0.001f) << "stopping keeps the pose";
    EXPECT_FALSE(m_Player.IsPlaying());
}

TEST_F(ClipPlayerTest, RepeatedCrossFadeCallsDontRestartTheFade)
{
    m_Player.Play("Idle");
    Frame();
    float last = X();
    for (int frame = 0; frame < 60; ++frame)
    {
        m_Player.CrossFade("Drive");
        Frame();
        EXPECT_LT(std::abs(X() - last), 0.7f) << "frame " << frame;
        last = X();
    }
    EXPECT_FALSE(m_Player.IsPlaying("Idle"));
    // The 60 frames last 1 s, so Drive must have reached 10 + 1.
    EXPECT_NEAR(X(), 11, 0.01f) << "neither restarted nor slowed";
}

TEST_F(ClipPlayerTest, ReversedFadeStaysBetweenItsClips)
{
    m_Player.Play("Idle");
    m_Player.CrossFade("Drive", 0.4f);
    m_World.RunSeconds(0.2);
    m_Player.CrossFade("Idle", 0.4f);
    float last = X();
    for (int frame = 0; frame < 30; ++frame)
    {
        Frame();
        // Idle itself rises by 1 a second, hence the small allowance while x falls. The 30 frames
        // last 0.5 s, longer than the fade of 0.4 s.
        EXPECT_LE(X(), last + 0.05f);
        EXPECT_GE(X(), 0);
        last = X();
    }
    EXPECT_FALSE(m_Player.IsPlaying("Drive"));
}

TEST_F(ClipPlayerTest, CrossFadeFromStartBeginsANewRunWhileTheOldOneFades)
{
    m_Player.Play("Drive");
    m_World.RunSeconds(1.5);
    m_Player.CrossFadeFromStart("Drive");
    // Time reports the new run, at 0, while the old one at 1.5 s still gives x = 11.5. Later only
    // the new run counts: 0.4 s and a frame make about 10.42.
    EXPECT_FLOAT_EQ(m_Player.Time("Drive"), 0);
    Frame();
    EXPECT_NEAR(X(), 11.5f, 0.1f) << "the old run is still visible";
    m_World.RunSeconds(0.4);
    EXPECT_NEAR(X(), 10.4f, 0.03f);
    EXPECT_TRUE(m_Player.IsPlaying("Drive"));
}

TEST_F(ClipPlayerTest, OneShotClipOnAHigherLayerHidesTheIdleClipUntilItEnds)
{
    m_Player.Play("Idle");
    Frame();
    // A fade of 0 shows Hit at full strength at once. By default Idle, on another layer, runs on
    // underneath and is seen again when Hit ends after 0.5 s; FadeOut::AllLayers stops Idle too.
    m_Player.CrossFade("Hit", 0);
    Frame();
    EXPECT_FLOAT_EQ(X(), 100);
    EXPECT_TRUE(m_Player.IsPlaying("Idle"));
    m_World.RunSeconds(0.6);
    EXPECT_FALSE(m_Player.IsPlaying("Hit"));
    EXPECT_LT(X(), 1);

    m_Player.CrossFade("Hit", 0.1f, FadeOut::AllLayers);
    m_World.RunSeconds(0.2);
    EXPECT_FALSE(m_Player.IsPlaying("Idle"));
}

TEST_F(ClipPlayerTest, OneShotClipStopsExactlyAtItsEnd)
{
    m_Player.Play("Leap");
    m_World.RunSeconds(1);
    // A clip still counts as playing when its time equals its length; the next frame ends it.
    EXPECT_TRUE(m_Player.IsPlaying("Leap"));
    Frame();
    EXPECT_FALSE(m_Player.IsPlaying("Leap"));
    m_World.RunSeconds(0.5);
    EXPECT_FLOAT_EQ(m_Kart.LocalPosition().y, 8);

    // The next clip fades from the current pose, not from the rest pose.
    m_Player.CrossFade("Leap", 0.5f);
    Frame();
    // A frame is 1/30 of the fade, so an even fade from 8 towards 0 moves y by about 0.27. A fade
    // from the rest pose would start near 0.
    EXPECT_NEAR(m_Kart.LocalPosition().y, 8, 0.3f);
}

TEST_F(ClipPlayerTest, ClipThatEndsWhileFadingOutKeepsItsLastPose)
{
    const auto height = [this] { return m_Kart.LocalPosition().y; };
    m_Player.Play("Leap");
    m_World.RunSeconds(0.9);
    m_Player.CrossFade("Idle", 0.4f);
    // Leap ends 0.1 s into the fade, at y = 8. Idle doesn't move the kart, so y must sink to the
    // rest height 0 in steps of about a third, and the loop ends there.
    for (float last = height(); height() > 0; last = height())
    {
        Frame();
        ASSERT_NEAR(height(), last, 0.5f) << "the nodes must not jump to the rest pose";
    }
    EXPECT_FALSE(m_Player.IsPlaying("Leap"));

    // Both runs of the clip end before the fade.
    m_Player.Play("Leap");
    m_World.RunSeconds(0.9);
    // The runs end 0.1 s and 1 s after this call, the fade after 2 s. Both end at 8, so y must
    // stay there.
    m_Player.CrossFadeFromStart("Leap", 2);
    m_World.RunSeconds(3);
    EXPECT_FALSE(m_Player.IsPlaying());
    EXPECT_NEAR(height(), 8, 0.001f);
}

TEST_F(ClipPlayerTest, NodesThatTheNextClipLeavesOutReturnToRest)
{
    m_Body.SetLocalPosition({3, 0, 0});
    m_Player.Play("Drive");
    Frame();
    m_Player.CrossFade("Nod", 0.2f);
    m_World.RunSeconds(0.1);
    // The rest pose of Body is the x = 3 set before Play. Halfway through the fade x is about 6.5,
    // between Drive's 10 and 3.
    EXPECT_GT(X(), 5);
    m_World.RunSeconds(0.4);
    EXPECT_FLOAT_EQ(X(), 3);
    EXPECT_NEAR(m_Head.LocalEuler().x, 45, 3);

    m_Body.SetLocalPosition({7, 0, 0});
    Frame();
    EXPECT_FLOAT_EQ(X(), 7) << "the player only sets nodes that a clip moves";
}

TEST_F(ClipPlayerTest, ZeroSpeedFreezesAClipAndNegativeSpeedReversesIt)
{
    m_Player.Play("Idle");
    m_World.RunSeconds(0.5);
    const float frozen = X();
    m_Player.SetSpeed("Idle", 0);
    m_World.RunSeconds(0.3);
    EXPECT_FLOAT_EQ(X(), frozen);
    EXPECT_TRUE(m_Player.IsPlaying());

    // A reversed clip starts at its end: y is 8 - 8 * 0.25 = 6 after 0.25 s, and the clip ends at
    // 0. Play must also have stopped Idle, which at speed 0 wouldn't end by itself.
    m_Player.SetSpeed("Leap", -1);
    m_Player.Play("Leap");
    m_World.RunSeconds(0.25);
    EXPECT_NEAR(m_Kart.LocalPosition().y, 6, 0.2f);
    m_World.RunSeconds(1);
    EXPECT_FLOAT_EQ(m_Kart.LocalPosition().y, 0);
    EXPECT_FALSE(m_Player.IsPlaying());
}

TEST_F(ClipPlayerTest, ReportsLengthsAndIgnoresMissingClips)
{
    EXPECT_FLOAT_EQ(m_Player.Length("Nothing"), 1.5f);
    EXPECT_FLOAT_EQ(m_Player.Length("Drive"), 2);
    EXPECT_EQ(m_Player.ClipCount(), 6);
    EXPECT_TRUE(m_Player.Has("Nothing"));
    EXPECT_EQ(m_Player.ClipName(1), "Drive");

    const LogCapture log;
    m_Player.Play("Idle");
    // A missing clip is logged once, not in each call, and the playing clip goes on.
    for (int frame = 0; frame < 5; ++frame)
        m_Player.CrossFade("Fly");
    EXPECT_FALSE(m_Player.Has("Fly"));
    EXPECT_FLOAT_EQ(m_Player.Length("Fly"), 0);
    EXPECT_TRUE(m_Player.IsPlaying("Idle"));
    EXPECT_EQ(log.Lines(), 1);
}

TEST_F(ClipPlayerTest, DefaultClipRestartsWhenItsObjectIsReactivated)
{
    m_Player.SetDefaultClip("Drive");
    m_Player.Play();
    m_World.RunSeconds(1);
    m_Kart.SetActive(false);
    EXPECT_FALSE(m_Player.IsPlaying());
    m_Kart.SetActive(true);
    Frame();
    // A clip resumed at 1 s would show 11.
    EXPECT_NEAR(X(), 10, 0.02f);
}

TEST_F(ClipPlayerTest, CopyOfAnAnimatedObjectStartsInTheRestPose)
{
    m_Player.SetSpeed("Nod", 3);
    m_Player.Play("Drive");
    Frame();
    // Body is already at about 10 here, so the copy must not take over the current pose; clip
    // speeds are copied.
    SceneObject& copy = *Instantiate(&m_Kart);
    EXPECT_FLOAT_EQ(copy.FindBelow("Body")->LocalPosition().x, 0);
    EXPECT_FLOAT_EQ(copy.Get<ClipPlayer>()->Speed("Nod"), 3);
}

TEST_F(ClipPlayerTest, KeysAtTheSameTimeJumpWithoutBlending)
{
    m_Player.AddClips(ClipSet::FromText(R"({ "Film": { "smooth": true, "nodes": { "Body": {
        "position": [[0, 5, 0, 0], [1, 5, 0, 0], [1, 9, 0, 0], [2, 9, 0, 0]] } } } })",
                                        "test"));
    m_Player.Play("Film");
    // 100 frames last 1.67 s, past the jump at 1 s but short of the end. Even with smooth set, no
    // value between 5 and 9 may appear.
    for (int frame = 0; frame < 100; ++frame)
    {
        m_World.RunFrame(1.0 / 60);
        EXPECT_FLOAT_EQ(X(), m_Player.Time("Film") < 1 ? 5 : 9) << "in frame " << frame;
    }
}

TEST_F(ClipPlayerTest, DamagedClipsAreLoggedAndTheOthersWork)
{
    const LogCapture log;
    // Key times must not decrease, so Bad, with 1 before 0, is reported. Text that breaks off
    // gives null instead of a set.
    const auto clips = ClipSet::FromText(R"({ "Good": { "length": 1 },
        "Bad": { "nodes": { "Body": { "position": [[1, 0, 0, 0], [0, 0, 0, 0]] } } } })",
                                         "clips.json");
    EXPECT_EQ(log.Lines(), 1);
    EXPECT_TRUE(log.Has("clips.json: Bad: Body: position"));
    EXPECT_FLOAT_EQ(clips->Find("Good")->length, 1);
    EXPECT_FALSE(ClipSet::FromText("{ \"Good\": ", "clips.json"));
}

TEST_F(ClipPlayerTest, AStatePlayerKnowsTheLengthOfItsState)
{
    const auto guard = Template::FromText(R"({ "name": "Guard", "components": [
        { "type": "StatePlayer", "m_States": [{ "name": "Loop", "clip": "Drive" }] } ],
        "children": [ { "name": "Body" } ] })",
                                          "test");
    StatePlayer& states = *Instantiate(guard)->Get<StatePlayer>();
    EXPECT_FLOAT_EQ(states.CurrentLength(), 0);
    states.SetClips(ClipSet::FromText(Clips, "test"));
    states.Play("Loop");
    EXPECT_FLOAT_EQ(states.CurrentLength(), 2);
    Frame();
    EXPECT_NEAR(states.Object().Child(0).LocalPosition().x, 10, 0.02f);
    states.StopPlayback();
    EXPECT_EQ(states.CurrentState(), "Loop");
}

TEST_F(ClipPlayerTest, ModelIsLoadedWithItsClips)
{
    Content::SetFolder("content");
    SceneObject* const fox =
        Instantiate(Content::Load<Template>("Actors/Characters/Models/Fox"), nullptr);
    ASSERT_TRUE(fox);
    ClipPlayer* const player = fox->Get<ClipPlayer>();
    ASSERT_TRUE(player);
    EXPECT_TRUE(player->IsLoop("DrivingNormal"));
    EXPECT_FALSE(player->IsLoop("HammerHit1"));
    EXPECT_GT(player->Length("HammerHit1"), 0.1f);

    // The driving pose is close to the rest pose, so an arm that turned about the wrong axis would
    // be noticed.
    SceneObject* const arm = fox->FindBelow("UpperArm_L");
    // Read before the first Play, as the player changes the rotation. GoalWin must turn the arm
    // further than 20 degrees, which shows that clips move it at all.
    const glm::quat rest = arm->LocalRotation();
    player->Play("DrivingNormal");
    m_World.RunSeconds(0.3);
    EXPECT_LT(AngleBetween(arm->LocalRotation(), rest), 20);
    player->Play("GoalWin");
    m_World.RunSeconds(0.3);
    EXPECT_GT(AngleBetween(arm->LocalRotation(), rest), 20);
}
