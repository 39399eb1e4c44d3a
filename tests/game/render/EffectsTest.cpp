/*
 * Builds small scenes from JSON text, lets time run in the world and checks what the effect and
 * clip components did to objects, particle systems and the log. Where the order of calls matters,
 * a CallRecorder on the object joins them into one string, so that a call too many, too few or too
 * early shows in a single comparison. Animate() gives an object the clips whose events can make
 * such calls.
 */
#include "tests/game/render/SceneFixture.h"

#include "engine/animation/StatePlayer.h"
#include "game/render/effects/AnimationEventHandler.h"
#include "game/render/effects/HbEffect.h"
#include "game/render/effects/HbEffectAttach.h"
#include "game/render/effects/HbGUICameraEffect.h"
#include "game/render/effects/HbSerialAnimation.h"

using namespace engine;
using namespace game;

class CallRecorder : public Component
{
    COMPONENT(CallRecorder, Component)

public:
    void Note(const ClipEvent& event) { calls += event.text; }
    void Tick() { calls += "."; }
    void StopReceiveParticleCollision(std::string what) { calls += "stop "; }
    void ReceiveParticleCollision(Handle<SceneObject> hit) { calls += hit->Name(); }

    std::string calls;
};
DESCRIBE(CallRecorder, Note, Tick, StopReceiveParticleCollision, ReceiveParticleCollision)

class EffectsTest : public SceneFixture
{
protected:
    static ClipPlayer& Animate(SceneObject& object, const char* clips)
    {
        auto& player = object.Add<ClipPlayer>();
        player.AddClips(ClipSet::FromText(clips, "test"));
        return player;
    }
};

TEST_F(EffectsTest, ClipEventsFireOncePerLoop)
{
    // The events aren't listed by time, yet they must fire by time. After 2.25 s the loop is a
    // quarter into its third round, so "a" is noted there but the Tick at 0.5 isn't reached. Speed
    // -1 plays from the end, which gives "z.a".
    constexpr const char* Clips = R"({ "Run": { "length": 1, "events": [
        { "time": 0.5, "call": "Tick" }, { "time": 0, "call": "Note", "text": "a" }, { "time": 0.99, "call": "Note", "text": "z" } ] } })";
    for (const auto& [isLoop, speed, calls] :
         {std::tuple(false, 1.0f, "a.z"), {true, 1.0f, "a.za.za"}, {false, -1.0f, "z.a"}})
    {
        CallRecorder& recorder = SceneObject::Create("CallRecorder").Add<CallRecorder>();
        ClipPlayer& player = Animate(recorder.Object(), Clips);
        player.SetLoop("Run", isLoop);
        player.SetSpeed("Run", speed);
        player.Play("Run");
        m_World.RunSeconds(2.25);
        EXPECT_EQ(recorder.calls, calls);
    }
    CallRecorder& recorder = SceneObject::Create("CallRecorder").Add<CallRecorder>();
    auto& states = recorder.Object().Add<StatePlayer>();
    states.SetClips(ClipSet::FromText(Clips, "test"));
    states.Play("Run");
    m_World.RunSeconds(2.25);
    EXPECT_EQ(recorder.calls, "a.z");
}

TEST_F(EffectsTest, ClipEffectsAttachToTheirBonesAndAreRemovedAtTheEnd)
{
    SceneObject& model =
        Make(R"({ "type": "AnimationEventHandler", "children": [ { "name": "Hand" } ] })");
    // The model has no Foot, so the second effect is logged and then attached to the model itself.
    ClipPlayer& player = Animate(model, R"({ "Wave": { "length": 1, "events": [
        { "time": 0, "call": "Effect", "text": "Hand", "object": "Showroom/Sparks" },
        { "time": 0.2, "call": "Effect", "text": "Foot", "object": "Showroom/Sparks" } ] } })");
    const auto particleSystemCount = [&]
    { return m_World.FindComponents<ParticleSystem>().size(); };
    player.Play("Wave");
    m_World.RunSeconds(0.3);
    EXPECT_TRUE(model.FindPath("Hand/Sparks") && model.FindPath("Sparks"));
    EXPECT_EQ(m_Log.Text(), "*** AnimationEventHanderl Find Error!(Foot)\n");

    // At 0.1 s only the first event has fired again. That makes 3 systems: a new one under the
    // model and 2 old ones that were detached and are running out.
    player.Play("Wave");
    m_World.RunSeconds(0.1);
    EXPECT_EQ(particleSystemCount(), 3u) << "old effects must fade out in place";
    EXPECT_EQ(model.GetAllInSubtree<ParticleSystem>().size(), 1u);
    m_World.RunSeconds(2);
    EXPECT_EQ(particleSystemCount(), 0u);

    player.Play("Wave");
    m_World.RunSeconds(0.3);
    model.Get<AnimationEventHandler>()->DestoryAllParticle();
    EXPECT_EQ(particleSystemCount(), 0u);
}

TEST_F(EffectsTest, ASlotWithoutItsObjectDoesNothing)
{
    SceneObject& effect = Make(R"({ "template": "Showroom/Sparks", "m_IsLoop": true,
        "components": [ { "type": "HbNewAniFunction", "m_Effect12": "." }, { "type": "Trail" } ] })");
    // The rows build on each other, as all of them act on the same effect. Only slot 12 is set,
    // and its dot stands for the effect itself, so the calls for 3 and 1 leave things as they
    // were.
    for (const auto& [call, isOn] : {std::pair("EmitEffectStop3", true),
                                     {"EmitEffectStop12", false},
                                     {"EmitEffectStart1", false},
                                     {"EmitEffectStart12", true}})
    {
        effect.Send(call);
        EXPECT_EQ(effect.Get<ParticleSystem>()->IsPlaying(), isOn) << call;
        EXPECT_EQ(effect.Components().back()->IsEnabled(), isOn) << call;
    }
}

TEST_F(EffectsTest, ClipsFollowOneAnotherInEachMode)
{
    struct Case
    {
        const char* fields;
        const char* calls;    // the clips as they start, with a dot after each second
    };
    // The clips last 1.1, 2 and 0.5 s, and each notes its letter 0.1 s after its start. In the
    // default mode b starts at 1.1 and c at 3.1. In mode 1, m_AnimationTime is the whole length:
    // with 5, c starts at 5 - 0.5 = 4.5, and with 1 there is no time left for b. In mode 2 the
    // last clip waits for Stop().
    for (const Case& each :
         {Case{R"("m_ArrayAnimation": ["a", "b", "c"])", "a.b..c..."},
          {R"("m_ArrayAnimation": ["a", "b", "c"], "m_PlayMode": 1, "m_AnimationTime": 5)",
           "a.b...c.."},
          {R"("m_ArrayAnimation": ["a", "b", "c"], "m_PlayMode": 1, "m_AnimationTime": 1)",
           "a.c....."},
          {R"("m_ArrayAnimation": ["b"], "m_PlayMode": 1, "m_AnimationTime": 9)", "b......"},
          {R"("m_ArrayAnimation": ["a", "b", "c"], "m_PlayMode": 2)", "a.b....c."},
          {R"("m_ArrayAnimation": ["c"], "m_PlayMode": 2)", ".....c."},
          {R"("m_ArrayAnimation": [], "m_PlayMode": 2)", "......"}})
    {
        // Created inactive, so that nothing starts before the recorder and the clips have been
        // added.
        SceneObject& object = Make(
            std::string(R"({ "active": false, "type": "HbSerialAnimation", )") + each.fields + "}");
        CallRecorder& recorder = object.Add<CallRecorder>();
        Animate(
            object,
            R"({ "a": { "length": 1.1, "events": [ { "time": 0.1, "call": "Note", "text": "a" } ] },
                             "b": { "length": 2, "events": [ { "time": 0.1, "call": "Note", "text": "b" } ] },
                             "c": { "length": 0.5, "events": [ { "time": 0.1, "call": "Note", "text": "c" } ] } })");
        object.SetActive(true);
        object.Get<HbSerialAnimation>()->Play();
        for (int second = 0; second < 6; ++second)
        {
            if (second == 5)
                object.Get<HbSerialAnimation>()->Stop();
            m_World.RunSeconds(1);
            recorder.Tick();
        }
        EXPECT_EQ(recorder.calls, each.calls) << each.fields;
    }
}

TEST_F(EffectsTest, EffectsRemoveThemselvesOnTime)
{
    // The counts fit 60 frames a second: 0.49 s is 29.4 frames, so the effect is gone after 30.
    // HbDelayedDestroy takes one frame more, which gives 31.
    for (const auto& [component, frames] : {std::pair<std::string, int>(R"("HbEffectManager")", 1),
                                            {R"("HbEffectManager", "m_limitTime": 0.49)", 30},
                                            {R"("HbDelayedDestroy", "m_DelayTime": 0)", 2},
                                            {R"("HbDelayedDestroy", "m_DelayTime": 0.49)", 31},
                                            {R"("DestoryEffect", "m_ActiveTimes": 0.29)", 19},
                                            // The sparks are only emitted for 0.4 s, so this effect
                                            // is never removed.
                                            {R"("DestoryEffect", "m_ActiveTimes": 0.5)", 99}})
    {
        // The handle turns false once the object is destroyed, which ends the loop below. The
        // limit of 99 ends it for an effect that stays.
        const Handle<SceneObject> effect = Make(
            R"({ "template": "Showroom/Sparks", "components": [ { "type": )" + component + "} ] }");
        int lived = 0;
        for (; effect && lived < 99; ++lived)
            Frame();
        EXPECT_EQ(lived, frames) << component;
    }
}

TEST_F(EffectsTest, MissingPartsOfAnEffectAreLoggedOnce_AndABoneTakesNoSecondCopy)
{
    SceneObject& effect = Make(R"({ "name": "Bare", "type": "HbEffect",
        "components": [ { "type": "HbEffectAttach", "m_NameAttachTo": "Head" } ] })");
    for (const char* call : {"EffectPlay", "EffectStop", "EffectClear"})
        effect.Send(call);
    EXPECT_EQ(m_Log.Lines(), 1) << m_Log.Text();

    SceneObject& model = Make(R"({ "children": [ { "name": "Head" } ] })");
    SceneObject& second = *Instantiate(&effect);
    effect.Get<HbEffectAttach>()->Attach(&model);
    // Head already holds the first effect, so the copy is turned away and stays without a parent.
    second.Get<HbEffectAttach>()->Attach(&model);
    EXPECT_EQ(model.FindPath("Head/Bare"), &effect);
    EXPECT_FALSE(second.Parent());
}

TEST_F(EffectsTest, CollidingParticlesEndAndNotifyTheirParentsOnce)
{
    Make(R"({ "name": "Wall", "position": [0, 0, 3], "type": "BoxCollider", "size": [5, 5, 1] })");
    SceneObject& kart = Make(R"({ "type": "CallRecorder", "children": [
        { "type": "ParticleSystem", "m_Burst": 5, "m_Speed": [10, 10], "m_HitsLayers": 1,
          "components": [ { "type": "HbParticleCollision" } ] } ] })");
    // At speed 10 the particles cover the distance of 3 in 0.3 s. There are five of them, but the
    // kart is told only once, first of the stop and then of the wall.
    m_World.RunSeconds(0.5);
    EXPECT_EQ(kart.Get<CallRecorder>()->calls, "stop Wall");
    EXPECT_EQ(kart.GetInSubtree<ParticleSystem>()->Count(), 0);
}

TEST_F(EffectsTest, PaintFollowsTheTouchAndTheHintHandMovesBackAndForth)
{
    SceneObject& eye = Make(R"({ "type": "Camera", "components": [ { "type": "HbGUICameraEffect",
            "oUIPaintExplain2": "Hand", "m_ParticlePaint": "Paint", "fDuratoin": 1 } ],
        "children": [ { "name": "Hand" },
            { "name": "Paint", "position": [0, 0, 7], "type": "ParticleSystem", "m_IsLoop": true } ] })");
    auto& effect = *eye.Get<HbGUICameraEffect>();
    const auto& paint = *eye.GetInSubtree<ParticleSystem>();
    effect.DrawStarEffectPos(10, 20, 0);    // ignored, because StartEffect hasn't been called yet
    effect.StartEffect();
    effect.StartTouchTime();
    effect.DrawOnffEffect(true);
    effect.DrawStarEffectPos(10, 20, 99);
    // Only x and y come from the touch. The 7 is the depth the paint object already had, so the
    // third argument of 99 has no effect on it.
    EXPECT_EQ(paint.Object().Position(),
              glm::vec3(glm::vec2(eye.Get<Camera>()->ScreenToWorld({10, 20, 0.5f})), 7));
    // The values fit a steady 12 a second, or 18 per step. From -24 the hand goes 12 on to -36,
    // turns and comes 6 back to -30.
    for (const float x : {12, -6, -24, -30, -12})
    {
        m_World.RunSeconds(1.5);
        effect.DrawExplain();
        EXPECT_NEAR(eye.FindPath("Hand")->LocalPosition().x, x, 0.2f);
    }
    EXPECT_TRUE(paint.IsEmitting());
    effect.EndTouchTime();
    EXPECT_FALSE(paint.IsEmitting());
}
