/*
 * Runs the effects scene without a window and checks that it stays quiet. The fixture loads the
 * scene and runs one frame of zero length, so that Effects() finds a started component. One test
 * visits the stations in turn, the other plays the film at one of them to its end.
 */
#include "game/devtools/effects/EffectsScene.h"

#include "engine/render/Graphics.h"
#include "game/screens/film/YxVideoPlayer.h"
#include "game/session/YxApplicationMgr.h"
#include "game/sound/YxSoundMgr.h"

#include <gtest/gtest.h>

#include <thread>

using namespace engine;
using namespace game;

class EffectsSceneTest : public testing::Test
{
protected:
    EffectsSceneTest()
    {
        YxApplicationMgr::CreateStandalone();
        m_World.LoadScene("Effects");
        m_World.RunFrame(0);
    }

    EffectsScene& Effects() { return *m_World.FindComponent<EffectsScene>(); }

    // Set up before the constructor's body loads the scene, so messages from loading count too.
    const LogCapture m_Log;
    World m_World;
    NullDevice m_Device;
    Graphics m_Graphics{m_World, m_Device};
};

TEST_F(EffectsSceneTest, AllItsEffectsRunWithoutLogMessages)
{
    for (int station = 0; station < Effects().StationCount(); ++station)
    {
        Effects().Show(station);
        m_World.RunSeconds(4);
        EXPECT_TRUE(Camera::Main()) << station;
    }
    EXPECT_EQ(m_Log.Text(), "");
}

TEST_F(EffectsSceneTest, TheIntroPlaysThroughTheMusicSource_AndReportsItsEnd)
{
    Effects().Show(Effects().StationCount() - 2);
    Effects().SetEnabled(false);
    int ends = 0;
    bool wasHeard = false;
    m_World.FindComponent<YxVideoPlayer2>()->Play([&](VideoPlayer&) { ++ends; });
    // The sleep lets real time pass along with the simulated 0.02 s. A film that never ends fails
    // after 60000 frames, at least a minute, instead of hanging the test.
    for (int frame = 0; frame < 60000 && ends == 0; ++frame)
    {
        m_World.RunFrame(0.02);
        wasHeard |= YxSoundMgr::Get()->audioSource->IsPlaying();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_EQ(ends, 1);
    EXPECT_TRUE(wasHeard);
    EXPECT_FALSE(YxSoundMgr::Get()->audioSource->IsPlaying());

    // The exact comparison also proves that the intro itself logged nothing.
    SceneObject::Create("Other").Add<YxVideoPlayer>().PlayName("Lost", {}, {});
    EXPECT_EQ(m_Log.Text(), "Lost 이름을 가진 영상이 존재 하지 않음\n");
}
