/*
 * Sends a kart through trigger volumes and checks what they do to its boosts, speed and sounds,
 * and which effects they show. The fixture starts a race with a kart that already moves; a test
 * then places volumes at measured distances ahead and lets simulated time pass with Drive or
 * DriveUntil. At 110 km/h the kart covers about 30 metres a second, so distances and driving times
 * belong together: changing either can move a check to the wrong side of the contact. Volumes that
 * the kart must not touch by itself are placed far away.
 */
#include "engine/animation/ClipPlayer.h"
#include "engine/audio/AudioSource.h"
#include "engine/object/Template.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "game/core/motion/Speed.h"
#include "game/settings/HbSettingManager.h"
#include "game/triggers/YxTriggerCollisionObject.h"
#include "game/triggers/YxTriggerRandomSpeedUp.h"
#include "tests/game/vehicle/KartTest.h"

using namespace engine;
using namespace game;

class TriggerTest : public KartTest
{
protected:
    TriggerTest()
    {
        AddFlatGround();
        StartRace();
        ReachSpeed(m_Kart, 110);
    }

    // Adds a volume across the road, this many metres ahead of the kart.
    SceneObject& AddTrigger(float ahead, float length, const std::string& components,
                            const std::string& children = "")
    {
        // The text puts a comma after the collider, so components must hold at least one entry,
        // while children is a list of its own and may stay empty.
        const auto original = Template::FromText(
            R"({ "name": "Trigger", "components": [{ "type": "BoxCollider", "trigger": true }, )" +
                components + R"(], "children": [)" + children + "] }",
            "a test");
        SceneObject& volume = *Instantiate(original);
        // A box is placed by its centre, so half the length is added to keep the near edge at the
        // given distance: with ahead 10 and length 3, the centre lies at 11.5 and the volume
        // reaches from 10 to 13. The offset runs along the world's z axis, which assumes that the
        // kart faces that way.
        volume.SetPosition(m_Kart.BodyPosition() + glm::vec3{0, 1, ahead + length * 0.5f});
        volume.SetLocalScale({20, 4, length});
        return volume;
    }

    // Adds a trigger just ahead of the kart, with a child object for each kind of effect.
    SceneObject& AddTriggerWithEffects(const std::string& fields)
    {
        // The caller's fields finish the trigger component, so they must name its type. The
        // renderer starts disabled and the particles don't start by themselves, so what a test
        // finds switched on was switched on by the trigger. A test that wants the clip names it in
        // m_Animation.
        return AddTrigger(
            3, 3,
            R"({ "m_Renderer": "Glow", "m_Particle": "Sparks", "m_SourceAudio": "Sound",
                               "m_ParticlesAsChildren": "More", )" +
                fields + " }",
            R"(
            { "name": "Glow", "components": [{ "type": "MeshRenderer", "enabled": false }] },
            { "name": "Sparks", "components": [{ "type": "ParticleSystem", "m_IsLoop": true,
                                                 "m_PlaysAutomatically": false }] },
            { "name": "Sound", "components": [{ "type": "AudioSource" }] },
            { "name": "More" },
            { "name": "Clip", "model": "Effects/RandomPad",
              "components": [{ "type": "ClipPlayer", "m_Clips": ["Tracks/RandomPad"],
                               "m_Default": "Start", "m_PlaysAutomatically": false }] })");
    }
    static bool Glows(const SceneObject& trigger)
    {
        // Relies on Glow being the first child that AddTriggerWithEffects lists.
        return trigger.Child(0).Get<Renderer>()->IsEnabled();
    }
    static bool Sparks(const SceneObject& trigger)
    {
        return trigger.GetInSubtree<ParticleSystem>()->IsPlaying();
    }

    float Speed() const { return m_Kart.m_Drive->m_CurrentSpeedPerHour; }

    const char* const Pad =
        R"({ "type": "YxTriggerSpeedUp", "m_SpeedUpKMPerHour": 40, "m_DurationTime": 1.5 })";
    // Initialised before the constructor's body runs, so the kart exists by the time the ground is
    // added and the race starts.
    YxVehicleRemoteController& m_Kart = AddKart({0, 0.1f, 0});
};

TEST_F(TriggerTest, SpeedPadPushesForAWhile)
{
    AddTrigger(10, 3, Pad);
    // After 0.2 seconds the kart has gone about 6 metres and is short of the pad at 10; after the
    // next 0.5 seconds it is past the far edge at 13.
    Drive(0.2f);
    EXPECT_FALSE(m_Kart.m_Boosts.CheckBooster(BOOST::ZONE));
    Drive(0.5f);
    EXPECT_TRUE(m_Kart.m_Boosts.CheckBooster(BOOST::ZONE));
    EXPECT_NEAR(m_Kart.m_Boosts->m_CurrentMaxSpeedIncrease, KMHToMPS(40), 0.01f);
    // Two seconds outlast the 1.5 seconds of the boost, even if it began just before the check
    // above.
    Drive(2);
    EXPECT_FALSE(m_Kart.m_Boosts.CheckBooster(BOOST::ZONE));
}

TEST_F(TriggerTest, SolidPadsPushWhoeverBumpsIntoThem)
{
    SceneObject& solidPad = AddTrigger(5, 1, Pad);
    // A solid box reports a collision instead of an overlap, so the boost has to arrive by that
    // other route.
    solidPad.Get<Collider>()->trigger = false;
    DriveUntil([&] { return m_Kart.m_Boosts.CheckBooster(BOOST::ZONE); }, 1);
    Drive(0.1f);
    EXPECT_NEAR(m_Kart.m_Boosts->m_CurrentMaxSpeedIncrease, KMHToMPS(40), 0.01f);
}

TEST_F(TriggerTest, SpeedPadHelpsWhoeverIsFarBehind)
{
    // The leader stands 30 metres to the side, outside the volume's width of 20, so it can't set
    // off the pad itself.
    YxVehicleRemoteController& leader = AddKart({30, 0.1f, 0}, 0, DqPlayerType::AI);
    m_Master.Rank({leader, m_Kart});
    leader.m_Progress.SetCurrentDistance(m_Kart.m_Progress->m_CurrentDistance + 90);
    AddTrigger(5, 3, Pad);
    Drive(0.5f);
    // The pad gives 40 by its own setting; being 90 behind the leader raises that to 50.
    EXPECT_NEAR(m_Kart.m_Boosts->m_CurrentMaxSpeedIncrease, KMHToMPS(50), 0.01f);
}

TEST_F(TriggerTest, SlowZoneOnlySlowsCarsAboveTheirTopSpeed)
{
    const char* const Zone = R"({ "type": "YxTriggerSlowDown", "m_SlowDownPerSec": 60 })";
    // The zone reaches from 2 to 62 metres ahead, so the kart is still inside it after one second.
    AddTrigger(2, 60, Zone);
    const float before = Speed();
    Drive(1);
    EXPECT_GE(Speed(), before);

    Drive(1);
    // The kart must exceed its top speed for the second zone to act, so it is set to 200 km/h
    // directly. The second before this takes it to about the end of the first zone.
    m_Kart.SetVelocity(m_Kart.Object().ForwardDirection() * KMHToMPS(200));
    AddTrigger(2, 60, Zone);
    Drive(1);
    // Losing 60 km/h in a second would leave about 140, so a limit of 165 allows for a late entry
    // but still demands a loss of more than 35.
    EXPECT_LT(Speed(), 165);
}

TEST_F(TriggerTest, EffectsWithoutAClipShowOnlyParticles)
{
    const SceneObject& trigger = AddTriggerWithEffects(R"("type": "YxTrigger")");
    Drive(1);
    EXPECT_TRUE(Sparks(trigger));
    EXPECT_FALSE(Glows(trigger));
    // The template doesn't mark More as inactive, so this holds only if the trigger hides it.
    EXPECT_FALSE(trigger.FindPath("More")->IsActive());
}

TEST_F(TriggerTest, EndOfTheClipLetsParticlesRunOut)
{
    const SceneObject& trigger =
        AddTriggerWithEffects(R"("type": "YxTrigger", "m_Animation": "Clip")");
    Drive(0.25f);
    EXPECT_TRUE(Glows(trigger));
    Drive(1);
    EXPECT_FALSE(Glows(trigger));
    // The clip's end switches the renderer off at once but must not cut off the particles, which
    // still play at this moment.
    EXPECT_TRUE(Sparks(trigger));
}

TEST_F(TriggerTest, LoopedEffectsEndTogetherAndAreMutedByTheSetting)
{
    // The setting has to be off before the kart reaches the trigger, because the sound is muted
    // according to its value at that time.
    HbSettingManager::Get().EFFECT.Set(false);
    const SceneObject& trigger =
        AddTriggerWithEffects(R"("type": "YxTrigger", "m_Loop": true, "m_PlayTime": 1)");
    Drive(0.9f);
    // Switched on again before the checks, which keeps the shared setting from leaking into other
    // tests and shows that a sound already muted stays so.
    HbSettingManager::Get().EFFECT.Set(true);
    EXPECT_TRUE(Glows(trigger) && Sparks(trigger));
    EXPECT_TRUE(trigger.GetInSubtree<AudioSource>()->IsMuted());
    Drive(0.5f);
    EXPECT_FALSE(Glows(trigger) || Sparks(trigger));
}

TEST_F(TriggerTest, OnlySomeTriggersShowEffectsForRemoteCars)
{
    YxVehicleRemoteController& guest = AddKart({100, 0.1f, 0}, 0, DqPlayerType::REMOTE);
    guest.m_IsLocalSimulate = false;
    // Has one place for each of the three field texts below; a further text needs a larger array.
    const SceneObject* triggers[3];
    int count = 0;
    for (const char* fields :
         {R"("type": "YxTrigger")", R"("type": "YxTrigger", "m_OnlyLocal": true)",
          R"("type": "YxTriggerSpeedUp")"})
    {
        SceneObject& trigger = AddTriggerWithEffects(fields);
        // Moved before any frame runs, so the local kart, which drives at x = 0, doesn't touch the
        // triggers. All three share one spot, so the guest enters them together.
        trigger.SetPosition({100, 1, 20});
        triggers[count++] = &trigger;
    }
    // Runs some frames with the guest still outside, so that moving it counts as entering.
    Drive(0.1f);
    guest.Object().SetPosition({100, 0.1f, 20});
    Drive(0.1f);
    EXPECT_TRUE(Sparks(*triggers[0]));
    EXPECT_FALSE(Sparks(*triggers[1]));
    EXPECT_FALSE(Sparks(*triggers[2]));
    EXPECT_FALSE(guest.m_Boosts.CheckBooster(BOOST::ZONE));
}

TEST_F(TriggerTest, RandomPadsAffectACarOnlyOnceInHalfASecond)
{
    const SceneObject& first = AddTriggerWithEffects(R"("type": "YxTriggerRandomSpeedUp")");
    SceneObject& second = AddTriggerWithEffects(R"("type": "YxTriggerRandomSpeedUp")");
    // The pads cover 3 to 6 and 9 to 12 metres ahead. The kart reaches the second about 0.2
    // seconds after the first, within the half second, and has passed both when 0.6 seconds are
    // over.
    second.SetPosition(second.Position() + Forward * 6.0f);
    Drive(0.6f);
    EXPECT_TRUE(m_Kart.m_Boosts.CheckBooster(BOOST::ZONE));
    EXPECT_TRUE(Sparks(first));
    EXPECT_FALSE(Sparks(second));
}

TEST_F(TriggerTest, RandomPadCyclesThroughItsLevelsAndBoostsAccordingly)
{
    LogCapture log;
    SceneObject& object = *Instantiate(Content::Load<Template>("Tracks/RandomPad"));
    const auto& pad = *object.Get<YxTriggerRandomSpeedUp>();
    const Renderer& sign = *object.FindPath("Sign/Face")->Get<Renderer>();
    object.SetPosition({100, 0, 0});
    Drive(1);
    for (const int level : {0, 1, 2, 0})
    {
        EXPECT_EQ(pad.CurrentIndex(), level);
        EXPECT_EQ(sign.SharedMaterial()->GetTexture("_MainTex")->Name(),
                  "RandomPad" + std::to_string(level + 1));
        object.SetPosition(m_Kart.BodyPosition() + Forward * 10.0f);
        Drive(0.5f);
        // Levels 0, 1 and 2 give 20, 35 and 50 km/h.
        EXPECT_NEAR(m_Kart.m_Boosts->m_CurrentMaxSpeedIncrease, KMHToMPS(20 + 15 * level), 0.01f);
        EXPECT_TRUE(object.Get<ClipPlayer>()->IsPlaying("Idle"));
        const int before = pad.CurrentIndex();
        DriveUntil([&] { return pad.CurrentIndex() != before; }, 5);
        Drive(1);
    }
    EXPECT_EQ(log.Text(), "");
}

TEST_F(TriggerTest, RandomPadMovesOnlyWhileItIsSeen_ButChangesItsLevelAllTheSame)
{
    NullDevice device;
    Graphics graphics(m_World, device);
    SceneObject& eye = SceneObject::Create("Eye").Add<Camera>().Object();
    SceneObject& object = *Instantiate(Content::Load<Template>("Tracks/RandomPad"));
    const SceneObject& light = *object.FindPath("Light");
    int level = 0;
    for (const bool isSeen : {false, true, false})
    {
        // The camera isn't rotated, so it looks along +z: from z = -20 it has the pad in front of
        // it, and from z = 20 the pad is behind it.
        eye.SetPosition({0, 2, isSeen ? -20 : 20});
        Drive(1);
        const glm::vec3 before = light.LocalScale();
        Drive(0.2f);
        EXPECT_EQ(light.LocalScale() != before, isSeen);
        // The expected level advances in the unseen rounds as well, so a pad that stopped counting
        // while out of view would fail to reach it.
        level = (level + 1) % 3;
        DriveUntil([&] { return object.Get<YxTriggerRandomSpeedUp>()->CurrentIndex() == level; },
                   5);
    }
}

TEST_F(TriggerTest, FastRoadLastsAsLongAsTheCarIsOnIt)
{
    const float usual = m_Kart.m_Drive->m_CurrentMaxSpeedPerSecond;
    AddTrigger(2, 30, R"({ "type": "YxTriggerRoadSpeedUp", "m_eRoadType": "SPEED1" })");
    Drive(0.5f);
    EXPECT_NEAR(m_Kart.m_Drive->m_CurrentMaxSpeedPerSecond, usual + KMHToMPS(50), 0.01f);
    // The layer changes while the kart is still on the road, which reaches from 2 to 32 metres, so
    // the bonus must end even though the kart leaves on another layer.
    m_Kart.Object().SetLayer(m_LayerHide);    // as when the kart blinks after a reset
    Drive(1);
    EXPECT_NEAR(m_Kart.m_Drive->m_CurrentMaxSpeedPerSecond, usual, 0.01f);
}

TEST_F(TriggerTest, ObstaclesHitTheCarsBodyButNotItsTriggerVolumes)
{
    struct SoundRecorder : RaceSound
    {
        SoundRecorder() { YxGameGlobals::Use(this); }
        // Removes the recorder from the globals before it is destroyed at the end of the test. The
        // cast tells Use which type is meant, which a bare nullptr can't.
        ~SoundRecorder() override { YxGameGlobals::Use(static_cast<RaceSound*>(nullptr)); }
        void PlaySoundFx(SOUND_FX sound) override { heard.insert(sound); }
        std::multiset<SOUND_FX> heard;
    } recorder;
    const std::string Hammer =
        R"({ "type": "YxTriggerCollisionObject", "Type": "HAMMER", "sound_type": "HAMMER_ING" })";

    // Physics doesn't notify volumes of one another, so the test calls the hook.
    Collider& carVolume = SceneObject::Create("Feeler", &m_Kart.Object()).Add<BoxCollider>();
    carVolume.trigger = true;
    // This hammer is 500 metres away, so the hook call is the only contact it gets. The volume
    // belongs to the kart but is a trigger itself, and must be ignored.
    World::CallHook(*AddTrigger(500, 1, Hammer).Get<YxTriggerCollisionObject>(),
                    Component::Hooks::TriggerEnter, carVolume);
    EXPECT_FALSE(recorder.heard.contains(SOUND_FX::HAMMER_ING));

    AddTrigger(3, 1, R"({ "type": "YxTriggerCollisionObject", "Type": "BANANA",
                          "sound_type": "BANANA_USE" })");
    // The same hammer, now in the kart's way, does play its sound, which shows that the silence
    // above was due to the kind of collider.
    AddTrigger(3, 1, Hammer);
    Drive(0.5f);
    EXPECT_TRUE(recorder.heard.contains(SOUND_FX::HAMMER_ING));
    EXPECT_EQ(recorder.heard.count(SOUND_FX::BANANA_USE), 1u) << "only the car's reaction plays it";
    EXPECT_FALSE(recorder.heard.contains(SOUND_FX::BANANA_PRESS))
        << "this sound replaces the usual one";
    EXPECT_FALSE(m_Kart.m_Effects.m_OnTriggerColliderSoundReady);
}

TEST_F(TriggerTest, CarIsInsideAKindOfTriggerUntilItHasLeftTheLast)
{
    // At 500 metres, the kart doesn't enter these volumes, so its lists change only through the
    // calls below.
    const auto add = [&](const std::string& type) -> YxTrigger&
    { return *AddTrigger(500, 1, R"({ "type": ")" + type + R"(" })").Get<YxTrigger>(); };
    YxTrigger& first = add("YxTriggerSlowDown");
    YxTrigger& second = add("YxTriggerSlowDown");
    YxTrigger& other = add("YxTriggerRandomSpeedUp");
    EXPECT_FALSE(YxTrigger::RemoveTrigger(m_Kart, first));
    EXPECT_FALSE(YxTrigger::TryGetTrigger(m_Kart));

    YxTrigger::AddTrigger(m_Kart, first);
    YxTrigger::AddTrigger(m_Kart, second);
    EXPECT_EQ(YxTrigger::TryGetTriggerList(m_Kart, first)->size(), 2u);
    // Lists are kept for each kind, so removing a trigger of a kind that the kart isn't in reports
    // false and leaves the two slow zones alone.
    EXPECT_FALSE(YxTrigger::RemoveTrigger(m_Kart, other));
    EXPECT_FALSE(YxTrigger::IsContainTrigger(m_Kart, other));
    // The result tells whether the kart has just left the last trigger of that kind: false while
    // second remains, true when second goes, and false again once nothing is left to remove.
    EXPECT_FALSE(YxTrigger::RemoveTrigger(m_Kart, first));
    EXPECT_TRUE(YxTrigger::RemoveTrigger(m_Kart, second));
    EXPECT_FALSE(YxTrigger::RemoveTrigger(m_Kart, second));
}
