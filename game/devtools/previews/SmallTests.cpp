/*
 * Holds three independent components: a frame rate label, a material value written each frame, and
 * a pair of network routines with a log line on destruction.
 */
#include "game/devtools/previews/SmallTests.h"

#include "engine/base/Format.h"
#include "engine/render/Renderer.h"
#include "engine/widget/text/Label.h"
#include "game/data/YxGlobals.h"
#include "game/net/hub/YxNetworkInterface.h"

namespace game
{
DESCRIBE(FPSDisplay, m_UILabelFPS)
DESCRIBE(AnimationTest, MaskPow)
DESCRIBE(test, CoroutineflatBufferTest, CoroutineUDPSyncTest)

void FPSDisplay::OnCreate()
{
    if (!m_UILabelFPS)
        m_UILabelFPS = Get<engine::Label>();
    // Frame uses the label without checking it, so the object is switched off when there is no
    // usable one.
    if (!m_UILabelFPS || !m_UILabelFPS->GetFont())
        Object().SetActive(false);
}

void FPSDisplay::Frame(float seconds)
{
    // Each frame moves the average a tenth of the way to the latest frame time. It starts at 0, so
    // early rates read high: with frames of 0.02 s, the first shows 500 and the second 263.
    deltaTime += (seconds - deltaTime) * 0.1f;
    const float rate = deltaTime > 0 ? std::min(1 / deltaTime, 99'999.0f) : 0;
    m_UILabelFPS->SetText(engine::Format("{0:00}", int(rate)));
}

void AnimationTest::OnStart()
{
    if (engine::Renderer* const renderer = Get<engine::Renderer>())
        mat = renderer->OwnMaterial();
    if (!mat)
        engine::Warn(Object().Name() + " has no material, so its mask isn't animated");
}

void AnimationTest::Frame(float)
{
    if (mat)
        mat->SetFloat("_MaskPow", MaskPow);
}

engine::Routine test::CoroutineflatBufferTest()
{
    for (;;)
    {
        co_await engine::Seconds(1);
        if (YxGlobals::net_interface && YxGlobals::net_interface->IsConnectionUDP())
            YxGlobals::net_interface->SendUDP_Game_fb();
        else
            engine::Log("CoroutineUDPSyncTest IsConnectionUDP false");
    }
}

engine::Routine test::CoroutineUDPSyncTest()
{
    co_await engine::Seconds(0.5f);
}

void test::OnDestroy()
{
    engine::Log("OnDestroy");
}
}    // namespace game
