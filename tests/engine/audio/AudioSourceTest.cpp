/*
 * Tests sources at two levels. AudioSourceTest has a world but opens no device, and shows that
 * playback time advances with the world's frames. MixedSoundTest adds a device in memory:
 * RunAndMix runs a frame, then mixes the samples of that frame, and the tests judge the collected
 * waveform by its loudest sample or its sharpest bend. Many tests run a short stretch first and
 * discard it, so that an earlier change has settled before they measure.
 */
#include "engine/audio/AudioSource.h"
#include "engine/audio/AudioReverbFilter.h"

#include "engine/audio/OpenAlDevice.h"
#include "tests/engine/object/WorldFixture.h"

#include <cmath>
#include <thread>

using namespace engine;

namespace
{
constexpr int Rate = 44100;

// At 441 Hz and 44100 samples per second a wave takes exactly 100 samples. Tone(1) holds 441 whole
// waves, so it loops without a jump of its own, which the click tests depend on.
std::shared_ptr<Sound> Tone(float seconds, float pitch = 441)
{
    std::vector<int16_t> samples(size_t(seconds * Rate));
    for (size_t i = 0; i < samples.size(); ++i)
        samples[i] = int16_t(20000 * std::sin(float(i) * pitch / Rate * 6.2831853f));
    return std::make_shared<Sound>(Rate, 1, std::move(samples));
}

// Returns the sharpest bend of the waveform. A click is sharper than any bend of the sound itself.
float SharpestBend(const std::vector<float>& samples)
{
    float sharpestBend = 0;
    // The samples alternate between two channels, so steps of 2 follow the first channel through
    // three neighbouring moments. The values 0, 0.5, 1 lie on a line and give 0, while 0, 0, 1
    // give 1. Fewer than three moments give 0.
    for (size_t i = 4; i < samples.size(); i += 2)
        sharpestBend =
            std::max(sharpestBend, std::abs(samples[i] - 2 * samples[i - 2] + samples[i - 4]));
    return sharpestBend;
}
}    // namespace

class AudioSourceTest : public WorldTest
{
protected:
    AudioSourceTest() { Content::SetFolder("content"); }

    AudioSource& m_Source = Add("Kart").Add<AudioSource>();
};

TEST_F(AudioSourceTest, PlaybackTimeAdvancesWithoutAnAudioDevice)
{
    m_Source.Play();
    EXPECT_FALSE(m_Source.IsPlaying()) << "no sound is silent";
    m_Source.SetSound(Tone(1));
    m_World.Time().SetTimeScale(0);    // sounds continue while the game is paused
    m_Source.Play();
    m_World.RunSeconds(0.9);
    EXPECT_TRUE(m_Source.IsPlaying());
    EXPECT_NEAR(m_Source.Time(), 0.9f, 0.01f);
    m_Source.Pause();
    // Only 0.1 seconds of the sound are left. If the pause used up time, the sound would be over
    // before Resume.
    m_World.RunSeconds(5);
    EXPECT_FALSE(m_Source.IsPlaying());
    m_Source.Resume();
    EXPECT_TRUE(m_Source.IsPlaying());
    m_World.RunSeconds(0.2);
    EXPECT_FALSE(m_Source.IsPlaying());

    m_Source.SetPitch(-3);    // counts as 0: the sound doesn't advance
    m_Source.Play();
    m_World.RunSeconds(5);
    EXPECT_TRUE(m_Source.IsPlaying());
    m_Source.SetPitch(2);
    // At pitch 2 the sound of one second lasts 0.5 seconds, so it ends within this run.
    m_World.RunSeconds(0.6);
    EXPECT_FALSE(m_Source.IsPlaying());

    m_Source.SetLoop(true);
    m_Source.Play();
    m_World.RunSeconds(60);
    EXPECT_TRUE(m_Source.IsPlaying());
    m_Source.Object().SetActive(false);
    EXPECT_FALSE(m_Source.IsPlaying());
}

TEST_F(AudioSourceTest, MissingAndDamagedSoundsAreLoggedOnce)
{
    const LogCapture log;
    EXPECT_FALSE(Content::Load<Sound>("Sounds/NoSuchSound"));
    EXPECT_FALSE(Content::Load<Sound>("Sounds/NoSuchSound"));
    // The second request for the same missing sound adds no line. The two damaged files below add
    // one each, which makes three.
    EXPECT_EQ(log.Lines(), 1);
    EXPECT_FALSE(Sound::FromOgg("OggS and then nothing", "damaged.ogg"));
    EXPECT_FALSE(Sound::FromOgg("", "empty.ogg"));
    EXPECT_EQ(log.Lines(), 3);
    // A missing sound may be set and played; the calls just have to return.
    m_Source.SetSound(nullptr);
    m_Source.Play();
    m_Source.PlayOnce(nullptr);
}

class MixedSoundTest : public AudioSourceTest
{
protected:
    // Runs frames, and returns the sound that is heard during them.
    std::vector<float> RunAndMix(double seconds)
    {
        std::vector<float> heard;
        // 44100 / 60 is 735 moments without a remainder, times two channels.
        std::vector<float> frame(Rate / 60 * 2);
        // Durations are rounded up to whole frames: 1.0 / 60 runs one frame, 0.02 runs two.
        for (double done = 0; done < seconds; done += 1.0 / 60)
        {
            // Runs before the frame, so that its changes already count in the samples mixed
            // afterwards.
            if (m_EachFrame)
                m_EachFrame();
            Frame();
            m_Device->Mix(frame);
            heard.insert(heard.end(), frame.begin(), frame.end());
        }
        return heard;
    }
    static float PeakOf(const std::vector<float>& samples)
    {
        // The search compares absolute values but yields the sample itself, which can be negative,
        // hence the outer abs. The samples must not be empty, because the result is dereferenced.
        return std::abs(
            *std::ranges::max_element(samples, {}, [](float s) { return std::abs(s); }));
    }

    // Being a member of the derived fixture, the device is created after the inherited m_World and
    // destroyed before it.
    std::unique_ptr<OpenAlDevice> m_Device = OpenAlDevice::OpenInMemory(m_World, Rate);
    // Empty unless a test sets it. The tests' lambdas refer to local variables, so RunAndMix must
    // not be called once those are out of scope.
    std::function<void()> m_EachFrame;
};

TEST_F(MixedSoundTest, VolumeAndPitchChangeEachFrameWithoutClicks)
{
    m_Source.SetSound(Tone(1));
    m_Source.SetLoop(true);
    // A higher pitch bends the wave more sharply. 2 is the highest pitch that the changes below
    // reach, 1.5 + 0.5, so the steady sound is a fair limit for them.
    m_Source.SetPitch(2);
    m_Source.Play();
    RunAndMix(0.1);
    const float steady = SharpestBend(RunAndMix(0.5));
    int frame = 0;
    m_EachFrame = [&]
    {
        ++frame;
        m_Source.SetVolume(0.5f + 0.5f * std::sin(float(frame) * 0.7f));
        m_Source.SetPitch(1.5f + 0.5f * std::sin(float(frame) * 0.4f));
    };
    EXPECT_LT(SharpestBend(RunAndMix(1)), steady * 1.3f);
    // Otherwise the callback would overwrite the volume set in the next line.
    m_EachFrame = {};
    m_Source.SetVolume(1);
    RunAndMix(0.1);
    std::vector<float> end = RunAndMix(1.0 / 60);
    m_Source.Stop();
    const std::vector<float> after = RunAndMix(0.2);
    // A click from stopping would sit at the seam between the two recordings. Each one alone
    // wouldn't show it, so they are joined before the bends are measured.
    end.insert(end.end(), after.begin(), after.end());
    EXPECT_LT(SharpestBend(end), steady * 1.3f) << "stopping clicks";
    EXPECT_EQ(end.back(), 0);
}

TEST_F(MixedSoundTest, PitchZeroIsSilentAndAddsNoOffset)
{
    m_Source.SetSound(Tone(1));
    m_Source.SetLoop(true);
    m_Source.SetPitch(0);
    m_Source.Play();
    // A quarter of a wave is 25 samples. A source that stood still here and kept repeating its
    // sample would add a large constant offset instead of silence.
    m_Source.SetTime(0.25f / 441);    // at a peak of the wave
    RunAndMix(0.05);
    EXPECT_EQ(PeakOf(RunAndMix(0.05)), 0);
    m_Source.SetPitch(1);
    RunAndMix(0.05);
    EXPECT_GT(PeakOf(RunAndMix(0.05)), 0.1f);
}

TEST_F(MixedSoundTest, EngineSoundLoopsWithoutAClick)
{
    const auto engine = Content::Load<Sound>("Sounds/ENGINE");
    ASSERT_TRUE(engine);
    m_Source.SetSound(engine);
    m_Source.SetLoop(true);
    m_Source.Play();
    RunAndMix(0.05);
    // This part ends at about 0.8 lengths and the next at about 1.2, so the end of the loop falls
    // into the second measurement, which is compared with the first.
    const float inside = SharpestBend(RunAndMix(engine->Length() * 0.8));
    EXPECT_GT(inside, 0);
    EXPECT_LT(SharpestBend(RunAndMix(engine->Length() * 0.4)), inside * 1.05f);
}

TEST_F(MixedSoundTest, SourceCanRestartAndStopsWhenItsSoundEnds)
{
    m_Source.SetSound(Tone(0.5f));
    m_Source.Play();
    RunAndMix(0.3);
    m_Source.Play();
    // 0.3 + 0.4 seconds exceed the sound's 0.5, so it still plays only because Play started it
    // again. The 0.15 seconds that follow take it to 0.55 and past its end.
    RunAndMix(0.4);
    EXPECT_TRUE(m_Source.IsPlaying());
    RunAndMix(0.15);
    EXPECT_FALSE(m_Source.IsPlaying());

    m_Source.SetVolume(0.5f);
    m_Source.PlayOnce(Tone(0.5f), 0.5f);
    // A sound started by PlayOnce doesn't count as the source's own playback.
    EXPECT_FALSE(m_Source.IsPlaying());
    const float loudnessAtHalfVolume = PeakOf(RunAndMix(0.3));
    // The volume 7 counts as 1: the source's 0.5 times 1 is twice the earlier 0.5 times 0.5. The
    // first sound has 0.2 seconds left, so the next run lets it end before the peak is measured.
    m_Source.PlayOnce(Tone(0.5f), 7);
    RunAndMix(0.3);
    EXPECT_NEAR(PeakOf(RunAndMix(0.1)), loudnessAtHalfVolume * 2, loudnessAtHalfVolume * 0.1f);
    m_Source.SetMuted(true);
    RunAndMix(0.05);
    EXPECT_LT(PeakOf(RunAndMix(0.05)), 0.001f);
}

TEST_F(MixedSoundTest, ThreeHundredSourcesPlayAtOnceWithoutErrors)
{
    const LogCapture log;
    const auto tone = Tone(0.05f);
    std::vector<AudioSource*> sources;
    for (int i = 0; i < 300; ++i)
    {
        sources.push_back(&m_Source.Object().Add<AudioSource>());
        sources.back()->SetSound(tone);
        sources.back()->Play();
    }
    // The last source is checked because it starts after 299 others. It must count as playing and
    // end on time like a source that had the device to itself.
    EXPECT_TRUE(sources.back()->IsPlaying());
    RunAndMix(0.1);
    EXPECT_FALSE(sources.back()->IsPlaying());
    EXPECT_EQ(log.Text(), "");
}

TEST_F(MixedSoundTest, MusicIsStreamed)
{
    const auto music = Content::Load<Sound>("Sounds/BGM/Yx_BGM_J01");
    ASSERT_TRUE(music);
    EXPECT_EQ(music->Name(), "Yx_BGM_J01");
    ASSERT_TRUE(music->IsStreamed());
    m_Source.SetSound(music);
    m_Source.Play();
    EXPECT_TRUE(m_Source.IsPlaying());

    // The music thread decodes at its own pace, so this test has to wait for it.
    const auto hearUntil = [&](const auto& condition)
    {
        // Gives up after 1000 rounds of at least 10 milliseconds each, so a stuck decoder fails
        // the test instead of hanging it.
        for (int i = 0; i < 1000 && !condition(); ++i)
        {
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
            RunAndMix(1.0 / 60);
        }
        return condition();
    };
    EXPECT_TRUE(hearUntil([&] { return m_Source.Time() > 0.3f; }));
    m_Source.Pause();
    const float paused = m_Source.Time();
    RunAndMix(0.2);
    EXPECT_EQ(m_Source.Time(), paused);
    m_Source.Resume();

    // Jumps close to the end, so that the test needn't play the whole piece.
    m_Source.SetTime(music->Length() - 0.5f);
    EXPECT_TRUE(hearUntil([&] { return !m_Source.IsPlaying(); }));
    m_Source.SetLoop(true);
    m_Source.Play();
    m_Source.SetTime(music->Length() - 0.2f);
    // A time below 1 proves a loop only if playback was near the end before, so the test waits for
    // that first.
    EXPECT_TRUE(hearUntil([&] { return m_Source.Time() > music->Length() - 0.2f; }));
    EXPECT_TRUE(hearUntil([&] { return m_Source.Time() < 1; }));
    EXPECT_TRUE(m_Source.IsPlaying());
}

TEST_F(MixedSoundTest, SoundEchoesOnlyWhileAReverbFilterRuns)
{
    auto& filter = SceneObject::Create("Ear").Add<AudioReverbFilter>();
    filter.SetPreset(Reverb::Cave);
    m_Source.SetSound(Tone(0.2f));
    for (const bool isOn : {true, false})
    {
        filter.SetEnabled(isOn);
        m_Source.Play();
        RunAndMix(0.5);
        // The tone lasts 0.2 seconds and the run before this one 0.5, so whatever is heard now is
        // an echo.
        EXPECT_EQ(PeakOf(RunAndMix(0.2)) > 0.001f, isOn);
    }
}

TEST_F(MixedSoundTest, EchoesBeginAndEndWithoutClicks)
{
    auto& filter = SceneObject::Create("Ear").Add<AudioReverbFilter>();
    m_Source.SetSound(Tone(1));
    m_Source.SetLoop(true);
    m_Source.Play();
    RunAndMix(0.1);
    const float steady = SharpestBend(RunAndMix(0.5));
    for (const Reverb room : {Reverb::Pipe, Reverb::Arena, Reverb::StoneCorridor, Reverb::Tunnel})
    {
        filter.SetPreset(room);
        int frame = 0;
        // The filter is on from frame 11 to frame 70 of about 90, so both its start and its end
        // fall into the measured sound. Each round replaces the callback, because it refers to
        // that round's frame counter.
        m_EachFrame = [&] { filter.SetEnabled(++frame > 10 && frame <= 70); };
        EXPECT_LT(SharpestBend(RunAndMix(1.5)), 5 * steady) << EnumName(room);
    }
}

TEST_F(MixedSoundTest, SourceThatBypassesTheReverbLeavesNoEcho)
{
    SceneObject::Create("Ear").Add<AudioReverbFilter>().SetPreset(Reverb::Cave);
    m_Source.SetSound(Tone(0.2f));
    m_Source.BypassReverb();
    m_Source.Play();
    // The sound itself must be heard, or the silence checked next would prove nothing.
    EXPECT_GT(PeakOf(RunAndMix(0.5)), 0.01f);
    EXPECT_LT(PeakOf(RunAndMix(0.2)), 0.001f);
}

TEST_F(MixedSoundTest, SourceWithARangeFadesWithItsDistanceFromTheListener)
{
    // This listener comes first but is disabled, so the distance must be taken from the other one.
    SceneObject::Create("Ear that is switched off").Add<AudioListener>().SetEnabled(false);
    SceneObject& ear = SceneObject::Create("Ear");
    ear.Add<AudioListener>();
    m_Source.SetSound(Tone(1));
    m_Source.SetRange(10, 25);
    const auto heardAt = [&](float metres)
    {
        ear.SetPosition({metres, 0, 0});
        m_Source.Play();
        // Gives the volume time to reach its value for the new position before the peak is taken.
        RunAndMix(0.2);
        return PeakOf(RunAndMix(0.1));
    };
    const float near = heardAt(5);
    // 17.5 is halfway between 10 and 25: (25 - 17.5) / (25 - 10) = 0.5. At 5 the sound has its
    // full volume, and at 30 it is beyond the range.
    EXPECT_NEAR(heardAt(17.5f), near / 2, near / 50);
    EXPECT_LT(heardAt(30), near / 1000);
}
