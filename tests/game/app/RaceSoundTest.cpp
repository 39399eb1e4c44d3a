// Runs whole races through the mixer. Each is saved as a sound file in the build folder, for
// listening.
#include "engine/audio/OggReader.h"
#include "engine/audio/OpenAlDevice.h"
#include "game/assets/ResourceLoader.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/race/IngameScene.h"
#include "game/session/YxApplicationMgr.h"
#include "game/sound/YxDistanceSoundVolume.h"
#include "game/vehicle/YxVehicleRemoteController.h"

#include <gtest/gtest.h>

#include <fstream>
#include <numeric>

using namespace engine;
using namespace game;

namespace
{
constexpr int Rate = 44100;
// Both channels are counted: 44100 / 60 = 735 per channel, so 1470. The division leaves no
// remainder, so frames stay aligned with the mix.
constexpr size_t SamplesPerFrame = Rate / 60 * 2;

// Sits in front of the mixer and records the names of the sounds played. Streamed music is decoded
// in full, because the streaming thread couldn't keep up with a race that runs as fast as possible.
class Recorder : public AudioDevice
{
public:
    // The mixer is only borrowed and must outlive the recorder.
    explicit Recorder(AudioDevice& mixer) : m_Mixer(mixer) { Use(this); }

    std::unique_ptr<Voice> Play(const std::shared_ptr<const Sound>& sound, float volume,
                                float pitch, bool isLoop) override
    {
        // The name is noted before a streamed sound is swapped for a decoded copy, which is
        // created without one.
        played.push_back(sound->Name());
        if (!sound->IsStreamed())
            return m_Mixer.Play(sound, volume, pitch, isLoop);
        std::vector<int16_t> samples(size_t(sound->Count() * sound->Channels()));
        OggReader::Open(sound->File())->Read(samples.data(), samples.size());
        return m_Mixer.Play(
            std::make_shared<Sound>(sound->Rate(), sound->Channels(), std::move(samples)), volume,
            pitch, isLoop);
    }

    std::vector<std::string> played;

private:
    AudioDevice& m_Mixer;
};

// Writes 16-bit stereo.
void WriteWave(const std::string& path, const std::vector<float>& mix)
{
    std::vector<int16_t> samples;
    // Clamping keeps the conversion in range: 1.5 becomes 32767 instead of overflowing.
    for (const float sample : mix)
        samples.push_back(int16_t(Clamp(sample, -1.0f, 1.0f) * 32767));
    const auto size = uint32_t(samples.size() * 2);
    std::ofstream file(path, std::ios::binary);
    // The words are written in the machine's byte order. The format wants the lowest byte first,
    // so this relies on a little-endian machine.
    const auto write = [&](const char* name, std::initializer_list<uint32_t> words)
    {
        file << name;
        file.write(reinterpret_cast<const char*>(words.begin()), std::streamsize(words.size() * 4));
    };
    // Counts the bytes after this field: 4 for "WAVE", 24 for the format chunk, 8 for the data
    // chunk's header, and the samples.
    write("RIFF", {size + 36});
    // Two of the words pack a pair of 16-bit fields, the first in the low half: format 1 (PCM)
    // with 2 channels, and 4 bytes per stereo sample with 16 bits per channel.
    write("WAVEfmt ", {16, 2 << 16 | 1, Rate, Rate * 4, 16 << 16 | 4});
    write("data", {size});
    file.write(reinterpret_cast<const char*>(samples.data()), size);
}

// Returns 0 for an empty span.
float PeakOf(std::span<const float> samples)
{
    return std::accumulate(samples.begin(), samples.end(), 0.0f,
                           [](float most, float sample)
                           { return std::max(most, std::abs(sample)); });
}
}    // namespace

class RaceSoundTest : public testing::Test
{
protected:
    void SetUp() override
    {
        // A skip during set-up also skips the test's body, so the tests can use the mixer and the
        // recorder without checking them.
        if (!m_Mixer)
            GTEST_SKIP() << "this machine has no audio mixer";
        // The recorder must be in place before the game is created, or sounds started meanwhile
        // would be missed.
        m_Recorder.emplace(*m_Mixer);
        YxApplicationMgr::CreateStandalone();
    }

    // Records the race's sound, from the start film until the ranking has been shown for five
    // seconds.
    void Record(const RaceSettings& race, const std::string& name)
    {
        ASSERT_TRUE(StartOfflineRace(m_World, race));
        // Counts the frames spent in the ranking, 300 in all; the comparison below adds 0 or 1.
        // The limit of 24000 frames, or 400 seconds of game time, ends a race that never gets
        // there.
        for (int frame = 0, inRanking = 0; inRanking < 60 * 5; ++frame)
        {
            ASSERT_LT(frame, 60 * 400) << "the race doesn't end";
            if (m_EachFrame)
                m_EachFrame();
            RecordFrame();
            inRanking += YxGameGlobals::m_ScriptGM->IsGameState(GameState::RECORD_TIME);
        }
        // Saved before the checks, so that a failing mix can still be listened to.
        WriteWave("build/" + name + ".wav", m_Mix);
        // The samples are still unclamped here, so a mix that is too loud shows as a peak above 1.
        EXPECT_LE(PeakOf(m_Mix), 1) << "the mix clips";
        EXPECT_GT(PeakOf(m_Mix), 0.5f);
        EXPECT_GT(PeakOf(std::span(m_Mix).last(Rate * 2)), 0.01f) << "the ranking is silent";
        ExpectNoClicks();

        // With the background sounds switched off, anything still audible must be something else,
        // such as music.
        for (const auto* const background : m_World.FindComponents<YxDistanceSoundVolume>())
            background->Object().SetActive(false);
        for (int frame = 0; frame < 60; ++frame)
            RecordFrame();
        // One second was recorded, but only its last half is checked: Rate values are half a
        // second of stereo. This leaves sounds time to fade out.
        EXPECT_LT(PeakOf(std::span(m_Mix).last(Rate)), 0.001f) << "music plays in the ranking";
    }

    void RecordFrame()
    {
        // The world runs before the mixing, so what a frame changes is heard from the first sample
        // of its piece. ExpectNoClicks relies on this.
        m_World.RunFrame(1.0 / 60);
        std::vector<float> samples(SamplesPerFrame);
        m_Mixer->Mix(samples);
        m_Mix.insert(m_Mix.end(), samples.begin(), samples.end());
    }

    // The game changes sounds only at the start of a frame, so a click would make the waveform
    // sharper there than nearby.
    void ExpectNoClicks() const
    {
        // Measures how far the waveform bends over three samples of one channel, which lie two
        // apart because the channels alternate. A steady rise of 0.1, 0.2, 0.3 gives 0, while a
        // jump of 0, 0, 0.5 gives 0.5.
        const auto sharpness = [&](size_t at)
        { return std::abs(m_Mix[at] - 2 * m_Mix[at - 2] + m_Mix[at - 4]); };
        // Starts at the second frame, because the comparison looks back into the one before.
        // Frames begin at even positions, so this examines the left channel.
        for (size_t begin = SamplesPerFrame; begin + SamplesPerFrame < m_Mix.size();
             begin += SamplesPerFrame)
        {
            // The floor makes the limit at least 0.06, so that tiny bends in quiet passages don't
            // count as clicks.
            float nearbySharpness = 0.02f;
            // Nearer positions are left out because the measurements at 2 and 4 after the start
            // also span the jump. A click would then raise its own limit.
            for (size_t away = 8; away < SamplesPerFrame / 2; away += 2)
                nearbySharpness =
                    std::max({nearbySharpness, sharpness(begin - away), sharpness(begin + away)});
            ASSERT_LT(sharpness(begin), 3 * nearbySharpness)
                << "a click at second " << double(begin) / 2 / Rate;
        }
    }

    int TimesPlayed(const std::string& name) const
    {
        return int(std::ranges::count(m_Recorder->played, name));
    }
    // The sounds played up to the first one with this name, without immediate repeats.
    std::vector<std::string> SoundsUpTo(const std::string& name) const
    {
        const auto& played = m_Recorder->played;
        const auto last = std::ranges::find(played, name);
        // If the name was never played, the whole list is returned, so a failed comparison shows
        // everything that was heard.
        std::vector<std::string> heard(played.begin(), last == played.end() ? last : last + 1);
        heard.erase(std::unique(heard.begin(), heard.end()), heard.end());
        return heard;
    }
    // Other sounds may come in between. The search resumes at the last match itself, so the same
    // name twice in a row would be satisfied by a single playing.
    void ExpectInOrder(std::initializer_list<const char*> names) const
    {
        auto next = m_Recorder->played.begin();
        for (const char* name : names)
        {
            next = std::find(next, m_Recorder->played.end(), name);
            ASSERT_TRUE(next != m_Recorder->played.end()) << name << " isn't played, or too early";
        }
    }

    World m_World;
    // Declared after the world and before the recorder, each of which is tied to it: members are
    // destroyed in reverse order, so the recorder goes first and the world last.
    std::unique_ptr<OpenAlDevice> m_Mixer = OpenAlDevice::OpenInMemory(m_World, Rate, true);
    std::optional<Recorder> m_Recorder;
    std::vector<float> m_Mix;
    // Optional; Record calls it before each frame.
    std::function<void()> m_EachFrame;
};

TEST_F(RaceSoundTest, ItemRacePlaysItsSoundsInOrderWithoutClicks)
{
    // Three laps are needed to hear both the second lap's sound and the final lap's. The fixed
    // seed keeps the race repeatable.
    Record({.mode = eGameMode::ITEMTEAM,
            .laps = 3,
            .isPlayerComputerDriven = true,
            .drivers = {1},
            .seed = 1},
           "item-race");
    EXPECT_EQ(SoundsUpTo("START_SIGNAL"),
              (std::vector<std::string>{"Harbour", "Carousel", "Birds", "Yx_BGM_J02", "ENGINE",
                                        "ENGINE_IDLE", "START_SIGNAL"}));
    ExpectInOrder({"START_RACE", "ITEM_GET", "SYSV_INGAME_2LAP", "SYSV_INGAME_FINALLAP",
                   "HOBRA_BGM_UI_Finish", "HOBRA_BGM_UI_RaceOver"});
    EXPECT_EQ(TimesPlayed("START_SIGNAL"), 3);
    EXPECT_EQ(TimesPlayed("START_RACE"), 1);
}

TEST_F(RaceSoundTest, RetiringPlaysTheRetireSoundsInsteadOfTheFinish)
{
    bool hasDrifted = false;
    m_EachFrame = [&]
    {
        auto* const kart =
            static_cast<YxVehicleRemoteController*>(YxGameGlobals::GetVehicleLOCAL());
        // The exchange is reached only once the kart exists and drives at 100 or more, so the keys
        // are pressed in exactly one frame.
        if (!kart || kart->m_Drive->m_CurrentSpeedPerHour < 100 || std::exchange(hasDrifted, true))
            return;
        // Neither key is released, so the kart keeps turning right and can't finish the race.
        kart->m_Input.OnRightPress(true);
        kart->m_Input.OnDriftRightPress(true);
    };
    Record({.laps = 1, .seed = 1}, "retired-race");
    ExpectInOrder({"START_RACE", "DRIFT", "CRASH", "RETIRECOUNT", "HOBRA_BGM_UI_Retire_5sec"});
    EXPECT_EQ(TimesPlayed("HOBRA_BGM_UI_Finish"), 0);
}

// Each of these sounds is often restarted. To avoid clicks, it must begin quietly and, unless it
// loops, end quietly.
TEST_F(RaceSoundTest, SoundsThatRestartBeginAndEndQuietly)
{
    // 655, about 2% of full volume.
    constexpr int MaxSilentSample = 32768 / 50;
    for (const auto& [name, loops] : {std::pair("DRIFT", false),
                                      {"ENGINE_IDLE", false},
                                      {"ENGINE", true},
                                      {"SLIPSTREAM_AREA", true}})
    {
        const std::vector<int16_t>& samples = ResourceLoader::Load<Sound>(name)->Samples();
        EXPECT_LT(std::abs(samples.front()), MaxSilentSample) << name;
        // The end of a looping sound is followed by its own beginning, so it needn't fade out.
        if (!loops)
        {
            EXPECT_LT(std::abs(samples.back()), MaxSilentSample) << name;
        }
    }
}
