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
    std::vector<engine::Switch*> pictures = engine::Switch::All();
    std::erase_if(pictures, [](const auto* each) { return !each->IsDebugDrawing(); });
    const bool anyIsOn =
        std::ranges::any_of(pictures, [](const auto* each) { return bool(*each); });
    for (engine::Switch* each : pictures)
        each->Set(!anyIsOn);
}
}    // namespace game
