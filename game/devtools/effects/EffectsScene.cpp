/*
 * Keeps one copy of a station alive at a time. Show replaces the current copy with a new one made
 * from a child of m_Stations, resets the countdown and restarts the routine that triggers the
 * station's effects. Frame changes the station when the countdown ends or an arrow key is pressed,
 * then moves the paint effect and draws the captions. The helpers search below m_ShownStation, so
 * a station must be shown before they run, which OnStart sees to.
 */
#include "game/devtools/effects/EffectsScene.h"

#include "engine/base/Format.h"
#include "engine/input/Input.h"
#include "engine/render/Font.h"
#include "engine/render/Screen.h"
#include "engine/widget/InterfaceCamera.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/render/effects/HbEffectAttach.h"
#include "game/render/effects/HbGUICameraEffect.h"
#include "game/render/effects/HbSerialAnimation.h"
#include "game/render/effects/HbTrailRendererDelayedStart.h"
#include "game/render/lights/HbMainLightControl.h"
#include "game/render/surfaces/HbUVani.h"
#include "game/screens/film/YxVideoPlayer.h"

using namespace engine;

namespace game
{
DESCRIBE(EffectsScene, m_Stations, m_SecondsPerStation, StartEffects, ReceiveParticleCollision)
REQUIRED(EffectsScene, m_Stations)

void EffectsScene::OnStart()
{
    Object().Add<YxGM>();    // gives the effects a clock and a camera
    Show(0);
}

void EffectsScene::Show(int station)
{
    // The old station goes before the new one is created, so the two never exist together.
    if (m_ShownStation)
        m_ShownStation->DestroyNow();
    // Adding the count first keeps the index from going negative: with 5 stations, -1 becomes 4
    // and 5 becomes 0. There must be at least one station, since the count is the divisor.
    m_StationIndex = (station + StationCount()) % StationCount();
    m_SecondsLeft = m_SecondsPerStation;
    YxGameGlobals::m_ScriptGM = Get<YxGM>();
    m_ShownStation = Instantiate(&m_Stations->Child(size_t(m_StationIndex)), &Object());
    YxGameGlobals::m_ScriptGM->SetCurrentMainCamera(Camera::Main());
    // A routine still waiting for its frame would act on the new station, because it reads
    // m_ShownStation only after the wait. Stopping it keeps the effects from being triggered
    // twice.
    Stop(&EffectsScene::StartEffects);
    Start(&EffectsScene::StartEffects);
}

// Triggers the effects that don't start by themselves, one frame after they were created.
Routine EffectsScene::StartEffects()
{
    co_await NextFrame();
    for (HbUVani* sheet : All<HbUVani>())
        sheet->Play();
    for (HbMainLightControl* sun : All<HbMainLightControl>())
        sun->DarkenLight(2, 0.1f);
    for (HbSerialAnimation* clips : All<HbSerialAnimation>())
        clips->Play();
    for (HbEffectAttach* effect : All<HbEffectAttach>())
        effect->Attach(m_ShownStation.Get());
    for (HbTrailRendererDelayedStart* trail : All<HbTrailRendererDelayedStart>())
        trail->Play();
    for (HbGUICameraEffect* paint : All<HbGUICameraEffect>())
    {
        paint->StartEffect();
        paint->StartTouchTime();
        paint->DrawOnffEffect(true);
    }
    for (YxVideoPlayer2* intro : All<YxVideoPlayer2>())
        intro->Play([](VideoPlayer& player) { player.Stop(); });
    for (YxVideoPlayer* film : All<YxVideoPlayer>())
        film->PlayName("Intro", {.isLoop = true, .plane = VideoPlane::Far, .alpha = 0.7f}, {});
}

void EffectsScene::Frame(float seconds)
{
    const Input& input = Input::Get();
    m_SecondsLeft -= seconds;
    // The first branch wins, so the left key has no effect in a frame in which the time also runs
    // out.
    if (input.WasPressed(Key::Right) || m_SecondsLeft <= 0)
        Show(m_StationIndex + 1);
    else if (input.WasPressed(Key::Left))
        Show(m_StationIndex - 1);
    WipePaint();
    DrawNames();
}

// Moves the paint effect to the pointer. While nothing is pressed, the effect swings from side to
// side.
void EffectsScene::WipePaint() const
{
    // The countdown doubles as the clock of the swing. The effect moves between 0.3 and 0.7 of the
    // screen width, and a full swing takes 2 pi / 3, about 2.1 seconds.
    const glm::vec2 swingPosition = glm::vec2(Screen::Width(), Screen::Height()) *
                                    glm::vec2(0.5f + 0.2f * std::sin(3 * m_SecondsLeft), 0.75f);
    const glm::vec2 position =
        Input::Get().IsPointerHeld() ? Input::Get().PointerPosition() : swingPosition;
    for (HbGUICameraEffect* paint : All<HbGUICameraEffect>())
    {
        paint->DrawExplain();
        paint->DrawStarEffectPos(position.x, position.y, 0);
    }
}

void EffectsScene::ReceiveParticleCollision(Handle<SceneObject> hit)
{
    hit->SetLocalEuler(hit->LocalEuler() + glm::vec3(0, 30, 0));
}

void EffectsScene::DrawNames() const
{
    ScreenText::Show(
        {20, 16},
        Format("{0} / {1}   {2}", m_StationIndex + 1, StationCount(), m_ShownStation->Name()), {},
        26);
    const SceneObject* const exhibits = m_ShownStation->FindBelow("Exhibits");
    // Exhibits shown by an interface camera must be projected with that camera, or their labels
    // would land in the wrong place. Others use the main camera.
    const InterfaceCamera* const flat = exhibits ? InterfaceCamera::Showing(*exhibits) : nullptr;
    const Camera* const camera = flat ? &flat->GetCamera() : Camera::Main();
    const Font* const font = Font::Standard();
    if (!exhibits || !camera || !font)
        return;
    for (const SceneObject* exhibit : exhibits->Children())
    {
        constexpr float Size = 18, NameOffset = 72;    // pixels
        const glm::vec3 position = camera->WorldToScreen(exhibit->Position());
        // WorldToScreen counts y from the bottom and ScreenText from the top, so y is flipped: on
        // a screen 720 pixels high, y = 300 gives 720 - 300 + 72 = 492. Subtracting half the
        // measured width centres the name.
        ScreenText::Show({position.x - font->Measure(exhibit->Name(), Size).x / 2,
                          float(Screen::Height()) - position.y + NameOffset},
                         exhibit->Name(), {}, Size);
    }
}
}    // namespace game
