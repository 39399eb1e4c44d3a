/*
 * On F1, turns all debug drawings off if at least one is on, and otherwise turns them all on.
 */
#include "game/hud/DebugPicturesKey.h"

#include "engine/base/Switch.h"
#include "engine/input/Input.h"

namespace game
{
DESCRIBE(DebugPicturesKey)

void DebugPicturesKey::Frame(float)
{
    if (!engine::Input::Get().WasPressed(engine::Key::F1))
        return;
    std::vector<engine::Switch*> debugDrawings = engine::Switch::All();
    // Trims a local copy of the list; switches that aren't drawings keep their state.
    std::erase_if(debugDrawings, [](const auto* each) { return !each->IsDebugDrawing(); });
    const bool anyIsOn =
        std::ranges::any_of(debugDrawings, [](const auto* each) { return bool(*each); });
    for (engine::Switch* each : debugDrawings)
        each->Set(!anyIsOn);
}
}    // namespace game
