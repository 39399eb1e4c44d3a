/*
 * Plays a one-second film through a VideoPlayer and checks what is shown, counted and logged when
 * it is paused, looped, downloaded or damaged. The fixture drives the world by hand: Await runs
 * frames until a condition holds, AwaitEnd waits for the next Ended event, and IsShown asks the
 * camera whether it has something to draw. Decoding runs on another thread, so the tests wait in
 * real time but decide themselves how much game time passes. One test without the fixture reads
 * the intro film directly with TheoraReader.
 */
#include "engine/video/VideoPlayer.h"

#include "engine/content/Content.h"
#include "engine/render/DrawList.h"
#include "engine/storage/Files.h"
#include "engine/video/TheoraReader.h"
#include "tests/engine/web/FakePeer.h"

#include <gtest/gtest.h>

#include <thread>

using namespace engine;

class VideoPlayerTest : public testing::Test
{
protected:
    VideoPlayerTest()
    {
        m_Player.SetCamera(&m_Camera);
        m_Player.audioSource = m_Player.Object().Add<AudioSource>();
        m_Player.Ended.Add([this](VideoPlayer&) { ++m_EndCount; });
    }

    // Runs frames until `condition` returns true, with pauses in which the decoder's thread can
    // catch up. Returns false if that never happens.
    bool Await(const std::function<bool()>& condition, double secondsAFrame = 0)
    {
        // The condition is tested before the first frame, so no frame runs if it already holds.
        // The pauses make the limit at least 60 s of real time.
        for (int frame = 0; frame < 60000 && !condition(); ++frame)
        {
            m_World.RunFrame(secondsAFrame);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return condition();
    }
    bool AwaitEnd()
    {
        // The count is captured when the wait starts, so an end that came earlier does not satisfy
        // it. At 0.05 s a frame, one second of film takes about 20 frames.
        return Await([&, before = m_EndCount] { return m_EndCount > before; }, 0.05);
    }
    bool IsShown()
    {
        DrawList list(m_Camera.DrawnView());
        m_Camera.BeforeDrawing(list);
        list.Sort();
        return !list.IsEmpty();
    }

    // Members are built in this order: the world before the objects created in it, and the path
    // before the film that is read from it.
    World m_World;
    const std::string m_Path = "tests/engine/video/Second.ogv";    // lasts one second
    std::shared_ptr<Video> m_Film = std::make_shared<Video>(ReadFile(m_Path).value());
    Camera& m_Camera = SceneObject::Create("Camera").Add<Camera>();
    VideoPlayer& m_Player = SceneObject::Create("Player").Add<VideoPlayer>();
    int m_EndCount = 0;
};

TEST(Intro, IsShortAndSmallAndNotUpsideDown)
{
    const auto film = Content::Load<Video>("Assets/Resources/Movie/Intro");
    const std::unique_ptr<TheoraReader> reader = TheoraReader::Open(film->File());
    ASSERT_TRUE(reader);
    constexpr int Width = 1280;
    EXPECT_EQ(std::pair(reader->Width(), reader->Height()), std::pair(Width, 720));
    const std::vector<uint8_t> first = reader->Read();
    // With four bytes a pixel, 1280 * 2 bytes before the end is the middle of the last row. Rows
    // run from the bottom up, so that row is the top of the picture.
    const uint8_t* const upperMiddlePixel = &first[first.size() - Width * 2];
    EXPECT_GT(upperMiddlePixel[2], first[2] + 50) << "the sky is bluer than the road";
    int frameCount = 1;
    while (!reader->Read().empty())
        ++frameCount;
    EXPECT_TRUE(reader->IsComplete());
    EXPECT_LE(float(frameCount) / reader->FrameRate(), 7.5f) << "the title cuts it off after 8 s";
    EXPECT_LE(film->File().size(), 4'500'000u);
}

TEST_F(VideoPlayerTest, PlaysInRealTime_Pauses_AndEndsOnce)
{
    const LogCapture log;
    // Game time stands still, yet the film has to play on.
    m_World.Time().SetTimeScale(0);
    m_Player.audioSource->SetLoop(true);    // this must not make the film loop
    m_Player.SetVideo(m_Film);
    m_Player.Prepare();
    ASSERT_TRUE(Await([&] { return m_Player.IsPrepared(); }));
    EXPECT_FALSE(IsShown());

    m_Player.Play();
    m_World.RunFrame(0);
    m_World.RunSeconds(0.52);
    EXPECT_TRUE(m_Player.audioSource->IsPlaying() && !m_Player.audioSource->IsLoop());
    // These frames last 0 s, so the decoder can catch up without the film moving on. Sixteen
    // frames fit 30 a second: the last is due at 15/30 = 0.5 s, the next after 0.52 s.
    EXPECT_TRUE(Await([&] { return m_Player.ShownFrameCount() == 16; }));
    m_Player.Pause();
    m_World.RunSeconds(5);
    EXPECT_EQ(m_Player.ShownFrameCount(), 16);
    EXPECT_FALSE(m_Player.audioSource->IsPlaying());

    m_Player.Play();
    ASSERT_TRUE(AwaitEnd());
    // The player switches the loop flag off while the film plays and has to put it back at the
    // end.
    EXPECT_TRUE(m_Player.audioSource->IsLoop());
    m_World.RunSeconds(4);
    EXPECT_EQ(m_EndCount, 1);
    EXPECT_TRUE(IsShown()) << "the last frame stays visible";
    m_Player.Stop();
    m_Player.Stop();
    EXPECT_FALSE(IsShown());
    EXPECT_EQ(log.Text(), "");
}

TEST_F(VideoPlayerTest, LoopsFromAFile)
{
    m_Player.settings.isLoop = true;
    m_Player.SetUrl("file://" + m_Path);
    m_Player.Play();
    EXPECT_TRUE(AwaitEnd() && AwaitEnd());
    EXPECT_TRUE(m_Player.IsPlaying());
}

TEST_F(VideoPlayerTest, DownloadsVideosAndEndsIfTheDownloadFails)
{
    // The film is copied into the answer, which runs on the peer's thread. Even the 404 reply
    // carries the playable film, so the status has to keep it off the screen.
    const FakePeer server(
        [film = m_Film->File()](const std::string& request)
        { return FakePeer::Reply(film, request.starts_with("GET /film") ? "200 OK" : "404 No"); });
    // The failing path comes first, while no earlier film has left a last frame on show.
    for (const auto& [path, isThere] : {std::pair("/lost", false), {"/film", true}})
    {
        const LogCapture log;
        m_Player.SetUrl("http://" + server.Address() + path);
        m_Player.Play();
        EXPECT_TRUE(AwaitEnd());
        EXPECT_EQ(IsShown(), isThere);
        EXPECT_EQ(log.Lines(), isThere ? 0 : 1) << log.Text();
    }
}

TEST_F(VideoPlayerTest, DamagedVideosAreLoggedOnceAndStillEnd)
{
    const std::string& whole = m_Film->File();
    std::string damaged = whole;
    // The replacement has the same length, so this file is damaged but not cut short.
    damaged.replace(whole.size() / 2, 3000, 3000, 'x');
    // A broken film has to stop despite this setting, or it would fail and log again on each
    // round.
    m_Player.settings.isLoop = true;
    for (const auto& [file, line] :
         {std::pair<std::string, const char*>("", "not a readable video"),
          {std::string(5000, 'x'), "not a readable video"},
          {whole.substr(0, 200), "not a readable video"},
          {whole.substr(0, whole.size() / 2), "incomplete"},
          {damaged, "damaged"}})
    {
        const LogCapture log;
        m_Player.SetVideo(std::make_shared<Video>(file));
        m_Player.Play();
        EXPECT_TRUE(AwaitEnd()) << file.size();
        EXPECT_FALSE(m_Player.IsPlaying());
        EXPECT_TRUE(log.Has(line)) << log.Text();
        EXPECT_EQ(log.Lines(), 1) << log.Text();
    }
}
