/*
 * Starts all pieces of an effect together. Play hands each list to ShowAndPlay with a function
 * that starts that kind of piece, and ShowAndPlay enables renderers first if asked to. A piece
 * without the expected component is passed over silently.
 */
#include "game/devtools/previews/HbItemEffectTest.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/particles/ParticleSystem.h"

namespace game
{
using engine::SceneObject;

DESCRIBE(HbItemEffectTest, m_Mesh, m_Particle, m_Custom, m_AutoEnable, Play)

void HbItemEffectTest::Play()
{
    ShowAndPlay(m_Mesh,
                [](SceneObject& piece)
                {
                    if (engine::ClipPlayer* const clips = piece.Get<engine::ClipPlayer>())
                    {
                        // Stopping first lets a repeated press restart a clip that is still
                        // running.
                        clips->Stop();
                        clips->Play();
                    }
                });
    ShowAndPlay(m_Particle,
                [](SceneObject& piece)
                {
                    if (engine::ParticleSystem* const particles =
                            piece.Get<engine::ParticleSystem>())
                        particles->EmitOnce();
                });
    ShowAndPlay(m_Custom, [](SceneObject& piece) { piece.Send("Play"); });
}

// start is a plain function pointer, so the lambdas passed to it can't capture anything.
void HbItemEffectTest::ShowAndPlay(const Pieces& pieces, void (*start)(SceneObject&)) const
{
    for (const engine::Handle<SceneObject>& piece : pieces)
    {
        if (!piece)
            continue;
        if (m_AutoEnable)
            for (engine::Renderer* const renderer :
                 piece->GetAllInSubtree<engine::Renderer>(engine::Search::WithInactive))
                renderer->SetEnabled(true);
        start(*piece);
    }
}
}    // namespace game
