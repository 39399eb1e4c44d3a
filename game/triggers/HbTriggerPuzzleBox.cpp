/*
 * Lets the local player's car collect the box, but only in the ON_GAME state. A valid entry
 * deactivates the trigger, hides the mesh and then runs the base class's effects.
 */
#include "game/triggers/HbTriggerPuzzleBox.h"

#include "engine/animation/ClipPlayer.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/scene/Effects.h"

namespace game
{
DESCRIBE(HbTriggerPuzzleBox, m_TriggerActive)

void HbTriggerPuzzleBox::OnStart()
{
    Object().Destroy();
    if (auto* const clips = Object().GetInSubtree<engine::ClipPlayer>())
        clips->Play();
}

void HbTriggerPuzzleBox::OnTriggerEnter(engine::Collider& other)
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    if (!m_TriggerActive || !master || !master->IsGameState(GameState::ON_GAME) ||
        !LocalCarOf(other))
        return;
    // OnTriggerStay also calls this function, so the flag must be cleared to prevent repeated
    // collection.
    Enable(false);
    YxTrigger::OnTriggerEnter(other);
}

void HbTriggerPuzzleBox::Enable(bool active)
{
    m_TriggerActive = active;
    MeshRendererVisible(Object(), false);
}
}    // namespace game
